import type { analyticsHost as phone } from './analyticsHost'

export const analyticsHost: typeof phone = {
  originStack: 'browser',
  userAgent: navigator.userAgent,
  // Reading the name alone throws where the user has switched storage off.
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
  // As plain text: a browser that leaves has no time to ask the collector whether it takes JSON.
  sendAndForget: (address, body) => navigator.sendBeacon(address, new Blob([body], { type: 'text/plain' })),
}
