/*
 * Declares four parametric fixtures and builds each from simple solids added to the piece `p`.
 * Sizes are declared in millimetres, but the builders compute in metres. A block is placed by its
 * centre in x and z and by its underside in y, with the wall side at `-d / 2`. The flags `p.far`
 * and `p.fine` change only how many pieces or sides are made, not the outer size.
 */
import { choice, finish, kind, length } from '../kind'
import { prism } from '../shapes/blocks'

/**
 * The profile lists height before depth: with the default sizes it runs from 0 at the wall (z
 * -0.75) up to 1.6 at the front (z 0.75), then back along the top.
 */
export const slope = kind(
  'slope',
  ['Sloping ceiling', 'Pan de toit', 'Techo inclinado', 'Dachschräge', 'Teto inclinado'],
  'wall',
  {
    width: length(4000, 500, 12000),
    depth: length(1500, 200, 5000),
    height: length(1600, 200, 4000),
    finish: finish('plaster #f4f0e8'),
  },
  ({ width: w, depth: d, height: h, finish: face }, p) => {
    // fills the corner between wall and ceiling
    p.add(
      face,
      prism(w, [
        [0, -d / 2],
        [h, d / 2],
        [h, -d / 2],
      ]),
    )
  },
)

export const wallPanel = kind(
  'wallPanel',
  ['Wall panelling', 'Lambris', 'Revestimiento de pared', 'Wandverkleidung', 'Revestimento de parede'],
  'wall',
  {
    width: length(2400, 300, 8000),
    depth: length(30, 12, 80),
    height: length(2500, 300, 3200),
    style: choice('slatted', 'framed', 'panel'),
    wood: finish('oak'),
  },
  ({ width: w, depth: d, height: h, style, wood }, p) => {
    const back = -d / 2
    if (style === 'slatted') {
      // At 2.4 wide this gives 57 slats when fine, 20 otherwise and 12 from afar; `each` is then
      // stretched so that whole slats fill the width exactly.
      const n = p.far ? 12 : Math.round(w / (p.fine ? 0.042 : 0.12)),
        each = w / n
      // The dark backing takes the rear 35% of the depth. The slats start at 30%, so they sink
      // into it and leave no slit, and end flush with the front.
      p.block('#2c2723', [w, h, d * 0.35], [0, 0, back + d * 0.175], { r: 0.001 })
      for (let i = 0; i < n; i++)
        p.block(wood, [each * 0.66, h, d * 0.7], [-w / 2 + each * (i + 0.5), 0, back + d * 0.65], {
          r: 0.003,
          grain: 'y',
        })
      return
    }
    if (style === 'panel') {
      // A width of 0.3 rounds to 0 boards, so the minimum of 1 keeps `each` finite.
      const n = Math.max(1, Math.round(w / 0.62)),
        each = w / n
      for (let i = 0; i < n; i++)
        p.block(wood, [each - 0.004, h, d], [-w / 2 + each * (i + 0.5), 0, 0], { r: 0.003, grain: 'y' })
      return
    }
    // two rows of fields in mouldings, the lower one to the height of a chair
    p.block(wood, [w, h, d * 0.4], [0, 0, back + d * 0.2], { r: 0.001, grain: 'y' })
    // Above 1.6 high the rail sits at 0.9 and parts two rows: a height of 2.5 gives fields from
    // 0.13 to 0.84 and 0.99 to 2.38. Lower panelling has one row, and its rail becomes the top
    // edge.
    const rail = h > 1.6 ? 0.9 : h,
      rows: [number, number][] =
        h > 1.6
          ? [
              [0.13, rail - 0.06],
              [rail + 0.09, h - 0.12],
            ]
          : [[0.13, h - 0.1]],
      n = Math.max(1, Math.round(w / 0.75)),
      each = w / n,
      m = 0.024
    p.block(wood, [w, 0.1, d * 0.9], [0, 0, back + d * 0.45], { r: 0.005 }).block(
      wood,
      [w, 0.045, d],
      [0, rail - 0.045, 0],
      { r: 0.012 },
    )
    if (h > 1.6) p.block(wood, [w, 0.06, d], [0, h - 0.06, 0], { r: 0.01 })
    for (let i = 0; i < n; i++) {
      const x = -w / 2 + each * (i + 0.5),
        fw = each - 0.16
      for (const [low, high] of rows) {
        for (const s of [-1, 1])
          p.block(wood, [m, high - low, d * 0.35], [x + (s * (fw - m)) / 2, low, back + d * 0.55], {
            r: 0.007,
            grain: 'y',
          })
        // These fit between the uprights, hence the width less two mouldings; `high - m` makes the
        // upper one end at `high`.
        for (const y of [low, high - m]) p.block(wood, [fw - m * 2, m, d * 0.35], [x, y, back + d * 0.55], { r: 0.007 })
      }
    }
  },
)

