/*
 * Draws a named glyph of the icon font as text, centred in a square box, and stays hidden from
 * screen readers unless the caller passes another `aria-hidden`.
 */
import { memo } from 'react'
import { StyleSheet, Text, View, type StyleProp, type TextProps, type TextStyle, type ViewStyle } from 'react-native'

import { Style } from '@/theme'

import { glyphs } from './glyphs'

export type IconName = keyof typeof glyphs

interface IconProps extends Omit<TextProps, 'style'> {
  name: IconName
  /** Side of the square box that the glyph stands in. */
  size?: number
  color?: string
  iconStyle?: StyleProp<TextStyle>
  style?: StyleProp<ViewStyle>
}

const { root } = Style.spacing.small

export const Icon = memo(function Icon({ name, size = 24, color = 'black', iconStyle, style, ...glyph }: IconProps) {
  // The padding of `root` on both sides of the text comes off here, so text and padding together
  // fill the box exactly: `side + 2 * root` is `size`. A `size` must therefore exceed `2 * root`.
  const side = size - 2 * root
  return (
    <View style={[styles.box, { width: size, height: size }, style]}>
      <Text
        aria-hidden
        allowFontScaling={false}
        selectable={false}
        {...glyph}
        style={[styles.glyph, { color, fontSize: side, lineHeight: side }, iconStyle]}
      >
        {glyphs[name]}
      </Text>
    </View>
  )
})

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center' },
  glyph: { fontFamily: 'NimoIcon', fontWeight: 'normal', fontStyle: 'normal', padding: root },
})
