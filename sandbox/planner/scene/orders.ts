/*
 * Turns a plan into pictures, panoramas and films without touching the scene on screen. Each order
 * opens a scene through `withOwnScene`, which shows the document, waits for the work and disposes
 * of the scene even if the work fails. A film first has its path cut into evenly timed views by
 * `framesOf`; the scene draws them one after the other on a canvas, and each is encoded into an
 * MP4 held in memory.
 */
import {
  BufferTarget,
  CanvasSource,
  getFirstEncodableVideoCodec,
  Mp4OutputFormat,
  Output,
  QUALITY_HIGH,
} from 'mediabunny'

import type { CameraPath, Doc, Session, Vec, Viewpoint } from '../model/types'
import type { SceneView, Shot, ViewHost } from '../view'
import { createScene } from './SceneView'

/** What a picture of this level needs to know. */
export interface Subject {
  host: Pick<ViewHost, 'look' | 'catalog'>
  doc: Doc
  session: Session
}

export const samplesOf = { preview: 12, sd: 32, fhd: 48, uhd: 64 } as const

/**
 * Ordered pictures are drawn in a scene of their own: they take up to a minute, and the plan can be worked on
 * meanwhile.
 */
async function withOwnScene<T>({ host, doc, session }: Subject, work: (scene: SceneView) => Promise<T>): Promise<T> {
  const scene = createScene({
    ...host,
    // These come after `...host`, so a full host passed in does not have its own handlers called
    // from here.
    tapped: () => undefined,
    grabbed: () => false,
    dragged: () => undefined,
    dropped: () => undefined,
    cameraChanged: () => undefined,
  })
  try {
    scene.show(doc, { ...session, selection: [] })
    // Without `await`, `finally` would dispose of the scene while the work is still running.
    return await work(scene)
  } finally {
    scene.dispose()
  }
}

export const orderPicture = (subject: Subject, shot: Shot) => withOwnScene(subject, scene => scene.photograph(shot))

/** The whole plan from above, for covers. */
export const orderCover = (subject: Subject, size: { width: number; height: number }, samples: number = samplesOf.sd) =>
  withOwnScene(subject, scene => {
    scene.resize(size.width, size.height, 1)
    return scene.photograph({ view: scene.viewpoint(), fov: 42, ...size, samples })
  })

export const orderPanorama = (subject: Subject, eye: Vec, width = 4096, samples: number = samplesOf.sd) =>
  withOwnScene(subject, scene => scene.panorama({ eye, width, samples }))

/** Follows a recorded path of the camera; `progress` runs from 0 to 1. */
export async function orderFilm(
  subject: Subject,
  { timeline }: Pick<CameraPath, 'timeline'>,
  size: { width: number; height: number },
  progress: (share: number) => void,
  framesPerSecond = 25,
): Promise<Blob> {
  const codec = await getFirstEncodableVideoCodec(['avc', 'vp9', 'av1'], size)
  if (!codec) throw new Error('This device cannot write videos')
  const frames = framesOf(timeline, framesPerSecond)
  if (!frames.length) throw new Error('The path has no views')
  const target = new BufferTarget()
  const output = new Output({ format: new Mp4OutputFormat({ fastStart: 'in-memory' }), target })
  await withOwnScene(subject, async scene => {
    let source: CanvasSource | undefined
    await scene.film(frames, {
      ...size,
      samples: 8,
      each: async (canvas, i) => {
        // The canvas is only known once the first frame arrives, and the track has to be added
        // before the output starts.
        if (!source) {
          source = new CanvasSource(canvas, { codec, bitrate: QUALITY_HIGH })
          output.addVideoTrack(source, { frameRate: framesPerSecond })
          await output.start()
        }
        // In seconds: at 25 frames a second, frame 50 starts at 2 and lasts 0.04.
        await source.add(i / framesPerSecond, 1 / framesPerSecond)
        progress((i + 1) / frames.length)
      },
    })
  })
  await output.finalize()
  if (!target.buffer) throw new Error('The video came out empty')
  return new Blob([target.buffer], { type: 'video/mp4' })
}

/** Evenly spaced views of a path whose times are in ms. */
export function framesOf(
  timeline: CameraPath['timeline'],
  framesPerSecond: number,
): { view: Viewpoint; fov: number }[] {
  const [first] = timeline
  const last = timeline.at(-1)
  if (!first || !last) return []
  // 4000 ms at 25 frames a second give 100 frames, the last at 3960 ms. A single view still gives
  // one frame.
  const count = Math.max(1, Math.round(((last.t - first.t) / 1000) * framesPerSecond))
  let next = 1
  return Array.from({ length: count }, (_, i) => {
    const t = first.t + (i * 1000) / framesPerSecond
    // `next` only moves forward, so the views must be in order of time. With views at 0, 1000 and
    // 3000, t = 2000 stops at the third, and the share is 1000 / 2000 = 0.5.
    while (next < timeline.length - 1 && timeline[next].t < t) next += 1
    const a = timeline[next - 1]
    const b = timeline.at(next) ?? a
    // Two views with the same time would divide by zero, hence the 1.
    const share = Math.min(1, Math.max(0, (t - a.t) / (b.t - a.t || 1)))
    const between = (from: Vec, to: Vec): Vec => ({
      x: mix(from.x, to.x, share),
      y: mix(from.y, to.y, share),
      z: mix(from.z, to.z, share),
    })
    return {
      view: { eye: between(a.view.eye, b.view.eye), sight: between(a.view.sight, b.view.sight) },
      fov: mix(a.fov, b.fov, share),
    }
  })
}

const mix = (a: number, b: number, share: number) => a + (b - a) * share
