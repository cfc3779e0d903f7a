/*
 * Builds books, vases, twigs, cushions, oval pads and filled shelves out of simple solids and
 * generated meshes. Most functions add their shapes straight to the Piece they receive, while
 * ovalPad hands back a bare mesh. Sizes, colours and gaps come from seeded random streams, so
 * equal arguments give equal results. shelfful ties much of this together: it walks along a board,
 * picks a kind of thing for the room that is left, draws it through the smaller helpers and moves
 * on by its width. The amount of geometry follows the piece's detail, with fewer solids or sides
 * where little would be seen.
 */
import { pillow } from './cloth'
import { sheet, smoothed, type Mesh, type Point } from './mesh'
import { randomly } from './noise'
import { fronds, growth, rosette } from './plants'
import type { Piece } from '../Piece'
import type { Detail } from '../types'

/** Small things that make a room lived in. They stand on the point they are given. */

const covers = [
  '#d8cdbb',
  '#8c4b32',
  '#3c4a45',
  '#c9a26b',
  '#efe9de',
  '#59606b',
  '#a8927a',
  '#2b2927',
  '#b9bfae',
  '#7d3a30',
  '#e3d2b4',
  '#6f7f78',
]

/** A row of standing books, `width` long. The last ones may lean. */
function bookRow(p: Piece, [x, y, z]: Point, width: number, { seed = 1, tall = 0.27, deep = 0.17 } = {}) {
  // randomly cuts its seed to a whole number, so the fractional seeds that shelfful passes
  // (random() * 99) give at most 99 different rows.
  const random = randomly(seed)
  // Here `at` is an offset from x, not a position. The row ends at the first book that would pass
  // `width`, so it may stop a little short.
  for (let at = 0; at < width;) {
    const thick = 0.016 + random() * 0.026,
      h = tall * (0.7 + random() * 0.3),
      d = deep * (0.82 + random() * 0.18)
    if (at + thick > width) break
    // Shallower books move forward by 0.4 of what would bring their spines level. With deep 0.17
    // and d 0.14 that is 0.006 instead of 0.015, so the spines stay slightly uneven.
    const cover = covers[Math.floor(random() * covers.length)],
      middle: Point = [x + at + thick / 2, y, z + ((deep - d) / 2) * 0.4]
    // The paper is smaller than its cover and raised 3 mm. Thin boards cover both sides and the
    // front, towards +z, which leaves the pages visible from above.
    if (p.fine) {
      p.block('paper', [thick - 0.005, h - 0.006, d - 0.004], [middle[0], y + 0.003, middle[2] - 0.002], { r: 0.001 })
      p.block(cover, [thick, h, 0.003], [middle[0], y, middle[2] + d / 2], { r: 0.001 })
      for (const side of [-1, 1])
        p.block(cover, [0.0025, h, d], [middle[0] + (side * thick) / 2, y, middle[2]], { r: 0.001 })
    } else p.block(cover, [thick, h, d], middle, { r: 0.002 })
    at += thick + 0.001
  }
}

/** Lying on top of each other, each a little turned. */
export function bookPile(p: Piece, [x, y, z]: Point, count: number, { seed = 1, turn = 0 } = {}): number {
  // The random draws are the same in both branches below, so a pile has the same height at every
  // detail and whatever stands on it does not move.
  const random = randomly(seed)
  let top = y
  for (let i = 0; i < count; i++) {
    // Each book loses 12 mm of width but may win back up to 30 mm, so one can jut out over the
    // book below. The steady loss suits short piles only: after about twenty books no width would
    // be left.
    const thick = 0.018 + random() * 0.02,
      w = 0.25 - i * 0.012 + random() * 0.03,
      d = w * 0.76,
      cover = covers[Math.floor(random() * covers.length)]
    const turned: Point = [0, turn + (random() - 0.5) * 0.3, 0]
    if (!p.far) {
      p.block('paper', [w - 0.008, thick - 0.005, d - 0.008], [x, top + 0.0025, z], { turn: turned, r: 0.001 })
      for (const at of [top, top + thick - 0.003]) p.block(cover, [w, 0.003, d], [x, at, z], { turn: turned, r: 0.001 })
      // The spine sits on the edge at local -z, so its centre has to be swung round with the book.
      // Without a turn it lies at z - d/2; after a quarter turn it lies at x - d/2.
      const back = -d / 2
      p.block(cover, [w, thick, 0.003], [x + Math.sin(turned[1]) * back, top, z + Math.cos(turned[1]) * back], {
        turn: turned,
        r: 0.001,
      })
    } else p.block(cover, [w, thick, d], [x, top, z], { turn: turned, r: 0.002 })
    top += thick + 0.001
  }
  // The height at which the next thing can stand, 1 mm above the last book, or just `y` when count
  // is 0.
  return top
}

