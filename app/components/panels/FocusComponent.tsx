/*
 * Draws three concentric rings that pulse in the middle of a cover filling its parent. Each ring
 * takes its own progress value from `useEndless`, and an animated style turns that value into the
 * colour of its border.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native'
import Animated, { interpolateColor, useAnimatedStyle } from 'react-native-reanimated'

import { useEndless } from '@/components/pictures/useEndless'
import { MainColor, Style } from '@/theme'

/**
 * The size is also the React key, so no two rings may share one. The delays set the rings off half
 * a second apart, from the outermost inwards.
 */
const RINGS = [
  { size: '98%', borderWidth: 2, peak: 0.4, delay: 0 },
  { size: '90%', borderWidth: 1.5, peak: 0.5, delay: 500 },
  { size: '80%', borderWidth: 1, peak: 0.8, delay: 1000 },
] as const

/** Pulsing rings over a control that a tutorial points at; touches pass through. */
export const FocusComponent = ({ style }: { style?: StyleProp<ViewStyle> }) => (
  <View style={[styles.cover, style]}>
    {RINGS.map(ring => (
      <Ring key={ring.size} {...ring} />
    ))}
  </View>
)

function Ring({ size, borderWidth, peak, delay }: (typeof RINGS)[number]) {
  // The colour scale runs from 0 to 1, so `peak` sets how far a ring gets from transparent to
  // `MainColor`: 0.4 stops two fifths of the way.
  const [progress, ring] = useEndless({ to: peak, duration: 900, reverse: true, delay })
  const color = useAnimatedStyle(() => ({
    borderColor: interpolateColor(progress.get(), [0, 1], ['rgba(21,145,221,0)', MainColor]),
  }))
  return <Animated.View ref={ring} style={[styles.ring, { width: size, height: size, borderWidth }, color]} />
}

const styles = StyleSheet.create({
  cover: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    left: 0,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  ring: { position: 'absolute', borderRadius: Style.borderRadius.x2 },
})
