import { StyleSheet, View } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import { useSharedValue } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { IImage, PPressable, testProp } from '@/components'
import { translateWithVars } from '@/i18n/translate'
import { MainColor, useThemedColors } from '@/theme'
import { pictures } from '@/theme/icons/pictures'

import { STAR_SIZE, starAt } from './starAt'

/** Five stars, chosen by a tap or by a finger that slides over them. */
export function Stars({ rate, onChange }: { rate: number; onChange: (rate: number) => void }) {
  const colors = useThemedColors()
  const width = useSharedValue(0)
  const chosen = useSharedValue(rate)
  const pan = Gesture.Pan()
    .activeOffsetX([-8, 8])
    .failOffsetY([-8, 8])
    .onUpdate(({ x }) => {
      if (width.get() <= 0) return
      const next = starAt(x, width.get())
      if (next === chosen.get()) return
      chosen.set(next)
      scheduleOnRN(onChange, next)
    })
  return (
    <View onLayout={({ nativeEvent }) => width.set(nativeEvent.layout.width)} style={styles.frame}>
      <GestureDetector gesture={pan}>
        <View accessibilityRole="radiogroup" style={styles.row}>
          {[1, 2, 3, 4, 5].map(value => (
            <PPressable
              key={value}
              {...testProp(`rate${value}BT`, translateWithVars('spoken.stars', { x: value }))}
              accessibilityRole="radio"
              aria-checked={value === rate}
              style={styles.star}
              onPress={() => {
                chosen.set(value)
                onChange(value)
              }}
            >
              <IImage source={pictures.star} size={STAR_SIZE} tintColor={value <= rate ? MainColor : colors.grey200} />
            </PPressable>
          ))}
        </View>
      </GestureDetector>
    </View>
  )
}

const styles = StyleSheet.create({
  frame: { marginVertical: 30, paddingRight: 15 },
  row: { flexDirection: 'row' },
  star: { marginLeft: 15 },
})
