import { chartLength, type Luxels } from './Luxels'

/** Looks up the baked light of a scene. Between luxels it is mixed. */
export class LightmapSampler {
  red = 0
  green = 0
  blue = 0

  constructor(
    private readonly luxels: Luxels,
    private readonly light: Float32Array,
  ) {}

  /** Reads the light of triangle `t` at (u, v) on it, which is the place (x, y, z). */
  read(t: number, u: number, v: number, x: number, y: number, z: number) {
    const { light } = this
    const { ofTriangle, charts, width, texel } = this.luxels
    const first = ofTriangle[t * 3]
    if (first >= 0) {
      this.mix(first, ofTriangle[t * 3 + 1], ofTriangle[t * 3 + 2], 1 - u - v, u, v)
      return
    }
    const o = ~first * chartLength
    const column = along(charts, o, 3, x, y, z) / texel - 0.5
    const row = along(charts, o, 6, x, y, z) / texel - 0.5
    const i = Math.floor(column)
    const j = Math.floor(row)
    const s = column - i
    const r = row - j
    const a = ((charts[o + 10] + j) * width + charts[o + 9] + i) * 3
    const b = a + width * 3
    this.red = (light[a] * (1 - s) + light[a + 3] * s) * (1 - r) + (light[b] * (1 - s) + light[b + 3] * s) * r
    this.green = (light[a + 1] * (1 - s) + light[a + 4] * s) * (1 - r) + (light[b + 1] * (1 - s) + light[b + 4] * s) * r
    this.blue = (light[a + 2] * (1 - s) + light[a + 5] * s) * (1 - r) + (light[b + 2] * (1 - s) + light[b + 5] * s) * r
  }

  private mix(a: number, b: number, c: number, w: number, u: number, v: number) {
    const { light } = this
    this.red = light[a * 3] * w + light[b * 3] * u + light[c * 3] * v
    this.green = light[a * 3 + 1] * w + light[b * 3 + 1] * u + light[c * 3 + 1] * v
    this.blue = light[a * 3 + 2] * w + light[b * 3 + 2] * u + light[c * 3 + 2] * v
  }
}

/** The luxel next to a place on a triangle: enough where many rays are averaged. */
export function nearestLuxel(
  { ofTriangle, charts, width, texel }: Luxels,
  t: number,
  u: number,
  v: number,
  x: number,
  y: number,
  z: number,
): number {
  const first = ofTriangle[t * 3]
  if (first >= 0) {
    const w = 1 - u - v
    return w >= u && w >= v ? first : ofTriangle[t * 3 + (u >= v ? 1 : 2)]
  }
  const o = ~first * chartLength
  const column = Math.floor(along(charts, o, 3, x, y, z) / texel)
  const row = Math.floor(along(charts, o, 6, x, y, z) / texel)
  return (charts[o + 10] + row) * width + charts[o + 9] + column
}

/** How far a place lies from the first corner of the chart at `o`, along its columns (3) or its rows (6). */
const along = (charts: Luxels['charts'], o: number, way: 3 | 6, x: number, y: number, z: number) =>
  (x - charts[o]) * charts[o + way] +
  (y - charts[o + 1]) * charts[o + way + 1] +
  (z - charts[o + 2]) * charts[o + way + 2]
