/*
 * Builds press targets on the plain Pressable and on an animated form of it, each with a list
 * version that hands over the row's index. All get their feedback from `pressableLook`, which
 * turns scale and opacity settings into styles for the pressed and disabled states. The plain one
 * learns of a press through Pressable's style function, the animated one through state set by the
 * press events.
 */
import { memo, useState, type ComponentType } from 'react'
import { Pressable, type PressableProps, type StyleProp, type View, type ViewProps, type ViewStyle } from 'react-native'
import Animated, { type AnimatedProps } from 'react-native-reanimated'

import { solid } from '@/components/pictures/solid'
import { countHeldPresses } from '@/platform/heldPress'
import { pressedByKeys } from '@/platform/keys'

import { PartOfPressable } from './partOfPressable'

// Runs once, when the module is first loaded, and not for each button.
countHeldPresses()

interface Look {
  /** Scale while pressed. */
  scaleTo?: number
  /** Opacity while pressed. */
  activeOpacity?: number
  disabledOpacity?: number
}
export interface PPressableProps extends Omit<PressableProps, 'style'>, Look {
  style?: StyleProp<ViewStyle>
  ref?: React.Ref<View>
  'aria-pressed'?: boolean
}

/** The touch target of the kit: it shrinks and dims a little while pressed. */
export const PPressable = memo(function PPressable({
  scaleTo,
  activeOpacity,
  disabledOpacity,
  style,
  ...pressable
}: PPressableProps) {
  // `disabled` is read here but stays in `pressable`, because Pressable needs it to block the
  // press.
  const look = pressableLook({ scaleTo, activeOpacity, disabledOpacity }, pressable.disabled)
  // What stands before the spread is a default that the caller can replace. The caller's style
  // follows the look, so an `opacity` or `transform` of its own hides the press effect.
  return (
    <PartOfPressable value={true}>
      <Pressable
        accessibilityRole="button"
        {...pressedByKeys(pressable.disabled ? null : pressable.onLongPress)}
        // Phones have no "pressed" state for toggles: they say "selected".
        accessibilityState={{ selected: pressable['aria-pressed'] }}
        // A browser would let the Tab key stop even at what isn't accessible.
        tabIndex={pressable.accessible === false ? -1 : undefined}
        {...pressable}
        style={({ pressed }) => [look(pressed), style]}
      />
    </PartOfPressable>
  )
})

/**
 * Created once, outside any render: a component type made anew in a render would remount the
 * button each time.
 */
const AnimatedPressable = Animated.createAnimatedComponent(Pressable) as ComponentType<APressableProps>
interface APressableProps
  extends
    Omit<PressableProps, 'style'>,
    Look,
    Partial<Pick<AnimatedProps<ViewProps>, 'style' | 'entering' | 'exiting' | 'layout'>> {}

/** As `PPressable`, for animated styles and layout animations. */
export const APressable = memo(function APressable({
  scaleTo,
  activeOpacity,
  disabledOpacity,
  style,
  onPressIn,
  onPressOut,
  ...pressable
}: APressableProps) {
  // Needed because the style below is a plain array, in which Reanimated can find animated styles,
  // and not a function that is told `pressed`.
  const [isPressed, setPressed] = useState(false)
  const look = pressableLook({ scaleTo, activeOpacity, disabledOpacity }, pressable.disabled)
  return (
    <PartOfPressable value={true}>
      <AnimatedPressable
        accessibilityRole="button"
        {...pressedByKeys(pressable.disabled ? null : pressable.onLongPress)}
        {...pressable}
        onPressIn={event => {
          // The caller's handler still runs, after the state is set.
          setPressed(true)
          onPressIn?.(event)
        }}
        onPressOut={event => {
          setPressed(false)
          onPressOut?.(event)
        }}
        style={[look(isPressed), style]}
      />
    </PartOfPressable>
  )
})

interface Indexed {
  index: number
  onPress?: (index: number) => void
}

/** For lists: all rows share one handler, which is given the row's index. */
export const PPressableIndex = memo(function PPressableIndex({
  index,
  onPress,
  ...pressable
}: Omit<PPressableProps, 'onPress'> & Indexed) {
  // The wrapper is made inside the row, so the list can pass the same `onPress` to all rows and
  // `memo` can skip those whose props haven't changed.
  return <PPressable {...pressable} onPress={() => onPress?.(index)} />
})
export const APressableIndex = memo(function APressableIndex({
  index,
  onPress,
  ...pressable
}: Omit<APressableProps, 'onPress'> & Indexed) {
  return <APressable {...pressable} onPress={() => onPress?.(index)} />
})

/**
 * The first call fixes the settings, the second takes the press state. Unset props may be passed
 * on as they are, since undefined gets the default: a pressed target then has scale 0.99 and
 * opacity 0.9. If it is disabled and pressed at once, the pressed opacity wins, as the later
 * entry.
 */
export const pressableLook =
  ({ scaleTo = 0.99, activeOpacity = 0.9, disabledOpacity = 0.5 }: Look, isDisabled?: boolean | null) =>
  (isPressed: boolean): StyleProp<ViewStyle> => [
    isDisabled && [solid.always, { opacity: disabledOpacity }],
    isPressed && { opacity: activeOpacity, transform: [{ scale: scaleTo }] },
  ]
