/*
 * Does one task per message, writes the results into the arrays that came with it, and then
 * answers with an empty message. A `place` must come before any `expose`, because the tracer it
 * builds is kept between messages.
 */
import { parentPort } from 'node:worker_threads'

import type { Film } from './Film'
import { Tracer } from './Tracer'
import { clean, type Development } from './grain'
import type { Packed } from './packed'
import type { View } from './view'
import { paintTexture } from '../furniture/textures/textures'

/** What a thread of the darkroom does. Large lists are shared, so an answer only says that it is done. */
export type Task =
  | { kind: 'paint'; name: string; size: number; color: Uint8Array; normal: Uint8Array }
  | { kind: 'place'; scene: Packed; view: View; film: Film }
  | { kind: 'expose'; from: number; to: number }
  | ({ kind: 'clean' } & Development)

let tracer: Tracer | undefined

async function work(task: Task) {
  switch (task.kind) {
    case 'paint': {
      const { color, normal } = paintTexture(task.name, task.size)
      // The target must be at least as long as the painted bytes, or `set` throws.
      task.color.set(color)
      task.normal.set(normal)
      return
    }
    case 'place':
      tracer = new Tracer(task.scene, task.view, task.film)
      return
    case 'expose':
      // `to` is left out: 0 to 4 traces rows 0 to 3.
      for (let y = task.from; y < task.to; y++) tracer?.row(y)
      return
    case 'clean':
      return clean(task)
  }
}

parentPort?.on('message', (task: Task) => void work(task).then(() => parentPort?.postMessage(undefined)))
