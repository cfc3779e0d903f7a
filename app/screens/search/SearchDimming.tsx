/*
 * Fades a pressable layer in and out, and keeps it mounted until the fade-out has ended.
 */
import { useEffect, useState } from 'react'
import { Pressable, StyleSheet } from 'react-native'
import Animated, { Easing, interpolate, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { useIsDark } from '@/theme'

/** Dims the page below a search field while somebody types. */
export function SearchDimming({ isOn, onPress }: { isOn: boolean; onPress: () => void }) {
  const isDark = useIsDark()
  const progress = useSharedValue(0)
  const [isDrawn, setDrawn] = useState(isOn)
  // Set while rendering, so the layer is mounted before the effect starts its fade.
  if (isOn && !isDrawn) setDrawn(true)

  useEffect(() => {
    if (isOn) {
      // Starts from clear even if a fade-out was cut short.
      progress.set(0)
      progress.set(withTiming(1, { duration: 350, easing: Easing.ease }))
    } else
      progress.set(
        withTiming(0, { duration: 150, easing: Easing.ease }, isFinished => {
          // A fade-out interrupted by reopening reports false; unchecked, it would remove the
          // layer again. The callback runs on the UI thread, so the state is set through
          // `scheduleOnRN`.
          if (isFinished) scheduleOnRN(setDrawn, false)
        }),
      )
  }, [isOn, progress])
  const look = useAnimatedStyle(() => ({ opacity: interpolate(progress.get(), [0, 1], [0, 0.7]) }))

  return (
    isDrawn && (
      <Animated.View style={[StyleSheet.absoluteFill, { backgroundColor: isDark ? 'black' : 'gray' }, look]}>
        <Pressable onPress={onPress} style={StyleSheet.absoluteFill} />
      </Animated.View>
    )
  )
}
