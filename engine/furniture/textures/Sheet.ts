/*
 * Paints anti-aliased shapes into an array of floating-point colours. The drawing methods work out
 * how much of each pixel a shape covers, then blend the ink over what is there. No transparency is
 * stored, so the order of calls decides what lies on top, and `fill` replaces everything drawn
 * before it. `blur` rewrites the finished picture in place and `at` samples it. The functions at
 * the end turn a few points into smooth paths, which `polygon` and `stroke` can take.
 */
import type { Rgb } from './bake'
import { waves } from '../shapes/noise'

export type Spot = [x: number, y: number]
/** One colour, or one for each place; the fourth value says how much it covers. */
export type Ink = Rgb | ((x: number, y: number) => readonly [r: number, g: number, b: number, cover?: number])

/**
 * Something to draw on, for what isn't a pattern: shapes with smooth edges, laid over each other. Its height is 1, its
 * width as given, and x and y run from its upper left corner, whatever the pixels' own proportions.
 */
export class Sheet {
  /**
   * Red, green and blue for each pixel, row by row from the top. It starts at 0, and nothing here
   * clamps it.
   */
  readonly data: Float32Array
  /**
   * Scratch for one pixel row of `polygon`, which relies on finding it all zero and leaves it so.
   */
  private readonly cover: Float32Array

  constructor(
    readonly columns: number,
    readonly rows: number,
    readonly width: number,
  ) {
    this.data = new Float32Array(columns * rows * 3)
    this.cover = new Float32Array(columns + 1)
  }

  fill(paint: (x: number, y: number) => Rgb): this {
    for (let j = 0, k = 0; j < this.rows; j++) {
      for (let i = 0; i < this.columns; i++, k += 3)
        this.data.set(paint(((i + 0.5) / this.columns) * this.width, (j + 0.5) / this.rows), k)
    }
    return this
  }

  /**
   * The outline closes itself, and where it overlaps itself an even number of times a hole is
   * left. Each pixel row is cut by four scan lines, with exact cover sideways: a span from column
   * 2.25 to 4.5 adds 0.75, 1 and 0.5 to columns 2, 3 and 4, each divided by 4.
   */
  polygon(points: readonly Spot[], ink: Ink, cover = 1): this {
    const lines = 4,
      toColumn = this.columns / this.width
    let [top, bottom] = [Infinity, -Infinity]
    for (const [, y] of points) [top, bottom] = [Math.min(top, y), Math.max(bottom, y)]
    const crossings: number[] = []
    for (
      let j = Math.max(0, Math.floor(top * this.rows));
      j < Math.min(this.rows, Math.ceil(bottom * this.rows));
      j++
    ) {
      let [from, to] = [this.columns, 0]
      for (let line = 0; line < lines; line++) {
        const y = (j + (line + 0.5) / lines) / this.rows
        crossings.length = 0
        for (let n = 0, last = points.length - 1; n < points.length; last = n++) {
          const [ax, ay] = points[last],
            [bx, by] = points[n]
          // Counting only one end of an edge makes a corner shared by two edges cross once, not
          // twice. Level edges never cross, so the division can't be by zero.
          if (ay <= y !== by <= y) crossings.push((ax + ((y - ay) / (by - ay)) * (bx - ax)) * toColumn)
        }
        crossings.sort((a, b) => a - b)
        for (let n = 0; n + 1 < crossings.length; n += 2) {
          const a = Math.max(0, crossings[n]),
            b = Math.min(this.columns, crossings[n + 1])
          // Spans wholly beside the sheet end up empty or reversed after the clamping.
          if (b <= a) continue
          const first = Math.floor(a),
            last = Math.min(this.columns - 1, Math.floor(b))
          if (first < from) from = first
          if (last + 1 > to) to = last + 1
          for (let i = first; i <= last; i++) this.cover[i] += (Math.min(b, i + 1) - Math.max(a, i)) / lines
        }
      }
      // Only the touched columns are laid and zeroed; if there were none, `from` is still beyond
      // `to` and the loop doesn't run.
      for (let i = from; i < to; i++) {
        if (this.cover[i] > 0) this.lay(i, j, ink, this.cover[i] * cover)
        this.cover[i] = 0
      }
    }
    return this
  }

