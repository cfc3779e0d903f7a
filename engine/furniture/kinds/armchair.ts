/*
 * Builds an armchair in one of six styles by adding cushions, wood and metal to the piece `p`. The
 * callback is a chain of branches that each end in a return, so a style is drawn by one branch
 * alone and the slim one is what remains at the end. Lengths are in metres: x runs across the
 * seat, y up from the floor and z towards the front, so backs sit at negative z. A negative turn
 * about x leans an upright part backwards. Many heights are fixed numbers that must fit each
 * other, while width, depth and back height follow the chosen size.
 */
import type { Piece } from '../Piece'
import { choice, finish, kind, length } from '../kind'
import { cushion, tub } from '../shapes/blocks'
import { pillow } from '../shapes/cloth'
import { board, type Point } from '../shapes/mesh'

export const armchair = kind(
  'armchair',
  ['Armchair', 'Fauteuil', 'Sillón', 'Sessel', 'Poltrona'],
  'floor',
  {
    width: length(780, 600, 1100),
    depth: length(800, 650, 1100),
    height: length(800, 650, 1150),
    style: choice('soft', 'classic', 'slim', 'wing', 'natural', 'lounge'),
    fabric: finish('boucle #e6dccb'),
    legs: finish('walnut'),
  },
  ({ width: w, depth: d, height: h, style, fabric, legs }, p) => {
    // At w = 0.78 the side frames stand at x = ±0.36 and the cushions are 0.64 wide, which leaves
    // about 2 cm between cushion and round post on either side.
    if (style === 'classic') {
      // two cushions in an open frame of round wood
      const side = w / 2 - 0.03,
        seat = w - 0.14
      p.cushion(fabric, [seat, 0.14, d * 0.78], [0, 0.33, 0.02], {
        r: 0.05,
        crown: 0.02,
        crease: 0.005,
        seed: 4,
        turn: [-0.1, 0, 0],
      })
      p.cushion(fabric, [seat, h - 0.36, 0.13], [0, 0.4, 0.045 - d * 0.26], {
        r: 0.05,
        crown: 0.028,
        crease: 0.006,
        seed: 6,
        turn: [-0.3, 0, 0],
      })
      for (const s of [-1, 1]) {
        const x = s * side
        p.tube(
          legs,
          [
            [x, 0, d * 0.42],
            [x, 0.3, d * 0.4],
            [x, 0.57, d * 0.39],
          ],
          0.017,
        )
        // The rear leg is also the back post: it comes forward to 0.37 d at y = 0.35, then leans
        // out to about 0.5 d at full height. The back slats below repeat these numbers.
        p.tube(
          legs,
          [
            [x, 0, -d * 0.42],
            [x, 0.35, -d * 0.37],
            [x * 0.98, h, -d * 0.5 + 0.012],
          ],
          0.017,
        )
        p.block(legs, [0.055, 0.026, d * 0.93], [x, 0.57, -0.02], { r: 0.012 })
        p.block(legs, [0.024, 0.05, d * 0.8], [x, 0.27, 0], { r: 0.008 })
      }
      // The rails end at y = 0.32 and so reach into the plate that starts at 0.312; the plate ends
      // at 0.326, just under the seat cushion at 0.33.
      for (const z of [0.37, -0.4]) p.block(legs, [w - 0.08, 0.045, 0.024], [0, 0.275, z * d], { r: 0.008 })
      // what the cushions lie on and lean against
      p.block(legs, [w - 0.08, 0.014, d * 0.76], [0, 0.312, -0.01], { r: 0.003 })
      // Each slat's z is interpolated along the upper part of the rear post, from 0.37 d at y =
      // 0.35 to 0.5 d at y = h. With h = d = 0.8, the slat at 0.62 lands at z = -0.368. Change the
      // post's points and this formula together, or the slats leave the posts.
      for (const y of [0.47, 0.62])
        p.block(legs, [w - 0.08, 0.05, 0.014], [0, y, -0.01 - d * (0.37 + (0.13 * (y - 0.35)) / (h - 0.35))], {
          r: 0.005,
          turn: [-0.2, 0, 0],
        })
      return
    }
    if (style === 'wing') return winged(p, w, d, h, fabric, legs)
    if (style === 'natural') return woven(p, w, d, h, fabric, legs)
    if (style === 'lounge') return lounge(p, w, d, h, fabric, legs)
    // Only soft and slim get this far, so each choice here is between those two.
    const foot = style === 'soft' ? 0.05 : 0.17,
      arm = style === 'soft' ? 0.17 : 0.07,
      seat = 0.42
    if (style === 'soft') {
      // a tub: the back runs round into the arms
      p.add(fabric, tub(p.detail, { w, d, h: h - foot, thick: arm, reach: 2.25, fall: (h - foot) * 0.24 }), [
        0,
        foot,
        0,
      ])
      // This plain filling ends at y = 0.35 and the seat cushion starts at 0.29, so the cushion
      // sinks 6 cm into it and no gap shows inside the tub.
      p.cushion(fabric, [w - arm * 1.5, 0.3, d * 0.72], [0, foot, 0.09], { r: 0.06, crown: 0, crease: 0 })
      p.cushion(fabric, [w - arm * 1.75, 0.15, d * 0.7], [0, seat - 0.13, 0.1], {
        r: 0.07,
        crown: 0.026,
        crease: 0.006,
        seed: 5,
      })
      // The round base takes its radius from the smaller side, to stay under the body in both
      // directions, and reaches 1 cm up into it.
      p.cylinder(legs, [Math.min(w, d) * 0.3, Math.min(w, d) * 0.32, foot + 0.01])
      return
    }
    // From here on the style is slim. The slab spans y = 0.22 to 0.38 and carries a cushion that
    // starts at 0.33 and leaves 5 mm to each arm.
    p.cushion(fabric, [w - 0.04, 0.16, d - 0.12], [0, seat - 0.2, 0.03], { r: 0.04, crown: 0, crease: 0 })
    p.cushion(fabric, [w - arm * 2 - 0.01, 0.14, d - 0.18], [0, seat - 0.09, 0.06], {
      r: 0.055,
      crown: 0.022,
      crease: 0.005,
      seed: 5,
    })
    p.cushion(fabric, [w - 0.09, h - 0.27, 0.14], [0, 0.28, -d / 2 + 0.17], {
      r: 0.055,
      crown: 0.03,
      crease: 0.006,
      seed: 8,
      turn: [-0.2, 0, 0],
    })
    for (const s of [-1, 1]) {
      p.cushion(fabric, [arm, 0.32, d - 0.16], [s * (w / 2 - arm / 2), 0.25, 0], {
        r: 0.032,
        crown: 0.003,
        crease: 0.002,
        seed: s + 3,
      })
      // The tilt takes its signs from the corner, so every leg leans inwards as it rises and the
      // feet stand apart. A length of 0.24 ends inside the slab, whose underside is at 0.22.
      for (const z of [-1, 1])
        p.cylinder(legs, [0.011, 0.019, 0.24], [s * (w / 2 - 0.08), 0, z * (d / 2 - 0.1)], {
          turn: [-z * 0.1, 0, s * 0.1],
          sides: p.fine ? 18 : 6,
        })
    }
  },
)

