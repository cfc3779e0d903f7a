/*
 * Five nursery pieces are built here, along with a small helper that turns an outline into a thin
 * solid for the mobile's hanging shapes and the drawing on the table. Most pieces derive their
 * coordinates from the chosen width, depth and height, while the rocking horse is modelled at
 * fixed measurements and fitted at the end. Drawing goes through p, whose far and fine flags
 * decide how many strands, beads and facets appear. Scatter comes from fixed lists, remainders,
 * sines or a seed, so the same settings give the same result.
 */
import { finish, flag, integer, kind, length } from '../kind'
import { sheet, type Mesh, type Point } from '../shapes/mesh'
import { shelfful } from '../shapes/props'

/** A flat figure with a little thickness, its middle at the origin; the outline is given by its angle. */
function figure(n: number, outline: (a: number) => [x: number, y: number], thick: number): Mesh {
  // Four rows of points form the solid: rows 0 and 3 collapse to the centre of the back and front
  // faces, and rows 1 and 2 trace the outline at either depth. Faces are therefore fans from the
  // origin, so an outline must be fully visible from its middle or the triangles would cross. It
  // must also end where it began after a full turn.
  return sheet(
    n,
    3,
    (u, v) => {
      const k = Math.round(v * 3),
        [x, y] = outline(u * 2 * Math.PI),
        full = k === 1 || k === 2 ? 1 : 0
      return [x * full, y * full, k < 2 ? -thick / 2 : thick / 2]
    },
    true,
  )
}
/**
 * The radius swings between 0.36r and r five times per turn, with a tip straight up at angle 0.
 * Ten steps land exactly on the five tips and five notches, which is why the far view can use so
 * few.
 */
const star =
  (r: number) =>
  (a: number): [number, number] => {
    const k = r * (0.68 + 0.32 * Math.cos(a * 5))
    return [-Math.sin(a) * k, Math.cos(a) * k]
  }
/**
 * The absolute sine gives five bumps, and 2.5 still closes the outline because its sign change
 * after a full turn disappears. Cutting y off at -0.42r makes the flat underside.
 */
const cloud =
  (r: number) =>
  (a: number): [number, number] => {
    const k = r * (0.78 + 0.14 * Math.abs(Math.sin(a * 2.5 + 0.6)))
    return [Math.cos(a) * k * 1.25, Math.max(-0.42 * r, Math.sin(a) * k * 0.85)]
  }

export const mobile = kind(
  'mobile',
  ['Mobile', 'Mobile', 'Móvil', 'Mobile', 'Móbile'],
  'ceiling',
  {
    width: length(420, 250, 800),
    depth: length(420, 250, 800),
    height: length(900, 400, 1600),
    wood: finish('ash'),
    cloth: finish('linen #f0e6d4'),
    accent: finish('linen #d0a04c'),
  },
  ({ width: w, depth: d, height: h, wood, cloth, accent }, p) => {
    // The hoop is drawn in from the footprint because the figures are centred on it and stick out
    // beyond. Its height is capped at 0.48, so in a taller mobile the extra height goes into the
    // top cord.
    const r = Math.min(w, d) / 2 - 0.045,
      hoop = Math.min(0.48, h * 0.55),
      line = (a: Point, b: Point) => p.tube('#efe6d6', [a, b], 0.0008, [0, 0, 0], { sides: 3 })
    p.ring(wood, [r, 0.006], [0, hoop, 0]).cylinder(wood, [0.014, 0.014, 0.03], [0, h - 0.03, 0], {
      sides: p.fine ? 24 : 6,
    })
    line([0, hoop + 0.2, 0], [0, h, 0])
    // The drop list below has exactly six entries; a larger n would read past it and produce
    // invalid positions.
    const n = 6
    for (let i = 0; i < n; i++) {
      const a = (i / n) * 2 * Math.PI,
        [x, z] = [Math.cos(a) * r, Math.sin(a) * r],
        low = 0.05 + hoop * [0, 0.34, 0.12, 0.42, 0.05, 0.28][i]
      // Three strings, from every second hanging point, gather 0.2 above the hoop, where the
      // single cord to the ceiling begins.
      if (i % 2 === 0) line([x, hoop, z], [0, hoop + 0.2, 0])
      if (!p.far) line([x, hoop, z], [x, low, z])
      p.add(
        [cloth, accent, 'linen #8fa3b5'][i % 3],
        figure(p.fine ? 80 : p.far ? 10 : 20, i % 2 ? star(0.05) : cloud(0.048), 0.016),
        [x, low, z],
        { turn: [0, a + 0.6, 0] },
      )
      // The beads start above the figure, whose tallest shape reaches 0.05 over its middle. At
      // 0.018 high and 0.022 apart, they leave a 4 mm gap on the string.
      if (p.fine)
        for (let k = 0; k < 2; k++)
          p.turned(
            k ? wood : accent,
            [
              [0, 0],
              [0.007, 0.003],
              [0.009, 0.009],
              [0.007, 0.015],
              [0, 0.018],
            ],
            [x, low + 0.06 + k * 0.022, z],
            { curved: true, sides: 16 },
          )
    }
  },
)

