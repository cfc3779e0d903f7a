import { StyleSheet } from 'react-native'
import Animated, {
  Extrapolation,
  interpolate,
  interpolateColor,
  type SharedValue,
  useAnimatedStyle,
} from 'react-native-reanimated'

import { PPressable, type PPressableProps } from '@/components/buttons/PPressable'
import { MainColor } from '@/theme'

const INDICATOR_SIZE = 17
/** The brand's colour, fully transparent: fading to plain "transparent" would lead through grey. */
const CLEAR = 'rgba(21, 145, 221, 0)'

interface AnimatedPagerIndicatorProps extends Omit<PPressableProps, 'children' | 'onPress'> {
  index: number
  /** The page that shows, with its fraction while the finger moves. */
  progression: SharedValue<number>
  goToIndex: (index: number) => void
  itemSize?: number
}

/** A page's dot: a ring, and a filled bar of twice its width while the page shows. */
export function AnimatedPagerIndicator({
  index,
  progression,
  goToIndex,
  itemSize = INDICATOR_SIZE,
  style,
  ...touchable
}: AnimatedPagerIndicatorProps) {
  const animated = useAnimatedStyle(() => {
    const around = [index - 1, index, index + 1]
    return {
      width: interpolate(progression.get(), around, [itemSize, 2 * itemSize, itemSize], Extrapolation.CLAMP),
      backgroundColor: interpolateColor(progression.get(), around, [CLEAR, MainColor, CLEAR]),
    }
  })
  return (
    <PPressable {...touchable} onPress={() => goToIndex(index)} style={[styles.touch, style]}>
      <Animated.View style={[styles.ring, { height: itemSize, borderRadius: itemSize }, animated]} />
    </PPressable>
  )
}

const styles = StyleSheet.create({
  touch: { margin: 10 },
  ring: { borderWidth: 3, borderColor: MainColor },
})
