/*
 * Builds two floor pieces, a bicycle and a workbench, out of simple solids added one by one to the
 * Piece handed in; neither builder returns anything, the Piece gathers the result. The detail
 * flags thin the work out along the way: `far` drops small parts or ends a builder early, `fine`
 * raises side and spoke counts. The bicycle is drawn around its own fixed joints, while the
 * workbench places its parts from the width, depth and height it is given.
 */
import type { Piece } from '../Piece'
import { choice, finish, integer, kind, length } from '../kind'
import { front } from '../shapes/cabinet'
import type { Point } from '../shapes/mesh'

/** Rolls along x; `at` is its hub. */
function wheel(p: Piece, at: Point, r: number, metal: string) {
  // The turn swings +y onto +z, so rings and cylinders grow along the axle. Each part therefore
  // starts half its thickness behind `z`: 0.016 for the tyre, 0.009 for the rim, 0.035 for the
  // 0.07 hub. Change a thickness and its offset must follow.
  const upright = { turn: [Math.PI / 2, 0, 0] as Point },
    [x, y, z] = at
  // The two radii add up to r, so a hub set at height r leaves the tyre just touching the floor.
  p.ring('rubber', [r - 0.016, 0.016], [x, y, z - 0.016], upright)
  if (p.far) return
  p.ring(metal, [r - 0.036, 0.009], [x, y, z - 0.009], upright).cylinder(
    metal,
    [0.018, 0.018, 0.07],
    [x, y, z - 0.035],
    { ...upright, sides: p.fine ? 20 : 6 },
  )
  // Both counts are even, so spokes alternate between the two ends of the hub all the way round.
  // The inner end is turned 0.3 rad ahead of the outer, which sets the spoke aslant; the outer end
  // at r - 0.04 is buried in the rim, whose tube spans r - 0.045 to r - 0.027.
  const spokes = p.fine ? 28 : 8
  for (let i = 0; i < spokes; i++) {
    const a = (i / spokes) * 2 * Math.PI,
      side = i % 2 ? 0.022 : -0.022
    p.tube(
      metal,
      [
        [x + Math.cos(a + 0.3) * 0.016, y + Math.sin(a + 0.3) * 0.016, z + side],
        [x + Math.cos(a) * (r - 0.04), y + Math.sin(a) * (r - 0.04), z],
      ],
      p.fine ? 0.0012 : 0.002,
      [0, 0, 0],
      { sides: 3 },
    )
  }
}

