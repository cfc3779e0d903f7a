/*
 * Shows a floor plan's thumbnail as a bordered, pressable card and reports the plan's ID when
 * pressed.
 */
import { StyleSheet } from 'react-native'

import { PPressable, type PPressableProps } from '@/components/buttons/PPressable'
import type { IImageProps } from '@/components/pictures/IImage'
import { NetworkImage } from '@/components/pictures/NetworkImage'
import { GreyColors, Style, type Size, WhiteColor } from '@/theme'

/**
 * `as const` makes this a readonly pair; without it the type would be an array of numbers of any
 * length.
 */
export const FloorplanDefaultCardSizes = [290, 160] as const

export interface ProjectFlooplansCardProps extends Omit<PPressableProps, 'onPress' | 'children'> {
  /** What screen readers say, as the card shows no text. */
  accessibilityLabel: string
  /**
   * Passed to `onMediaPress` as given, so one handler can serve all cards.
   */
  ID: string
  thumbnail: string
  size?: Size
  resizeMode?: IImageProps['resizeMode']
  /**
   * Replaces the pressable's own `onPress`; it is set after the spread, so passed-on props cannot
   * override it.
   */
  onMediaPress: (ID: string) => void
}

/** A 2D plan of a project, which is drawn on white. */
export const ProjectFlooplansCard = ({
  ID,
  thumbnail,
  size = FloorplanDefaultCardSizes,
  resizeMode,
  onMediaPress,
  style,
  ...pressable
}: ProjectFlooplansCardProps) => (
  <PPressable {...pressable} onPress={() => onMediaPress(ID)} style={[styles.card, style]}>
    <NetworkImage uri={thumbnail} size={size} resizeMode={resizeMode} backgroundColor={WhiteColor} />
  </PPressable>
)

/**
 * `overflow` clips the picture, which would otherwise cover the rounded corners.
 */
const styles = StyleSheet.create({
  card: {
    borderWidth: Style.border.standard,
    borderColor: GreyColors._100,
    borderRadius: Style.borderRadius.x4,
    overflow: 'hidden',
  },
})
