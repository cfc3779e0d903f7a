/** Colours that are the same in light and dark mode. Those that differ are in themes.ts. */
export const MainColor = 'rgba(48, 78, 228, 1)'
export const PrimaryLightColor = 'rgba(234, 237, 252, 1)'
export const PrimaryDarkColor = 'rgba(160, 174, 243, 1)'
export const PrimaryDarkerColor = 'rgba(34, 55, 162, 1)'
export const PastilleColor = 'rgba(255, 59, 48, 1)'
export const SuccessColor = 'rgba(0, 168, 120, 1)'
export const ErrorColor = 'rgba(168, 59, 66, 1)'
export const ErrorColorMain = 'rgba(184, 12, 9, 1)'
export const ErrorColorLight = 'rgba(248, 231, 230, 1)'
export const ErrorColorDark = 'rgba(207, 92, 90, 1)'
export const ErrorColorDarker = 'rgba(131, 9, 6, 1)'
export const WarningColor = 'rgba(245, 124, 0, 1)'
export const WhiteColor = 'rgba(250, 250, 250, 1)'
export const BlackColor = 'rgba(2, 5, 18, 1)'
export const GreyColor = 'rgba(115, 115, 115, 1)'
export const SecondaryColor = 'rgba(255, 215, 0, 1)'
/**
 * Invisible as it stands, but its channels remain, so `transformAlpha` can turn it into a visible
 * grey.
 */
export const TransparentColor = 'rgba(229, 229, 231, 0)'
export const BackgroundPaperPanelLight = 'rgba(248, 247, 250, 1)'
export const BackgroundPaperPanelDark = '#020617'
export const PaperDarkColor = 'rgba(26, 24, 48, 1)'
export const StandardDarkDarkColor = 'rgba(186, 188, 195, 1)'
export const StandardDarkerDarkColor = 'rgba(75, 78, 88, 1)'
export const BackgroundSelectorDarkColor = '#040920'

/** From light to dark. */
export const GreyColors = {
  _50: 'rgba(243, 243, 244, 1)',
  _100: 'rgba(217, 218, 220, 1)',
  _200: 'rgba(199, 200, 203, 1)',
  _300: 'rgba(173, 175, 180, 1)',
  _400: 'rgba(157, 159, 165, 1)',
  _500: 'rgba(133, 135, 143, 1)',
  _600: 'rgba(121, 123, 130, 1)',
  _700: 'rgba(94, 96, 102, 1)',
  _800: 'rgba(73, 74, 79, 1)',
  _900: 'rgba(56, 57, 60, 1)',
} as const

/**
 * Captures the three channels and skips the alpha, which gets replaced. Channels must be whole
 * numbers, and an alpha needs a digit before its point.
 */
const RGB = /rgba?\((\d+)\s*,\s*(\d+)\s*,\s*(\d+)\s*(?:,\s*\d+(?:\.\d+)?)?\s*\)/
/**
 * Six digits only: a short form such as '#000' doesn't match and is returned unchanged.
 */
const HEX = /^#([\da-f]{2})([\da-f]{2})([\da-f]{2})$/i

/** A colour with another opacity: from 0 to 1, or in per cent if it is above 1. Other texts are returned unchanged. */
export function transformAlpha(color: string, opacity: number): string {
  // The slice drops the whole match and keeps the three groups. They are texts from RGB but
  // numbers from HEX, where '#040920' gives 4, 9 and 32; joining treats both alike.
  const channels =
    RGB.exec(color)?.slice(1, 4) ??
    HEX.exec(color)
      ?.slice(1, 4)
      .map(pair => parseInt(pair, 16))
  // An opacity of exactly 1 means opaque, not one per cent. For '#020617' and 50 the result is
  // 'rgba(2, 6, 23, 0.5)'.
  return channels ? `rgba(${[...channels, opacity > 1 ? opacity / 100 : opacity].join(', ')})` : color
}
