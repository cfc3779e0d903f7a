/*
 * Defines the furniture of a kitchen, from cabinets and appliances to crockery, as calls of kind()
 * that pair a set of options with a builder. The builder gets the chosen values and a Piece, and
 * draws by adding blocks, turned profiles and tubes to it. Limits are written in millimetres, but
 * the builders reckon in metres. A piece is centred on x and z, y counts up from its underside,
 * and its front lies towards positive z. The base units share foot() and fronts(), which rely on
 * the same plinth and slab heights, while p.far and p.fine decide how much detail is drawn.
 */
import type { Piece } from '../Piece'
import { choice, finish, flag, integer, kind, length } from '../kind'
import { front, type FrontStyle } from '../shapes/cabinet'
import { sheet } from '../shapes/mesh'
import { growth } from '../shapes/plants'
import { twigs, vase } from '../shapes/props'

/**
 * Spread into the options of the base, sink, wall, tall and oven cabinets and of the island, so a
 * new default or style here reaches them all.
 */
const look = {
  style: choice('modern', 'framed', 'slatted'),
  front: finish('#e4dfd4'),
  body: finish('#eeeae2'),
  metal: finish('brass'),
}
const worktop = finish('travertine')
/**
 * Both are subtracted from the height wherever a base unit's box or fronts are measured, so box,
 * doors and worktop move together when one changes. The island has a thicker top of its own, 0.04.
 */
const plinth = 0.1,
  slab = 0.03

interface Base {
  width: number
  depth: number
  height: number
  /**
   * A plain string that fronts() casts to FrontStyle, so the compiler won't notice when a choice
   * in the options has no matching front style.
   */
  style: string
  front: string
  body: string
  metal: string
  top: string
}

/** The plinth, which lies a little behind the fronts. */
const foot = (p: Piece, { width: w, depth: d, body }: Base) =>
  p.block(body, [w - 0.002, plinth, d - 0.08], [0, 0, -0.02])

/** Plinth, box and worktop of a base unit. */
function base(p: Piece, v: Base) {
  const { width: w, depth: d, height: h, body, top } = v
  foot(p, v)
  // The box is 2 mm narrower than the unit and the worktop 2 mm wider. Units set side by side
  // therefore keep a hairline between their boxes while their worktops run into one another. The
  // box stops about 45 mm short of the worktop's front edge, which leaves the room for the fronts.
  p.block(body, [w - 0.002, h - plinth - slab, d - 0.045], [0, plinth, -0.022], { r: 0.001 })
  p.block(top, [w + 0.002, slab, d], [0, h - slab, 0], { r: 0.002 })
}
/**
 * Fills the front from the bottom up, with the rows as relative heights. A single row becomes
 * doors, two of them once the unit is wider than 0.62; several rows become drawers over the full
 * width, whatever the number of columns.
 */
const fronts = (p: Piece, v: Base, rows: number[], columns = v.width > 0.62 ? 2 : 1) => {
  // The 4 mm are the gaps of 2 mm below the lowest and above the highest front; y starts with the
  // lower one.
  const room = v.height - plinth - slab - 0.004,
    total = rows.reduce((a, b) => a + b, 0),
    each = v.width / columns
  let y = plinth + 0.002
  for (const row of rows) {
    // Example: a height of 0.9 leaves a room of 0.766, so the rows [1.4, 1.4, 0.8] become two
    // drawers of about 0.298 and a top one of 0.170.
    const h = (room * row) / total,
      drawer = rows.length > 1
    // With two doors on a width of 0.8 the centres lie at -0.2 and 0.2, and the doors get opposite
    // sides.
    for (let c = 0; c < (drawer ? 1 : columns); c++) {
      front(p, {
        x: drawer ? 0 : -v.width / 2 + each * (c + 0.5),
        y,
        z: v.depth / 2 - 0.045,
        w: drawer ? v.width : each,
        h,
        style: v.style as FrontStyle,
        finish: v.front,
        handle: 'bar',
        metal: v.metal,
        wide: drawer,
        side: c % 2 ? -1 : 1,
      })
    }
    y += h
  }
}

