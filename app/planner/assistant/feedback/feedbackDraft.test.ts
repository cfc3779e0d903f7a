/*
 * Follows a draft through new ratings and toggled reasons, and compares what would be submitted,
 * written as improvement reasons, a slash, then liked reasons.
 */
import { expect, test } from 'vitest'

import { EMPTY_FEEDBACK_DRAFT, submissionOf, withRating, withReasonToggled } from './feedbackDraft'

test('reasons stay while a rating stays good or bad, and go with a reason that is taken back', () => {
  // `speed` is chosen first but is expected last, as submissions follow the order of the fixed
  // list.
  const bad = withReasonToggled(withReasonToggled(withRating(EMPTY_FEEDBACK_DRAFT, 1), 'speed'), 'result_accuracy')
  const sent = (draft: typeof bad) => {
    const { improvementReasons = [], likedReasons = [] } = submissionOf('1', draft) ?? {}
    return `${improvementReasons.join(' ')} / ${likedReasons.join(' ')}`
  }
  expect(sent(withRating(bad, 3))).toBe('result_accuracy speed / ')
  expect(sent(withReasonToggled(bad, 'speed'))).toBe('result_accuracy / ')
  expect(sent(withRating(bad, 4))).toBe(' / ')
  expect(sent(withReasonToggled(withRating(bad, 4), 'time_saved'))).toBe(' / time_saved')
})
