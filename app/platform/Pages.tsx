import { useCallback, useEffect, useRef, type ReactNode } from 'react'
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import Animated, { cancelAnimation, useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { neverScrolled, noPressAfterDrag } from './sideScroll'

/** Points per second above which a short flick turns the page. */
const FLICK = 300
/** If the finger rested this long before it lifted, the swipe has no speed. */
const STILL_MS = 80
const FRAME_MS = 16
const TURN = { mass: 1, stiffness: 260, damping: 33, overshootClamping: true }

interface PagesProps {
  count: number
  index: number
  /** Width of a page; nothing moves until it is known. */
  width: number
  renderPage: (index: number) => ReactNode
  /** Called when the user has swiped to another page. */
  onIndexChange: (index: number) => void
  onDragStart?: () => void
  /** Called when the pages have come to rest after a swipe. */
  onRest?: () => void
  swipeEnabled?: boolean
  style?: StyleProp<ViewStyle>
}

/** Pages side by side that follow the finger or the mouse, and turn one at a time. */
export function Pages({
  count,
  index,
  width,
  renderPage,
  onIndexChange,
  onDragStart,
  onRest,
  swipeEnabled = true,
  style,
}: PagesProps) {
  const offset = useSharedValue(index * width)
  /** The page that the strip is at, or moves to. */
  const goal = useSharedValue(index)
  const grab = useSharedValue({ offset: 0, translationX: 0, time: 0, movedAt: 0 })
  const heading = useRef({ index, width })
  const latest = useRef({ index, onIndexChange, onDragStart, onRest })
  useEffect(() => {
    latest.current = { index, onIndexChange, onDragStart, onRest }
  })

  const rest = useCallback(() => {
    latest.current.onRest?.()
    // The owner may not have accepted the new page: then the strip moves back.
    const { index, width } = heading.current
    if (index !== latest.current.index) offset.set(withSpring(latest.current.index * width, TURN))
    heading.current.index = latest.current.index
    goal.set(latest.current.index)
  }, [offset, goal])
  const grabbed = useCallback(() => {
    noPressAfterDrag()
    latest.current.onDragStart?.()
  }, [])
  const turned = useCallback((to: number) => {
    heading.current.index = to
    if (to !== latest.current.index) latest.current.onIndexChange(to)
  }, [])

  useEffect(() => {
    const before = heading.current
    heading.current = { index, width }
    goal.set(index)
    if (width !== before.width) offset.set(index * width)
    else if (index !== before.index) offset.set(withSpring(index * width, TURN))
  }, [index, width, offset, goal])

  const pan = Gesture.Pan()
    .enabled(swipeEnabled && count > 1 && width > 0)
    .activeOffsetX([-10, 10])
    .failOffsetY([-12, 12])
    .onStart(({ translationX }) => {
      cancelAnimation(offset)
      const time = Date.now()
      grab.set({ offset: offset.get() + translationX, translationX, time, movedAt: time })
      scheduleOnRN(grabbed)
    })
    .onUpdate(({ translationX }) => {
      offset.set(Math.min(Math.max(grab.get().offset - translationX, 0), (count - 1) * width))
      grab.set({ ...grab.get(), movedAt: Date.now() })
    })
    .onEnd(({ velocityX, translationX }) => {
      const { translationX: start, time, movedAt } = grab.get()
      const now = Date.now()
      // A busy browser reports too few movements for the recogniser to tell their speed.
      const speed = velocityX || (now - movedAt < STILL_MS ? (translationX * 1000) / Math.max(now - time, FRAME_MS) : 0)
      // A swipe while the strip still moves counts from the page that it moves to.
      const from = goal.get()
      const place = from + (start - translationX) / width
      // At least one page further, even if the whole swipe came as one movement and the strip never left its page.
      const next = speed < 0 ? Math.floor(place) + 1 : Math.ceil(place) - 1
      const wanted = Math.abs(speed) < FLICK ? Math.round(place) : next
      const to = Math.min(Math.max(wanted, from - 1, 0), from + 1, count - 1)
      goal.set(to)
      offset.set(
        withSpring(to * width, { ...TURN, velocity: -speed }, isFinished => {
          if (isFinished) scheduleOnRN(rest)
        }),
      )
      scheduleOnRN(turned, to)
    })

  const strip = useAnimatedStyle(() => ({ transform: [{ translateX: -offset.get() }] }))

  return (
    <GestureDetector gesture={pan} touchAction="pan-y">
      <View style={[neverScrolled, style]}>
        <Animated.View style={[styles.strip, { width: width * count }, strip]}>
          {Array.from({ length: count }, (_, page) => (
            // A page out of sight must not take the focus: the browser would scroll it into view at once.
            <View key={page} {...(page !== index && HIDDEN)} style={{ width }}>
              {renderPage(page)}
            </View>
          ))}
        </Animated.View>
      </View>
    </GestureDetector>
  )
}

const HIDDEN = { inert: true, 'aria-hidden': true, importantForAccessibility: 'no-hide-descendants' } as const
const styles = StyleSheet.create({
  // As high as its pages or its parent, so that a list in a page scrolls instead of drawing all of its rows.
  strip: { flexDirection: 'row', flexGrow: 1, flexShrink: 1 },
})
