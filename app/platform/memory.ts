import { AppState } from 'react-native'

/**
 * Calls when the system is short of memory. Returns what ends it. Only iPhones report it: Android no longer tells an
 * app that is in front.
 */
export function onMemoryWarning(listener: () => void): () => void {
  const subscription = AppState.addEventListener('memoryWarning', listener)
  return () => subscription.remove()
}
