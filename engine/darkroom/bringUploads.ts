import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import sharp from 'sharp'

import type { KeptOrder } from './work'
import { bringModel } from '../furniture/kinds/uploaded'
import { readModel } from '../furniture/modelFile/readModel'
import { bringPicture } from '../furniture/textures/brought'

const side = 1024
/** Bytes in memory. */
const mostBytes = 1500 * 2 ** 20
/** A picture, and the texture that is made of it. */
const pictureBytes = side * side * 4 * 3

/**
 * Reads the users' own models and pictures that a plan needs. A surface stays plain if its picture is gone, or if there
 * are more than fit into the memory: somebody else's room may have brought them.
 */
export async function bringUploads(shapes: KeptOrder['shapes'], folder: string): Promise<void> {
  let room = mostBytes
  const take = (bytes: number) => {
    if (bytes > room) throw new Error('The home holds too many uploads')
    room -= bytes
  }
  for (const [id, shape] of Object.entries(shapes)) {
    const { model, finish } = shape?.values ?? {}
    const [, picture] = /^own\/(.+)/.exec(String(finish)) ?? []
    try {
      if (model) await bring(String(model), readFileSync(join(folder, String(model), 'model.glb')), take)
      if (picture) await hang(String(finish), readFileSync(join(folder, picture, 'picture.jpg')), take)
    } catch (error) {
      console.error(`An upload could not be read: ${String(model ?? finish)}`, error)
      if (picture) shapes[id] = undefined
    }
  }
}

type Take = (bytes: number) => void

async function bring(name: string, file: Uint8Array, take: Take) {
  const { model, pictures } = readModel(file, name)
  take(file.length)
  for (const [texture, picture] of pictures) await hang(texture, picture, take)
  bringModel(name, model)
}

async function hang(name: string, file: Uint8Array, take: Take) {
  take(pictureBytes)
  const pixels = await sharp(file).rotate().resize(side, side, { fit: 'fill' }).ensureAlpha().raw().toBuffer()
  bringPicture(name, { size: side, color: new Uint8ClampedArray(pixels) })
}
