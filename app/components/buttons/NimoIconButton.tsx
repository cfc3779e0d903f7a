/*
 * Draws a button that is an icon alone, in two layers: a Pressable as the touch area and a centred
 * box that can be seen. The colours from `iconButtonLook` go to the box, the caller's `style` to
 * the touch area. A spinner takes the icon's place while loading, and presses are then blocked.
 */
import { memo } from 'react'
import { Pressable, StyleSheet, View, type PressableProps, type StyleProp, type ViewStyle } from 'react-native'

import { Icon, type IconName } from '@/components/pictures/Icon'
import { Spinner } from '@/components/pictures/Spinner'
import { solid } from '@/components/pictures/solid'
import { Style, TransparentColor, type ThemeColors } from '@/theme'

import { iconButtonLook, type ButtonColor, type ButtonVariant } from './buttonLooks'

export interface NimoIconButtonProps extends Omit<PressableProps, 'style' | 'children' | 'disabled'> {
  icon: IconName
  /** What screen readers say, as the button shows no text. */
  accessibilityLabel: string
  /**
   * `inPaper` changes measures as well as colours: its icon is 24 instead of 18.
   */
  variant?: ButtonVariant | 'inPaper'
  size?: 'small' | 'medium' | 'large'
  color?: ButtonColor
  disabled?: boolean
  isLoading?: boolean
  colors: ThemeColors
  /** Style of the touch area around the button. */
  style?: StyleProp<ViewStyle>
}

/**
 * Sides of the visible box; a medium one leaves (44 - 36) / 2 = 4 of touchable margin all round.
 */
const SIDES = { small: 32, medium: 36, large: 40 }
const TOUCH = 44

export const NimoIconButton = memo(function NimoIconButton({
  icon,
  variant = 'contained',
  size = 'large',
  color = 'primary',
  disabled = false,
  isLoading = false,
  colors,
  style,
  ...pressable
}: NimoIconButtonProps) {
  const look = iconButtonLook(colors, color, variant, disabled)
  // A large `inPaper` box fills the touch area, 44 instead of 40. In the smaller sizes the variant
  // makes no difference to the side.
  const side = variant === 'inPaper' && size === 'large' ? TOUCH : SIDES[size]
  // `disabled` follows the spread so that loading blocks the press whatever else is passed.
  return (
    <Pressable
      accessibilityRole="button"
      aria-busy={isLoading}
      {...pressable}
      disabled={disabled || isLoading}
      style={[solid.always, styles.touch, style]}
    >
      {({ pressed }) => {
        // The spinner takes this colour too, so it stays in keeping with the box.
        const content = pressed ? look.pressedContent : look.content
        return (
          <View style={[styles.box, { width: side, height: side }, look.rest, pressed && look.pressed]}>
            {isLoading ? (
              <Spinner color={content} />
            ) : (
              <Icon name={icon} size={variant === 'inPaper' ? 24 : 18} color={content} />
            )}
          </View>
        )
      }}
    </Pressable>
  )
})

const styles = StyleSheet.create({
  touch: { width: TOUCH, height: TOUCH, alignItems: 'center', justifyContent: 'center' },
  box: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: Style.borderRadius.x1,
    borderWidth: Style.border.standard,
    borderColor: TransparentColor,
  },
})
