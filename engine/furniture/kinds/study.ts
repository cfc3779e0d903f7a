/*
 * Builds a computer, a record player, a guitar and an exercise mat from simple solids and sheets.
 * Each kind call passes an id, labels, a place ('top' or 'floor'), the adjustable options and a
 * draw function. That function receives the chosen values, with lengths in metres (340 arrives as
 * 0.34), and adds parts to p, with x across, y up from the base and z towards the front. Detail
 * steers the work: p.far leaves early or lowers counts and p.fine raises them, so what is added
 * before an early return is the whole distant shape. The four draw functions share no state.
 */
import { choice, finish, integer, kind, length } from '../kind'
import { board, sheet, smoothstep, type Point } from '../shapes/mesh'

export const computer = kind(
  'computer',
  ['Computer', 'Ordinateur', 'Ordenador', 'Computer', 'Computador'],
  'top',
  {
    width: length(340, 280, 900),
    depth: length(330, 200, 600),
    height: length(230, 180, 600),
    style: choice('slim', 'modern'),
    metal: finish('#c9c8c4'),
    picture: finish('artHills'),
  },
  ({ width: w, depth: d, height: h, style, metal, picture }, p) => {
    // The picture's plane, with its foot at y = 0 and its top at y = high because v runs
    // downwards. The uvs follow the spread and so replace any that sheet supplies: the corners
    // take 0.06 to 0.94 of the picture one way and 0.3 to 0.78 the other.
    const screen = (wide: number, high: number) => ({
      ...sheet(1, 1, (u, v) => [(u - 0.5) * wide, (1 - v) * high, 0]),
      uvs: [0.06, 0.78, 0.94, 0.78, 0.06, 0.3, 0.94, 0.3],
    })
    if (style === 'slim') {
      // The lid stands at z, the rear edge of the base, and leans back by 0.3 rad. Leaning costs
      // height, so its length is divided by the cosine: h = 0.23 gives 0.215 / 0.955 = 0.225.
      const base = Math.min(d * 0.7, w * 0.7),
        tilt = -0.3,
        high = (h - 0.015) / Math.cos(tilt),
        z = d / 2 - base
      p.block(metal, [w, 0.014, base], [0, 0, d / 2 - base / 2], { r: 0.005 }).block(
        metal,
        [w, high, 0.007],
        [0, 0.012, z],
        { r: 0.003, turn: [tilt, 0, 0] },
      )
      // The picture's z offset is smaller than the dark panel's, yet it lies in front: it starts
      // 0.01 higher, where the lid has already leaned back by 0.01 × tan 0.3, about 0.003.
      p.block('screen', [w - 0.008, high - 0.012, 0.001], [0, 0.017, z + 0.005], { r: 0.0004, turn: [tilt, 0, 0] }).add(
        picture,
        screen(w - 0.022, high - 0.03),
        [0, 0.027, z + 0.0035],
        { turn: [tilt, 0, 0] },
      )
      if (p.far) return
      p.block('#2d2c2b', [w * 0.86, 0.0012, base * 0.42], [0, 0.0138, z + base * 0.34], { r: 0.0005 }).block(
        '#b7b6b2',
        [w * 0.34, 0.0006, base * 0.3],
        [0, 0.0139, z + base * 0.78],
        { r: 0.0002 },
      )
      if (p.fine)
        for (let j = 0; j < 5; j++)
          for (let i = 0; i < 13; i++)
            p.block(
              '#3d3c3a',
              [(w * 0.84) / 13 - 0.003, 0.0015, base * 0.078],
              [((i - 6) * w * 0.84) / 13, 0.0146, z + base * (0.17 + j * 0.085)],
              { r: 0.0006 },
            )
      return
    }
    // a screen on its foot, keyboard and mouse before it
    const high = h - 0.11,
      back = -d / 2 + 0.1
    p.block(metal, [w * 0.34, 0.008, 0.17], [0, 0, back], { r: 0.003 }).block(
      metal,
      [0.045, h * 0.5, 0.014],
      [0, 0.006, back - 0.014],
      { r: 0.004 },
    )
    // The panel starts at 0.11 and is h - 0.11 high, so it ends at h. The picture stands 0.0008
    // before the panel's front face, since two surfaces on one plane would flicker.
    p.block('#232322', [w, high, 0.016], [0, 0.11, back], { r: 0.006 }).add(picture, screen(w - 0.018, high - 0.018), [
      0,
      0.119,
      back + 0.0088,
    ])
    if (p.far) return
    const front = d / 2 - 0.075
    p.block(metal, [Math.min(0.42, w * 0.72), 0.011, 0.115], [-w * 0.05, 0, front], { r: 0.004 })
    const keys = p.fine ? 15 : 4,
      wide = Math.min(0.4, w * 0.69)
    // Below fine detail, 2 rows of 4 large keys stand for 5 rows of 15. The 2 and the 0.5 are the
    // middle row index of each case and keep the keys centred on the plate, so they must change
    // with the row counts.
    for (let j = 0; j < (p.fine ? 5 : 2); j++)
      for (let i = 0; i < keys; i++)
        p.block(
          '#f1efea',
          [wide / keys - 0.003, 0.004, p.fine ? 0.0175 : 0.045],
          [
            -w * 0.05 + (i + 0.5 - keys / 2) * (wide / keys),
            0.0105,
            front + (j - (p.fine ? 2 : 0.5)) * (p.fine ? 0.0208 : 0.052),
          ],
          { r: 0.0015 },
        )
    p.cushion('#f1efea', [0.06, 0.03, 0.105], [w * 0.4, 0, front], { r: 0.014, crown: 0.004, crease: 0 })
  },
)

