import { AppState } from 'react-native'

/**
 * Calls when the system runs short of memory; answers with what ends it. Only iPhones say so: Android no longer tells
 * an app that is in front.
 */
export function onMemoryWarning(listener: () => void): () => void {
  const subscription = AppState.addEventListener('memoryWarning', listener)
  return () => subscription.remove()
}
