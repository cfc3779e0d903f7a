import { useLayoutEffect } from 'react'
import {
  cancelAnimation,
  Easing,
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated'

import { useIsDark } from '@/theme'

/** A pulsing grey for the places of texts that are still loading. */
export function usePulse(isLoading: boolean) {
  const grey = useIsDark() ? 50 : 200
  const progression = useSharedValue(0)
  // A layout effect, as only these end when a screen is frozen.
  useLayoutEffect(() => {
    if (!isLoading) return
    progression.set(withRepeat(withTiming(1, { duration: 500, easing: Easing.linear }), -1))
    return () => {
      cancelAnimation(progression)
      progression.set(0)
    }
  }, [isLoading, progression])
  return useAnimatedStyle(() => {
    const at = (opacity: number) => `rgba(${grey}, ${grey}, ${grey}, ${opacity})`
    return { backgroundColor: interpolateColor(progression.get(), [0, 0.5, 1], [at(0.5), at(1), at(0.5)]) }
  })
}