export const recordPlayer = kind(
  'recordPlayer',
  ['Record player', 'Platine vinyle', 'Tocadiscos', 'Plattenspieler', 'Toca-discos'],
  'top',
  {
    width: length(450, 350, 550),
    depth: length(360, 300, 450),
    height: length(150, 100, 420),
    wood: finish('walnut'),
    metal: finish('steel'),
    accent: finish('#b0523a'),
  },
  ({ width: w, depth: d, height: h, wood, metal, accent }, p) => {
    const low = Math.min(0.11, h * 0.7),
      r = Math.min(d * 0.44, w * 0.36),
      x = -w * 0.1,
      flat = { sides: p.fine ? 96 : p.far ? 10 : 20 }
    p.block(wood, [w, low - 0.016, d], [0, 0.016, 0], { r: 0.006 })
    for (const a of [-1, 1])
      for (const b of [-1, 1])
        p.cylinder('rubber', [0.02, 0.022, 0.018], [a * (w / 2 - 0.05), 0, b * (d / 2 - 0.05)], {
          sides: p.fine ? 24 : 5,
        })
    p.cylinder(metal, [r, r, 0.014], [x, low, 0], flat)
    // grooves catch the light; from the rim inwards
    const grooves: [number, number][] = []
    // The disc's profile runs from the centre underneath round the rim and back inwards, so the
    // grooves must go from large radius to small: i = 25 gives 0.9575 r and i = 0 gives 0.37 r,
    // between the neighbouring points at 0.985 and 0.36. Without fine detail the list stays empty
    // and the top is flat.
    if (p.fine) for (let i = 25; i >= 0; i--) grooves.push([r * (0.37 + i * 0.0235), i % 2 ? 0.0021 : 0.0015])
    p.turned(
      '#171615',
      [[0, 0], [r * 0.985, 0], [r * 0.985, 0.002], ...grooves, [r * 0.36, 0.002], [0, 0.002]],
      [x, low + 0.0145, 0],
      flat,
    )
    p.cylinder(accent, [r * 0.33, r * 0.33, 0.0004], [x, low + 0.0167, 0], flat)
    if (p.far) return
    p.cylinder(metal, [0.003, 0.003, 0.012], [x, low + 0.015, 0], { sides: 10 })
    const [ax, az] = [w / 2 - 0.055, -d / 2 + 0.07]
    p.cylinder(metal, [0.026, 0.022, 0.03], [ax, low, az], { sides: p.fine ? 32 : 8 }).tube(
      metal,
      [
        [ax + 0.012, low + 0.036, az - 0.03],
        [ax, low + 0.037, az + 0.03],
        [ax - 0.01, low + 0.036, az + 0.13],
        [x + r * 0.8, low + 0.026, az + 0.2],
      ],
      0.004,
    )
    p.block('#232322', [0.016, 0.01, 0.03], [x + r * 0.79, low + 0.018, az + 0.21], { r: 0.003, turn: [0, 0.5, 0] })
    for (const i of [0, 1])
      p.cylinder(metal, [0.012, 0.011, 0.012], [w / 2 - 0.045 - i * 0.04, low, d / 2 - 0.04], {
        sides: p.fine ? 28 : 6,
      })
  },
)

