import { choice, finish, flag, integer, kind, length } from '../kind'
import { material } from '../materials'
import { ovalTop } from './tables'
import { front, type FrontStyle } from '../shapes/cabinet'
import { hung } from '../shapes/cloth'
import { board, sheet, type Point } from '../shapes/mesh'
import { randomly } from '../shapes/noise'
import { framingOf } from '../textures/art/prints'

export const consoleTable = kind(
  'consoleTable',
  ['Console table', 'Console', 'Consola', 'Konsolentisch', 'Aparador estreito'],
  'floor',
  {
    width: length(1200, 600, 2000),
    depth: length(340, 220, 500),
    height: length(800, 650, 950),
    style: choice('slim', 'classic', 'arch', 'industrial'),
    top: finish('oak'),
    legs: finish('oak'),
  },
  ({ width: w, depth: d, height: h, style, top, legs }, p) => {
    if (style === 'arch') {
      // two half rounds carry the board
      p.block(top, [w, 0.045, d], [0, h - 0.045, 0], { r: 0.012 })
      for (const s of [-1, 1])
        p.add(legs, ovalTop(p, w * 0.24, d * 0.86, h - 0.045), [s * (w / 2 - w * 0.17), 0, 0], { grain: 'y' })
      return
    }
    p.block(top, [w, 0.028, d], [0, h - 0.028, 0], { r: 0.006 })
    if (style === 'industrial') {
      for (const x of [-1, 1]) {
        for (const z of [-1, 1])
          p.block(legs, [0.02, h - 0.028, 0.02], [x * (w / 2 - 0.02), 0, z * (d / 2 - 0.02)], { r: 0.001, grain: 'y' })
        p.block(legs, [0.02, 0.02, d - 0.06], [x * (w / 2 - 0.02), 0.14, 0], { r: 0.001 })
      }
      p.block(top, [w - 0.06, 0.02, d - 0.03], [0, 0.16, 0], { r: 0.003 })
      return
    }
    const drawers = w > 0.9 ? 2 : 1,
      each = (w - 0.12) / drawers
    p.block(legs, [w - 0.1, 0.12, d - 0.06], [0, h - 0.148, 0], { r: 0.003 })
    for (let i = 0; i < drawers; i++)
      front(p, {
        x: (i + 0.5 - drawers / 2) * each,
        y: h - 0.142,
        z: d / 2 - 0.032,
        w: each - 0.01,
        h: 0.108,
        style: 'modern',
        finish: legs,
        handle: 'knob',
        wide: true,
      })
    for (const x of [-1, 1]) {
      for (const z of [-1, 1]) {
        const at: Point = [x * (w / 2 - 0.06), 0, z * (d / 2 - 0.045)]
        if (style === 'slim') p.cylinder(legs, [0.011, 0.02, h - 0.03], at, { sides: p.fine ? 24 : 6 })
        else
          p.turned(
            legs,
            [
              [0, 0],
              [0.014, 0],
              [0.02, 0.02],
              [0.015, 0.05],
              [0.021, h * 0.4],
              [0.027, h * 0.62],
              [0.017, h * 0.66],
              [0.026, h * 0.7],
              [0.026, h - 0.03],
              [0, h - 0.03],
            ],
            at,
            { sides: p.fine ? 32 : 6 },
          )
      }
    }
    if (style === 'classic') p.block(legs, [w - 0.1, 0.022, d - 0.07], [0, 0.12, 0], { r: 0.004 })
  },
)