export const bicycle = kind(
  'bicycle',
  ['Bicycle', 'Vélo', 'Bicicleta', 'Fahrrad', 'Bicicleta'],
  'floor',
  {
    width: length(1750, 1300, 1900),
    depth: length(580, 400, 700),
    height: length(1050, 800, 1200),
    style: choice('classic', 'slim'),
    finish: finish('#5f7f78'),
    fabric: finish('leather #8d5a3a'),
    metal: finish('chrome'),
  },
  ({ width: w, depth: d, height: h, style, finish: paint, fabric, metal }, p) => {
    // Joints in metres, x forward and y up, shared by the tubes below: moving one moves whatever
    // meets there. The tyres reach from x = -0.87 to 0.89, about 1.76 long and close to the
    // default width, but w, d and h play no part in these numbers.
    const r = 0.35,
      rear: Point = [-0.52, r, 0],
      fork: Point = [0.54, r, 0],
      pedals: Point = [-0.08, 0.29, 0],
      saddle: Point = [-0.24, 0.82, 0],
      high: Point = [0.33, 0.86, 0],
      low: Point = [0.37, 0.7, 0],
      city = style === 'classic'
    wheel(p, rear, r, metal)
    wheel(p, fork, r, metal)
    const bar = (a: Point, b: Point, thick: number) =>
      p.tube(paint, [a, b], thick, [0, 0, 0], { sides: p.fine ? 16 : p.far ? 3 : 6 })
    // The city frame's curved tube ends on this one: at height 0.45 this line passes x = -0.13,
    // which is written out by hand there and must be moved along with the pedals or the saddle.
    bar(pedals, saddle, 0.016)
    bar(low, high, 0.02)
    bar(pedals, low, 0.018)
    // one climbs through a city bicycle, and swings a leg over the other
    if (city)
      p.tube(
        paint,
        [
          [high[0] + 0.02, high[1] - 0.07, 0],
          [0.12, 0.6, 0],
          [-0.13, 0.45, 0],
        ],
        0.014,
      )
    else bar([saddle[0] + 0.02, saddle[1] - 0.06, 0], high, 0.015)
    // The stays and fork blades stand 0.05 off the middle at the hubs, clear of a tyre 0.016 to
    // either side. The crank flips x, y and z together, so the pedals stand opposite each other:
    // (0.04, 0.17) for s = 1 and (-0.2, 0.41) for s = -1.
    for (const s of [-1, 1]) {
      bar([pedals[0], pedals[1], s * 0.02], [rear[0], rear[1], s * 0.05], 0.009)
      bar([saddle[0] + 0.02, saddle[1] - 0.08, s * 0.02], [rear[0], rear[1], s * 0.05], 0.008)
      p.tube(
        paint,
        [
          [low[0], low[1], s * 0.03],
          [low[0] + 0.06, 0.55, s * 0.05],
          [fork[0], fork[1], s * 0.05],
        ],
        0.01,
      )
      p.tube(
        metal,
        [
          [pedals[0], pedals[1], s * 0.06],
          [pedals[0] + s * 0.12, pedals[1] - s * 0.12, s * 0.075],
        ],
        0.008,
      ).block('rubber', [0.09, 0.02, 0.08], [pedals[0] + s * 0.12, pedals[1] - s * 0.12 - 0.01, s * 0.12], { r: 0.005 })
    }
    p.tube(metal, [saddle, [saddle[0] - 0.02, saddle[1] + 0.1, 0]], 0.012).tube(
      metal,
      [high, [high[0] - 0.015, high[1] + 0.1, 0]],
      0.011,
    )
    p.cushion(fabric, [0.26, 0.055, 0.15], [saddle[0] - 0.03, saddle[1] + 0.09, 0], {
      r: 0.027,
      crown: 0.004,
      crease: 0,
    })
    const grip = high[1] + 0.1
    for (const s of [-1, 1]) {
      const way: Point[] = city
        ? [
            [high[0] - 0.01, grip, 0],
            [high[0] + 0.04, grip + 0.04, s * 0.14],
            [high[0] - 0.05, grip + 0.06, s * 0.27],
            [high[0] - 0.2, grip + 0.05, s * 0.28],
          ]
        : [
            [high[0] - 0.01, grip, 0],
            [high[0] + 0.02, grip, s * 0.19],
            [high[0] + 0.12, grip - 0.02, s * 0.21],
            [high[0] + 0.11, grip - 0.13, s * 0.21],
            [high[0] + 0.01, grip - 0.15, s * 0.21],
          ]
      // The grip is laid over the last two points of the path, so each path has to end with the
      // stretch a hand holds.
      p.tube(metal, way, 0.011).tube(city ? fabric : 'rubber', way.slice(-2), 0.016)
    }
    if (p.far) return
    const upright = { turn: [Math.PI / 2, 0, 0] as Point }
    // The chain below is two straight runs touching these rings: its ends use the same radii,
    // 0.085 and 0.035, and its z of 0.044 is the rings' 0.04 plus their tube radius. Change them
    // together.
    p.ring(metal, [0.085, 0.004], [pedals[0], pedals[1], 0.04], upright).ring(
      metal,
      [0.035, 0.004],
      [rear[0], rear[1], 0.04],
      upright,
    )
    for (const s of [-1, 1])
      p.tube(
        '#2b2a29',
        [
          [pedals[0], pedals[1] + s * 0.085, 0.044],
          [rear[0], rear[1] + s * 0.035, 0.044],
        ],
        0.004,
        [0, 0, 0],
        { sides: 4 },
      )
    p.tube(
      metal,
      [
        [-0.14, 0.27, 0.03],
        [-0.2, 0.012, 0.16],
      ],
      0.008,
    )
    if (city) {
      // Nine points divide the arc into eight equal steps, both ends included. Angles start at the
      // front and go over the top, so 0.35 to 3.3 runs from 20 degrees above the hub in front to 9
      // below it behind. The tube's inner edge lies at r + 0.008, clear of the tyre.
      const guard = ([x, y]: Point, from: number, to: number) =>
        p.tube(
          paint,
          Array.from({ length: 9 }, (_, i): Point => {
            const a = from + ((to - from) * i) / 8
            return [x + Math.cos(a) * (r + 0.022), y + Math.sin(a) * (r + 0.022), 0]
          }),
          0.014,
          [0, 0, 0],
          { steps: p.fine ? 6 : 1 },
        )
      guard(rear, 0.35, 3.3)
      guard(fork, 0.75, 2.6)
      // The turn lays the profile's axis along +x, so the lamp widens towards the front.
      p.turned(
        'whiteMetal',
        [
          [0, 0],
          [0.02, 0.004],
          [0.036, 0.04],
          [0.034, 0.05],
          [0, 0.05],
        ],
        [high[0] + 0.05, high[1] - 0.02, 0],
        { turn: [0, 0, -Math.PI / 2] },
      )
      // The rack's height has to clear the rear guard, whose top is at 0.35 + 0.372 + 0.014 =
      // 0.736.
      for (const z of [-0.07, 0, 0.07])
        p.tube(
          metal,
          [
            [rear[0] + 0.17, 0.76, z],
            [rear[0] - 0.2, 0.76, z],
          ],
          0.005,
        )
      for (const s of [-1, 1])
        p.tube(
          metal,
          [
            [rear[0] - 0.12, 0.76, s * 0.07],
            [rear[0], rear[1], s * 0.055],
          ],
          0.005,
        )
    }
    p.fit(w, h, d)
  },
)