export const baseCabinet = kind(
  'baseCabinet',
  ['Base cabinet', 'Meuble bas', 'Mueble bajo', 'Unterschrank', 'Móvel baixo'],
  'floor',
  {
    width: length(600, 150, 1200),
    depth: length(630, 350, 700),
    height: length(900, 700, 980),
    drawers: integer(3, 0, 4),
    ...look,
    top: worktop,
  },
  (v, p) => {
    base(p, v)
    // The rows are listed from the bottom, so with three drawers the shallow one comes out on top.
    // Both 0 and 1 give a single row, which fronts() draws as doors.
    fronts(p, v, v.drawers < 2 ? [1] : v.drawers === 2 ? [1, 1] : v.drawers === 3 ? [1.4, 1.4, 0.8] : [1, 1, 1, 1])
  },
)

export const kitchenIsland = kind(
  'kitchenIsland',
  ['Kitchen island', 'Îlot de cuisine', 'Isla de cocina', 'Kücheninsel', 'Ilha de cozinha'],
  'floor',
  {
    width: length(2200, 1000, 3600),
    depth: length(950, 700, 1300),
    height: length(900, 850, 980),
    ...look,
    top: worktop,
  },
  (v, p) => {
    // The box takes two thirds of the depth and stands at the back, so the worktop juts out over
    // the stools. At a depth of 0.95 the box is 0.627 deep and its front lies at z 0.172, which
    // leaves about 0.3 for the knees.
    const { width: w, depth: d, height: h, front: face, top, body } = v,
      body2 = d * 0.66
    p.block(body, [w - 0.14, plinth, body2 - 0.08], [0, 0, -d / 2 + body2 / 2 + 0.04])
    p.block(face, [w - 0.05, h - plinth - 0.04, body2], [0, plinth, -d / 2 + body2 / 2 + 0.02], { r: 0.002 })
    p.block(top, [w, 0.04, d], [0, h - 0.04, 0], { r: 0.003 })
    // the stools' side shows panels, the other one drawers
    const n = p.far ? 1 : Math.round(w / 0.62),
      each = (w - 0.05) / n,
      z = -d / 2 + 0.02 + body2
    for (let i = 0; i < n; i++)
      front(p, {
        x: -w / 2 + 0.025 + each * (i + 0.5),
        y: plinth,
        z,
        w: each,
        h: h - plinth - 0.042,
        style: v.style as FrontStyle,
        finish: face,
        handle: 'none',
      })
    // The worktop's material runs down to the floor at both ends. These slabs are 40 mm thick and
    // the box ends 25 mm inside the island's width, so it reaches 15 mm into them and leaves no
    // slit.
    for (const s of [-1, 1]) p.block(top, [0.04, h - 0.04, d], [s * (w / 2 - 0.02), 0, 0], { r: 0.002, grain: 'y' })
  },
)

