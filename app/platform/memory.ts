import { AppState } from 'react-native'

/** Calls when the system runs short of memory; answers with what ends it. */
export function onMemoryWarning(listener: () => void): () => void {
  const subscription = AppState.addEventListener('memoryWarning', listener)
  return () => subscription.remove()
}
