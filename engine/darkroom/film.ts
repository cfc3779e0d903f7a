import h264 from 'h264-mp4-encoder'
import { closeSync, openSync, writeSync } from 'node:fs'
import { join } from 'node:path'

import { FilmStudio } from './FilmStudio'
import { listKeyFrames } from './keyFrames'
import { asJpeg } from './picture'
import type { KeptOrder, Taken, Work } from './work'
import { framesOf } from '../plan/cameraPath'
import { cameraAt, toScene } from '../rays/view'

/** After this many frames comes one that needs none before it: players go on from there. */
const framesPerKey = 20

/** Follows the path that the user recorded. The light is worked out once, as nothing moves but the camera. */
export async function takeFilm({ order, level, means, folder, busy }: Work<FilmOrder>): Taken {
  const { width, height, framesPerSecond } = means
  const views = framesOf(order.path, framesPerSecond)
  const studio = new FilmStudio(level, order.path, order, means, busy)
  const encoder = await h264.createH264MP4Encoder()
  const file = openSync(join(folder, 'video.mp4'), 'w+')
  try {
    Object.assign(encoder.FS, { write: writerTo(file) })
    Object.assign(encoder, { width, height, frameRate: framesPerSecond, quantizationParameter: 28, speed: 5 })
    encoder.groupOfPictures = framesPerKey
    encoder.initialize()
    for (const [i, { view, fov }] of views.entries()) {
      const camera = cameraAt(toScene(view.eye), toScene(view.sight), fov, width / height)
      const frame = await studio.frame(camera, means)
      if (i === 0) await asJpeg(frame).toFile(join(folder, 'preview.jpg'))
      encoder.addFrameRgba(frame.pixels)
    }
    encoder.finalize()
    listKeyFrames(file, framesPerKey)
    return []
  } finally {
    encoder.delete()
    closeSync(file)
    await studio.end()
  }
}

/** The encoder would keep its whole file in memory: each minute of a large film takes 200 MB. */
const writerTo = (file: number) => (stream: { position: number }, bytes: Uint8Array, from: number, length: number) => {
  const written = writeSync(file, bytes, from, length, stream.position)
  stream.position += written
  return written
}

type FilmOrder = Extract<KeptOrder, { path: unknown }>
