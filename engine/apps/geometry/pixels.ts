import type { Texture } from 'three'

/** Four bytes for each pixel, the first row on top. */
interface Pixels {
  data: Uint8ClampedArray<ArrayBuffer>
  width: number
  height: number
}

/** Enough to tell what a texture is like. */
const coarse = 128

export function pixelsOf(texture: Texture): Pixels | undefined {
  const canvas = bareOf(texture) ?? squareOf(texture, coarse)
  if (!canvas || 'data' in canvas) return canvas
  return canvas.getContext('2d')?.getImageData(0, 0, canvas.width, canvas.height)
}

/** A texture's picture, stretched to a square whose side is a power of two. */
export function squareOf(texture: Texture, largest: number): OffscreenCanvas | undefined {
  const source = drawableOf(texture)
  if (!source) return undefined
  const side = Math.min(largest, 2 ** Math.ceil(Math.log2(Math.max(source.width, source.height, 4))))
  const canvas = new OffscreenCanvas(side, side)
  const context = canvas.getContext('2d')
  if (!context) return undefined
  // A JPEG file has no transparency.
  context.fillStyle = '#ffffff'
  context.fillRect(0, 0, side, side)
  context.imageSmoothingQuality = 'high'
  context.drawImage(source, 0, 0, side, side)
  return canvas
}

function drawableOf(texture: Texture): ImageBitmap | OffscreenCanvas | undefined {
  const bare = bareOf(texture)
  if (!bare) return texture.image instanceof ImageBitmap ? texture.image : undefined
  const canvas = new OffscreenCanvas(bare.width, bare.height)
  canvas.getContext('2d')?.putImageData(new ImageData(bare.data, bare.width, bare.height), 0, 0)
  return canvas
}

/** Some formats are unpacked to bare pixels, several sizes of them. */
function bareOf({ image, mipmaps }: Texture): Pixels | undefined {
  const { data, width, height } = (mipmaps?.[0] ?? image ?? {}) as { data?: Uint8Array<ArrayBuffer> } & Omit<
    Pixels,
    'data'
  >
  if (data?.length !== width * height * 4) return undefined
  return { data: new Uint8ClampedArray(data.buffer, data.byteOffset, data.length), width, height }
}
