/*
 * Builds small objects for tables, shelves and floors, from cups, trays and books to lanterns and
 * vases. Each draw function receives the chosen sizes and adds parts to p, mostly as turned
 * profiles: lists of radius and height that run up the outside and, for open vessels, over the rim
 * and down the inside. mug, tumbler and carafe are shared helpers with fixed proportions and a
 * scale; the tray uses all three. Kinds with several plants or jars vary them through a seed. As
 * elsewhere, p.far stops early, so the main body has to be added before that check and the
 * trimmings after it.
 */
import type { Piece } from '../Piece'
import { choice, finish, flag, integer, kind, length } from '../kind'
import { pillow } from '../shapes/cloth'
import { sheet, type Point } from '../shapes/mesh'
import { randomly } from '../shapes/noise'
import { aimed, growth, leafShape, rosette } from '../shapes/plants'
import { ovalPad, vase } from '../shapes/props'

/** Small things that somebody has just put down. */

const flat = { turn: [Math.PI / 2, 0, 0] as Point }

function mug(p: Piece, [x, y, z]: Point, finish: string, { scale = 1, turn = 0.6, saucer = false } = {}) {
  // With a saucer the cup is lifted by 0.012; the liquid and the handle add the same low, so all
  // three move together.
  const low = saucer ? 0.012 * scale : 0
  if (saucer)
    p.turned(
      finish,
      [
        [0, 0],
        [0.03, 0],
        [0.055, 0.006],
        [0.074, 0.016],
        [0.073, 0.018],
        [0.03, 0.007],
        [0, 0.007],
      ].map(([r, h]) => [r * scale, h * scale]),
      [x, y, z],
      { curved: true },
    )
  // Both profiles go up the outside, over the rim and down to 0.008 at the centre, which leaves a
  // hollow with a real bottom. The saucer form is the lower, wider cup.
  const form: [number, number][] = saucer
    ? [
        [0, 0],
        [0.024, 0],
        [0.036, 0.02],
        [0.042, 0.056],
        [0.039, 0.056],
        [0.033, 0.022],
        [0, 0.008],
      ]
    : [
        [0, 0],
        [0.034, 0],
        [0.04, 0.008],
        [0.041, 0.09],
        [0.038, 0.09],
        [0.036, 0.01],
        [0, 0.008],
      ]
  p.turned(
    finish,
    form.map(([r, h]) => [r * scale, h * scale]),
    [x, y + low, z],
  )
  if (p.far) return
  // The level is chosen so that the disc of radius 0.037 just fits: the inner wall is at 0.0374 at
  // height 0.047 in the low cup and at 0.0377 at height 0.078 in the tall one. Altering a profile
  // means checking this again.
  const top = (saucer ? 0.047 : 0.078) * scale
  p.cylinder('#3a2418', [0.037 * scale, 0.037 * scale, 0.0005], [x, y + low + top, z])
  // Gives a point out from the cup's axis in the direction turn and up from its foot, both scaled,
  // so the handle can be written as if it lay in one plane.
  const at = (out: number, up: number): Point => [
    x + Math.cos(turn) * out * scale,
    y + low + up * scale,
    z - Math.sin(turn) * out * scale,
  ]
  p.tube(
    finish,
    saucer
      ? [at(0.036, 0.045), at(0.06, 0.04), at(0.055, 0.022), at(0.034, 0.018)]
      : [at(0.04, 0.075), at(0.068, 0.066), at(0.066, 0.03), at(0.04, 0.02)],
    0.0042 * scale,
  )
}
const tumbler = (p: Piece, at: Point, scale = 1) =>
  p.turned(
    'glass',
    [
      [0, 0],
      [0.028, 0],
      [0.034, 0.1],
      [0.0325, 0.1],
      [0.027, 0.006],
      [0, 0.006],
    ].map(([r, h]) => [r * scale, h * scale]),
    at,
  )
