import { choice, finish, kind, length } from '../kind'
import { joined, sheet, type Mesh } from '../shapes/mesh'
import { randomly } from '../shapes/noise'
import { aimed, growth, leafShape, plainLeaf, rosette } from '../shapes/plants'
import { scatter } from '../shapes/props'

export const sunLounger = kind(
  'sunLounger',
  ['Sun lounger', 'Bain de soleil', 'Tumbona', 'Sonnenliege', 'Espreguiçadeira'],
  'floor',
  {
    width: length(720, 550, 900),
    depth: length(1980, 1600, 2200),
    height: length(820, 300, 1000),
    wood: finish('teak'),
    cloth: finish('linen #efe9dc'),
  },
  ({ width: w, depth: d, height: h, wood, cloth }, p) => {
    const seat = 0.3,
      hinge = -d * 0.12,
      back = d / 2 + hinge,
      angle = Math.asin(Math.min(0.95, (h - seat - 0.06) / back))
    for (const s of [-1, 1]) p.block(wood, [0.05, 0.07, d], [s * (w / 2 - 0.025), seat - 0.08, 0], { r: 0.01 })
    for (const x of [-1, 1])
      for (const z of [-0.8, 0.8])
        p.block(wood, [0.05, seat - 0.07, 0.07], [x * (w / 2 - 0.025), 0, (z * d) / 2], { r: 0.01, grain: 'y' })
    const slats = p.far ? 3 : 13
    for (let i = 0; i < slats; i++)
      p.block(
        wood,
        [w - 0.1, 0.018, ((d / 2 - hinge) / slats) * 0.72],
        [0, seat - 0.03, hinge + ((d / 2 - hinge) / slats) * (i + 0.5)],
        { r: 0.004, grain: 'x' },
      )
    p.cushion(cloth, [w - 0.06, 0.075, d / 2 - hinge - 0.02], [0, seat - 0.01, hinge + (d / 2 - hinge) / 2], {
      r: 0.03,
      crown: 0.006,
      crease: 0.002,
    })
    p.cushion(cloth, [w - 0.06, back - 0.02, 0.075], [0, seat + 0.01, hinge], {
      r: 0.03,
      crown: 0.004,
      crease: 0.002,
      turn: [-(Math.PI / 2 - angle), 0, 0],
    })
    if (p.far) return
    // boards under it, and their props on the rails
    const [c, s] = [Math.cos(angle), Math.sin(angle)]
    p.block(wood, [w - 0.1, back - 0.02, 0.018], [0, seat + 0.01 - c * 0.044, hinge - s * 0.044], {
      r: 0.004,
      grain: 'x',
      turn: [angle - Math.PI / 2, 0, 0],
    })
    for (const x of [-1, 1])
      p.tube(
        wood,
        [
          [x * (w / 2 - 0.058), seat - 0.04, hinge - c * back * 0.75],
          [x * (w / 2 - 0.058), seat - 0.04 + s * back * 0.55, hinge - c * back * 0.55 - s * 0.04],
        ],
        0.012,
      )
    scatter(
      p,
      cloth,
      [w * 0.6, 0.24],
      [0, seat + 0.07 + Math.sin(angle) * back * 0.66, hinge - Math.cos(angle) * back * 0.62],
      [-(Math.PI / 2 - angle) - 0.1, 0, 0],
      3,
    )
  },
)

