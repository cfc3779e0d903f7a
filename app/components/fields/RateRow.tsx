import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import { useSharedValue } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { PPressable } from '@/components/buttons/PPressable'
import { testProp } from '@/components/testProp'

import { starAt } from './starAt'

interface RateRowProps {
  /** The beginning of the rates' test ids. */
  name?: string
  /** 0: none yet. */
  rate: number
  onChange: (rate: number) => void
  /** What screen readers say of a rate, as it shows no text. */
  labelOf: (rate: number) => string
  /** Draws one rate, `STAR_SIZE` wide. */
  children: (rate: number) => ReactNode
}

/** Rates from 1 to 5, chosen by a tap or by a finger that slides over them. */
export function RateRow({ name = 'rate', rate, onChange, labelOf, children }: RateRowProps) {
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
              {...testProp(`${name}${value}BT`, labelOf(value))}
              accessibilityRole="radio"
              aria-checked={value === rate}
              style={styles.choice}
              onPress={() => {
                chosen.set(value)
                onChange(value)
              }}
            >
              {children(value)}
            </PPressable>
          ))}
        </View>
      </GestureDetector>
    </View>
  )
}

const styles = StyleSheet.create({
  frame: { paddingRight: 15 },
  row: { flexDirection: 'row' },
  choice: { marginLeft: 15 },
})
