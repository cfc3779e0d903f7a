/*
 * Sets a number by touch, mouse or typing. The gestures turn a position into a value with
 * `valueAt`, write it to the shared `value` and pass it to `show`, which refreshes the text and
 * marks the slider as focused. The animated styles read the same `value`, so the cursor and the
 * filled part move without a new drawing. Typing goes through `useSliderText`, which is given the
 * same value and range.
 */
import { useCallback, useState } from 'react'
import { StyleSheet, TextInput, View, type StyleProp, type TextInputProps, type ViewStyle } from 'react-native'
import { Gesture, GestureDetector, PointerType } from 'react-native-gesture-handler'
import Animated, {
  FadeIn,
  FadeOut,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { testProp } from '@/components/testProp'
import { TText } from '@/components/texts/TText'
import { Column, Row } from '@/components/texts/stacks'
import { replacedText } from '@/platform/replacedText'
import { ErrorColor, GlobalStyles, MainColor, Style, useThemedColors, WhiteColor } from '@/theme'

import { FieldTitle } from './FieldTitle'
import { disabledField } from './disabledField'
import { formatWhole, positionOf, valueAt, type Range } from './sliderRules'
import { useAdjustable } from './useAdjustable'
import { useSliderText } from './useSliderText'

const CURSOR_SIZE = 32
const PRESSED_CURSOR_SIZE = 44
/**
 * Also the padding on each side of the track, so `x - HALF` turns a position in the touch area
 * into one on the track: x = 22 is the track's start.
 */
const HALF = PRESSED_CURSOR_SIZE / 2
/** How far a finger moves before its direction is certain. */
const SURE = 8
/**
 * Ends the tap and starts the hold, so a finger at rest belongs to one or the other, depending on
 * how long it stays.
 */
const HELD_MS = 500

export interface SliderProps extends Pick<TextInputProps, 'onFocus' | 'onBlur'> {
  /** The value, owned by the caller: the slider writes it, and there is no other change callback. */
  value: SharedValue<number>
  /**
   * The two ends must differ, because `positionOf` divides by their distance.
   */
  range: Range
  title?: string | null
  unit?: string
  /** Keep the same function from one drawing to the next: a new one rewrites the text. */
  formatValue?: (value: number) => string
  parseValue?: (text: string) => number
  inputWidth?: number
  /** Rounds what a finger sets to whole numbers. */
  isWhole?: boolean
  disabled?: boolean
  /** Without the text field, a bubble over the cursor shows the value while it is held. */
  showInput?: boolean
  style?: StyleProp<ViewStyle>
  testID?: string
}

export function Slider({
  value,
  range,
  title,
  unit,
  formatValue = formatWhole,
  parseValue,
  inputWidth = 80,
  isWhole = false,
  disabled = false,
  showInput = true,
  style,
  onFocus,
  onBlur,
  testID,
}: SliderProps) {
  const colors = useThemedColors()
  const [min, max] = range
  const { text, hasError, note, ...typing } = useSliderText({ value, range, unit, formatValue, parseValue })
  // True while the slider is being moved as well as while the text field has the focus. It
  // enlarges the cursor and, without a text field, shows the bubble.
  const [isFocused, setFocused] = useState(false)
  // Width of the track without the padding around it, and 0 until the layout is known. Until then
  // `valueAt` gives the start of the range and `positionOf` gives 0.
  const width = useSharedValue(0)
  // The gestures race, and those that lose also end in `letGo`. This flag keeps them from clearing
  // the focus while a finger holds the cursor.
  const isHeld = useSharedValue(false)

  const { show: showText } = typing
  const show = useCallback(
    (now: number) => {
      // Set at each move, not only at the first: if a losing gesture has just cleared the focus,
      // the next move of a drag brings it back.
      setFocused(true)
      showText(now)
    },
    [showText],
  )

  // Sets the value for a position in the touch area. On a track 200 wide with the range 0 to 100,
  // x = 122 lies 100 along the track and gives 50. The shared value changes at once on the UI
  // thread, while the React state has to follow through `scheduleOnRN`.
  const follow = (x: number) => {
    'worklet'
    const there = valueAt(x - HALF, width.get(), [min, max])
    const now = isWhole ? Math.round(there) : there
    value.set(now)
    scheduleOnRN(show, now)
  }
  /** Beyond the cursor at either end of the track: whoever presses there means no value. */
  const isBeside = (x: number) => {
    'worklet'
    // Compares the distance from the track's middle with half the track plus half a resting
    // cursor. For a track 200 wide the middle is at x = 122 and the limit is 116, so 6 to 238
    // counts as on the slider and 5 is beside it.
    return Math.abs(x - HALF - width.get() / 2) > (width.get() + CURSOR_SIZE) / 2
  }
  const letGo = () => {
    'worklet'
    if (!isHeld.get()) scheduleOnRN(setFocused, false)
  }
  // A finger that comes down may be about to scroll the page. It moves the cursor only once it goes sideways, stays, or
  // lifts where it came down.
  const drag = Gesture.Pan()
    .enabled(!disabled)
    .hitSlop({ vertical: 10 })
    .activeOffsetX([-SURE, SURE])
    .failOffsetY([-SURE, SURE])
    .onBegin(({ x, pointerType }) => {
      // A pressed mouse button doesn't scroll the page, so here the cursor can jump at once. Other
      // pointers wait until a gesture has become certain.
      if (pointerType === PointerType.MOUSE && !isBeside(x)) follow(x)
    })
    .onUpdate(({ x }) => follow(x))
    .onFinalize(letGo)
  // Unlike `drag`, this sets no limit on vertical movement: once the hold has begun, the finger
  // may wander up or down and the cursor still follows its x.
  const hold = Gesture.Pan()
    .enabled(!disabled)
    .hitSlop({ vertical: 10 })
    .activateAfterLongPress(HELD_MS)
    .onStart(({ x }) => {
      isHeld.set(true)
      follow(x)
    })
    .onUpdate(({ x }) => follow(x))
    .onFinalize(() => {
      // Has to come before `letGo`, which leaves the focus alone as long as the flag is set.
      isHeld.set(false)
      letGo()
    })
  const tap = Gesture.Tap()
    .enabled(!disabled)
    .hitSlop({ vertical: 10 })
    .maxDistance(SURE)
    .maxDuration(HELD_MS)
    .onEnd(({ x }) => {
      if (!isBeside(x)) follow(x)
    })
    .onFinalize(letGo)

  // Title "Width" and unit "cm" give "Width (cm)". Without a title this is empty, and the cursor
  // and the text field are named by `testID` instead.
  const label = title && (unit ? `${title} (${unit})` : title)
  const adjustable = useAdjustable({ value, range, label: label || testID, disabled, formatValue, onMove: show })

  // The caller's `onBlur` comes first, so it runs before `correct` has dealt with a text left in
  // error.
  const leave: TextInputProps['onBlur'] = event => {
    onBlur?.(event)
    typing.correct()
    setFocused(false)
  }

  // The filled part is as wide as the cursor's box is shifted, so it ends under the cursor's
  // middle. With 50 of 0 to 100 on a track 200 wide both are 100: the box, 44 wide, has its middle
  // at 122, and the track starts at 22.
  const filled = useAnimatedStyle(() => ({ width: positionOf(value.get(), width.get(), [min, max]) }))
  const place = useAnimatedStyle(() => ({
    transform: [{ translateX: positionOf(value.get(), width.get(), [min, max]) }],
  }))
  // The cursor grows from 32 to 44 inside a box that is 44 throughout and centres it, so its
  // middle stays in place.
  const grip = useAnimatedStyle(() => ({
    width: withTiming(isFocused ? PRESSED_CURSOR_SIZE : CURSOR_SIZE),
    height: withTiming(isFocused ? PRESSED_CURSOR_SIZE : CURSOR_SIZE),
    borderWidth: withTiming(isFocused ? 4 : 0),
  }))
  const active = disabled ? colors.grey400 : MainColor

  return (
    <Column
      {...(disabled && disabledField)}
      gap={Style.spacing.small.x2}
      style={[!showInput && styles.withoutInput, style]}
    >
      <FieldTitle title={label} note={note} disabled={disabled} style={styles.title} />
      <Row gap={4}>
        <GestureDetector gesture={Gesture.Race(drag, hold, tap)} touchAction="pan-y">
          <View style={styles.area}>
            <View
              style={[styles.track, { backgroundColor: disabled ? colors.grey100 : colors.primaryDark }]}
              onLayout={({ nativeEvent }) => width.set(nativeEvent.layout.width)}
            >
              <Animated.View style={[styles.filled, { backgroundColor: active }, filled]} />
            </View>
            <Animated.View {...adjustable} onBlur={() => setFocused(false)} style={[styles.cursorBox, place]}>
              <Animated.View style={[styles.cursor, { backgroundColor: active }, grip]} />
              {!showInput && isFocused && (
                <Animated.View entering={FadeIn} exiting={FadeOut} style={styles.bubble}>
                  <TText category="desc" color={WhiteColor} numberOfLines={1} style={styles.strong}>
                    {text}
                  </TText>
                </Animated.View>
              )}
            </Animated.View>
          </View>
        </GestureDetector>
        {showInput && (
          <TextInput
            {...testProp(testID, label || testID)}
            value={text}
            aria-invalid={hasError}
            onChangeText={typing.type}
            {...replacedText}
            onFocus={event => {
              onFocus?.(event)
              setFocused(true)
            }}
            onBlur={leave}
            editable={!disabled}
            tabIndex={disabled ? -1 : 0}
            keyboardType="numbers-and-punctuation"
            style={[
              styles.input,
              {
                width: inputWidth,
                color: disabled ? colors.textDisabled : colors.text,
                borderColor: hasError ? ErrorColor : isFocused ? MainColor : colors.border,
                backgroundColor: disabled ? colors.grey50 : colors.backgroundSelector,
              },
            ]}
          />
        )}
      </Row>
    </Column>
  )
}

/**
 * The cursor's box is a sibling of the track, not its child: the track hides what overflows and
 * would cut the cursor down to a height of 6.
 */
const styles = StyleSheet.create({
  withoutInput: { marginTop: 15 },
  title: { marginLeft: Style.spacing.small.x4 },
  strong: { fontWeight: '500' },
  // The track ends half a cursor before the area does: the cursor can be taken at either end.
  area: { ...GlobalStyles.flex, height: 44, paddingHorizontal: HALF, justifyContent: 'center' },
  track: { height: 6, borderRadius: 3, overflow: 'hidden' },
  filled: { height: 6 },
  cursorBox: {
    position: 'absolute',
    left: 0,
    width: PRESSED_CURSOR_SIZE,
    height: PRESSED_CURSOR_SIZE,
    borderRadius: HALF,
    alignItems: 'center',
    justifyContent: 'center',
  },
  cursor: { borderRadius: HALF, borderColor: 'rgba(234, 237, 252, 0.50)' },
  bubble: {
    position: 'absolute',
    bottom: PRESSED_CURSOR_SIZE,
    minWidth: 30,
    alignItems: 'center',
    paddingHorizontal: 8,
    paddingVertical: 4,
    borderRadius: Style.borderRadius.x2,
    backgroundColor: 'black',
    pointerEvents: 'none',
  },
  input: {
    fontFamily: 'Inter',
    borderWidth: Style.border.standard,
    borderRadius: Style.borderRadius.x2,
    paddingHorizontal: Style.spacing.small.x6,
    paddingVertical: 14,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
})