export const railing = kind(
  'railing',
  ['Railing', 'Garde-corps', 'Barandilla', 'Geländer', 'Guarda-corpo'],
  'floor',
  {
    width: length(2000, 400, 10000),
    depth: length(50, 20, 120),
    height: length(1000, 700, 1300),
    style: choice('slim', 'modern', 'classic'),
    metal: finish('blackMetal'),
    wood: finish('oak'),
  },
  ({ width: w, depth: d, height: h, style, metal, wood }, p) => {
    // Counts the bays, so the loop below sets one post more: a width of 2 gives 2 bays and posts
    // at -0.982, 0 and 0.982.
    const posts = Math.max(1, Math.round(w / 1.3))
    for (let i = 0; i <= posts; i++)
      p.block(metal, [0.036, h - 0.03, Math.min(d, 0.04)], [-w / 2 + 0.018 + ((w - 0.036) * i) / posts, 0, 0], {
        r: 0.003,
        grain: 'y',
      })
    p.block(wood, [w, 0.032, d], [0, h - 0.032, 0], { r: 0.01 })
    if (style === 'modern') {
      // Each pane is 0.006 wider than the clear gap between its posts, so it reaches 0.003 into
      // both.
      for (let i = 0; i < posts; i++)
        p.block(
          'glass',
          [(w - 0.036) / posts - 0.03, h - 0.17, 0.012],
          [-w / 2 + 0.018 + ((w - 0.036) * (i + 0.5)) / posts, 0.08, 0],
          { r: 0.002 },
        )
      return
    }
    for (const y of [0.08, h - 0.06]) p.block(metal, [w - 0.04, 0.022, 0.022], [0, y, 0], { r: 0.002 })
    const n = p.far ? Math.min(20, Math.round(w / 0.25)) : Math.round(w / 0.11)
    // Skips both ends, where the outer posts already stand.
    for (let i = 1; i < n; i++) {
      const x = -w / 2 + (w * i) / n
      if (style === 'classic')
        p.turned(
          metal,
          [
            [0, 0],
            [0.012, 0],
            [0.012, (h - 0.15) * 0.3],
            [0.022, (h - 0.15) * 0.42],
            [0.011, (h - 0.15) * 0.6],
            [0.012, h - 0.15],
            [0, h - 0.15],
          ],
          [x, 0.09, 0],
          { sides: p.fine ? 16 : 4 },
        )
      else p.cylinder(metal, [0.006, 0.006, h - 0.15], [x, 0.09, 0], { sides: p.fine ? 10 : 3 })
    }
  },
)

export const boiler = kind(
  'boiler',
  ['Boiler', 'Chaudière', 'Caldera', 'Heiztherme', 'Caldeira'],
  'wall',
  {
    width: length(440, 350, 700),
    depth: length(340, 200, 600),
    height: length(950, 600, 1500),
    finish: finish('enamel'),
    metal: finish('copper'),
  },
  ({ width: w, depth: d, height: h, finish: face, metal }, p) => {
    // Height left free under the casing for the pipes; the casing fills the rest up to `h`.
    const low = 0.2
    p.block(face, [w, h - low, d], [0, low, 0], { r: 0.018 })
    p.block('#d9d7d2', [w - 0.03, 0.002, 0.004], [0, low + 0.16, d / 2], { r: 0.0005 }).block(
      'screen',
      [0.11, 0.05, 0.004],
      [0, low + 0.06, d / 2],
      { r: 0.0015 },
    )
    for (const s of [-1, 1])
      p.cylinder('#3a3a39', [0.016, 0.015, 0.014], [s * 0.11, low + 0.085, d / 2], {
        turn: [Math.PI / 2, 0, 0],
        sides: p.fine ? 32 : 8,
      })
    for (let i = 0; i < 5; i++) {
      const x = (i - 2) * w * 0.17
      // Pipes start 0.01 inside the casing to hide their ends, then bend towards the wall, the odd
      // ones 0.03 further.
      p.tube(
        i === 2 ? '#e0c04a' : metal,
        [
          [x, low + 0.01, 0],
          [x, low * 0.5, 0],
          [x, 0.01, -d * 0.12 - (i % 2) * 0.03],
        ],
        i === 2 ? 0.013 : 0.01,
      )
      if (p.fine) p.cylinder('brass', [0.016, 0.016, 0.03], [x, low - 0.045, 0], { sides: 6 })
    }
  },
)