  /** A dot with a soft edge. */
  dot(x: number, y: number, r: number, ink: Ink, cover = 1, soft = 0.4): this {
    const [px, py] = [this.columns / this.width, this.rows],
      left = Math.max(0, Math.floor((x - r) * px)),
      right = Math.min(this.columns - 1, (x + r) * px)
    for (let j = Math.max(0, Math.floor((y - r) * py)); j <= Math.min(this.rows - 1, (y + r) * py); j++) {
      const dy = ((j + 0.5) / py - y) / r
      for (let i = left; i <= right; i++) {
        const dx = ((i + 0.5) / px - x) / r,
          d = dx * dx + dy * dy
        // With `soft` at 0.4 the inner 60% of the radius is covered fully; at 80% it is (1 - 0.8)
        // / 0.4 = half.
        if (d < 1) this.lay(i, j, ink, cover * Math.min(1, (1 - Math.sqrt(d)) / soft))
      }
    }
    return this
  }

  /** A line of any width. `ink` learns how far along it a place lies (0 to 1) and how far across (-1 to 1). */
  stroke(
    path: readonly Spot[],
    r: number | ((along: number) => number),
    ink:
      | Rgb
      | ((
          along: number,
          across: number,
          x: number,
          y: number,
        ) => readonly [r: number, g: number, b: number, cover?: number]),
    cover = 1,
  ): this {
    const { columns, rows } = this,
      [px, py] = [columns / this.width, rows],
      radius = typeof r === 'number' ? () => r : r
    // The margin rests on 17 samples, so a radius function must change slowly between them.
    const widest = typeof r === 'number' ? r : Math.max(...Array.from({ length: 17 }, (_, i) => radius(i / 16)))
    const lengths = path.map((p, i) => (i ? Math.hypot(p[0] - path[i - 1][0], p[1] - path[i - 1][1]) : 0)),
      total = lengths.reduce((sum, l) => sum + l, 0) || 1
    const xs = path.map(p => p[0]),
      ys = path.map(p => p[1]),
      margin = widest + 1 / py
    const left = Math.max(0, Math.floor((Math.min(...xs) - margin) * px)),
      right = Math.min(columns, Math.ceil((Math.max(...xs) + margin) * px))
    const top = Math.max(0, Math.floor((Math.min(...ys) - margin) * py)),
      bottom = Math.min(rows, Math.ceil((Math.max(...ys) + margin) * py))
    if (right <= left || bottom <= top) return this
    // First the nearest segment is found for every pixel, then each pixel is inked once. Inking
    // segment by segment would lay half-transparent ink twice at the joints.
    const wide = right - left,
      near = new Float32Array(wide * (bottom - top)).fill(Infinity),
      along = new Float32Array(near.length),
      across = new Float32Array(near.length)
    for (let n = 1, gone = 0; n < path.length; gone += lengths[n++]) {
      const [ax, ay] = path[n - 1],
        [dx, dy] = [path[n][0] - ax, path[n][1] - ay],
        l = lengths[n]
      // A repeated point has no direction, and its zero length would be divided by below.
      if (!l) continue
      const i0 = Math.max(left, Math.floor((Math.min(ax, ax + dx) - margin) * px)),
        i1 = Math.min(right, Math.ceil((Math.max(ax, ax + dx) + margin) * px))
      for (
        let j = Math.max(top, Math.floor((Math.min(ay, ay + dy) - margin) * py));
        j < Math.min(bottom, (Math.max(ay, ay + dy) + margin) * py);
        j++
      ) {
        for (let i = i0; i < i1; i++) {
          // The distance uses the clamped `t`, which rounds the ends. `along` keeps the unclamped
          // `s`, so `ink` may get values a little outside 0 to 1 there.
          const x = (i + 0.5) / px - ax,
            y = (j + 0.5) / py - ay,
            s = (x * dx + y * dy) / (l * l),
            t = s < 0 ? 0 : s > 1 ? 1 : s
          const d = Math.hypot(x - t * dx, y - t * dy),
            k = (j - top) * wide + i - left
          if (d >= near[k]) continue
          near[k] = d
          // With segments of 1 and 3, the middle of the second lies at (1 + 0.5 * 3) / 4 = 0.625.
          along[k] = (gone + s * l) / total
          across[k] = (dx * y - dy * x) / l
        }
      }
    }
    const pixel = Math.min(px, py)
    for (let j = top, k = 0; j < bottom; j++)
      for (let i = left; i < right; i++, k++) {
        if (near[k] > margin) continue
        // The edge fades over one pixel and is half covered at the radius itself. The second limit
        // thins out hairlines: a radius of 0.1 pixel gives at most 0.2 cover. A radius of 0 gives
        // none, so it is skipped before `across` is divided by it.
        const own = radius(Math.min(1, Math.max(0, along[k]))),
          part = Math.min(1, Math.min((own - near[k]) * pixel + 0.5, own * 2 * pixel))
        if (part <= 0) continue
        const c = typeof ink === 'function' ? ink(along[k], across[k] / own, (i + 0.5) / px, (j + 0.5) / py) : ink
        this.mix(i, j, c, part * cover * (c[3] ?? 1))
      }
    return this
  }

