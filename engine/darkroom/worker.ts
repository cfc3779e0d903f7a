import { parentPort } from 'node:worker_threads'

import { Cameraman } from './Cameraman'
import { Tracer } from './Tracer'
import type { Development } from './grain'
import { paint, type Canvas } from './paint'
import type { Place } from '../lightmaps/Receiver'
import { lightWorker, type LightTask } from '../lightmaps/tasks'
import type { Negative } from '../rays/Negative'
import { developAll } from '../rays/develop'
import type { Packed } from '../rays/packed'
import type { View } from '../rays/view'

/** What a thread of the darkroom does. Large lists are shared, so an answer only says that it is done. */
export type Task =
  | ({ kind: 'paint' } & Canvas)
  | { kind: 'place'; scene: Packed; view: View; negative: Negative }
  | { kind: 'expose'; from: number; to: number }
  | ({ kind: 'clean' } & Development)
  | { kind: 'film'; light: Float32Array }
  | { kind: 'frame'; view: View; negative: Negative; from: number; to: number }
  | { kind: 'develop'; negative: Negative; pixels: Uint8Array; exposure: number; from: number; to: number }
  | LightTask

let tracer: Tracer | undefined
let cameraman: Cameraman | undefined
let light = lightWorker()
/** What the light was worked out for. A film goes on with it: the rays of a scene that is sent again need 50 MB more. */
let lit: Place | undefined

async function work(task: Task) {
  switch (task.kind) {
    case 'paint':
      return paint(task)
    case 'place':
      tracer = new Tracer(task.scene, task.view, task.negative)
      return
    case 'expose':
      for (let y = task.from; y < task.to; y++) tracer?.row(y)
      return
    case 'clean':
      // Its network needs 20 MB, and films do without.
      return (await import('./grain')).clean(task)
    case 'light':
      lit = task.place
      return light(task)
    case 'film':
      if (!lit) throw new Error('There is no scene yet')
      cameraman = new Cameraman(lit, task.light)
      light = lightWorker()
      return
    case 'frame':
      for (let y = task.from; y < task.to; y++) cameraman?.row(task.view, y, task.negative)
      return
    case 'develop':
      return developAll(task.negative, task.pixels, task.exposure, task.from, task.to)
    default:
      return light(task)
  }
}

parentPort?.on('message', (task: Task) => void work(task).then(() => parentPort?.postMessage(undefined)))