export const gardenSofa = kind(
  'gardenSofa',
  ['Garden sofa', 'Canapé de jardin', 'Sofá de jardín', 'Gartensofa', 'Sofá de jardim'],
  'floor',
  {
    width: length(1900, 700, 3000),
    depth: length(850, 650, 1000),
    height: length(720, 600, 900),
    style: choice('natural', 'modern'),
    wood: finish('teak'),
    cloth: finish('linen #ece5d8'),
    accent: finish('linen #8a9078'),
  },
  ({ width: w, depth: d, height: h, style, wood, cloth, accent }, p) => {
    const seat = 0.28,
      metal = style === 'modern' ? 'blackMetal' : wood,
      inner = w - 0.14,
      n = Math.max(1, Math.round(inner / 0.85)),
      each = inner / n
    for (const x of [-1, 1]) {
      for (const z of [-1, 1])
        p.block(metal, [0.05, 0.56, 0.05], [x * (w / 2 - 0.025), 0, z * (d / 2 - 0.025)], { r: 0.008, grain: 'y' })
      p.block(wood, [0.08, 0.03, d], [x * (w / 2 - 0.04), 0.56, 0], { r: 0.01 })
      if (!p.far)
        for (const y of [0.22, 0.38]) p.block(metal, [0.022, 0.05, d - 0.1], [x * (w / 2 - 0.025), y, 0], { r: 0.005 })
    }
    for (const z of [-1, 1]) p.block(metal, [w - 0.1, 0.07, 0.035], [0, seat - 0.08, z * (d / 2 - 0.03)], { r: 0.006 })
    for (const y of [0.36, 0.5]) p.block(metal, [w - 0.1, 0.06, 0.024], [0, y, -d / 2 + 0.025], { r: 0.006 })
    p.block(wood, [w - 0.1, 0.02, d - 0.1], [0, seat - 0.03, 0])
    for (let i = 0; i < n; i++) {
      const x = -inner / 2 + each * (i + 0.5)
      p.cushion(cloth, [each - 0.01, 0.15, d - 0.08], [x, seat - 0.01, 0.01], {
        r: 0.05,
        crown: 0.016,
        crease: 0.005,
        seed: i,
      })
      p.cushion(cloth, [each - 0.02, h - seat - 0.13, 0.16], [x, seat + 0.13, -d / 2 + 0.18], {
        r: 0.06,
        crown: 0.01,
        crease: 0.006,
        seed: i + 4,
        turn: [-0.2, 0, 0],
      })
    }
    if (!p.far) scatter(p, accent, [0.44, 0.44], [-inner / 2 + 0.26, seat + 0.15, -d / 2 + 0.33], [-0.32, 0.1, 0.07], 5)
  },
)

export const gardenTable = kind(
  'gardenTable',
  ['Garden table', 'Table de jardin', 'Mesa de jardín', 'Gartentisch', 'Mesa de jardim'],
  'floor',
  {
    width: length(1700, 500, 2600),
    depth: length(900, 500, 1200),
    height: length(740, 300, 780),
    wood: finish('teak'),
    metal: finish('teak'),
  },
  ({ width: w, depth: d, height: h, wood, metal }, p) => {
    const n = p.far ? 3 : Math.round(d / 0.085),
      each = d / n
    for (let i = 0; i < n; i++)
      p.block(wood, [w, 0.026, each - 0.006], [0, h - 0.026, -d / 2 + each * (i + 0.5)], { r: 0.004, grain: 'x' })
    for (const x of [-1, 1]) {
      for (const z of [-1, 1])
        p.block(metal, [0.06, h - 0.026, 0.06], [x * (w / 2 - 0.06), 0, z * (d / 2 - 0.06)], { r: 0.01, grain: 'y' })
      p.block(metal, [0.035, 0.06, d - 0.16], [x * (w / 2 - 0.06), h - 0.088, 0], { r: 0.005 })
    }
  },
)

export const gardenChair = kind(
  'gardenChair',
  ['Garden chair', 'Chaise de jardin', 'Silla de jardín', 'Gartenstuhl', 'Cadeira de jardim'],
  'floor',
  {
    width: length(560, 450, 700),
    depth: length(580, 450, 700),
    height: length(800, 700, 1000),
    metal: finish('blackMetal'),
    cloth: finish('wicker #c9a878'),
  },
  ({ width: w, depth: d, height: h, metal, cloth }, p) => {
    const seat = 0.43,
      arm = 0.64,
      back = -d / 2 + 0.1
    p.cushion(cloth, [w - 0.08, 0.035, d - 0.12], [0, seat - 0.03, 0.02], { r: 0.016, crown: -0.012, crease: 0 })
    p.cushion(cloth, [w - 0.055, h - seat - 0.07, 0.026], [0, seat + 0.05, back], {
      r: 0.012,
      crown: 0,
      crease: 0,
      turn: [-0.2, 0, 0],
    })
    const lean = (y: number) => back - 0.006 - (y - seat - 0.05) * 0.2
    for (const s of [-1, 1]) {
      const x = s * (w / 2 - 0.02),
        front = d / 2 - 0.04
      p.tube(
        metal,
        [
          [x, 0, front],
          [x, arm - 0.05, front - 0.02],
          [x, arm - 0.012, front - 0.035],
          [x, arm, front - 0.07],
          [x, arm, lean(arm)],
        ],
        0.01,
      )
      p.tube(
        metal,
        [
          [x, 0, -d / 2 + 0.02],
          [x, seat, back + 0.015],
          [x, h - 0.04, lean(h - 0.04)],
          [x * 0.97, h - 0.012, lean(h)],
          [x * 0.86, h - 0.01, lean(h)],
          [0, h - 0.01, lean(h) - 0.006],
        ],
        0.01,
      )
      p.block('teak', [0.045, 0.018, d * 0.62], [x, arm + 0.006, 0.03], { r: 0.008 })
      p.tube(
        metal,
        [
          [x, seat - 0.02, front - 0.015],
          [x, seat - 0.02, back],
        ],
        0.008,
      )
    }
    p.tube(
      metal,
      [
        [-w / 2 + 0.02, seat - 0.02, d / 2 - 0.055],
        [w / 2 - 0.02, seat - 0.02, d / 2 - 0.055],
      ],
      0.008,
    )
  },
)

