/*
 * Shows progress as a filled bar, in two variants that share frame, fill and rounding. One keeps
 * the progress in React state, which its owner sets through a ref, and each new percentage is
 * drawn by a render. The other reads a shared value inside an animated style, so it moves without
 * a render.
 */
import { useImperativeHandle, useState, type Ref } from 'react'
import { StyleSheet, View, type ViewProps } from 'react-native'
import Animated, { useAnimatedStyle, type SharedValue } from 'react-native-reanimated'

import { translate } from '@/i18n/translate'
import { MainColor, Style, TABLET_MAX_WIDTH } from '@/theme'

export interface ProgressBarHandle {
  /** From 0 to 1. */
  setProgression: (progression: number) => void
}

const percentOf = (progression: number) => {
  'worklet'
  // Whole percents: 0.256 gives 26. Nothing is clamped here; at 1.2 the fill is 120% wide and the
  // frame's `overflow` cuts it. It is a worklet because the animated style calls it too.
  return Math.round(progression * 100)
}

export function ProgressBar({
  ref,
  initialProgression = 0,
  style,
  ...frame
}: ViewProps & { ref?: Ref<ProgressBarHandle>; initialProgression?: number }) {
  // `initialProgression` counts at mount only. Later changes come through the handle.
  const [progression, setProgression] = useState(initialProgression)
  useImperativeHandle(ref, () => ({ setProgression }), [])
  const percent = percentOf(progression)
  return (
    <View
      accessibilityRole="progressbar"
      accessibilityLabel={translate('spoken.loading')}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={percent}
      {...frame}
      style={[styles.frame, style]}
    >
      <Animated.View style={[styles.fill, styles.growing, { width: `${percent}%` }]} />
    </View>
  )
}

/** Follows an animated value frame by frame, without the logic thread. */
export function AProgressBar({ progression, style, ...frame }: ViewProps & { progression: SharedValue<number> }) {
  const fill = useAnimatedStyle(() => ({ width: `${percentOf(progression.get())}%` }))
  return (
    <View
      accessibilityRole="progressbar"
      accessibilityLabel={translate('spoken.loading')}
      {...frame}
      style={[styles.frame, style]}
    >
      <Animated.View style={[styles.fill, fill]} />
    </View>
  )
}

/**
 * `growing` smooths the jumps between renders, and only the bar with state uses it.
 */
const styles = StyleSheet.create({
  frame: {
    width: '100%',
    maxWidth: TABLET_MAX_WIDTH,
    height: 20,
    borderRadius: 10,
    borderWidth: Style.border.standard,
    borderColor: MainColor,
    overflow: 'hidden',
  },
  fill: { position: 'absolute', top: 0, left: 0, bottom: 0, backgroundColor: MainColor },
  growing: { transitionProperty: 'width', transitionDuration: 300 },
})
