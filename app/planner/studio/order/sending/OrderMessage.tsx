/*
 * Lays out a picture, a title and a message in the middle of the screen, with a button if the
 * caller gives one. While the screen has focus it takes over Back, so that Back and the button
 * have the same effect: both call backToPlanner, and without a button Back does nothing.
 */
import { useFocusEffect } from '@react-navigation/core'
import { type ReactNode, useCallback } from 'react'
import { StyleSheet, View } from 'react-native'

import { NimoButton, type NimoButtonProps, testProp, TText } from '@/components'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { onBack } from '@/platform/back'
import { useThemedColors } from '@/theme'

interface OrderMessageProps {
  picture: ReactNode
  title: string
  message: string
  /** The button that leads to the studio, as Back does. If absent, the user has to wait. */
  button?: Pick<NimoButtonProps, 'title' | 'color'>
  testID: string
}

/** A message about an order. There is no way back into the order, which would be sent twice. */
export function OrderMessage({ picture, title, message, button, testID }: OrderMessageProps) {
  const colors = useThemedColors()
  const { backToPlanner } = usePlannerServices()
  const canLeave = button !== undefined
  // Tied to focus, so a covered screen does not answer Back. What onBack returns serves as the
  // cleanup. Without useCallback, each render would register the handler anew.
  useFocusEffect(
    useCallback(
      () =>
        onBack(() => {
          if (canLeave) backToPlanner()
          // True is returned even when nothing happens, so that Back does not go on to the
          // navigator and reopen a step of the order.
          return true
        }),
      [canLeave, backToPlanner],
    ),
  )
  return (
    <View {...testProp(testID)} style={[styles.screen, { backgroundColor: colors.backgroundPaperPanel }]}>
      {picture}
      <TText category="h2" accessibilityRole="header" color={colors.text} textAlign="center">
        {title}
      </TText>
      <TText color={colors.description} textAlign="center" style={styles.message}>
        {message}
      </TText>
      {button && (
        <NimoButton
          {...testProp('backToStudioBT')}
          {...button}
          colors={colors}
          onPress={backToPlanner}
          style={styles.button}
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, paddingHorizontal: 50 },
  message: { maxWidth: 500, fontFamily: 'Inter', fontSize: 14, lineHeight: 20 },
  button: { minWidth: 200 },
})