export const parasol = kind(
  'parasol',
  ['Parasol', 'Parasol', 'Sombrilla', 'Sonnenschirm', 'Guarda-sol'],
  'floor',
  {
    width: length(2700, 1500, 4000),
    depth: length(2700, 1500, 4000),
    height: length(2500, 2000, 3000),
    wood: finish('teak'),
    cloth: finish('sheer #efe6d6'),
  },
  ({ width: w, depth: d, height: h, wood, cloth }, p) => {
    const ribs = 8,
      r = Math.min(w, d) / 2,
      eaves = h - r * 0.32
    p.cylinder('concrete', [0.26, 0.24, 0.08]).cylinder(wood, [0.024, 0.024, h - 0.02], [0, 0.06, 0], {
      sides: p.fine ? 20 : 6,
    })
    p.add(
      cloth,
      sheet(
        ribs * (p.far ? 1 : 4),
        p.far ? 1 : 4,
        (u, v) => {
          const a = u * 2 * Math.PI,
            between = Math.abs(((u * ribs) % 1) - 0.5) * 2,
            k = v * r * (Math.cos(Math.PI / ribs) + (1 - Math.cos(Math.PI / ribs)) * between ** 2)
          return [Math.cos(a) * k, h - 0.04 - (h - eaves) * v ** 1.1 - (1 - between) * 0.03 * v, Math.sin(a) * k]
        },
        true,
      ),
    )
    if (!p.far)
      for (let i = 0; i < ribs; i++)
        p.tube(
          wood,
          [
            [0, eaves - 0.15, 0],
            [
              Math.cos((i / ribs) * 6.2832) * r * 0.55,
              h - 0.07 - (h - eaves) * 0.55,
              Math.sin((i / ribs) * 6.2832) * r * 0.55,
            ],
          ],
          0.008,
        )
  },
)

export const barbecue = kind(
  'barbecue',
  ['Barbecue', 'Barbecue', 'Barbacoa', 'Grill', 'Churrasqueira'],
  'floor',
  {
    width: length(620, 450, 1600),
    depth: length(600, 400, 800),
    height: length(1000, 700, 1300),
    finish: finish('#2f3331'),
  },
  ({ width: w, depth: d, height: h, finish: face }, p) => {
    const r = Math.min(w, d) / 2 - 0.02,
      y = h - r * 1.2
    p.turned(
      face,
      [
        [0, 0],
        [r * 0.6, r * 0.1],
        [r * 0.9, r * 0.35],
        [r * 0.99, r * 0.5],
        [r * 1.015, r * 0.56],
        [r * 1.015, r * 0.59],
        [r * 0.98, r * 0.65],
        [r * 0.9, r * 0.8],
        [r * 0.7, r],
        [r * 0.2, r * 1.14],
        [0, r * 1.15],
      ],
      [0, y, 0],
      { curved: true },
    ).tube(
      'oak',
      [
        [-0.06, h - 0.05, 0],
        [-0.05, h - 0.01, 0],
        [0.05, h - 0.01, 0],
        [0.06, h - 0.05, 0],
      ],
      0.01,
    )
    for (let i = 0; i < 3; i++)
      p.tube(
        'steel',
        [
          [Math.cos(i * 2.094) * r * 0.9, 0, Math.sin(i * 2.094) * r * 0.9],
          [Math.cos(i * 2.094) * r * 0.5, y + r * 0.2, Math.sin(i * 2.094) * r * 0.5],
        ],
        0.012,
      )
  },
)

