/*
 * Makes abstract pictures, each a Print whose callback paints on a Sheet. Positions count in
 * heights of the sheet: y runs from 0 at the top to 1 at the bottom, x from 0 to the format.
 * Palettes begin with the ground colour. Paint goes down from back to front, so the order of the
 * strokes is part of the picture. The seed shifts noise and brushes, while random is drawn from in
 * sequence: one more call changes everything decided after it.
 */
import { box, brush, inOil, onPaper, rough, round, scaled, type Print } from './easel'
import { clamp, smoothstep } from '../../shapes/mesh'
import { fbm, waves } from '../../shapes/noise'
import { closed, curve, type Sheet, type Spot } from '../Sheet'
import { blend, rgb, type Rgb } from '../bake'

/** Broad strokes beside and over each other; `p`: paper, then the colours from back to front. */
export const fields = (format: number, seed: number, p: string[]): Print =>
  onPaper(format, seed, p[0], (s, random) => {
    const rows = p.length - 1
    for (let i = 0; i < rows; i++) {
      // More colours mean thinner strokes, so that the rows still fit. Three colours lie around
      // 0.17, 0.41 and 0.65, with thick between 0.135 and 0.165.
      const y = 0.17 + (i / rows) * 0.72,
        thick = 0.3 / rows + 0.035 + random() * 0.03
      for (let k = 0; k < 2; k++) {
        // The two strokes of a colour lie 0.45 of thick above and below y. Neighbours are pulled
        // from opposite ends, so that their beginnings don't line up on one side.
        const lift = (k - 0.5) * thick * 0.9,
          from = format * (0.1 + random() * 0.07),
          to = format * (0.9 - random() * 0.1),
          turned = (i + k) % 2
        const path: Spot[] = [
          [from, y + lift],
          [format * 0.38, y + lift + (random() - 0.5) * 0.03],
          [format * 0.66, y + lift + (random() - 0.5) * 0.03],
          [to, y + lift + (random() - 0.5) * 0.02],
        ]
        s.stroke(
          curve(turned ? path.reverse() : path, 6),
          thick * 0.62,
          brush(p[i + 1], seed + i * 3 + k, { wet: 1.05 + random() * 0.25 }),
          0.95,
        )
      }
    }
  })

/** One movement of a large brush with ink, and a seal beside it. */
export const gesture = (seed: number, ground: string, ink: string, seal: string): Print =>
  onPaper(0.72, seed, ground, s => {
    const turn = (r: number, from: number, to: number): Spot[] =>
      Array.from({ length: 40 }, (_, i) => {
        // Dividing by 39 lets the last of the 40 points land on the end angle. From -2.2 to 3.55
        // is 5.75 radians, half a radian short of a full turn, so the ring stays open.
        const a = from + ((to - from) * i) / 39
        return [0.36 + Math.cos(a) * r * (1 + i * 0.0016), 0.44 + Math.sin(a) * r * (1.04 + i * 0.001)]
      })
    s.stroke(turn(0.2, -2.2, 3.55), t => 0.042 * (1.1 - t * 0.55), brush(ink, seed, { wet: 1.08, vary: 0.3 }))
    s.stroke(
      curve(
        [
          [0.2, 0.8],
          [0.34, 0.785],
          [0.52, 0.8],
        ],
        8,
      ),
      t => 0.011 * (1.2 - t),
      brush(ink, seed + 4, { wet: 0.95 }),
    )
    s.polygon(rough(box(0.545, 0.845, 0.028, 0.028), 0.004, 3), rgb(seal), 0.85)
  })

