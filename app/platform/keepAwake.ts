import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake'

/** Keeps the screen lit until the function that it answers with is called. A device that refuses dims it as usual. */
export function keepAwake(reason: string): () => void {
  const lit = activateKeepAwakeAsync(reason)
  lit.catch(() => {})
  return () => void lit.then(() => deactivateKeepAwake(reason)).catch(() => {})
}
