/*
 * Gives analytics a Node.js host without storage, whose leaving listeners run when `leave` is
 * called.
 */
import type { analyticsHost as phone } from './analyticsHost'

const listeners = new Set<() => void>()
/** For tests: as if the app was about to end. */
export const leave = () => listeners.forEach(listener => listener())

export const analyticsHost: typeof phone = {
  originStack: 'node',
  userAgent: `Node.js ${process.version}`,
  storage: undefined,
  onLeaving(listener) {
    listeners.add(listener)
    return () => {
      listeners.delete(listener)
    }
  },
  sendAndForget(address, body) {
    // A failed request is ignored: true only means that sending has begun.
    fetch(address, { method: 'POST', body }).catch(() => {})
    return true
  },
}
