import type Animated from 'react-native-reanimated'
import {
  scrollTo,
  type SharedValue,
  useAnimatedReaction,
  useAnimatedRef,
  useAnimatedScrollHandler,
  useSharedValue,
} from 'react-native-reanimated'

/** A value between those for two sizes of the picture. */
export const between = (progress: number, from: number, to: number): number => {
  'worklet'
  return from + progress * (to - from)
}

/** Lets the user move a picture that is wider than the page. While it grows, its middle stays in place. */
export function useSideways(seen: number, normal: number, full: number, progress: SharedValue<number>) {
  const ref = useAnimatedRef<Animated.ScrollView>()
  const middle = useSharedValue(0.5)
  /** Width of the picture when it was last put in its place. */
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
    // When the picture's size becomes known, it still stands where the guessed size had put it.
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