type VaseForm = 'bottle' | 'jar' | 'bowl' | 'ball' | 'cup' | 'urn' | 'gourd' | 'cone'
/**
 * Outlines as [radius, height] pairs. Each starts on the axis at the foot, climbs the outside,
 * passes over the lip and returns down the inside to the axis. The last point lies higher than the
 * first, which gives the floor its thickness, so the order of points matters.
 */
const forms: Record<VaseForm, [number, number][]> = {
  bottle: [
    [0, 0],
    [0.045, 0.002],
    [0.07, 0.03],
    [0.082, 0.1],
    [0.07, 0.17],
    [0.032, 0.22],
    [0.024, 0.25],
    [0.032, 0.27],
    [0.026, 0.268],
    [0.02, 0.24],
    [0, 0.01],
  ],
  jar: [
    [0, 0],
    [0.055, 0.002],
    [0.072, 0.03],
    [0.076, 0.11],
    [0.072, 0.19],
    [0.052, 0.235],
    [0.048, 0.26],
    [0.042, 0.258],
    [0.044, 0.22],
    [0, 0.01],
  ],
  bowl: [
    [0, 0],
    [0.04, 0.001],
    [0.09, 0.02],
    [0.13, 0.06],
    [0.15, 0.088],
    [0.145, 0.089],
    [0.12, 0.062],
    [0.06, 0.028],
    [0, 0.02],
  ],
  ball: [
    [0, 0],
    [0.035, 0.002],
    [0.075, 0.03],
    [0.095, 0.08],
    [0.08, 0.138],
    [0.038, 0.166],
    [0.032, 0.182],
    [0.027, 0.18],
    [0.03, 0.155],
    [0, 0.01],
  ],
  urn: [
    [0, 0],
    [0.038, 0],
    [0.03, 0.014],
    [0.05, 0.05],
    [0.085, 0.12],
    [0.088, 0.17],
    [0.06, 0.215],
    [0.045, 0.23],
    [0.06, 0.26],
    [0.055, 0.259],
    [0.04, 0.228],
    [0.05, 0.19],
    [0, 0.01],
  ],
  gourd: [
    [0, 0],
    [0.045, 0.002],
    [0.082, 0.04],
    [0.084, 0.085],
    [0.052, 0.128],
    [0.042, 0.15],
    [0.052, 0.185],
    [0.046, 0.22],
    [0.026, 0.25],
    [0.03, 0.265],
    [0.025, 0.264],
    [0.022, 0.24],
    [0, 0.01],
  ],
  cone: [
    [0, 0],
    [0.035, 0],
    [0.042, 0.001],
    [0.045, 0.01],
    [0.051, 0.05],
    [0.062, 0.13],
    [0.077, 0.225],
    [0.082, 0.255],
    [0.081, 0.26],
    [0.078, 0.255],
    [0.072, 0.22],
    [0.058, 0.13],
    [0, 0.01],
  ],
  cup: [
    [0, 0],
    [0.026, 0.001],
    [0.034, 0.008],
    [0.038, 0.05],
    [0.04, 0.08],
    [0.0365, 0.08],
    [0.033, 0.02],
    [0, 0.012],
  ],
}
export const vase = (p: Piece, at: Point, finish: string, form: VaseForm, scale = 1) =>
  p.turned(
    finish,
    forms[form].map(([r, y]) => [r * scale, y * scale]),
    at,
    { curved: true, ...(p.detail === 'planner' ? { sides: 12 } : {}) },
  )

