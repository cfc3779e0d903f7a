/*
 * Lets the user explain a rating by toggling reason chips and by writing a comment in a field that
 * folds out. The rating decides which question and which reasons appear. Everything shown comes
 * from the draft, and each press or keystroke passes a changed copy to `onChangeDraft`, so nothing
 * changes on screen until the owner hands the new draft back.
 */
import { StyleSheet, View } from 'react-native'

import { Chip, Icon, PPressable, TText, TextInput, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { Style, useThemedColors } from '@/theme'

import {
  FEEDBACK_COMMENT_MAX_LENGTH,
  FEEDBACK_IMPROVEMENT_REASONS,
  FEEDBACK_LIKED_REASONS,
  type FeedbackDraft,
  polarityOf,
  withReasonToggled,
} from './feedbackDraft'

interface FeedbackDetailsProps {
  draft: FeedbackDraft
  /**
   * Passed beside the draft because `draft.rating` may be null, while the question and the reasons
   * need a number.
   */
  rating: number
  onChangeDraft: (draft: FeedbackDraft) => void
}

/** The reasons for a rating: chips to choose from, and a comment. */
export function FeedbackDetails({ draft, rating, onChangeDraft }: FeedbackDetailsProps) {
  const colors = useThemedColors()
  // Folding the field only hides it: the comment stays in the draft and is still submitted. Its
  // length is cut again in the change handler, so the draft keeps to the limit whatever the input
  // field delivers.
  const { reasons, comment, commentOpen } = draft
  return (
    <>
      <TText category="detail" color={colors.text}>
        {translate(`assistant.feedback.reasons.${polarityOf(rating)}.question`)}
      </TText>
      <View style={styles.chips}>
        {reasonsOf(rating).map(({ reason, text }) => {
          // Chips are matched by the reason's key, not by its translated text.
          const isChosen = reasons.includes(reason)
          return (
            <Chip
              key={reason}
              {...testProp(`assistantFeedbackReason_${reason}`)}
              accessibilityRole="checkbox"
              aria-checked={isChosen}
              text={text}
              color={isChosen ? colors.contrastText : colors.text}
              backgroundColor={isChosen ? colors.primaryMain : colors.card}
              borderColor={isChosen ? colors.primaryMain : colors.border}
              textStyle={styles.reason}
              onPress={() => onChangeDraft(withReasonToggled(draft, reason))}
            />
          )
        })}
      </View>
      <PPressable
        {...testProp('assistantFeedbackMoreBT')}
        aria-expanded={commentOpen}
        onPress={() => onChangeDraft({ ...draft, commentOpen: !commentOpen })}
        style={styles.more}
      >
        <TText category="detail" color={colors.primaryMain}>
          {translate('assistant.feedback.more')}
        </TText>
        <Icon name={commentOpen ? 'chevronTop' : 'chevronBottom'} size={20} color={colors.primaryMain} />
      </PPressable>
      {commentOpen && (
        <TextInput
          {...testProp('assistantFeedbackComment', translate('assistant.feedback.more'))}
          multiline
          value={comment}
          placeholder={translate('assistant.feedback.commentPlaceholder')}
          maxLength={FEEDBACK_COMMENT_MAX_LENGTH}
          onChangeText={text => onChangeDraft({ ...draft, comment: text.slice(0, FEEDBACK_COMMENT_MAX_LENGTH) })}
        />
      )}
    </>
  )
}

/**
 * Pairs each reason with its label, in the order of the lists: a rating of 3 gives the improvement
 * reasons, 4 the liked ones. `suggestion_relevance` and `result_accuracy` are in both lists but
 * have separate texts, so the branch picks the translation key as well as the list.
 */
const reasonsOf = (rating: number) =>
  polarityOf(rating) === 'liked'
    ? FEEDBACK_LIKED_REASONS.map(reason => ({ reason, text: translate(`assistant.feedback.reasons.liked.${reason}`) }))
    : FEEDBACK_IMPROVEMENT_REASONS.map(reason => ({
        reason,
        text: translate(`assistant.feedback.reasons.improvement.${reason}`),
      }))

/**
 * `alignSelf` keeps the pressable area of the toggle as narrow as its label and icon.
 */
const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: Style.spacing.small.x4 },
  reason: { fontSize: 12 },
  more: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: Style.spacing.small.x2 },
})
