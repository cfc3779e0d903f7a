import { useState } from 'react'
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native'
import Animated, { useReducedMotion } from 'react-native-reanimated'

import { IImage } from '@/components/pictures/IImage'
import { MainColor } from '@/theme'
import { pictures } from '@/theme/icons/pictures'

type Corner = 'topLeft' | 'topRight' | 'bottomRight' | 'bottomLeft'

const CORNERS: Corner[] = ['topLeft', 'topRight', 'bottomRight', 'bottomLeft']

/** Brightness of each star at the quarters of the cycle. */
const GLOW: Record<Corner, number[]> = {
  topLeft: [1, 0, 0, 0, 1],
  topRight: [0, 0, 1, 0, 0],
  bottomRight: [0, 1, 0, 0, 0],
  bottomLeft: [0, 0, 0, 1, 0],
}

/** One cycle of a star. The device plays it by itself, so a screen with stars costs no more than one at rest. */
const twinkle = (corner: Corner) => ({
  animationName: Object.fromEntries(GLOW[corner].map((glow, quarter) => [`${quarter * 25}%`, glowing(glow)])),
  animationDuration: '3s',
  animationIterationCount: 'infinite' as const,
  animationTimingFunction: 'linear' as const,
})
const glowing = (glow: number) => ({ opacity: glow, transform: [{ scale: glow }] })

/** Twinkling stars at the corners of the control it is placed in. A negative inset puts them outside. */
export function FeatureHighlighter({ inset = 0, style }: { inset?: number; style?: StyleProp<ViewStyle> }) {
  return (
    <View aria-hidden style={[styles.over, style]}>
      {CORNERS.map(corner => (
        <Star key={corner} corner={corner} inset={inset} />
      ))}
    </View>
  )
}

function Star({ corner, inset }: { corner: Corner; inset: number }) {
  const [side] = useState(() => 6 + Math.random() * 6)
  const isStill = useReducedMotion()
  const place = {
    topLeft: { top: inset, left: inset },
    topRight: { top: inset, right: inset },
    bottomRight: { right: inset, bottom: inset },
    bottomLeft: { bottom: inset, left: inset },
  }[corner]
  return (
    <Animated.View style={[styles.star, place, isStill ? glowing(GLOW[corner][0]) : twinkle(corner)]}>
      <IImage source={pictures.star} size={side} tintColor={MainColor} />
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  over: { ...StyleSheet.absoluteFill, overflow: 'visible', pointerEvents: 'none' },
  star: { position: 'absolute' },
})
