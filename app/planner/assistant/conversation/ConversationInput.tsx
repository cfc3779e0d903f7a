/*
 * Renders the message field with one button that either sends or stops. The draft belongs to the
 * parent: typing goes out through onChangeDraft and comes back as the value, and onSend carries no
 * text, so the parent sends the draft it holds. The only state here is whether the text has needed
 * several lines, which switches the card between a row and a column.
 */
import { useState } from 'react'
import { StyleSheet, TextInput, View } from 'react-native'

import { Icon, PPressable, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { growingField } from '@/platform/growingField'
import { Style, transformAlpha, useThemedColors } from '@/theme'

interface ConversationInputProps {
  draft: string
  onChangeDraft: (text: string) => void
  onSend: () => void
  onStop: () => void
  /**
   * Picks the icon of the stop button and nothing else; onStop is called the same way for both.
   */
  stopIntent: 'decline' | 'abort'
  isStreaming: boolean
  /** The plan is loaded and can be changed. */
  isReady: boolean
}

const { size, lineHeight } = Style.typography

/** The field for messages. While the assistant answers, its button stops it. */
export function ConversationInput({
  draft,
  onChangeDraft,
  onSend,
  onStop,
  stopIntent,
  isStreaming,
  isReady,
}: ConversationInputProps) {
  const colors = useThemedColors()
  const [hasLines, setHasLines] = useState(false)
  // Once it has several lines the field stays high until it is empty, so that it doesn't jump while somebody types.
  const isColumn = hasLines && draft !== ''
  // False while the plan loads or an answer streams: the field is then read-only and its
  // placeholder fainter, but a draft stays visible.
  const canType = isReady && !isStreaming
  const button = [styles.button, { backgroundColor: colors.primaryMain }]
  return (
    <View style={styles.frame}>
      <View
        style={[
          styles.card,
          isColumn ? styles.column : styles.row,
          { borderColor: colors.border, backgroundColor: colors.card },
        ]}
      >
        <TextInput
          {...testProp('assistantInput', translate('assistant.input.placeholder'))}
          multiline
          value={draft}
          editable={canType}
          placeholder={translate(isReady ? 'assistant.input.placeholder' : 'assistant.input.loading')}
          placeholderTextColor={canType ? colors.textDisabled : transformAlpha(colors.textDisabled, 0.3)}
          submitBehavior="blurAndSubmit"
          // An old name, but the one that browsers understand: without it, Enter makes a new line.
          blurOnSubmit
          onChangeText={text => {
            // Emptying the field by typing clears the flag, so the next text starts in a row
            // again.
            if (!text) setHasLines(false)
            onChangeDraft(text)
          }}
          onSubmitEditing={onSend}
          onContentSizeChange={({ nativeEvent }) => {
            // One and a half lines tell one line from two: with a line height of 20 the limit
            // would be 30, so 20 stays and 40 switches. A smaller height doesn't clear the flag,
            // because the column gives the field more width: the text could fit on one line again
            // and the layout would flip back and forth.
            if (nativeEvent.contentSize.height > 1.5 * lineHeight.x5) setHasLines(true)
          }}
          style={[styles.field, !isColumn && styles.besideButton, growingField, { color: colors.text }]}
        />
        {isStreaming ? (
          <PPressable {...testProp('assistantStopBT', translate('spoken.stop'))} onPress={onStop} style={button}>
            <Icon name={stopIntent === 'decline' ? 'close' : 'squareForm'} size={24} color={colors.contrastText} />
          </PPressable>
        ) : (
          <PPressable
            {...testProp('assistantSendBT', translate('assistant.feedback.send'))}
            disabled={!draft.trim()}
            disabledOpacity={0.4}
            onPress={onSend}
            style={button}
          >
            <Icon name="keyboardTop" size={24} color={colors.contrastText} />
          </PPressable>
        )}
      </View>
    </View>
  )
}

/**
 * besideButton applies in a row only, where flex: 1 gives the field the width that the button
 * leaves; in a column it would act on the height. The field grows with its text up to 120, and
 * longer text scrolls inside it.
 */
const styles = StyleSheet.create({
  frame: { paddingHorizontal: Style.spacing.small.x6, paddingBottom: Style.spacing.small.x6 },
  card: {
    padding: Style.spacing.small.x6,
    borderWidth: Style.border.standard,
    borderRadius: Style.borderRadius.x3,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: Style.spacing.small.x6 },
  column: { minHeight: 100, justifyContent: 'space-between', gap: Style.spacing.small.x4 },
  field: {
    maxHeight: 120,
    padding: 0,
    fontFamily: 'Inter',
    fontSize: size.x4,
    lineHeight: lineHeight.x5,
    // The card around the field shows the focus.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  besideButton: { flex: 1, paddingLeft: Style.spacing.small.x4 },
  button: {
    width: 38,
    height: 38,
    alignSelf: 'flex-end',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: Style.borderRadius.x2,
  },
})