/** Large shapes laid down with a broad brush, one over the other, and a line that holds them together; on canvas. */
export const canvas = (format: number, seed: number, p: string[]): Print => ({
  ...onPaper(
    format,
    seed,
    p[0],
    (s, random) => {
      // The first colour is the ground and the last one the line. Those between become shapes, so
      // two colours alone give none.
      const c = p.map(rgb),
        line = c[c.length - 1]
      const sweep = (
        x: number,
        y: number,
        angle: number,
        length: number,
        r: number,
        color: Rgb,
        k: number,
        wet: number,
      ) => {
        // t runs from -1 to 1, so length is half the stroke. The factor 1 - t * t keeps both ends
        // on the straight axis and pushes only the middle aside, by up to 0.03.
        const bend = (random() - 0.5) * 0.06,
          spot = (t: number): Spot => [
            x + Math.cos(angle) * length * t - Math.sin(angle) * bend * (1 - t * t),
            y + Math.sin(angle) * length * t + Math.cos(angle) * bend * (1 - t * t),
          ]
        const path = curve([-1, -0.5, 0, 0.5, 1].map(spot), 5)
        s.stroke(k % 2 ? path : path.reverse(), r, brush(color, seed + k, { wet, vary: 0.12 }), 0.96)
      }
      for (let i = 0; i < 14; i++)
        sweep(
          format * random(),
          (i + 0.5) / 14,
          (random() - 0.5) * 0.25,
          format * 0.75,
          0.055,
          scaled(c[0], 0.95 + random() * 0.1),
          i,
          1.3,
        )
      for (let i = 1; i < c.length - 1; i++) {
        // The fixed steps spread the shapes instead of leaving them to chance, and the remainders
        // keep them off the edges. With seed 1 the first shape lies at 0.751 of the width and
        // 0.508 of the height.
        const x = format * (0.2 + ((i * 0.381 + seed * 0.17) % 0.62)),
          y = 0.2 + ((i * 0.618 + seed * 0.29) % 0.6),
          angle = (random() - 0.5) * 1.1,
          rows = 4 + Math.floor(random() * 3),
          r = 0.034 + random() * 0.012,
          half = 0.13 + random() * 0.12
        // There are at most six rows, so i * 7 + k never gives two shapes the same brush seed.
        for (let k = 0; k < rows; k++) {
          // Rows lie 1.55 r apart, at right angles to the stroke. Outer rows are shorter, which
          // rounds the shape: of four, the outer two measure 0.91 of half and the inner two 1.12,
          // before chance varies them.
          const t = (k + 0.5) / rows - 0.5,
            off = t * rows * r * 1.55
          sweep(
            x - Math.sin(angle) * off,
            y + Math.cos(angle) * off,
            angle + (random() - 0.5) * 0.06,
            half * (1.15 - t * t * 1.7) * (0.9 + random() * 0.2),
            r,
            scaled(c[i], 0.94 + random() * 0.12),
            i * 7 + k,
            1.12,
          )
        }
      }
      s.stroke(
        curve(
          Array.from({ length: 6 }, (_, i): Spot => [
            format * (0.1 + i * 0.165),
            0.72 - i * 0.075 + (random() - 0.5) * 0.34,
          ]),
          12,
        ),
        t => 0.0035 + 0.004 * Math.sin(t * 8) ** 2,
        brush(line, seed, { wet: 1.25 }),
        0.92,
      )
    },
    1.4,
  ),
  isCanvas: true,
})

/** Colour that floats in colour, its edges open. */
export const floating = (format: number, seed: number, p: string[], split = 0.58): Print =>
  inOil(
    format,
    seed,
    s => {
      const c = p.map(rgb)
      // The smallest distance to an edge counts. It is negative outside the field, which gives 0,
      // and reaches full colour 0.035 inside. The noise moves that border in and out.
      const inside = (x: number, y: number, top: number, bottom: number) => {
        const n = fbm(x * 6 + seed, y * 6) * 0.028,
          m = format * 0.09
        return smoothstep(0, 0.035, Math.min(x - m, format - m - x, y - top, bottom - y) + n)
      }
      // A strip of ground 0.045 high stays between the two fields. The split must stay well below
      // 0.885, or the lower field has no height left.
      s.fill((x, y) => {
        const f = 1 + fbm(x * 3, y * 3 + seed) * 0.1
        return scaled(
          blend(blend(c[0], c[1], inside(x, y, 0.07, split) * 0.94), c[2], inside(x, y, split + 0.045, 0.93) * 0.94),
          f,
        )
      })
    },
    { from: 0.045, to: 0.016, long: 2, vary: 0.035, isCanvas: true, flow: (x, y) => fbm(x * 2 + seed, y * 2) * 2 },
  )

