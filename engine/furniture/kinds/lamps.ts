/*
 * Defines the lamps for floor, table, ceiling and wall as kinds, each with a builder that draws
 * one of several styles or, for the ceiling lamp, a single form. Glowing parts go through lit(),
 * which turns a finish into a material that is on or off, and spokes() joins a shade to its
 * holder. The light itself is added apart, by p.light, while the switch is on, so material and
 * light must both follow the same option. Hanging lamps count y from their lowest point up to the
 * ceiling at h.
 */
import type { Piece } from '../Piece'
import { accessory, choice, finish, flag, kind, length } from '../kind'
import { material } from '../materials'
import { shade as shadeOf } from '../shapes/accessories'
import { board, sheet, type Point } from '../shapes/mesh'
import type { Material } from '../types'

/** A lamp's shade or bulb: shines only while the lamp is on. */
const lit = (finish: string, on: boolean): Material => {
  // The result is a copy, so the material looked up stays as it is for other furniture. The key
  // changes along with the glow, since the lit and unlit forms of one finish must not pass for the
  // same material.
  const look = material(finish)
  // A finish that has a glow of its own keeps it when lit; one with none, or with 0, gets 0.9.
  return on ? { ...look, key: `${look.key} lit`, glow: look.glow || 0.9 } : { ...look, key: `${look.key} off`, glow: 0 }
}
/**
 * One option shared by all the lamps, which store it under the same name, 'light-switch'.
 */
const on = flag(true)

/** The rods that carry a shade, from the holder of its bulb outwards. */
function spokes(p: Piece, metal: string, [x, y, z]: Point, reach: number) {
  if (p.far) return
  // a shade of few sides is a little narrower than its corners
  reach *= 0.985
  for (let i = 0; i < 3; i++) {
    // Three rods a third of a turn apart; the 0.5 turns them off the x axis.
    const a = (i * 2 * Math.PI) / 3 + 0.5
    p.tube(
      metal,
      [
        [x, y, z],
        [x + Math.cos(a) * reach, y, z + Math.sin(a) * reach],
      ],
      0.002,
      [0, 0, 0],
      { sides: 4 },
    )
  }
}

/**
 * The styles listed for shadeForm are the ones whose branch hands it on to shadeOf(). The others
 * draw a shade of their own or a fixed one, so a new style with a choice of shade has to be added
 * in both places.
 */
