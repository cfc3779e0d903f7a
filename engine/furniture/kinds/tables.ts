/*
 * Builds coffee, side and dining tables and a desk, each as a top plus a base chosen by style. The
 * draw functions take the finished size and work downwards from h: the top's thickness is
 * subtracted first, and legs, drums and aprons fill what is left. Special styles draw themselves
 * completely and return early; the others fall through to a common top. ovalTop, top and fluted
 * are the shared helpers, and ovalTop is exported for use elsewhere. Parts often run a few
 * millimetres into each other so that no gap shows at a joint.
 */
import type { Piece } from '../Piece'
import { choice, finish, kind, length } from '../kind'
import { sheet, type Mesh } from '../shapes/mesh'

/** A flat top with a soft edge: round or oval by width and depth. */
export function ovalTop(p: Piece, w: number, d: number, thick: number): Mesh {
  const n = { far: 12, planner: 24, photo: 96 }[p.detail]
  // Each row pairs a share of the radius with a share of the thickness, from the middle of the
  // underside, out, up the edge and back to the middle of the top. The zero radii at both ends
  // close the solid. Each step of v lands on one row: with 7 rows, v = 0.5 gives index 3, the
  // widest.
  const rows: [number, number][] = p.far
    ? [
        [0, 0],
        [1, 0],
        [1, 1],
        [0, 1],
      ]
    : [
        [0, 0],
        [0.97, 0],
        [0.992, 0.25],
        [1, 0.6],
        [0.996, 0.88],
        [0.985, 1],
        [0, 1],
      ]
  return sheet(n, rows.length - 1, (u, v) => {
    const [r, y] = rows[Math.round(v * (rows.length - 1))],
      a = u * 2 * Math.PI
    return [((Math.cos(a) * w) / 2) * r, y * thick, ((Math.sin(a) * d) / 2) * r]
  })
}

/**
 * Puts the slab's upper face at h. A shape other than 'rectangular' comes out as an oval, so
 * callers translate their square-cornered styles into that word first.
 */
const top = (p: Piece, finish: string, shape: string, w: number, d: number, h: number, thick: number) => {
  if (shape === 'rectangular') p.block(finish, [w, thick, d], [0, h - thick, 0], { r: 0.006 })
  else p.add(finish, ovalTop(p, w, d, thick), [0, h - thick, 0])
}

/** A drum of half-round staves. */
function fluted(p: Piece, finish: string, w: number, d: number, h: number) {
  // A whole number of staves makes the pattern close after a full turn: w = d = 0.82 gives 27.88,
  // rounded to 28. The absolute sine has one hump per stave, swinging the radius between 0.965 and
  // 1. Two points per stave is the least that still catches both valley and crest; from afar the
  // drum is a plain ten-sided one.
  const staves = Math.round((w + d) * 17),
    n = p.far ? 10 : staves * (p.fine ? 7 : 2)
  p.add(
    finish,
    sheet(
      n,
      1,
      (u, v) => {
        const a = u * 2 * Math.PI,
          k = p.far ? 1 : 0.965 + 0.035 * Math.abs(Math.sin((a * staves) / 2))
        return [((Math.cos(a) * w) / 2) * k, (1 - v) * h, ((Math.sin(a) * d) / 2) * k]
      },
      true,
    ),
    [0, 0, 0],
    { grain: 'y' },
  )
}

