/*
 * Shows a tool call's raw arguments and output in monospace, each marked by an arrow and each
 * optional.
 */
import { StyleSheet, View } from 'react-native'

import { TText } from '@/components'
import { Style, useThemedColors } from '@/theme'

/**
 * ToolCard mounts this only when at least one of the two has text, so the panel doesn't show up
 * empty.
 */
export function RawDetail({ args, output }: { args?: string; output?: string }) {
  const { card, textDisabled, description } = useThemedColors()
  return (
    <View style={[styles.panel, { backgroundColor: card }]}>
      {args && (
        <TText category="detail" color={textDisabled} style={styles.text}>
          → {args}
        </TText>
      )}
      {output && (
        <TText category="detail" color={description} style={styles.text}>
          ← {output}
        </TText>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  panel: {
    gap: Style.spacing.small.x2,
    paddingHorizontal: Style.spacing.small.x6,
    paddingVertical: Style.spacing.small.x4,
    borderRadius: Style.borderRadius.x1,
  },
  text: { fontFamily: 'monospace' },
})