export const floorLamp = kind(
  'floorLamp',
  ['Floor lamp', 'Lampadaire', 'Lámpara de pie', 'Stehlampe', 'Luminária de piso'],
  'floor',
  {
    width: length(460, 250, 1200),
    depth: length(400, 250, 600),
    height: length(1560, 1100, 2000),
    style: choice('classic', 'arch', 'slim', 'soft', 'natural'),
    metal: finish('blackMetal'),
    shade: finish('shade #fff1dc'),
    shadeForm: accessory('lampshade', { classic: 'cone', natural: 'cone' }),
    'light-switch': on,
  },
  ({ width: w, depth: d, height: h, style, metal, shade, shadeForm, 'light-switch': shines }, p) => {
    const look = lit(shade, shines)
    if (style === 'soft') {
      // a tall paper body
      const r = Math.min(w, d) / 2,
        n = p.fine ? 120 : 12,
        profile: [number, number][] = []
      for (let i = 0; i <= n; i++)
        profile.push([
          r *
            (0.72 + 0.28 * Math.sin((i / n) * Math.PI)) *
            (p.fine ? 1 - 0.02 * Math.abs(Math.sin((i / n) * Math.PI * 20)) : 1),
          0.03 + (i / n) * (h - 0.05),
        ])
      p.turned(look, profile, [0, 0, 0], { sides: p.fine ? 60 : 14 })
      p.cylinder(metal, [r * 0.6, r * 0.6, 0.03])
      if (shines) p.light(0, h * 0.55, 0, 9, 0.06)
      return
    }
    if (style === 'arch') {
      // The foot of radius 0.14 and the shade of radius 0.19 touch the two ends of the width
      // exactly.
      const foot = -w / 2 + 0.14,
        x = w / 2 - 0.19,
        top = h - 0.02
      p.cylinder(metal, [0.14, 0.14, 0.02], [foot, 0, 0]).tube(
        metal,
        [
          [foot, 0, 0],
          [foot, h * 0.5, 0],
          [foot + 0.03, h * 0.84, 0],
          [(foot + x) / 2, top, 0],
          [x, top - 0.04, 0],
        ],
        0.009,
        [0, 0, 0],
        { steps: p.fine ? 16 : 3 },
      )
      // The shade hangs from top - 0.33 to top - 0.11. The holder reaches from just inside it up
      // to the end of the arch at top - 0.04, and the light sits in the shade's middle.
      shadeOf(p, look, [0.19, 0.09, 0.22], [x, top - 0.33, 0])
      p.cylinder(metal, [0.011, 0.011, 0.08], [x, top - 0.12, 0], { sides: 8 })
      spokes(p, metal, [x, top - 0.115, 0], 0.09)
      if (shines) p.light(x, top - 0.22, 0, 9, 0.035)
      return
    }
    if (style === 'natural') {
      // three legs under a wide shade
      const r = Math.min(w, d) / 2,
        top = h - 0.36
      for (let i = 0; i < 3; i++) {
        // 2.0944 is a third of a full turn in radians.
        const a = i * 2.0944 + 0.5
        p.tube(
          metal,
          [
            [Math.cos(a) * r * 0.94, 0.004, Math.sin(a) * r * 0.94],
            [Math.cos(a) * 0.022, top, Math.sin(a) * 0.022],
          ],
          [0.012, 0.015],
        )
      }
      p.cylinder('brass', [0.036, 0.03, 0.04], [0, top - 0.01, 0]).cylinder(
        metal,
        [0.009, 0.009, 0.08],
        [0, top + 0.03, 0],
      )
      // The rods lie 60 mm above the lower edge of a shade that narrows from 0.96 to 0.78 of r
      // over 0.32. The shade is about 0.93 of r wide there, so a reach of 0.92 ends just inside
      // it. Change the shade's measures and this reach has to follow.
      spokes(p, metal, [0, top + 0.1, 0], r * 0.92)
      shadeOf(p, look, [r * 0.96, r * 0.78, 0.32], [0, h - 0.32, 0], shadeForm)
      if (shines) p.light(0, h - 0.16, 0, 10, 0.045)
      return
    }
    p.cylinder(metal, [0.13, 0.13, 0.018])
    if (style === 'slim') {
      p.cylinder(metal, [0.008, 0.008, h - 0.06], [0, 0.01, 0], { sides: 10 })
      p.tube(
        metal,
        [
          [0, h - 0.06, 0],
          [w * 0.2, h - 0.01, 0],
          [w * 0.38, h - 0.05, 0],
        ],
        0.008,
      )
      // The metal shade ends at h - 0.048, where it takes in the end of the arm at h - 0.05.
      p.turned(
        metal,
        [
          [0.08, 0],
          [0.075, 0.02],
          [0.03, 0.095],
          [0.008, 0.1],
          [0, 0.102],
        ],
        [w * 0.38, h - 0.15, 0],
        { curved: true },
      )
      // A flat disc inside the metal shade is the part that glows. The light itself is placed 20
      // mm below the opening, where the metal can't block it.
      p.turned(
        look,
        [
          [0, 0.02],
          [0.05, 0.02],
        ],
        [w * 0.38, h - 0.15, 0],
      )
      if (shines) p.light(w * 0.38, h - 0.17, 0, 8, 0.03)
      return
    }
    // Reached by the classic style, as the others have returned by now.
    const r = Math.min(w, d) / 2
    p.cylinder(metal, [0.009, 0.009, h - 0.12], [0, 0.01, 0], { sides: 10 })
    shadeOf(p, look, [r, r * 0.74, 0.27], [0, h - 0.27, 0], shadeForm)
    // At this height the shade, narrowing from r to 0.74 of r, is about 0.85 of r wide, so the
    // rods stop just short of it. They meet the pole 3 mm below its top.
    spokes(p, metal, [0, h - 0.113, 0], r * 0.84)
    if (shines) p.light(0, h - 0.13, 0, 9, 0.04)
  },
)