  /** One touch of a bristle brush, thicker on its upper edge: thousands of them make a painting. */
  dab(x: number, y: number, angle: number, length: number, r: number, [red, green, blue]: Rgb, seed: number) {
    const [px, py] = [this.columns / this.width, this.rows],
      [c, s] = [Math.cos(angle), Math.sin(angle)]
    // Half the extent of the turned rectangle: `length` and `r` both count from its middle.
    const [rx, ry] = [Math.abs(c) * length + Math.abs(s) * r, Math.abs(s) * length + Math.abs(c) * r]
    for (let j = Math.max(0, Math.floor((y - ry) * py)); j < Math.min(this.rows, (y + ry) * py); j++) {
      for (let i = Math.max(0, Math.floor((x - rx) * px)); i < Math.min(this.columns, (x + rx) * px); i++) {
        const dx = (i + 0.5) / px - x,
          dy = (j + 0.5) / py - y,
          a = (dx * c + dy * s) / length,
          b = (dy * c - dx * s) / r
        if (a * a > 1 || b * b > 1) continue
        // The bristle depends only on the place across, so streaks run lengthwise. It also frays
        // the ends: a `hair` of 0.5 stops at 0.8 of the half length, one of 1 at 0.6.
        const hair = bristles[((seed + (b + 1) * 24) | 0) & 255],
          end = (1 - Math.abs(a)) * 4 - hair * 1.6,
          side = (1 - b * b) * 5
        const cover = Math.min(1, end, side) * (0.82 + hair * 0.18)
        if (cover <= 0) continue
        const f = 1 + (hair - 0.5) * 0.13 - b * 0.05
        this.mix(i, j, [red * f, green * f, blue * f], cover)
      }
    }
  }

  /** As a lens shows what it isn't focused on: each point becomes a disc. Colours are amounts of light here. */
  blur(r: number): this {
    const { columns, rows, data } = this,
      px = (r * columns) / this.width,
      py = r * rows,
      high = Math.floor(py)
    // Running sums along each row, with a leading zero, give any span by one subtraction. They
    // also hold the old colours, so `data` can be overwritten below.
    const sums = new Float64Array((columns + 1) * rows * 3)
    for (let j = 0; j < rows; j++)
      for (let i = 0; i < columns; i++)
        for (let c = 0; c < 3; c++) {
          const k = (j * (columns + 1) + i) * 3 + c
          sums[k + 3] = sums[k] + data[(j * columns + i) * 3 + c]
        }
    // Half the disc's width in each of its rows: with a radius of 5 pixels, the row 3 from the
    // middle reaches 4 to either side.
    const halves = Array.from({ length: high * 2 + 1 }, (_, n) =>
      Math.round(px * Math.sqrt(Math.max(0, 1 - ((n - high) / (py || 1)) ** 2))),
    )
    for (let j = 0, k = 0; j < rows; j++)
      for (let i = 0; i < columns; i++, k += 3) {
        let r0 = 0,
          g0 = 0,
          b0 = 0,
          count = 0
        for (let n = 0; n < halves.length; n++) {
          // Rows beyond the edge repeat the outermost one, while columns are cut off; `count`
          // follows the real widths, so borders don't darken.
          const row = Math.min(rows - 1, Math.max(0, j + n - high)) * (columns + 1),
            a = Math.max(0, i - halves[n]),
            b = Math.min(columns, i + halves[n] + 1)
          const [s, e] = [(row + a) * 3, (row + b) * 3]
          r0 += sums[e] - sums[s]
          g0 += sums[e + 1] - sums[s + 1]
          b0 += sums[e + 2] - sums[s + 2]
          count += b - a
        }
        data[k] = r0 / count
        data[k + 1] = g0 / count
        data[k + 2] = b0 / count
      }
    return this
  }

