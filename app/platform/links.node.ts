import type { links as phone } from './links'

const listeners = new Set<(url: string) => void>()

/** In tests, every address that is opened arrives at the app. */
export const links: typeof phone = {
  first: async () => null,
  subscribe(listener) {
    listeners.add(listener)
    return () => {
      listeners.delete(listener)
    }
  },
  open: async url => listeners.forEach(listener => listener(url)),
  canOpen: async () => true,
  openSettings: async () => {},
}
