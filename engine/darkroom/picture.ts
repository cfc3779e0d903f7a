import { join } from 'node:path'
import sharp from 'sharp'

import { Studio, type Photograph } from './Studio'
import { spotsIn } from './pins'
import type { KeptOrder, Taken, Work } from './work'
import { photographersCameraAt, toScene } from '../rays/view'

/** A photograph from where the user stood, or of the whole level from above. */
export async function takePicture({ order, level, means, folder, busy }: Work<PictureOrder>): Taken {
  const { view, fov, backplate } = order
  const { width, height } = means
  const studio = new Studio(level, [view.eye], order, means, busy)
  try {
    const camera = photographersCameraAt(toScene(view.eye), toScene(view.sight), fov, width / height)
    const photograph = await studio.photograph(camera, means)
    // Smaller copies are made of the JPEG, also where the picture itself has to be a PNG.
    await asJpeg(photograph).toFile(join(folder, 'picture.jpg'))
    if (backplate === 'transparent') await asSharp(photograph).png().toFile(join(folder, 'picture.png'))
    return spotsIn(photograph, level.items)
  } finally {
    await studio.end()
  }
}

export type PictureOrder = Extract<KeptOrder, { view: unknown }>

export const asSharp = ({ pixels, width, height }: Photograph) =>
  sharp(Buffer.from(pixels.buffer), { raw: { width, height, channels: 4 } })

export const asJpeg = (photograph: Photograph) =>
  asSharp(photograph).flatten({ background: '#ffffff' }).jpeg({ quality: 92, mozjpeg: true })
