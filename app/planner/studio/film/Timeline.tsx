/*
 * Turns drags, taps and adjustments through useAdjustable into a time on the film, and draws the
 * cursor at that time. The time itself belongs to the player, whose reaction to replayTime moves
 * the camera along. Every way of moving it first sets isReplaying to false, or the player's clock
 * would go on advancing the time.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'

import { positionOf, valueAt } from '@/components/fields/sliderRules'
import { useAdjustable } from '@/components/fields/useAdjustable'
import { translate } from '@/i18n/translate'

import { timeText } from './timeText'
import type { Player } from './usePlayer'

const TIMELINE_SIZE = 400
/** The width that an upright phone needs beside the timeline. */
const BESIDE = 140
const HALF_CURSOR_WIDTH = 2
const GoToTimingAnimConfig = { easing: Easing.bezier(0.25, 0.1, 0.25, 1) }

/** The timeline of a film, on which the user goes to any moment. */
export function Timeline({ player, totalTime = 0 }: { player: Player; totalTime?: number }) {
  const { replayTime, isReplaying } = player
  // A window 390 wide gives 390 - 140 = 250, and one 1024 wide gives the full 400.
  const width = Math.min(TIMELINE_SIZE, useWindowDimensions().width - BESIDE)
  const range = [0, totalTime] as const
  const isDragging = useSharedValue(false)

  // onFinalize also runs when the pan fails or is cancelled, so the cursor can't stay enlarged.
  const drag = Gesture.Pan()
    .onStart(() => {
      isDragging.set(true)
      isReplaying.set(false)
    })
    .onUpdate(({ x }) => replayTime.set(valueAt(x, width, range)))
    .onFinalize(() => isDragging.set(false))
  // A tap glides to its moment, whereas a drag sets the time directly to follow the finger.
  const tap = Gesture.Tap()
    .maxDuration(200)
    .maxDistance(10)
    .onEnd(({ x }) => {
      isReplaying.set(false)
      replayTime.set(withTiming(valueAt(x, width, range), GoToTimingAnimConfig))
    })
  const keys = useAdjustable({
    value: replayTime,
    range,
    label: translate('studio.video'),
    formatValue: timeText,
    onMove: () => isReplaying.set(false),
  })
  // With a total time of 0 the position is 0, and positionOf isn't asked about an empty range.
  // Subtracting half the width centres the cursor: position 125 becomes 123.
  const place = useAnimatedStyle(() => ({
    transform: [
      { translateX: (totalTime && positionOf(replayTime.get(), width, range)) - HALF_CURSOR_WIDTH },
      { scale: withTiming(isDragging.get() ? 1.2 : 1, GoToTimingAnimConfig) },
    ],
  }))
  return (
    <GestureDetector gesture={Gesture.Race(drag, tap)}>
      <View {...keys} testID="timeline" style={[styles.line, { width }]}>
        <Animated.View style={[styles.cursor, place]} />
      </View>
    </GestureDetector>
  )
}

const styles = StyleSheet.create({
  line: { height: 30, borderRadius: 5, backgroundColor: 'rgba(120, 120, 120, 0.5)' },
  cursor: {
    width: 2 * HALF_CURSOR_WIDTH,
    height: 30,
    borderRadius: 2,
    backgroundColor: 'white',
    pointerEvents: 'none',
  },
})