export const sinkCabinet = kind(
  'sinkCabinet',
  ['Sink unit', 'Meuble évier', 'Mueble de fregadero', 'Spülenschrank', 'Móvel de pia'],
  'floor',
  {
    width: length(800, 500, 1200),
    depth: length(630, 500, 700),
    height: length(1150, 1000, 1400),
    ...look,
    top: worktop,
  },
  (v, p) => {
    // The height option includes the tap, while the worktop stays at 0.9. The copy b carries that
    // fixed height, since fronts() given v would stretch the doors up to the top of the tap. What
    // remains, 0.25 at the default height, goes to faucet().
    const h = 0.9,
      b = { ...v, height: h },
      { width: w, depth: d, body, top, metal } = v
    // Leaves at least 70 mm of worktop on either side: a unit of 0.5 gets a basin of 0.36, and
    // from 0.7 upwards it keeps the full 0.56. The basin sits 20 mm forward of the middle, which
    // widens the strip behind it for the tap.
    const bw = Math.min(0.56, w - 0.14),
      bd = 0.38,
      z = 0.02
    // the basin hangs in a hollow box
    const board = 0.018,
      high = h - plinth - slab
    foot(p, b)
    // The boards' outer faces lie 1 mm inside the unit's width, just where the solid box of base()
    // has them, so a sink lines up with its neighbours.
    for (const s of [-1, 1])
      p.block(body, [board, high, d - 0.045], [s * (w / 2 - 0.001 - board / 2), plinth, -0.022], { r: 0.001 })
    p.block(body, [w - 2 * board, high, board], [0, plinth, -d / 2 + 0.0005 + board / 2])
    // or the basin would shine through between the doors
    p.block(body, [w - 2 * board, high, 0.002], [0, plinth, d / 2 - 0.0455])
    p.block(body, [w - 2 * board, board, d - 0.045], [0, plinth, -0.022])
    fronts(p, b, [1])
    // the worktop runs round the basin
    for (const s of [-1, 1])
      p.block(top, [(w - bw) / 2 + 0.001, slab, d], [s * (bw / 2 + (w - bw) / 4), h - slab, 0], { r: 0.002 })
    // The strips behind and in front of the basin. At a depth of 0.63 they measure 0.145 and
    // 0.105, which together with the basin's 0.38 fill the depth exactly.
    p.block(top, [bw, slab, d / 2 - bd / 2 + z], [0, h - slab, -d / 2 + (d / 2 - bd / 2 + z) / 2], { r: 0.002 }).block(
      top,
      [bw, slab, d / 2 - bd / 2 - z],
      [0, h - slab, d / 2 - (d / 2 - bd / 2 - z) / 2],
      { r: 0.002 },
    )
    // The floor of the basin ends at h - 0.182, where the drain is laid on it. The walls start 3
    // mm lower, inside the floor, and end at h - 0.015, halfway up the worktop's thickness, so no
    // gap shows at either edge.
    p.block('ceramic', [bw, 0.008, bd], [0, h - 0.19, z])
    for (const s of [-1, 1])
      p.block('ceramic', [0.008, 0.17, bd], [s * (bw / 2 - 0.004), h - 0.185, z]).block(
        'ceramic',
        [bw, 0.17, 0.008],
        [0, h - 0.185, z + s * (bd / 2 - 0.004)],
      )
    if (!p.far) p.cylinder('steel', [0.035, 0.035, 0.004], [0, h - 0.182, z])
    faucet(p, metal, [0, h, -d / 2 + 0.09], v.height - h, 0.2)
  },
)

/** A tap with a high neck that bends to the front. */
export const faucet = (p: Piece, metal: string, at: [number, number, number], h: number, reach: number) => {
  // The points of both tubes count from the tap's foot. The neck scales with h and reach, peaks at
  // 0.96 of h and comes down to 0.72 of h at the full reach; the lever has fixed measures and is
  // left out from afar. As a const, faucet exists only once this line has run, so the sink's
  // builder above must not be called while the module is still loading.
  p.cylinder(metal, [0.024, 0.022, 0.04], at, { sides: p.fine ? 28 : 8 })
  p.tube(
    metal,
    [
      [0, 0, 0],
      [0, h * 0.7, 0],
      [0, h * 0.95, reach * 0.25],
      [0, h * 0.96, reach * 0.7],
      [0, h * 0.72, reach],
    ],
    0.011,
    at,
  )
  if (!p.far)
    p.tube(
      metal,
      [
        [0.02, 0.03, 0],
        [0.075, 0.045, 0.01],
      ],
      0.006,
      at,
    )
}

