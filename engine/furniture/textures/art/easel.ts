import { clamp } from '../../shapes/mesh'
import { fbm, randomly, waves } from '../../shapes/noise'
import { Sheet, type Spot } from '../Sheet'
import { rgb, type Drawing, type Rgb } from '../bake'

/** A picture for the wall. `format` is its width as part of its height; one on canvas fills its frame without a mat. */
export interface Print extends Drawing {
  format: number
  isCanvas?: boolean
}

export const scaled = (c: Rgb, f: number): Rgb => [c[0] * f, c[1] * f, c[2] * f]

type Draw = (sheet: Sheet, random: () => number) => void

/** On paper with a grain that one sees from near. */
export const onPaper = (format: number, seed: number, ground: string, draw: Draw, grain = 1): Print => ({
  format,
  drawn(size) {
    const sheet = new Sheet(size, size, format),
      base = rgb(ground)
    sheet.fill(() => base)
    draw(sheet, randomly(seed))
    return (u, v) => {
      const [r, g, b] = sheet.at(u, v),
        n = (waves(u * 230 * format, v * 230) * 4 + waves(u * 90 * format + 7, v * 90) * 2.5) * grain
      return [r + n, g + n, b + n, 0]
    }
  },
})

interface Brushwork {
  /** Largest and smallest touch, as parts of the height. */
  from?: number
  to?: number
  long?: number
  /** How much the touches differ in colour. */
  vary?: number
  flow?: (x: number, y: number) => number
  isCanvas?: boolean
}
/** From broad touches to fine ones. */
const rounds = 3

/** A scene, then painted over with thousands of touches of a brush, from broad to fine. */
export const inOil = (
  format: number,
  seed: number,
  draw: Draw,
  {
    from = 0.03,
    to = 0.007,
    long = 2.6,
    vary = 0.09,
    flow = (x, y) => fbm(x * 1.7 + seed, y * 1.7) * 1.5,
    isCanvas = false,
  }: Brushwork = {},
): Print => ({
  format,
  isCanvas,
  drawn(size) {
    const random = randomly(seed),
      scene = new Sheet(Math.max(16, Math.round((size / 2) * Math.min(1, format))), Math.max(16, size / 2), format),
      sheet = new Sheet(size, size, format)
    draw(scene, random)
    // from afar no touch of the brush is seen
    if (size < 64) return (u, v) => [...scene.at(u, v), 0]
    sheet.fill((x, y) => scene.at(x / format, y))
    const bright = (x: number, y: number) => {
      const c = scene.at(x / format, y)
      return c[0] + c[1] + c[2]
    }
    for (let n = 0; n < rounds; n++) {
      const broad = from * (to / from) ** (n / (rounds - 1)),
        count = Math.round((format * 0.9) / (broad * broad * long))
      for (let i = 0; i < count; i++) {
        const x = random() * format,
          y = random(),
          across = bright(x + broad, y) - bright(x - broad, y),
          down = bright(x, y + broad) - bright(x, y - broad),
          edge = Math.hypot(across, down)
        // fine touches only where there is something to see; at an edge the brush follows it, broad ones stay away
        if (n === rounds - 1 ? edge < 12 && random() > 0.25 : edge > 90 && n > 0) continue
        const c = scene.at(x / format, y),
          f = 1 + (random() - 0.5) * vary * 2,
          warm = (random() - 0.5) * vary * 40
        sheet.dab(
          x,
          y,
          edge > 40 ? Math.atan2(across, -down) : flow(x, y),
          broad * long * (edge > 40 ? 0.7 : 1),
          broad,
          [c[0] * f + warm, c[1] * f, c[2] * f - warm],
          random() * 200,
        )
      }
    }
    return (u, v) => {
      const [r, g, b] = sheet.at(u, v),
        n = waves(u * 250 * format, v * 250) * 3
      return [r + n, g + n, b + n, 0]
    }
  },
})

/** A broad brush that runs dry towards its end. */
export const brush = (color: string | Rgb, seed: number, { wet = 1, vary = 0.16 } = {}) => {
  const c = typeof color === 'string' ? rgb(color) : color
  return (along: number, across: number): [number, number, number, number] => {
    const hair =
      waves(across * 13 + seed * 7, along * 2.2 + seed) * 0.7 + waves(across * 31 + seed, along * 5 + 3) * 0.45
    const paint = wet * 1.5 - clamp(along) * 0.95 + hair * 1.1 - Math.max(0, Math.abs(across) - 0.82) * 4
    const rim = clamp((along + 0.015 + hair * 0.02) * 40) * clamp((1.015 - along + hair * 0.03) * 40),
      f = 1 + hair * vary
    return [c[0] * f, c[1] * f, c[2] * f, clamp(paint * 3.2) * rim]
  }
}

/** Cut or torn by hand: no line is quite straight. */
export const rough = (points: Spot[], amount = 0.003, seed = 0): Spot[] =>
  points.flatMap(([x, y], i) => {
    const [nx, ny] = points[(i + 1) % points.length],
      steps = Math.max(1, Math.round(Math.hypot(nx - x, ny - y) / 0.03))
    return Array.from({ length: steps }, (_, n): Spot => {
      const [px, py] = [x + ((nx - x) * n) / steps, y + ((ny - y) * n) / steps]
      return [px + waves(px * 14 + seed, py * 14) * amount, py + waves(px * 14, py * 14 + seed + 5) * amount]
    })
  })
export const box = (x: number, y: number, w: number, h: number): Spot[] => [
  [x, y],
  [x + w, y],
  [x + w, y + h],
  [x, y + h],
]
export const round = (x: number, y: number, rx: number, ry = rx, from = 0, to = 2 * Math.PI, n = 48): Spot[] =>
  Array.from({ length: n + 1 }, (_, i) => [
    x + Math.cos(from + ((to - from) * i) / n) * rx,
    y + Math.sin(from + ((to - from) * i) / n) * ry,
  ])
