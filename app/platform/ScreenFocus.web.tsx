import { useEffect, useRef } from 'react'
import { StyleSheet, View } from 'react-native'

import type { ScreenFocus as phone } from './ScreenFocus'

const SCREEN = '[data-screen]'

/**
 * The focus starts at the beginning of a new screen, and returns to the control that was left when a screen comes back.
 * A screen behind another has none. A screen that fades out catches further presses, so that nothing is done twice.
 */
export const ScreenFocus: typeof phone = ({ navigation, isBehind, isClosed, children }) => {
  const screen = useRef<View & HTMLElement>(null)
  const left = useRef<HTMLElement>(null)
  useEffect(
    () =>
      navigation.addListener('focus', () =>
        // After a moment, as a frozen screen is drawn first, and its fields and panels may take the focus themselves.
        setTimeout(() => {
          if (!screen.current || !isElsewhere(screen.current)) return
          left.current?.focus({ preventScroll: true })
          if (isElsewhere(screen.current)) screen.current.focus({ preventScroll: true })
        }, DRAWN_MS),
      ),
    [navigation],
  )
  useEffect(() => {
    const pressed = (event: Event) => {
      if (isClosed()) event.stopPropagation()
    }
    const { current } = screen
    current?.addEventListener('click', pressed, true)
    return () => current?.removeEventListener('click', pressed, true)
  }, [isClosed])
  // The Tab key skips an inert screen, but in Chromium not the pages in its frames.
  useEffect(() => {
    if (!isBehind) return
    const pages = [...(screen.current?.querySelectorAll('iframe') ?? [])].flatMap(
      ({ contentDocument }) => contentDocument?.documentElement ?? [],
    )
    pages.forEach(page => page.toggleAttribute('inert', true))
    return () => pages.forEach(page => page.toggleAttribute('inert', false))
  }, [isBehind])
  const remember = ({ target }: { target: unknown }) => {
    if (!(target instanceof HTMLElement)) return
    // Focusing a field would open the keyboard of a phone.
    const opensKeyboard = target.matches('input, textarea') && matchMedia('(pointer: coarse)').matches
    left.current = opensKeyboard ? null : target
  }
  return (
    <View
      ref={screen}
      {...{ onFocus: remember, dataSet: { screen: '' }, inert: isBehind }}
      tabIndex={-1}
      style={styles.screen}
    >
      {children}
    </View>
  )
}

const DRAWN_MS = 50

/**
 * Whether the focus is nowhere, or on a screen that this one has replaced. A tab's button lies beside its screen and
 * keeps it.
 */
function isElsewhere(screen: HTMLElement): boolean {
  const { activeElement } = document
  if (!activeElement || activeElement === document.body) return true
  const other = activeElement.closest(SCREEN)
  return other !== null && other !== screen && !other.contains(screen) && !screen.contains(other)
}

const styles = StyleSheet.create({
  screen: { flex: 1, pointerEvents: 'box-none', outlineStyle: 'solid', outlineWidth: 0 },
})
