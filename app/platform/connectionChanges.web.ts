import type { onConnectionChange as phone } from './connectionChanges'

/** A lost network is told to the window alone; the connection tells when another takes its place. */
export const onConnectionChange: typeof phone = listener => {
  listener()
  window.addEventListener('online', listener)
  window.addEventListener('offline', listener)
  if ('connection' in navigator) (navigator.connection as EventTarget).addEventListener('change', listener)
}