  /** Between the pixels; u and v run from 0 to 1. */
  at(u: number, v: number): Rgb {
    // Colours sit at pixel centres, hence the half. Stopping just short of the last centre keeps
    // the right and lower neighbours inside the array; this needs at least two columns and two
    // rows.
    const x = Math.min(this.columns - 1.001, Math.max(0, u * this.columns - 0.5)),
      y = Math.min(this.rows - 1.001, Math.max(0, v * this.rows - 0.5))
    const i = Math.floor(x),
      j = Math.floor(y),
      s = x - i,
      t = y - j,
      k = (j * this.columns + i) * 3,
      below = k + this.columns * 3,
      d = this.data
    const mixed = (c: number) =>
      (d[k + c] * (1 - s) + d[k + 3 + c] * s) * (1 - t) + (d[below + c] * (1 - s) + d[below + 3 + c] * s) * t
    return [mixed(0), mixed(1), mixed(2)]
  }

  private lay(i: number, j: number, ink: Ink, cover: number) {
    const c = typeof ink === 'function' ? ink(((i + 0.5) / this.columns) * this.width, (j + 0.5) / this.rows) : ink
    this.mix(i, j, c, cover * (c[3] ?? 1))
  }

  /**
   * Moves the colour towards `c` by the part `t`: 0.2 under an ink of 1 at 0.25 becomes 0.4.
   */
  private mix(i: number, j: number, c: readonly [number, number, number, number?], t: number) {
    const k = (j * this.columns + i) * 3,
      d = this.data
    d[k] += (c[0] - d[k]) * t
    d[k + 1] += (c[1] - d[k + 1]) * t
    d[k + 2] += (c[2] - d[k + 2]) * t
  }
}

/**
 * The length must stay 256, as `dab` wraps its index with `& 255`.
 */
const bristles = Float32Array.from({ length: 256 }, (_, i) =>
  Math.min(1, Math.max(0, 0.5 + waves(i * 0.37, 3.3) * 0.7 + waves(i * 0.9, 9.1) * 0.4)),
)

/** Through all points, without corners. */
export function curve(points: readonly Spot[], steps = 8): Spot[] {
  // A cubic per segment, which starts at `b` and ends at `c`, bent by the neighbours on both
  // sides. At the ends the outermost point stands in for the absent neighbour. The result has
  // (points - 1) * steps + 1 places.
  const out: Spot[] = [points[0]]
  for (let i = 1; i < points.length; i++) {
    const [a, b, c, d] = [
      points[Math.max(0, i - 2)],
      points[i - 1],
      points[i],
      points[Math.min(points.length - 1, i + 1)],
    ]
    for (let n = 1; n <= steps; n++) {
      const t = n / steps,
        at = (k: 0 | 1) =>
          0.5 *
          (2 * b[k] +
            (c[k] - a[k]) * t +
            (2 * a[k] - 5 * b[k] + 4 * c[k] - d[k]) * t * t +
            (3 * b[k] - a[k] - 3 * c[k] + d[k]) * t * t * t)
      out.push([at(0), at(1)])
    }
  }
  return out
}
/** The same for an outline. */
export const closed = (points: readonly Spot[], steps = 8): Spot[] => {
  const n = points.length
  // The outline is run past its start on both sides so that the join bends like any other corner,
  // then the excess is cut off. Four points at 8 steps give 57 places, of which 33 stay; the first
  // point comes back as the last, so a stroke closes too.
  return curve([points[n - 2], points[n - 1], ...points, points[0], points[1]], steps).slice(steps * 2, -steps)
}