export const cooktop = kind(
  'cooktop',
  ['Cooktop', 'Plaque de cuisson', 'Placa de cocina', 'Kochfeld', 'Cooktop'],
  'top',
  {
    width: length(600, 300, 900),
    depth: length(520, 400, 550),
    height: length(12, 5, 80),
    style: choice('modern', 'classic'),
  },
  ({ width: w, depth: d, style }, p) => {
    p.block(style === 'modern' ? 'blackGlass' : 'steel', [w, 0.006, d], [0, 0, 0], { r: 0.002 })
    for (const x of [-1, 1]) {
      for (const z of [-1, 1]) {
        // The back left and front right rings are the larger ones, as x * z is positive there. The
        // cap matters on narrow hobs: a width of 0.3 gives 0.066, and two rings side by side never
        // touch, because their centres lie half the width apart.
        const at: [number, number, number] = [x * w * 0.25, 0.006, z * d * 0.22 - 0.02],
          r = Math.min(x * z > 0 ? 0.1 : 0.08, w * 0.22)
        if (style === 'modern')
          p.turned(
            '#6b6b6d',
            [
              [r, 0],
              [r, 0.0006],
              [r - 0.002, 0.0006],
              [r - 0.002, 0],
            ],
            at,
          )
        else {
          p.cylinder('blackMetal', [0.045, 0.04, 0.014], at)
          // Two bars crossed at a right angle carry the pan. They start 1 mm below the top of the
          // burner, and at 0.46 of the width they stay clear of the bars beside them.
          for (const a of [0, Math.PI / 2])
            p.block('blackMetal', [Math.min(0.2, w * 0.46), 0.017, 0.01], [at[0], 0.019, at[2]], { turn: [0, a, 0] })
        }
      }
    }
  },
)

export const cookerHood = kind(
  'cookerHood',
  ['Cooker hood', 'Hotte', 'Campana extractora', 'Dunstabzugshaube', 'Coifa'],
  'wall',
  {
    width: length(600, 300, 1200),
    depth: length(480, 250, 600),
    height: length(700, 100, 1300),
    style: choice('modern', 'classic', 'slim'),
    metal: finish('steel'),
  },
  ({ width: w, depth: d, height: h, style, metal }, p) => {
    if (style === 'slim') {
      p.cylinder(metal, [Math.min(w, d) / 2, Math.min(w, d) / 2, h])
      return
    }
    if (style === 'modern') {
      p.block(metal, [w, 0.06, d], [0, 0, 0], { r: 0.004 }).block(
        metal,
        [0.26, h - 0.06, 0.26],
        [0, 0.06, -d / 2 + 0.13],
        { r: 0.003, grain: 'y' },
      )
      return
    }
    // plastered, wider below, its sides drawn in towards the ceiling
    const wide = (t: number) => 1 - 0.52 * Math.sin(Math.min(1, t * 1.15) * (Math.PI / 2)) ** 0.9,
      n = { far: 2, planner: 6, photo: 24 }[p.detail]
    // Takes x from -1 to 1 and z from 0 at the wall to 1 at the front. Only the distance from the
    // wall shrinks with t, so the back stays flat against it. At t = 0 the plaster starts on top
    // of the oak edge.
    const at = (x: number, z: number, t: number): [number, number, number] => [
      x * (w / 2) * wide(t),
      0.07 + t * (h - 0.07),
      -d / 2 + z * d * wide(t),
    ]
    // The four sides follow one another round the plan in one direction. Swapping the two ends of
    // a side would turn its sheet the other way round from the rest.
    for (const [from, to] of [
      [
        [-1, 0],
        [-1, 1],
      ],
      [
        [-1, 1],
        [1, 1],
      ],
      [
        [1, 1],
        [1, 0],
      ],
      [
        [1, 0],
        [-1, 0],
      ],
    ])
      p.add(
        'plaster #f3eee5',
        sheet(2, n, (u, v) => at(from[0] + (to[0] - from[0]) * u, from[1] + (to[1] - from[1]) * u, 1 - v)),
      )
    // Closes the top. With a depth of 0.48 the lid is 0.23 deep, and its centre at -0.125 puts its
    // back edge on the wall at -0.24.
    p.block('plaster #f3eee5', [w * wide(1), 0.004, d * wide(1)], [0, h - 0.004, (d * (wide(1) - 1)) / 2])
    p.block('oak', [w, 0.07, d], [0, 0, 0], { r: 0.008 })
  },
)