export const nestingTables = kind(
  'nestingTables',
  ['Nest of tables', 'Tables gigognes', 'Mesas nido', 'Satztische', 'Mesas de encaixar'],
  'floor',
  {
    width: length(820, 500, 1200),
    depth: length(560, 350, 800),
    height: length(520, 380, 650),
    style: choice('round', 'rectangular'),
    top: finish('walnut'),
    accent: finish('whiteMarble'),
    legs: finish('brass'),
  },
  ({ width: w, depth: d, height: h, style, top, accent, legs }, p) => {
    const tables: [x: number, z: number, wide: number, deep: number, high: number, face: string][] = [
      [-w * 0.16, style === 'round' ? -d * 0.04 : 0, w * 0.68, d * 0.92, h, top],
      [w * 0.23, style === 'round' ? d * 0.08 : 0, w * 0.54, d * (style === 'round' ? 0.84 : 0.78), h * 0.78, accent],
    ]
    // the low one stands between the legs of the high one
    const between = Math.atan2(d * 0.12, w * 0.39) + Math.PI / 4
    for (const [x, z, wide, deep, high, face] of tables) {
      if (style === 'round') {
        const r = Math.min(wide, deep) / 2
        p.add(face, ovalTop(p, r * 2, r * 2, 0.02), [x, high - 0.02, z])
          .ring(legs, [r * 0.82, 0.006], [x, 0, z])
          .ring(legs, [r * 0.9, 0.005], [x, high - 0.031, z])
        for (let i = 0; i < 4; i++) {
          const a = (i * Math.PI) / 2 + between
          p.tube(
            legs,
            [
              [x + Math.cos(a) * r * 0.82, 0.006, z + Math.sin(a) * r * 0.82],
              [x + Math.cos(a) * r * 0.9, high - 0.024, z + Math.sin(a) * r * 0.9],
            ],
            0.006,
          )
        }
      } else {
        p.block(face, [wide, 0.022, deep], [x, high - 0.022, z], { r: 0.005 })
        for (const s of [-1, 1]) {
          for (const q of [-1, 1])
            p.block(legs, [0.014, high - 0.022, 0.014], [x + s * (wide / 2 - 0.014), 0, z + q * (deep / 2 - 0.014)], {
              r: 0.001,
              grain: 'y',
            })
          p.block(legs, [0.014, 0.014, deep - 0.04], [x + s * (wide / 2 - 0.014), 0, z], { r: 0.001 })
        }
      }
    }
  },
)

const glass: [number, number][] = [
  [0, 0],
  [0.03, 0.001],
  [0.005, 0.006],
  [0.004, 0.07],
  [0.022, 0.09],
  [0.032, 0.125],
  [0.028, 0.165],
  [0.0265, 0.165],
  [0.03, 0.125],
  [0, 0.085],
]
const bottle: [number, number][] = [
  [0, 0],
  [0.036, 0],
  [0.037, 0.006],
  [0.037, 0.17],
  [0.03, 0.2],
  [0.014, 0.225],
  [0.0135, 0.285],
  [0, 0.286],
]

export const barCabinet = kind(
  'barCabinet',
  ['Bar cabinet', 'Meuble bar', 'Mueble bar', 'Barschrank', 'Móvel bar'],
  'floor',
  {
    width: length(900, 600, 1400),
    depth: length(430, 350, 600),
    height: length(1450, 1100, 1800),
    style: choice('slatted', 'modern', 'framed'),
    front: finish('walnut'),
    body: finish('walnut'),
    metal: finish('brass'),
    open: flag(true),
    seed: integer(1, 1, 9),
  },
  ({ width: w, depth: d, height: h, style, front: face, body, metal, open, seed }, p) => {
    const foot = 0.16,
      board = 0.022,
      waist = foot + (h - foot) * 0.42,
      z = d / 2 - 0.022,
      inner = w - board * 2,
      random = randomly(seed * 7)
    for (const s of [-1, 1])
      p.block(body, [board, h - foot, d - 0.022], [s * (w / 2 - board / 2), foot, -0.011], { r: 0.003, grain: 'y' })
    for (const y of [foot, waist - board, h - board])
      p.block(body, [inner, board, d - 0.022], [0, y, -0.011], { r: 0.002 })
    p.block(body, [inner, h - foot - board * 2, 0.01], [0, foot + board, -d / 2 + 0.006])
    for (const x of [-1, 1])
      for (const q of [-1, 1])
        p.cylinder(metal, [0.008, 0.012, foot], [x * (w / 2 - 0.06), 0, q * (d / 2 - 0.06)], { sides: p.fine ? 20 : 6 })
    for (const s of [-1, 1]) {
      front(p, {
        x: (s * w) / 4,
        y: foot,
        z,
        w: w / 2,
        h: waist - foot,
        style: style as FrontStyle,
        finish: face,
        handle: 'knob',
        metal,
        side: s < 0 ? 1 : -1,
      })
      if (!open)
        front(p, {
          x: (s * w) / 4,
          y: waist,
          z,
          w: w / 2,
          h: h - waist,
          style: style as FrontStyle,
          finish: face,
          handle: 'knob',
          metal,
          side: s < 0 ? 1 : -1,
        })
    }
    if (!open || p.far) return
    // a mirror behind the bottles, a shelf of glass for the glasses
    const room = h - waist - board,
      shelf = waist + room * 0.56
    p.block('mirror', [inner - 0.02, room - 0.02, 0.003], [0, waist + 0.01, -d / 2 + 0.013], { r: 0.001 }).block(
      'glass',
      [inner, 0.008, d * 0.6],
      [0, shelf, -d * 0.14],
      { r: 0.001 },
    )
    for (let x = -inner / 2 + 0.07; x < inner / 2 - 0.05; x += 0.085 + random() * 0.03) {
      const tall = Math.min(0.85 + random() * 0.25, (shelf - waist - 0.02) / 0.29),
        wide = 0.85 + random() * 0.25
      p.turned(
        ['#2f4a35', '#5a3220', '#c98a3c', '#d9d2c2', '#3a2a2a'][Math.floor(random() * 5)],
        bottle.map(([r, y]) => [r * wide, y * tall]),
        [x, waist, -d * 0.12 + (random() - 0.5) * 0.08],
        { sides: p.fine ? 32 : 7 },
      )
    }
    for (let x = -inner / 2 + 0.08; x < inner / 2 - 0.05; x += 0.1)
      p.turned('glass', p.fine ? glass : glass.slice(0, 7), [x, shelf + 0.008, -d * 0.12], { sides: p.fine ? 36 : 6 })
    p.light(0, h - 0.06, 0, 1.6, 0.02)
  },
)

