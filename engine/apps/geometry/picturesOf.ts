import type { Texture } from 'three'

import { squareOf } from './pixels'
import { mostPictures } from '../../furniture/modelFile/glb'

const largest = 1024

/** A model's pictures as files. One that can't be drawn is left out, and so are too many. */
export async function picturesOf(pictures: ReadonlyMap<string, Texture>): Promise<Map<string, Uint8Array>> {
  const files = new Map<string, Uint8Array>()
  for (const [name, texture] of [...pictures].slice(0, mostPictures)) {
    const file = await squareOf(texture, largest)?.convertToBlob({ type: 'image/jpeg', quality: 0.88 })
    if (file) files.set(name, new Uint8Array(await file.arrayBuffer()))
  }
  return files
}