export const coffeeTable = kind(
  'coffeeTable',
  ['Coffee table', 'Table basse', 'Mesa de centro', 'Couchtisch', 'Mesa de centro'],
  'floor',
  {
    width: length(1000, 450, 1600),
    depth: length(1000, 450, 1200),
    height: length(360, 280, 520),
    style: choice('round', 'rectangular', 'oval', 'industrial', 'soft', 'ribbed', 'slim'),
    top: finish('walnut'),
    legs: finish('walnut'),
  },
  ({ width: w, depth: d, height: h, style, top: face, legs }, p) => {
    // The plinth is 0.6 h high while the top begins at 0.58 h, so the two overlap and no slit
    // opens between them at any height.
    if (style === 'soft') {
      // a block of stone or plaster on a plinth
      p.add(face, ovalTop(p, w, d, h * 0.42), [0, h * 0.58, 0]).add(
        legs,
        ovalTop(p, w * 0.62, d * 0.62, h * 0.6),
        [0, 0, 0],
      )
      return
    }
    if (style === 'ribbed') {
      p.add(face, ovalTop(p, w, d, 0.03), [0, h - 0.03, 0])
      fluted(p, legs, w * 0.82, d * 0.82, h - 0.03)
      return
    }
    if (style === 'slim') {
      // a sheet of glass on a thin frame, with a shelf under it
      p.block('glass', [w, 0.012, d], [0, h - 0.012, 0], { r: 0.003 })
      for (const x of [-1, 1])
        for (const z of [-1, 1])
          p.cylinder(legs, [0.009, 0.009, h - 0.012], [x * (w / 2 - 0.03), 0, z * (d / 2 - 0.03)], {
            sides: p.fine ? 24 : 6,
          })
      // The lower rails sit at 0.1, the height at which the shelf begins, and the upper ones just
      // under the glass. Rails and legs share the 0.03 inset, so their centre lines meet at the
      // corners.
      for (const y of [0.1, h - 0.024]) {
        for (const z of [-1, 1])
          p.tube(
            legs,
            [
              [-w / 2 + 0.03, y, z * (d / 2 - 0.03)],
              [w / 2 - 0.03, y, z * (d / 2 - 0.03)],
            ],
            0.007,
          )
        for (const x of [-1, 1])
          p.tube(
            legs,
            [
              [x * (w / 2 - 0.03), y, -d / 2 + 0.03],
              [x * (w / 2 - 0.03), y, d / 2 - 0.03],
            ],
            0.007,
          )
      }
      p.block(face, [w - 0.05, 0.016, d - 0.05], [0, 0.1, 0], { r: 0.004 })
      return
    }
    const flat = style === 'rectangular' || style === 'industrial',
      thick = flat ? 0.03 : 0.034
    top(p, face, flat ? 'rectangular' : style, w, d, h, thick)
    if (style === 'industrial') {
      for (const x of [-1, 1]) {
        for (const z of [-1, 1])
          p.block(legs, [0.02, h - thick, 0.02], [x * (w / 2 - 0.02), 0, z * (d / 2 - 0.02)], { r: 0.001 })
        // The rail is d - 0.06 long, exactly the space between the two legs. Its upper side is at
        // 0.09 + 0.02 = 0.11, where the shelf below is laid.
        p.block(legs, [0.02, 0.02, d - 0.06], [x * (w / 2 - 0.02), 0.09, 0], { r: 0.001 })
      }
      p.block(face, [w - 0.05, 0.018, d - 0.05], [0, 0.11, 0], { r: 0.003 })
    } else if (style === 'rectangular') {
      for (const x of [-1, 1])
        p.block(legs, [0.045, h - thick, d * 0.84], [x * (w / 2 - 0.16), 0, 0], { r: 0.01, grain: 'y' })
      // The inner faces of the slabs are w - 0.365 apart, so a shelf of w - 0.36 enters each by
      // 0.0025. Moving the slabs means changing this width as well.
      p.block(face, [w - 0.36, 0.022, d * 0.78], [0, 0.1, 0], { r: 0.004 })
    } else {
      // three upright slabs
      for (let i = 0; i < 3; i++) {
        // 2.0944 is a third of a turn in radians. Turning each slab by -a lays its long side along
        // the line from the centre outwards, so the three stand like spokes.
        const a = i * 2.0944 + 0.5
        p.block(legs, [Math.min(w, d) * 0.21, h - thick, 0.05], [Math.cos(a) * w * 0.27, 0, Math.sin(a) * d * 0.27], {
          r: 0.02,
          turn: [0, -a, 0],
          grain: 'y',
        })
      }
    }
  },
)

