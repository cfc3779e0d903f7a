/*
 * Turns bundled pictures into small icon functions. Each export has its picture and resize mode
 * bound already and takes a single argument, so it can be called with a style or rendered as a
 * component.
 */
import { Image, type ImageResizeMode, type ImageStyle, type StyleProp } from 'react-native'

import { pictures } from '@/theme/icons/pictures'

type IconStyle = StyleProp<ImageStyle> | { style?: StyleProp<ImageStyle> }

/** Draws a picture with a style, which may also come in a `style` field. */
export function Icon(picture: number, style?: IconStyle, resizeMode?: ImageResizeMode) {
  // Rendered as a component, the function gets its props here, so `{ style: s }` must be unwrapped
  // to `s`. A plain style, an array or `undefined` has no `style` field and is used as it is.
  const own = style && typeof style === 'object' && 'style' in style ? style.style : (style as StyleProp<ImageStyle>)
  return <Image source={picture} style={own} resizeMode={resizeMode} />
}

/**
 * The returned function takes one argument only, so nothing a caller adds can end up as
 * `resizeMode`.
 */
const icon = (picture: number, resizeMode?: ImageResizeMode) => (style?: IconStyle) => Icon(picture, style, resizeMode)

export const CatalogIconLarge = icon(pictures.catalogLarge)
export const ClockIcon = icon(pictures.clock)
export const FiltersIcon = icon(pictures.iconfinder_ic_filter_list)
export const ArrowIosForwardFill = icon(pictures['arrow-ios-forward'])
export const ArrowIosDownFill = icon(pictures['arrow-ios-down'])
export const CloseIconOutline = icon(pictures.close)
export const PinIconOutline = icon(pictures.pinproduct)
export const ImageIconOutline = icon(pictures.image)
export const ActionSelect = icon(pictures['action-select'])
export const WarningIcon = icon(pictures.warning)
export const AutofurnishErrorIcon = icon(
  require('@/assets/icon-png/source/auto-furnsih-error.webp') as number,
  'contain',
)
export const AutofurnishNoImageIcon = icon(require('@/assets/icon-png/source/no_image_found.webp') as number, 'contain')