function carafe(p: Piece, at: Point, scale = 1) {
  const size = (line: [number, number][]) => line.map(([r, h]): [number, number] => [r * scale, h * scale])
  // Below fine detail the last two points, the inside of the lip, are dropped and the glass
  // becomes a single skin. The unscaled height is 0.235; the tray divides by that number, so the
  // two belong together.
  p.turned(
    'glass',
    size([
      [0, 0],
      [0.045, 0],
      [0.056, 0.03],
      [0.052, 0.1],
      [0.026, 0.17],
      [0.024, 0.2],
      [0.034, 0.235],
      [0.032, 0.235],
      [0.022, 0.2],
    ]).slice(0, p.fine ? 9 : 7),
    at,
    { curved: true },
  )
}

export const cup = kind(
  'cup',
  ['Cup', 'Tasse', 'Taza', 'Tasse', 'Xícara'],
  'top',
  {
    width: length(150, 70, 250),
    depth: length(150, 70, 250),
    height: length(75, 50, 150),
    style: choice('classic', 'modern'),
    ceramic: finish('clay #efe6d7'),
  },
  ({ width: w, depth: d, height: h, style, ceramic }, p) => {
    mug(p, [0, 0, 0], ceramic, { saucer: style === 'classic' })
    // The mug has fixed measures, so the chosen size has its effect only here, after the parts are
    // added.
    p.fit(w, h, d)
  },
)

export const tray = kind(
  'tray',
  ['Tray', 'Plateau', 'Bandeja', 'Tablett', 'Bandeja'],
  'top',
  {
    width: length(420, 250, 700),
    depth: length(300, 200, 500),
    height: length(250, 25, 400),
    style: choice('rectangular', 'round'),
    wood: finish('oak'),
    ceramic: finish('clay #efe6d7'),
    filled: flag(true),
  },
  ({ width: w, depth: d, height: h, style, wood, ceramic, filled }, p) => {
    const rim = 0.026
    if (style === 'round') {
      const r = Math.min(w, d) / 2
      p.turned(wood, [
        [0, 0],
        [r, 0],
        [r, rim],
        [r - 0.008, rim],
        [r - 0.01, 0.009],
        [0, 0.009],
      ])
    } else {
      p.block(wood, [w - 0.01, 0.01, d - 0.01], [0, 0, 0], { r: 0.002 })
      for (const s of [-1, 1])
        p.block(wood, [0.011, rim, d], [s * (w / 2 - 0.0055), 0, 0], { r: 0.003 }).block(
          wood,
          [w, rim, 0.011],
          [0, 0, s * (d / 2 - 0.0055)],
          { r: 0.003 },
        )
    }
    if (!filled) return
    // low is the upper side of the tray's floor, 0.009 in the round one and 0.01 in the other;
    // everything on the tray stands on it. The offsets follow the smaller side when round, so the
    // things stay inside the circle.
    const [x, z, low] =
      style === 'round' ? [Math.min(w, d) * 0.2, Math.min(w, d) * 0.17, 0.009] : [w * 0.26, d * 0.2, 0.01]
    // h sets only the carafe, whose top ends at h: with h = 0.25 and low = 0.01 the scale is 0.24
    // / 0.235 = 1.02. Its girth grows with it. The rim stays at 0.026, so an empty tray ignores h.
    carafe(p, [-x, low, -z * 0.5], (h - low) / 0.235)
    if (p.far) return
    tumbler(p, [x * 0.25, low, -z], 0.95)
    tumbler(p, [x * 0.75, low, -z * 0.2], 0.95)
    mug(p, [x * 0.55, low, z], ceramic, { saucer: true, scale: 0.9 })
  },
)

