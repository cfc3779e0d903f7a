import { useEffect } from 'react'
import type { StyleProp, ViewProps, ViewStyle } from 'react-native'
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated'

interface AnimatedDotProps extends Omit<ViewProps, 'style'> {
  color: string
  size?: number
  minScale?: number
  style?: StyleProp<ViewStyle>
}

/** Something is going on, or is new. */
export function AnimatedDot({ color, size = 10, minScale = 0.6, style, ...view }: AnimatedDotProps) {
  const scale = useSharedValue(minScale)
  useEffect(() => {
    scale.set(withRepeat(withTiming(1, { duration: 600, easing: Easing.inOut(Easing.ease) }), -1, true))
    return () => cancelAnimation(scale)
  }, [scale])
  const pulse = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }))
  return (
    <Animated.View
      {...view}
      style={[{ width: size, height: size, borderRadius: size / 2, backgroundColor: color }, pulse, style]}
    />
  )
}
