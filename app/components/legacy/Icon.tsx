/*
 * Looks a picture up by its number and gives the image its source and tint. `renderIcon` takes the
 * sheet as an argument and calls no hook, so it also works outside a component.
 */
import { Image, type ImageProps, type ImageStyle, type StyleProp } from 'react-native'

import { useStyle } from '@/theme'
import { iconStyle } from '@/theme/sheets'

import { ICON, numberedPictures, type IconNumber } from './icons'

interface IconProps extends Omit<ImageProps, 'source' | 'style'> {
  icon?: IconNumber
  disabled?: boolean
  active?: boolean
  style?: StyleProp<ImageStyle>
}

/** A picture by its number, tinted for the appearance. */
export function Icon({ icon = ICON.Search, disabled = false, active = false, style, ...image }: IconProps) {
  return <Image {...renderIcon(icon, useStyle(iconStyle), style, disabled, active)} {...image} />
}

/**
 * Later styles win: active over disabled, the caller's over both. A number without a picture gives
 * undefined, which spreads to nothing.
 */
export function renderIcon(
  icon: IconNumber,
  sheet: ReturnType<typeof iconStyle>,
  style?: StyleProp<ImageStyle>,
  isDisabled?: boolean,
  isActive?: boolean,
) {
  const source = numberedPictures[icon]
  return source
    ? { source, style: [sheet.corIcon, isDisabled && sheet.corIconDisabled, isActive && sheet.corIconActive, style] }
    : undefined
}
