import type { network as phone, Reachable } from './network'

/** Tests set what the network is like: `setReachable(false)` cuts it off. */
let reachable: Reachable = true
const listeners = new Set<(reachable: Reachable) => void>()

export const setReachable = (next: Reachable): void => {
  reachable = next
  listeners.forEach(listener => listener(next))
}

export const network: typeof phone = {
  configure() {},
  subscribe(listener) {
    listeners.add(listener)
    listener(reachable)
    return () => {
      listeners.delete(listener)
    }
  },
  refresh: async () => reachable,
}