/** A high back whose wings keep the draught away. */
function winged(p: Piece, w: number, d: number, h: number, fabric: string, legs: string) {
  const seat = 0.43,
    arm = 0.1
  p.cushion(fabric, [w - 0.07, 0.17, d - 0.12], [0, seat - 0.26, 0.03], { r: 0.035, crown: 0, crease: 0 })
  p.cushion(fabric, [w - arm * 2 - 0.01, 0.15, d - 0.2], [0, seat - 0.1, 0.07], {
    r: 0.055,
    crown: 0.026,
    crease: 0.006,
    seed: 5,
  })
  p.cushion(fabric, [w - arm * 1.5, h - 0.23, 0.14], [0, 0.21, -d / 2 + 0.2], {
    r: 0.06,
    crown: 0.03,
    crease: 0.006,
    seed: 8,
    turn: [-0.17, 0, 0],
  })
  for (const s of [-1, 1]) {
    const x = s * (w / 2 - arm / 2)
    p.cushion(fabric, [arm, 0.33, d - 0.2], [x, 0.2, 0.02], { r: 0.035, crown: 0, crease: 0.002, seed: s + 3 })
    // A profile of radius and height, laid down by a quarter turn about x so that its height runs
    // forwards. At d = 0.8 the roll reaches from z = -0.23 to about 0.32, and its underside at y =
    // 0.5 overlaps the arm, which ends at 0.53.
    p.turned(
      fabric,
      [
        [0, 0],
        [0.05, 0],
        [0.06, 0.014],
        [0.06, d - 0.26],
        [0, d - 0.25],
      ],
      [x, 0.56, -d / 2 + 0.17],
      { turn: [Math.PI / 2, 0, 0], sides: p.fine ? 32 : 8 },
    )
    // the wing: broad above the arm, running out into the back's edge
    p.cushion(fabric, [0.075, h - 0.64, 0.26], [x * 0.985, 0.6, -d / 2 + 0.19], {
      r: 0.036,
      crown: 0.004,
      crease: 0.003,
      turn: [-0.17, -s * 0.16, 0],
      seed: s + 6,
    })
    // The legs are 0.18 long and the body starts at 0.17, so their tops are hidden in it despite
    // the tilt.
    for (const z of [-1, 1])
      p.turned(
        legs,
        [
          [0, 0],
          [0.013, 0],
          [0.016, 0.07],
          [0.026, 0.17],
          [0, 0.18],
        ],
        [s * (w / 2 - 0.08), 0, z * (d / 2 - 0.1)],
        { sides: p.fine ? 24 : 6, turn: [-z * 0.09, 0, s * 0.06] },
      )
  }
}

