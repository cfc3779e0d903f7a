/*
 * Draws a pressable word, with an icon before it if one is given, in the styles of the theme's
 * sheet. The appearance picks the colour of the word, while the presence of an icon switches
 * container and text to another layout. Props it has no use for itself go on to `Pressable`.
 */
import { StyleSheet, type StyleProp, type TextStyle, type ViewStyle } from 'react-native'

import { BUTTON, Icon, Pressable, Text, type IconNumber } from '@/components/legacy'
import { useStyle } from '@/theme'
import { textButtonStyle } from '@/theme/sheets'

import type { PPressableProps } from './PPressable'

export interface TextButtonProps extends Omit<PPressableProps, 'style' | 'children'> {
  text?: string | null
  textStyle?: StyleProp<TextStyle>
  containerStyle?: StyleProp<ViewStyle>
  appearance?: BUTTON
  icon?: IconNumber
}

/** A button that is only a coloured word, for bars. */
export function TextButton({
  text,
  textStyle,
  containerStyle,
  appearance = BUTTON.Primary,
  icon,
  disabled,
  ...pressable
}: TextButtonProps) {
  const sheet = useStyle(textButtonStyle)
  // For `Secondary` this is `false`, which a style array skips, so the word keeps the colour that
  // `Text` gives it.
  const color =
    appearance === BUTTON.Primary
      ? sheet.atoTextButton_text_primary
      : appearance !== BUTTON.Secondary && sheet.atoTextButton_text_attention
  // Compared with `undefined`, so that an icon whose value is 0 would still be drawn.
  const hasIcon = icon !== undefined
  return (
    <Pressable
      {...pressable}
      disabled={disabled}
      activeOpacity={0.8}
      hitSlop={5}
      style={[sheet.atoTextButton_container, containerStyle, hasIcon && styles.withIcon]}
    >
      {hasIcon && <Icon icon={icon} active disabled={Boolean(disabled)} style={styles.icon} />}
      <Text category="value" style={[!hasIcon && sheet.atoTextButton_module, color, textStyle]}>
        {text}
      </Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  withIcon: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-start' },
  icon: { marginHorizontal: 16 },
})
