/*
 * Lets callers within one process act as separate windows: `tell` reaches the others of the same
 * name, and `inTurn` queues tasks on one promise that all names share.
 */
import type * as phone from './otherWindows'

const windows = new Set<{ name: string; told: () => void }>()
let last: Promise<unknown> = Promise.resolve()

/** In tests, each caller counts as a window. */
export const otherWindows: typeof phone.otherWindows = (name, told) => {
  const own = { name, told }
  windows.add(own)
  return {
    inTurn(task) {
      const result = last.then(task)
      // The caller still gets the rejection from `result`; the queue drops it, or one failed task
      // would keep all later ones from running.
      last = result.catch(() => {})
      return result
    },
    tell: () => windows.forEach(other => other !== own && other.name === name && other.told()),
  }
}

export const restartWindow: typeof phone.restartWindow = () => {}