export const openBook = kind(
  'openBook',
  ['Open book', 'Livre ouvert', 'Libro abierto', 'Aufgeschlagenes Buch', 'Livro aberto'],
  'top',
  {
    width: length(380, 250, 500),
    depth: length(260, 180, 350),
    height: length(35, 20, 60),
    accent: finish('#8c4b32'),
    filled: flag(true),
  },
  ({ width: w, depth: d, height: h, accent, filled }, p) => {
    const page = w / 2
    p.block(accent, [w, 0.003, d], [0, 0, 0], { r: 0.001 })
    // An even n puts a column of points at the spine, u = 0, where the paper drops to 0.006; the 3
    // used from afar skips it and gives one low hump. In the curve below, the crest lies near u =
    // 0.3 at h - 0.002, and the cap at 1 keeps the sine from going negative, whose fractional
    // power would be NaN.
    const n = p.far ? 3 : p.fine ? 30 : 8
    // the paper rises from the edges and dips into the spine
    const up = (u: number) => 0.006 + (h - 0.008) * Math.sin(Math.PI * Math.min(1, Math.abs(u) ** 0.55 * 0.97)) ** 0.7
    p.add(
      'paper',
      sheet(n, 1, (a, b) => {
        const u = (a - 0.5) * 2
        return [u * (page - 0.006), up(u), (b - 0.5) * (d - 0.01)]
      }),
    )
    // Walls close the block of pages from the paper's edge down to 0.003, the upper side of the
    // cover. They use the same up and n as the pages, so the edges match. Opposite walls pass
    // opposite flags to sheet, as they are mirror images.
    for (const s of [-1, 1])
      p.add(
        'paper',
        sheet(
          n,
          1,
          (a, b) => {
            const u = (a - 0.5) * 2
            return [u * (page - 0.006), b ? 0.003 : up(u), s * (d / 2 - 0.005)]
          },
          s < 0,
        ),
      ).add(
        'paper',
        sheet(1, 1, (a, b) => [s * (page - 0.006), b ? 0.003 : up(1), (a - 0.5) * (d - 0.01)], s > 0),
      )
    if (p.far) return
    // lines of print
    if (p.fine)
      for (const s of [-1, 1])
        for (let i = 0; i < 15; i++)
          p.add(
            '#8b857b',
            sheet(
              8,
              1,
              (a, b) => {
                // Each line starts 0.18 of a page from the spine, and each fifth is shorter, like
                // the end of a paragraph. Eight pieces per line let it follow the curve of the
                // paper, 0.0005 above it so that it is not swallowed.
                const u = s * (0.18 + a * (i % 5 === 4 ? 0.38 : 0.64))
                return [u * page, up(u) + 0.0005, (i / 15 - 0.44) * d * 0.84 + b * 0.0035]
              },
              s < 0,
            ),
          )
    if (!filled) return
    // At w = 0.38 the rings lie at -0.1 and -0.045 with a radius of 0.022; the two tubes below
    // start at -0.122 and -0.024, at their outer edges. Moving a ring means moving its tube.
    const eye = (x: number): Point => [x, h * 0.85, d * 0.16]
    for (const x of [-0.1, -0.045]) p.ring('#3a2c22', [0.022, 0.0018], eye(x * (w / 0.38)), { turn: [0.12, 0, 0] })
    p.tube(
      '#3a2c22',
      [
        [-0.122 * (w / 0.38), h * 0.9, d * 0.16],
        [-0.15, h * 0.8, d * 0.02],
        [-0.14, h * 0.7, -d * 0.2],
      ],
      0.0016,
    ).tube(
      '#3a2c22',
      [
        [-0.024 * (w / 0.38), h * 0.9, d * 0.16],
        [-0.01, h * 0.72, 0],
        [-0.02, h * 0.7, -d * 0.22],
      ],
      0.0016,
    )
  },
)

export const foldedThrow = kind(
  'foldedThrow',
  ['Folded throw', 'Plaid plié', 'Manta doblada', 'Gefaltete Decke', 'Manta dobrada'],
  'top',
  {
    width: length(480, 250, 900),
    depth: length(360, 200, 600),
    height: length(110, 50, 250),
    cloth: finish('knit #d9c7a9'),
  },
  ({ width: w, depth: d, height: h, cloth }, p) => {
    // Layers are about 0.04 thick and never fewer than two: h = 0.11 gives 3 of 0.037. Each is
    // made 0.006 thicker than its step so that neighbours press into each other, and odd ones are
    // slightly smaller, shifted and turned the other way, which keeps the stack from looking like
    // one block.
    const n = Math.max(2, Math.round(h / 0.04)),
      each = h / n
    for (let i = 0; i < n; i++)
      p.cushion(
        cloth,
        [w - (i % 2) * 0.014, each + 0.006, d - (i % 2) * 0.012],
        [(i % 2 ? 1 : -1) * 0.003, i * each, i % 2 ? -0.006 : 0.004],
        { r: each * 0.5, crown: 0.009, crease: 0.006, seed: i + 2, turn: [0, i % 2 ? 0.012 : -0.01, 0] },
      )
    if (!p.fine) return
    // fringe at the end that lies open
    for (let x = -w / 2 + 0.02; x < w / 2 - 0.01; x += 0.014)
      p.tube(
        cloth,
        [
          [x, each * 0.7, d / 2 - 0.01],
          [x + 0.003, each * 0.4, d / 2 + 0.012],
          [x - 0.002, 0.006, d / 2 + 0.02],
        ],
        0.0022,
        [0, 0, 0],
        { sides: 4, steps: 2 },
      )
  },
)