export const workbench = kind(
  'workbench',
  ['Workbench', 'Établi', 'Banco de trabajo', 'Werkbank', 'Bancada de trabalho'],
  'floor',
  {
    width: length(1700, 1000, 2800),
    depth: length(620, 450, 900),
    height: length(1750, 850, 2200),
    drawers: integer(3, 1, 4),
    wood: finish('oak'),
    front: finish('#5c6b66'),
    metal: finish('blackMetal'),
  },
  ({ width: w, depth: d, height: h, drawers, wood, front: face, metal }, p) => {
    // The worktop stays at 0.88 however tall the piece is; height beyond that goes to the tool
    // panel. Blocks are placed by their underside, so the slab starts at top - 0.055 and ends at
    // `top`.
    const top = Math.min(0.88, h),
      cw = Math.min(0.5, w * 0.36),
      back = -d / 2
    p.block(wood, [w, 0.055, d], [0, top - 0.055, 0], { r: 0.006 })
    for (const x of [-1, 1])
      for (const z of [-1, 1])
        p.block(wood, [0.075, top - 0.055, 0.075], [x * (w / 2 - 0.06), 0, z * (d / 2 - 0.06)], {
          r: 0.005,
          grain: 'y',
        })
    p.block(wood, [w - 0.2, 0.03, d - 0.14], [0, 0.16, 0], { r: 0.003 })
    // Drawers share the space from 0.2 up to top - 0.08: with top 0.88 and three drawers, each
    // gets 0.2. The carcass behind them goes on to 0.82, just below the slab.
    const x = w / 2 - 0.1 - cw / 2,
      room = (top - 0.08 - 0.2) / drawers
    p.block(face, [cw, top - 0.26, d - 0.16], [x, 0.2, -0.01], { r: 0.002 })
    for (let i = 0; i < drawers; i++)
      front(p, {
        x,
        y: 0.2 + room * i,
        z: d / 2 - 0.09,
        w: cw,
        h: room,
        style: 'modern',
        finish: face,
        handle: 'bar',
        metal,
        wide: true,
      })
    // The box and tin stand at 0.19, the upper face of the shelf (0.16 + 0.03).
    if (!p.far) {
      // a box of wood, a tin and a vice
      p.block('weathered', [0.42, 0.24, 0.32], [-w / 2 + 0.42, 0.19, 0], { r: 0.004 }).cylinder(
        '#b0653f',
        [0.08, 0.08, 0.19],
        [-w / 2 + 0.78, 0.19, 0.03],
      )
      p.block(metal, [0.13, 0.09, 0.1], [-w / 2 + 0.2, top, d / 2 - 0.13], { r: 0.01 })
        .block(metal, [0.14, 0.1, 0.035], [-w / 2 + 0.2, top + 0.02, d / 2 - 0.045], { r: 0.008 })
        .tube(
          'steel',
          [
            [-w / 2 + 0.12, top + 0.05, d / 2 - 0.015],
            [-w / 2 + 0.28, top + 0.05, d / 2 - 0.015],
          ],
          0.006,
        )
    }
    // Below 0.35 there is no room for tools: a height of 1.2 leaves 0.32, so the bench ends here
    // without a panel.
    if (h - top < 0.35) return
    p.block(wood, [w, h - top, 0.022], [0, top, back + 0.011], { r: 0.003 })
    if (p.far) return
    const z = back + 0.034,
      middle = top + (h - top) * 0.55
    // hammers, a saw, screwdrivers, spanners: each on its hook
    for (const [i, size] of [1, 0.8].entries()) {
      const at = -w / 2 + 0.18 + i * 0.15
      p.tube(
        'ash',
        [
          [at, middle - 0.22 * size, z],
          [at, middle + 0.08 * size, z],
        ],
        0.011,
      ).block('steel', [0.1 * size, 0.03, 0.028], [at, middle + 0.07 * size, z], { r: 0.006 })
    }
    // A flat saw blade, 0.12 tall at the handle and 0.04 at the tip. Both triangles wind
    // counterclockwise seen from the front, in keeping with the +z normals; reorder the points and
    // the indices must change too. The handle overlaps the blade by 0.01 so that no gap shows.
    p.add(
      'steel',
      {
        positions: [-0.2, 0.05, 0, 0.2, 0.02, 0, 0.2, -0.02, 0, -0.2, -0.07, 0],
        normals: [0, 0, 1, 0, 0, 1, 0, 0, 1, 0, 0, 1],
        indices: [0, 2, 1, 0, 3, 2],
      },
      [-w / 2 + 0.72, middle, z],
    ).block('walnut', [0.12, 0.12, 0.024], [-w / 2 + 0.47, middle - 0.07, z], { r: 0.01 })
    // Shafts shorten from 0.12 to 0.072, and their start rises by the same 0.012 a step, so each
    // one still meets its handle at `middle`.
    for (let i = 0; i < 5; i++)
      p.cylinder(['#b0523a', '#d0a04c', '#3f5d73'][i % 3], [0.012, 0.014, 0.09], [0.12 + i * 0.05, middle, z], {
        sides: p.fine ? 16 : 6,
      }).cylinder('steel', [0.003, 0.003, 0.12 - i * 0.012], [0.12 + i * 0.05, middle - 0.12 + i * 0.012, z], {
        sides: 6,
      })
    // Spanners shrink from 0.24 to 0.128 but stay centred on `middle`, each with its ring just
    // above the shank.
    for (let i = 0; i < 5; i++) {
      const l = 0.24 - i * 0.028,
        at = w / 2 - 0.34 + i * 0.06
      if (at > w / 2 - 0.04) break
      p.block('steel', [0.012, l, 0.006], [at, middle - l * 0.5, z], { r: 0.002 }).ring(
        'steel',
        [0.013, 0.005],
        [at, middle + l * 0.5 + 0.012, z - 0.005],
        { turn: [Math.PI / 2, 0, 0], sides: p.fine ? 24 : 8 },
      )
    }
  },
)
