import { Image, type ImageProps } from 'expo-image'
import { memo, type ReactNode } from 'react'
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native'

import { getSizeStyle, type Size } from '@/theme'

export interface IImageProps extends Omit<ImageProps, 'style' | 'contentFit' | 'children' | 'resizeMode'> {
  resizeMode?: 'contain' | 'cover' | 'stretch' | 'center'
  /** n for a square, or [width, height]. */
  size?: Size
  backgroundColor?: string
  style?: StyleProp<ViewStyle>
  /** Drawn over the picture. */
  children?: ReactNode
}

const FIT = { contain: 'contain', cover: 'cover', stretch: 'fill', center: 'none' } as const

export const IImage = memo(function IImage({
  resizeMode = 'contain',
  size,
  backgroundColor,
  style,
  children,
  testID,
  // A picture decorates unless it is given words.
  accessibilityLabel = '',
  ...image
}: IImageProps) {
  const box = [getSizeStyle(size), backgroundColor !== undefined && { backgroundColor }, style]
  if (children === undefined)
    return (
      <Image
        {...image}
        accessibilityLabel={accessibilityLabel}
        testID={testID}
        contentFit={FIT[resizeMode]}
        style={box as ImageProps['style']}
      />
    )
  return (
    <View testID={testID} style={[styles.clip, box]}>
      <Image
        {...image}
        accessibilityLabel={accessibilityLabel}
        contentFit={FIT[resizeMode]}
        style={StyleSheet.absoluteFill}
      />
      {children}
    </View>
  )
})

const styles = StyleSheet.create({ clip: { overflow: 'hidden' } })
