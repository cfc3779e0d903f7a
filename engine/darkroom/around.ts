import { join } from 'node:path'

import { Studio, type Photograph } from './Studio'
import { asJpeg, type PictureOrder } from './picture'
import type { Taken, Work } from './work'
import { cameraAt, toScene, type Triple } from '../rays/view'

/** From the middle of the head to either eye, in metres. */
const eyeDistance = 0.032

/**
 * The five pictures of a 360° view: all around, the same for each eye, a smaller one for tours, and what one sees first,
 * for lists.
 */
export async function takeAround({ order, level, means, folder, busy }: Work<PictureOrder>): Taken {
  const { view } = order
  const studio = new Studio(level, [view.eye], order, means, busy)
  try {
    const { eye, ahead } = cameraAt(toScene(view.eye), toScene({ ...view.sight, z: view.eye.z }), 90, 1)
    const save = (photograph: Photograph, name: string) => asJpeg(photograph).toFile(join(folder, `${name}.jpg`))
    const { width, height } = means
    const small = { ...means, width: width / 2, height: height / 2 }
    const all = await studio.photograph({ eye, ahead }, means)
    await save(all, 'photosphere')
    await save(flattened(all, ahead), 'gallery')
    await asJpeg(all).resize(small.width, small.height).toFile(join(folder, 'krpanoTour.jpg'))
    await save(await studio.photograph({ eye, ahead, aside: -eyeDistance }, small), 'stereo360Left')
    await save(await studio.photograph({ eye, ahead, aside: eyeDistance }, small), 'stereo360Right')
    return []
  } finally {
    await studio.end()
  }
}

/** The view straight ahead from the middle of a 360° view, as a normal camera would see it. */
function flattened({ pixels, owners, width, height }: Photograph, ahead: Triple): Photograph {
  const size = { width: Math.round(width / 8) * 4, height: Math.round((width * 9) / 16 / 8) * 4 }
  const flat = new Uint8Array(size.width * size.height * 4)
  const { edges } = cameraAt([0, 0, 0], ahead, 60, size.width / size.height)
  const { right, up } = edges
  const middle = Math.atan2(ahead[2], ahead[0])
  for (let y = 0; y < size.height; y++)
    for (let x = 0; x < size.width; x++) {
      const across = ((x + 0.5) / size.width) * 2 - 1
      const over = 1 - ((y + 0.5) / size.height) * 2
      const [dx, dy, dz] = [0, 1, 2].map(k => ahead[k] + right[k] * across + up[k] * over)
      const turn = (Math.atan2(dz, dx) - middle) / (2 * Math.PI) + 1.5
      const rise = 0.5 - Math.atan2(dy, Math.hypot(dx, dz)) / Math.PI
      const from = Math.floor(rise * height) * width + Math.floor((turn % 1) * width)
      flat.set(pixels.subarray(from * 4, from * 4 + 4), (y * size.width + x) * 4)
    }
  return { ...size, pixels: flat, owners }
}
