import { useEffect } from 'react'
import type { FlatList } from 'react-native'
import {
  type AnimatedRef,
  cancelAnimation,
  Easing,
  useAnimatedScrollHandler,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

export const VALUE_TO_SCROLL_TO_OPEN_FULLSCREEN = 100
export const VALUE_TO_SCROLL_TO_CLOSE_FULLSCREEN = 200 / 3
const TOGGLING = { duration: 500, easing: Easing.linear }

/**
 * Lets the picture at the top of a list fill the page, by pulling the list down past its top, or by `toggle`.
 * `progress` runs from 0, the normal size, to 1.
 */
export function useFullScreen<Item>(list: AnimatedRef<FlatList<Item>>, canPull: boolean, isAllowed: boolean) {
  const progress = useSharedValue(0)
  const scrollY = useSharedValue(0)
  const isToggling = useSharedValue(false)

  const toggle = (scrollToTop = true): void => {
    if (scrollToTop) list.current?.scrollToOffset({ offset: 0, animated: true })
    cancelAnimation(progress)
    progress.set(
      withTiming(progress.get() === 0 ? 1 : 0, TOGGLING, isDone => {
        'worklet'
        if (isDone) isToggling.set(false)
      }),
    )
  }
  const onScroll = useAnimatedScrollHandler({
    onScroll: ({ contentOffset: { y } }) => {
      scrollY.set(y)
      if (!canPull || isToggling.get()) return
      const opens = progress.get() === 0 && y < -VALUE_TO_SCROLL_TO_OPEN_FULLSCREEN
      const closes = progress.get() === 1 && y > VALUE_TO_SCROLL_TO_CLOSE_FULLSCREEN
      if (!opens && !closes) return
      isToggling.set(true)
      scheduleOnRN(toggle, false)
    },
  })

  // After a turn of the device, the picture may not be able to fill the page.
  useEffect(() => {
    if (!isAllowed && progress.get() !== 0) toggle(false)
    // eslint-disable-next-line react-hooks/exhaustive-deps -- only a turn counts
  }, [isAllowed])
  return { progress, scrollY, onScroll, toggle }
}
