/*
 * Shows the reasoning in a frame that clips it to its last lines and grows to the full height on a
 * press. The text reports its measured height to one shared value, and the press drives `progress`
 * between 0 and 1. The frame's height, the fade and the chevron's turn derive from these, so they
 * move together. While streaming has brought no text yet, a dot stands in for the frame.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { useState } from 'react'
import { StyleSheet } from 'react-native'
import Animated, {
  interpolate,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'

import { HStack, PPressable, TText } from '@/components'
import { TextStyles } from '@/components/texts/TText'
import { translate } from '@/i18n/translate'
import { Style, transformAlpha, useThemedColors } from '@/theme'

import { ThinkingDot } from './ThinkingDot'

const FOLDED_HEIGHT = 48
const FADE_HEIGHT = 16
const UNFOLD_MS = 220

/** The model's reasoning. Only its end shows until the user opens it. */
export function ReasoningView({ text, streaming }: { text: string; streaming: boolean }) {
  const { description, background } = useThemedColors()
  const [isExpanded, setExpanded] = useState(false)
  const progress = useDerivedValue(() => withTiming(isExpanded ? 1 : 0, { duration: UNFOLD_MS }))
  // Gives the frame a height before the first layout has measured the text.
  const textHeight = useSharedValue(FOLDED_HEIGHT)

  const frame = useAnimatedStyle(() => {
    const height = textHeight.get()
    // A text 200 high grows from 48 to 200 and is at 124 halfway. One 30 high stays at 30, open or
    // folded.
    return { height: interpolate(progress.get(), [0, 1], [Math.min(height, FOLDED_HEIGHT), height]) }
  })
  // The fade marks text that is cut off at the top, so it is absent when everything fits and
  // vanishes while unfolding. The half point keeps tiny measuring differences from showing it.
  const fade = useAnimatedStyle(() => ({
    opacity: textHeight.get() > FOLDED_HEIGHT + 0.5 ? 1 - progress.get() : 0,
  }))
  const chevron = useAnimatedStyle(() => ({ transform: [{ rotate: `${90 * progress.get()}deg` }] }))

  return (
    <PPressable aria-expanded={isExpanded} onPress={() => setExpanded(!isExpanded)} style={styles.reasoning}>
      <HStack hAlignment="left" gap={Style.spacing.small.x2}>
        <TText category="detail" color={description}>
          {translate('assistant.reasoning.title')}
        </TText>
        {!streaming && (
          <Animated.Text aria-hidden style={[TextStyles.detail, { color: description }, chevron]}>
            ▸
          </Animated.Text>
        )}
      </HStack>
      {!text && streaming ? (
        <ThinkingDot color={description} />
      ) : (
        <Animated.View style={[styles.frame, frame]}>
          <TText
            category="detail"
            color={description}
            fontStyle="italic"
            onLayout={({ nativeEvent }) => textHeight.set(nativeEvent.layout.height)}
            style={styles.text}
          >
            {text}
          </TText>
          <Animated.View style={[styles.fade, fade]}>
            <LinearGradient colors={[background, transformAlpha(background, 0)]} style={StyleSheet.absoluteFill} />
          </Animated.View>
        </Animated.View>
      )}
    </PPressable>
  )
}

/**
 * The text is positioned absolutely so that it is measured at its own height rather than the
 * frame's, and `bottom: 0` keeps its newest lines in view. The fade lets presses through to the
 * text below.
 */
const styles = StyleSheet.create({
  reasoning: { alignSelf: 'stretch', paddingHorizontal: Style.spacing.small.x2, gap: Style.spacing.small.x2 },
  frame: { overflow: 'hidden' },
  text: { position: 'absolute', bottom: 0, left: 0, right: 0 },
  fade: { position: 'absolute', top: 0, left: 0, right: 0, height: FADE_HEIGHT, pointerEvents: 'none' },
})
