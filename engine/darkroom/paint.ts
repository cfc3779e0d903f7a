import { halve } from './halve'
import { paintTexture } from '../furniture/textures/textures'

/** The memory for a texture, with room for smaller copies. */
export interface Canvas {
  name: string
  size: number
  color: Uint8Array
  normal: Uint8Array
}

export function paint({ name, size, ...canvas }: Canvas) {
  const { color, normal } = paintTexture(name, size)
  canvas.color.set(color)
  canvas.normal.set(normal)
  halve(canvas.color, size)
  halve(canvas.normal, size)
}
