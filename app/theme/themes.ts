/*
 * Defines the light and the dark palette and passes them through React Navigation.
 * `navigationTheme` picks one of two prepared themes for the container, and `useThemedColors`
 * reads the colours back from the container's context. The cast in that hook holds only while the
 * container is given a theme from `navigationTheme`, since `primary` is added there.
 */
import { useTheme as useNavigationTheme } from '@react-navigation/core'
import { DefaultTheme } from '@react-navigation/native'

import { GreyColors } from './colors'

/**
 * The keys of this object define the palette: a colour added here becomes part of `ThemeColors`,
 * and the compiler then demands it in `dark` too.
 */
const light = {
  header: 'rgba(255, 255, 255, 1)',
  background: 'rgba(242, 242, 242, 1)',
  card: 'rgba(230, 230, 230, 1)',
  border: GreyColors._100,
  primaryMain: 'rgba(48, 78, 228, 1)',
  primaryLight: 'rgba(234, 237, 252, 1)',
  primaryDark: 'rgba(160, 174, 243, 1)',
  primaryDarker: 'rgba(34, 55, 162, 1)',
  paper: 'rgba(250, 250, 250, 1)',
  backgroundSelector: 'rgba(255, 255, 255, 1)',
  backgroundPaperPanel: 'rgba(248, 247, 250, 1)',
  standardMain: 'rgba(2, 5, 18, 1)',
  standardDarker: GreyColors._300,
  text: 'rgba(2, 5, 18, 1)',
  textDisabled: GreyColors._400,
  contrastText: 'rgba(250, 250, 250, 1)',
  description: 'rgba(115, 115, 115, 1)',
  notification: 'rgba(255, 59, 48, 1)',
  errorMain: 'rgba(184, 12, 9, 1)',
  errorLight: 'rgba(248, 231, 230, 1)',
  errorDark: 'rgba(207, 92, 90, 1)',
  errorDarker: 'rgba(131, 9, 6, 1)',
  warning: 'rgba(219, 66, 10, 1)',
  placeholder1: GreyColors._50,
  placeholder2: GreyColors._100,
  placeholder3: 'rgba(230, 230, 230, 1)',
  placeholder4: 'rgba(240, 240, 240, 1)',
  grey50: GreyColors._50,
  grey100: GreyColors._100,
  grey200: GreyColors._200,
  grey300: GreyColors._300,
  grey400: GreyColors._400,
  grey500: GreyColors._500,
  grey600: GreyColors._600,
  grey700: GreyColors._700,
  grey800: GreyColors._800,
  grey900: GreyColors._900,
  commonBlack: 'rgba(2, 5, 18, 1)',
  buttonTextPrimaryBgPressed: 'rgba(234, 237, 252, 1)',
  buttonTextStandardBgPressed: GreyColors._100,
  buttonOutlinedStandardBorder: GreyColors._300,
  buttonOutlinedStandardBorderPressed: 'rgba(2, 5, 18, 1)',
  textInToggleButtonGroup: 'rgba(48, 78, 228, 1)',
}

/**
 * The names stand for roles, not brightness. The four primary colours are those of `light`, dealt
 * out anew: its `primaryDark` is `primaryMain` here, and its `primaryMain` is `primaryLight`. The
 * error colours move in the same way. The greys run backwards, from `grey50` with `_800` to
 * `grey800` with `_50`; `grey400` stays, and `grey900` is white.
 */
const dark: Record<keyof typeof light, string> = {
  header: 'rgba(0, 0, 0, 1)',
  background: 'rgba(20, 20, 20, 1)',
  card: 'rgba(38, 38, 41, 1)',
  border: GreyColors._800,
  primaryMain: 'rgba(160, 174, 243, 1)',
  primaryLight: 'rgba(48, 78, 228, 1)',
  primaryDark: 'rgba(34, 55, 162, 1)',
  primaryDarker: 'rgba(234, 237, 252, 1)',
  paper: 'rgba(26, 24, 48, 1)',
  backgroundSelector: '#040920',
  backgroundPaperPanel: '#020617',
  standardMain: 'rgba(106, 110, 124, 1)',
  standardDarker: 'rgba(75, 78, 88, 1)',
  text: 'rgba(250, 250, 250, 1)',
  textDisabled: GreyColors._300,
  contrastText: 'rgba(2, 5, 18, 1)',
  description: 'rgba(115, 115, 115, 1)',
  notification: 'rgba(255, 59, 48, 1)',
  errorMain: 'rgba(207, 92, 90, 1)',
  errorLight: 'rgba(184, 12, 9, 1)',
  errorDark: 'rgba(131, 9, 6, 1)',
  errorDarker: 'rgba(248, 231, 230, 1)',
  warning: 'rgba(248, 231, 230, 1)',
  placeholder1: 'rgba(26, 24, 48, 1)',
  placeholder2: '#040920',
  placeholder3: 'rgba(40, 40, 40, 1)',
  placeholder4: 'rgba(30, 30, 30, 1)',
  grey50: GreyColors._800,
  grey100: GreyColors._700,
  grey200: GreyColors._600,
  grey300: GreyColors._500,
  grey400: GreyColors._400,
  grey500: GreyColors._300,
  grey600: GreyColors._200,
  grey700: GreyColors._100,
  grey800: GreyColors._50,
  grey900: 'rgba(255, 255, 255, 1)',
  commonBlack: 'rgba(106, 110, 124, 1)',
  buttonTextPrimaryBgPressed: 'rgba(34, 55, 162, 1)',
  buttonTextStandardBgPressed: 'rgba(75, 78, 88, 1)',
  buttonOutlinedStandardBorder: 'rgba(186, 188, 195, 1)',
  buttonOutlinedStandardBorderPressed: 'rgba(75, 78, 88, 1)',
  textInToggleButtonGroup: 'rgba(250, 250, 250, 1)',
}

/**
 * `primary` exists only in the themes made by `forNavigation`, not in `LightTheme` or `DarkTheme`.
 */
export type ThemeColors = Record<keyof typeof light | 'primary', string>

/**
 * The fonts are the library's own, as its theme carries fonts beside the colours.
 */
export const LightTheme = { dark: false, colors: light, fonts: DefaultTheme.fonts }
export const DarkTheme = { dark: true, colors: dark, fonts: DefaultTheme.fonts }

/**
 * Copies the theme and its colours, so the exported objects stay without `primary`.
 */
const forNavigation = (theme: typeof LightTheme | typeof DarkTheme) => ({
  ...theme,
  colors: { ...theme.colors, primary: theme.colors.primaryMain },
})
/**
 * Built once, so the same appearance gives the same object. A new object at each render would make
 * all readers of the navigation theme render again.
 */
const navigation = { light: forNavigation(LightTheme), dark: forNavigation(DarkTheme) }

/** The theme for the navigation container. The library requires a colour named `primary`. */
export const navigationTheme = (isDark: boolean) => (isDark ? navigation.dark : navigation.light)

/** The colours of the present appearance. They come from the navigation container; outside of it, use `useIsDark`. */
export const useThemedColors = () => useNavigationTheme().colors as ThemeColors