/** Woven over a frame of bent cane, with a loose cushion. */
function woven(p: Piece, w: number, d: number, h: number, fabric: string, legs: string) {
  // `high` is chosen so that the tub, which starts at seat - 0.06, ends 1 cm below h whatever the
  // seat height is.
  const seat = 0.37,
    cane = legs,
    high = h - seat + 0.05
  p.add(
    'wicker #d3ae7c',
    tub(p.detail, { w: w - 0.03, d: d - 0.05, h: high, thick: 0.035, reach: 1.95, fall: high * 0.44, lean: 0.2 }),
    [0, seat - 0.06, 0],
  )
  p.cushion('wicker #d3ae7c', [w - 0.08, 0.05, d * 0.84], [0, seat - 0.08, 0.03], { r: 0.024, crown: 0, crease: 0 })
  // The positions are a flat list of x, y, z. Only x is scaled, by the z of the same vertex, found
  // two places on. The front half has z above 0 and keeps its width; at the back edge, z = -0.37
  // d, the factor is 1 - 1.8 × 0.1369, about 0.75.
  const pad = cushion(p.detail, w - 0.15, 0.11, d * 0.74, { r: 0.045, crown: 0.026, crease: 0.006, seed: 6 })
  // narrower towards the round back
  const positions = pad.positions.map((v, i, all) => (i % 3 ? v : v * (1 - 1.8 * Math.min(0, all[i + 2] / d) ** 2)))
  p.add(fabric, { ...pad, positions }, [0, seat - 0.03, 0.07])
  p.add(fabric, pillow(p.detail, w * 0.62, 0.38, 0.15, { seed: 12 }), [0, seat + 0.08, -d * 0.24], {
    turn: [-0.34, 0, 0],
  })
  const [x, z] = [w / 2 - 0.1, d / 2 - 0.1]
  for (const s of [-1, 1]) {
    for (const q of [-1, 1])
      p.tube(
        cane,
        [
          [s * x, 0, q * z],
          [s * (x - 0.02), seat * 0.6, q * (z - 0.02)],
          [s * (x - 0.03), seat - 0.04, q * (z - 0.05)],
        ],
        0.014,
      )
    // A stretcher along one side, where `s` picks left or right.
    p.tube(
      cane,
      [
        [s * x, 0.12, z],
        [s * x * 0.98, 0.2, 0],
        [s * x, 0.12, -z],
      ],
      0.009,
    )
    // Here `s` picks front or back instead, so two rounds of the loop give all four stretchers.
    p.tube(
      cane,
      [
        [s * x, 0.12, s * z],
        [0, 0.2, s * z * 0.98],
        [-s * x, 0.12, s * z],
      ],
      0.009,
    )
  }
}

