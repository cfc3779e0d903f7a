/**
 * The frame buffer: what the rays of a picture brought back, shared by all threads: 21 bytes for a pixel, as large pictures have
 * millions.
 */
export interface Negative {
  width: number
  height: number
  /** Linear light. */
  light: Float32Array
  /** The colour of what is seen, without its light, and where its surface looks: the denoiser keeps their edges. */
  color: Uint8Array
  way: Int8Array
  /** How much of the pixel shows a thing, not what lies behind everything. */
  cover: Uint8Array
  /** The item that stands there, counted from 1. */
  owners: Uint16Array
}

export function emptyNegative(width: number, height: number): Negative {
  const count = width * height
  return {
    width,
    height,
    light: new Float32Array(new SharedArrayBuffer(count * 12)),
    color: new Uint8Array(new SharedArrayBuffer(count * 3)),
    way: new Int8Array(new SharedArrayBuffer(count * 3)),
    cover: new Uint8Array(new SharedArrayBuffer(count)),
    owners: new Uint16Array(new SharedArrayBuffer(count * 2)),
  }
}
