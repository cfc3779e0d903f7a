/*
 * Draws a pressable 16:9 card around a picture and reports presses with the card's index. When the
 * picture fails to load, its onError makes the hook supply an overlay, and the card then refuses
 * presses unless showFallback is set.
 */
import { memo, type ReactNode } from 'react'
import type { PressableProps, StyleProp, ViewStyle } from 'react-native'

import { PPressable } from '@/components'
import { Image } from '@/components/legacy/Image'
import type { IImageProps } from '@/components/pictures/IImage'

import { mediaCard } from './mediaCard'
import { useImageProcessing } from './useImageProcessing'

/**
 * style is declared anew as a plain style, not a function of the pressed state, because it goes
 * into an array after mediaCard and so can override the shared shape.
 */
interface Props extends Omit<PressableProps, 'style' | 'children'> {
  /**
   * The default with "cover" only applies when the whole prop is left out; it isn't merged into an
   * image that is passed.
   */
  image?: Pick<IImageProps, 'source' | 'resizeMode' | 'style'>
  /** Passed to `onPress`. */
  idxImageCard?: number | null
  onPressImageCard?: (idx: number | null) => void
  onLongPressImageCard?: (idx: number | null) => void
  /** Drawn over the card. */
  component?: ReactNode
  /** Shows a drawing if the picture can't be shown yet. The card can still be pressed. */
  showFallback?: boolean
  style?: StyleProp<ViewStyle>
}

/** A wide picture to press. */
export const ImageCard = memo(function ImageCard({
  image = { resizeMode: 'cover' },
  idxImageCard = null,
  onPressImageCard,
  onLongPressImageCard,
  component,
  showFallback = false,
  style,
  ...pressable
}: Props) {
  const { notYetRendered, onError, overlay } = useImageProcessing(showFallback)
  // disabled and both press handlers come after the spread, so the card's own rules win over props
  // of the same name.
  return (
    <PPressable
      scaleTo={0.98}
      disabledOpacity={1}
      {...pressable}
      disabled={notYetRendered && !showFallback}
      onPress={() => onPressImageCard?.(idxImageCard)}
      onLongPress={() => onLongPressImageCard?.(idxImageCard)}
      style={[mediaCard, style]}
    >
      <Image {...image} onError={onError} />
      {overlay}
      {component}
    </PPressable>
  )
})
