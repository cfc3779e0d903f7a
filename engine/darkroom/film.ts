import h264 from 'h264-mp4-encoder'
import { join } from 'node:path'

import { FilmParts } from './FilmParts'
import { FilmStudio } from './FilmStudio'
import { asJpeg } from './picture'
import type { KeptOrder, Taken, Work } from './work'
import { sightAt } from '../plan/cameraPath'
import { cameraAt, toScene } from '../rays/view'

/** The frames of a part. The encoder begins anew after so many in any case. */
const partLength = 20

/**
 * Follows the path that the user recorded. The light is worked out once, as nothing moves but the camera. Between two
 * parts the work can be interrupted: the next call goes on there. The light can take hours, so it rests in its midst.
 */
export async function takeFilm({ order, level, means, folder, busy, rest = busy }: Work<FilmOrder>): Taken {
  const { path } = order
  const { width, height, framesPerSecond } = means
  const [start, end] = [path[0].t, path[path.length - 1].t]
  const count = Math.max(1, Math.round(((end - start) / 1000) * framesPerSecond))
  const views = Array.from({ length: count }, (_, i) => sightAt(path, start + (i * 1000) / framesPerSecond))
  const eyes = views.filter((_, i) => i % framesPerSecond === 0).map(({ view }) => view.eye)
  const parts = new FilmParts(folder)
  const studio: FilmStudio = new FilmStudio(level, eyes, order, means, () => (studio.isLit ? busy() : rest(false)))
  studio.exposure = parts.exposure
  try {
    while (parts.count * partLength < count) {
      const first = parts.count * partLength
      const encoder = await h264.createH264MP4Encoder()
      try {
        Object.assign(encoder, { width, height, frameRate: framesPerSecond, quantizationParameter: 28, speed: 5 })
        encoder.initialize()
        for (const [i, { view, fov }] of views.slice(first, first + partLength).entries()) {
          const camera = cameraAt(toScene(view.eye), toScene(view.sight), fov, width / height)
          const frame = await studio.frame(camera, means)
          if (first + i === 0) await asJpeg(frame).toFile(join(folder, 'preview.jpg'))
          encoder.addFrameRgba(frame.pixels)
        }
        encoder.finalize()
        parts.add(encoder.FS.readFile(encoder.outputFilename), studio.exposure)
      } finally {
        encoder.delete()
      }
      await rest(true)
    }
    parts.join(join(folder, 'video.mp4'))
    return []
  } finally {
    await studio.end()
  }
}

type FilmOrder = Extract<KeptOrder, { path: unknown }>
