/*
 * Turns a theme, a colour and a variant into the colours of a button, at rest and while pressed.
 * The two exported functions check first whether the button is disabled, as that look ignores the
 * colour. Otherwise they build a table from the theme's colours and pick one entry by colour and
 * variant. Small builders fill the tables, and the danger looks are shared between them.
 */
import type { ViewStyle } from 'react-native'

import {
  ErrorColorDarker,
  ErrorColorMain,
  MainColor,
  PrimaryDarkerColor,
  TransparentColor,
  WhiteColor,
  type ThemeColors,
} from '@/theme'

export type ButtonColor = 'primary' | 'standard' | 'danger'
export type ButtonVariant = 'contained' | 'outlined' | 'text'
type Ground = Pick<ViewStyle, 'backgroundColor' | 'borderColor'>

/**
 * Lay `pressed` over `rest` and don't use it alone: it may hold just a part. The contained danger
 * look changes the background there and leaves its transparent border to `rest`.
 */
export interface ButtonLook {
  rest: Ground
  /** What changes while the button is pressed. */
  pressed?: Ground
  content: string
  pressedContent: string
}

/**
 * Border and background get one colour, so the border doesn't stand out as a line.
 */
const full = (color: string): Ground => ({ backgroundColor: color, borderColor: color })
const contained = (color: string, pressed: string, pressedContent = WhiteColor): ButtonLook => ({
  rest: full(color),
  pressed: full(pressed),
  content: WhiteColor,
  pressedContent,
})
/**
 * Sets no background in either state, so whatever lies behind the button shows through.
 */
const outlined = (border: string, pressedBorder: string, content: string, pressedContent = content): ButtonLook => ({
  rest: { borderColor: border },
  pressed: { borderColor: pressedBorder },
  content,
  pressedContent,
})
const plain = (pressedGround: string, content: string, pressedContent = content): ButtonLook => ({
  rest: {},
  pressed: { backgroundColor: pressedGround },
  content,
  pressedContent,
})

/**
 * The contained look is written out, as `contained` would colour the border like the ground, while
 * this one keeps it transparent.
 */
const danger = (colors: ThemeColors) => ({
  contained: {
    rest: { backgroundColor: ErrorColorMain, borderColor: TransparentColor },
    pressed: { backgroundColor: ErrorColorDarker },
    content: WhiteColor,
    pressedContent: WhiteColor,
  },
  outlined: outlined(colors.errorMain, colors.errorDarker, colors.errorMain, colors.errorDarker),
  text: plain(colors.errorLight, colors.errorMain),
})

const textLooks = (colors: ThemeColors): Record<ButtonColor, Record<ButtonVariant, ButtonLook>> => ({
  primary: {
    contained: contained(MainColor, PrimaryDarkerColor),
    outlined: outlined(colors.primaryMain, colors.primaryDarker, colors.primaryMain, colors.primaryDarker),
    text: plain(colors.buttonTextPrimaryBgPressed, colors.primaryMain),
  },
  standard: {
    contained: contained(colors.standardMain, colors.standardDarker, colors.text),
    outlined: outlined(colors.standardDarker, colors.standardDarker, colors.text),
    text: plain(colors.buttonTextStandardBgPressed, colors.text),
  },
  danger: danger(colors),
})

/**
 * Not the same as `textLooks` under the shared names: a primary `outlined` icon button is filled
 * and keeps its ground when pressed, and the standard contained one keeps white content. A change
 * to one table doesn't reach the other.
 */
const iconLooks = (colors: ThemeColors): Record<ButtonColor, Record<ButtonVariant | 'inPaper', ButtonLook>> => ({
  primary: {
    contained: contained(MainColor, PrimaryDarkerColor),
    outlined: contained(MainColor, MainColor),
    text: plain(colors.buttonTextPrimaryBgPressed, colors.primaryMain),
    inPaper: plain(colors.grey50, colors.primaryMain),
  },
  standard: {
    contained: contained(colors.standardMain, colors.standardDarker),
    outlined: outlined(colors.buttonOutlinedStandardBorder, colors.buttonOutlinedStandardBorderPressed, colors.text),
    text: plain(colors.buttonTextStandardBgPressed, colors.text),
    inPaper: plain(colors.grey50, colors.text, colors.primaryMain),
  },
  danger: { ...danger(colors), inPaper: plain(colors.errorLight, colors.errorMain) },
})

/**
 * Has no `pressed` part, so the ground stays as it is. `text` and `inPaper` get an empty ground
 * and show the state by the content colour alone.
 */
const disabledLook = (colors: ThemeColors, variant: ButtonVariant | 'inPaper'): ButtonLook => ({
  rest: variant === 'contained' ? full(colors.grey100) : variant === 'outlined' ? { borderColor: colors.grey200 } : {},
  content: colors.textDisabled,
  pressedContent: colors.textDisabled,
})

export const textButtonLook = (
  colors: ThemeColors,
  color: ButtonColor,
  variant: ButtonVariant,
  isDisabled: boolean,
): ButtonLook => (isDisabled ? disabledLook(colors, variant) : textLooks(colors)[color][variant])

/**
 * For example, `danger`, `outlined` and not disabled gives a border and content in `errorMain`,
 * both `errorDarker` while pressed. Once disabled, the same button gets a `grey200` border and
 * `textDisabled` content.
 */
export const iconButtonLook = (
  colors: ThemeColors,
  color: ButtonColor,
  variant: ButtonVariant | 'inPaper',
  isDisabled: boolean,
): ButtonLook => (isDisabled ? disabledLook(colors, variant) : iconLooks(colors)[color][variant])
