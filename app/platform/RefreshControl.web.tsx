import { useEffect, useRef, useState } from 'react'
import { ActivityIndicator, StyleSheet, View, type RefreshControlProps } from 'react-native'

/** How far a pull must go to refresh, which is also where the wheel then turns. */
const FULL = 64
/** A pull follows the finger at half its speed. */
const RESISTANCE = 0.5
const CLAIM = 8

// The browser of a phone would otherwise reload the page by the same pull.
document.documentElement.style.overscrollBehaviorY = 'none'

/** A pull-to-refresh control for a browser, around the list in `children`. A pressed mouse pulls as a finger does. */
export function RefreshControl({
  refreshing,
  onRefresh,
  tintColor,
  progressBackgroundColor,
  progressViewOffset = 0,
  style,
  children,
}: RefreshControlProps) {
  const place = useRef<View>(null)
  const [pull, setPull] = useState(0)
  const refresh = useRef(onRefresh)
  useEffect(() => {
    refresh.current = onRefresh
  })

  useEffect(() => {
    const list = place.current as unknown as HTMLElement
    let start: number | undefined
    let distance = 0

    const begin = (y: number, target: EventTarget | null) => {
      start = isAtTop(target, list) ? y : undefined
    }
    const move = (y: number) => {
      if (start === undefined) return
      distance = Math.min((y - start - CLAIM) * RESISTANCE, FULL * 1.5)
      setPull(Math.max(0, distance))
    }
    const end = () => {
      if (start === undefined) return
      start = undefined
      // Letting go must not press what the pull began on.
      if (distance > 0)
        list.addEventListener('click', event => event.stopPropagation(), {
          capture: true,
          once: true,
          signal: AbortSignal.timeout(50),
        })
      if (distance >= FULL) refresh.current?.()
      distance = 0
      setPull(0)
    }

    const listeners = new AbortController()
    const { signal } = listeners
    list.addEventListener('touchstart', event => begin(event.touches[0].clientY, event.target), {
      passive: true,
      signal,
    })
    list.addEventListener('touchmove', event => move(event.touches[0].clientY), { passive: true, signal })
    list.addEventListener('touchend', end, { signal })
    list.addEventListener('touchcancel', end, { signal })
    list.addEventListener(
      'pointerdown',
      event => event.pointerType === 'mouse' && event.button === 0 && begin(event.clientY, event.target),
      { signal },
    )
    window.addEventListener(
      'pointermove',
      // The mouse was let go outside the page if it comes back without a pressed button.
      event => event.pointerType === 'mouse' && (event.buttons ? move(event.clientY) : end()),
      { signal },
    )
    window.addEventListener('pointerup', event => event.pointerType === 'mouse' && end(), { signal })
    return () => listeners.abort()
  }, [])

  const shown = refreshing ? FULL : pull
  return (
    <View ref={place} style={[style, styles.clip]}>
      {children}
      {shown > 0 && (
        <View
          style={[
            styles.wheel,
            {
              transform: [{ translateY: shown - styles.wheel.height + progressViewOffset }],
              opacity: Math.min(1, shown / FULL),
            },
          ]}
        >
          <View style={[styles.disc, { backgroundColor: progressBackgroundColor }]}>
            <ActivityIndicator color={tintColor} />
          </View>
        </View>
      )}
    </View>
  )
}

/**
 * Whether a pull may begin: nothing between the touched place and the list can scroll up, and no text field needs the
 * drag for its selection.
 */
function isAtTop(target: EventTarget | null, list: HTMLElement) {
  for (let view = target instanceof HTMLElement ? target : null; view && view !== list; view = view.parentElement) {
    if (view.scrollTop > 0 || view.matches('input, textarea')) return false
  }
  return true
}

const styles = StyleSheet.create({
  clip: { overflow: 'hidden' },
  wheel: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  disc: { padding: 8, borderRadius: 18, boxShadow: '0 1px 4px rgba(0, 0, 0, 0.3)' },
})