/**
 * As with the floor lamp, shadeForm lists the styles that use it: classic and slim, which share
 * the shade drawn at the end.
 */
export const tableLamp = kind(
  'tableLamp',
  ['Table lamp', 'Lampe à poser', 'Lámpara de mesa', 'Tischlampe', 'Abajur'],
  'top',
  {
    width: length(320, 150, 500),
    depth: length(320, 150, 500),
    height: length(450, 250, 750),
    style: choice('classic', 'round', 'slim', 'industrial'),
    base: finish('clay #b9694a'),
    shade: finish('shade #fff1dc'),
    shadeForm: accessory('lampshade', { classic: 'cone', slim: 'cone' }),
    'light-switch': on,
  },
  ({ width: w, depth: d, height: h, style, base, shade, shadeForm, 'light-switch': shines }, p) => {
    const r = Math.min(w, d) / 2,
      look = lit(shade, shines)
    if (style === 'industrial') {
      // two arms with a joint, to draw over a desk
      const foot: Point = [-w * 0.22, 0.018, 0],
        elbow: Point = [-w * 0.42, h * 0.56, 0],
        head: Point = [w * 0.2, h * 0.93, 0]
      p.cylinder(base, [0.075, 0.075, 0.018], [foot[0], 0, 0])
      for (const z of [-0.011, 0.011])
        p.tube(
          base,
          [
            [foot[0], foot[1], z],
            [elbow[0], elbow[1], z],
          ],
          0.004,
        ).tube(
          base,
          [
            [elbow[0], elbow[1], z],
            [head[0], head[1], z],
          ],
          0.004,
        )
      // The pins are laid along z and run from -0.017 to 0.017, right through both bars, whose
      // outer sides lie at 0.015.
      for (const at of [foot, elbow, head])
        p.cylinder('brass', [0.011, 0.011, 0.034], [at[0], at[1], -0.017], {
          turn: [Math.PI / 2, 0, 0],
          sides: p.fine ? 24 : 6,
        })
      // Shared by the shade and the bulb, which also have the same position, so that the bulb
      // stays in the shade's axis however far it is tilted.
      const tilt: Point = [0, 0, 0.32]
      p.turned(
        base,
        [
          [0.072, 0],
          [0.066, 0.04],
          [0.032, 0.095],
          [0.024, 0.13],
          [0, 0.135],
        ],
        [head[0] + 0.05, head[1] - 0.115, 0],
        { turn: tilt, curved: true },
      )
      p.turned(
        lit('opal', shines),
        [
          [0, 0.012],
          [0.03, 0.022],
          [0.03, 0.05],
          [0, 0.07],
        ],
        [head[0] + 0.05, head[1] - 0.115, 0],
        { turn: tilt, curved: true },
      )
      if (shines) p.light(head[0] + 0.06, head[1] - 0.14, 0, 4, 0.025)
      return
    }
    if (style === 'round') {
      // a mushroom of glass or metal
      p.turned(
        base,
        [
          [0, 0],
          [r * 0.62, 0],
          [r * 0.6, 0.015],
          [r * 0.2, h * 0.25],
          [r * 0.17, h * 0.62],
          [0, h * 0.62],
        ],
        [0, 0, 0],
        { curved: false },
      )
      // The dome begins on the axis at 0.6 of the height, a little below the top of the stem at
      // 0.62, so the stem ends inside it. Its lowest ring is at 0.56, and the light at 0.5 hangs
      // free below that.
      p.turned(
        look,
        [
          [0, h * 0.6],
          [r * 0.9, h * 0.56],
          [r, h * 0.6],
          [r * 0.9, h * 0.8],
          [r * 0.5, h * 0.96],
          [0, h],
        ],
        [0, 0, 0],
        { curved: true },
      )
      if (shines) p.light(0, h * 0.5, 0, 3, 0.03)
      return
    }
    if (style === 'slim')
      p.cylinder(base, [r * 0.5, r * 0.5, 0.014]).cylinder(base, [0.007, 0.007, h * 0.62], [0, 0.01, 0], { sides: 10 })
    else
      p.turned(
        base,
        [
          [0, 0],
          [r * 0.32, 0],
          [r * 0.47, h * 0.025],
          [r * 0.62, h * 0.18],
          [r * 0.5, h * 0.36],
          [r * 0.18, h * 0.5],
          [r * 0.1, h * 0.57],
          [0, h * 0.57],
        ],
        [0, 0, 0],
        { curved: true },
      )
    // Both remaining styles meet here: the shade stands on 0.57 of the height, where the classic
    // base ends and which the slim pole passes. The rods sit close to its lower edge, hence their
    // reach of almost r.
    shadeOf(p, look, [r, r * 0.6, h * 0.43], [0, h * 0.57, 0], shadeForm)
    spokes(p, 'brass', [0, h * 0.575, 0], r * 0.99)
    if (shines) p.light(0, h * 0.77, 0, 5, 0.03)
  },
)

