/**
 * Holds the rules for a feedback draft, from the first star to what is submitted. Drafts are never
 * modified: each change returns a copy, starting from the empty draft. The rating splits into two
 * polarities, which decide the reasons on offer, whether chosen ones survive a new rating, and
 * which list of the submission they fill.
 */
export const FEEDBACK_COMMENT_MAX_LENGTH = 300

/**
 * The order here is also that of the chips and of the submitted reasons.
 */
export const FEEDBACK_IMPROVEMENT_REASONS = [
  'request_understanding',
  'result_accuracy',
  'suggestion_relevance',
  'speed',
] as const
export const FEEDBACK_LIKED_REASONS = ['ease_of_use', 'time_saved', 'suggestion_relevance', 'result_accuracy'] as const
type ImprovementReason = (typeof FEEDBACK_IMPROVEMENT_REASONS)[number]
type LikedReason = (typeof FEEDBACK_LIKED_REASONS)[number]
export type FeedbackReason = ImprovementReason | LikedReason

export interface FeedbackDraft {
  /** 1 to 5. */
  rating: number | null
  /**
   * In the order of choosing, without duplicates as long as changes go through
   * `withReasonToggled`.
   */
  reasons: readonly FeedbackReason[]
  comment: string
  commentOpen: boolean
}
export const EMPTY_FEEDBACK_DRAFT: FeedbackDraft = { rating: null, reasons: [], comment: '', commentOpen: false }

/**
 * At least one of the two reason lists is empty, depending on the rating.
 */
export interface FeedbackSubmission {
  feedbackId: string
  rating: number
  improvementReasons: readonly ImprovementReason[]
  likedReasons: readonly LikedReason[]
  comment: string
}

export type Polarity = 'improvement' | 'liked'
/**
 * The middle rating counts as bad: 1 to 3 ask what to improve, 4 and 5 what was liked.
 */
export const polarityOf = (rating: number): Polarity => (rating > 3 ? 'liked' : 'improvement')

/**
 * Changes the rating. The chosen reasons go when it changes between good and bad, as they answer another question then.
 */
export const withRating = (draft: FeedbackDraft, rating: number): FeedbackDraft => ({
  ...draft,
  rating,
  reasons: draft.rating && polarityOf(draft.rating) === polarityOf(rating) ? draft.reasons : [],
})

export const withReasonToggled = (draft: FeedbackDraft, reason: FeedbackReason): FeedbackDraft => ({
  ...draft,
  reasons: draft.reasons.includes(reason)
    ? draft.reasons.filter(chosen => chosen !== reason)
    : [...draft.reasons, reason],
})

/** null without a rating. */
export function submissionOf(
  feedbackId: string,
  { rating, reasons, comment }: FeedbackDraft,
): FeedbackSubmission | undefined {
  if (rating === null) return undefined
  const isLiked = polarityOf(rating) === 'liked'
  // Filtering the fixed lists puts the reasons in a stable order and drops those of the other
  // polarity. The comment is trimmed before it is cut, so outer spaces don't use up its 300
  // characters.
  return {
    feedbackId,
    rating,
    improvementReasons: isLiked ? [] : FEEDBACK_IMPROVEMENT_REASONS.filter(reason => reasons.includes(reason)),
    likedReasons: isLiked ? FEEDBACK_LIKED_REASONS.filter(reason => reasons.includes(reason)) : [],
    comment: comment.trim().slice(0, FEEDBACK_COMMENT_MAX_LENGTH),
  }
}
