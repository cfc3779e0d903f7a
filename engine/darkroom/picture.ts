import { join } from 'node:path'
import sharp from 'sharp'

import { Studio, type Photograph } from './Studio'
import { seenIn, type SeenItem } from './pins'
import type { KeptOrder, Taken, Work } from './work'
import type { Item } from '../plan/types'
import { photographersCameraAt, toScene } from '../rays/view'

/** Pixels of the picture's width in which things are looked for: more would find no other ones. */
const searchedWidth = 640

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

function spotsIn({ owners, width, height }: Photograph, items: readonly Item[]): SeenItem[] {
  const step = Math.max(1, Math.floor(width / searchedWidth))
  const [columns, rows] = [Math.floor(width / step), Math.floor(height / step)]
  const seen = Uint16Array.from(
    { length: columns * rows },
    (_, i) => owners[Math.floor(i / columns) * step * width + (i % columns) * step],
  )
  return seenIn(seen, columns, rows, items)
}