export const rockingHorse = kind(
  'rockingHorse',
  ['Rocking horse', 'Cheval à bascule', 'Caballito balancín', 'Schaukelpferd', 'Cavalo de baloiço'],
  'floor',
  {
    width: length(820, 500, 1100),
    depth: length(300, 200, 450),
    height: length(720, 450, 950),
    wood: finish('ash'),
    fabric: finish('leather #8d5a3a'),
    accent: finish('knit #e3d2b4'),
  },
  ({ width: w, depth: d, height: h, wood, fabric, accent }, p) => {
    // The runner follows a parabola: its centre line is at 0.02 in the middle and about 0.117 at
    // the ends. The legs start at x = ±0.2, where the curve is at 0.042, so changing the bend
    // means moving them too.
    const rocker = (s: number): Point[] => [-0.42, -0.2, 0, 0.2, 0.42].map(x => [x, 0.02 + x * x * 0.55, s * 0.12])
    for (const s of [-1, 1]) {
      p.tube(wood, rocker(s), 0.016)
      p.tube(
        wood,
        [
          [-0.2, 0.04, s * 0.12],
          [-0.16, 0.34, s * 0.055],
        ],
        0.017,
      ).tube(
        wood,
        [
          [0.2, 0.04, s * 0.12],
          [0.15, 0.34, s * 0.055],
        ],
        0.017,
      )
    }
    for (const x of [-0.3, 0.3])
      p.tube(
        wood,
        [
          [x, 0.075, -0.12],
          [x, 0.075, 0.12],
        ],
        0.012,
      )
    // body, neck and head of turned wood
    p.turned(
      wood,
      [
        [0, 0],
        [0.05, 0.008],
        [0.082, 0.06],
        [0.076, 0.22],
        [0.085, 0.38],
        [0.05, 0.435],
        [0, 0.445],
      ],
      [-0.22, 0.385, 0],
      { curved: true, turn: [0, 0, -Math.PI / 2] },
    )
    // Neck and head are two overlapping tapered tubes. The neck starts inside the body, which
    // hides the joint.
    p.tube(
      wood,
      [
        [0.15, 0.4, 0],
        [0.22, 0.54, 0],
        [0.27, 0.64, 0],
      ],
      [0.062, 0.045],
    ).tube(
      wood,
      [
        [0.23, 0.655, 0],
        [0.3, 0.63, 0],
        [0.385, 0.575, 0],
      ],
      [0.05, 0.034],
    )
    p.cushion(fabric, [0.2, 0.035, 0.17], [-0.04, 0.455, 0], { r: 0.016, crown: 0.006, crease: 0 })
    p.tube(
      'oak',
      [
        [0.25, 0.58, -0.13],
        [0.25, 0.58, 0.13],
      ],
      0.011,
    )
    if (!p.far) {
      for (const s of [-1, 1])
        p.turned(
          wood,
          [
            [0, 0],
            [0.012, 0.006],
            [0.009, 0.03],
            [0, 0.045],
          ],
          [0.235, 0.69, s * 0.026],
          { curved: true, turn: [s * 0.2, 0, 0.2] },
        ).cylinder('#2b2523', [0.006, 0.004, 0.004], [0.295, 0.65, s * 0.04], {
          turn: [(s * Math.PI) / 2, 0, 0],
          sides: 12,
        })
      // Coarser views use fewer but thicker strands so the mane still looks full. The count must
      // stay above 1, because t divides by hair - 1.
      const hair = p.fine ? 44 : 8
      for (let i = 0; i < hair; i++) {
        const t = i / (hair - 1),
          x = 0.13 + t * 0.11,
          y = 0.46 + t * 0.24
        p.tube(
          accent,
          [
            [x, y, 0],
            [x - 0.035, y + 0.005, ((i % 3) - 1) * 0.03],
            [x - 0.055, y - 0.06, ((i % 3) - 1) * 0.045],
          ],
          p.fine ? 0.005 : 0.012,
          [0, 0, 0],
          { sides: 4, steps: p.fine ? 3 : 1 },
        )
      }
      for (let i = 0; i < (p.fine ? 18 : 4); i++)
        p.tube(
          accent,
          [
            [-0.22, 0.4, 0],
            [-0.29, 0.38, Math.sin(i * 2.4) * 0.018],
            [-0.32 + (i % 3) * 0.012, 0.24, Math.sin(i * 2.4) * 0.03],
          ],
          p.fine ? 0.005 : 0.012,
          [0, 0, 0],
          { sides: 4, steps: p.fine ? 4 : 1 },
        )
    }
    // Width, height and depth enter the horse only here, after all parts have been added, and they
    // are passed in that order. Everything above can therefore keep its fixed proportions.
    p.fit(w, h, d)
  },
)

