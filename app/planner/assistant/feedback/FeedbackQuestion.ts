import { makeAutoObservable, observable } from 'mobx'

import { EMPTY_FEEDBACK_DRAFT, type FeedbackDraft, type FeedbackSubmission, submissionOf } from './feedbackDraft'

/** The question how the assistant does, as it stands in the conversation. */
export interface FeedbackEntry {
  id: string
  /** The number of messages that the user had sent when it was asked. */
  anchorPromptCount: number
  status: 'open' | 'sent'
  draft: FeedbackDraft
}

interface Listener {
  onFeedbackSubmitted: (submission: FeedbackSubmission) => void
  onFeedbackDismissed: (feedbackId: string) => void
}

/** The question in a conversation. It is asked at most once, and stays after it was answered. */
export class FeedbackQuestion {
  entry: FeedbackEntry | undefined = undefined

  constructor(private readonly listener: Listener) {
    makeAutoObservable<this, 'listener'>(this, { listener: false, entry: observable.ref }, { autoBind: true })
  }

  show(id: string, anchorPromptCount: number): void {
    this.entry ??= { id, anchorPromptCount, status: 'open', draft: EMPTY_FEEDBACK_DRAFT }
  }
  change(draft: FeedbackDraft): void {
    if (this.entry?.status === 'open') this.entry = { ...this.entry, draft }
  }
  submit(): void {
    if (this.entry?.status !== 'open') return
    const submission = submissionOf(this.entry.id, this.entry.draft)
    if (!submission) return
    this.entry = { ...this.entry, status: 'sent' }
    this.listener.onFeedbackSubmitted(submission)
  }
  dismiss(): void {
    if (this.entry?.status !== 'open') return
    const { id } = this.entry
    this.entry = undefined
    this.listener.onFeedbackDismissed(id)
  }
  forget(): void {
    this.entry = undefined
  }
}