export const dressingTable = kind(
  'dressingTable',
  ['Dressing table', 'Coiffeuse', 'Tocador', 'Schminktisch', 'Penteadeira'],
  'floor',
  {
    width: length(1000, 700, 1400),
    depth: length(430, 350, 550),
    height: length(1380, 1100, 1700),
    style: choice('round', 'arch'),
    wood: finish('oak'),
    metal: finish('brass'),
    filled: flag(true),
  },
  ({ width: w, depth: d, height: h, style, wood, metal, filled }, p) => {
    const top = 0.76,
      r = Math.min((h - top) / 2 - 0.02, w * 0.32)
    p.block(wood, [w, 0.024, d], [0, top - 0.024, 0], { r: 0.008 }).block(
      wood,
      [w - 0.06, 0.1, d - 0.05],
      [0, top - 0.124, 0],
      { r: 0.004 },
    )
    for (const s of [-1, 1])
      front(p, {
        x: s * (w / 4 - 0.016),
        y: top - 0.118,
        z: d / 2 - 0.026,
        w: w / 2 - 0.05,
        h: 0.088,
        style: 'modern',
        finish: wood,
        handle: 'knob',
        metal,
        wide: true,
      })
    for (const x of [-1, 1])
      for (const z of [-1, 1])
        p.cylinder(wood, [0.011, 0.02, top - 0.1], [x * (w / 2 - 0.07), 0, z * (d / 2 - 0.06)], {
          sides: p.fine ? 24 : 6,
          turn: [-z * 0.03, 0, x * 0.04],
        })
    const n = p.fine ? 80 : p.far ? 12 : 32,
      middle = h - r - 0.012,
      back = -d / 2 + 0.05,
      low = middle - r - (style === 'arch' ? 0 : 0)
    const edge = (u: number, k: number): Point => {
      const a = u * 2 * Math.PI,
        s = Math.sin(a)
      return [Math.cos(a) * r * k, middle + (style === 'arch' && s < 0 ? Math.max(-1, s * 3) : s) * r * k, 0]
    }
    p.add(
      metal,
      sheet(
        n,
        3,
        (u, v) => {
          const i = Math.round(v * 3),
            [x, y] = edge(u, i < 2 ? 1.015 : 0.975)
          return [x, y, back + [-0.008, 0.01, 0.01, 0.004][i]]
        },
        true,
      ),
    )
    p.add(
      'mirror',
      sheet(n, 1, (u, v) => {
        const [x, y] = v ? edge(u, 0.98) : [0, middle]
        return [x, y, back + 0.006]
      }),
    )
    p.add(
      wood,
      sheet(
        n,
        1,
        (u, v) => {
          const [x, y] = v ? edge(u, 1.01) : [0, middle]
          return [x, y, back - 0.007]
        },
        true,
      ),
    )
    for (const s of [-1, 1])
      p.tube(
        metal,
        [
          [s * r * 0.5, top, back - 0.015],
          [s * r * 0.5, Math.max(top + 0.03, low + r * 0.3), back - 0.015],
        ],
        0.007,
      )
    if (!filled || p.far) return
    // flacons, a jar, a small tray
    p.cylinder('brass', [0.1, 0.1, 0.006], [w * 0.3, top, d * 0.06], { sides: p.fine ? 64 : 16 })
    for (const [x, z, tall, color] of [
      [0.26, 0.02, 0.11, 'glass'],
      [0.34, 0.1, 0.075, '#d9b7a2'],
      [0.31, -0.04, 0.09, '#c9a26b'],
    ] as const)
      p.block(color, [0.045, tall * 0.72, 0.03], [w * x, top + 0.006, d * z], { r: 0.006 }).cylinder(
        'brass',
        [0.01, 0.01, tall * 0.24],
        [w * x, top + 0.006 + tall * 0.72, d * z],
        { sides: p.fine ? 20 : 6 },
      )
    p.turned(
      'clay #efe6d7',
      [
        [0, 0],
        [0.04, 0],
        [0.046, 0.03],
        [0.04, 0.055],
        [0.012, 0.06],
        [0.008, 0.074],
        [0, 0.076],
      ],
      [-w * 0.32, top, d * 0.02],
      { curved: true },
    )
  },
)