export const childTable = kind(
  'childTable',
  ['Child’s table', 'Table d’enfant', 'Mesa infantil', 'Kindertisch', 'Mesa de criança'],
  'floor',
  {
    width: length(1150, 800, 1500),
    depth: length(650, 500, 1100),
    height: length(560, 450, 650),
    wood: finish('ash'),
    accent: finish('#a9bdb0'),
    filled: flag(true),
  },
  ({ width: w, depth: d, height: h, wood, accent, filled }, p) => {
    // The table height is fixed, and h shapes only the chairs' backs and rear legs. The top takes
    // 56% of the width, leaving the ends for the chairs.
    const high = 0.5,
      wide = w * 0.56
    p.block(wood, [wide, 0.022, d], [0, high - 0.022, 0], { r: 0.01 })
    for (const x of [-1, 1])
      for (const z of [-1, 1])
        p.cylinder(accent, [0.015, 0.022, high - 0.02], [x * (wide / 2 - 0.06), 0, z * (d / 2 - 0.07)], {
          sides: p.fine ? 24 : 6,
        })
    // a chair at each end
    for (const s of [-1, 1]) {
      // s mirrors the chair so its back faces outwards. At w = 1.15 the seat's inner edge is at
      // 0.285 and the table's edge at 0.322, so the seat tucks slightly under.
      const x = s * (w / 2 - 0.15),
        seat = 0.28
      p.block(wood, [0.28, 0.02, 0.29], [x, seat - 0.02, 0], { r: 0.009 })
      p.block(s > 0 ? accent : wood, [0.016, 0.13, 0.27], [x + s * 0.128, h - 0.13, 0], { r: 0.007 })
      for (const q of [-1, 1])
        p.cylinder(wood, [0.011, 0.014, h - 0.03], [x + s * 0.128, 0, q * 0.11], { sides: p.fine ? 20 : 5 }).cylinder(
          wood,
          [0.011, 0.016, seat - 0.01],
          [x - s * 0.11, 0, q * 0.11],
          { sides: p.fine ? 20 : 5 },
        )
    }
    if (!filled || p.far) return
    // The star is laid flat with its underside half a millimetre above the paper, so the two
    // surfaces don't coincide and flicker.
    p.block('paper', [0.27, 0.002, 0.2], [-0.06, high, 0.08], { r: 0.0005, turn: [0, 0.25, 0] }).add(
      '#d9a04c',
      figure(p.fine ? 60 : 14, star(0.045), 0.001),
      [-0.07, high + 0.003, 0.07],
      { turn: [-Math.PI / 2, 0, 0] },
    )
    for (let i = 0; i < 5; i++)
      p.cylinder(
        ['#b0523a', '#d0a04c', '#5f7f78', '#3f5d73', '#c98a78'][i],
        [0.004, 0.004, 0.12],
        [0.12 + i * 0.016, high + 0.005, -0.02 + Math.sin(i * 2) * 0.03],
        { turn: [0, i * 0.5, Math.PI / 2], sides: p.fine ? 6 : 4 },
      )
  },
)

export const ladderBookcase = kind(
  'ladderBookcase',
  ['Ladder bookcase', 'Étagère échelle', 'Estantería escalera', 'Leiterregal', 'Estante escada'],
  'floor',
  {
    width: length(620, 400, 1000),
    depth: length(430, 300, 550),
    height: length(1850, 1200, 2200),
    shelves: integer(5, 3, 6),
    wood: finish('oak'),
    metal: finish('blackMetal'),
    filled: flag(true),
    seed: integer(1, 1, 20),
  },
  ({ width: w, depth: d, height: h, shelves, wood, metal, filled, seed }, p) => {
    // Depth of the sloping front rail at height y. It must follow the tube drawn below, or the
    // shelf edges would miss the rail.
    const front = (y: number) => d / 2 - 0.012 - (y / h) * (d - 0.05)
    for (const s of [-1, 1]) {
      const x = s * (w / 2 - 0.01)
      p.tube(
        metal,
        [
          [x, 0, d / 2 - 0.012],
          [x, h, -d / 2 + 0.04],
        ],
        0.01,
      ).tube(
        metal,
        [
          [x, 0, -d / 2 + 0.012],
          [x, h, -d / 2 + 0.012],
        ],
        0.01,
      )
    }
    for (let i = 0; i < shelves; i++) {
      // Subtracting 0.35 rather than 1 keeps the last shelf well below the top. With h = 1.85 and
      // five shelves the step is about 0.35 and the last sits near 1.50. Each shelf runs from 1 cm
      // inside the back to the sloping rail, so at d = 0.43 the depth shrinks from about 0.39 to
      // 0.10.
      const y = 0.1 + ((h - 0.22) * i) / (shelves - 0.35),
        deep = front(y) + d / 2 - 0.01,
        z = (front(y) - d / 2 + 0.01) / 2
      p.block(wood, [w - 0.02, 0.022, deep], [0, y, z], { r: 0.003 })
      // Contents get the step height less 0.05 so they clear the shelf above. Multiplying seed by
      // 19 keeps the values for different seeds apart, as i never exceeds 5.
      if (filled && !p.far)
        shelfful(
          p,
          [-w / 2 + 0.04, y + 0.022, z],
          w - 0.08,
          (h - 0.22) / (shelves - 0.35) - 0.05,
          Math.min(deep, 0.3),
          seed * 19 + i,
        )
    }
  },
)
