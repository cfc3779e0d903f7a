/*
 * Draws one option of a group as a pressable card with an icon above its label. It holds no state:
 * the parent says whether the card is selected and changes that in `onPress`, so keeping a single
 * card selected is the parent's task.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'

import { Icon, type IconName, PPressable, testProp, TText } from '@/components'
import { MainColor, Style, TransparentColor, useThemedColors, WhiteColor } from '@/theme'

interface ChoiceCardProps {
  /**
   * Serves as the test id too, so it should differ between the cards of one screen.
   */
  icon: IconName
  label: string
  isSelected: boolean
  onPress: () => void
  /**
   * Applied last, so it wins over the card's own styles, such as a width from the grid.
   */
  style?: StyleProp<ViewStyle>
}

/** A card with a glyph and a name, one of which can be chosen. */
export function ChoiceCard({ icon, label, isSelected, onPress, style }: ChoiceCardProps) {
  const colors = useThemedColors()
  // Icon and label share this color, which must stand out from the background chosen by the same
  // flag.
  const content = isSelected ? WhiteColor : colors.text
  return (
    <PPressable
      {...testProp(icon, label)}
      accessibilityRole="radio"
      aria-checked={isSelected}
      onPress={onPress}
      style={[
        styles.card,
        {
          backgroundColor: isSelected ? MainColor : colors.backgroundSelector,
          borderColor: isSelected ? TransparentColor : colors.border,
        },
        style,
      ]}
    >
      <Icon name={icon} size={32} color={content} />
      <TText category="normal" textAlign="center" numberOfLines={2} color={content}>
        {label}
      </TText>
    </PPressable>
  )
}

/**
 * The border has the same width in both states and only turns transparent on selection, so a card
 * keeps its size.
 */
const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    gap: Style.spacing.small.x4,
    paddingVertical: Style.spacing.medium.x8,
    paddingHorizontal: Style.spacing.small.x4,
    borderWidth: Style.border.standard,
    borderRadius: Style.borderRadius.x1,
  },
})
