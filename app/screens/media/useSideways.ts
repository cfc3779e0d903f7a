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
  /** Width of the picture that was last put in its place. */
  const placed = useSharedValue(0)
  const place = (width: number) => {
    'worklet'
    return Math.max(0, middle.get() * width - seen / 2)
  }
  useAnimatedReaction(
    () => progress.get(),
    (at, before) => {
      if (before !== null && at !== before) scrollTo(ref, place(between(at, normal, full)), 0, false)
    },
  )
  const onScroll = useAnimatedScrollHandler(({ contentOffset: { x }, contentSize: { width } }) => {
    const at = progress.get()
    // A picture whose size has just become known is still where the size that was guessed had it.
    const isPlaced = Math.abs(width - placed.get()) < 1
    if (isPlaced && (at === 0 || at === 1)) middle.set((x + seen / 2) / width)
  })
  return {
    ref,
    onScroll,
    scrollEventThrottle: 16,
    onContentSizeChange: (width: number) => {
      placed.set(width)
      if (progress.get() === 0) ref.current?.scrollTo({ x: place(width), animated: false })
    },
  }
}
