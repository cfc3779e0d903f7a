import { useEffect, useState } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'

import { IImage } from '@/components'

/** In parts of the picture's width and height. */
interface Rect {
  xRatio: number
  yRatio: number
  widthRatio: number
  heightRatio: number
}
interface Props {
  imageSource: number
  /** The part of the picture that stays uncovered. */
  rect: Rect
  style?: StyleProp<ViewStyle>
}

const TARGET_OPACITY = 0.4
const HOLE_RADIUS = 12
const MOVE = { duration: 2000, easing: Easing.elastic(1) }

/** A picture that is covered except for one part; the uncovered part moves from one to the next. */
export function FeatureExplainer({ imageSource, rect, style }: Props) {
  const [side, setSide] = useState({ width: 0, height: 0 })
  return (
    <View
      style={[styles.picture, style]}
      onLayout={({ nativeEvent: { layout } }) => setSide({ width: layout.width, height: layout.height })}
    >
      <IImage source={imageSource} resizeMode="cover" style={StyleSheet.absoluteFill} />
      {side.width > 0 && <Veil {...side} rect={rect} />}
    </View>
  )
}

/** The cover is a frame around the hole, so broad that it covers the whole picture from any place. */
function Veil({ rect, width, height }: { rect: Rect; width: number; height: number }) {
  const left = useSharedValue(rect.xRatio * width)
  const top = useSharedValue(rect.yRatio * height)
  const wide = useSharedValue(rect.widthRatio * width)
  const high = useSharedValue(rect.heightRatio * height)
  const opacity = useSharedValue(0)

  useEffect(() => {
    opacity.set(withTiming(TARGET_OPACITY, { duration: MOVE.duration }))
  }, [opacity])
  useEffect(() => {
    left.set(withTiming(rect.xRatio * width, MOVE))
    top.set(withTiming(rect.yRatio * height, MOVE))
    wide.set(withTiming(rect.widthRatio * width, MOVE))
    high.set(withTiming(rect.heightRatio * height, MOVE))
  }, [rect, width, height, left, top, wide, high])

  const border = Math.max(width, height)
  const frame = useAnimatedStyle(() => ({
    left: left.get() - border,
    top: top.get() - border,
    // The animation overshoots its end, so the width could become negative.
    width: Math.max(0, wide.get()) + 2 * border,
    height: Math.max(0, high.get()) + 2 * border,
    opacity: opacity.get(),
  }))
  return <Animated.View style={[styles.veil, { borderWidth: border, borderRadius: border + HOLE_RADIUS }, frame]} />
}

const styles = StyleSheet.create({
  picture: { overflow: 'hidden' },
  veil: { position: 'absolute', borderColor: 'black' },
})
