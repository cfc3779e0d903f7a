/*
 * Builds bathroom furniture, from tubs and basins to the towels on a rail. Bathtub, vanity and
 * washbasin share one routine for a hollow ceramic body, and each adds a faucet fitted to its rim
 * or top; the toilet shapes its own outline because its back is straight. Sizes reach the
 * callbacks in metres, with y = 0 at the lower edge and the wall at z = -d / 2. Seen from afar,
 * small parts are left out and outlines get fewer steps. Some working heights are fixed, so a
 * taller vanity or washbasin only gets a taller faucet.
 */
import type { Piece } from '../Piece'
import { choice, finish, integer, kind, length } from '../kind'
import { faucet } from './kitchen'
import { front, type FrontStyle } from '../shapes/cabinet'
import { hung } from '../shapes/cloth'
import { sheet } from '../shapes/mesh'
import { vase } from '../shapes/props'

/**
 * A hollow body with a soft rim, oval by default. `square` near 1 makes its outline fuller; `round` (m) gives it straight
 * sides between round corners.
 */
function basin(
  p: Piece,
  ceramic: string,
  {
    w,
    d,
    h,
    deep,
    square = 0,
    round = 0,
    foot = 0.8,
    rim = 0.025,
    at = [0, 0, 0] as [number, number, number],
    rise = 0,
  }: {
    w: number
    d: number
    h: number
    /**
     * Depth of the hollow as a share of `h`: 0.78 with h = 0.58 leaves the inner floor at 0.22 ×
     * 0.58, about 0.128.
     */
    deep: number
    square?: number
    round?: number
    /**
     * Share of the half axes that the underside takes. Near 1 the walls are almost upright; 0.62
     * gives a bowl that narrows downwards.
     */
    foot?: number
    /**
     * Wall thickness at the lip, in metres. Further down the inner wall is drawn in by up to 2.6
     * times as much.
     */
    rim?: number
    at?: [number, number, number]
    /**
     * Metres added to the lip at both ends of the width; it fades to nothing in the middle of the
     * long sides.
     */
    rise?: number
  },
) {
  // Steps around the outline. Keep this a multiple of four: with round corners each quarter gets
  // the same number of steps, and the last of them must fall on the straight side.
  const n = { far: 12, planner: 28, photo: 96 }[p.detail]
  // Sides between round corners bulge a little: flat ones would be lit in another way than the corners, and show an edge.
  const belly = round ? h * 0.016 : 0
  // share of the half axes, height, distance outwards
  const line: [number, number, number][] = [
    [0, 0, 0],
    [foot * (round ? 0.995 : 0.96), 0, -belly],
    [foot, 0.02, -belly],
    [foot + (1 - foot) * 0.5, 0.42, 0],
    [0.985, 0.86, -belly],
    [1, 0.98, 0],
    [0.992, 1, 0],
    [1, 1, -rim],
    [0.99, 0.985, -rim * 1.3],
    [foot + (1 - foot) * 0.55, 0.5, -rim * 2.2],
    [foot * 0.92, 1 - deep + 0.05, -rim * 2.6],
    [foot * 0.7, 1 - deep, -rim * 2.6],
    [0, 1 - deep - 0.005, 0],
  ]
  // An exponent of 2 gives a true ellipse, and a larger one pushes the outline towards the corners
  // of its box. `square` 0.35 gives 3.75.
  const power = 2 + square * 5
  /** The outline as shares of the half axes. */
  const outline = (u: number): [number, number] => {
    // It ends where it began.
    const along = (u % 1) * 4,
      corner = Math.floor(along),
      bend = Math.min(1, (along - corner) / (1 - 4 / n)),
      a = round ? ((corner + bend) * Math.PI) / 2 : u * 2 * Math.PI,
      c = Math.cos(a),
      s = Math.sin(a)
    // Each quarter finishes its arc one step early, and that last step is the straight side. With
    // 12 steps a quarter has three: `bend` is 0, 0.5 and 1, then the next corner starts.
    if (round) {
      // The radius is turned into a share of each half axis, so the corner stays circular although
      // the tub is longer than wide: 0.1 m is 0.118 of the half width at 1.7 and 0.256 of the half
      // depth at 0.78.
      const [rx, rz] = [(2 * round) / w, (2 * round) / d]
      // The signs choose the centre of the arc. Corners 0 to 3 lie at (+, +), (-, +), (-, -) and
      // (+, -) in x and z, the order in which the angle grows.
      return [(corner % 3 ? -1 : 1) * (1 - rx) + c * rx, (corner < 2 ? 1 : -1) * (1 - rz) + s * rz]
    }
    // Stretches the point on the circle until the powers of its coordinates add up to 1. On the
    // diagonal, 0.707 becomes 0.831 at an exponent of 3.75, and points on the axes stay put.
    const k = (Math.abs(c) ** power + Math.abs(s) ** power) ** (-1 / power)
    return [c * k, s * k]
  }
  p.add(
    ceramic,
    sheet(n, line.length - 1, (u, v) => {
      // The sheet has one row for each entry of `line`, so rounding finds it exactly. The rows go
      // from the middle of the underside up the outer wall, over the lip and down to the middle of
      // the inner floor.
      const [r, y, inset] = line[Math.round(v * (line.length - 1))],
        [x, z] = outline(u)
      // The inset is added in metres after scaling, so that long and short sides get the same
      // thickness. The test on y and r lets only the rows near the lip take the rise.
      return [
        x * ((w / 2) * r + inset),
        y * h + (y > 0.5 && r > 0.9 ? rise * Math.abs(Math.cos(u * 2 * Math.PI)) ** 3 : 0),
        z * ((d / 2) * r + inset),
      ]
    }),
    at,
  )
}

