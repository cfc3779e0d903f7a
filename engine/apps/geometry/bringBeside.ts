import { Unusable, type Reason } from './Unusable'
import type { Brought } from './bring'
import { afterSeconds } from '../../planner/afterSeconds'

/** In seconds. The app takes a page for ended that says nothing for a minute. */
const longestReading = 45

/** Reads somebody's 3D file beside the page, and gives up when it takes too long. */
export function bringBeside(fileURL: string): Promise<Brought> {
  const worker = new Worker(new URL('ModelReader.js', document.baseURI), { type: 'module' })
  return new Promise<Brought>((resolve, reject) => {
    worker.onmessage = ({ data }: MessageEvent<Brought | Reason>) =>
      typeof data === 'string' ? reject(new Unusable(data)) : resolve(data)
    worker.onerror = () => reject(new Unusable('unreadable'))
    worker.postMessage(fileURL)
    afterSeconds(longestReading, () => reject(new Unusable('tooSlow')))
  }).finally(() => worker.terminate())
}
