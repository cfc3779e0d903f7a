import { Image, type ImageProps } from 'expo-image'
import { memo, type ReactNode, useEffect, useState } from 'react'
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native'

import { onReconnection } from '@/services/reachability'
import { getSizeStyle, type Size } from '@/theme'

export interface IImageProps extends Omit<ImageProps, 'style' | 'contentFit' | 'children' | 'resizeMode'> {
  resizeMode?: 'contain' | 'cover' | 'stretch' | 'center'
  /** The side of a square, or [width, height]. */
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
  // Without words a picture is decoration, which screen readers leave out.
  accessibilityLabel = '',
  onLoad,
  onError,
  ...props
}: IImageProps) {
  const [isMissing, setMissing] = useState(false)
  const [attempt, setAttempt] = useState(0)
  // A picture that failed without a connection is loaded anew when the connection is back, by a new view.
  useEffect(() => (isMissing ? onReconnection(() => setAttempt(attempt => attempt + 1)) : undefined), [isMissing])
  const image: ImageProps = {
    ...props,
    accessibilityLabel,
    onLoad: event => {
      setMissing(false)
      onLoad?.(event)
    },
    onError: event => {
      setMissing(true)
      onError?.(event)
    },
  }
  const box = [getSizeStyle(size), backgroundColor !== undefined && { backgroundColor }, style]
  if (children === undefined)
    return (
      <Image key={attempt} {...image} testID={testID} contentFit={FIT[resizeMode]} style={box as ImageProps['style']} />
    )
  return (
    <View testID={testID} style={[styles.clip, box]}>
      {image.source ? (
        <Image key={attempt} {...image} contentFit={FIT[resizeMode]} style={StyleSheet.absoluteFill} />
      ) : null}
      {children}
    </View>
  )
})

const styles = StyleSheet.create({ clip: { overflow: 'hidden' } })
