/*
 * Shows three zoom buttons in a row that work as one slider and set the camera's field of view.
 * Drags, taps and the adjustable control all write to one shared cursor position, from 20 to 100
 * points. The buttons draw themselves from that position, and a reaction sends the matching field
 * of view to the planner. Small moves are held back on the way, so each way of moving ends with a
 * call that sends the exact last place.
 */
import { StyleSheet, View, type ViewProps } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedReaction,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { ReText } from '@/components'
import { useAdjustable } from '@/components/fields/useAdjustable'
import { translate } from '@/i18n/translate'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { WhiteColor } from '@/theme'

import {
  BUTTON_SIZE,
  CURSOR_POSITIONS,
  CURSOR_VALUES,
  fovAt,
  nearestButton,
  SLIDER_WIDTH,
  zoomText,
} from './focalLength'

/** Smaller moves of the cursor send no command. */
const DELTA_FOCAL_CHANGE = 0.5
const GoToTimingAnimConfig = { easing: Easing.bezier(0.25, 0.1, 0.25, 1) }
const [START, CENTRE, END] = CURSOR_POSITIONS
const AMBER = 'rgba(255, 198, 47, 1)'

/** Changes the focal length: a tap chooses one of three, a drag any. */
export function StudioFocalSelector({ style, ...view }: ViewProps) {
  // The cursor starts on the middle button, which is 1x and 70 degrees.
  const cursorPosition = useSharedValue<number>(CENTRE)
  const isPrecisionMode = useSharedValue(false)
  const settle = useFieldOfView(cursorPosition)

  // The drag and the tap race, so the first one to be recognised cancels the other and they don't
  // both move the cursor.
  const drag = Gesture.Pan()
    .onStart(() => isPrecisionMode.set(true))
    .onChange(({ x, changeX }) => {
      if (changeX !== 0) cursorPosition.set(x)
    })
    .onFinalize(() => {
      // This runs however the drag ends, so the slider can't stay at its double height after a
      // cancelled touch.
      isPrecisionMode.set(false)
      settle()
    })
  // A tap glides to the centre of the nearest button: at x = 35 that is button 0, so the cursor
  // goes to 20 and the view to 87 degrees. The rest of the move is sent when the glide is over.
  const tap = Gesture.Tap()
    .maxDuration(200)
    .maxDistance(20)
    .onEnd(({ x }) =>
      cursorPosition.set(withTiming(CURSOR_POSITIONS[nearestButton(x)], GoToTimingAnimConfig, () => settle())),
    )
  const keys = useAdjustable({
    value: cursorPosition,
    range: [START, END],
    label: translate('spoken.zoom'),
    formatValue: zoomText,
    onMove: settle,
  })
  const height = useAnimatedStyle(() => ({
    height: withTiming(isPrecisionMode.get() ? 2 * BUTTON_SIZE : BUTTON_SIZE),
  }))
  return (
    <View {...view} style={[styles.container, style]}>
      <GestureDetector gesture={Gesture.Race(drag, tap)}>
        <Animated.View {...keys} testID="focalSelector" style={[styles.slider, height]}>
          {CURSOR_VALUES.map((zoom, i) => (
            <FocalButton key={zoom} index={i} cursorPosition={cursorPosition} />
          ))}
        </Animated.View>
      </GestureDetector>
    </View>
  )
}

/** Makes the camera follow the cursor. Answers with a function that sends the cursor's last place. */
function useFieldOfView(cursorPosition: SharedValue<number>) {
  const { run } = usePlannerServices()
  const changeFOV = (fov: number) => run('onChangeFOV', fov)
  // Starts at the same place as the cursor, so nothing is sent until the cursor moves.
  const sentPosition = useSharedValue<number>(CENTRE)
  const send = (leastMove: number) => {
    'worklet'
    // A finger can leave the slider during a drag, so the position is held between 20 and 100
    // before it is compared and sent.
    const position = Math.min(Math.max(cursorPosition.get(), START), END)
    // After 60 was sent, a cursor at 60.4 is held back by the limit of 0.5. With a limit of 0 it
    // goes out as 69.77 degrees, while an unchanged position is still skipped.
    if (Math.abs(position - sentPosition.get()) <= leastMove) return
    sentPosition.set(position)
    scheduleOnRN(changeFOV, fovAt(position))
  }
  useAnimatedReaction(
    () => cursorPosition.get(),
    () => send(DELTA_FOCAL_CHANGE),
  )
  return () => {
    'worklet'
    send(0)
  }
}

function FocalButton({ index, cursorPosition }: { index: number; cursorPosition: SharedValue<number> }) {
  const isNearest = useDerivedValue(() => nearestButton(cursorPosition.get()) === index)
  // Only the nearest button shows the live zoom. With the cursor at 70 the middle one reads
  // "1.5x", and the others keep "0.5x" and "3x".
  const text = useDerivedValue(() => (isNearest.get() ? zoomText(cursorPosition.get()) : `${CURSOR_VALUES[index]}x`))
  const look = useAnimatedStyle(() => ({
    opacity: withTiming(isNearest.get() ? 1 : 0.6),
    transform: [{ scale: withTiming(isNearest.get() ? 0.85 : 0.7) }],
  }))
  const label = useAnimatedStyle(() => ({ color: isNearest.get() ? AMBER : WhiteColor }))
  return (
    <Animated.View style={[styles.button, look]}>
      <ReText text={text} style={[styles.text, label]} />
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  container: { alignItems: 'center', pointerEvents: 'box-none' },
  slider: {
    flexDirection: 'row',
    width: SLIDER_WIDTH,
    borderRadius: BUTTON_SIZE / 2,
    overflow: 'hidden',
    backgroundColor: 'rgba(38, 38, 38, 0.3)',
  },
  button: {
    width: BUTTON_SIZE,
    height: BUTTON_SIZE,
    borderRadius: BUTTON_SIZE / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(38, 38, 38, 0.7)',
    pointerEvents: 'none',
  },
  // Wider than the button, so that "1.7x" fits.
  text: {
    width: SLIDER_WIDTH,
    padding: 0,
    fontFamily: 'Inter',
    fontSize: 14,
    fontWeight: '500',
    textAlign: 'center',
  },
})