export const gallery = kind(
  'gallery',
  ['Gallery of frames', 'Mur de cadres', 'Composición de cuadros', 'Bilderwand', 'Parede de quadros'],
  'wall',
  {
    width: length(1700, 700, 3500),
    depth: length(25, 15, 60),
    height: length(1150, 500, 2200),
    frame: finish('oak'),
    accent: finish('blackMetal'),
    seed: integer(1, 1, 9),
  },
  ({ width: w, depth: d, height: h, frame, accent, seed }, p) => {
    // boxes of a wall that was planned on paper: shares of its width and height
    const plans: [x: number, y: number, w: number, h: number][][] = [
      [
        [0, 0.38, 0.3, 0.62],
        [0.33, 0.5, 0.2, 0.36],
        [0.33, 0, 0.34, 0.46],
        [0, 0, 0.3, 0.34],
        [0.56, 0.5, 0.22, 0.5],
        [0.81, 0.3, 0.19, 0.42],
        [0.7, 0, 0.3, 0.26],
      ],
      [
        [0, 0, 0.24, 0.48],
        [0, 0.52, 0.24, 0.48],
        [0.27, 0, 0.46, 1],
        [0.76, 0.52, 0.24, 0.48],
        [0.76, 0, 0.24, 0.48],
      ],
      [
        [0, 0.2, 0.2, 0.5],
        [0.23, 0.46, 0.26, 0.54],
        [0.23, 0.06, 0.26, 0.36],
        [0.52, 0.3, 0.22, 0.56],
        [0.52, 0, 0.22, 0.26],
        [0.77, 0.42, 0.23, 0.44],
        [0.77, 0.1, 0.23, 0.28],
      ],
    ]
    const prints = [
      'artBranch',
      'artPebbles',
      'artDunes',
      'artLines',
      'artFern',
      'artStrokes',
      'artOlive',
      'artCutout',
      'artArchway',
      'artPoppies',
      'artCoast',
    ]
    plans[(seed - 1) % plans.length].forEach(([x, y, fw, fh], i) => {
      const [bw, bh, f] = [w * fw, h * fh, 0.014],
        left = -w / 2 + w * x + bw / 2,
        low = h * y,
        edge = (i + seed) % 3 === 1 ? accent : frame,
        mat = Math.min(bw, bh) * 0.14,
        back = -d / 2
      for (const s of [-1, 1]) p.block(edge, [f, bh, d], [left + (s * (bw - f)) / 2, low, 0], { r: 0.002, grain: 'y' })
      for (const at of [low, low + bh - f]) p.block(edge, [bw - f * 2, f, d], [left, at, 0], { r: 0.002 })
      p.block('paper', [bw - f * 2, bh - f * 2, 0.003], [left, low + f, back + d * 0.5], { r: 0.0005 })
      const [aw, ah] = [bw - f * 2 - mat * 2, bh - f * 2 - mat * 2],
        art = prints[(i * 3 + seed * 2) % prints.length],
        own = framingOf(art).format ?? aw / ah,
        u = Math.min(1, aw / ah / own) * 0.498,
        v = Math.min(1, own / (aw / ah)) * 0.498
      p.add(
        art,
        {
          ...sheet(1, 1, (a, b) => [(a - 0.5) * aw, (0.5 - b) * ah, 0]),
          uvs: [0.5 - u, 0.5 + v, 0.5 + u, 0.5 + v, 0.5 - u, 0.5 - v, 0.5 + u, 0.5 - v],
        },
        [left, low + bh / 2, back + d * 0.5 + 0.0022],
      )
    })
  },
)