export const pendantLamp = kind(
  'pendantLamp',
  ['Pendant lamp', 'Suspension', 'Lámpara colgante', 'Pendelleuchte', 'Pendente'],
  'ceiling',
  {
    width: length(500, 150, 1200),
    depth: length(500, 150, 1200),
    height: length(1000, 300, 2000),
    style: choice('soft', 'industrial', 'natural', 'classic', 'modern', 'cluster', 'chandelier'),
    metal: finish('blackMetal'),
    shade: finish('shade #fff1dc'),
    'light-switch': on,
  },
  ({ width: w, depth: d, height: h, style, metal, shade, 'light-switch': shines }, p) => {
    const r = Math.min(w, d) / 2,
      look = lit(shade, shines),
      side = { sides: p.fine ? 72 : p.far ? 8 : 16 }
    // Hangs from the ceiling down to the height given. Each style passes the height of its own
    // holder, so the cord closes the gap whatever the size of the lamp.
    const cord = (from: number, x = 0) => p.cylinder(metal, [0.0035, 0.0035, h - from], [x, from, 0], { sides: 5 })
    p.cylinder(metal, [0.055, 0.055, 0.022], [0, h - 0.022, 0])
    if (style === 'soft') {
      const n = p.fine ? 130 : p.far ? 5 : 9,
        profile: [number, number][] = []
      for (let i = 0; i <= n; i++) {
        // Leaves 0.14 radians out at both poles, which opens a hole of 0.14 of r below and above.
        // The upper one lies at 1.63 r, so the cord, ending at 1.6 r, hangs through it. The factor
        // 0.82 flattens the ball.
        const a = 0.14 + ((Math.PI - 0.28) * i) / n
        profile.push([
          Math.sin(a) * r * (p.fine ? 1 - 0.012 * Math.abs(Math.sin((i / n) * Math.PI * 15)) : 1),
          r * 0.82 * (1 - Math.cos(a)),
        ])
      }
      p.turned(look, profile, [0, 0, 0], side)
      cord(r * 1.6)
      spokes(p, metal, [0, r * 1.605, 0], r * 0.15)
      if (shines) p.light(0, r * 0.8, 0, 8, 0.05)
    } else if (style === 'industrial') {
      p.turned(
        metal,
        [
          [r, 0],
          [r * 0.98, r * 0.14],
          [r * 0.7, r * 0.55],
          [r * 0.24, r * 0.78],
          [r * 0.16, r * 1.05],
          [0.012, r * 1.1],
        ],
        [0, 0, 0],
        { curved: true, ...side },
      )
      p.turned(
        lit('opal', shines),
        [
          [0, r * 0.14],
          [r * 0.22, r * 0.22],
          [r * 0.24, r * 0.4],
          [0, r * 0.6],
        ],
        [0, 0, 0],
        { curved: true },
      )
      // The cord runs through the neck of the shade, which is left open by 12 mm, and ends just
      // inside the top of the bulb at 0.6 r. The light is set below the rim for the metal not to
      // cover it.
      cord(r * 0.58)
      if (shines) p.light(0, -0.02, 0, 9, 0.05)
    } else if (style === 'natural') {
      p.turned(
        'wicker #cda877',
        [
          [r, 0],
          [r * 0.94, r * 0.35],
          [r * 0.6, r * 0.75],
          [r * 0.14, r * 0.95],
        ],
        [0, 0, 0],
        { curved: true, ...side },
      )
      p.turned(
        lit('opal', shines),
        [
          [0, r * 0.2],
          [r * 0.2, r * 0.36],
          [0, r * 0.56],
        ],
        [0, 0, 0],
        { curved: true },
      )
      // Again the cord enters the bulb, whose top is at 0.56 r. The rods near the top reach 0.18
      // r, where the wicker is about 0.19 r wide.
      cord(r * 0.54)
      spokes(p, metal, [0, r * 0.93, 0], r * 0.18)
      if (shines) p.light(0, r * 0.1, 0, 9, 0.05)
    } else if (style === 'cluster') {
      // globes at different heights from one plate
      p.cylinder(metal, [r * 0.68, r * 0.68, 0.026], [0, h - 0.026, 0])
      const n = p.far ? 3 : 6
      for (let i = 0; i < n; i++) {
        // Steps of 2.4 radians with the root of i spread the globes evenly over the plate without
        // lining them up. The sixth lies at about 0.64 r, still under the plate of 0.68 r.
        const a = i * 2.4,
          out = r * 0.68 * Math.sqrt((i + 0.3) / n),
          g = r * [0.3, 0.24, 0.34, 0.22, 0.28, 0.25][i],
          low = (h - 0.35) * [0, 0.32, 0.14, 0.5, 0.62, 0.42][i],
          [x, z] = [Math.cos(a) * out, Math.sin(a) * out]
        p.turned(
          lit('opal', shines),
          [
            [0, 0],
            [g * 0.7, g * 0.3],
            [g, g],
            [g * 0.7, g * 1.7],
            [g * 0.2, g * 1.98],
          ],
          [x, low, z],
          { curved: true, sides: p.fine ? 44 : p.far ? 6 : 9 },
        )
        p.cylinder('brass', [g * 0.24, g * 0.18, 0.045], [x, low + g * 1.95, z], { sides: p.fine ? 24 : 6 }).cylinder(
          metal,
          [0.0022, 0.0022, h - low - g * 2],
          [x, low + g * 2, z],
          { sides: 4 },
        )
        // Every second globe carries a light, three among six, while all of them glow.
        if (shines && i % 2 === 0) p.light(x, low + g, z, 4, g)
      }
    } else if (style === 'chandelier') {
      // bent arms with candles, and drops of glass
      const body = Math.min(r * 1.25, h * 0.6),
        arms = p.far ? 4 : 8
      p.turned(
        metal,
        [
          [0, 0],
          [0.012, 0.004],
          [0.03, 0.03],
          [0.012, 0.06],
          [0.01, body * 0.2],
          [0.045, body * 0.3],
          [0.02, body * 0.42],
          [0.012, body * 0.7],
          [0.028, body * 0.82],
          [0.008, body],
        ],
        [0, 0, 0],
        { curved: true, sides: p.fine ? 40 : 8 },
      )
      cord(body * 0.98)
      for (let i = 0; i < arms; i++) {
        // An arm is drawn as a flat curve of distance and height, and at() turns it round the
        // axis. It leaves the body, dips to 0.1 of its height and rises to the candle at 0.42.
        const a = (i / arms) * 2 * Math.PI,
          [c, s] = [Math.cos(a), Math.sin(a)],
          out = r - 0.03,
          at = (q: number, y: number): Point => [c * q, y, s * q]
        p.tube(
          metal,
          [at(0.02, body * 0.34), at(out * 0.4, body * 0.1), at(out * 0.82, body * 0.14), at(out, body * 0.42)],
          0.005,
        )
        p.turned(
          metal,
          [
            [0, 0],
            [0.012, 0.002],
            [0.03, 0.012],
            [0.028, 0.014],
            [0, 0.008],
          ],
          at(out, body * 0.42),
          { sides: p.fine ? 32 : 6 },
        ).cylinder('#f3eadb', [0.009, 0.009, 0.075], at(out, body * 0.42 + 0.01), { sides: p.fine ? 20 : 5 })
        // The flame starts 1 mm inside the candle, which ends 0.085 above the plate's underside.
        // The light below is put at 0.11, about the flame's middle.
        p.turned(
          lit('opal', shines),
          [
            [0, 0],
            [0.011, 0.012],
            [0.009, 0.03],
            [0, 0.056],
          ],
          at(out, body * 0.42 + 0.084),
          { curved: true, sides: p.fine ? 20 : 5 },
        )
        // Drops hang from the end of the arm and from its low stretch. The bead's top reaches 2 mm
        // over the end of its thread, so the two join.
        if (p.fine)
          for (const [q, y] of [
            [out, body * 0.42],
            [out * 0.62, body * 0.1],
          ])
            p.tube('glass', [at(q, y), at(q, y - 0.02)], 0.0012, [0, 0, 0], { sides: 4 }).turned(
              'glass',
              [
                [0, 0],
                [0.009, 0.014],
                [0.004, 0.034],
                [0, 0.04],
              ],
              at(q, y - 0.058),
              { sides: 8 },
            )
        if (shines && i % 2 === 0) p.light(c * out, body * 0.42 + 0.11, s * out, 2.5, 0.02)
      }
    } else if (style === 'modern') {
      // globes on one bar
      const n = 3
      p.block(metal, [w, 0.014, 0.014], [0, h * 0.34, 0])
      for (let i = 0; i < n; i++) {
        const x = (i / (n - 1) - 0.5) * (w - 0.2),
          g = 0.075
        p.turned(
          lit('opal', shines),
          [
            [0, 0],
            [g * 0.7, g * 0.3],
            [g, g],
            [g * 0.7, g * 1.7],
            [0, g * 2],
          ],
          [x, h * 0.34 - g * 2 - 0.05, 0],
          { curved: true, sides: p.fine ? 32 : 8 },
        )
        // The holder is 60 mm long for a gap of 50 mm and reaches 5 mm into both the globe and the
        // bar.
        p.cylinder(metal, [0.006, 0.006, 0.06], [x, h * 0.34 - 0.055, 0], { sides: 6 })
        if (shines) p.light(x, h * 0.34 - g - 0.05, 0, 4, g)
      }
      for (const s of [-1, 1]) cord(h * 0.34, s * w * 0.25)
    } else {
      // The classic shade, and also where any style without a branch above would end up. Bulb,
      // rods and cord are all placed from its top edge at 0.8 r.
      shadeOf(p, look, [r, r * 0.8, r * 0.8], [0, 0, 0])
      p.cylinder(metal, [0.018, 0.018, 0.06], [0, r * 0.8, 0])
      spokes(p, metal, [0, r * 0.8 - 0.004, 0], r * 0.79)
      p.turned(
        lit('opal', shines),
        [
          [0, 0],
          [0.02, 0.014],
          [0.012, 0.04],
          [0, 0.044],
        ],
        [0, r * 0.8 - 0.042, 0],
        { curved: true },
      )
      cord(r * 0.8)
      if (shines) p.light(0, r * 0.4, 0, 8, 0.05)
    }
  },
)