export const looseCushion = kind(
  'looseCushion',
  ['Cushion', 'Coussin', 'Cojín', 'Kissen', 'Almofada'],
  'top',
  {
    width: length(480, 300, 900),
    depth: length(480, 250, 900),
    height: length(170, 80, 300),
    style: choice('soft', 'round'),
    cloth: finish('linen #b0653f'),
    seed: integer(1, 1, 20),
  },
  ({ width: w, depth: d, height: h, style, cloth, seed }, p) => {
    // The pillow takes d as its second measure. The turn of -π/2 about x sends its own up
    // direction to the back, so it is placed at the front edge, d / 2, and reaches back from
    // there; h / 2 lifts its middle plane off the ground.
    if (style === 'soft')
      p.add(cloth, pillow(p.detail, w, d, h, { seed }), [0, h / 2, d / 2], { turn: [-Math.PI / 2, 0, 0] })
    else {
      p.add(cloth, ovalPad(p.detail, w, d, h * 0.86, h * 0.13))
      if (!p.far) p.cylinder(cloth, [0.018, 0.012, 0.008], [0, h * 0.985, 0])
    }
  },
)

export const herbs = kind(
  'herbs',
  ['Kitchen herbs', 'Herbes aromatiques', 'Hierbas aromáticas', 'Küchenkräuter', 'Ervas aromáticas'],
  'top',
  {
    width: length(420, 200, 700),
    depth: length(160, 100, 300),
    height: length(260, 120, 400),
    pot: finish('clay #b9694a'),
    wood: finish('oak'),
    seed: integer(1, 1, 9),
  },
  ({ width: w, depth: d, height: h, pot, wood, seed }, p) => {
    p.block(wood, [w, 0.014, d], [0, 0, 0], { r: 0.004 })
    // One pot per 0.14 of width, and at least one: w = 0.42 gives 3. The radius is limited by the
    // depth and by half a pot's share of the width less 0.006, so neighbours keep a gap of at
    // least 0.012.
    const n = Math.max(1, Math.round(w / 0.14)),
      r = Math.min(d * 0.4, w / n / 2 - 0.006),
      ph = h * 0.4
    for (let i = 0; i < n; i++) {
      const x = -w / 2 + (w / n) * (i + 0.5),
        up: Point = [x, 0.014 + ph * 0.9, 0],
        tall = h - ph - 0.02
      p.turned(
        pot,
        [
          [0, 0],
          [r * 0.7, 0],
          [r * 0.92, ph * 0.76],
          [r, ph * 0.78],
          [r, ph],
          [r * 0.88, ph],
          [r * 0.86, ph * 0.8],
          [0, ph * 0.82],
        ],
        [x, 0.014, 0],
        { sides: p.fine ? 40 : p.far ? 6 : 12 },
      )
      // The remainder picks one of three plants, so any three neighbours differ and the seed only
      // shifts the order: seed 1 gives fine-leaved, grassy, broad-leaved from the left.
      if ((i + seed) % 3 === 2)
        p.add(
          'leaf #7d9a5a',
          rosette(p.detail, { count: 40, length: tall * 0.62, width: 0.004, rise: 1.7, seed: seed + i }),
          up,
        )
      else {
        const thin = (i + seed) % 3 === 1,
          plant = growth(p.detail, {
            height: tall,
            spread: r * 1.1,
            branches: thin ? 16 : 12,
            leaves: thin ? 16 : 7,
            stem: 0.002,
            from: 0.08,
            seed: seed + i * 3,
            leaf: thin ? { length: 0.018, width: 0.0035 } : { length: 0.042, width: 0.03, droop: 0.45 },
          })
        p.add('leaf #6f8a4c', plant.wood, up).add(thin ? 'leaf #6f8872' : 'leaf #6f9a48', plant.leaves, up)
      }
    }
  },
)