export const wallCabinet = kind(
  'wallCabinet',
  ['Wall cabinet', 'Meuble haut', 'Mueble alto', 'Hängeschrank', 'Móvel de parede'],
  'wall',
  {
    width: length(600, 200, 1200),
    depth: length(360, 250, 450),
    height: length(720, 300, 1000),
    ...look,
  },
  ({ width: w, depth: d, height: h, style, front: face, body, metal }, p) => {
    const n = w > 0.62 ? 2 : 1
    // The box reaches the wall and stops 22 mm short of the front, where the doors begin.
    p.block(body, [w - 0.002, h, d - 0.022], [0, 0, -0.011], { r: 0.001 })
    for (let i = 0; i < n; i++)
      front(p, {
        x: -w / 2 + (w / n) * (i + 0.5),
        y: 0,
        z: d / 2 - 0.022,
        w: w / n,
        h,
        style: style as FrontStyle,
        finish: face,
        handle: 'knob',
        metal,
        side: i % 2 ? -1 : 1,
      })
  },
)

export const kitchenShelf = kind(
  'kitchenShelf',
  ['Kitchen shelf', 'Étagère de cuisine', 'Estante de cocina', 'Küchenregal', 'Prateleira de cozinha'],
  'wall',
  {
    width: length(1600, 500, 3000),
    depth: length(240, 180, 350),
    height: length(420, 200, 700),
    wood: finish('oak'),
    filled: flag(true),
    seed: integer(1, 1, 9),
  },
  ({ width: w, depth: d, height: h, wood, filled, seed }, p) => {
    p.block(wood, [w, 0.035, d], [0, 0, 0], { r: 0.004 })
    if (!filled || p.far) return
    // One thing for every 0.17 of width: a shelf of 1.6 holds 9, from x -0.7 to 0.66.
    const things = Math.floor(w / 0.17)
    for (let i = 0; i < things; i++) {
      // As 7 leaves 1 when divided by 6, k goes through its six values in turn. The seed only
      // shifts the start, to 3 for odd seeds and to 0 for even ones. This also ties k to the
      // parity of i: at k = 4 odd seeds give the round vase and even seeds the basil.
      const x = -w / 2 + 0.1 + i * 0.17,
        k = (i * 7 + seed * 3) % 6
      if (k < 2)
        for (let j = 0; j < 3; j++)
          p.turned(
            'ceramic #efe7da',
            [
              [0, 0],
              [0.05, 0],
              [0.078, 0.022],
              [0.074, 0.022],
              [0.04, 0.008],
              [0, 0.008],
            ],
            [x, 0.035 + j * 0.016, 0],
          )
      else if (k === 2) vase(p, [x, 0.035, 0], i % 2 ? 'clay #c98a5f' : 'clay #efe6d7', i % 2 ? 'jar' : 'urn', 0.8)
      else if (k === 3) for (let j = 0; j < 2; j++) vase(p, [x, 0.035 + j * 0.07, 0], 'clay #e3d8c6', 'cup', 1)
      else if (k === 4 && i % 2) {
        vase(p, [x, 0.035, 0], 'clay #8d9478', 'ball', 0.6)
        // The twigs start 0.135 above the shelf's underside, so the cap of h - 0.2 keeps the
        // height asked for below the top of the piece: 0.1 at a height of 0.3.
        if (p.fine) twigs(p, [x, 0.035 + 0.1, 0], { height: Math.min(0.22, h - 0.2), seed: i + 1 })
      } else if (k === 4) {
        // basil, for cooking
        p.turned(
          'clay #b9694a',
          [
            [0, 0],
            [0.04, 0],
            [0.054, 0.075],
            [0.058, 0.077],
            [0.058, 0.098],
            [0.05, 0.098],
            [0, 0.08],
          ],
          [x, 0.035, 0],
          { sides: p.fine ? 40 : 8 },
        )
        const plant = growth(p.detail, {
          height: 0.15,
          spread: 0.08,
          branches: 12,
          leaves: 7,
          stem: 0.002,
          from: 0.08,
          seed: i + seed,
          leaf: { length: 0.042, width: 0.03, droop: 0.45 },
        })
        p.add('leaf #6f9a48', plant.leaves, [x, 0.12, 0])
      } else p.cylinder('glass', [0.04, 0.04, 0.16], [x, 0.035, 0]).cylinder('oak', [0.042, 0.042, 0.02], [x, 0.195, 0])
    }
  },
)