/** Leaves and pebbles cut from painted paper, each on its own field. */
export const cutPaper = (format: number, seed: number, p: string[]): Print =>
  onPaper(format, seed, p[0], (s, random) => {
    const [columns, rows] = format > 1 ? [3, 2] : [2, 3],
      c = p.slice(1).map(rgb),
      [w, h] = [(format - 0.14) / columns, 0.86 / rows]
    const washed = (color: Rgb, k: number) => (x: number, y: number) =>
      scaled(color, 1 + waves(x * 5 + k, y * 70) * 0.05 + fbm(x * 5, y * 5 + k) * 0.06)
    for (let i = 0; i < columns * rows; i++) {
      // The front colour is one or two places after the ground's, so with two colours to choose
      // from they coincide in odd cells. The call of frond then takes the next colour. Comparing
      // with === works because both are entries of c.
      const [x, y] = [0.07 + (i % columns) * w, 0.07 + Math.floor(i / columns) * h],
        ground = c[(i * 2 + Math.floor(i / columns)) % c.length],
        front = c[(i * 2 + 1 + Math.floor(i / columns) + (i % 2)) % c.length]
      s.polygon(rough(box(x + 0.004, y + 0.004, w - 0.008, h - 0.008), 0.004, i), washed(ground, i))
      frond(
        s,
        x + w / 2,
        y + h * 0.92,
        h * 0.84,
        (random() - 0.5) * 0.5,
        3 + Math.floor(random() * 3),
        w * 0.42,
        washed(front === ground ? c[(c.indexOf(front) + 1) % c.length] : front, i + 9),
        random,
      )
    }
  })
/** A stem with rounded lobes on both sides, in one piece. */
function frond(
  s: Sheet,
  x: number,
  y: number,
  h: number,
  lean: number,
  lobes: number,
  reach: number,
  ink: (x: number, y: number) => Rgb,
  random: () => number,
) {
  const at = (t: number): Spot => [x + Math.sin(lean) * h * t * 0.5 + Math.sin(t * 3) * lean * 0.05, y - h * t]
  s.stroke(
    [0, 0.25, 0.5, 0.75, 0.96].map(at),
    t => 0.013 - t * 0.005,
    (_a, _b, px, py) => ink(px, py),
  )
  // Each step sets a pair of lobes, the last one a single lobe on top, with side 0: three lobes
  // make seven shapes.
  for (let i = 0; i <= lobes; i++)
    for (const side of i === lobes ? [0] : [-1, 1]) {
      const t = 0.12 + (i / (lobes + 0.4)) * 0.78,
        [bx, by] = at(t),
        a = side * (1.05 - t * 0.5) + lean * 0.6,
        l = reach * (side ? (0.95 - Math.abs(t - 0.42) * 0.75) * (0.9 + random() * 0.2) : 0.55),
        wide = Math.min(l * 0.24, (h * 0.3) / (lobes + 1.2))
      // u counts in lengths of the lobe, v in its half width. The outline begins at u = -0.05,
      // behind the foot, so that no gap opens at the stem.
      const spot = (u: number, v: number): Spot => [
        bx + Math.sin(a) * u * l + Math.cos(a) * v * wide,
        by - Math.cos(a) * u * l + Math.sin(a) * v * wide,
      ]
      s.polygon(
        closed(
          [
            spot(-0.05, 0.25),
            spot(0.35, 0.75),
            spot(0.75, 1.05),
            spot(1, 0.45),
            spot(1.02, -0.4),
            spot(0.72, -0.95),
            spot(0.3, -0.6),
            spot(-0.05, -0.25),
          ],
          5,
        ),
        ink,
      )
    }
}

