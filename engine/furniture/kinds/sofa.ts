import type { Piece } from '../Piece'
import { accessory, choice, finish, flag, integer, kind, length } from '../kind'
import { feet as feetOf } from '../shapes/accessories'
import { tub, tufted } from '../shapes/blocks'
import { mix, sheet, type Mesh } from '../shapes/mesh'
import { randomly } from '../shapes/noise'
import { ovalPad, scatter } from '../shapes/props'

export const sofa = kind(
  'sofa',
  ['Sofa', 'Canapé', 'Sofá', 'Sofa', 'Sofá'],
  'floor',
  {
    width: length(2300, 1300, 3400),
    depth: length(960, 760, 1200),
    height: length(800, 650, 1000),
    style: choice('soft', 'slim', 'classic', 'low', 'tufted', 'round'),
    fabric: finish('boucle #e8dfd0'),
    legs: finish('oak'),
    feet: accessory('foot', { soft: 'block', low: 'block', slim: 'tapered', classic: 'tapered', tufted: 'turned' }),
    cushions: flag(true),
    accent: finish('linen #b0653f'),
    accent2: finish('linen #7b7c5e'),
    throw: flag(true),
    seed: integer(1, 1, 20),
  },
  (v, p) => {
    const place = v.style === 'tufted' ? club(v, p) : v.style === 'round' ? curved(v, p) : loose(v, p)
    if (v.cushions && !p.far) dress(p, place, v)
  },
)

interface Sofa {
  width: number
  depth: number
  height: number
  style: string
  fabric: string
  legs: string
  feet: string
}
/** A place to sit, on which cushions and throws are put. */
interface Seat {
  inner: number
  seat: number
  back: number
  arm: number
  isOpen?: boolean
}

/** Loose cushions between two arms. */
function loose({ width: w, depth: d, height: h, style, fabric, legs, feet }: Sofa, p: Piece): Seat {
  const arm = { slim: 0.1, classic: 0.19, low: 0.26 }[style] ?? 0.21,
    foot = { slim: 0.17, classic: 0.09, low: 0.035 }[style] ?? 0.07
  const inner = w - arm * 2,
    seats = inner > 2.1 ? 3 : inner > 1.05 ? 2 : 1,
    each = inner / seats,
    low = style === 'low'
  const seat = low ? Math.min(0.4, h * 0.56) : 0.42,
    back = style === 'slim' ? 0.13 : 0.16,
    base = foot + 0.02,
    thick = low ? 0.22 : 0.18

  p.cushion(fabric, [w - 0.03, seat - thick + 0.01 - foot, d - 0.05], [0, foot, 0], { r: 0.045, crown: 0, crease: 0 })
  p.cushion(fabric, [w - 0.04, h - (low ? 0.16 : 0.09) - base, back], [0, base, -d / 2 + back / 2], {
    r: 0.065,
    crown: 0.004,
    crease: 0.002,
  })
  for (const side of [-1, 1]) {
    const x = side * (w / 2 - arm / 2)
    if (style === 'classic') {
      // a rolled arm: a straight side under a fat roll
      p.cushion(fabric, [arm * 0.72, 0.42, d - 0.04], [x, foot, 0.01], { r: 0.04, crown: 0, crease: 0.002 })
      p.turned(
        fabric,
        [
          [0, 0],
          [0.085, 0],
          [0.102, 0.02],
          [0.102, d - 0.04],
          [0.085, d - 0.02],
          [0, d - 0.02],
        ],
        [x, 0.52, -d / 2 + 0.01],
        { turn: [Math.PI / 2, 0, 0], sides: p.fine ? 36 : 10 },
      )
    } else if (low)
      p.cushion(fabric, [arm, seat + 0.09 - foot, d], [x, foot, 0], {
        r: 0.07,
        crown: 0.012,
        crease: 0.003,
        seed: side + 2,
      })
    else
      p.cushion(fabric, [arm, style === 'slim' ? 0.46 : 0.52, d], [x, foot, 0], {
        r: style === 'slim' ? 0.035 : 0.09,
        crown: 0.006,
        crease: 0.004,
        seed: side + 2,
      })
  }
  for (let i = 0; i < seats; i++) {
    const x = -inner / 2 + each * (i + 0.5)
    p.cushion(fabric, [each - 0.008, thick, d - back - 0.03], [x, seat - thick + 0.01, back / 2 + 0.015], {
      r: 0.055,
      crown: 0.028,
      crease: 0.007,
      seed: i + 3,
    })
    p.cushion(fabric, [each - 0.014, h - seat - 0.005, low ? 0.24 : 0.19], [x, seat, -d / 2 + back + 0.13], {
      r: 0.075,
      crown: 0.032,
      crease: 0.009,
      seed: i + 7,
      turn: [-0.17, 0, 0],
    })
  }
  const inset = style === 'soft' || low ? 0.13 : 0.1
  feetOf(p, feet, legs, { x: w / 2 - inset, z: d / 2 - inset, h: foot })
  return { inner, seat, back, arm }
}

