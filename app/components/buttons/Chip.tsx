/*
 * Draws rounded pills of two kinds. One holds a single text between optional icons and turns into
 * a press target when it has a press action; the other lines up several pairs of icon and text and
 * adds no press handling. Both start with white content on the same translucent black, and props
 * can change either colour.
 */
import { memo } from 'react'
import { StyleSheet, View, type StyleProp, type TextStyle, type ViewProps, type ViewStyle } from 'react-native'

import { Icon, type IconName } from '@/components/pictures/Icon'
import { TText } from '@/components/texts/TText'
import { HStack } from '@/components/texts/stacks'
import { BlackColor, GreyColor, Style, transformAlpha, WhiteColor } from '@/theme'

import { PPressable, type PPressableProps } from './PPressable'

export const ChipBackground = transformAlpha(BlackColor, 0.4)

/**
 * The other press props, `onLongPress` among them, count only along with `onPress`, since without
 * it no pressable is drawn.
 */
export interface ChipProps extends Omit<PPressableProps, 'children'> {
  text?: string | null
  headIcon?: IconName
  tailIcon?: IconName
  iconSize?: number
  color?: string
  backgroundColor?: string
  borderRadius?: number
  borderColor?: string
  iconStyle?: StyleProp<TextStyle>
  textStyle?: StyleProp<TextStyle>
}

/** A pill with a text; pressable only when it has a press action. */
export const Chip = memo(function Chip({
  text,
  headIcon,
  tailIcon,
  iconSize = 18,
  color = WhiteColor,
  backgroundColor = ChipBackground,
  borderRadius = Style.borderRadius.x4,
  borderColor,
  iconStyle,
  textStyle,
  style,
  ...pressable
}: ChipProps) {
  // The border gets a width only when a colour is given, so a chip without one has no border at
  // all. `style` is last and wins over these defaults.
  const look = [
    styles.chip,
    { backgroundColor, borderRadius },
    borderColor !== undefined && { borderColor, borderWidth: Style.border.standard },
    style,
  ]
  // Shared by both branches below, so that a chip looks the same with and without an action.
  const content = (
    <>
      {headIcon && <Icon name={headIcon} size={iconSize} color={color} iconStyle={iconStyle} />}
      <TText category="normal" color={color} numberOfLines={1} style={[styles.text, textStyle]}>
        {text}
      </TText>
      {tailIcon && <Icon name={tailIcon} size={iconSize} color={color} iconStyle={iconStyle} />}
    </>
  )
  // Without an action the chip is a plain view, so that a touch reaches the card below it.
  if (!pressable.onPress)
    return (
      <View {...(pressable as ViewProps)} style={look}>
        {content}
      </View>
    )
  // PPressable puts its pressed and disabled looks before this style, so an opacity or transform
  // in it would hide them.
  return (
    <PPressable {...pressable} style={look}>
      {content}
    </PPressable>
  )
})

export interface ChipGroupProps extends Omit<ViewProps, 'style'> {
  /**
   * Drawn in this order and keyed by place, so the same icon or text may occur twice.
   */
  chips: readonly { icon: IconName; text: string }[]
  color?: string
  backgroundColor?: string
  borderColor?: string
  borderRadius?: number
  iconStyle?: StyleProp<TextStyle>
  textStyle?: StyleProp<TextStyle>
  style?: StyleProp<ViewStyle>
}

/** Several glyph-and-text pairs in one pill. */
export const ChipGroup = memo(function ChipGroup({
  chips,
  color = WhiteColor,
  backgroundColor = ChipBackground,
  borderColor = GreyColor,
  borderRadius = 50,
  iconStyle,
  textStyle,
  style,
  ...row
}: ChipGroupProps) {
  // The caller's row props come first, so the gap, ground and padding set here win over them; the
  // border and radius can still be changed through `style`.
  return (
    <HStack
      {...row}
      gap={10}
      backgroundColor={backgroundColor}
      padding={[Style.spacing.medium.x8, Style.spacing.small.x4]}
      style={[{ borderWidth: Style.border.standard, borderColor, borderRadius }, style]}
    >
      {chips.map(({ icon, text }, place) => (
        <HStack key={place} gap={Style.spacing.small.x4} style={styles.pair}>
          <Icon name={icon} size={16} color={color} iconStyle={iconStyle} />
          <TText category="desc" textAlign="center" color={color} style={textStyle}>
            {text}
          </TText>
        </HStack>
      ))}
    </HStack>
  )
})

/**
 * `maxWidth` and the shrinking text work together: a chip with a long text stops at the width of
 * its parent, and the text gives way instead of the icons.
 */
const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    maxWidth: '100%',
    height: 32,
    paddingHorizontal: Style.spacing.medium.x8,
    gap: Style.spacing.small.x2,
  },
  text: { fontWeight: '500', flexShrink: 1 },
  // The last pair may shrink: a longer text takes what the shorter ones leave.
  pair: { flexGrow: 1, flexShrink: 1 },
})
