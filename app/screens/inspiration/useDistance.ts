import { useCallback } from 'react'
import type { FlatList } from 'react-native'
import { type AnimatedRef, useAnimatedScrollHandler, useSharedValue } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

/** So far down, the way back is worth a button. */
const FAR = 1500
const REST_MS = 300

/** How far a list is from its top, and the way back there. `onMove` is called when the list starts to move. */
export function useDistance<Item>(list: AnimatedRef<FlatList<Item>>, onMove: () => void) {
  const isFar = useSharedValue(false)
  const isFlung = useSharedValue(false)
  const movedAt = useSharedValue(0)
  const onScroll = useAnimatedScrollHandler({
    onScroll: ({ contentOffset: { y } }) => {
      if (y > FAR && !isFar.get()) isFar.set(true)
      if (y < FAR && isFar.get()) isFar.set(false)
      const now = Date.now()
      if (now - movedAt.get() > REST_MS) scheduleOnRN(onMove)
      movedAt.set(now)
    },
    onMomentumBegin: () => isFlung.set(true),
    onMomentumEnd: () => isFlung.set(false),
  })
  const goToTop = useCallback(() => {
    if (!isFlung.get()) list.current?.scrollToOffset({ offset: 0, animated: true })
  }, [list, isFlung])
  return { isFar, onScroll, goToTop }
}
