/*
 * Joins the chat session to the planner, the analytics and the feedback rule. User actions come in
 * through the arrow properties, which report them and pass them on to the chat or the visit;
 * settled calls and ended turns come back through the callbacks given to the chat. Tools get
 * access to the planner here, so they can work on the plan while the panel is hidden.
 */
import { translate } from '@/i18n/translate'
import type { SearchStore } from '@/models/search/SearchStore'
import type { PlannerServices } from '@/plannerHost/PlannerServices'
import type { LanguageModel } from '@/platform/languageModel'
import { PlannerAssistantMessageSourceValues, PlannerAssistantModelValues } from '@/services/analytics/analyticsEvents'

import { assistantVisitOf } from '../AssistantVisit'
import { AssistantTracking, type MessageOrigin } from './AssistantTracking'
import { FeedbackRule } from '../feedback/FeedbackRule'
import { ChatSession } from '../session/ChatSession'
import type { TurnReport } from '../session/reports'
import { buildTools, SCENE_EDIT_TOOL_NAMES } from '../tools/tools'
import type { SendAssistantEvent } from '../useSendAssistantEvent'

interface Surroundings {
  model: LanguageModel
  searchStore: SearchStore
  sendEvent: SendAssistantEvent
}

/** The assistant of the open planner: a conversation that works on its plan, whether the panel is shown or not. */
export class PlannerAssistant {
  readonly chat: ChatSession
  private readonly visit
  private readonly tracking: AssistantTracking
  private readonly feedbackRule: FeedbackRule
  private isOver = false

  constructor(planner: PlannerServices, { model, searchStore, sendEvent }: Surroundings) {
    // Settled once, at construction: the system model if it is available, otherwise Pcc. The chat
    // and the tracking share this value.
    const kind =
      model.availability('system').status === 'available'
        ? PlannerAssistantModelValues.System
        : PlannerAssistantModelValues.Pcc
    const tracking = new AssistantTracking(kind, sendEvent)
    // The rule is built before this.chat exists. The arrow looks the chat up when it is called, so
    // the rule must not call it while it is being constructed.
    const feedbackRule = new FeedbackRule(SCENE_EDIT_TOOL_NAMES, id => this.chat.showFeedback(id), tracking)
    this.tracking = tracking
    this.feedbackRule = feedbackRule
    this.visit = assistantVisitOf(planner)
    this.chat = new ChatSession({
      model,
      kind,
      instructions: translate('plannerAssistant.instructions'),
      greetingText: translate('plannerAssistant.greeting'),
      // Tools hide the panel through the visit and not through close, so that this isn't reported
      // as the user closing it.
      buildTools: chat =>
        buildTools({
          ...chat,
          runAndWait: planner.runAndWait,
          addMessageListener: planner.addMessageListener,
          armRoomCreationFlow: planner.armRoomCreationFlow,
          disarmRoomCreationFlow: planner.disarmRoomCreationFlow,
          // A function, because the planner can become read-only during a conversation; a plain
          // value would go stale.
          isEditable: () => planner.plannerState.isSafeEditing && !planner.plannerState.record.readonly,
          getSearchStore: () => searchStore,
          hidePanel: this.visit.hide,
        }),
      // Uses the local constants, since this would not be the PlannerAssistant in a method of this
      // object literal.
      onToolCallSettled(report) {
        tracking.toolCallSettled(report)
        feedbackRule.toolCallSettled(report)
      },
      onTurnEnd: report => this.turnEnded(report),
      onFeedbackSubmitted: submission => void feedbackRule.submitted(submission),
      onFeedbackDismissed: id => feedbackRule.dismissed(id),
    })
  }

  // These report each action before it takes place, as it may change what is reported.

  send = (text: string, origin: MessageOrigin = { messageSource: PlannerAssistantMessageSourceValues.Typed }): void => {
    // Enter in an empty field sends nothing.
    if (!text.trim() || this.chat.isStreaming) return
    // Raises the turn index, so it must come before the chat starts the turn whose events carry
    // that index.
    this.tracking.messageSent(text, origin)
    this.chat.send(text)
  }
  stop = (): void => {
    this.tracking.stopPressed(this.chat.stopIntent, this.chat.isStreaming)
    this.chat.stop()
  }
  newConversation = (): void => {
    this.tracking.conversationReset()
    this.feedbackRule.conversationReset()
    this.chat.newConversation()
  }
  opened = (): void => {
    this.tracking.panelOpened(this.visit.openedWithUnseenReply)
    this.chat.prewarm()
  }
  close = (): void => {
    this.tracking.panelClosed()
    this.visit.hide()
  }

  /**
   * The planner closes: an answer that ends with it is not reported as a failure, and the user isn't asked for an
   * opinion.
   */
  end = (): void => {
    // Set before the chat ends, so that turnEnded already sees it when the last turn is reported.
    this.isOver = true
    this.chat.end()
  }

  /**
   * Also runs when the panel is hidden, and once more if an answer is cut off by end. Such a turn
   * is still tracked; only the feedback rule is left out.
   */
  private turnEnded(report: TurnReport): void {
    this.visit.replied()
    this.tracking.turnEnded(report)
    if (!this.isOver) void this.feedbackRule.turnEnded(report)
  }
}
