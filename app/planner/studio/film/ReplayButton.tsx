/*
 * Draws a play and pause button from two bordered boxes whose borders change shape with one shared
 * progress value, 0 when paused and 1 when playing. Pressing only calls toggleReplaying; the
 * shapes follow once isReplaying changes.
 */
import { memo } from 'react'
import { StyleSheet } from 'react-native'
import Animated, {
  interpolate,
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
  withTiming,
} from 'react-native-reanimated'

import { PPressable, type PPressableProps } from '@/components'
import { WhiteColor } from '@/theme'

interface ReplayButtonProps extends Omit<PPressableProps, 'children'> {
  isReplaying: SharedValue<boolean>
  toggleReplaying: () => void
  tintColor?: string
}

/** The button to play and pause: its triangle turns into two bars. */
export const ReplayButton = memo(function ReplayButton({
  isReplaying,
  toggleReplaying,
  tintColor = WhiteColor,
  style,
  ...pressable
}: ReplayButtonProps) {
  const progress = useDerivedValue(() => withTiming(isReplaying.get() ? 1 : 0, { duration: 200 }))
  /** A shape between the triangle, 40 high and 25 wide, and a bar 10 wide. */
  const useShape = (scale: number, shift: number, turn: number) =>
    useAnimatedStyle(() => {
      const playing = progress.get()
      // The transparent top and bottom borders cut the coloured left border into a triangle.
      // Halfway, at 0.5, they are 10 each and the left border is 17.5 wide; at 1 they are gone and
      // a full bar remains.
      const slant = interpolate(playing, [0, 1], [20, 0])
      return {
        height: 40,
        borderTopWidth: slant,
        borderBottomWidth: slant,
        borderLeftWidth: interpolate(playing, [0, 1], [25, 10]),
        transform: [
          { translateX: shift * playing },
          { rotateX: `${turn * playing}deg` },
          { scale: interpolate(playing, [0, 1], [scale, 1]) },
        ],
      }
    })
  // Paused, the second shape has scale 0, so only the first one's triangle is seen. Playing, they
  // move 10 to the left and 10 to the right, which leaves a gap of 10 between bars 10 wide.
  // useShape calls a hook, so both calls must run in every render.
  const first = useShape(0.8, -10, 0)
  const second = useShape(0, 10, 180)
  return (
    <PPressable
      {...pressable}
      activeOpacity={0.8}
      scaleTo={0.95}
      onPress={toggleReplaying}
      style={[styles.button, style]}
    >
      {[first, second].map((shape, i) => (
        <Animated.View key={i} style={[styles.shape, { borderLeftColor: tintColor }, shape]} />
      ))}
    </PPressable>
  )
})

const styles = StyleSheet.create({
  button: { width: 30, height: 30, alignItems: 'center', justifyContent: 'center', transform: [{ scale: 0.6 }] },
  shape: { position: 'absolute', width: 0, borderTopColor: 'transparent', borderBottomColor: 'transparent' },
})