export const bathtub = kind(
  'bathtub',
  ['Bathtub', 'Baignoire', 'Bañera', 'Badewanne', 'Banheira'],
  'floor',
  {
    width: length(1700, 1200, 2000),
    depth: length(780, 650, 1100),
    height: length(580, 450, 750),
    style: choice('oval', 'rectangular'),
    ceramic: finish('enamel'),
    metal: finish('brass'),
  },
  ({ width: w, depth: d, height: h, style, ceramic, metal }, p) => {
    if (style === 'oval') basin(p, ceramic, { w, d, h, deep: 0.78, foot: 0.82, square: 0.12, rise: h * 0.1 })
    else basin(p, ceramic, { w, d, h, deep: 0.76, foot: 0.985, round: 0.1, rim: 0.05 })
    // The faucet stands at the middle of the back rim on the oval tub, and near the right end of
    // the back rim on the rectangular one.
    if (!p.far)
      faucet(
        p,
        metal,
        style === 'oval' ? [0, h * 0.9, -d / 2 + 0.012] : [w / 2 - 0.1, h - 0.01, -d / 2 + 0.05],
        0.13,
        0.16,
      )
  },
)

export const shower = kind(
  'shower',
  ['Shower', 'Douche', 'Ducha', 'Dusche', 'Chuveiro'],
  'floor',
  {
    width: length(1200, 700, 1800),
    depth: length(900, 700, 1200),
    height: length(2100, 1900, 2400),
    style: choice('left', 'right'),
    ceramic: finish('#eceae4'),
    metal: finish('blackMetal'),
  },
  ({ width: w, depth: d, height: h, style, ceramic, metal }, p) => {
    // `s` mirrors all the fittings: at w = 1.2 they stand at x = -0.46 or 0.46, and the hose below
    // swings towards the middle in both cases.
    const s = style === 'left' ? -1 : 1,
      x = s * (w / 2 - 0.14)
    p.block(ceramic, [w, 0.03, d], [0, 0, 0], { r: 0.006 })
    if (!p.far) p.block(metal, [0.12, 0.004, 0.12], [x, 0.03, 0], { r: 0.001 })
    // one pane towards the room
    p.block('glassPane', [w - 0.02, h - 0.04, 0.008], [0, 0.03, d / 2 - 0.02], { r: 0.001 })
    for (const [px, pw] of [
      [-w / 2 + 0.01, 0.02],
      [w / 2 - 0.01, 0.02],
    ])
      p.block(metal, [pw, h - 0.03, 0.022], [px, 0.03, d / 2 - 0.02], { r: 0.002, grain: 'y' })
    p.block(metal, [w, 0.02, 0.022], [0, h - 0.02, d / 2 - 0.02], { r: 0.002 })
    const back = -d / 2 + 0.03,
      wide: [number, number, number] = [x, 0, back]
    // These points are relative to `wide`, the foot of the pipe at the wall. It starts at the
    // mixer 1 m up and ends 0.36 in front, where the head is placed.
    p.tube(
      metal,
      [
        [0, 1, 0],
        [0, h - 0.12, 0],
        [0, h - 0.06, 0.06],
        [0, h - 0.06, 0.36],
      ],
      0.011,
      wide,
      { steps: 3 },
    )
    p.cylinder(metal, [0.12, 0.115, 0.012], [x, h - 0.085, back + 0.36]).block(
      metal,
      [0.24, 0.035, 0.035],
      [x, 1, back],
      { r: 0.008 },
    )
    // What follows is the hose and hand shower, too thin to matter from afar.
    if (p.far) return
    p.tube(
      metal,
      [
        [-s * 0.06, 1.0, 0.02],
        [-s * 0.16, 0.72, 0.07],
        [-s * 0.13, 1.05, 0.08],
        [-s * 0.07, 1.46, 0.05],
      ],
      0.006,
      wide,
    ).cylinder(metal, [0.018, 0.04, 0.2], [x - s * 0.07, 1.4, back + 0.04], { turn: [0.5, 0, 0] })
  },
)

