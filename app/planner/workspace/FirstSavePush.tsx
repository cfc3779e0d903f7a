import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { PPressable } from '@/components'

interface FirstSavePushProps {
  push?: () => void
  /** What screen readers call the button. */
  title: string
  children: ReactNode
}

/** Takes the presses on a button that needs a stored plan, and asks the user to save first. */
export const FirstSavePush = ({ push, title, children }: FirstSavePushProps) => (
  <View>
    <View {...(push && COVERED)}>{children}</View>
    {push && <PPressable accessibilityLabel={title} onPress={push} style={StyleSheet.absoluteFill} />}
  </View>
)

const COVERED = { inert: true, 'aria-hidden': true, importantForAccessibility: 'no-hide-descendants' } as const