export const sideTable = kind(
  'sideTable',
  ['Side table', 'Bout de canapé', 'Mesa auxiliar', 'Beistelltisch', 'Mesa de apoio'],
  'floor',
  {
    width: length(450, 300, 650),
    depth: length(450, 300, 650),
    height: length(520, 380, 700),
    style: choice('slim', 'soft', 'industrial', 'ribbed', 'natural'),
    top: finish('oak'),
    legs: finish('blackMetal'),
  },
  ({ width: w, depth: d, height: h, style, top: face, legs }, p) => {
    if (style === 'soft') {
      const r = Math.min(w, d) / 2
      p.turned(
        face,
        [
          [0, 0],
          [r * 0.8, 0],
          [r * 0.86, 0.01],
          [r * 0.6, h * 0.48],
          [r * 0.98, h - 0.02],
          [r, h - 0.008],
          [r * 0.98, h],
          [0, h],
        ],
        [0, 0, 0],
        {},
      )
      return
    }
    if (style === 'natural') {
      // a piece of a trunk
      const n = p.fine ? 96 : p.far ? 8 : 20,
        m = p.fine ? 10 : 3,
        r = Math.min(w, d) / 2
      // The factors 3 and 7 on the angle are whole numbers, so the outline meets itself after a
      // full turn. y goes from 0 at the floor to 1 at the top; it narrows the trunk by 0.05 r and
      // shifts the small ripples a little, so the sides are not straight.
      const edge = (a: number, y: number) =>
        r * (0.9 + 0.07 * Math.sin(a * 3 + 1) * Math.cos(a) + 0.045 * Math.sin(a * 7 + y * 2) - 0.05 * y)
      p.add(
        face,
        sheet(
          n,
          m,
          (u, v) => {
            const a = u * 2 * Math.PI,
              q = edge(a, 1 - v)
            return [Math.cos(a) * q, (1 - v) * h, Math.sin(a) * q]
          },
          true,
        ),
        [0, 0, 0],
        { grain: 'y' },
      )
      // The cut face uses edge(a, 1), the same radius the side has at its upper end, and the same
      // n, so the rims coincide point for point. Changing either in one sheet only would open a
      // seam.
      p.add(
        face,
        sheet(
          n,
          1,
          (u, v) => {
            const a = u * 2 * Math.PI,
              q = edge(a, 1) * v
            return [Math.cos(a) * q, h, Math.sin(a) * q]
          },
          true,
        ),
      )
      return
    }
    p.add(face, ovalTop(p, w, d, 0.022), [0, h - 0.022, 0])
    if (style === 'ribbed') fluted(p, legs, w * 0.86, d * 0.86, h - 0.022)
    else if (style === 'slim') {
      // The pole begins inside the foot plate, which is 0.014 thick, and ends at h - 0.018, which
      // is 0.004 inside the top.
      p.cylinder(legs, [0.011, 0.011, h - 0.03], [0, 0.012, 0], { sides: p.fine ? 20 : 8 })
      p.cylinder(legs, [Math.min(w, d) * 0.33, Math.min(w, d) * 0.33, 0.014])
    } else
      for (let i = 0; i < 3; i++) {
        const a = i * 2.0944 + 0.3
        p.tube(
          legs,
          [
            [Math.cos(a) * w * 0.44, 0, Math.sin(a) * d * 0.44],
            [Math.cos(a) * w * 0.3, h - 0.02, Math.sin(a) * d * 0.3],
          ],
          0.008,
        )
      }
  },
)

export const diningTable = kind(
  'diningTable',
  ['Dining table', 'Table à manger', 'Mesa de comedor', 'Esstisch', 'Mesa de jantar'],
  'floor',
  {
    width: length(1900, 700, 3000),
    depth: length(950, 700, 1600),
    height: length(750, 700, 780),
    style: choice('rectangular', 'round', 'oval', 'industrial', 'classic'),
    top: finish('oak'),
    legs: finish('oak'),
  },
  ({ width: w, depth: d, height: h, style, top: face, legs }, p) => {
    const thick = 0.034,
      flat = style !== 'round' && style !== 'oval'
    top(p, face, flat ? 'rectangular' : style, w, d, h, thick)
    if (style === 'round') {
      const r = Math.min(w, d) / 2
      // The base is one closed profile from floor to the underside of the top. The points at 0.2
      // and h - 0.2 stay in rising order because the height option does not go below 0.7.
      p.turned(
        legs,
        [
          [0, 0],
          [r * 0.52, 0],
          [r * 0.52, 0.025],
          [r * 0.2, 0.06],
          [r * 0.15, 0.2],
          [r * 0.14, h - 0.2],
          [r * 0.26, h - thick],
          [0, h - thick],
        ],
        [0, 0, 0],
        { curved: false },
      )
    } else if (style === 'oval') {
      for (const x of [-1, 1])
        p.turned(
          legs,
          [
            [0, 0],
            [d * 0.2, 0],
            [d * 0.2, 0.02],
            [d * 0.16, h - thick],
            [0, h - thick],
          ],
          [x * w * 0.25, 0, 0],
        )
    } else if (style === 'industrial') {
      for (const x of [-1, 1]) {
        for (const z of [-1, 1])
          p.block(legs, [0.05, h - thick, 0.025], [x * (w / 2 - 0.14), 0, z * (d / 2 - 0.08)], { r: 0.002 })
        // One bar on the floor and one under the top join each pair of legs into a frame. At d -
        // 0.18 a bar is 0.005 longer than the gap, so it enters both legs.
        for (const y of [0, h - thick - 0.025])
          p.block(legs, [0.05, 0.025, d - 0.18], [x * (w / 2 - 0.14), y, 0], { r: 0.002 })
      }
    } else {
      // The turned legs are up to 0.044 in radius and stand further in than the square ones. Their
      // beads sit at fixed heights up to 0.6; only the last stretch follows h, which is at least
      // 0.7, so it still ends above them.
      const inset = style === 'classic' ? 0.07 : 0.045
      p.block(legs, [w - 0.22, 0.075, d - 0.2], [0, h - thick - 0.075, 0], { r: 0.003 })
      for (const x of [-1, 1]) {
        for (const z of [-1, 1]) {
          if (style === 'classic')
            p.turned(
              legs,
              [
                [0, 0],
                [0.02, 0],
                [0.026, 0.03],
                [0.03, 0.4],
                [0.042, 0.52],
                [0.03, 0.56],
                [0.044, 0.6],
                [0.044, h - thick],
                [0, h - thick],
              ],
              [x * (w / 2 - inset), 0, z * (d / 2 - inset)],
              { sides: p.fine ? 32 : 8 },
            )
          else
            p.block(legs, [0.065, h - thick, 0.065], [x * (w / 2 - inset), 0, z * (d / 2 - inset)], {
              r: 0.014,
              grain: 'y',
            })
        }
      }
    }
  },
)