/** Leather cushions in bent wood on a turning foot: one leans far back in it. */
function lounge(p: Piece, w: number, d: number, h: number, fabric: string, legs: string) {
  const seat = 0.36,
    inner = w - 0.13
  // each cushion lies in a shell that is a little larger and bends up at its sides
  const shell = (wide: number, long: number, at: Point, tilt: number) => {
    // Even the coarsest grid has two steps across: the middle column is what keeps the bend, since
    // both side edges lie 0.055 in front of it.
    const [nu, nv] = { far: [2, 1], planner: [6, 3], photo: [28, 16] }[p.detail]
    p.add(
      legs,
      board(nu, nv, (u, v, side) => {
        // Both run between -1 and 1, with y falling as v grows. The result starts near height 0
        // and not at the centre, so the shell turns about its lower edge.
        const x = (u - 0.5) * 2,
          y = (0.5 - v) * 2
        return [
          ((x * wide) / 2) * (1 - 0.05 * y * y),
          ((y * long) / 2) * (1 - 0.06 * x * x) + long / 2,
          x * x * 0.055 + y * y * 0.012 - side * 0.012,
        ]
      }),
      at,
      { turn: [tilt, 0, 0] },
    )
  }
  // Places a shell and its cushion from one lower edge and one tilt. The cushion is moved 0.1
  // along the shell's own normal, (-sin, cos) in y and z. At a tilt of -1.42 that is 0.099 up and
  // 0.015 forwards; at -0.42 it is mostly forwards.
  const part = (wide: number, long: number, [x, y, z]: Point, tilt: number, n: number) => {
    const [s, c] = [Math.sin(tilt), Math.cos(tilt)]
    shell(wide + 0.045, long + 0.03, [x, y - s * 0.0, z], tilt)
    p.cushion(fabric, [wide, long - 0.01, 0.11], [x, y + 0.01 - s * 0.1, z + c * 0.1], {
      r: 0.05,
      crown: 0.026,
      crease: 0.007,
      seed: n,
      turn: [tilt, 0, 0],
    })
    // Two buttons halfway up the cushion, 20% of its width from the middle. They stand 0.168 out,
    // past its flat front at 0.155, and the extra quarter turn points their axis along the normal.
    if (p.fine)
      for (const b of [-0.2, 0.2])
        p.cylinder(
          fabric,
          [0.013, 0.009, 0.008],
          [x + b * wide, y + long * 0.5 * c - s * 0.168, z + long * 0.5 * s + c * 0.168],
          { turn: [tilt + Math.PI / 2, 0, 0] },
        )
  }
  const room = h - seat - 0.03,
    low = room * 0.52,
    lean = -0.42
  // The seat is placed by its front edge, and a tilt close to a quarter turn runs it backwards
  // from there.
  part(inner, d * 0.68, [0, seat - 0.03, d / 2 - 0.06], -1.42, 4)
  part(inner, low, [0, seat + 0.03, -d * 0.23], lean, 7)
  // 0.93 and 0.42 of `low` are close to the cosine and sine of the lean, so this shell starts
  // where the lower one ends. Another lean needs other factors.
  part(inner * 0.96, low * 1.02, [0, seat + 0.03 + low * 0.93, -d * 0.23 - low * 0.42], lean + 0.04, 9)
  for (const s of [-1, 1]) {
    p.cushion(fabric, [0.075, 0.05, 0.34], [s * (w / 2 - 0.037), seat + 0.16, 0.03], {
      r: 0.024,
      crown: 0.004,
      crease: 0.001,
      turn: [-0.12, 0, 0],
    })
    // The bracket comes down from the armrest and runs in to x = ±0.1, inside the edge of the
    // plate, which is 0.22 wide.
    p.tube(
      'blackMetal',
      [
        [s * (w / 2 - 0.03), seat + 0.17, 0],
        [s * (w / 2 - 0.026), seat + 0.05, 0],
        [s * (w / 2 - 0.12), seat - 0.02, 0],
        [s * 0.1, seat, 0],
      ],
      0.01,
    )
  }
  // the seat lies on its plate
  p.cylinder('blackMetal', [0.03, 0.024, seat - 0.06], [0, 0.06, 0], { sides: p.fine ? 24 : 8 }).block(
    'blackMetal',
    [0.22, 0.02, 0.22],
    [0, seat - 0.008, 0],
    { r: 0.008, turn: [0.15, 0, 0] },
  )
  star(p, Math.min(w, d) * 0.4)
}

/** Five flat feet of metal. */
export function star(p: Piece, r: number) {
  for (let i = 0; i < 5; i++) {
    // 1.2566 is a fifth of a full turn in radians, and 0.3 turns the whole star.
    const a = i * 1.2566 + 0.3
    p.tube(
      'steel',
      [
        [Math.cos(a) * 0.02, 0.075, Math.sin(a) * 0.02],
        [Math.cos(a) * r * 0.6, 0.05, Math.sin(a) * r * 0.6],
        [Math.cos(a) * r, 0.014, Math.sin(a) * r],
      ],
      [0.02, 0.011],
    )
  }
}
