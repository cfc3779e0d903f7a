import type { Reason } from './Unusable'
import type { Brought } from './bring'
import type { Sentences } from './sentences'
import { afterSeconds } from '../../planner/afterSeconds'

/** In seconds. The app takes a page for ended that says nothing for a minute. */
const longestReading = 45

/** Reads somebody's 3D file beside the page, and gives up when it takes too long. Fails with one of the sentences. */
export function bringBeside(fileURL: string, say: Sentences['unusable']): Promise<Brought> {
  const worker = new Worker(new URL('ModelReader.js', document.baseURI), { type: 'module' })
  let stopClock = () => {}
  return new Promise<Brought>((resolve, reject) => {
    const refuse = (reason: Reason) => reject(new Error(say[reason]))
    worker.onmessage = ({ data }: MessageEvent<Brought | Reason>) =>
      typeof data === 'string' ? refuse(data) : resolve(data)
    worker.onerror = () => refuse('unreadable')
    worker.postMessage(fileURL)
    stopClock = afterSeconds(longestReading, () => refuse('tooSlow'))
  }).finally(() => {
    stopClock()
    worker.terminate()
  })
}
