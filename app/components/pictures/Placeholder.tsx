import { memo } from 'react'
import { StyleSheet, View, type ViewProps } from 'react-native'
import Animated, { Easing, interpolate, interpolateColor, useAnimatedStyle } from 'react-native-reanimated'

import { SideGradient } from '@/platform/SideGradient'
import { useHasPassed } from '@/services/useHasPassed'

import { useEndless } from './useEndless'

export interface PlaceholderProps extends ViewProps {
  /** Which of `nbItems` neighbours this one is: they light up one after the other. */
  index?: number
  nbItems?: number
  colors?: readonly [string, string, ...string[]]
  /** Length of a cycle in ms. */
  duration?: number
  /** Whether the cycle runs back and forth. */
  reverse?: boolean
}

const SHIMMER = ['rgba(130, 130, 130, 1)', 'rgba(170, 170, 170, 1)', 'rgba(130, 130, 130, 1)'] as const
const FADE = ['rgba(130, 130, 130, 1)', 'rgba(170, 170, 170, 1)'] as const

/**
 * The light starts to move after this time (ms). Most places are filled before, and moving lights would only slow down
 * the screen.
 */
const MOVES_AFTER_MS = 100

/** A band of light that crosses the place of something still loading. */
export const Placeholder = memo(function Placeholder({
  index,
  nbItems,
  colors = SHIMMER,
  duration,
  reverse,
  style,
  ...view
}: PlaceholderProps) {
  const isMoving = useHasPassed(MOVES_AFTER_MS)
  return (
    <View {...view} style={[styles.clip, { backgroundColor: colors[0] }, style]}>
      {isMoving && <Light index={index} nbItems={nbItems} colors={colors} duration={duration} reverse={reverse} />}
    </View>
  )
})

function Light({
  index = 0,
  nbItems = 1,
  colors,
  duration = 1000,
  reverse = false,
}: Omit<PlaceholderProps, keyof ViewProps> & { colors: NonNullable<PlaceholderProps['colors']> }) {
  const [progress, view] = useEndless({ to: nbItems, duration, reverse, easing: Easing.linear })
  // In shares of its own width, so that it needn't be measured.
  const hidden = 100 - 100 / colors.length
  const shift = useAnimatedStyle(() => ({
    transform: [{ translateX: `${-interpolate(progress.value, [index, index + 1], [hidden, 0], 'clamp')}%` }],
  }))
  return (
    <Animated.View ref={view} style={[styles.band, { width: `${100 * colors.length}%` }, shift]}>
      <SideGradient colors={colors} />
    </Animated.View>
  )
}

/** The same with a ground that changes its colour. */
export const PlaceholderFade = memo(function PlaceholderFade({
  index = 0,
  nbItems = 1,
  colors = FADE,
  duration = 500,
  reverse = true,
  style,
  ...view
}: PlaceholderProps) {
  const [progress, place] = useEndless({ to: nbItems, duration, reverse, easing: Easing.linear })
  const ground = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(progress.value, [index, index + 1], [colors[0], colors[1]], 'RGB'),
  }))
  return <Animated.View ref={place} {...view} style={[ground, style]} />
})

const styles = StyleSheet.create({
  clip: { overflow: 'hidden' },
  band: { height: '100%' },
})
