/*
 * Provides the two message bubbles, which share padding and a width limit but sit on opposite
 * sides. The user's takes plain text on a filled background; the assistant's takes any children,
 * stacked with a gap.
 */
import type { PropsWithChildren } from 'react'
import { StyleSheet, View } from 'react-native'

import { TText } from '@/components'
import { Style, useThemedColors } from '@/theme'

export const UserBubble = ({ text }: { text: string }) => {
  const { primaryMain, contrastText } = useThemedColors()
  return (
    <View style={[styles.bubble, styles.user, { backgroundColor: primaryMain }]}>
      <TText category="normal" color={contrastText}>
        {text}
      </TText>
    </View>
  )
}

export const AssistantBubble = ({ children }: PropsWithChildren) => (
  <View style={[styles.bubble, styles.assistant]}>{children}</View>
)

/**
 * alignSelf lets a bubble shrink to its content instead of stretching across the list; maxWidth
 * then wraps long text at 85% of the parent's width.
 */
const styles = StyleSheet.create({
  bubble: {
    maxWidth: '85%',
    paddingHorizontal: Style.spacing.small.x6,
    paddingVertical: Style.spacing.small.x4,
    borderRadius: Style.borderRadius.x4,
  },
  user: { alignSelf: 'flex-end' },
  assistant: { alignSelf: 'flex-start', gap: Style.spacing.small.x2 },
})
