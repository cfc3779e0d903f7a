/*
 * Draws the feedback question in one of two forms: the card with stars, or a line of thanks once
 * the entry is sent. It keeps no state of its own. Stars and details build a new draft from the
 * current one and pass it up, and the card changes when the owner hands back an updated entry.
 * Sending and dismissing are only reported.
 */
import { StyleSheet, View } from 'react-native'

import { IImage, Icon, NimoButton, PPressable, TText, testProp } from '@/components'
import { RateRow } from '@/components/fields/RateRow'
import { translate, translateWithVars } from '@/i18n/translate'
import { Style, useThemedColors } from '@/theme'
import { pictures } from '@/theme/icons/pictures'

import { FeedbackDetails } from './FeedbackDetails'
import type { FeedbackEntry } from './FeedbackQuestion'
import { type FeedbackDraft, withRating } from './feedbackDraft'

interface FeedbackCardProps {
  feedback: FeedbackEntry
  /**
   * Receives the complete next draft, so the owner can replace the old one without merging.
   */
  onChangeDraft: (draft: FeedbackDraft) => void
  /**
   * Carries no draft: the owner submits the one it already holds.
   */
  onSubmit: () => void
  onDismiss: () => void
}

const GLYPH = 20

/** Asks how the assistant does, in the middle of the conversation. */
export function FeedbackCard({ feedback: { status, draft }, onChangeDraft, onSubmit, onDismiss }: FeedbackCardProps) {
  // This hook has to stay above the early return, as React needs the same hooks in the same order
  // on each render.
  const colors = useThemedColors()
  // A sent entry offers neither stars nor a close button, so it can't be changed from here.
  if (status === 'sent')
    return (
      <View {...testProp('assistantFeedbackThanks')} style={styles.row}>
        <Icon name="check" size={GLYPH} color={colors.primaryMain} />
        <TText category="detail" color={colors.description} style={styles.text}>
          {translate('assistant.feedback.thanks')}
        </TText>
      </View>
    )
  // A null rating counts as 0 for the stars, so none is tinted; a rating of 3 tints those with
  // values 1 to 3. Details and the send button wait for a rating, as `submissionOf` makes no
  // submission without one.
  return (
    <View {...testProp('assistantFeedbackCard')} style={[styles.card, { borderColor: colors.border }]}>
      <View style={styles.row}>
        <TText category="desc" color={colors.text} style={styles.text}>
          {translate('assistant.feedback.question')}
        </TText>
        <PPressable
          {...testProp('assistantFeedbackDismissBT', translate('common.close'))}
          hitSlop={8}
          onPress={onDismiss}
        >
          <Icon name="close" size={GLYPH} color={colors.description} />
        </PPressable>
      </View>
      <RateRow
        name="assistantFeedbackRate"
        rate={draft.rating ?? 0}
        onChange={rating => onChangeDraft(withRating(draft, rating))}
        labelOf={x => translateWithVars('spoken.stars', { x })}
      >
        {value => (
          <IImage
            source={pictures.star}
            size={32}
            tintColor={value <= (draft.rating ?? 0) ? colors.primaryMain : colors.grey200}
          />
        )}
      </RateRow>
      {draft.rating && (
        <>
          <FeedbackDetails draft={draft} rating={draft.rating} onChangeDraft={onChangeDraft} />
          <NimoButton
            {...testProp('assistantFeedbackSendBT')}
            variant="contained"
            size="medium"
            title={translate('assistant.feedback.send')}
            colors={colors}
            onPress={onSubmit}
          />
        </>
      )}
    </View>
  )
}

/**
 * `flex: 1` on the text lets it take the free width, which pushes the close icon to the end of the
 * row.
 */
const styles = StyleSheet.create({
  card: {
    padding: Style.spacing.small.x6,
    gap: Style.spacing.small.x6,
    borderWidth: Style.border.standard,
    borderRadius: Style.borderRadius.x3,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: Style.spacing.small.x4 },
  text: { flex: 1 },
})
