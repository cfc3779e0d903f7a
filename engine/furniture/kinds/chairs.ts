/*
 * Builds chairs, bar stools, benches and office chairs from simple solids. Each is handed to kind
 * with its labels, a place, a table of options and a builder, which receives the chosen options
 * and adds parts to the piece p. Lengths are listed in thousandths of the unit the builders count
 * in, so 480 arrives as 0.48. The origin lies on the floor in the middle, the front faces positive
 * z, and the y of a block or cushion is its underside. The chair builder branches on style,
 * leaving the sheet seat to shell and the whole round style to bent.
 */
import type { Piece } from '../Piece'
import { choice, finish, kind, length } from '../kind'
import { tub } from '../shapes/blocks'
import { board, smoothstep, type Point } from '../shapes/mesh'
import { ovalPad } from '../shapes/props'

/** A seat shell bent from a single sheet. */
const shell = (nu: number, nv: number, w: number, d: number, seat: number, top: number) =>
  board(nu, nv, (a, b, side) => {
    // u runs from -1 to 1 across the sheet, and t from 0 at the front edge of the seat to 1 at the
    // top of the back.
    const u = (a - 0.5) * 2,
      t = 1 - b
    // back blends from 0 on the seat to 1 on the backrest, so the terms below hand over gradually
    // round the bend.
    const back = smoothstep(0.42, 0.62, t),
      wide = w * (0.5 + 0.02 * Math.sin(t * 6)) * (1 - 0.16 * smoothstep(0.75, 1, t))
    // The rise starts at t = 0.47. Math.max must come before the power, since a negative base with
    // the exponent 1.15 gives NaN. The u * u term lifts the side edges into a shallow dish.
    const y =
      seat +
      (top - seat) * Math.max(0, (t - 0.47) / 0.53) ** 1.15 +
      u * u * 0.05 * (1 - back * 0.4) -
      side * 0.018 * (1 - back)
    // Depth is used up by t = 0.5, where z has gone 0.93 of d backwards. The thickness of 0.018
    // moves over from y to z along with back, because the sheet lies flat in the seat but stands
    // upright behind.
    const z = d / 2 - d * Math.min(1, t / 0.5) * 0.93 - back * 0.05 * t + u * u * 0.09 * back - side * 0.018 * back
    return [u * wide, y, z]
  })

