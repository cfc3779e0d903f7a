/*
 * Turns what happens in the assistant into analytics events, which all leave through one private
 * method that adds the conversation's id, the tool set and the model. The counters for messages
 * and openings belong to the current conversation and start again with a reset. A message has to
 * be reported before the events of its turn, because it raises the turn index that they carry.
 */
import type { ModelKind } from '@/platform/languageModel'
import {
  AnalyticsEventNames as E,
  PlannerAssistantConversationResetReasonValues,
  PlannerAssistantMessageSourceValues,
  PlannerAssistantToolSetValues,
} from '@/services/analytics/analyticsEvents'
import { uuid } from '@/services/uuid'

import type { FeedbackRequest } from '../feedback/FeedbackRule'
import type { FeedbackSubmission } from '../feedback/feedbackDraft'
import type { ChatSession } from '../session/ChatSession'
import type { SettleReport, TurnReport } from '../session/reports'
import { failureReasonFromOutput, itemCountFromOutput, toolOkFromOutput } from '../tools/ToolOutput'
import type { SendAssistantEvent } from '../useSendAssistantEvent'

/** How a message came about: typed, or chosen from the examples. */
export interface MessageOrigin {
  messageSource: (typeof PlannerAssistantMessageSourceValues)[keyof typeof PlannerAssistantMessageSourceValues]
  starterChipIndex?: number
}

/** Tells the data lake what is done with the assistant, conversation by conversation. */
export class AssistantTracking {
  /**
   * Read when an event is sent, so events after a reset carry the new id.
   */
  conversationId = uuid()
  /** Messages sent in this conversation. */
  turnIndex = 0
  private openings = 0
  /**
   * Set while an opening waits for its closing. When a tool hides the panel it stays set, and the
   * next opening overwrites it, so the reported duration runs from the latest opening.
   */
  private openedAt: number | undefined

  constructor(
    private readonly model: ModelKind,
    private readonly sendEvent: SendAssistantEvent,
  ) {}

  panelOpened(hadUnseenReply: boolean): void {
    this.openedAt = Date.now()
    this.send(E.PlannerAssistantPanelOpened1, {
      had_unseen_reply: hadUnseenReply,
      open_count_in_conversation: ++this.openings,
    })
  }
  /** Only when the user closes the panel, not when a tool hides it to show the plan. */
  panelClosed(): void {
    // A closing without an opening counts as 0 ms, and so does one where the clock was set back in
    // between.
    const duration = this.openedAt === undefined ? 0 : Math.max(0, Date.now() - this.openedAt)
    this.send(E.PlannerAssistantPanelClosed1, { visible_duration_ms: duration })
    this.openedAt = undefined
  }

  messageSent(message: string, { messageSource, starterChipIndex }: MessageOrigin): void {
    const text = message.trim()
    // The index is raised before it is sent, so the first message of a conversation has turn_index
    // 1. The length is that of the trimmed text: " Hi " is sent as "Hi" with length 2.
    this.send(E.PlannerAssistantMessageSent1, {
      message_text: text,
      message_source: messageSource,
      starter_chip_index: starterChipIndex ?? null,
      turn_index: ++this.turnIndex,
      message_length: text.length,
    })
  }
  turnEnded(report: TurnReport): void {
    this.send(E.PlannerAssistantTurnCompleted1, {
      turn_index: this.turnIndex,
      outcome: report.outcome,
      error_code: report.errorCode,
      tokens_used: report.tokensUsed,
      tool_calls_in_turn: report.toolCallsInTurn,
      reached_tool: report.reachedTool,
      duration_ms: report.durationMs,
    })
  }
  stopPressed(stopIntent: ChatSession['stopIntent'], wasStreaming: boolean): void {
    // Turns count from 1, so a stop before the first message is reported as turn 1, not 0.
    this.send(E.PlannerAssistantStopPressed1, {
      stop_intent: stopIntent,
      turn_index: Math.max(1, this.turnIndex),
      was_streaming: wasStreaming,
    })
  }
  conversationReset(): void {
    // Has to go out before the fields below change: after three messages it reports a count of 3
    // under the old id, and the next message is turn 1 under the new one.
    this.send(E.PlannerAssistantConversationReset1, {
      prompt_count_before_reset: this.turnIndex,
      reason: PlannerAssistantConversationResetReasonValues.UserButton,
    })
    this.conversationId = uuid()
    this.turnIndex = 0
    this.openings = 0
  }

  toolCallSettled({ toolName, callId, args, output, queueDeclined }: SettleReport): void {
    // A call that was declined while queued is no success, but has no failure reason or item count
    // either; queue_declined tells it apart from a call that failed. JSON.stringify gives
    // undefined for undefined arguments, which becomes null.
    this.send(E.PlannerAssistantToolCompleted1, {
      tool_name: toolName,
      turn_index: Math.max(1, this.turnIndex),
      tool_call_id: callId,
      success: !queueDeclined && toolOkFromOutput(output),
      failure_reason: queueDeclined ? null : failureReasonFromOutput(output),
      item_count: queueDeclined ? null : itemCountFromOutput(output),
      queue_declined: queueDeclined,
      args_json: JSON.stringify(args) ?? null,
    })
  }

  feedbackShown(request: FeedbackRequest): void {
    this.send(E.PlannerAssistantFeedbackShown1, this.feedbackData(request))
  }
  feedbackDismissed(request: FeedbackRequest): void {
    this.send(E.PlannerAssistantFeedbackDismissed1, this.feedbackData(request))
  }
  feedbackSubmitted(request: FeedbackRequest, submission: FeedbackSubmission): void {
    this.send(E.PlannerAssistantFeedbackSubmitted1, {
      ...this.feedbackData(request),
      rating: submission.rating,
      improvement_reasons: submission.improvementReasons,
      liked_reasons: submission.likedReasons,
      feedback: submission.comment,
    })
  }
  private feedbackData({ feedbackId, trigger, attemptIndex }: FeedbackRequest) {
    return { feedback_uuid: feedbackId, trigger, attempt_index: attemptIndex, turn_index: this.turnIndex }
  }

  /**
   * The shared fields come after the spread, so data can't override them.
   */
  private send(name: (typeof E)[keyof typeof E], data: object): void {
    this.sendEvent(name, {
      ...data,
      conversation_uuid: this.conversationId,
      tool_set: PlannerAssistantToolSetValues.Edit,
      model: this.model,
    })
  }
}