export const tallCabinet = kind(
  'tallCabinet',
  ['Tall cabinet', 'Colonne de cuisine', 'Columna de cocina', 'Hochschrank', 'Coluna de cozinha'],
  'floor',
  {
    width: length(600, 300, 1200),
    depth: length(630, 350, 700),
    height: length(2200, 1400, 2600),
    ...look,
  },
  ({ width: w, depth: d, height: h, style, front: face, body, metal }, p) => {
    p.block(body, [w - 0.002, plinth, d - 0.08], [0, 0, -0.03]).block(
      body,
      [w - 0.002, h - plinth, d - 0.022],
      [0, plinth, -0.011],
      { r: 0.001 },
    )
    // The doors meet at 62 per cent of the height. At 2.2 that is 1.364, which makes a lower door
    // of 1.264 and an upper one of 0.836.
    const split = h * 0.62
    for (const [y, high] of [
      [plinth, split - plinth],
      [split, h - split],
    ])
      front(p, {
        x: 0,
        y,
        z: d / 2 - 0.022,
        w,
        h: high,
        style: style as FrontStyle,
        finish: face,
        handle: 'bar',
        metal,
      })
  },
)

export const ovenCabinet = kind(
  'ovenCabinet',
  ['Oven unit', 'Colonne four', 'Columna de horno', 'Backofenschrank', 'Coluna de forno'],
  'floor',
  {
    width: length(600, 560, 700),
    depth: length(630, 550, 700),
    height: length(2200, 1400, 2600),
    ...look,
  },
  ({ width: w, depth: d, height: h, style, front: face, body, metal }, p) => {
    const z = d / 2 - 0.022
    p.block(body, [w - 0.002, plinth, d - 0.08], [0, 0, -0.03]).block(
      body,
      [w - 0.002, h - plinth, d - 0.022],
      [0, plinth, -0.011],
      { r: 0.001 },
    )
    front(p, {
      x: 0,
      y: plinth,
      z,
      w,
      h: 0.68,
      style: style as FrontStyle,
      finish: face,
      handle: 'bar',
      metal,
      wide: true,
    })
    // a low one has room for the oven only
    const devices = [
      [0.79, 0.59],
      [1.39, 0.38],
    ].filter(([y, high]) => y + high <= h)
    for (const [y, high] of devices) {
      p.block('blackGlass', [w - 0.01, high - 0.006, 0.02], [0, y, z + 0.01], { r: 0.003 })
      if (p.far) continue
      p.block('steel', [w * 0.72, 0.012, 0.012], [0, y + high - 0.11, z + 0.052], { r: 0.004 })
      for (const s of [-1, 1]) p.block('steel', [0.012, 0.01, 0.032], [s * w * 0.33, y + high - 0.109, z + 0.034])
    }
    // The door starts 10 mm above the topmost device. A cabinet of 1.6 has the oven alone and gets
    // a door of 0.21; at 1.8 both devices fit, but the 20 mm left are too little for a door.
    const above = devices.length > 1 ? 1.78 : 1.39
    if (h - above > 0.1)
      front(p, { x: 0, y: above, z, w, h: h - above, style: style as FrontStyle, finish: face, handle: 'bar', metal })
  },
)

