import type { onConnectionChange as phone } from './connectionChanges'

/** The window reports a lost network, and the connection object a change to another one. */
export const onConnectionChange: typeof phone = listener => {
  listener()
  window.addEventListener('online', listener)
  window.addEventListener('offline', listener)
  if ('connection' in navigator) (navigator.connection as EventTarget).addEventListener('change', listener)
}
