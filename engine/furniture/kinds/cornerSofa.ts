/*
 * Builds an L-shaped sofa from cushions: a row of seats, a long seat at one end, arms, feet and,
 * if wanted, a throw and loose cushions. The layout is worked out once with the long seat at
 * positive x, and the helper x mirrors it for the other style. The upholstery comes first, and the
 * decoration then draws from one seeded random source, so the order of the draws is part of the
 * result.
 */
import { choice, finish, flag, integer, kind, length } from '../kind'
import { randomly } from '../shapes/noise'
import { scatter } from '../shapes/props'

export const cornerSofa = kind(
  'cornerSofa',
  ['Corner sofa', 'Canapé d’angle', 'Sofá rinconera', 'Ecksofa', 'Sofá de canto'],
  'floor',
  {
    width: length(2800, 2000, 3800),
    depth: length(1650, 1300, 2600),
    height: length(780, 650, 950),
    style: choice('right', 'left'),
    fabric: finish('linen #d6cab6'),
    legs: finish('oak'),
    cushions: flag(true),
    accent: finish('linen #8a9078'),
    accent2: finish('linen #b37a55'),
    throw: flag(true),
    seed: integer(1, 1, 20),
  },
  ({ width: w, depth: d, height: h, style, fabric, legs, cushions, accent, accent2, throw: hasThrow, seed }, p) => {
    // Positions that bypass x have to be multiplied by side themselves, as the feet and the
    // sideways turns of the loose cushions are.
    const side = style === 'right' ? 1 : -1,
      arm = 0.17,
      sit = 0.98,
      chaise = 1.02,
      back = 0.16,
      seat = 0.41,
      foot = 0.06
    const z0 = -d / 2,
      x = (from: number, to: number) => side * ((from + to) / 2) // from the free end (-) to the chaise (+)
    // What the arm and the long seat leave over is split in two above 1.3: a width of 2.8 leaves
    // 1.61, so two seats of 0.805, while 2.0 leaves 0.81 and one seat.
    const inner = w / 2 - chaise,
      long = w - arm - chaise,
      seats = long > 1.3 ? 2 : 1,
      each = long / seats
    p.cushion(fabric, [w - 0.03, seat - 0.17 - foot, sit - 0.04], [0, foot, z0 + sit / 2], {
      r: 0.045,
      crown: 0,
      crease: 0,
    })
    p.cushion(fabric, [chaise - 0.03, seat - 0.17 - foot, d - 0.04], [x(inner, w / 2), foot, 0], {
      r: 0.045,
      crown: 0,
      crease: 0,
    })
    p.cushion(fabric, [w - 0.03, h - 0.11 - foot, back], [0, foot, z0 + back / 2 + 0.01], {
      r: 0.065,
      crown: 0.004,
      crease: 0.002,
    })
    p.cushion(fabric, [arm, 0.5, sit], [x(-w / 2, -w / 2 + arm), foot, z0 + sit / 2], {
      r: 0.07,
      crown: 0.006,
      crease: 0.004,
    })
    p.cushion(fabric, [arm, 0.5, sit + 0.1], [x(w / 2 - arm, w / 2), foot, z0 + sit / 2 + 0.05], {
      r: 0.07,
      crown: 0.006,
      crease: 0.004,
      seed: 2,
    })
    // Adds one seat with its back cushion. The seat cushion starts at seat - 0.17, where the bases
    // end, and the back cushion sinks 0.01 into it. n varies the seeds, and n + 4 keeps the back
    // from repeating its seat.
    const place = (from: number, to: number, deep: number, n: number) => {
      p.cushion(
        fabric,
        [to - from - 0.008, 0.18, deep - back - 0.03],
        [x(from, to), seat - 0.17, z0 + back + (deep - back) / 2],
        { r: 0.06, crown: 0.028, crease: 0.007, seed: n },
      )
      p.cushion(fabric, [to - from - 0.014, h - seat - 0.01, 0.2], [x(from, to), seat, z0 + back + 0.13], {
        r: 0.075,
        crown: 0.032,
        crease: 0.009,
        seed: n + 4,
        turn: [-0.17, 0, 0],
      })
    }
    for (let i = 0; i < seats; i++) place(-w / 2 + arm + each * i, -w / 2 + arm + each * (i + 1), sit, i + 2)
    place(inner, w / 2 - arm, d - 0.02, 9)
    // The fourth foot stands near the front of the shallow part, not at the corner of w by d,
    // where there is no sofa: with d = 1.65 its z is about 0.13, and that part ends at 0.155.
    for (const [u, v] of [
      [-1, -1],
      [1, -1],
      [1, 1],
      [-1, -1 + (2 * sit) / d],
    ])
      p.block(legs, [0.06, foot + 0.01, 0.06], [u * side * (w / 2 - 0.12), 0, v * (d / 2 - 0.12)], { grain: 'y' })
    if (!cushions || p.far) return
    // A new draw placed before others changes what existing seeds look like. Switching the throw
    // off also skips its draws and so shifts the later ones.
    const random = randomly(seed * 17 + 3),
      cloths = [accent, 'linen #efe6d6', accent2],
      first = Math.floor(random() * 3),
      cloth = (i: number) => cloths[(first + i) % 3]
    // over the foot of the long seat, or over the free arm
    if (hasThrow && random() > 0.35) {
      if (random() > 0.4)
        p.lay(cloth(2), {
          w: 0.78,
          l: 1.35,
          at: [x(w / 2 - chaise, w / 2), d / 2 - 0.32],
          turn: Math.PI / 2 + 0.06,
          gathered: 0.8,
          seed,
        })
      else
        p.lay(cloth(2), {
          w: 0.7,
          l: 1.05,
          at: [x(-w / 2, -w / 2 + arm * 0.5), z0 + sit * 0.55],
          turn: Math.PI / 2,
          gathered: 0.83,
          seed,
        })
    }
    scatter(
      p,
      cloth(0),
      [0.5, 0.5],
      [x(-w / 2 + arm, -w / 2 + arm + 0.46), seat + 0.015, z0 + back + 0.29],
      [-0.3, side * 0.1, 0.07],
      seed + 3,
    )
    // This one overlaps the first by 0.04 in x and stands 0.07 further forward, so it leans in
    // front of it.
    scatter(
      p,
      cloth(1),
      random() > 0.5 ? [0.43, 0.43] : [0.52, 0.31],
      [x(-w / 2 + arm + 0.42, -w / 2 + arm + 0.8), seat + 0.015, z0 + back + 0.36],
      [-0.34, 0, -0.09],
      seed + 6,
    )
    scatter(
      p,
      cloth(2),
      [0.5, 0.5],
      [x(w / 2 - arm - 0.5, w / 2 - arm), seat + 0.015, z0 + back + 0.29],
      [-0.3, -side * 0.12, 0.05],
      seed + 8,
    )
    if (random() > 0.4)
      scatter(
        p,
        cloth(0),
        [0.4, 0.4],
        [x(w / 2 - arm - 0.92, w / 2 - arm - 0.42), seat + 0.015, z0 + back + 0.37],
        [-0.36, side * 0.05, -0.06],
        seed + 9,
      )
  },
)
