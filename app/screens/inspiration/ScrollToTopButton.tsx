import { StyleSheet } from 'react-native'
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated'

import { ArrowIosDownFill, PPressable, testProp } from '@/components'

/** Leads a long list back to its top. */
export function ScrollToTopButton({
  isShown,
  onPress,
  bottom = 20,
}: {
  isShown: SharedValue<boolean>
  onPress: () => void
  bottom?: number
}) {
  const shown = useAnimatedStyle(() => ({ display: isShown.get() ? 'flex' : 'none' }))
  return (
    <Animated.View style={[styles.corner, { bottom }, shown]}>
      <PPressable {...testProp('scrollToTopBT')} hitSlop={10} onPress={onPress} style={styles.circle}>
        {ArrowIosDownFill(styles.arrow)}
      </PPressable>
    </Animated.View>
  )
}

const SIDE = 35
const styles = StyleSheet.create({
  corner: { position: 'absolute', right: 20 },
  circle: { width: SIDE, height: SIDE, borderRadius: SIDE / 2, backgroundColor: 'rgba(255, 255, 255, 0.6)' },
  arrow: { width: SIDE, height: SIDE, tintColor: 'black', transform: [{ rotate: '180deg' }] },
})