export const planter = kind(
  'planter',
  ['Planter', 'Jardinière', 'Jardinera', 'Pflanzkasten', 'Jardineira'],
  'floor',
  {
    width: length(900, 300, 2000),
    depth: length(350, 200, 800),
    height: length(900, 300, 1600),
    style: choice('rectangular', 'round'),
    pot: finish('concrete #d5cdbf'),
  },
  ({ width: w, depth: d, height: h, style, pot }, p) => {
    const box = h * 0.48
    if (style === 'rectangular') p.block(pot, [w, box, d], [0, 0, 0], { r: 0.012 })
    else
      p.turned(
        pot,
        [
          [0, 0],
          [0.7, 0],
          [0.95, 0.4],
          [1, 0.98],
          [0.94, 1],
          [0.9, 0.92],
          [0, 0.9],
        ].map(([r, y]) => [(r * Math.min(w, d)) / 2, y * box]),
        [0, 0, 0],
        { curved: true },
      )
    const n = style === 'round' ? 1 : Math.max(1, Math.round(w / (d * 0.8)))
    const random = randomly(n + 3),
      grown = h - box
    if (style === 'round') p.cylinder('soil', [Math.min(w, d) * 0.44, Math.min(w, d) * 0.45, 0.02], [0, box * 0.93, 0])
    else if (!p.far)
      p.cushion('soil', [w - 0.03, 0.02, d - 0.03], [0, box - 0.012, 0], { r: 0.009, crown: 0, crease: 0 })
    for (let i = 0; i < n; i++) {
      const at: [number, number, number] = [
        n > 1 ? -w / 2 + (w / n) * (i + 0.5) : 0,
        box * 0.96,
        (random() - 0.5) * d * 0.2,
      ]
      if (i % 2) {
        // lavender: its heads stand above the leaves
        const bush = growth(p.detail, {
          height: grown * 0.5,
          spread: d * 0.5,
          branches: 18,
          leaves: 12,
          stem: 0.004,
          from: 0.05,
          droop: 0,
          seed: i + 4,
          leaf: { length: 0.045, width: 0.006 },
        })
        p.add('bark', bush.wood, at).add('leaf #8f9f86', bush.leaves, at)
        const head = leafShape(p.fine ? 'planner' : 'far', 0.014, 0.009, 0.1),
          list: Mesh[] = []
        for (let k = 0; k < (p.far ? 0 : p.fine ? 64 : 12); k++) {
          const a = k * 2.4,
            lean = 0.4 * Math.sqrt(k / (p.fine ? 64 : 12)),
            tall = grown * (0.68 + random() * 0.2),
            top: [number, number, number] = [Math.cos(a) * lean * tall, tall, Math.sin(a) * lean * tall]
          p.tube('leaf #8f9f86', [[0, 0, 0], top], 0.0013, at, { sides: 3 })
          for (let q = 0; q < (p.fine ? 22 : 2); q++) {
            const t = 1 - (q / 22) * 0.16,
              b = q * 2.1
            list.push(
              aimed(head, [top[0] * t, top[1] * t, top[2] * t], [Math.cos(b), 1, Math.sin(b)], b, p.fine ? 1 : 4),
            )
          }
        }
        if (list.length) p.add('petal #9a8bb8', joined(list), at)
      } else
        p.add(
          i % 4 ? 'leaf #8b9a5c' : 'leaf #77894f',
          rosette(p.detail, {
            count: 78,
            length: Math.min(grown * 0.8, d * 0.84),
            width: 0.009,
            rise: 1.4 + (grown / d) * 0.22,
            seed: i + 2,
          }),
          at,
        )
    }
  },
)

export const hedge = kind(
  'hedge',
  ['Hedge', 'Haie', 'Seto', 'Hecke', 'Sebe'],
  'floor',
  {
    width: length(2000, 500, 6000),
    depth: length(500, 300, 1000),
    height: length(1600, 500, 2500),
    accent: finish('leaf #6d8050'),
  },
  ({ width: w, depth: d, height: h, accent }, p) => {
    p.cushion(accent, [w - 0.12, h - 0.05, d - 0.12], [0, 0, 0], { r: 0.1, crown: 0.01, crease: 0 })
    const random = randomly(5),
      area = 2 * (w + d) * h + w * d,
      leaf = p.fine ? leafShape(p.detail, 0.075, 0.045) : plainLeaf(0.2, 0.13),
      leaves: Mesh[] = []
    for (let i = 0; i < Math.min(p.fine ? 9000 : 260, area * (p.fine ? 900 : 60)) && !p.far; i++) {
      const x = random() - 0.5,
        y = random(),
        z = random() - 0.5,
        side = random() * area
      const [px, py, pz, out] =
        side < w * d
          ? [x, 1, z, [0, 1, 0]]
          : side < w * d + 2 * w * h
            ? [x, y, Math.sign(z) * 0.5, [0, 0.3, Math.sign(z)]]
            : [Math.sign(x) * 0.5, y, z, [Math.sign(x), 0.3, 0]]
      leaves.push(
        aimed(
          leaf,
          [px * (w - 0.14), 0.07 + py * (h - 0.14), pz * (d - 0.14)],
          [out[0] + x * 1.4, out[1] + random() - 0.4, out[2] + z * 1.4],
          random() * 6,
        ),
      )
    }
    if (leaves.length) p.add(accent, joined(leaves))
  },
)
