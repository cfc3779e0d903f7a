import type * as phone from './memory'

const listeners = new Set<() => void>()
export const onMemoryWarning: typeof phone.onMemoryWarning = listener => {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}
/** For tests: as if the system were short of memory. */
export const warnOfMemory = (): void => listeners.forEach(listener => listener())
