import { useCallback, useLayoutEffect, useRef } from 'react'
import type { FlatList } from 'react-native'
import { type AnimatedRef, useAnimatedScrollHandler, useSharedValue } from 'react-native-reanimated'

/** From this distance on, there is a button that leads back to the top. */
const FAR = 1500

/**
 * The distance of a list from its top, and a function that scrolls back there. When the device is turned, the same
 * items stay in sight, provided that the height of an item is known.
 */
export function useDistance<Item>(list: AnimatedRef<FlatList<Item>>, lengthPerItem = 0) {
  const isFar = useSharedValue(false)
  const distance = useSharedValue(0)
  const isFlung = useSharedValue(false)
  const onScroll = useAnimatedScrollHandler({
    onScroll: ({ contentOffset: { y }, layoutMeasurement }) => {
      // In a browser, the list that was replaced when the device turned reports once more that it is at its top.
      if (!layoutMeasurement.height) return
      distance.set(y)
      if (y > FAR && !isFar.get()) isFar.set(true)
      if (y < FAR && isFar.get()) isFar.set(false)
    },
    onMomentumBegin: () => isFlung.set(true),
    onMomentumEnd: () => isFlung.set(false),
  })

  const former = useRef(lengthPerItem)
  useLayoutEffect(() => {
    const before = former.current
    former.current = lengthPerItem
    if (!before || !lengthPerItem || before === lengthPerItem) return
    // With other numbers of columns the list is replaced by a new one, which starts at its top without reporting that.
    const offset = (distance.get() / before) * lengthPerItem
    list.current?.scrollToOffset({ offset, animated: false })
    distance.set(offset)
    isFar.set(offset > FAR)
  }, [list, lengthPerItem, distance, isFar])

  const goToTop = useCallback(() => {
    if (!isFlung.get()) list.current?.scrollToOffset({ offset: 0, animated: true })
  }, [list, isFlung])
  return { isFar, onScroll, goToTop }
}
