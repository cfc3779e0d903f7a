/*
 * Shows a time in a pill across the top and hides it when there is no text to show. One derived
 * text feeds both the label and the animation, all from shared values, so a running clock causes
 * no React render. The bar lets touches through to what lies beneath.
 */
import { memo } from 'react'
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native'
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'

import { ReText } from '@/components'
import { WhiteColor } from '@/theme'

import { timeText } from './timeText'

/** Milliseconds; undefined until the planner has told it. */
type PlayTime = SharedValue<number> | SharedValue<number | undefined>

interface PlayerTimeProps {
  recordTime?: PlayTime
  replayTime?: PlayTime
  isRecording?: SharedValue<boolean>
  style?: StyleProp<ViewStyle>
}

/** The time of a recording, or the place in a film that is played. */
export const PlayerTime = memo(function PlayerTime({ recordTime, replayTime, isRecording, style }: PlayerTimeProps) {
  // Stands in for a time that wasn't passed, so the worklets below can read both without a check.
  const nothing = useSharedValue<number | undefined>(undefined)
  const [recorded, replayed] = [recordTime ?? nothing, replayTime ?? nothing]
  // The recording comes first, and 0 counts as a time: the replay is read only while the recorded
  // time is undefined.
  const text = useDerivedValue(() => timeText(recorded.get() ?? replayed.get()))
  // Drives opacity and scale together, so the pill fades and shrinks away as the text becomes
  // empty.
  const shown = useDerivedValue(() => withTiming(text.get() === '' ? 0 : 1))
  const grown = useAnimatedStyle(() => ({ opacity: shown.get(), transform: [{ scale: shown.get() }] }))
  // Without isRecording the pill keeps its grey, as it does when not recording.
  const pill = useAnimatedStyle(() => ({
    backgroundColor: isRecording?.get() ? 'rgba(210, 74, 83, 1)' : 'rgba(38, 38, 41, 0.7)',
  }))
  return (
    <Animated.View style={[styles.bar, grown, style]}>
      <Animated.View testID="playerTime" style={[styles.pill, pill]}>
        <ReText text={text} color={WhiteColor} style={styles.text} />
      </Animated.View>
    </Animated.View>
  )
})

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    top: 0,
    right: 0,
    left: 0,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  pill: { width: 80, height: 30, borderRadius: 20, overflow: 'hidden', justifyContent: 'center' },
  text: { width: 80, padding: 0, fontFamily: 'Inter', fontSize: 16, fontWeight: '700', textAlign: 'center' },
})
