import type * as phone from './attention'

const listeners = new Set<(attention: phone.Attention) => void>()
export const isAppActive: typeof phone.isAppActive = () => true
export const onAttention: typeof phone.onAttention = listener => {
  listeners.add(listener)
  return () => {
    listeners.delete(listener)
  }
}
/** For tests: as if another app came to the front, or this one again. */
export const turnAttention: (attention: phone.Attention) => void = attention =>
  listeners.forEach(listener => listener(attention))
