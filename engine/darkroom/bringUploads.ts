import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import sharp from 'sharp'

import type { KeptOrder } from './work'
import { bringModel } from '../furniture/kinds/uploaded'
import { readModel } from '../furniture/modelFile/readModel'
import { bringPicture } from '../furniture/textures/brought'

const side = 1024
/** Bytes in memory. A home with more uploads than this was made to fill it. */
const mostBytes = 1500 * 2 ** 20
/** A picture, and the texture that is made of it. */
const pictureBytes = side * side * 4 * 3

/** Reads the users' own models and pictures that a plan needs. A surface whose picture is gone stays plain. */
export async function bringUploads(shapes: KeptOrder['shapes'], folder: string): Promise<void> {
  let bytes = 0
  for (const [id, shape] of Object.entries(shapes)) {
    const { model, finish } = shape?.values ?? {}
    const [, picture] = /^own\/(.+)/.exec(String(finish)) ?? []
    try {
      if (model) bytes += await bring(String(model), readFileSync(join(folder, String(model), 'model.glb')))
      if (picture) bytes += await hang(String(finish), readFileSync(join(folder, picture, 'picture.jpg')))
    } catch (error) {
      console.error(`An upload could not be read: ${String(model ?? finish)}`, error)
      if (picture) shapes[id] = undefined
    }
    if (bytes > mostBytes) throw new Error('The home holds too many uploads')
  }
}

async function bring(name: string, file: Uint8Array): Promise<number> {
  const { model, pictures } = readModel(file, name)
  for (const [texture, picture] of pictures) await hang(texture, picture)
  bringModel(name, model)
  return file.length + pictures.size * pictureBytes
}

async function hang(name: string, file: Uint8Array): Promise<number> {
  const pixels = await sharp(file).rotate().resize(side, side, { fit: 'fill' }).ensureAlpha().raw().toBuffer()
  bringPicture(name, { size: side, color: new Uint8ClampedArray(pixels) })
  return pictureBytes
}
