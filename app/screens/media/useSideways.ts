import type Animated from 'react-native-reanimated'
import {
  scrollTo,
  type SharedValue,
  useAnimatedReaction,
  useAnimatedRef,
  useAnimatedScrollHandler,
  useSharedValue,
} from 'react-native-reanimated'

/** What lies on the way from one size to another. */
export const between = (progress: number, from: number, to: number): number => {
  'worklet'
  return from + progress * (to - from)
}

/** A picture wider than the page is moved under the finger. While it grows, what is in the middle stays there. */
export function useSideways(seen: number, normal: number, full: number, progress: SharedValue<number>) {
  const ref = useAnimatedRef<Animated.ScrollView>()
  const middle = useSharedValue(0.5)
  const place = (at: number) => {
    'worklet'
    return Math.max(0, middle.get() * between(at, normal, full) - seen / 2)
  }
  useAnimatedReaction(
    () => progress.get(),
    (at, before) => {
      if (before !== null && at !== before) scrollTo(ref, place(at), 0, false)
    },
  )
  const onScroll = useAnimatedScrollHandler(({ contentOffset: { x } }) => {
    const at = progress.get()
    if (at === 0 || at === 1) middle.set((x + seen / 2) / between(at, normal, full))
  })
  return {
    ref,
    onScroll,
    scrollEventThrottle: 16,
    onContentSizeChange: () => {
      if (progress.get() === 0) ref.current?.scrollTo({ x: place(0), animated: false })
    },
  }
}