export const breadBoard = kind(
  'breadBoard',
  ['Bread board', 'Planche à pain', 'Tabla de pan', 'Brotzeitbrett', 'Tábua de pães'],
  'top',
  {
    width: length(460, 300, 600),
    depth: length(260, 180, 400),
    height: length(130, 80, 180),
    wood: finish('walnut'),
  },
  ({ width: w, depth: d, height: h, wood }, p) => {
    p.block(wood, [w, 0.02, d], [0, 0, 0], { r: 0.007 })
    const long = w * 0.56,
      n = p.fine ? 48 : p.far ? 6 : 14,
      m = p.fine ? 40 : p.far ? 3 : 8
    // a loaf, cut open at one end, with slashes in its crust
    p.add(
      'clay #b5793f',
      sheet(n, m, (u, v) => {
        // a goes round the loaf and t along it from -1 to 1. full falls to 0 at both ends and
        // closes the crust there. Slashes appear only where sin(a) is above 0.5, on the upper
        // side, and take away at most 4.5 per cent. The cross-section rests on the board at 0.02
        // and rises over 0.92 of the remaining height, to 0.121 for h = 0.13.
        const a = u * 2 * Math.PI,
          t = (v - 0.5) * 2,
          full = (1 - Math.abs(t) ** 3.2) ** 0.5,
          cut = p.fine ? 0.045 * Math.max(0, Math.sin(a) - 0.5) * Math.max(0, Math.sin(t * 11 + Math.cos(a) * 1.6)) : 0
        return [
          t * long * 0.5,
          0.02 + (h - 0.02) * 0.46 * (1 + Math.sin(a) * full * (1 - cut * 2)),
          Math.cos(a) * d * 0.23 * full,
        ]
      }),
      [-w * 0.1, 0, -d * 0.1],
      { turn: [0, 0.12, 0] },
    )
    if (p.far) return
    for (const [x, z, q] of [
      [0.33, 0.1, 0],
      [0.26, 0.3, 2],
      [0.38, -0.16, 4],
    ])
      p.turned(
        '#e0b63f',
        [
          [0, 0],
          [0.012, 0.004],
          [0.027, 0.022],
          [0.029, 0.04],
          [0.018, 0.064],
          [0.006, 0.072],
          [0, 0.075],
        ],
        [w * x, 0.046, d * z],
        { curved: true, turn: [1.45, q, 0], sides: p.fine ? 32 : 8 },
      )
    // Blade and handle are separate blocks with the same turn, and their centres are offset to
    // suit it: at the default size the handle is 0.12 further right and 0.009 further back, a
    // slope close to 0.08. Change the turn and the offsets together.
    p.block('steel', [w * 0.34, 0.002, 0.026], [-w * 0.2, 0.021, d * 0.37], { r: 0.0009, turn: [0, 0.08, 0] }).block(
      'blackWood',
      [w * 0.2, 0.016, 0.022],
      [w * 0.06, 0.02, d * 0.335],
      { r: 0.006, turn: [0, 0.08, 0] },
    )
  },
)