export const refrigerator = kind(
  'refrigerator',
  ['Refrigerator', 'Réfrigérateur', 'Frigorífico', 'Kühlschrank', 'Geladeira'],
  'floor',
  {
    width: length(600, 450, 950),
    depth: length(660, 500, 780),
    height: length(1880, 800, 2050),
    style: choice('modern', 'round'),
    metal: finish('steel'),
  },
  ({ width: w, depth: d, height: h, style, metal }, p) => {
    const split = h * 0.36,
      r = style === 'round' ? 0.045 : 0.008,
      t = 0.06
    p.block(metal, [w, h - 0.03, d - t - 0.006], [0, 0.02, -t / 2], { r: 0.006, grain: 'y' })
    p.block('rubber', [w - 0.04, 0.024, d - t - 0.05], [0, 0, -t / 2])
    // The lower door ends 5 mm below the split to leave a joint, and the upper one ends level with
    // the body at h - 0.01.
    for (const [y, high] of [
      [0.03, split - 0.035],
      [split, h - split - 0.01],
    ]) {
      if (style === 'round') p.cushion(metal, [w, high, t], [0, y, d / 2 - t / 2], { r, crown: 0, crease: 0 })
      else p.block(metal, [w, high, t], [0, y, d / 2 - t / 2], { r, grain: 'y' })
    }
    if (p.far) return
    // The handles keep 60 mm from the split. On a low refrigerator they shrink with the doors: a
    // height of 0.8 puts the split at 0.288, so the lower handle runs from 0.06 to 0.228.
    for (const [y, high] of [
      [Math.max(0.06, split - 0.4), Math.min(0.34, split - 0.12)],
      [split + 0.06, Math.min(0.42, h - split - 0.12)],
    ]) {
      p.cylinder('chrome', [0.009, 0.009, high], [-w / 2 + 0.05, y, d / 2 + 0.035], { sides: 10 })
      for (const at of [y + 0.03, y + high - 0.042])
        p.block('chrome', [0.012, 0.012, 0.04], [-w / 2 + 0.05, at, d / 2 + 0.016], { r: 0.002 })
    }
  },
)

export const washer = kind(
  'washer',
  ['Washing machine', 'Lave-linge', 'Lavadora', 'Waschmaschine', 'Lavadora'],
  'floor',
  {
    width: length(600, 450, 700),
    depth: length(600, 400, 700),
    height: length(850, 800, 900),
    metal: finish('enamel'),
  },
  ({ width: w, depth: d, height: h, metal }, p) => {
    // A quarter turn about x points the axis of a profile or cylinder from upwards to the front,
    // as the porthole and the knob need; z is the face of the body.
    const flat = { turn: [Math.PI / 2, 0, 0] as [number, number, number] },
      z = d / 2 - 0.02
    p.block(metal, [w, h, d - 0.02], [0, 0, -0.01], { r: 0.008 })
    p.turned(
      'steel',
      [
        [0.13, 0],
        [0.17, 0],
        [0.178, 0.012],
        [0.15, 0.022],
        [0.13, 0.012],
      ],
      [0, h * 0.46, z],
      flat,
    ).cylinder('blackGlass', [0.135, 0.12, 0.014], [0, h * 0.46, z], flat)
    p.block('#d9d6cf', [w - 0.03, 0.002, 0.002], [0, h - 0.12, z + 0.001])
      .cylinder('chrome', [0.028, 0.026, 0.018], [w * 0.12, h - 0.06, z], flat)
      .block('blackGlass', [0.14, 0.045, 0.002], [w * 0.32, h - 0.083, z + 0.001])
  },
)

export const wineRack = kind(
  'wineRack',
  ['Wine rack', 'Casier à bouteilles', 'Botellero', 'Weinregal', 'Adega'],
  'floor',
  {
    width: length(900, 300, 2400),
    depth: length(330, 250, 450),
    height: length(1800, 400, 2400),
    wood: finish('oak'),
    filled: flag(true),
  },
  ({ width: w, depth: d, height: h, wood, filled }, p) => {
    // Compartments are about 0.13 wide when fine and 0.3 otherwise, so a rack of 0.9 has 7 or 3
    // columns. The least width and height still round to 1.
    const columns = p.far ? 2 : Math.round(w / (p.fine ? 0.13 : 0.3)),
      rows = p.far ? 4 : Math.round(h / (p.fine ? 0.13 : 0.3)),
      [cw, rh] = [w / columns, h / rows]
    // One board more than there are columns. Taking 0.014 / columns off the step puts the last
    // board's outer face exactly on the rack's edge; the shelves do the same upwards.
    for (let i = 0; i <= columns; i++)
      p.block(wood, [0.014, h, d], [-w / 2 + 0.007 + i * (cw - 0.014 / columns), 0, 0], { r: 0.001, grain: 'y' })
    for (let i = 0; i <= rows; i++) p.block(wood, [w, 0.014, d], [0, i * (rh - 0.014 / rows), 0], { r: 0.001 })
    if (!filled || p.far) return
    for (let i = 0; i < columns; i++)
      for (let j = 0; j < rows; j++)
        if ((i * 5 + j * 3) % 7 < 5)
          p.turned(
            ['#2c3a2c', '#3a1f22', '#4a4a2c'][(i + j * 2) % 3],
            [
              [0, 0],
              [0.037, 0.004],
              [0.037, 0.19],
              [0.014, 0.23],
              [0.014, 0.29],
              [0, 0.29],
            ],
            [-w / 2 + cw * (i + 0.5), rh * j + 0.055, -0.13],
            { turn: [Math.PI / 2, 0, 0], sides: p.fine ? 16 : 6 },
          )
  },
)

