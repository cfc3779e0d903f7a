import type { Texture } from 'three'

import { mostPictures } from '../../furniture/modelFile/glb'
import { bringPicture } from '../../furniture/textures/brought'

const largest = 1024

/** Makes textures of a model's pictures, and answers them as files. One that can't be drawn is left out, and so are too many. */
export async function picturesOf(pictures: ReadonlyMap<string, Texture>): Promise<Map<string, Uint8Array>> {
  const files = new Map<string, Uint8Array>()
  for (const [name, { image }] of [...pictures].slice(0, mostPictures)) {
    const canvas = squareOf(image)
    const context = canvas?.getContext('2d')
    if (!canvas || !context) continue
    const { data } = context.getImageData(0, 0, canvas.width, canvas.height)
    bringPicture(name, { size: canvas.width, color: data })
    const file = await canvas.convertToBlob({ type: 'image/jpeg', quality: 0.88 })
    files.set(name, new Uint8Array(await file.arrayBuffer()))
  }
  return files
}

function squareOf(image: unknown): OffscreenCanvas | undefined {
  const source = drawable(image)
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

const drawable = (image: unknown) =>
  image instanceof ImageBitmap || image instanceof HTMLImageElement || image instanceof HTMLCanvasElement
    ? image.width && image.height
      ? image
      : undefined
    : undefined