export const garland = kind(
  'garland',
  ['Garland', 'Guirlande', 'Guirnalda', 'Girlande', 'Guirlanda'],
  'wall',
  {
    width: length(2000, 600, 6000),
    depth: length(60, 20, 150),
    height: length(420, 200, 900),
    style: choice('modern', 'round'),
    cloth: finish('linen #d9a27f'),
    accent: finish('linen #8fa39b'),
    'light-switch': flag(true),
  },
  ({ width: w, depth: d, height: h, style, cloth, accent, 'light-switch': shines }, p) => {
    const sag = h * (style === 'modern' ? 0.45 : 0.75),
      at = (t: number): Point => [(t - 0.5) * w, h - 0.01 - sag * (1 - (t * 2 - 1) ** 2), 0]
    p.tube(
      '#efe6d6',
      Array.from({ length: 9 }, (_, i) => at(i / 8)),
      0.0025,
      [0, 0, 0],
      { sides: 5 },
    )
    const n = Math.max(3, Math.round(w / (style === 'modern' ? 0.17 : 0.24)))
    for (let i = 0; i < n; i++) {
      const t = (i + 0.5) / n,
        [x, y] = at(t),
        color = [cloth, 'linen #efe3cc', accent, 'linen #d0a04c'][i % 4]
      if (style === 'round') {
        p.turned(
          { ...lamp, key: `garland ${shines}`, glow: shines ? 1.6 : 0 },
          [
            [0, 0],
            [0.016, 0.008],
            [0.022, 0.026],
            [0.012, 0.048],
            [0, 0.05],
          ],
          [x, y - 0.055, 0],
          { curved: true, sides: p.fine ? 24 : p.far ? 4 : 7 },
        )
        if (shines && i % 3 === 1) p.light(x, y - 0.07, 0.01, 1, 0.02)
        continue
      }
      const wide = Math.min(0.14, (w / n) * 0.82),
        high = h - sag - 0.02
      p.add(
        color,
        board(p.fine ? 8 : 1, p.fine ? 8 : 1, (u, v, side) => [
          (u - 0.5) * wide * (1 - v * 0.999),
          -v * high,
          Math.sin(u * 5 + i) * 0.006 * v - side * 0.001,
        ]),
        [x, y, d * 0.1],
        { turn: [0, 0, (t - 0.5) * 0.5 * (sag / h)] },
      )
    }
  },
)
const lamp = material('opal')

