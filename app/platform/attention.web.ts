import type * as phone from './attention'

export const isAppActive: typeof phone.isAppActive = () => document.visibilityState === 'visible'

export const onAttention: typeof phone.onAttention = listener => {
  const shown = () => listener(isAppActive() ? 'active' : 'background')
  // When a frame of the app takes the focus, the window loses it, but the document still has it.
  const left = () =>
    void setTimeout(() => {
      if (!document.hasFocus()) listener('background')
    })
  const back = () => listener('active')
  document.addEventListener('visibilitychange', shown)
  window.addEventListener('blur', left)
  window.addEventListener('focus', back)
  return () => {
    document.removeEventListener('visibilitychange', shown)
    window.removeEventListener('blur', left)
    window.removeEventListener('focus', back)
  }
}
