import { useCallback } from 'react'
import type { FlatList } from 'react-native'
import { type AnimatedRef, useAnimatedScrollHandler, useSharedValue } from 'react-native-reanimated'

/** So far down, the way back is worth a button. */
const FAR = 1500

/** How far a list is from its top, and the way back there. */
export function useDistance<Item>(list: AnimatedRef<FlatList<Item>>) {
  const isFar = useSharedValue(false)
  const isFlung = useSharedValue(false)
  const onScroll = useAnimatedScrollHandler({
    onScroll: ({ contentOffset: { y } }) => {
      if (y > FAR && !isFar.get()) isFar.set(true)
      if (y < FAR && isFar.get()) isFar.set(false)
    },
    onMomentumBegin: () => isFlung.set(true),
    onMomentumEnd: () => isFlung.set(false),
  })
  const goToTop = useCallback(() => {
    if (!isFlung.get()) list.current?.scrollToOffset({ offset: 0, animated: true })
  }, [list, isFlung])
  return { isFar, onScroll, goToTop }
}