export const bathSet = kind(
  'bathSet',
  ['Washbasin set', 'Accessoires de lavabo', 'Accesorios de lavabo', 'Waschtisch-Set', 'Kit de banheiro'],
  'top',
  {
    width: length(260, 150, 400),
    depth: length(120, 90, 250),
    height: length(190, 120, 260),
    ceramic: finish('clay #d9ccb8'),
    metal: finish('brass'),
    wood: finish('travertine'),
  },
  ({ width: w, depth: d, height: h, ceramic, metal, wood }, p) => {
    p.block(wood, [w, 0.012, d], [0, 0, 0], { r: 0.004 })
    // The radius takes the smaller of two limits, 0.0408 from the depth and 0.039 from the width
    // at the default size. The bottle fills 0.68 of h and leaves the rest for the pump, whose tube
    // is measured down from h.
    const r = Math.min(d * 0.34, w * 0.15),
      tall = h * 0.68,
      x = -w * 0.28
    p.turned(
      ceramic,
      [
        [0, 0],
        [r * 0.96, 0],
        [r, 0.006],
        [r, tall * 0.86],
        [r * 0.9, tall * 0.95],
        [r * 0.4, tall],
        [0, tall],
      ],
      [x, 0.012, 0],
    )
    p.cylinder(metal, [r * 0.36, r * 0.36, 0.014], [x, 0.012 + tall, 0]).tube(
      metal,
      [
        [x, 0.02 + tall, 0],
        [x, h - 0.006, 0],
        [x + 0.012, h - 0.005, 0.02],
        [x + 0.02, h - 0.018, 0.042],
      ],
      0.0042,
    )
    if (p.far) return
    p.turned(
      ceramic,
      [
        [0, 0],
        [r * 0.85, 0],
        [r * 0.9, 0.005],
        [r * 0.94, h * 0.5],
        [r * 0.84, h * 0.5],
        [r * 0.8, 0.01],
        [0, 0.01],
      ],
      [w * 0.06, 0.012, 0],
    )
    // The two brushes cross: s moves the foot to one side and the head to the other, while the z
    // offsets keep them about 0.011 apart where they pass, more than their thickness of 0.0072. as
    // const keeps s a number and color a string; a plain array would mix the two types.
    for (const [s, color] of [
      [-1, '#8fa39b'],
      [1, '#d9a27f'],
    ] as const)
      p.tube(
        color,
        [
          [w * 0.06 - s * 0.012, 0.03, 0.004 * s],
          [w * 0.06 + s * 0.02, h * 0.86, 0.008 * s],
        ],
        0.0036,
      ).block('#f4f1ea', [0.009, 0.022, 0.012], [w * 0.06 + s * 0.019, h * 0.84, 0.013 * s], { r: 0.002 })
    p.block('#e9dcc4', [0.055, 0.022, 0.038], [w * 0.34, 0.012, 0.004], { r: 0.009, turn: [0, 0.3, 0] })
  },
)

export const jars = kind(
  'jars',
  ['Storage jars', 'Bocaux', 'Tarros', 'Vorratsgläser', 'Frascos'],
  'top',
  {
    width: length(560, 120, 1500),
    depth: length(120, 80, 200),
    height: length(220, 100, 350),
    wood: finish('oak'),
    seed: integer(1, 1, 9),
  },
  ({ width: w, depth: d, height: h, wood, seed }, p) => {
    const random = randomly(seed * 3),
      r = d / 2 - 0.004,
      n = Math.max(1, Math.floor(w / (d + 0.01)))
    for (let i = 0; i < n; i++) {
      // Draws come in a fixed order: height, filling, girth, then colour further down. All four
      // are made before p.far is asked, so skipping the glass does not shift the numbers for the
      // next jar. A new draw placed in between would change the existing sets.
      const x = -w / 2 + (w / n) * (i + 0.5),
        tall = h * [1, 0.78, 0.9, 0.62][Math.floor(random() * 4)],
        full = 0.45 + random() * 0.4,
        q = r * (0.9 + random() * 0.1)
      p.cylinder(
        ['#d9b77a', '#8a5a3a', '#efe4cf', '#b0653f', '#6f7550', '#3d2c22'][Math.floor(random() * 6)],
        [q * 0.93, q * 0.93, (tall - 0.03) * full],
        [x, 0.004, 0],
      )
      if (!p.far)
        p.turned(
          'glass',
          [
            [0, 0],
            [q * 0.97, 0],
            [q, 0.006],
            [q, tall - 0.045],
            [q * 0.85, tall - 0.026],
          ],
          [x, 0, 0],
        )
      // The glass is left open at tall - 0.026. The lid begins 0.002 below that and is slightly
      // wider than the neck, so it covers the opening.
      p.cylinder(wood, [q * 0.86, q * 0.88, 0.026], [x, tall - 0.028, 0])
    }
  },
)