/** Half circles and bars that share their edges, printed in a few inks. */
export const composed = (format: number, seed: number, p: string[]): Print =>
  onPaper(format, seed, p[0], (s, random) => {
    // A format of 0.72 gives three columns of 0.173, four rows that fit into 0.8, and a top of
    // 0.153 that centres them.
    const c = p.slice(1).map(rgb),
      n = format > 0.9 ? 4 : 3,
      cell = (format - 0.2) / n,
      rows = Math.floor(0.8 / cell),
      top = (1 - rows * cell) / 2
    const ink = (color: Rgb) => (x: number, y: number) =>
      scaled(color, 1 + waves(x * 160, y * 160) * 0.05 + fbm(x * 9, y * 9) * 0.05)
    let last = -1
    for (let j = 0; j < rows; j++)
      for (let i = 0; i < n; i++) {
        const [x, y] = [0.1 + i * cell, top + j * cell],
          kind = Math.floor(random() * 7)
        let k = Math.floor(random() * c.length)
        // With two or more colours, no cell repeats the colour chosen just before, even across the
        // end of a row. The cell above may still match.
        if (k === last) k = (k + 1) % c.length
        last = k
        // The offset runs from 1 to c.length - 1, so the second ink differs from the first if
        // there are two or more. Of four colours, k = 2 leaves 3, 0 and 1.
        const [a, b] = [ink(c[k]), ink(c[(k + 1 + Math.floor(random() * (c.length - 1))) % c.length])],
          quarter = Math.floor(random() * 4)
        if (kind < 6) s.polygon(box(x, y, cell, cell), a)
        // The corner that the quarter circle turns around, clockwise from the top left. The angles
        // below belong to this order: with y pointing down, each arc opens into its cell.
        const [qx, qy] = [x + (quarter === 0 || quarter === 3 ? 0 : cell), y + (quarter < 2 ? 0 : cell)]
        if (kind < 2)
          s.polygon([[qx, qy], ...round(qx, qy, cell, cell, (quarter * Math.PI) / 2, ((quarter + 1) * Math.PI) / 2)], b)
        else if (kind === 2)
          s.polygon(
            round(
              x + cell / 2,
              y + (quarter % 2 ? cell : 0),
              cell / 2,
              cell / 2,
              quarter % 2 ? Math.PI : 0,
              quarter % 2 ? 2 * Math.PI : Math.PI,
            ),
            b,
          )
        else if (kind === 3)
          for (let q = 0; q < 4; q++)
            s.polygon(
              quarter % 2 ? box(x + (q * cell) / 4, y, cell / 8, cell) : box(x, y + (q * cell) / 4, cell, cell / 8),
              b,
            )
        else if (kind === 4) s.polygon(round(x + cell / 2, y + cell / 2, cell * 0.3), b)
      }
  })

/** Lines of equal height, as on a walker's map. */
export const contours = (format: number, seed: number, ground: string, line: string, accent: string): Print =>
  onPaper(format, seed, ground, s => {
    const [a, b, c] = [ground, line, accent].map(rgb),
      step = 0.002
    const height = (x: number, y: number) =>
      (waves(x * 2.4 + seed, y * 2.4) + waves(x * 5 + 3, y * 5 + seed) * 0.3) * 15
    s.fill((x, y) => {
      if (x < 0.08 || x > format - 0.08 || y < 0.08 || y > 0.92) return a
      // Dividing the rest to the nearest whole height by the slope gives a distance on paper, so
      // steep and gentle ground get equally thick lines. At h = 7.2 and a slope of 40 the line is
      // 0.005 away, too far to show.
      const h = height(x, y),
        slope = Math.hypot(height(x + step, y) - h, height(x, y + step) - h) / step,
        nearest = Math.round(h),
        away = Math.abs(h - nearest) / (slope + 1e-6)
      const thick = nearest % 5 === 0 ? 0.0019 : 0.0009
      // Edges in falling order make smoothstep 1 on the line and 0 beside it. The slope fades
      // lines on nearly flat ground, where they would spread into blots.
      return blend(a, nearest % 5 === 0 ? c : b, smoothstep(thick + 0.0012, thick, away) * clamp(slope / 4))
    })
  })

