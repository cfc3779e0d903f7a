/*
 * Shows a film as a still card with a play badge and reports presses with the card's index. The
 * caller says through isSuccess whether the film is ready; until then the card can't be pressed
 * and the processing text lies over it. Nothing here starts playback: that is left to whoever
 * handles the press.
 */
import { useVideoPlayer, VideoView } from 'expo-video'
import { memo, type ReactNode } from 'react'
import { type PressableProps, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { AssetImage, PPressable } from '@/components'
import { GlobalStyles } from '@/theme'

import { mediaCard } from './mediaCard'
import { ImageProcessing } from './useImageProcessing'

interface Props extends Omit<PressableProps, 'style' | 'children'> {
  uri: string
  /** The film is finished and can be played. */
  isSuccess: boolean
  /** Passed to `onPress`. */
  idxImageCard?: number | null
  /**
   * Gets null if the card was given no index.
   */
  onPressVideoCard?: (idx: number | null) => void
  /** Drawn over the card. */
  component?: ReactNode
  style?: StyleProp<ViewStyle>
}

/** A card with the first picture of a film. */
export const VideoCard = memo(function VideoCard({
  uri,
  isSuccess,
  idxImageCard = null,
  onPressVideoCard,
  component,
  style,
  ...pressable
}: Props) {
  // The hook ties the player to this component: it makes a new one when uri changes and releases
  // it on unmount. The player isn't told to play, so the film stays still.
  const player = useVideoPlayer(uri)
  // Later children lie over earlier ones: film, badge, processing text, then the caller's
  // component on top.
  return (
    <PPressable
      scaleTo={0.98}
      disabledOpacity={1}
      {...pressable}
      disabled={!isSuccess}
      onPress={() => onPressVideoCard?.(idxImageCard)}
      style={[mediaCard, style]}
    >
      <VideoView player={player} contentFit="contain" nativeControls={false} style={GlobalStyles.full} />
      <View style={styles.over}>
        <View style={styles.badge}>
          <AssetImage asset="Play" size={30} tintColor="rgba(0, 0, 0, 1)" style={styles.sign} />
        </View>
      </View>
      {!isSuccess && <ImageProcessing />}
      {component}
    </PPressable>
  )
})

/**
 * "over" lets touches through to the card below it. The badge is a circle, as its radius of 30 is
 * half of its side of 60.
 */
const styles = StyleSheet.create({
  over: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  badge: {
    width: 60,
    height: 60,
    borderRadius: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 0.5,
    borderColor: 'rgba(0, 0, 0, 1)',
    backgroundColor: 'rgba(170, 170, 170, 0.7)',
  },
  sign: { marginLeft: 2 },
})
