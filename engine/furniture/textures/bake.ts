import type { Texture } from '../types'

export type Rgb = [r: number, g: number, b: number]
/** Colour (0 to 255) and height (mm) of a point; u and v run from 0 to 1 over the texture. */
export type Paint = (u: number, v: number) => [r: number, g: number, b: number, height: number]
/** What is drawn as a whole, as finely as `size` pixels can show it, before its points are asked for. */
export interface Drawing {
  drawn(size: number): Paint
}

export const rgb = (hex: string): Rgb => {
  const n = parseInt(hex.slice(1), 16)
  return [n >> 16, (n >> 8) & 255, n & 255]
}
export const blend = (a: Rgb, b: Rgb, t: number): Rgb => [
  a[0] + (b[0] - a[0]) * t,
  a[1] + (b[1] - a[1]) * t,
  a[2] + (b[2] - a[2]) * t,
]
export const grey = (light: number, height: number): [number, number, number, number] => [
  light * 255,
  light * 255,
  light * 255,
  height,
]

export function bake(size: number, metres: number, source: Paint | Drawing): Texture {
  const paint = typeof source === 'function' ? source : source.drawn(size)
  const color = new Uint8ClampedArray(size * size * 4)
  const normal = new Uint8ClampedArray(size * size * 4)
  const height = new Float32Array(size * size)
  for (let j = 0, k = 0; j < size; j++) {
    for (let i = 0; i < size; i++, k++) {
      const p = paint((i + 0.5) / size, (j + 0.5) / size)
      color[k * 4] = p[0]
      color[k * 4 + 1] = p[1]
      color[k * 4 + 2] = p[2]
      color[k * 4 + 3] = 255
      height[k] = p[3]
    }
  }
  const step = (metres * 2000) / size // mm between the two neighbours
  for (let j = 0, k = 0; j < size; j++) {
    const above = ((j + size - 1) % size) * size,
      below = ((j + 1) % size) * size
    for (let i = 0; i < size; i++, k++) {
      const dx = (height[j * size + ((i + 1) % size)] - height[j * size + ((i + size - 1) % size)]) / step
      const dy = (height[below + i] - height[above + i]) / step
      const length = 1 / Math.hypot(dx, dy, 1)
      normal[k * 4] = 127.5 - dx * length * 127.5
      normal[k * 4 + 1] = 127.5 + dy * length * 127.5
      normal[k * 4 + 2] = 127.5 + length * 127.5
      normal[k * 4 + 3] = 255
    }
  }
  return { size, metres, color, normal }
}