export const lantern = kind(
  'lantern',
  ['Lantern', 'Lanterne', 'Farol', 'Laterne', 'Lanterna'],
  'floor',
  {
    width: length(220, 120, 450),
    depth: length(220, 120, 450),
    height: length(420, 200, 800),
    style: choice('classic', 'natural'),
    metal: finish('blackMetal'),
    'light-switch': flag(true),
  },
  ({ width: w, depth: d, height: h, style, metal, 'light-switch': burns }, p) => {
    const body = h * 0.72,
      r = Math.min(w, d) / 2
    if (style === 'natural') {
      // The basket's profile goes up the outside, in to the rim and down the inside to a floor
      // near 0.008, so the wall has thickness and the candle can be seen from above.
      p.turned(
        'wicker #c79f6c',
        [
          [r * 0.7, 0],
          [r * 0.96, body * 0.25],
          [r, body * 0.55],
          [r * 0.72, body],
          [r * 0.66, body],
          [r * 0.94, body * 0.55],
          [r * 0.9, body * 0.25],
          [0, 0.008],
        ],
        [0, 0, 0],
        { curved: true },
      )
      p.tube(
        'oak',
        [
          [-r * 0.7, body * 0.95, 0],
          [-r * 0.5, h * 0.93, 0],
          [0, h - 0.008, 0],
          [r * 0.5, h * 0.93, 0],
          [r * 0.7, body * 0.95, 0],
        ],
        0.007,
      )
    } else {
      p.block(metal, [w, 0.02, d], [0, 0, 0], { r: 0.003 }).block(metal, [w, 0.016, d], [0, body - 0.016, 0], {
        r: 0.003,
      })
      for (const x of [-1, 1])
        for (const z of [-1, 1])
          p.block(metal, [0.012, body, 0.012], [x * (w / 2 - 0.008), 0, z * (d / 2 - 0.008)], { r: 0.002, grain: 'y' })
      if (!p.far)
        for (const s of [-1, 1])
          p.block('glass', [w - 0.03, body - 0.04, 0.003], [0, 0.02, s * (d / 2 - 0.01)], { r: 0.001 }).block(
            'glass',
            [0.003, body - 0.04, d - 0.03],
            [s * (w / 2 - 0.01), 0.02, 0],
            { r: 0.001 },
          )
      p.turned(
        metal,
        [
          [r * 0.92, body],
          [r * 0.42, body + (h - body) * 0.4],
          [r * 0.4, body + (h - body) * 0.55],
          [0, body + (h - body) * 0.62],
        ],
        [0, 0, 0],
        { sides: 4, turn: [0, Math.PI / 4, 0] },
      )
      // The ring's measures follow the space above the body: its centre is 0.19 of that space
      // below h and its radius 0.16, so it rests about on the roof's tip at 0.62 and ends just
      // under h.
      p.ring(metal, [(h - body) * 0.16, 0.003], [0, h - (h - body) * 0.19, -0.003], flat)
    }
    p.cylinder('#f3eadb', [r * 0.36, r * 0.35, body * 0.45], [0, 0.02, 0])
    // The candle stays in both styles; only flame and light depend on the switch, and from afar
    // neither is added. Both are placed from 0.45 of the body, the candle's height, so they must
    // follow it if that changes.
    if (!burns || p.far) return
    p.turned(
      'flame',
      [
        [0, 0],
        [0.008, 0.01],
        [0.006, 0.025],
        [0, 0.045],
      ],
      [0, 0.025 + body * 0.45, 0],
      { curved: true, sides: 8 },
    ).light(0, 0.05 + body * 0.45, 0, 1.2, 0.015, 0xff9a50)
  },
)