/** Twigs in a vase; `at` is its mouth. */
export function twigs(
  p: Piece,
  at: Point,
  {
    height = 0.45,
    dry = false,
    seed = 1,
    spread,
  }: { height?: number; dry?: boolean; seed?: number; spread?: number } = {},
) {
  // growth thins the leaves by itself. At the default height, 9 branches of 13 make 117 leaves;
  // 'far' allows 60 * 0.5 = 30, so every fourth is drawn, at twice the size.
  const plant = growth(p.detail, {
    height,
    spread: spread ?? height * 0.6,
    branches: 9,
    leaves: dry ? 16 : 13,
    stem: 0.004,
    from: 0.22,
    seed,
    leaf: dry ? { length: 0.026, width: 0.012 } : { length: height * 0.13, width: height * 0.075 },
  })
  p.add(dry ? 'dryGrass' : 'bark', plant.wood, at).add(dry ? 'dryGrass' : 'leaf', plant.leaves, at)
}

/**
 * The thickness follows the shorter side: 0.5 by 0.3 gives 0.108. The default turn tips the
 * cushion back, as if against a backrest.
 */
export const scatter = (
  p: Piece,
  cloth: string,
  size: [number, number],
  at: Point,
  turn: Point = [-0.3, 0, 0],
  seed = 1,
) => p.add(cloth, pillow(p.detail, size[0], size[1], Math.min(...size) * 0.36, { seed }), at, { turn })

/** An oval body with soft edges, full on top: round seats and poufs. */
export function ovalPad(detail: Detail, w: number, d: number, h: number, crown = 0.01): Mesh {
  // Dividing by 2.1 rather than 2 keeps r below h - r, so the rows of a thin pad still rise in
  // order. A height of 0.08 gives r 0.038 and h - r 0.042.
  const n = { far: 10, planner: 24, photo: 96 }[detail],
    r = Math.min(0.055, h / 2.1)
  // Rows run from the middle of the underside, out and up round the edge, to the middle of the
  // top. An inset of exactly 1 is a mark for the axis, not a distance. The 'far' rows leave out
  // both the rounding and the crown.
  const rows: [inset: number, y: number][] =
    detail === 'far'
      ? [
          [1, 0],
          [0, 0],
          [0, h],
          [1, h],
        ]
      : [
          [1, 0],
          [r, 0],
          [r * 0.3, r * 0.3],
          [0, r],
          [0, h - r],
          [r * 0.3, h - r * 0.3],
          [r, h],
          [Math.min(0.3, w * 0.26, d * 0.26), h + crown * 0.7],
          [1, h + crown],
        ]
  // There is one step of the sheet per row, so v times the last index is a row number; rounding
  // removes the floating point error before it is used as an index.
  const mesh = sheet(n, rows.length - 1, (u, v) => {
    const [inset, y] = rows[Math.round(v * (rows.length - 1))],
      a = u * 2 * Math.PI
    // Only the crown's row can have an inset above 0.2, as r stays within 0.055. On long pads it
    // is drawn in further along the width: 1.4 by 0.9 gives an inset of 0.234, taken as 0.374
    // along x, which leaves half axes of 0.326 and 0.216.
    return inset === 1
      ? [0, y, 0]
      : [Math.cos(a) * (w / 2 - inset * (w / d > 1.4 && inset > 0.2 ? 1.6 : 1)), y, Math.sin(a) * (d / 2 - inset)]
  })
  return smoothed(mesh.positions, mesh.indices)
}

const glazes = ['clay', 'clay #efe6d7', 'clay #5d5247', 'clay #b0653f', 'clay #8d9478', 'clay #d9ccb8', 'clay #6f7f78']
const smallPrints = ['artPebbles', 'artLines', 'artBranch', 'artStrokes', 'artDunes', 'artOlive']

/** On a full shelf a few sides are enough until a photograph is taken. */
const pot = (p: Piece, at: Point, finish: string, form: VaseForm, scale: number) =>
  p.fine
    ? vase(p, at, finish, form, scale)
    : p.turned(
        finish,
        forms[form].filter(([r], i) => i % 2 === 0 || r === 0).map(([r, y]) => [r * scale, y * scale]),
        at,
        { sides: 7 },
      )