export const guitar = kind(
  'guitar',
  ['Guitar', 'Guitare', 'Guitarra', 'Gitarre', 'Guitarra'],
  'floor',
  {
    width: length(400, 300, 500),
    depth: length(380, 250, 500),
    height: length(1060, 800, 1200),
    wood: finish('cherry'),
    metal: finish('blackMetal'),
  },
  ({ width: w, depth: d, height: h, wood, metal }, p) => {
    const n = p.fine ? 96 : p.far ? 12 : 28,
      deep = 0.095,
      lean = -0.2
    // two bouts and a waist, round its middle
    const outline = (a: number): [number, number] => {
      // s is the height on the body, from -1 at the bottom to 1 at the top. The smoothstep narrows
      // the upper bout and the exponential cuts the waist, deepest at s = 0.22. The power 0.8 is
      // taken of the absolute value and the sign put back, since a fractional power of a negative
      // number is NaN.
      const s = Math.sin(a),
        c = Math.cos(a),
        wide = 0.19 - 0.035 * smoothstep(-0.2, 0.9, s) - 0.045 * Math.exp(-(((s - 0.22) / 0.28) ** 2))
      return [Math.sign(c) * Math.abs(c) ** 0.8 * wide, s * 0.245 + 0.245]
    }
    const at: Point = [0, 0.12, 0.07],
      turn: Point = [lean, 0, 0]
    // Pairs of scale and z, from the middle of the back over the side to the middle of the front.
    // The wood uses points 0 to 3 and the pale top 3 to 5; sharing point 3 lets the two sheets
    // meet.
    const ring = [
      [0, -deep],
      [0.985, -deep],
      [1, -deep + 0.006],
      [1, -0.006],
      [0.985, 0],
      [0, 0],
    ]
    p.add(
      wood,
      sheet(
        n,
        3,
        (u, v) => {
          const [k, z] = ring[Math.round(v * 3)],
            [x, y] = outline(u * 2 * Math.PI)
          return [x * k, 0.245 + (y - 0.245) * k, z]
        },
        true,
      ),
      at,
      { turn, grain: 'y' },
    )
    p.add(
      '#d9a662',
      sheet(
        n,
        2,
        (u, v) => {
          const [k, z] = ring[3 + Math.round(v * 2)],
            [x, y] = outline(u * 2 * Math.PI)
          return [x * k, 0.245 + (y - 0.245) * k, z]
        },
        true,
      ),
      at,
      { turn, grain: 'y' },
    )
    // Takes a place on the body, y along it and z out of its face, through the same lean and
    // offset as the body: on(0.32, 0) gives y = 0.12 + 0.32 × 0.98 = 0.434 and z = 0.07 - 0.32 ×
    // 0.199 = 0.006. Parts placed this way need lean in their own turn too.
    const [s, c] = [Math.sin(lean), Math.cos(lean)],
      on = (y: number, z: number): Point => [0, at[1] + y * c - z * s, at[2] + y * s + z * c]
    p.cylinder('#2a1d15', [0.046, 0.046, 0.001], on(0.32, 0.0005), { turn: [lean + Math.PI / 2, 0, 0] })
    if (!p.far) p.ring('#6b4a30', [0.05, 0.0015], on(0.32, 0), { turn: [lean + Math.PI / 2, 0, 0] })
    p.block('blackWood', [0.12, 0.022, 0.008], on(0.15, 0.003), { turn, r: 0.002 }).block(
      'blackWood',
      [0.05, 0.5, 0.016],
      on(0.37, 0.006),
      { turn, r: 0.004, grain: 'y' },
    )
    p.block(wood, [0.068, 0.15, 0.014], on(0.865, -0.004), { turn: [lean - 0.12, 0, 0], r: 0.004, grain: 'y' })
    if (!p.far) {
      for (let i = 0; i < 6; i++)
        p.tube(
          'steel',
          [
            [(i - 2.5) * 0.0095, ...on(0.16, 0.012).slice(1)] as Point,
            [(i - 2.5) * 0.0075, ...on(0.87, 0.017).slice(1)] as Point,
          ],
          p.fine ? 0.0006 : 0.0012,
          [0, 0, 0],
          { sides: 3 },
        )
      // The head leans 0.12 further back than the neck, so the pegs shift back by 0.12 for each
      // unit above 0.865: 0.013 at y = 0.97.
      for (const x of [-1, 1])
        for (const y of [0.9, 0.935, 0.97])
          p.cylinder(
            '#efe6d5',
            [0.006, 0.005, 0.02],
            [x * 0.034, ...on(y, -0.002 - (y - 0.865) * 0.12).slice(1)] as Point,
            { turn: [0, 0, (-x * Math.PI) / 2], sides: 10 },
          )
    }
    // its stand
    for (const x of [-1, 1])
      p.tube(
        metal,
        [
          [x * 0.15, 0.008, 0.17],
          [x * 0.08, 0.12, 0.1],
          [0, 0.3, -0.06],
        ],
        0.008,
      ).tube(
        metal,
        [
          [x * 0.08, 0.11, 0.1],
          [x * 0.1, 0.105, 0.02],
        ],
        0.008,
      )
    p.tube(
      metal,
      [
        [0, 0.3, -0.06],
        [0, 0.008, -0.2],
      ],
      0.008,
    )
    // The parts above have fixed sizes; the chosen size enters only here, in the order width,
    // height, depth.
    p.fit(w, h, d)
  },
)

