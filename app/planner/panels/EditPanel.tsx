/*
 * Lays out its children in a column that scrolls above the keyboard.
 */
import type { ReactNode } from 'react'
import { ScrollView, StyleSheet } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { AboveKeyboard } from '@/platform/AboveKeyboard'
import { Style, useThemedColors } from '@/theme'

/** The first screen of a sheet: its cards scroll, and make room for the keyboard. */
export function EditPanel({ children }: { children: ReactNode }) {
  const colors = useThemedColors()
  // The bottom inset is added to the padding of the scrolled content, not to the panel, so cards
  // pass beneath the system bar but the last one can be scrolled clear of it.
  const { bottom } = useSafeAreaInsets()
  return (
    <AboveKeyboard style={{ backgroundColor: colors.paper }}>
      <ScrollView
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.content, { paddingBottom: bottom + Style.spacing.medium.x10 }]}
      >
        {children}
      </ScrollView>
    </AboveKeyboard>
  )
}

const styles = StyleSheet.create({ content: { gap: Style.spacing.medium.x8 } })
