import { useState } from 'react'
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native'
import Animated, { interpolate, type SharedValue, useAnimatedStyle } from 'react-native-reanimated'

import { IImage } from '@/components/pictures/IImage'
import { useEndless } from '@/components/pictures/useEndless'
import { MainColor } from '@/theme'
import { pictures } from '@/theme/icons/pictures'

type Corner = 'topLeft' | 'topRight' | 'bottomRight' | 'bottomLeft'

const CORNERS: Corner[] = ['topLeft', 'topRight', 'bottomRight', 'bottomLeft']
const CYCLE = 3000

/** Brightness of each star at the quarters of the cycle. */
const GLOW: Record<Corner, number[]> = {
  topLeft: [1, 0, 0, 0, 1],
  topRight: [0, 0, 1, 0, 0],
  bottomRight: [0, 1, 0, 0, 0],
  bottomLeft: [0, 0, 0, 1, 0],
}

/** Twinkling stars at the corners of the control it is placed in. A negative inset puts them outside. */
export function FeatureHighlighter({ inset = 0, style }: { inset?: number; style?: StyleProp<ViewStyle> }) {
  const [progress, stars] = useEndless({ to: 4, duration: CYCLE })
  return (
    <View ref={stars} aria-hidden style={[styles.over, style]}>
      {CORNERS.map(corner => (
        <Star key={corner} corner={corner} inset={inset} progress={progress} />
      ))}
    </View>
  )
}

function Star({ corner, inset, progress }: { corner: Corner; inset: number; progress: SharedValue<number> }) {
  const [side] = useState(() => 6 + Math.random() * 6)
  const twinkle = useAnimatedStyle(() => {
    const glow = interpolate(progress.value, [0, 1, 2, 3, 4], GLOW[corner])
    return { opacity: glow, transform: [{ scale: glow }] }
  })
  const place = {
    topLeft: { top: inset, left: inset },
    topRight: { top: inset, right: inset },
    bottomRight: { right: inset, bottom: inset },
    bottomLeft: { bottom: inset, left: inset },
  }[corner]
  return (
    <Animated.View style={[styles.star, place, twinkle]}>
      <IImage source={pictures.star} size={side} tintColor={MainColor} />
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  over: { ...StyleSheet.absoluteFill, overflow: 'visible', pointerEvents: 'none' },
  star: { position: 'absolute' },
})
