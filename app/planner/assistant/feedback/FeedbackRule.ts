import { PlannerAssistantFeedbackTriggerValues as Trigger } from '@/services/analytics/analyticsEvents'
import { loadTrackingChoice } from '@/services/analytics/trackingChoice'
import { load, save } from '@/services/storage'
import { uuid } from '@/services/uuid'

import { ASSISTANT_VERSION } from '../ASSISTANT_VERSION'
import type { FeedbackSubmission } from './feedbackDraft'
import type { SettleReport, TurnReport } from '../session/reports'
import { toolOkFromOutput } from '../tools/ToolOutput'

export const FEEDBACK_MEMO_KEY = '@PLANNER_ASSISTANT_FEEDBACK'
const SCENE_EDITS_TO_ASK = 3
const FAILURE_STREAK_TO_ASK = 2
const MAX_ATTEMPTS_PER_VERSION = 3

/** What the device remembers of earlier questions. */
interface Memo {
  assistantVersion: number
  sent: boolean
  attempts: number
}

export interface FeedbackRequest {
  feedbackId: string
  trigger: (typeof Trigger)[keyof typeof Trigger]
  /** The number of this question among those of this version, from 1. */
  attemptIndex: number
}

interface Listener {
  feedbackShown(request: FeedbackRequest): void
  feedbackSubmitted(request: FeedbackRequest, submission: FeedbackSubmission): void
  feedbackDismissed(request: FeedbackRequest): void
}

/**
 * Decides when users are asked how the assistant does: after it has changed a few things for them, or failed them twice
 * in a row. Once in a conversation, three times in a version, and never again after an answer.
 */
export class FeedbackRule {
  private conversation = new Course()
  private request: FeedbackRequest | undefined

  /** `sceneEdits`: the tools that change the plan. `show` puts the question into the conversation. */
  constructor(
    private readonly sceneEdits: ReadonlySet<string>,
    private readonly show: (feedbackId: string) => void,
    private readonly listener: Listener,
  ) {}

  toolCallSettled({ toolName, output, queueDeclined }: SettleReport): void {
    const { conversation } = this
    if (queueDeclined || !toolOkFromOutput(output)) conversation.hasFailedCall = true
    else if (this.sceneEdits.has(toolName)) conversation.sceneEdits++
  }

  async turnEnded({ outcome }: Pick<TurnReport, 'outcome'>): Promise<void> {
    const { conversation } = this
    const trigger = conversation.endTurn(outcome === 'success')
    if (!trigger || (await loadTrackingChoice()) !== 'accepted') return
    const memo = await loadMemo()
    const mayAsk = !memo.sent && memo.attempts < MAX_ATTEMPTS_PER_VERSION
    if (!mayAsk || conversation !== this.conversation || conversation.wasAsked) return
    conversation.wasAsked = true
    const attemptIndex = memo.attempts + 1
    await saveMemo({ ...memo, attempts: attemptIndex })
    // The user may have begun another conversation while that was being saved.
    if (conversation !== this.conversation) return
    this.request = { feedbackId: uuid(), trigger, attemptIndex }
    this.listener.feedbackShown(this.request)
    this.show(this.request.feedbackId)
  }

  conversationReset(): void {
    this.conversation = new Course()
  }

  async submitted(submission: FeedbackSubmission): Promise<void> {
    if (!this.request || this.request.feedbackId !== submission.feedbackId) return
    this.listener.feedbackSubmitted(this.request, submission)
    await saveMemo({ ...(await loadMemo()), sent: true })
  }
  dismissed(feedbackId: string): void {
    if (this.request?.feedbackId === feedbackId) this.listener.feedbackDismissed(this.request)
  }
}

/** The course of one conversation so far. */
class Course {
  sceneEdits = 0
  hasFailedCall = false
  wasAsked = false
  private failureStreak = 0

  endTurn(isSuccess: boolean): FeedbackRequest['trigger'] | undefined {
    this.failureStreak = isSuccess && !this.hasFailedCall ? 0 : this.failureStreak + 1
    this.hasFailedCall = false
    if (this.wasAsked) return undefined
    if (this.failureStreak >= FAILURE_STREAK_TO_ASK) return Trigger.FailureStreak
    return this.sceneEdits >= SCENE_EDITS_TO_ASK ? Trigger.SceneEdits : undefined
  }
}

async function loadMemo(): Promise<Memo> {
  const memo = await load<Partial<Memo>>(FEEDBACK_MEMO_KEY).catch(() => null)
  return isOfThisVersion(memo) ? memo : { assistantVersion: ASSISTANT_VERSION, sent: false, attempts: 0 }
}
const isOfThisVersion = (memo: Partial<Memo> | null): memo is Memo =>
  memo?.assistantVersion === ASSISTANT_VERSION && typeof memo.sent === 'boolean' && typeof memo.attempts === 'number'
/** If the device is full, the rule forgets that it asked, which does no harm. */
const saveMemo = (memo: Memo): Promise<void> => save(FEEDBACK_MEMO_KEY, memo).catch(() => {})
