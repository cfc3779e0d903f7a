/*
 * Measures its own space, fits a centred frame of the wanted ratio into it, and animates one
 * shared value between 0 (open) and 1 (closed). The bands and corners take their sizes from that
 * value in animated styles, so they move together without a React render for each step. Once the
 * closing animation has finished, control returns to React, which shows the children and calls
 * onReady.
 */
import { type ReactNode, useEffect, useState } from 'react'
import { type LayoutChangeEvent, StyleSheet, View, type ViewProps } from 'react-native'
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { WhiteColor } from '@/theme'

export const BackgroundLayerColor = 'rgba(0, 0, 0, 0.85)'

interface Props extends ViewProps {
  /** Width divided by height. */
  aspectRatio: number
  visible: boolean
  /** Milliseconds. */
  animationDuration?: number
  /** Called when the frame has its final size. */
  onReady?: () => void
  /** Content of the frame, shown once the frame has its final size. */
  children?: ReactNode
}

/** Darkens everything around a frame in the middle, through which touches pass. The frame closes in from the edges. */
export function AnimatedScreenShotFrame({
  aspectRatio,
  visible,
  animationDuration = 300,
  onReady,
  children,
  style,
  ...view
}: Props) {
  const [space, setSpace] = useState({ width: 0, height: 0 })
  // Set only after a completed closing, so the children don't appear while the bands are still
  // moving.
  const [isSettled, setSettled] = useState(false)
  const closed = useSharedValue(0)
  const frame = frameWithin(space, aspectRatio)
  const isMeasured = space.width > 0

  useEffect(() => {
    // Before the first layout the space is 0 wide and there is nothing to close around. The effect
    // runs again when isMeasured turns true, so onReady can't come before the frame has a size.
    if (!isMeasured) return
    const settle = () => {
      setSettled(true)
      onReady?.()
    }
    if (!visible) setSettled(false)
    closed.set(
      withTiming(visible ? 1 : 0, { duration: animationDuration }, isFinished => {
        'worklet'
        // An interrupted animation reports isFinished as false, so a frame hidden halfway doesn't
        // settle. The callback is a worklet, and settle has to be scheduled back to the React
        // Native thread to set state.
        if (isFinished && visible) scheduleOnRN(settle)
      }),
    )
    // The frame closes when it is shown, not when somebody else listens.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [visible, isMeasured, animationDuration, closed])

  // Margins around the closed frame. A space of 400 by 800 with ratio 1 gives a frame of 400 by
  // 400, so x is 0 and y is 200.
  const [x, y] = [(space.width - frame.width) / 2, (space.height - frame.height) / 2]
  const aboveAndBelow = useAnimatedStyle(() => ({ height: y * closed.get() }))
  const beside = useAnimatedStyle(() => {
    const [width, height] = [x * closed.get(), y * closed.get()]
    // The side bands end where the upper and lower ones begin. Overlapping translucent bands would
    // look darker in the corners.
    return { width, top: height, bottom: height }
  })
  const corners = useAnimatedStyle(() => {
    const [width, height] = [x * closed.get(), y * closed.get()]
    return { left: width, right: width, top: height, bottom: height, opacity: closed.get() }
  })
  const measure = ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
    setSpace({ width: layout.width, height: layout.height })

  return (
    <View {...view} onLayout={measure} style={[StyleSheet.absoluteFill, styles.passTouches, style]}>
      <Animated.View style={[styles.band, styles.top, aboveAndBelow]} />
      <Animated.View style={[styles.band, styles.left, beside]} />
      <Animated.View style={[styles.band, styles.right, beside]} />
      <Animated.View style={[styles.band, styles.bottom, aboveAndBelow]} />
      <Animated.View style={[styles.corners, corners]}>
        {cornerStyles.map((corner, i) => (
          <View key={i} style={[styles.corner, corner]} />
        ))}
      </Animated.View>
      {isSettled && visible && (
        <View style={[styles.passTouches, styles.frame, { left: x, right: x, top: y, bottom: y }]}>{children}</View>
      )}
    </View>
  )
}

/**
 * Height times ratio is the width a frame of full height would need. If the space is narrower, the
 * width decides, otherwise the height does.
 */
const frameWithin = ({ width, height }: { width: number; height: number }, ratio: number) =>
  width < height * ratio ? { width, height: width / ratio } : { width: height * ratio, height }

const styles = StyleSheet.create({
  // In a browser, animated views don't let touches pass between their children.
  passTouches: { pointerEvents: 'box-none' },
  band: { position: 'absolute', backgroundColor: BackgroundLayerColor },
  top: { top: 0, left: 0, right: 0 },
  bottom: { bottom: 0, left: 0, right: 0 },
  left: { left: 0 },
  right: { right: 0 },
  corners: { position: 'absolute', pointerEvents: 'none' },
  frame: { position: 'absolute' },
  corner: { position: 'absolute', width: 25, height: 25, borderColor: WhiteColor },
})
const cornerStyles = [
  { top: 0, left: 0, borderTopWidth: 1, borderLeftWidth: 1 },
  { top: 0, right: 0, borderTopWidth: 1, borderRightWidth: 1 },
  { bottom: 0, left: 0, borderBottomWidth: 1, borderLeftWidth: 1 },
  { bottom: 0, right: 0, borderBottomWidth: 1, borderRightWidth: 1 },
]