/** Back and arms of one height, rolled over and drawn in by buttons. */
function club({ width: w, depth: d, height: h, fabric, legs, feet }: Sofa, p: Piece): Seat {
  const foot = 0.1,
    arm = 0.2,
    seat = 0.43,
    roll = 0.078,
    ridge = roll * 1.25,
    top = h,
    deep = arm - 0.01
  // from the seat up, over the roll and down behind; 0 is the front of the padding
  const side: [number, number][] = [
    [seat - 0.12, 0.0],
    [seat + 0.06, -0.012],
    [top - roll * 2.1, -0.03],
    [top - roll * 0.9, 0.006],
    [top - roll * 0.18, -roll * 0.55],
    [top, -ridge],
    [top - roll * 0.3, -roll * 2.05],
    [top - roll, -roll * 2.35],
    [top - roll * 1.75, -roll * 2.1],
    [top - roll * 2.2, -deep + 0.016],
    [top - roll * 2.8, -deep + 0.004],
    [top - roll * 3.4, -deep],
    // From here on it is flat: the line bends between any other three points.
    [top - roll * 3.8, -deep],
    [foot, -deep],
  ]
  // No button pulls where arms and back meet on top: between two dents there would be a hole.
  const smooth = 0.37
  const behind = tufted(p.detail, w - arm, side, { to: smooth })
  p.add(fabric, behind, [0, 0, -d / 2 + arm])
  for (const s of [-1, 1]) {
    // An arm ends where the back is highest: beyond, its end would show behind it.
    const long = d - arm + ridge - 0.01
    p.add(fabric, tufted(p.detail, long, side, { to: smooth }), [s * (w / 2 - arm), 0, d / 2 - 0.01 - long / 2], {
      turn: [0, (-s * Math.PI) / 2, 0],
    })
    p.add(fabric, clubCorner(behind, (w - arm) / 2, arm, s), [s * (w / 2 - arm), 0, -d / 2 + arm])
    // the scroll that closes the arm in front
    p.cushion(fabric, [arm - 0.015, top - roll * 2 - foot, 0.05], [s * (w / 2 - arm / 2), foot, d / 2 - 0.035], {
      r: 0.02,
      crown: 0,
      crease: 0,
    })
    p.turned(
      fabric,
      [
        [0, 0],
        [roll * 1.22, 0],
        [roll * 1.3, 0.012],
        [roll * 1.2, 0.03],
        [roll * 0.5, 0.036],
        [0, 0.036],
      ],
      [s * (w / 2 - arm + roll * 1.15), top - roll * 1.18, d / 2 - 0.036],
      { turn: [Math.PI / 2, 0, 0], sides: p.fine ? 48 : 12 },
    )
    if (p.fine)
      p.cylinder('brass', [0.012, 0.006, 0.005], [s * (w / 2 - arm + roll * 1.15), top - roll * 1.18, d / 2], {
        turn: [Math.PI / 2, 0, 0],
      })
  }
  // The seats reach a little into the padding around them: beside their round corners one would see a dark hole.
  const inner = w - arm * 2,
    under = 0.03,
    seats = inner > 1.9 ? 3 : inner > 1 ? 2 : 1,
    each = (inner + 2 * under) / seats
  p.cushion(fabric, [w - 0.06, 0.19, d - 0.05], [0, foot, 0], { r: 0.03, crown: 0, crease: 0 })
  for (let i = 0; i < seats; i++)
    p.cushion(
      fabric,
      [each - 0.006, 0.17, d - arm - 0.01 + under],
      [-inner / 2 - under + each * (i + 0.5), seat - 0.16, (arm - under) / 2],
      {
        r: 0.05,
        crown: 0.024,
        crease: 0.006,
        seed: i + 3,
      },
    )
  feetOf(p, feet, legs, { x: w / 2 - 0.1, z: d / 2 - 0.09, h: foot })
  return { inner, seat, back: arm - 0.1, arm }
}

