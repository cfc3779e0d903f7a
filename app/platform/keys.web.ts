import type { KeyboardEvent } from 'react'
import type { GestureResponderEvent } from 'react-native'

import type { pressedByKeys as phone } from './keys'

export const onKeys = (handle: (key: string) => boolean): object => ({
  onKeyDown: (event: KeyboardEvent) => {
    if (event.altKey || event.ctrlKey || event.metaKey || !handle(event.key)) return
    claim(event)
  },
})

export const notPressedByKeys: object = {
  // Gestures listen to the view itself, so the key must not get there.
  onKeyDownCapture: (event: KeyboardEvent) => {
    if (event.key === 'Enter' || event.key === ' ') claim(event)
  },
}

export const pressedByKeys: typeof phone = longPress => ({
  ...(longPress && { 'aria-keyshortcuts': 'Shift+F10' }),
  onKeyDown: (event: KeyboardEvent<HTMLElement>) => {
    const { key, shiftKey, target, currentTarget } = event
    if (target !== currentTarget) return
    const isMenuKey = key === 'ContextMenu' || (shiftKey && key === 'F10')
    if (longPress && isMenuKey) {
      claim(event)
      longPress(event as unknown as GestureResponderEvent)
    } else if (key === ' ' && !['button', 'menuitem'].includes(currentTarget.role ?? '')) {
      claim(event)
      currentTarget.click()
    }
  },
})

/** Keeps the key from also scrolling the page, or pressing what lies around the view. */
function claim(event: KeyboardEvent) {
  event.preventDefault()
  event.stopPropagation()
}
