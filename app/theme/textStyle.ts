/*
 * Defines the font presets for texts; several names share one object, so an edit to `bold` changes
 * both `fontBold` and `headline`.
 */
import type { TextStyle } from 'react-native'

const bold = { fontFamily: 'Inter-Bold', fontWeight: 'bold' } as const
/**
 * The family is already semi-bold. A heavier weight on top could make the platform thicken it or
 * pick another font.
 */
const semiBold = { fontFamily: 'Inter-SemiBold', fontWeight: 'normal' } as const
const regular = { fontFamily: 'Inter-Regular', fontWeight: 'normal' } as const

/** Font presets. The weight is part of the family's name. */
export const textStyle = {
  fontBold: bold,
  fontSemiBold: semiBold,
  fontMedium: { fontFamily: 'Inter-Medium', fontWeight: '500' },
  fontRegular: regular,
  headline: bold,
  subtitle: semiBold,
  paragraph: regular,
  caption1: regular,
  caption2: semiBold,
  superCaption2: { ...semiBold, textAlignVertical: 'top', fontSize: 9, lineHeight: 9.9 },
  label: { fontFamily: 'Inter-Bold', fontWeight: 'normal' },
} satisfies Record<string, TextStyle>
