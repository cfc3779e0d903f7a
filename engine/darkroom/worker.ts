import { parentPort } from 'node:worker_threads'

import { FrameRenderer } from './FrameRenderer'
import { PathTracer } from './PathTracer'
import type { Development } from './grain'
import { paint, type Canvas } from './paint'
import type { BakedScene } from '../lightmaps/Irradiance'
import { bakeWorker, type BakeTask } from '../lightmaps/bakeTasks'
import type { Negative } from '../rays/Negative'
import { developAll } from '../rays/develop'
import type { Packed } from '../rays/packed'
import type { CameraView } from '../rays/view'

/**
 * The tasks of a thread of the darkroom. Large lists are shared memory, so the answer only says that a task is done.
 */
export type Task =
  | ({ kind: 'paint' } & Canvas)
  | { kind: 'place'; scene: Packed }
  | { kind: 'expose'; view: CameraView; negative: Negative; from: number; to: number }
  | ({ kind: 'clean' } & Development)
  | { kind: 'film'; light: Float32Array }
  | { kind: 'frame'; view: CameraView; negative: Negative; from: number; to: number }
  | { kind: 'develop'; negative: Negative; pixels: Uint8Array; exposure: number; from: number; to: number }
  | BakeTask

let scene: Packed | undefined
let frames: FrameRenderer | undefined
let light = bakeWorker()
/**
 * The last lit scene. Films use it for all their frames, since the rays of a scene that is sent again need 50 MB more.
 */
let lit: BakedScene | undefined

async function work(task: Task) {
  switch (task.kind) {
    case 'paint':
      return paint(task)
    case 'place':
      scene = task.scene
      return
    case 'expose': {
      if (!scene) throw new Error('There is no scene yet')
      const tracer = new PathTracer(scene, task.view, task.negative)
      for (let y = task.from; y < task.to; y++) tracer.row(y)
      return
    }
    case 'clean':
      // Loaded only when needed: its network takes 20 MB, and films do without it.
      return (await import('./grain')).clean(task)
    case 'light':
      lit = task.place
      return light(task)
    case 'film':
      if (!lit) throw new Error('There is no scene yet')
      frames = new FrameRenderer(lit, task.light)
      light = bakeWorker()
      return
    case 'frame':
      for (let y = task.from; y < task.to; y++) frames?.row(task.view, y, task.negative)
      return
    case 'develop':
      return developAll(task.negative, task.pixels, task.exposure, task.from, task.to)
    default:
      return light(task)
  }
}

parentPort?.on('message', (task: Task) => void work(task).then(() => parentPort?.postMessage(undefined)))