export const chair = kind(
  'chair',
  ['Chair', 'Chaise', 'Silla', 'Stuhl', 'Cadeira'],
  'floor',
  {
    width: length(480, 380, 650),
    depth: length(520, 420, 650),
    height: length(800, 720, 1100),
    style: choice('slim', 'soft', 'classic', 'natural', 'industrial', 'round'),
    wood: finish('oak'),
    fabric: finish('linen #cbbfa9'),
  },
  ({ width: w, depth: d, height: h, style, wood, fabric }, p) => {
    const seat = 0.46,
      side = p.fine ? 20 : 6
    // The round style has its own legs, so it must leave before the shared legs at the end are
    // added.
    if (style === 'round') return bent(p, w, d, h, wood)
    if (style === 'soft') {
      // an upholstered cup on thin legs
      p.add(fabric, ovalPad(p.detail, w - 0.06, d - 0.1, 0.09), [0, seat - 0.08, 0.03])
      // The tub starts 0.09 below the seat and is taller by the same 0.09, so it ends at h: with h
      // = 0.8 it runs from 0.37 to 0.8.
      p.add(
        fabric,
        tub(p.detail, {
          w: w - 0.02,
          d: d - 0.03,
          h: h - seat + 0.09,
          thick: 0.062,
          reach: 1.35,
          fall: (h - seat) * 0.42,
        }),
        [0, seat - 0.09, 0],
      )
    } else if (style === 'industrial') {
      p.add(fabric, shell(...grid(p), w - 0.02, d - 0.03, seat, h))
    } else {
      if (style === 'slim')
        p.cushion(fabric, [w - 0.03, 0.055, d - 0.07], [0, seat - 0.05, 0.015], {
          r: 0.025,
          crown: 0.012,
          crease: 0.002,
        })
      else
        p.block(style === 'natural' ? 'wicker #d9bd92' : wood, [w - 0.03, 0.03, d - 0.07], [0, seat - 0.03, 0.015], {
          r: 0.012,
        })
      // The frame under the seat has to reach the seat's underside. In slim it ends at seat -
      // 0.05, where the cushion begins; otherwise it ends at seat - 0.028, which is 0.002 inside
      // the board.
      p.block(wood, [w - 0.08, style === 'slim' ? 0.05 : 0.072, d - 0.12], [0, seat - 0.1, 0.01], { r: 0.006 })
      const post = (x: number) =>
        p.tube(
          wood,
          [
            [x, seat - 0.06, -d / 2 + 0.05],
            [x, seat + (h - seat) * 0.5, -d / 2 + 0.03],
            [x * 0.98, h - 0.02, -d / 2 + 0.012],
          ],
          [0.015, 0.012],
        )
      if (style === 'classic') {
        // Seven rods fan out upwards, their feet at 0.86 of the spread at the top. i % 6 is 0 for
        // the first and the last, which makes the outer two thicker.
        for (let i = 0; i <= 6; i++) {
          const x = (i / 6 - 0.5) * (w - 0.08)
          p.tube(
            wood,
            [
              [x * 0.86, seat - 0.01, -d / 2 + 0.06],
              [x, h - 0.03, -d / 2 + 0.02],
            ],
            i % 6 ? 0.006 : 0.011,
          )
        }
        // The rail fills the last 0.055 below h and so hides the rod ends, which stop at h - 0.03.
        p.block(wood, [w - 0.02, 0.055, 0.022], [0, h - 0.055, -d / 2 + 0.017], { r: 0.01 })
      } else {
        for (const s of [-1, 1]) post(s * (w / 2 - 0.035))
        const high = style === 'natural' ? 0.26 : 0.12
        p.block(
          style === 'natural' ? 'wicker #d9bd92' : wood,
          [w - 0.09, high, 0.014],
          [0, h - high - 0.02, -d / 2 + 0.018],
          { r: 0.006, turn: [-0.05, 0, 0] },
        )
        // The two bars cover the cut edges of the woven panel, at h - 0.02 and h - 0.28. If high
        // changes, the lower bar follows.
        if (style === 'natural')
          for (const y of [h - 0.03, h - high - 0.035])
            p.block(wood, [w - 0.06, 0.024, 0.022], [0, y, -d / 2 + 0.018], { r: 0.008 })
      }
    }
    const metal = style === 'industrial' ? 'blackMetal' : wood,
      inset = style === 'soft' ? w * 0.17 : 0.025
    for (const x of [-1, 1]) {
      // Multiplying the tilt by x and z mirrors it, so the four legs lean inwards by the same 0.07
      // radians and the feet stand widest. Outside the industrial style they end at seat - 0.05,
      // well inside the frame.
      for (const z of [-1, 1])
        p.cylinder(
          metal,
          [0.01, style === 'industrial' ? 0.009 : 0.017, seat + (style === 'industrial' ? 0.024 : -0.05)],
          [x * (w / 2 - inset), 0, z * (d / 2 - inset - 0.02)],
          { turn: [-z * 0.07, 0, x * 0.07], sides: side },
        )
    }
  },
)

/** Steamed and bent beech round a woven seat, as in old cafés. */
function bent(p: Piece, w: number, d: number, h: number, wood: string) {
  const seat = 0.46,
    r = Math.min(w, d) / 2 - 0.035,
    back = -r + 0.02,
    rod = 0.0135
  p.cylinder('wicker #d9bd92', [r - 0.02, r - 0.02, 0.012], [0, seat - 0.02, 0]).ring(
    wood,
    [r - 0.012, 0.0165],
    [0, seat - 0.034, 0],
  )
  // back legs run up into the hoop, a smaller one stands inside it
  const hoop = (x: number, low: number, top: number, thick: number, foot: boolean) => {
    // s picks the side, with 0 for the middle, and k widens or narrows the hoop. The wood is
    // furthest forward at seat height and runs backwards from there, both up to the top and down
    // to the floor.
    const at = (s: number, y: number, k = 1): Point => [
      s * x * k,
      y,
      back - (y > seat ? (y - seat) * 0.24 : (seat - y) * 0.16),
    ]
    const side = (s: number): Point[] => [
      ...(foot ? [at(s, 0, 1.12), at(s, seat * 0.5, 1.05)] : []),
      at(s, low),
      at(s, low + (top - low) * 0.45, 1.1),
      at(s, low + (top - low) * 0.8, 1.02),
      at(s, top - (top - low) * 0.045, 0.62),
    ]
    // The path climbs the left side, crosses the top and comes down the right, hence the reversed
    // second half. Without it the tube would jump from the top back to the floor.
    p.tube(wood, [...side(-1), at(0, top), ...side(1).reverse()], thick)
  }
  hoop(r * 0.78, seat, h - 0.014, rod, true)
  hoop(r * 0.42, seat, h - 0.1, rod * 0.8, false)
  for (const s of [-1, 1])
    p.tube(
      wood,
      [
        [s * (r * 0.86), 0, r * 0.9],
        [s * r * 0.76, seat * 0.6, r * 0.74],
        [s * r * 0.7, seat - 0.02, r * 0.66],
      ],
      [0.011, 0.015],
    )
  // rods from leg to leg
  const [low, front, rear] = [seat * 0.5, r * 0.77, back - seat * 0.08],
    corners: Point[] = [
      [-r * 0.79, low, front],
      [r * 0.79, low, front],
      [r * 0.82, low, rear],
      [-r * 0.82, low, rear],
    ]
  // The corners are listed in order round the seat, and the modulo closes the ring from the last
  // to the first. The rear pair repeats what at gives for half the seat height: seat * 0.08 is
  // half the seat times the slope 0.16.
  for (const [i, corner] of corners.entries()) p.tube(wood, [corner, corners[(i + 1) % 4]], 0.008)
}
/**
 * The pair is spread into the first two arguments of shell, so each level of detail needs exactly
 * two numbers here.
 */
