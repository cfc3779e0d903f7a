import type { Texture } from '../types'

/** A square picture, its first row on top. */
export interface Pixels {
  /** A power of two. */
  size: number
  color: Uint8ClampedArray
}

const pictures = new Map<string, Pixels>()

/** Makes a texture of a picture that a user brought. Each process that draws with it has to be given it. */
export const bringPicture = (name: string, pixels: Pixels) => void pictures.set(name, pixels)

export const isBrought = (name: string) => pictures.has(name)

/** Fills one square metre of texture coordinates. */
export function broughtTexture(name: string, size: number): Texture | undefined {
  const picture = pictures.get(name)
  if (!picture) return undefined
  const normal = new Uint8ClampedArray(size * size * 4)
  new Uint32Array(normal.buffer).fill(0xffff8080)
  return { size, metres: 1, color: resized(picture, size), normal }
}

/** Shrunk, each pixel is the mean of those that it stands for. */
function resized({ size: from, color }: Pixels, to: number): Uint8ClampedArray {
  if (from === to) return color.slice()
  const result = new Uint8ClampedArray(to * to * 4)
  const step = from / to
  const reach = Math.max(1, Math.floor(step))
  for (let y = 0; y < to; y++)
    for (let x = 0; x < to; x++) {
      const first = (Math.floor(y * step) * from + Math.floor(x * step)) * 4
      for (let c = 0; c < 4; c++) {
        let sum = 0
        for (let i = 0; i < reach; i++) for (let j = 0; j < reach; j++) sum += color[first + (i * from + j) * 4 + c]
        result[(y * to + x) * 4 + c] = sum / (reach * reach)
      }
    }
  return result
}
