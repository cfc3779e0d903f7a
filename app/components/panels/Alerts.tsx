import { useEffect, useRef, useState } from 'react'
import { Modal, Pressable, ScrollView, StyleSheet, Text, View } from 'react-native'

import { answer, type Choice, onQuestion, type Question } from '@/platform/alert'
import { onBack } from '@/platform/back'
import { onKeys } from '@/platform/keys'
import { DarkTheme, LightTheme, useIsDark } from '@/theme'

import { usePressBeside } from './usePressBeside'

/** Draws alerts in a browser, which has none of its own. */
export function Alerts() {
  const [questions, setQuestions] = useState<Question[]>([])
  useEffect(() => onQuestion(setQuestions), [])
  const question = questions.at(-1)
  return question ? <Alert key={questions.length} question={question} /> : null
}

function Alert({ question }: { question: Question }) {
  const { title, message, choices, cancelable } = question
  const { colors } = useIsDark() ? DarkTheme : LightTheme
  const main = useRef<View>(null)
  const dismiss = () => {
    if (cancelable) answer(question)
  }
  /** What somebody can only take note of is left with its one button. */
  const only = !cancelable && choices.length === 1 ? choices[0] : undefined
  /** Escape answers with the button that means "cancel", where there is one. */
  const leave = () => {
    const cancel = choices.find(({ style }) => style === 'cancel') ?? only
    if (cancel) answer(question, cancel)
    else dismiss()
  }
  useEffect(() => main.current?.focus(), [])
  useEffect(
    () =>
      onBack(() => {
        if (cancelable || only) answer(question, only)
        return true
      }),
    [question, cancelable, only],
  )

  const colorOf = ({ style }: Choice) => (style === 'destructive' ? colors.errorMain : colors.primaryMain)
  const stacked = choices.length > 2 || choices.some(({ text }) => text.length > LONGEST_BESIDE)
  return (
    <Modal transparent animationType="fade" onRequestClose={leave}>
      <Pressable accessible={false} tabIndex={-1} style={styles.backdrop} onPress={usePressBeside(dismiss)}>
        {/* A press on the card itself is no answer. */}
        <Pressable
          accessible={false}
          tabIndex={-1}
          // The alert itself takes the keys, as its modal hears none before it has faded in.
          {...onKeys(key => key === 'Escape' && (leave(), true))}
          role="alertdialog"
          aria-label={title}
          style={[styles.card, { backgroundColor: colors.backgroundSelector, borderColor: colors.border }]}
          onPress={() => {}}
        >
          {/* However long the texts are, the answers stay in reach. */}
          <ScrollView style={styles.scroller} contentContainerStyle={styles.texts}>
            <Text style={[styles.title, { color: colors.text }]}>{title}</Text>
            {!!message && <Text style={[styles.message, { color: colors.text }]}>{message}</Text>}
          </ScrollView>
          <View style={[!stacked && styles.row]}>
            {choices.map((choice, i) => (
              <Pressable
                key={choice.text}
                ref={i === choices.length - 1 ? main : undefined}
                role="button"
                style={({ pressed }) => [
                  styles.choice,
                  !stacked && styles.share,
                  { borderColor: colors.border, opacity: pressed ? 0.6 : 1 },
                  !stacked && i > 0 && styles.divided,
                ]}
                onPress={() => answer(question, choice)}
              >
                <Text
                  style={[styles.choiceText, { color: colorOf(choice) }, choice.style !== 'cancel' && styles.strong]}
                >
                  {choice.text}
                </Text>
              </Pressable>
            ))}
          </View>
        </Pressable>
      </Pressable>
    </Modal>
  )
}

/** Two answers stand side by side if neither text is longer than this. */
const LONGEST_BESIDE = 16

const styles = StyleSheet.create({
  backdrop: {
    flex: 1,
    justifyContent: 'center',
    alignItems: 'center',
    padding: 32,
    backgroundColor: 'rgba(2, 5, 18, 0.45)',
    cursor: 'auto',
  },
  card: {
    flexShrink: 1,
    width: '100%',
    maxWidth: 320,
    borderRadius: 13.72,
    // On a dark screen the shadow alone doesn't set the card apart.
    borderWidth: StyleSheet.hairlineWidth,
    overflow: 'hidden',
    cursor: 'auto',
    boxShadow: '0 12px 40px rgba(2, 5, 18, 0.3)',
  },
  scroller: { flexGrow: 0 },
  texts: { gap: 6, paddingHorizontal: 20, paddingTop: 20, paddingBottom: 18 },
  title: { fontFamily: 'Inter', fontSize: 17, fontWeight: '700', lineHeight: 22, textAlign: 'center' },
  message: {
    fontFamily: 'Inter',
    fontSize: 14,
    fontWeight: '400',
    lineHeight: 20,
    textAlign: 'center',
    userSelect: 'text',
  },
  row: { flexDirection: 'row' },
  share: { flex: 1 },
  choice: { minHeight: 48, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 8, borderTopWidth: 1 },
  divided: { borderLeftWidth: 1 },
  choiceText: { fontFamily: 'Inter', fontSize: 16, lineHeight: 20, textAlign: 'center' },
  strong: { fontWeight: '600' },
})
