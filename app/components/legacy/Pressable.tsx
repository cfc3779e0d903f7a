/*
 * Two ways to show a press. `Pressable` switches its look at once; `AnimatedPressable` leaves it
 * to the owner, who gives it the handlers and the animated style of `usePressableAnimatedStyle`.
 */
import { useMemo } from 'react'
import { Pressable as HostPressable, type PressableProps, type StyleProp, type ViewStyle } from 'react-native'
import Animated, { Easing, interpolate, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'

import { solid } from '@/components/pictures/solid'

interface Props extends Omit<PressableProps, 'style'> {
  scaleTo?: number
  activeOpacity?: number
  disabledOpacity?: number
  style?: StyleProp<ViewStyle>
}

export function Pressable({
  scaleTo = 0.99,
  activeOpacity = 0.9,
  disabled,
  disabledOpacity,
  style,
  ...pressable
}: Props) {
  // The caller's style comes last, so its own `opacity` or `transform` replaces the pressed and
  // disabled looks. A `disabledOpacity` of 0 counts as unset and gives 0.5.
  return (
    <HostPressable
      accessibilityRole="button"
      {...pressable}
      disabled={disabled}
      style={({ pressed }) => [
        disabled && [solid.always, { opacity: disabledOpacity || 0.5 }],
        pressed && { opacity: activeOpacity, transform: [{ scale: scaleTo }] },
        style,
      ]}
    />
  )
}

/** Takes animated styles and adds no look of its own. */
export const AnimatedPressable = Animated.createAnimatedComponent(HostPressable)

/** A press that eases in and out, for an `AnimatedPressable`. */
export function usePressableAnimatedStyle(scaleTo = 1, activeOpacity = 1) {
  // 0 is at rest and 1 fully pressed: with an `activeOpacity` of 0.8, halfway gives 0.9.
  const progress = useSharedValue(0)
  const pressableAnimatedStyle = useAnimatedStyle(() => ({
    opacity: interpolate(progress.value, [0, 1], [1, activeOpacity], 'clamp'),
    transform: [{ scale: interpolate(progress.value, [0, 1], [1, scaleTo], 'clamp') }],
  }))
  const handlers = useMemo(() => {
    const runTo = (end: number) => () => {
      // Timing starts from the current value, so a release in the middle of a press turns back
      // without a jump.
      progress.value = withTiming(end, { duration: 150, easing: Easing.linear })
    }
    return { onPressIn: runTo(1), onPressOut: runTo(0) }
  }, [progress])
  return { ...handlers, pressableAnimatedStyle }
}