/** Goes round the corner behind, from where the back ends at `end` to where the arm on that `side` does. */
function clubCorner(back: Mesh, end: number, arm: number, side: number): Mesh {
  const edge: [height: number, deep: number][] = []
  for (let i = 0; i < back.positions.length; i += 3)
    if (back.positions[i] === end) edge.push([back.positions[i + 1], -back.positions[i + 2]])
  const top = edge.reduce((highest, [height], i) => (height > edge[highest][0] ? i : highest), 0)
  const outside = edge.slice(top)
  const [, ridge] = outside[0]
  return sheet(
    4,
    outside.length - 1,
    (u, v) => {
      const [height, deep] = outside[Math.round(v * (outside.length - 1))]
      const [across, along] = [mix(arm / 2, deep, 1 - (1 - u) ** 2), mix(deep, ridge, u ** 2)]
      return [side * across, height, -along]
    },
    side > 0,
  )
}

/** One long body that bends round those who sit on it. */
function curved({ width: w, depth: d, height: h, fabric, legs }: Sofa, p: Piece): Seat {
  const thick = 0.2,
    seat = 0.42,
    foot = 0.05
  p.add(fabric, ovalPad(p.detail, w - 0.03, d * 1.0, 0.24), [0, foot, 0])
  p.add(fabric, ovalPad(p.detail, w - 0.1, d * 0.98, seat - foot - 0.2, 0.022), [0, foot + 0.21, 0.01])
  p.add(fabric, tub(p.detail, { w, d: d * 1.02, h: h - foot - 0.02, thick, reach: 1.36, fall: h * 0.34, lean: 0.05 }), [
    0,
    foot + 0.02,
    0.01,
  ])
  p.add(legs, ovalPad(p.detail, w * 0.82, d * 0.72, foot + 0.02, 0))
  return { inner: w - 0.9, seat: seat + 0.01, back: thick + 0.02, arm: 0.45, isOpen: true }
}

/** Cushions in both corners and a throw, by chance: no two sofas of a plan look alike when their `seed` differs. */
function dress(
  p: Piece,
  { inner, seat, back, arm, isOpen }: Seat,
  {
    width: w,
    depth: d,
    accent,
    accent2,
    throw: hasThrow,
    seed,
  }: Pick<Sofa, 'width' | 'depth'> & { accent: string; accent2: string; throw: boolean; seed: number },
) {
  const random = randomly(seed * 31 + 5),
    cloths = [accent, 'linen #d9c7a9', accent2, 'boucle #efe8da']
  const way = Math.floor(random() * 4),
    blanket = !hasThrow ? 3 : way === 0 && isOpen ? 1 : way,
    first = Math.floor(random() * 2) * 2,
    z = -d / 2 + back
  // over an arm, or from the back over the seat; sometimes there is none
  const near = random() > 0.5 ? 1 : -1,
    thrown = near * (inner / 2 - (inner > 1.2 ? 0.5 : 0.25))
  if (blanket === 0)
    p.lay(cloths[2 - first], {
      w: 0.7,
      l: 1.05,
      at: [near * (w / 2 - arm * 0.3), 0],
      turn: Math.PI / 2 + (random() - 0.5) * 0.2,
      gathered: 0.83,
      seed,
    })
  else if (blanket < 3)
    p.lay(cloths[2 - first], {
      w: 0.76,
      l: 1.5,
      at: [thrown, 0.16],
      turn: (random() - 0.5) * 0.35,
      gathered: 0.83,
      seed,
    })
  const corners = [near * -1, near].map((side, i) => ({
    side,
    count: i ? Math.floor(random() * 2) + (blanket === 3 ? 1 : 0) : inner > 1.2 ? 2 + Math.floor(random() * 2) : 1,
  }))
  for (const { side, count } of corners) {
    for (let i = 0; i < count; i++) {
      const flat = i === 2 || (i === 1 && random() > 0.55),
        size = [0.5, 0.43, 0.36][i],
        cloth = cloths[(first + i + (side > 0 ? 2 : 0)) % 4]
      const x = side * (inner / 2 - 0.25 - i * (0.2 + random() * 0.08))
      scatter(
        p,
        cloth,
        flat ? [0.52, 0.31] : [size, size],
        [x, seat + 0.02, z + 0.29 + i * 0.085],
        [-0.3 - i * 0.05, -side * (0.16 - i * 0.07), side * (random() - 0.35) * 0.16],
        seed * 3 + i + side,
      )
    }
  }
}