export const vanity = kind(
  'vanity',
  ['Vanity unit', 'Meuble vasque', 'Mueble de lavabo', 'Waschtisch', 'Gabinete de banheiro'],
  'floor',
  {
    width: length(1200, 400, 2200),
    depth: length(500, 350, 600),
    height: length(1050, 900, 1250),
    style: choice('slatted', 'modern', 'framed'),
    front: finish('oak'),
    top: finish('travertine'),
    ceramic: finish('ceramic'),
    metal: finish('brass'),
    drawers: integer(2, 1, 2),
  },
  ({ width: w, depth: d, height: h, style, front: face, top, ceramic, metal, drawers }, p) => {
    // The cabinet's underside and the underside of its top are fixed. Above 1.5 m there are two
    // basins, and the drawer fronts are split in the same way.
    const low = 0.28,
      board = 0.8,
      basins = w > 1.5 ? 2 : 1
    // The body is 3 cm shallower than the unit and moved back by half of that, so its back is
    // flush and the fronts begin at its face, z = d / 2 - 0.03.
    p.block(face, [w - 0.01, board - low, d - 0.03], [0, low, -0.015], { r: 0.002 }).block(
      top,
      [w, 0.03, d],
      [0, board, 0],
      { r: 0.003 },
    )
    // Rows are stacked from the bottom. Two drawers share 0.52, so they start at 0.28 and 0.54.
    for (let i = 0; i < drawers; i++) {
      const high = (board - low) / drawers
      for (let c = 0; c < basins; c++)
        front(p, {
          x: basins === 2 ? (c - 0.5) * (w / 2) : 0,
          y: low + high * i,
          z: d / 2 - 0.03,
          w: (w - 0.01) / basins,
          h: high,
          style: style as FrontStyle,
          finish: face,
          handle: style === 'slatted' ? 'none' : 'bar',
          metal,
          wide: true,
        })
    }
    // The centres match those of the drawer fronts: at w = 2 both lie at x = ±0.5.
    for (let i = 0; i < basins; i++) {
      const x = basins === 2 ? (i - 0.5) * w * 0.5 : 0
      // The bowl has its usual size until the unit gets small: a width of 0.4 brings it down to
      // 0.32, and a depth of 0.35 to 0.25.
      basin(p, ceramic, {
        w: Math.min(0.44, w * 0.8),
        d: Math.min(0.36, d - 0.1),
        h: 0.12,
        deep: 0.82,
        foot: 0.72,
        rim: 0.008,
        at: [x, board + 0.03, 0.025],
      })
      // The faucet takes up what is left to the chosen height, 0.22 at the default of 1.05 and
      // 0.07 at the lowest.
      faucet(p, metal, [x, board + 0.03, -d / 2 + 0.045], h - board - 0.03, 0.15)
    }
    // Narrow units have no room beside the basin. At w = 1.2 the vase stands at 0.5, while the
    // basin ends at 0.22.
    if (!p.far && w > 0.9) vase(p, [w / 2 - 0.1, board + 0.03, -0.05], 'clay #b9a893', 'cup', 1.3)
  },
)