export const desk = kind(
  'desk',
  ['Desk', 'Bureau', 'Escritorio', 'Schreibtisch', 'Escrivaninha'],
  'floor',
  {
    width: length(1400, 900, 2000),
    depth: length(680, 500, 900),
    height: length(740, 700, 1200),
    style: choice('slim', 'modern', 'industrial'),
    top: finish('oak'),
    legs: finish('oak'),
  },
  ({ width: w, depth: d, height: h, style, top: face, legs }, p) => {
    p.block(face, [w, 0.026, d], [0, h - 0.026, 0], { r: 0.005 })
    if (style === 'modern') {
      // a chest on one side, a panel on the other
      const cw = Math.min(0.42, w * 0.32),
        x = w / 2 - cw / 2 - 0.01
      p.block(face, [0.026, h - 0.026, d - 0.06], [-w / 2 + 0.03, 0, 0], { r: 0.003, grain: 'y' })
      p.block(face, [cw, h - 0.076, d - 0.08], [x, 0.05, -0.01], { r: 0.003 })
      p.block(face, [cw - 0.04, 0.052, d - 0.14], [x, 0, -0.01])
      for (let i = 0; i < 3; i++) {
        // Three equal fronts: h = 0.74 gives 0.21 each, less 0.005 for the joint. They start at
        // 0.053, just above the chest's lower edge, and reach 0.001 into its face so that they do
        // not float before it.
        const fh = (h - 0.11) / 3
        p.block(legs, [cw - 0.008, fh - 0.005, 0.018], [x, 0.053 + fh * i, d / 2 - 0.042], { r: 0.003 })
        if (!p.far) p.block('brass', [0.1, 0.008, 0.016], [x, 0.053 + fh * (i + 0.78), d / 2 - 0.026], { r: 0.003 })
      }
      return
    }
    if (style === 'slim') {
      p.block(legs, [w - 0.12, 0.09, d - 0.1], [0, h - 0.116, 0], { r: 0.003 })
      for (const x of [-1, 1]) {
        if (!p.far)
          p.block(face, [w / 2 - 0.11, 0.072, 0.012], [x * (w / 4 - 0.028), h - 0.108, d / 2 - 0.046], { r: 0.002 })
        if (!p.far)
          p.cylinder('brass', [0.005, 0.011, 0.02], [x * (w / 4 - 0.028), h - 0.072, d / 2 - 0.038], {
            turn: [Math.PI / 2, 0, 0],
            sides: p.fine ? 16 : 6,
          })
        // The two small turns tip each leg's upper end towards the middle, so the feet spread
        // outwards. The sign of each turn depends on the corner, and the upper ends disappear in
        // the apron.
        for (const z of [-1, 1])
          p.cylinder(legs, [0.013, 0.024, h - 0.03], [x * (w / 2 - 0.065), 0, z * (d / 2 - 0.065)], {
            turn: [-z * 0.035, 0, x * 0.035],
            sides: p.fine ? 24 : 8,
          })
      }
      return
    }
    for (const x of [-1, 1]) {
      for (const z of [-1, 1])
        p.block(legs, [0.03, h - 0.026, 0.03], [x * (w / 2 - 0.03), 0, z * (d / 2 - 0.03)], { r: 0.002 })
      p.block(legs, [0.03, 0.03, d - 0.09], [x * (w / 2 - 0.03), 0.06, 0], { r: 0.002 })
    }
    p.block(legs, [w - 0.09, 0.03, 0.03], [0, h - 0.1, -d / 2 + 0.03], { r: 0.002 })
  },
)
