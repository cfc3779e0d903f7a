import { paintTexture } from './textures'
import type { Texture } from '../types'

export interface Order {
  name: string
  size: number
}
export type Painted = Texture & { name: string }

/** A worker of its own: a wooden floor takes some hundred milliseconds. */
self.onmessage = ({ data: { name, size } }: MessageEvent<Order>) => {
  const painted: Painted = { name, ...paintTexture(name, size) }
  // Handed over, not copied.
  self.postMessage(painted, { transfer: [painted.color.buffer, painted.normal.buffer] })
}