export const washbasin = kind(
  'washbasin',
  ['Washbasin', 'Lavabo', 'Lavabo', 'Waschbecken', 'Lavatório'],
  'floor',
  {
    width: length(550, 350, 800),
    depth: length(450, 280, 600),
    height: length(1000, 850, 1150),
    ceramic: finish('ceramic'),
    metal: finish('chrome'),
  },
  ({ width: w, depth: d, height: h, ceramic, metal }, p) => {
    // The rim stays at this height for every size; `height` only moves the top of the faucet.
    const rim = 0.86
    // The pedestal ends at 0.70 and the bowl starts at 0.69, so the joint is covered.
    p.turned(
      ceramic,
      [
        [0, 0],
        [0.13, 0],
        [0.12, 0.04],
        [0.085, 0.2],
        [0.08, 0.5],
        [0.11, rim - 0.16],
        [0, rim - 0.16],
      ],
      [0, 0, -d * 0.12],
      { curved: true },
    )
    basin(p, ceramic, { w, d, h: 0.17, deep: 0.75, foot: 0.62, square: 0.35, at: [0, rim - 0.17, 0], rim: 0.02 })
    faucet(p, metal, [0, rim - 0.01, -d / 2 + 0.05], h - rim + 0.01, 0.13)
  },
)

export const toilet = kind(
  'toilet',
  ['Toilet', 'Toilettes', 'Inodoro', 'WC', 'Vaso sanitário'],
  'floor',
  {
    width: length(370, 330, 450),
    depth: length(600, 480, 750),
    height: length(800, 400, 900),
    style: choice('modern', 'classic'),
    ceramic: finish('ceramic'),
    metal: finish('chrome'),
  },
  ({ width: w, depth: d, height: h, style, ceramic, metal }, p) => {
    // `wall` is the depth kept free behind the bowl, larger where a cistern stands. Shifting the
    // bowl by half of it puts its front at d / 2: at d = 0.6 the classic one reaches from -0.13 to
    // 0.3.
    const seat = 0.41,
      wall = style === 'modern' ? 0.03 : 0.17,
      bowl = d - wall,
      z = wall / 2
    // the bowl: round in front, straight towards the wall
    const n = { far: 12, planner: 24, photo: 72 }[p.detail]
    // Negative s is the half towards the wall. Its small exponent fills out the corners: at 45
    // degrees it keeps 0.89 of the half width, against 0.73 in front. There `k` narrows x but not
    // z, so the back stays upright while the front tapers.
    const ring = (a: number, k: number): [number, number] => {
      const s = Math.sin(a),
        c = Math.cos(a)
      return [
        Math.sign(c) * Math.min(1, Math.abs(c) ** (s < 0 ? 0.35 : 0.9)) * (w / 2) * k,
        s * (bowl / 2) * (s < 0 ? 1 : 1) * (s < 0 ? 1 : k) + z,
      ]
    }
    const side: [number, number][] =
      style === 'modern'
        ? [
            [0, 0.1],
            [0.5, 0.1],
            [0.72, 0.16],
            [0.94, 0.3],
            [1, seat - 0.03],
            [0.96, seat - 0.025],
            [0, seat - 0.025],
          ]
        : [
            [0, 0],
            [0.66, 0],
            [0.62, 0.05],
            [0.66, 0.2],
            [0.94, 0.33],
            [1, seat - 0.03],
            [0.96, seat - 0.025],
            [0, seat - 0.025],
          ]
    p.add(
      ceramic,
      sheet(n, side.length - 1, (u, v) => {
        // Where k is 0 the row must shrink to one point. The rear half of the ring ignores k in z
        // and would leave a line there, so the centre is used instead.
        const [k, y] = side[Math.round(v * (side.length - 1))],
          [x, zz] = ring(u * 2 * Math.PI, k)
        return [x, y, k ? zz : z]
      }),
    )
    // Shares of the bowl's outline and heights above the lid's underside. At 1.01 the lid stands
    // out a little over the bowl.
    const lid: [number, number][] = [
      [0, 0],
      [0.99, 0],
      [1.01, 0.008],
      [1, 0.026],
      [0.95, 0.034],
      [0, 0.036],
    ]
    p.add(
      'enamel',
      sheet(n, lid.length - 1, (u, v) => {
        const [k, y] = lid[Math.round(v * (lid.length - 1))],
          [x, zz] = ring(u * 2 * Math.PI, k)
        // The lid's underside lies 1 mm above the top face of the bowl, which keeps the two
        // surfaces from coinciding.
        return [x, seat - 0.024 + y, k ? zz : z]
      }),
    )
    if (style === 'classic')
      p.cushion(ceramic, [w * 0.98, h - seat + 0.02, wall], [0, seat - 0.02, -d / 2 + wall / 2], {
        r: 0.03,
        crown: 0,
        crease: 0,
      })
    // the plate of a hidden cistern belongs to the wall above it
    else if (h > 0.75) p.block(metal, [0.24, 0.16, 0.012], [0, h - 0.16, -d / 2 + 0.006], { r: 0.004 })
    if (!p.far && style === 'classic') p.cylinder(metal, [0.02, 0.018, 0.01], [0, h - 0.002, -d / 2 + wall / 2])
  },
)

