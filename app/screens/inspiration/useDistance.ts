import { useCallback, useLayoutEffect, useRef } from 'react'
import type { FlatList } from 'react-native'
import { type AnimatedRef, useAnimatedScrollHandler, useSharedValue } from 'react-native-reanimated'

/** So far down, the way back is worth a button. */
const FAR = 1500

/**
 * How far a list is from its top, and the way back there. A turn of the device leaves in view what was there, where it is
 * known by how much each item lengthens the list.
 */
export function useDistance<Item>(list: AnimatedRef<FlatList<Item>>, lengthPerItem = 0) {
  const isFar = useSharedValue(false)
  const distance = useSharedValue(0)
  const isFlung = useSharedValue(false)
  const onScroll = useAnimatedScrollHandler({
    onScroll: ({ contentOffset: { y }, layoutMeasurement }) => {
      // In a browser, the list that a turn replaced says once more that it is at its top.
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
    // With other columns the list is a new one, at its top, and says nothing about it.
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