export const crockery = kind(
  'crockery',
  ['Table setting', 'Couvert', 'Servicio de mesa', 'Gedeck', 'Serviço de mesa'],
  'top',
  {
    width: length(420, 250, 600),
    depth: length(320, 250, 450),
    height: length(140, 30, 250),
    ceramic: finish('ceramic #efe9dd'),
    accent: finish('linen #a98a6a'),
  },
  ({ width: w, depth: d, ceramic, accent }, p) => {
    p.block(accent, [w * 0.26, 0.008, d * 0.7], [-w * 0.36, 0, 0], { r: 0.003 })
    p.turned(
      ceramic,
      [
        [0, 0],
        [0.08, 0],
        [0.132, 0.016],
        [0.13, 0.019],
        [0.085, 0.006],
        [0, 0.005],
      ],
      [w * 0.04, 0, 0],
    ).turned(
      ceramic,
      [
        [0, 0.008],
        [0.05, 0.008],
        [0.1, 0.022],
        [0.098, 0.025],
        [0.05, 0.012],
        [0, 0.012],
      ],
      [w * 0.04, 0, 0],
    )
    if (p.far) return
    p.turned(
      'glass',
      [
        [0, 0],
        [0.034, 0.002],
        [0.005, 0.008],
        [0.004, 0.07],
        [0.03, 0.095],
        [0.037, 0.13],
        [0.031, 0.17],
      ],
      [w * 0.38, 0, -d * 0.3],
      { curved: true },
    )
    for (const [x, l] of [
      [-w * 0.35, 0.2],
      [w * 0.37, 0.21],
    ])
      p.block('brass', [0.014, 0.003, l], [x, 0.009, 0.01], { r: 0.001 })
  },
)

export const kitchenSet = kind(
  'kitchenSet',
  ['Kitchen utensils', 'Ustensiles de cuisine', 'Utensilios de cocina', 'Küchenutensilien', 'Utensílios de cozinha'],
  'top',
  {
    width: length(600, 300, 900),
    depth: length(220, 150, 400),
    height: length(400, 200, 500),
    wood: finish('oak'),
    ceramic: finish('clay #efe6d7'),
    seed: integer(1, 1, 9),
  },
  ({ width: w, depth: d, height: h, wood, ceramic, seed }, p) => {
    // boards lean against the wall
    p.block(wood, [0.24, h * 0.94, 0.018], [-w * 0.28, 0, -d * 0.26], { turn: [-0.13, 0, 0], r: 0.008, grain: 'y' })
    if (!p.far)
      p.block('walnut', [0.2, h * 0.72, 0.016], [-w * 0.14, 0, -d * 0.14], {
        turn: [-0.15, 0, 0.02],
        r: 0.008,
        grain: 'y',
      })
    vase(p, [w * 0.16, 0, 0], ceramic, 'jar', 0.72)
    // The handles start together inside the jar and spread 40 mm at the top. Steps of 1.3 radians
    // take five of them nearly once round, and the seed turns the whole bunch.
    if (!p.far)
      for (let i = 0; i < 5; i++)
        p.tube(
          wood,
          [
            [w * 0.16, 0.1, 0],
            [w * 0.16 + Math.cos(i * 1.3 + seed) * 0.04, h * 0.78, Math.sin(i * 1.3 + seed) * 0.04],
          ],
          [0.004, 0.011],
        )
    vase(p, [w * 0.38, 0, d * 0.05], 'clay #b0653f', 'bowl', 0.5)
  },
)
