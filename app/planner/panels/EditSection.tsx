/*
 * Draws a titled card with optional buttons in its header row and any content below.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { AppInfo, TText } from '@/components'
import { Style, useThemedColors } from '@/theme'

interface EditSectionProps {
  title: string
  /** Beside the title. */
  buttons?: ReactNode
  /**
   * May be left out; the card is then its header row alone.
   */
  children?: ReactNode
}

/** A card of a panel. */
export function EditSection({ title, buttons, children }: EditSectionProps) {
  const colors = useThemedColors()
  return (
    <AppInfo>
      <View style={styles.header}>
        <TText category="h3" color={colors.text} accessibilityRole="header" style={styles.title}>
          {title}
        </TText>
        {buttons}
      </View>
      {children}
    </AppInfo>
  )
}

/**
 * The title takes all the width that the buttons leave, which keeps them at the far end and makes
 * a long title wrap before it reaches them.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: Style.spacing.small.x2, width: '100%' },
  title: { flex: 1, fontWeight: '700' },
})
