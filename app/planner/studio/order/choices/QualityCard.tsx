/*
 * Draws a framed card with a title, an optional description and optional buttons. It comes in two
 * forms with the same frame and texts: a pressable card that can be selected, and a plain box for
 * when there is nothing to press but the buttons.
 */
import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { PressableCard, TText } from '@/components'
import { MainColor, useThemedColors } from '@/theme'

import { CheckBadge } from './CheckBadge'

export interface QualityCardProps {
  title: string
  bigTitle?: boolean
  description?: string
  isSelected?: boolean
  /** Buttons below the texts. */
  bottomElem?: ReactNode
  /** If absent, the card only holds its buttons. */
  onPress?: () => void
  /**
   * Used by the pressable form alone; the plain box does not set it.
   */
  testID?: string
  style?: StyleProp<ViewStyle>
}

export function QualityCard({
  title,
  bigTitle = false,
  description,
  isSelected = false,
  bottomElem,
  onPress,
  testID,
  style,
}: QualityCardProps) {
  const colors = useThemedColors()
  // The caller's style comes last, so it can override the card's own, even the colours.
  const frame = [
    styles.card,
    { borderColor: isSelected ? MainColor : colors.border, backgroundColor: colors.backgroundSelector },
    style,
  ]
  const texts = (
    <>
      <TText color={colors.text} textAlign="center" style={[styles.title, bigTitle && styles.bigTitle]}>
        {title}
      </TText>
      {description && (
        <TText color={colors.description} textAlign="center" style={styles.description}>
          {description}
        </TText>
      )}
    </>
  )
  // This form has no badge and no pressed state, though the border still takes the main colour
  // when selected.
  if (!onPress)
    return (
      <View style={frame}>
        {texts}
        {bottomElem}
      </View>
    )
  // The buttons are handed over as controls, apart from the badge and texts, which are the
  // children. Screen readers get the title as the label, without the description.
  return (
    <PressableCard
      testID={testID}
      accessibilityLabel={title}
      aria-pressed={isSelected}
      onPress={onPress}
      controls={bottomElem}
      style={frame}
    >
      {isSelected && <CheckBadge />}
      {texts}
    </PressableCard>
  )
}

const styles = StyleSheet.create({
  card: { padding: 10, borderWidth: 2, borderRadius: 5, alignItems: 'center', justifyContent: 'center' },
  title: { fontFamily: 'Inter', fontSize: 14, fontWeight: '700' },
  bigTitle: { fontSize: 22 },
  description: { marginVertical: 3, fontFamily: 'Inter', fontSize: 12 },
})