export const branches = kind(
  'branches',
  ['Vase with branches', 'Vase et branches', 'Jarrón con ramas', 'Vase mit Zweigen', 'Vaso com galhos'],
  'floor',
  {
    width: length(800, 300, 1400),
    depth: length(800, 300, 1400),
    height: length(1500, 500, 2200),
    style: choice('natural', 'classic', 'slim'),
    ceramic: finish('clay #d9ccb8'),
    seed: integer(1, 1, 20),
  },
  ({ width: w, depth: d, height: h, style, ceramic, seed }, p) => {
    // tall is the vase's height, at most 0.62: h = 1.5 gives 0.57. The plants start at 0.85 of it,
    // inside the neck, and up is what remains to h. own holds one number per style to turn tall
    // into a scale, so it has to change together with the form chosen in the next call.
    const spread = Math.min(w, d) / 2,
      tall = Math.min(0.62, h * 0.38),
      own = { natural: 0.26, classic: 0.27, slim: 0.182 }[style]
    vase(p, [0, 0, 0], ceramic, style === 'natural' ? 'jar' : style === 'classic' ? 'bottle' : 'ball', tall / own)
    const random = randomly(seed * 11),
      count = p.far ? 3 : style === 'slim' ? 13 : 6,
      up = h - tall * 0.85,
      blossom = style === 'classic'
    if (style === 'slim') {
      // plumes of dried grass
      for (let i = 0; i < count; i++) {
        // Steps of 2.4 rad, about 137.5 degrees, spread the stems without lining them up. In at,
        // the power 1.6 keeps a stem almost upright at first and bends it outwards later; its tip
        // reaches 0.94 of top.
        const a = i * 2.4,
          out = spread * (0.25 + random() * 0.65),
          top = up * (0.75 + random() * 0.25),
          at = (t: number): Point => [
            Math.cos(a) * out * t ** 1.6,
            tall * 0.85 + top * t * (1 - 0.06 * t),
            Math.sin(a) * out * t ** 1.6,
          ]
        p.tube('dryGrass', [0, 0.4, 0.8, 1].map(at), [0.0022, 0.001], [0, 0, 0], { sides: 4, steps: p.fine ? 4 : 1 })
        // Hairs are drawn one level coarser than the piece, because fine detail puts 90 on each of
        // 13 plumes. With only 12 or 5 hairs each is made five times as wide, so the plume keeps
        // its body.
        const hair = leafShape(p.fine ? 'planner' : 'far', 0.075, p.fine ? 0.006 : 0.03, 0.4)
        const list = Array.from({ length: p.far ? 5 : p.fine ? 90 : 12 }, (_, k) => {
          const t = 0.62 + 0.38 * (k / (p.fine ? 90 : 12)),
            q = random() * 6.3
          return aimed(
            hair,
            at(Math.min(1, t)),
            [Math.cos(q) * 0.4 + Math.cos(a) * 0.3, 1, Math.sin(q) * 0.4 + Math.sin(a) * 0.3],
            q,
            1.25 - t * 0.5,
          )
        })
        for (const mesh of list) p.add('dryGrass #e0cda9', mesh)
      }
      return
    }
    for (let i = 0; i < count; i++) {
      const a = i * 2.4 + random() * 0.5,
        lean = 0.16 + random() * 0.3
      // Half the spread is enough for the plant itself, as the lean below carries it further out.
      // The height stays under 0.98 of up before leaning. The classic style takes more and smaller
      // leaves and shows them as petals.
      const plant = growth(p.detail, {
        height: up * (0.78 + random() * 0.2),
        spread: spread * 0.5,
        branches: 9,
        leaves: blossom ? 15 : 11,
        shoots: 1,
        stem: 0.006,
        from: 0.35,
        droop: 0.05,
        seed: seed + i * 5,
        leaf: blossom ? { length: 0.022, width: 0.02 } : { length: 0.06, width: 0.032 },
      })
      // The two angles tip the branch towards (cos a, sin a), its own direction round the vase.
      // Wood and leaves come as separate meshes and need the same origin and turn, or the leaves
      // would leave their twigs.
      const turn: Point = [Math.sin(a) * lean, 0, -Math.cos(a) * lean]
      p.add('bark', plant.wood, [0, tall * 0.85, 0], { turn }).add(
        blossom ? 'petal #f1dcd2' : 'leaf #6f8355',
        plant.leaves,
        [0, tall * 0.85, 0],
        { turn },
      )
    }
  },
)
