import { StyleSheet, View, type ViewProps } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { IImage } from '@/components'
import { formatWhole, positionOf, type Range, valueAt } from '@/components/fields/sliderRules'
import { useAdjustable } from '@/components/fields/useAdjustable'
import { MainColor, WhiteColor } from '@/theme'

interface SliderProps extends ViewProps {
  /** The value, owned by the caller: the slider writes it, and follows it when others change it. */
  value: SharedValue<number>
  range: Range
  /** Called with the value that a finger or a key has set. */
  onChange?: (value: number) => void
  /** A picture on the cursor. */
  thumbIcon?: number
  sliderWidth?: number
  /** What a screen reader says, where the number alone says little. */
  formatValue?: (value: number) => string
}

/** A small slider for the planner's tools, whose value follows the finger from the first touch. */
export function Slider({
  value,
  range,
  onChange,
  thumbIcon,
  sliderWidth = 170,
  formatValue = formatWhole,
  accessibilityLabel,
  style,
  ...view
}: SliderProps) {
  const cursor = useAdjustable({ value, range, label: accessibilityLabel, formatValue, onMove: onChange })
  const follow = (x: number) => {
    'worklet'
    const now = valueAt(x, sliderWidth, range)
    value.set(now)
    if (onChange) scheduleOnRN(onChange, now)
  }
  const drag = Gesture.Pan()
    .minDistance(0)
    .hitSlop(10)
    .onBegin(({ x }) => follow(x))
    .onUpdate(({ x }) => follow(x))
  const filled = useAnimatedStyle(() => ({ width: positionOf(value.get(), sliderWidth, range) }))
  const place = useAnimatedStyle(() => ({
    transform: [{ translateX: positionOf(value.get(), sliderWidth, range) - CURSOR / 2 }],
  }))
  return (
    <View {...view} style={[styles.slider, { width: sliderWidth }, style]}>
      <GestureDetector gesture={drag}>
        <View style={styles.area}>
          <View style={styles.track}>
            <Animated.View style={[styles.filled, filled]} />
          </View>
          <Animated.View {...cursor} style={[styles.cursor, place]}>
            {thumbIcon !== undefined && <IImage source={thumbIcon} size={0.6 * CURSOR} tintColor={WhiteColor} />}
          </Animated.View>
        </View>
      </GestureDetector>
    </View>
  )
}

const CURSOR = 32
const styles = StyleSheet.create({
  slider: { height: CURSOR },
  area: { height: CURSOR, justifyContent: 'center' },
  track: { height: 6, borderRadius: 3, overflow: 'hidden', backgroundColor: 'rgb(127, 127, 127)' },
  filled: { height: 6, backgroundColor: MainColor },
  cursor: {
    position: 'absolute',
    left: 0,
    width: CURSOR,
    height: CURSOR,
    borderRadius: CURSOR / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: MainColor,
  },
})