export const towels = kind(
  'towels',
  ['Towels', 'Serviettes', 'Toallas', 'Handtücher', 'Toalhas'],
  'top',
  {
    width: length(360, 200, 500),
    depth: length(260, 150, 400),
    height: length(220, 60, 400),
    cloth: finish('knit #e9dfd0'),
    accent: finish('knit #b9866a'),
  },
  ({ width: w, depth: d, height: h, cloth, accent }, p) => {
    // About 7 cm for each towel: 0.22 gives three. The lower limit of one keeps the division by n
    // valid.
    const n = Math.max(1, Math.round(h / 0.07))
    // Each towel is 4 mm thicker than its share of the height and so presses into the next. Odd
    // ones are slightly smaller, which leaves the edges uneven, and the second of every three
    // takes the accent.
    for (let i = 0; i < n; i++)
      p.cushion(
        i % 3 === 1 ? accent : cloth,
        [w - (i % 2) * 0.01, h / n + 0.004, d - (i % 2) * 0.012],
        [0, (i * h) / n, 0],
        { r: 0.03, crown: 0.002, crease: 0.003, seed: i },
      )
  },
)

export const towelRail = kind(
  'towelRail',
  ['Towel rail', 'Porte-serviettes', 'Toallero', 'Handtuchhalter', 'Toalheiro'],
  'wall',
  {
    width: length(600, 250, 1000),
    depth: length(90, 50, 150),
    height: length(650, 300, 900),
    cloth: finish('knit #d9cbb6'),
    metal: finish('brass'),
  },
  ({ width: w, depth: d, height: h, cloth, metal }, p) => {
    const rail = h - 0.02
    p.tube(
      metal,
      [
        [-w / 2 + 0.01, rail, 0],
        [w / 2 - 0.01, rail, 0],
      ],
      0.008,
    )
    // The quarter turn lays each bracket along z, from the wall to the rail at z = 0.
    for (const s of [-1, 1])
      p.cylinder(metal, [0.011, 0.011, d / 2], [s * (w / 2 - 0.012), rail, -d / 2], { turn: [Math.PI / 2, 0, 0] })
    // The fold radius of 0.013 leaves 5 mm around the rail, whose own radius is 0.008.
    p.add(cloth, hung(p.detail, w * 0.6, h - 0.02, h * 0.82, { r: 0.013, seed: 3 }), [-w * 0.06, rail, 0])
  },
)
