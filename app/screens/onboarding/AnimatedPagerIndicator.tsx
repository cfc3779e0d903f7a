/*
 * Draws one tappable mark of a pager, whose width and colour depend on a shared scroll position.
 * The style worklet reads that position itself, so scrolling changes the mark without a React
 * render. A tap only reports the index; the mark changes once the position does.
 */
import { StyleSheet } from 'react-native'
import Animated, {
  Extrapolation,
  interpolate,
  interpolateColor,
  type SharedValue,
  useAnimatedStyle,
} from 'react-native-reanimated'

import { PPressable } from '@/components'
import { MainColor, useThemedColors } from '@/theme'

const INDICATOR_SIZE = 17

type Props = {
  index: number
  /**
   * Position in pages, not pixels: 1.5 is halfway between the second and the third page.
   */
  progression: SharedValue<number>
  goToIndex: (index: number) => void
  testID?: string
  accessibilityLabel?: string
}

/** A ring for each page; the current one's is a filled bar. It follows the finger. */
export function AnimatedPagerIndicator({ index, progression, goToIndex, ...touchable }: Props) {
  const { backgroundPaperPanel } = useThemedColors()
  const animated = useAnimatedStyle(() => {
    // For index 1, a position of 1 gives a width of 34 and 1.5 gives 25.5. From 2 on it stays at
    // 17, because the clamp stops it from shrinking further.
    const around = [index - 1, index, index + 1]
    return {
      width: interpolate(
        progression.get(),
        around,
        [INDICATOR_SIZE, 2 * INDICATOR_SIZE, INDICATOR_SIZE],
        Extrapolation.CLAMP,
      ),
      backgroundColor: interpolateColor(progression.get(), around, [
        backgroundPaperPanel,
        MainColor,
        backgroundPaperPanel,
      ]),
    }
  })
  return (
    <PPressable {...touchable} onPress={() => goToIndex(index)} hitSlop={10} style={styles.touch}>
      <Animated.View style={[styles.ring, animated]} />
    </PPressable>
  )
}

const styles = StyleSheet.create({
  touch: { margin: 10, borderRadius: INDICATOR_SIZE },
  ring: { height: INDICATOR_SIZE, borderRadius: INDICATOR_SIZE, borderWidth: 3, borderColor: MainColor },
})