/** What people keep on a shelf, from `x` to the right: `high` is the room above it, `deep` the board's depth. */
export function shelfful(p: Piece, [x, y, z]: Point, width: number, high: number, deep: number, seed: number) {
  // `chance` decides only the start, the seed of each thing and the gaps. Draws made inside one
  // thing therefore never shift this stream.
  const chance = randomly(seed * 13 + 5),
    end = x + width,
    scale = Math.min(1, high / 0.34)
  let last = '',
    greens = 0
  for (let at = x + chance() * 0.03; at < end - 0.09;) {
    // each thing has its own chances: a photograph may draw more of it without moving its neighbours
    const random = randomly(chance() * 1e6),
      pick = <T>(list: readonly T[]) => list[Math.floor(random() * list.length)]
    // Repeated names are weights, and the kind placed last is left out. With 0.2 left after a
    // frame, only books and vases pass, so books come up three times in five.
    const left = end - at,
      what = pick(
        (['books', 'books', 'books', 'vase', 'vase', 'pile', 'frame', 'basket', 'plant'] as const).filter(
          w =>
            w !== last &&
            (w !== 'basket' || left > 0.36) &&
            (w !== 'pile' || (left > 0.26 && deep > 0.25)) &&
            (w !== 'plant' || (left > 0.24 && high > 0.26 && greens < 1)) &&
            (w !== 'books' || left > 0.13) &&
            (w !== 'vase' || left > 0.13) &&
            (w !== 'frame' || left > 0.2),
        ),
      )
    last = what
    if (what === 'books') {
      // Whatever decides how far `at` moves is drawn before the branch on p.fine. The branches use
      // different numbers of draws, so drawing it later would give each detail another layout.
      const long = Math.min(left, 0.14 + random() * 0.26),
        tall = Math.min(0.27, high - 0.03),
        leans = random() > 0.5,
        lean = 0.2 + random() * 0.12
      if (p.fine) bookRow(p, [at, y, z], long, { seed: random() * 99, tall, deep: Math.min(0.17, deep * 0.75) })
      // in the planner a few thick spines stand for a row of books
      else
        for (let k = 0; k < 3; k++)
          p.block(
            pick(covers),
            [long / 3 - 0.004, tall * (0.8 + random() * 0.2), deep * 0.6],
            [at + (long / 3) * (k + 0.5), y, z],
          )
      // Moves on by the full length even where bookRow stopped short, so the next thing has the
      // same place at every detail.
      at += long
      if (leans && end - at > 0.11) {
        // The turn tips the top to the left, so the foot is set to the right by the same reach and
        // the top comes back near `at`. With h 0.232 and lean 0.25 the foot stands at about at +
        // 0.069.
        const h = tall * 0.86
        p.block(pick(covers), [0.022, h, deep * 0.5], [at + h * Math.sin(lean) + 0.012, y + 0.002, z], {
          turn: [0, 0, lean],
          r: 0.002,
        })
        at += h * Math.sin(lean) + 0.02
      }
    } else if (what === 'vase') {
      // The size is the smallest of a random share of `scale`, what fits the remaining width and
      // what fits the depth, counting 0.18 as the full width at size 1. With 0.15 left it is at
      // most 0.78. The depth must exceed 0.02 for it to stay positive.
      const form = pick(['jar', 'ball', 'bottle', 'urn', 'gourd'] as const),
        size = Math.min(scale * (0.55 + random() * 0.42), (left - 0.01) / 0.18, (deep - 0.02) / 0.18),
        r = 0.09 * size
      pot(p, [at + r, y, z + (random() - 0.5) * 0.03], pick(glazes), form, size)
      // Twigs need clear room above the mouth. With high 0.4 and size 0.8 the limit is 0.366, so
      // they may appear, at most 0.208 high.
      if (p.fine && high > 0.27 * size + 0.15 && form !== 'gourd' && left > 0.3 && at > x + 0.06 && random() > 0.5)
        twigs(p, [at + r, y + 0.2 * size, z], {
          height: Math.min(0.24, high - 0.24 * size),
          dry: random() > 0.4,
          seed: random() * 99,
        })
      at += r * 2
    } else if (what === 'pile') {
      // The quarter turn lays the shorter side of the books along the board: at most 0.28 * 0.76 =
      // 0.213, within the 0.22 reserved. Their longer side then runs into the depth, which is why
      // the filter asks for a deep board.
      const top = bookPile(p, [at + 0.11, y, z], 2 + Math.floor(random() * 3), {
        seed: random() * 99,
        turn: Math.PI / 2,
      })
      // At scale 0.42 the tallest of these forms, the ball, is 0.076 high and so fits in the 0.09
      // asked for.
      if (y + high - top > 0.09) pot(p, [at + 0.11, top, z], pick(glazes), pick(['bowl', 'ball', 'cup'] as const), 0.42)
      at += 0.22
    } else if (what === 'frame') {
      const h = Math.min(high - 0.05, 0.2 + random() * 0.1),
        w = h * 0.76,
        turn: Point = [-0.13, 0, 0],
        foot: Point = [at + w / 2, y, z - deep * 0.2]
      // Frame, paper and print share one turn and lie in steps of a few millimetres towards the
      // front, so their faces do not coincide and flicker.
      p.block(pick(['oak', 'blackMetal', 'brass'] as const), [w, h, 0.012], foot, { turn, r: 0.002 }).block(
        'paper',
        [w - 0.018, h - 0.018, 0.002],
        [foot[0], y + 0.009, foot[2] + 0.0075],
        { turn, r: 0.0005 },
      )
      const [aw, ah] = [w * 0.62, h * 0.66]
      // The print is raised by h / 2 within its own mesh instead of by its position, so it tips
      // about the same foot as the frame. The uvs stop 1% short of the picture's border.
      p.add(
        pick(smallPrints),
        {
          ...sheet(1, 1, (u, v) => [(u - 0.5) * aw, h / 2 + (0.5 - v) * ah, 0]),
          uvs: [0.01, 0.99, 0.99, 0.99, 0.01, 0.01, 0.99, 0.01],
        },
        [foot[0], y, foot[2] + 0.0102],
        { turn },
      )
      at += w
    } else if (what === 'basket') {
      const w = Math.min(left, 0.32 + random() * 0.08),
        h = Math.min(0.24, high * 0.72),
        d = deep * 0.84,
        wicker = pick(['wicker #c79f6c', 'wicker #b08a5e', 'wicker #d8bd92'])
      p.cushion(wicker, [w, h, d], [at + w / 2, y, z], { r: 0.03, crown: 0, crease: 0 })
      if (p.fine)
        p.block('#3a2c20', [0.09, 0.028, 0.004], [at + w / 2, y + h * 0.66, z + d / 2], { r: 0.0015 }).tube(
          wicker,
          [
            [at + 0.015, y + h - 0.012, z + d / 2 - 0.004],
            [at + w - 0.015, y + h - 0.012, z + d / 2 - 0.004],
          ],
          0.009,
        )
      at += w
    } else {
      const r = 0.062 * scale,
        h = 0.1 * scale,
        green = pick(['leaf #6f8f4f', 'leaf #5f7a4c', 'leaf #82966a'])
      // The outline goes back inside to the axis at 0.78 of the height, closing the pot with a
      // disc that serves as soil. The greenery below is placed at that same height, so the two
      // must change together.
      p.turned(
        pick(glazes),
        [
          [0, 0],
          [r * 0.72, 0],
          [r, h],
          [r * 0.88, h],
          [r * 0.84, h * 0.8],
          [0, h * 0.78],
        ],
        [at + 0.11, y, z],
        { sides: p.fine ? 36 : 8 },
      )
      // The fronds' height is limited by the room above the pot: with high 0.27 the pot is 0.079
      // high and leaves 0.171. The simpler rosette takes no seed here, so its shape is the same in
      // every pot.
      if (p.fine) {
        const { ribs, leaves } = fronds(p.detail, {
          count: 15,
          reach: 0.1 * scale,
          tall: Math.min(high - h - 0.02, 0.19),
          pairs: 11,
          leaflet: { length: 0.036, width: 0.013 },
          seed: random() * 99,
        })
        p.add(green, ribs, [at + 0.11, y + h * 0.78, z]).add(green, leaves, [at + 0.11, y + h * 0.78, z])
      } else
        p.add(green, rosette(p.detail, { count: 9, length: 0.1 * scale, width: 0.03, rise: 1.2 }), [
          at + 0.11,
          y + h * 0.78,
          z,
        ])
      greens++
      at += 0.22
    }
    // The gap of 25 to 85 mm comes from `chance`, not from the thing's own stream, which may have
    // been used to a different extent at each detail.
    at += 0.025 + chance() * 0.06
  }
}
