import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import sharp from 'sharp'

import type { KeptOrder } from './work'
import { bringModel } from '../furniture/kinds/uploaded'
import { readModel } from '../furniture/modelFile/readModel'
import { bringPicture } from '../furniture/textures/brought'

const side = 1024

/** Reads the users' own models and pictures that a plan needs. A surface whose picture is gone stays plain. */
export async function bringUploads(shapes: KeptOrder['shapes'], folder: string): Promise<void> {
  for (const [id, shape] of Object.entries(shapes)) {
    const { model, finish } = shape?.values ?? {}
    const [, picture] = /^own\/(.+)/.exec(String(finish)) ?? []
    try {
      if (model) await bring(String(model), readFileSync(join(folder, String(model), 'model.glb')))
      if (picture) await hang(String(finish), readFileSync(join(folder, picture, 'picture.jpg')))
    } catch (error) {
      console.error(`An upload could not be read: ${String(model ?? finish)}`, error)
      if (picture) shapes[id] = undefined
    }
  }
}

async function bring(name: string, file: Uint8Array) {
  const { model, pictures } = readModel(file, name)
  for (const [texture, picture] of pictures) await hang(texture, picture)
  bringModel(name, model)
}

async function hang(name: string, file: Uint8Array) {
  const pixels = await sharp(file).rotate().resize(side, side, { fit: 'fill' }).ensureAlpha().raw().toBuffer()
  bringPicture(name, { size: side, color: new Uint8ClampedArray(pixels) })
}
