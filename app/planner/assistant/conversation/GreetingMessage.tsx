/*
 * Shows the greeting in a bubble, its text growing on a timer, and below it a row of example
 * messages. The parent owns the `revealed` flag: while it is false, `useTyping` runs the timer and
 * reports the end through `onRevealed`. Once the parent passes true, the whole text shows and the
 * chips appear.
 */
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { PPressable, TText } from '@/components'
import type { ModelErrorCode } from '@/platform/languageModel'
import { useLiveRef } from '@/services/useLiveRef'
import { Style, useThemedColors } from '@/theme'

import { AssistantBubble } from './Bubble'
import { ErrorLine } from './ErrorLine'

interface GreetingMessageProps {
  text: string
  /** The greeting was typed out before and shows whole. */
  revealed: boolean
  /**
   * The chips stay hidden until the parent answers this call by passing `revealed` as true.
   */
  onRevealed: () => void
  /** Example messages, which are sent when pressed. */
  chips: readonly string[]
  /**
   * While false, the chips show in the disabled colour and don't react to presses.
   */
  isReady: boolean
  onChipPress: (text: string, index: number) => void
  /** The first message failed before there was an answer. */
  error?: ModelErrorCode
}

/**
 * Together these bound the typing to 30 steps of 25 ms, so about 750 ms however long the text is.
 */
const STEP_MS = 25
const STEPS = 30

/** The assistant introduces itself, letter by letter, and then says what can be asked. */
export function GreetingMessage({
  text,
  revealed,
  onRevealed,
  chips,
  isReady,
  onChipPress,
  error,
}: GreetingMessageProps) {
  const colors = useThemedColors()
  const typed = useTyping(text, revealed, onRevealed)
  return (
    <View>
      <AssistantBubble>
        <TText category="normal" color={colors.text}>
          {typed}
        </TText>
        {error && <ErrorLine code={error} />}
      </AssistantBubble>
      {revealed && chips.length > 0 && (
        <View style={styles.chips}>
          {chips.map((chip, index) => (
            <PPressable
              key={chip}
              disabled={!isReady}
              onPress={() => onChipPress(chip, index)}
              style={[styles.chip, { borderColor: colors.border }]}
            >
              <TText category="detail" color={isReady ? colors.text : colors.textDisabled}>
                {chip}
              </TText>
            </PPressable>
          ))}
        </View>
      )}
    </View>
  )
}

function useTyping(text: string, revealed: boolean, onRevealed: () => void): string {
  const [count, setCount] = useState(0)
  // The effect reads the callback through this ref, so a new `onRevealed` function from the parent
  // doesn't restart the typing.
  const done = useLiveRef(onRevealed)
  useEffect(() => {
    if (revealed) return
    // Rounded up so that 30 steps suffice: 100 letters give steps of 4 and end after 25. The
    // minimum of 1 covers an empty text.
    const step = Math.max(1, Math.ceil(text.length / STEPS))
    let shown = 0
    const timer = setInterval(() => {
      shown += step
      setCount(shown)
      if (shown < text.length) return
      clearInterval(timer)
      done.current()
    }, STEP_MS)
    // Without this, a greeting that was unmounted or replaced would still report its end.
    return () => clearInterval(timer)
  }, [text, revealed, done])
  // The last step may take `count` past the end of the text, which `slice` tolerates.
  return revealed ? text : text.slice(0, count)
}

const styles = StyleSheet.create({
  chips: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: Style.spacing.small.x4,
    paddingHorizontal: Style.spacing.small.x6,
    paddingTop: Style.spacing.small.x2,
  },
  chip: {
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: Style.borderRadius.x4,
    paddingHorizontal: Style.spacing.small.x6,
    paddingVertical: Style.spacing.small.x4,
  },
})
