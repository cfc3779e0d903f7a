/*
 * Links the windows of one origin by name: a broadcast channel carries the news of changes, and a
 * web lock queues the tasks.
 */
import type * as phone from './otherWindows'

export const otherWindows: typeof phone.otherWindows = (name, told) => {
  const channel = new BroadcastChannel(name)
  channel.onmessage = told
  return {
    inTurn: async task => navigator.locks.request(name, task),
    tell: () => channel.postMessage(null),
  }
}

export const restartWindow: typeof phone.restartWindow = () => location.reload()