export const yogaMat = kind(
  'yogaMat',
  ['Exercise mat', 'Tapis de sol', 'Esterilla', 'Gymnastikmatte', 'Tapete de exercício'],
  'floor',
  {
    width: length(1800, 300, 2000),
    depth: length(610, 120, 900),
    height: length(130, 6, 160),
    style: choice('rectangular', 'round'),
    cloth: finish('rubber #8fa39b'),
    seed: integer(1, 1, 9),
  },
  ({ width: w, depth: d, height: h, style, cloth }, p) => {
    if (style === 'rectangular') {
      // one end still curls up
      const n = p.fine ? 60 : p.far ? 6 : 18,
        curl = Math.min(0.42, h * 3.2),
        r = h / 2 - 0.004
      p.add(
        cloth,
        board(n, 1, (u, v, under) => {
          const long = w + curl * 0.6,
            s = u * long,
            turn = Math.max(0, s - (w - r)) / r,
            q = r - 0.006 * (1 - under)
          return [
            turn ? w / 2 - r + Math.sin(turn) * q : s - w / 2,
            turn ? r + 0.002 - Math.cos(turn) * q : 0.002 + 0.006 * (1 - under),
            (v - 0.5) * d,
          ]
        }),
      )
      return
    }
    // rolled up: `width` is its length
    const r = Math.min(h, d) / 2,
      n = p.fine ? 220 : 40,
      rounds = p.far ? 2 : 6
    p.add(
      cloth,
      board(n, 1, (u, v, under) => {
        // A spiral whose radius grows from 0.16 r to r. The under side lies 0.005 nearer the axis,
        // which gives the mat its thickness, and the axis is r above the floor, so no turn dips
        // below it.
        const a = u * rounds * 2 * Math.PI,
          q = r * (0.16 + 0.84 * u) - under * 0.005
        return [(v - 0.5) * w, r + Math.sin(a) * q, Math.cos(a) * q]
      }),
    )
  },
)
