/*
 * Draws a text button with optional icons on both sides, directly on React Native's Pressable.
 * `textButtonLook` supplies box styles and content colours for rest and for press, and the press
 * state chooses between them. While loading, a spinner takes the place of the icons and text, and
 * presses are blocked.
 */
import { memo } from 'react'
import { Pressable, StyleSheet, type PressableProps, type StyleProp, type ViewStyle } from 'react-native'

import { Icon, type IconName } from '@/components/pictures/Icon'
import { Spinner } from '@/components/pictures/Spinner'
import { solid } from '@/components/pictures/solid'
import { TText } from '@/components/texts/TText'
import { HStack, HStackStyles } from '@/components/texts/stacks'
import { GlobalStyles, Style, TransparentColor, type ThemeColors } from '@/theme'

import { textButtonLook, type ButtonColor, type ButtonVariant } from './buttonLooks'

export interface NimoButtonProps extends Omit<PressableProps, 'style' | 'children' | 'disabled'> {
  title?: string | null
  headIcon?: IconName
  tailIcon?: IconName
  /** Takes the free space of its row. */
  flex?: boolean
  variant?: ButtonVariant
  color?: ButtonColor
  /**
   * Names the entry of the style sheet that sets height and side padding, so a new size needs an
   * entry there too.
   */
  size?: 'small' | 'medium' | 'large'
  disabled?: boolean
  isLoading?: boolean
  colors: ThemeColors
  style?: StyleProp<ViewStyle>
}

export const NimoButton = memo(function NimoButton({
  title,
  headIcon,
  tailIcon,
  flex = false,
  variant = 'contained',
  color = 'primary',
  size = 'large',
  disabled = false,
  isLoading = false,
  colors,
  style,
  ...pressable
}: NimoButtonProps) {
  // Loading isn't passed on, so a button that is busy but not disabled keeps its enabled box
  // colours although it takes no presses.
  const look = textButtonLook(colors, color, variant, disabled)
  // The title becomes the label only while the spinner hides it; an empty or null title gives
  // undefined. Role and label stand before the spread, so the caller can replace them, while
  // `disabled` comes after it and keeps the block during loading.
  return (
    <Pressable
      accessibilityRole="button"
      aria-busy={isLoading}
      accessibilityLabel={(isLoading && title) || undefined}
      {...pressable}
      disabled={disabled || isLoading}
      style={({ pressed }) => [
        solid.always,
        HStackStyles.center_center,
        styles.button,
        look.rest,
        styles[size],
        pressed && look.pressed,
        flex && GlobalStyles.flex,
        style,
      ]}
    >
      {({ pressed }) => {
        if (isLoading) return <Spinner color={colors.text} style={flex && GlobalStyles.flex} />
        // The press state is read here as well as in the style above, so that text and icons
        // change together with the box.
        const content = pressed ? look.pressedContent : look.content
        return (
          <>
            {headIcon && <Icon name={headIcon} size={ICON} color={content} />}
            <HStack flex={flex} style={styles.title}>
              <TText category="desc" numberOfLines={1} ellipsizeMode="tail" color={content} style={styles.text}>
                {title}
              </TText>
            </HStack>
            {tailIcon && <Icon name={tailIcon} size={ICON} color={content} />}
          </>
        )
      }}
    </Pressable>
  )
})

const ICON = 18
/**
 * Steps of the spacing scale, not to be confused with the button sizes `small` and `medium` in the
 * style sheet.
 */
const { small, medium } = Style.spacing
/**
 * The border is there from the start, only transparent, so a look that sets just its colour
 * doesn't change the room left for the content.
 */
const styles = StyleSheet.create({
  // A browser would let a long title push the button out of its column.
  button: {
    maxWidth: '100%',
    borderRadius: Style.borderRadius.x1,
    borderWidth: Style.border.standard,
    borderColor: TransparentColor,
    gap: small.x2,
  },
  small: { height: 32, paddingHorizontal: small.x4 },
  medium: { height: 36, paddingHorizontal: small.x6 },
  large: { height: 40, paddingHorizontal: medium.x8 },
  title: { flexShrink: 1 },
  text: { fontWeight: '500', flexShrink: 1 },
})
