/*
 * Lays out a step of the order: the choices, then a centred row of buttons, on the panel's
 * background.
 */
import type { ReactNode } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { useThemedColors } from '@/theme'

interface OrderStepProps {
  children: ReactNode
  /** Buttons below the choices. */
  buttons: ReactNode
}

/** One choice of an order, in the middle of the screen. */
export function OrderStep({ children, buttons }: OrderStepProps) {
  const { backgroundPaperPanel } = useThemedColors()
  return (
    <ScrollView style={{ backgroundColor: backgroundPaperPanel }} contentContainerStyle={styles.step}>
      {children}
      <View style={styles.buttons}>{buttons}</View>
    </ScrollView>
  )
}

/**
 * Growing to the full height lets short content stand in the middle, while content taller than the
 * screen scrolls.
 */
const styles = StyleSheet.create({
  step: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 16, paddingVertical: 16 },
  buttons: { flexDirection: 'row', justifyContent: 'center', gap: 8, paddingHorizontal: 16 },
})
