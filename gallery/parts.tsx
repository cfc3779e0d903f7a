/*
 * Supplies the layout that gallery pages are built from: a wrapping group, a captioned example and
 * a phone-sized frame. Each takes its colours from the theme on render, while the measures are
 * fixed in one style sheet.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native'

import { TText } from '@/components'
import { useThemedColors } from '@/theme'

/** A titled group of examples that wraps into rows. */
export function Group({
  title,
  children,
  style,
}: {
  title?: string
  children: ReactNode
  /**
   * Applies to the row of children, not to the title or the outer box, and comes after the row's
   * own style, so it can override the gap or the wrapping.
   */
  style?: StyleProp<ViewStyle>
}) {
  const colors = useThemedColors()
  return (
    <View style={styles.group}>
      {title && (
        <TText category="detail" color={colors.grey700}>
          {title}
        </TText>
      )}
      <View style={[styles.row, style]}>{children}</View>
    </View>
  )
}

/** One example with a note below it. */
export function Example({
  note,
  children,
  style,
}: {
  note: string
  children: ReactNode
  /**
   * Unlike in `Group`, this styles the outer box, note included.
   */
  style?: StyleProp<ViewStyle>
}) {
  const colors = useThemedColors()
  return (
    <View style={[styles.example, style]}>
      {children}
      <TText category="detail" color={colors.grey700} textAlign="center">
        {note}
      </TText>
    </View>
  )
}

/** A frame the size of a phone for what fills a screen. */
export function Phone({ children, height = 600 }: { children: ReactNode; height?: number }) {
  const colors = useThemedColors()
  // The height is fixed, but the width only has a limit of 390, so the frame shrinks with a
  // narrower parent. Content beyond the rounded border is clipped.
  return (
    <View style={[styles.phone, { height, borderColor: colors.border, backgroundColor: colors.background }]}>
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  group: { gap: 8 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  example: { alignItems: 'center', gap: 4 },
  phone: { width: '100%', maxWidth: 390, borderWidth: 1, borderRadius: 12, overflow: 'hidden' },
})
