import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake'

/** Keeps the screen on until the returned function is called. If the device refuses, the screen dims as usual. */
export function keepAwake(reason: string): () => void {
  const lit = activateKeepAwakeAsync(reason)
  lit.catch(() => {})
  return () => void lit.then(() => deactivateKeepAwake(reason)).catch(() => {})
}