const grid = (p: Piece) => ({ far: [2, 4], planner: [6, 10], photo: [30, 40] })[p.detail] as [number, number]

export const barStool = kind(
  'barStool',
  ['Bar stool', 'Tabouret de bar', 'Taburete de bar', 'Barhocker', 'Banqueta'],
  'floor',
  {
    width: length(430, 330, 550),
    depth: length(450, 330, 550),
    height: length(900, 650, 1150),
    style: choice('slim', 'industrial'),
    fabric: finish('leather #8d5a3a'),
    legs: finish('blackMetal'),
  },
  ({ width: w, depth: d, height: h, style, fabric, legs }, p) => {
    // h is the total height. The slim style keeps 0.22 of it for the backrest, so h = 0.9 puts the
    // seat at 0.68.
    const seat = style === 'slim' ? h - 0.22 : h,
      side = p.fine ? 18 : 6
    if (style === 'slim') {
      p.cushion(fabric, [w - 0.02, 0.07, d - 0.04], [0, seat - 0.07, 0], { r: 0.03, crown: 0.01, crease: 0.002 })
      p.cushion(fabric, [w - 0.04, 0.17, 0.05], [0, h - 0.18, -d / 2 + 0.04], {
        r: 0.024,
        crown: 0.004,
        crease: 0.002,
        turn: [-0.1, 0, 0],
      })
      for (const s of [-1, 1])
        p.tube(
          legs,
          [
            [s * w * 0.3, seat - 0.05, -d / 2 + 0.05],
            [s * w * 0.3, h - 0.08, -d / 2 + 0.02],
          ],
          0.008,
        )
    } else
      p.turned(
        fabric,
        [
          [0, seat - 0.045],
          [w / 2 - 0.02, seat - 0.045],
          [w / 2, seat - 0.03],
          [w / 2 - 0.004, seat - 0.01],
          [w / 2 - 0.03, seat],
          [0, seat - 0.008],
        ],
        [0, 0, 0],
        {},
      )
    for (const x of [-1, 1]) {
      for (const z of [-1, 1])
        p.cylinder(legs, [0.01, 0.011, seat - 0.04], [x * (w / 2 - 0.03), 0, z * (d / 2 - 0.03)], {
          turn: [-z * 0.07, 0, x * 0.07],
          sides: side,
        })
      // The foot rails are inset by 0.05 although the feet are inset by 0.03: at a height of 0.26
      // the lean has brought the legs about 0.018 further in.
      p.block(legs, [0.014, 0.014, d * 0.8], [x * (w / 2 - 0.05), 0.26, 0], { r: 0.004 })
    }
    for (const z of [-1, 1]) p.block(legs, [w * 0.8, 0.014, 0.014], [0, 0.26, z * (d / 2 - 0.05)], { r: 0.004 })
  },
)

