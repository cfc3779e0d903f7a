/*
 * A loading block that glows while a band of light slides across it. One endless progress value,
 * with `nbItems` as its end, drives both animations, and a block reacts only between `index` and
 * `index + 1`.
 */
import { LinearGradient } from 'expo-linear-gradient'
import type { StyleProp, ViewProps, ViewStyle } from 'react-native'
import Animated, { Easing, interpolate, useAnimatedStyle } from 'react-native-reanimated'

import { useEndless } from '@/components/pictures/useEndless'
import { useColors, useStyle } from '@/theme'
import { placeholderStyle } from '@/theme/sheets'

interface PlaceholderProps extends ViewProps {
  /** Neighbours with indexes 0 to `nbItems` - 1 light up one after the other. */
  index?: number
  nbItems?: number
  style?: StyleProp<ViewStyle>
}

const CYCLE = 1500
const DISTANCE = 153
const [MIN_ALPHA, MAX_ALPHA] = [0.5, 1]

export function Placeholder({ index = 0, nbItems = 1, style, ...view }: PlaceholderProps) {
  const sheet = useStyle(placeholderStyle)
  const [edge, middle] = useColors(GRADIENT)
  const [progress, place] = useEndless({ to: nbItems, duration: CYCLE, easing: Easing.linear })
  // With index 1, the opacity is 0.5 up to progress 1, reaches 1 at 1.5 and is back at 0.5 from 2
  // on.
  const glow = useAnimatedStyle(() => ({
    opacity: interpolate(progress.value, [index, index + 0.5, index + 1], [MIN_ALPHA, MAX_ALPHA, MIN_ALPHA], 'clamp'),
  }))
  // The band crosses in the first half of the block's turn: with index 1, it moves from -153 at
  // progress 1 to 153 at 1.5, then stays there.
  const slide = useAnimatedStyle(() => ({
    transform: [{ translateX: interpolate(progress.value, [index, index + 0.5], [-DISTANCE, DISTANCE], 'clamp') }],
  }))
  return (
    <Animated.View ref={place} {...view} style={[sheet.corPlaceholder_module, style, glow]}>
      <Animated.View style={[sheet.corPlaceholder_inner, slide]}>
        <LinearGradient
          colors={[edge, middle, edge]}
          start={{ x: 0, y: 0.5 }}
          end={{ x: 1, y: 0.5 }}
          style={sheet.corPlaceholder_inner}
        />
      </Animated.View>
    </Animated.View>
  )
}

const GRADIENT = ['color-background-placeholder-1', 'color-background-placeholder-4'] as const