export const ceilingLamp = kind(
  'ceilingLamp',
  ['Ceiling lamp', 'Plafonnier', 'Plafón', 'Deckenleuchte', 'Plafon'],
  'ceiling',
  {
    width: length(420, 150, 900),
    depth: length(420, 150, 900),
    height: length(120, 50, 300),
    metal: finish('brass'),
    shade: finish('opal'),
    'light-switch': on,
  },
  ({ width: w, depth: d, height: h, metal, shade, 'light-switch': shines }, p) => {
    const r = Math.min(w, d) / 2
    p.cylinder(metal, [r, r, h * 0.22], [0, h * 0.78, 0])
    // The bowl's edge, at 0.95 r, meets the underside of the wider plate, so the seam is covered.
    // The light lies 50 mm below the bowl, not within it.
    p.turned(
      lit(shade, shines),
      [
        [0, 0],
        [r * 0.5, h * 0.06],
        [r * 0.88, h * 0.38],
        [r * 0.95, h * 0.78],
      ],
      [0, 0, 0],
      { curved: true },
    )
    if (shines) p.light(0, -0.05, 0, 12, 0.08)
  },
)

export const wallLamp = kind(
  'wallLamp',
  ['Wall lamp', 'Applique', 'Aplique', 'Wandleuchte', 'Arandela'],
  'wall',
  {
    width: length(180, 80, 400),
    depth: length(180, 60, 400),
    height: length(280, 120, 600),
    style: choice('classic', 'round', 'modern', 'swing'),
    metal: finish('brass'),
    shade: finish('shade #fff1dc'),
    'light-switch': on,
  },
  ({ width: w, depth: d, height: h, style, metal, shade, 'light-switch': shines }, p) => {
    // The plane of the wall, from which the parts are measured forwards.
    const back = -d / 2
    if (style === 'modern') {
      // light falls up and down out of a half round
      const n = p.fine ? 40 : 10
      // As u goes from 0 to 1 the board swings from one end at the wall through the front at d / 2
      // to the other end. The side argument takes up to 4 mm off both radii, which gives the shell
      // its thickness.
      p.add(
        metal,
        board(n, 1, (u, v, side) => [
          -Math.cos(u * Math.PI) * (w / 2 - side * 0.004),
          h * (1 - v),
          back + Math.sin(u * Math.PI) * (d - side * 0.004),
        ]),
      )
      if (!p.far)
        for (const y of [h * 0.12, h * 0.88])
          p.add(
            lit('opal', shines),
            sheet(
              n,
              1,
              (u, v) => [
                -Math.cos(u * Math.PI) * (w / 2 - 0.004) * v,
                y,
                back + Math.sin(u * Math.PI) * (d - 0.004) * v,
              ],
              y < h / 2,
            ),
          )
      if (shines) p.light(0, h + 0.05, 0, 4, 0.03).light(0, -0.05, 0, 4, 0.03)
      return
    }
    if (style === 'swing') {
      // an arm to turn over the bed or the armchair
      const y = h * 0.3,
        x = w / 2 - 0.07,
        reach = d / 2 - 0.075
      p.cylinder(metal, [0.05, 0.05, 0.014], [-w / 2 + 0.05, y, back], { turn: [Math.PI / 2, 0, 0] })
      p.tube(
        metal,
        [
          [-w / 2 + 0.05, y, back],
          [-w / 2 + 0.05, y, back + 0.05],
        ],
        0.008,
      )
        .tube(
          metal,
          [
            [-w / 2 + 0.05, y, back + 0.05],
            [0, y, reach * 0.4],
            [x, y, reach],
          ],
          0.006,
        )
        .tube(
          metal,
          [
            [x, y, reach],
            [x, h * 0.5, reach],
          ],
          0.006,
        )
      shadeOf(p, lit(shade, shines), [0.072, 0.05, h * 0.66], [x, h * 0.34, reach])
      spokes(p, metal, [x, h * 0.5 - 0.003, reach], 0.066)
      if (shines) p.light(x, h * 0.7, reach, 4, 0.025)
      return
    }
    p.cylinder(metal, [0.045, 0.045, 0.014], [0, h * 0.36, back], { turn: [Math.PI / 2, 0, 0] })
    // The arm leaves the wall, sags a little and turns up at the middle of the piece. It ends at
    // 0.46 of the height, just inside either the globe, which starts at 0.44, or the shade, which
    // starts at 0.45.
    p.tube(
      metal,
      [
        [0, h * 0.36, back],
        [0, h * 0.3, 0],
        [0, h * 0.46, 0],
      ],
      0.007,
    )
    if (style === 'round')
      p.turned(
        lit('opal', shines),
        [
          [0, 0],
          [w * 0.36, h * 0.12],
          [w * 0.5, h * 0.27],
          [w * 0.36, h * 0.42],
          [0, h * 0.54],
        ],
        [0, h * 0.44, 0],
        { curved: true },
      )
    else {
      shadeOf(p, lit(shade, shines), [w / 2, w * 0.34, h * 0.55], [0, h * 0.45, 0])
      spokes(p, metal, [0, h * 0.458, 0], w * 0.49)
    }
    // Serves both remaining styles, as 0.72 of the height is close to the middle of the globe and
    // of the shade alike.
    if (shines) p.light(0, h * 0.72, 0, 4, 0.03)
  },
)
