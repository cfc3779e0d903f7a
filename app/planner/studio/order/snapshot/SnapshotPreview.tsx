import { StyleSheet, useWindowDimensions } from 'react-native'
import Animated, { interpolate, type SharedValue, useAnimatedStyle } from 'react-native-reanimated'

import { IImage } from '@/components'

/** Height of the place where the picture ends, in points. */
export const PLACEHOLDER_HEIGHT = 70

interface SnapshotPreviewProps {
  address: string
  /** Width over height. */
  ratio: number
  /** Distance of that place from the top. */
  slotTop: number
  /** From 0 to 200: at 100 the picture fills the screen, at 200 it is in its place. */
  progress: SharedValue<number>
  onLoad: () => void
  onError: () => void
}

/** The picture fades in over the whole screen, then shrinks to its place. */
export function SnapshotPreview({ address, ratio, slotTop, progress, onLoad, onError }: SnapshotPreviewProps) {
  const { height } = useWindowDimensions()
  const box = useAnimatedStyle(() => {
    const at = (...values: [number, number, number]) => interpolate(progress.get(), [0, 100, 200], values, 'clamp')
    return {
      top: at(0, 0, slotTop),
      height: at(height, height, PLACEHOLDER_HEIGHT),
      opacity: at(0, 1, 1),
    }
  })
  const corners = useAnimatedStyle(() => ({ borderRadius: interpolate(progress.get(), [100, 200], [0, 8], 'clamp') }))
  return (
    <Animated.View style={[styles.box, box]}>
      <Animated.View style={[styles.frame, { aspectRatio: ratio }, corners]}>
        <IImage
          source={address}
          resizeMode="contain"
          onLoad={onLoad}
          onError={onError}
          style={StyleSheet.absoluteFill}
        />
      </Animated.View>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  box: {
    position: 'absolute',
    left: 0,
    right: 0,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  frame: { height: '100%', maxWidth: '100%', overflow: 'hidden' },
})
