import type { analyticsHost as phone } from './analyticsHost'

export const analyticsHost: typeof phone = {
  originStack: 'browser',
  userAgent: navigator.userAgent,
  // A getter, as even naming the storage throws where the user has switched it off.
  get storage() {
    try {
      return window.localStorage
    } catch {
      return undefined
    }
  },
  onLeaving(listener) {
    const hidden = () => {
      if (document.visibilityState === 'hidden') listener()
    }
    document.addEventListener('visibilitychange', hidden)
    window.addEventListener('pagehide', listener)
    return () => {
      document.removeEventListener('visibilitychange', hidden)
      window.removeEventListener('pagehide', listener)
    }
  },
  // As plain text: for JSON the browser would first ask the collector, and there is no time for that when a page
  // closes.
  sendAndForget: (address, body) => navigator.sendBeacon(address, new Blob([body], { type: 'text/plain' })),
}
