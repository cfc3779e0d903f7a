/*
 * Draws the line above a field, with the title at the left and an error note at the right. Both
 * may shrink, so two long texts share the width.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native'

import { TText } from '@/components/texts/TText'
import { Style, useThemedColors } from '@/theme'

interface FieldTitleProps {
  title?: string | null
  /** What is wrong with the typed text. It stands beside the title, so that nothing moves when it comes or goes. */
  note?: string | null
  disabled?: boolean
  style?: StyleProp<ViewStyle>
}

export function FieldTitle({ title, note, disabled = false, style }: FieldTitleProps) {
  const colors = useThemedColors()
  // With neither text the line takes no room at all. With a note alone, the empty title is still
  // drawn, and that keeps the note at the right end.
  if (!title && !note) return null
  return (
    <View style={[styles.line, style]}>
      <TText category="desc" color={disabled ? colors.textDisabled : colors.text} style={styles.title}>
        {title}
      </TText>
      {note && (
        <TText category="desc" role="alert" color={colors.errorMain} textAlign="right" style={styles.note}>
          {note}
        </TText>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', justifyContent: 'space-between', gap: Style.spacing.small.x4, alignSelf: 'stretch' },
  title: { fontWeight: '500', flexShrink: 1 },
  note: { fontWeight: '500', flexShrink: 1 },
})
