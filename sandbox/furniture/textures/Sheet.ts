/*
 * Holds an image as three floats per pixel, row after row from the top, and paints, blurs and
 * samples it. Drawing calls return the sheet for chaining, and their order matters: a fill
 * overwrites everything, while polygons and dots are mixed over what is there by one shared
 * blending step. Each axis has its own factor from drawing units to pixels, so a dot stays round
 * even if the pixels aren't square.
 */
import type { Rgb } from './bake'

export type Spot = [x: number, y: number]
/** One colour, or one for each place; the fourth value says how much it covers. */
export type Ink = Rgb | ((x: number, y: number) => readonly [r: number, g: number, b: number, cover?: number])

/**
 * Something to draw on, for what isn't a pattern: shapes with smooth edges, laid over each other. Its height is 1, its
 * width as given, and x and y run from its upper left corner, whatever the pixels' own proportions.
 */
export class Sheet {
  readonly data: Float32Array
  /**
   * Coverage of the row a polygon is at, reused for its next row and the next polygon. It has to
   * be back at zero after each row, or leftovers would show in what follows.
   */
  private readonly cover: Float32Array

  constructor(readonly columns: number, readonly rows: number, readonly width: number) {
    this.data = new Float32Array(columns * rows * 3)
    this.cover = new Float32Array(columns + 1)
  }

  fill(paint: (x: number, y: number) => Rgb): this {
    for (let j = 0, k = 0; j < this.rows; j++) {
      for (let i = 0; i < this.columns; i++, k += 3) this.data.set(paint(((i + 0.5) / this.columns) * this.width, (j + 0.5) / this.rows), k)
    }
    return this
  }

  polygon(points: readonly Spot[], ink: Ink, cover = 1): this {
    const lines = 4, toColumn = this.columns / this.width
    let [top, bottom] = [Infinity, -Infinity]
    for (const [, y] of points) [top, bottom] = [Math.min(top, y), Math.max(bottom, y)]
    const crossings: number[] = []
    for (let j = Math.max(0, Math.floor(top * this.rows)); j < Math.min(this.rows, Math.ceil(bottom * this.rows)); j++) {
      let [from, to] = [this.columns, 0]
      for (let line = 0; line < lines; line++) {
        const y = (j + (line + 0.5) / lines) / this.rows
        crossings.length = 0
        for (let n = 0, last = points.length - 1; n < points.length; last = n++) {
          const [ax, ay] = points[last], [bx, by] = points[n]
          // Each end counts on one side only, so an outline passing through a corner is crossed
          // once there and the crossings come in pairs. A level edge never passes the test, which
          // also keeps by - ay from being 0.
          if (ay <= y !== by <= y) crossings.push((ax + ((y - ay) / (by - ay)) * (bx - ax)) * toColumn)
        }
        crossings.sort((a, b) => a - b)
        for (let n = 0; n + 1 < crossings.length; n += 2) {
          const a = Math.max(0, crossings[n]), b = Math.min(this.columns, crossings[n + 1])
          if (b <= a) continue
          const first = Math.floor(a), last = Math.min(this.columns - 1, Math.floor(b))
          if (first < from) from = first
          if (last + 1 > to) to = last + 1
          // A span from 2.25 to 4.5 gives column 2 a share of 0.75, column 3 all and column 4
          // half, each divided by the four lines, so a pixel covered on all of them comes to 1.
          for (let i = first; i <= last; i++) this.cover[i] += (Math.min(b, i + 1) - Math.max(a, i)) / lines
        }
      }
      for (let i = from; i < to; i++) {
        if (this.cover[i] > 0) this.lay(i, j, ink, this.cover[i] * cover)
        this.cover[i] = 0
      }
    }
    return this
  }

  /** A dot with a soft edge. */
  dot(x: number, y: number, r: number, ink: Ink, cover = 1, soft = 0.4): this {
    const [px, py] = [this.columns / this.width, this.rows]
    for (let j = Math.max(0, Math.floor((y - r) * py)); j <= Math.min(this.rows - 1, (y + r) * py); j++) {
      for (let i = Math.max(0, Math.floor((x - r) * px)); i <= Math.min(this.columns - 1, (x + r) * px); i++) {
        const d = Math.hypot((i + 0.5) / px - x, (j + 0.5) / py - y) / r
        if (d < 1) this.lay(i, j, ink, cover * Math.min(1, (1 - d) / soft))
      }
    }
    return this
  }

  /** As a lens shows what it isn't focused on: each point becomes a disc. Colours are amounts of light here. */
  blur(r: number): this {
    const { columns, rows, data } = this, px = (r * columns) / this.width, py = r * rows, high = Math.floor(py)
    // Running totals along each row, starting from zero, so that a stretch of pixels is summed by
    // one subtraction. They are complete before the first result is written, which is what lets
    // the blur overwrite `data` in place.
    const sums = new Float64Array((columns + 1) * rows * 3)
    for (let j = 0; j < rows; j++) for (let i = 0; i < columns; i++) for (let c = 0; c < 3; c++) {
      const k = (j * (columns + 1) + i) * 3 + c
      sums[k + 3] = sums[k] + data[(j * columns + i) * 3 + c]
    }
    // Half the disc's width on each of its rows: with px and py at 5, rows 3 away from the middle
    // reach 4 pixels to either side. The fallback to 1 avoids 0 / 0 for a radius of 0.
    const halves = Array.from({ length: high * 2 + 1 }, (_, n) => Math.round(px * Math.sqrt(Math.max(0, 1 - ((n - high) / (py || 1)) ** 2))))
    for (let j = 0, k = 0; j < rows; j++) for (let i = 0; i < columns; i++, k += 3) {
      let r0 = 0, g0 = 0, b0 = 0, count = 0
      for (let n = 0; n < halves.length; n++) {
        // Above and below the sheet its edge row is repeated; at the sides the stretch is cut
        // short and `count` shrinks with it, so the edges don't darken.
        const row = Math.min(rows - 1, Math.max(0, j + n - high)) * (columns + 1), a = Math.max(0, i - halves[n]), b = Math.min(columns, i + halves[n] + 1)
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
    // Pixel centres lie at half steps, hence the 0.5. Stopping 1.001 short of the count leaves a
    // neighbour to the right and below to mix with, which takes at least two columns and two rows.
    const x = Math.min(this.columns - 1.001, Math.max(0, u * this.columns - 0.5)), y = Math.min(this.rows - 1.001, Math.max(0, v * this.rows - 0.5))
    const i = Math.floor(x), j = Math.floor(y), s = x - i, t = y - j, k = (j * this.columns + i) * 3, below = k + this.columns * 3, d = this.data
    const mixed = (c: number) => (d[k + c] * (1 - s) + d[k + 3 + c] * s) * (1 - t) + (d[below + c] * (1 - s) + d[below + 3 + c] * s) * t
    return [mixed(0), mixed(1), mixed(2)]
  }

  private lay(i: number, j: number, ink: Ink, cover: number) {
    const k = (j * this.columns + i) * 3, d = this.data
    const c = typeof ink === 'function' ? ink(((i + 0.5) / this.columns) * this.width, (j + 0.5) / this.rows) : ink
    const t = cover * (c[3] ?? 1)
    d[k] += (c[0] - d[k]) * t
    d[k + 1] += (c[1] - d[k + 1]) * t
    d[k + 2] += (c[2] - d[k + 2]) * t
  }
}