/** A hanging woven by hand: blocks of wool on their warp, fringes below. */
export const woven = (format: number, seed: number, p: string[]): Print =>
  onPaper(format, seed, p[0], (s, random) => {
    const c = p.slice(1).map(rgb),
      [left, right, top, bottom] = [format * 0.17, format * 0.83, 0.13, 0.74],
      rows = 92,
      threads = 74
    const peak = (x: number, k: number) => Math.abs(((x * (2 + k)) % 1) - 0.5) * 2
    s.polygon(box(left + 0.006, top + 0.008, right - left, bottom - top + 0.13), scaled(rgb(p[0]), 0.86), 0.6)
    s.polygon(box(left, top, right - left, bottom - top), (x, y) => {
      const u = (x - left) / (right - left),
        v = (y - top) / (bottom - top),
        row = Math.floor(v * rows),
        i = Math.floor(u * threads)
      // The peaks turn the borders between colours into zigzags. Of five colours, v = 0.42 picks
      // field 2 at the left edge but 1 a quarter of the way across. The band can leave 0 to 1,
      // hence the clamp.
      const band = v + peak(u, 0) * 0.13 - 0.06,
        field = clamp(Math.floor(band * c.length), 0, c.length - 1)
      // Every crossing is a bump with dark grooves around it, and every other one is dimmer.
      // Fractions taken with floor keep the sines from going negative, where these powers would
      // give NaN.
      const over =
        Math.sin((u * threads - i) * Math.PI) ** 0.5 *
        ((row + i) % 2 ? 1 : 0.86) *
        Math.sin((v * rows - row) * Math.PI) ** 0.4
      return scaled(c[field], 0.62 + over * 0.42 + waves(row * 1.7, u * 6) * 0.07)
    })
    s.stroke(
      [
        [left - 0.05, top - 0.004],
        [right + 0.05, top - 0.004],
      ],
      0.009,
      (_t, w) => scaled(rgb('#b08b62'), 0.95 - w * 0.25),
    )
    for (let i = 0; i < 80; i++) {
      // Fringes begin just inside the cloth so that no gap shows, and grow from 0.1 at the sides
      // to 0.15 in the middle.
      const x = left + ((i + 0.5) / 80) * (right - left),
        l = 0.1 + (1 - Math.abs((i / 79) * 2 - 1)) * 0.05 + random() * 0.01
      s.stroke(
        [
          [x, bottom - 0.002],
          [x + (random() - 0.5) * 0.006, bottom + l * 0.5],
          [x + (random() - 0.5) * 0.01, bottom + l],
        ],
        0.0024,
        scaled(c[c.length - 1], 0.78 + random() * 0.28),
      )
    }
  })

/** Thin parallel lines that bend around something that isn't drawn. */
export const lines = (format: number, seed: number, ground: string, ink: string): Print =>
  onPaper(format, seed, ground, s => {
    const c = rgb(ink)
    for (let i = 0; i < 46; i++) {
      const y = 0.14 + (i / 45) * 0.72
      s.stroke(
        Array.from({ length: 60 }, (_, k): Spot => {
          // The lift is 1 at the centre of the bump and 0.37 at 0.2 above or below it. It raises a
          // line by about 0.1, six times the distance between lines.
          const x = format * 0.12 + (k / 59) * format * 0.76,
            lift = Math.exp(-(((x - format * 0.46) / (format * 0.2)) ** 2) - ((y - 0.47) / 0.2) ** 2)
          return [x, y - lift * 0.1 * (1 + waves(x * 7 + seed, y * 3) * 0.7) + waves(x * 2.6, y * 2.2 + seed) * 0.02]
        }),
        0.0013,
        (t, w) => [...scaled(c, 1 - w * 0.1), 0.86 + waves(t * 30, i) * 0.25] as const,
      )
    }
  })