export const dryingRack = kind(
  'dryingRack',
  ['Drying rack', 'Séchoir à linge', 'Tendedero', 'Wäscheständer', 'Varal de chão'],
  'floor',
  {
    width: length(1350, 700, 1900),
    depth: length(560, 400, 700),
    height: length(1000, 700, 1300),
    metal: finish('whiteMetal'),
    cloth: finish('linen #efe6d6'),
    accent: finish('linen #8fa39b'),
    filled: flag(true),
  },
  ({ width: w, depth: d, height: h, metal, cloth, accent, filled }, p) => {
    const y = h - 0.02,
      x = w / 2 - 0.25
    for (const s of [-1, 1]) {
      p.tube(
        metal,
        [
          [s * x, 0.01, -d / 2 + 0.02],
          [s * x, y, d / 2 - 0.04],
        ],
        0.009,
      ).tube(
        metal,
        [
          [s * x, 0.01, d / 2 - 0.02],
          [s * x, y, -d / 2 + 0.04],
        ],
        0.009,
      )
      p.tube(
        metal,
        [
          [(s * w) / 2, y, -d / 2 + 0.02],
          [(s * w) / 2, y, d / 2 - 0.02],
        ],
        0.007,
      )
    }
    const rails = p.far ? 3 : 8,
      rail = (i: number) => -d / 2 + 0.03 + ((d - 0.06) * i) / (rails - 1)
    for (let i = 0; i < rails; i++)
      p.tube(
        metal,
        [
          [-w / 2, y, rail(i)],
          [w / 2, y, rail(i)],
        ],
        i % (rails - 1) ? 0.003 : 0.006,
      )
    if (!filled || p.far) return
    for (const [i, from, wide, long, color] of [
      [1, -0.42, 0.36, 0.5, cloth],
      [3, -0.05, 0.3, 0.62, accent],
      [5, 0.1, 0.3, 0.42, cloth],
      [6, -0.4, 0.42, 0.55, 'knit #d9b7a2'],
    ] as const) {
      p.add(color, hung(p.detail, w * wide, long, long * 0.75, { r: 0.006, seed: i }), [
        w * (from + wide / 2),
        y,
        rail(i),
      ])
    }
  },
)

export const ironingBoard = kind(
  'ironingBoard',
  ['Ironing board', 'Table à repasser', 'Tabla de planchar', 'Bügelbrett', 'Tábua de passar'],
  'floor',
  {
    width: length(1350, 1000, 1600),
    depth: length(400, 300, 500),
    height: length(1000, 750, 1150),
    cloth: finish('linen #b9c4bb'),
    metal: finish('whiteMetal'),
    filled: flag(true),
  },
  ({ width: w, depth: d, height: h, cloth, metal, filled }, p) => {
    const top = h - (filled ? 0.14 : 0),
      n = p.fine ? 72 : p.far ? 10 : 24,
      rows: [number, number][] = [
        [0, 0],
        [0.97, 0],
        [1, 0.012],
        [0.97, 0.028],
        [0, 0.03],
      ]
    // blunt at one end, pointed at the other
    p.add(
      cloth,
      sheet(n, 4, (u, v) => {
        const [k, y] = rows[Math.round(v * 4)],
          a = u * 2 * Math.PI,
          c = Math.cos(a),
          s = Math.sin(a),
          x = Math.sign(c) * Math.abs(c) ** 0.5
        return [
          (x * w * k) / 2,
          top - 0.03 + y,
          (Math.sign(s) * Math.abs(s) ** 0.6 * d * k * (1 - 0.55 * Math.max(0, x - 0.1) ** 1.6)) / 2,
        ]
      }),
    )
    for (const s of [-1, 1])
      p.tube(
        metal,
        [
          [s * w * 0.3, 0.012, s * 0.03],
          [-s * w * 0.28, top - 0.035, s * 0.03],
        ],
        0.011,
      ).tube(
        metal,
        [
          [s * w * 0.3, 0.012, -d / 2 + 0.03],
          [s * w * 0.3, 0.012, d / 2 - 0.03],
        ],
        0.011,
      )
    if (!filled || p.far) return
    // the iron stands on its heel
    p.add(
      'steel',
      sheet(
        p.fine ? 40 : 10,
        3,
        (u, v) => {
          const a = u * 2 * Math.PI,
            k = [0, 1, 1, 0][Math.round(v * 3)]
          return [
            Math.sign(Math.cos(a)) * Math.abs(Math.cos(a)) ** 0.7 * 0.055 * k * (1 - (0.35 * (1 + Math.sin(a))) / 2),
            0.065 + Math.sin(a) * 0.065 * k,
            [0, 0, 0.012, 0.012][Math.round(v * 3)],
          ]
        },
        true,
      ),
      [-w * 0.36, top, 0],
      { turn: [0, Math.PI / 2, 0] },
    )
    p.cushion('#5f7f78', [0.05, 0.11, 0.075], [-w * 0.36 - 0.035, top, 0], { r: 0.022, crown: 0, crease: 0 }).tube(
      '#2f2e2c',
      [
        [-w * 0.36 - 0.055, top + 0.02, 0],
        [-w * 0.36 - 0.095, top + 0.05, 0],
        [-w * 0.36 - 0.055, top + 0.1, 0],
      ],
      0.01,
    )
  },
)