export const bench = kind(
  'bench',
  ['Bench', 'Banc', 'Banco', 'Bank', 'Banco'],
  'floor',
  {
    width: length(1300, 700, 2000),
    depth: length(420, 320, 600),
    height: length(460, 400, 550),
    style: choice('padded', 'natural'),
    fabric: finish('boucle #e0d5c3'),
    wood: finish('oak'),
  },
  ({ width: w, depth: d, height: h, style, fabric, wood }, p) => {
    if (style === 'padded') {
      p.cushion(fabric, [w, 0.12, d], [0, h - 0.13, 0], { r: 0.045, crown: 0.012, crease: 0.004 })
      p.block(wood, [w - 0.06, 0.04, d - 0.08], [0, h - 0.165, 0])
    } else p.block(wood, [w, 0.036, d], [0, h - 0.036, 0], { r: 0.008 })
    // The legs must end where the top begins. Padded, the board starts at h - 0.165, so they reach
    // 0.005 into it; natural, they stop at the slab's underside, 0.424 for h = 0.46.
    const under = h - (style === 'padded' ? 0.16 : 0.036)
    for (const x of [-1, 1]) {
      if (style === 'natural')
        p.block(wood, [0.04, under, d * 0.86], [x * (w / 2 - 0.14), 0, 0], { r: 0.008, grain: 'y' })
      else
        for (const z of [-1, 1])
          p.cylinder(wood, [0.012, 0.02, under], [x * (w / 2 - 0.1), 0, z * (d / 2 - 0.07)], { sides: p.fine ? 18 : 6 })
    }
  },
)

export const officeChair = kind(
  'officeChair',
  ['Office chair', 'Chaise de bureau', 'Silla de oficina', 'Bürostuhl', 'Cadeira de escritório'],
  'floor',
  {
    width: length(640, 550, 750),
    depth: length(640, 550, 750),
    height: length(960, 800, 1300),
    fabric: finish('linen #8c8f86'),
    metal: finish('blackMetal'),
  },
  ({ width: w, depth: d, height: h, fabric, metal }, p) => {
    const seat = 0.48
    for (let i = 0; i < 5; i++) {
      // The step is a fifth of a full turn, and 0.3 only swings the star off the axes.
      const a = i * 1.2566 + 0.3,
        x = Math.cos(a) * (Math.min(w, d) / 2 - 0.03),
        z = Math.sin(a) * (Math.min(w, d) / 2 - 0.03)
      p.tube(
        metal,
        [
          [0, 0.1, 0],
          [x * 0.6, 0.085, z * 0.6],
          [x, 0.066, z],
        ],
        [0.022, 0.013],
      )
      // The wheel is turned onto its side and its middle set at 0.028, its largest radius, so that
      // it just touches the floor. It is shifted 0.02 at right angles to the arm.
      p.turned(
        'rubber',
        [
          [0, 0],
          [0.02, 0],
          [0.028, 0.008],
          [0.028, 0.034],
          [0.02, 0.042],
          [0, 0.042],
        ],
        [x - Math.sin(a) * 0.02, 0.028, z + Math.cos(a) * 0.02],
        { turn: [Math.PI / 2, -a, 0], sides: p.fine ? 20 : 6 },
      )
    }
    // Column, plate and cushion are stacked by their offsets from seat: the column ends at 0.4,
    // inside the plate from 0.39 to 0.42, where the cushion starts.
    p.cylinder(metal, [0.028, 0.022, seat - 0.16], [0, 0.08, 0], { sides: p.fine ? 24 : 8 })
    p.block(metal, [0.2, 0.03, 0.24], [0, seat - 0.09, 0], { r: 0.01 })
    p.cushion(fabric, [w * 0.78, 0.085, d * 0.76], [0, seat - 0.06, 0.03], { r: 0.04, crown: 0.014, crease: 0.002 })
    p.cushion(fabric, [w * 0.72, h - seat - 0.13, 0.06], [0, seat + 0.12, -d * 0.33], {
      r: 0.028,
      crown: 0.008,
      crease: 0.002,
      turn: [-0.14, 0, 0],
    })
    // The support climbs behind the back cushion. Math.min keeps its end 0.06 below the top of a
    // low chair: h = 0.8 gives 0.74 instead of 0.82.
    p.tube(
      metal,
      [
        [0, seat - 0.07, -0.1],
        [0, seat - 0.05, -d * 0.36],
        [0, seat + 0.2, -d * 0.39],
        [0, Math.min(seat + 0.34, h - 0.06), -d * 0.41],
      ],
      0.015,
    )
    for (const s of [-1, 1]) {
      p.tube(
        metal,
        [
          [s * 0.12, seat - 0.07, 0],
          [s * (w / 2 - 0.04), seat - 0.05, 0],
          [s * (w / 2 - 0.03), seat + 0.18, 0.01],
        ],
        0.011,
      )
      p.block('rubber', [0.055, 0.024, 0.25], [s * (w / 2 - 0.03), seat + 0.18, 0.02], { r: 0.01 })
    }
  },
)
