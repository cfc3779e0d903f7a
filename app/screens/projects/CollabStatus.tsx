/*
 * Draws a small pill with a coloured dot and a text; the caller chooses the dot's colour, while
 * the theme's colours fill the pill and the letters.
 */
import { StyleSheet, View } from 'react-native'

import { HStack, TText } from '@/components'
import { Style, type ThemeColors } from '@/theme'

/** A short text about the state of a collaboration. */
export const CollabStatus = ({ text, colors, chipColor }: { text: string; colors: ThemeColors; chipColor: string }) => (
  <HStack gap={Style.spacing.small.x2} style={[styles.chip, { backgroundColor: colors.paper }]}>
    <View style={[styles.dot, { backgroundColor: chipColor }]} />
    <TText category="desc" color={colors.text} style={styles.text}>
      {text}
    </TText>
  </HStack>
)

/**
 * The dot's radius of 9 is half its side of 18, which makes it a circle.
 */
const styles = StyleSheet.create({
  chip: {
    alignSelf: 'center',
    borderRadius: Style.borderRadius.x4,
    padding: Style.spacing.small.x2,
    paddingRight: Style.spacing.small.x4,
  },
  dot: { width: 18, height: 18, borderRadius: 9 },
  text: { fontWeight: '500' },
})
