/*
 * Draws a round dot whose scale, a shared value from useEndless, is applied as a transform.
 */
import type { StyleProp, ViewProps, ViewStyle } from 'react-native'
import Animated, { Easing, useAnimatedStyle } from 'react-native-reanimated'

import { useEndless } from '@/components/pictures/useEndless'

interface AnimatedDotProps extends Omit<ViewProps, 'style'> {
  color: string
  size?: number
  minScale?: number
  style?: StyleProp<ViewStyle>
}

const EASING = Easing.inOut(Easing.ease)

/** A pulsing dot: something is going on, or is new. */
export function AnimatedDot({ color, size = 10, minScale = 0.6, style, ...view }: AnimatedDotProps) {
  // With the defaults the dot is drawn between 6 and 10 wide, taking 600 ms from one to the other;
  // the space it takes stays 10, as a transform doesn't change layout.
  const [scale, dot] = useEndless({ from: minScale, to: 1, duration: 600, easing: EASING, reverse: true })
  const pulse = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }))
  return (
    <Animated.View
      ref={dot}
      {...view}
      style={[{ width: size, height: size, borderRadius: size / 2, backgroundColor: color }, pulse, style]}
    />
  )
}
