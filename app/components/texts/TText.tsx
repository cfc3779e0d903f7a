/*
 * Shows text in one of the app's type styles and, where a line limit cuts it, lets a tap or the
 * Enter key unfold and fold it. The context PartOfPressable switches this off inside larger
 * controls. Props of the caller are spread after the built-in handlers, so an `onPress` of its own
 * replaces the toggle.
 */
import { memo, use, useState } from 'react'
import { StyleSheet, Text, type TextProps, type TextStyle } from 'react-native'

import { PartOfPressable } from '@/components/buttons/partOfPressable'
import { onKeys } from '@/platform/keys'

export const TextStyles = StyleSheet.create({
  h1: { fontFamily: 'Roboto Serif', fontSize: 30, fontWeight: '800', lineHeight: 36, fontStyle: 'normal' },
  h2: { fontFamily: 'Inter', fontSize: 20, fontWeight: '700', lineHeight: 25, fontStyle: 'normal' },
  h3: { fontFamily: 'Inter', fontSize: 16, fontWeight: '600', lineHeight: 20, fontStyle: 'normal' },
  normal: { fontFamily: 'Inter', fontSize: 16, fontWeight: '400', lineHeight: 20, fontStyle: 'normal' },
  desc: { fontFamily: 'Inter', fontSize: 14, fontWeight: '200', lineHeight: 16, fontStyle: 'normal' },
  detail: { fontFamily: 'Inter', fontSize: 12, fontWeight: '500', lineHeight: 16, fontStyle: 'normal' },
  hCenter: { textAlign: 'center' },
  hRight: { textAlign: 'right' },
})

export interface TTextProps extends TextProps, Pick<TextStyle, 'textAlign' | 'textTransform' | 'fontStyle'> {
  category?: 'h1' | 'h2' | 'h3' | 'normal' | 'desc' | 'detail'
  color?: string
  /**
   * Whether a tap shows the whole text and folds it again; so by default when the limit is above one line. The texts of a
   * card or button never take its presses.
   */
  showMoreMode?: boolean
}

export const TText = memo(function TText({
  category,
  color,
  textAlign,
  textTransform,
  fontStyle,
  numberOfLines = 0,
  showMoreMode,
  style,
  ...text
}: TTextProps) {
  // Kept per text and starting folded; unfolding removes the line limit altogether.
  const [isUnfolded, setUnfolded] = useState(false)
  const isPart = use(PartOfPressable)
  // Being part of a pressable wins even over `showMoreMode`. Elsewhere a limit of 3 unfolds, a
  // limit of 1 doesn't, and `showMoreMode={false}` keeps 3 lines cut.
  const unfolds = !isPart && (showMoreMode ?? numberOfLines > 1)
  const toggle = () => setUnfolded(!isUnfolded)
  // False when nothing unfolds, and spreading false adds no props. The handler answers true for
  // Enter, after toggling, and false for other keys.
  const byKeyboard = unfolds && {
    tabIndex: 0 as const,
    ...onKeys(key => key === 'Enter' && (toggle(), true)),
  }
  return (
    <Text
      numberOfLines={isUnfolded || !numberOfLines ? undefined : numberOfLines}
      onPress={unfolds ? toggle : undefined}
      {...byKeyboard}
      {...text}
      style={[category && TextStyles[category], { color, textAlign, textTransform }, fontStyle && { fontStyle }, style]}
    />
  )
})
