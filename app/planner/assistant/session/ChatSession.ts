import { makeAutoObservable, observable, runInAction } from 'mobx'

import type { LanguageModel, ModelErrorCode, ModelKind, ModelSession, Transcript } from '@/platform/languageModel'
import {
  PlannerAssistantStopIntentValues as StopIntent,
  PlannerAssistantTurnOutcomeValues as Outcome,
} from '@/services/analytics/analyticsEvents'

import type { ConversationRow } from './ConversationRow'
import type { InteractionResult } from './Interaction'
import { InteractionHost } from './InteractionHost'
import { QUEUE_DECLINED, ToolQueue } from './ToolQueue'
import { deviceTool } from './deviceTool'
import { projectMessages } from './projectMessages'
import type { SettleReport, TurnReport } from './reports'
import { generatedTextCount, promptCount, toolCallCount, toolCallOrder } from './transcript'
import { FeedbackQuestion } from '../feedback/FeedbackQuestion'
import type { FeedbackSubmission } from '../feedback/feedbackDraft'
import { type ToolOutput, USER_CANCELLED } from '../tools/ToolOutput'
import type { ModelTool, ToolContext } from '../tools/defineTool'

/** What a conversation offers to its tools. */
export type ChatContext = Pick<ToolContext, 'beginInteraction' | 'hasQueuedToolCalls' | 'currentPrompt'>

export interface ChatOptions {
  model: LanguageModel
  kind: ModelKind
  instructions: string
  greetingText: string
  buildTools: (chat: ChatContext) => ModelTool[]
  onTurnEnd: (report: TurnReport) => void
  onToolCallSettled: (report: SettleReport) => void
  onFeedbackSubmitted: (submission: FeedbackSubmission) => void
  onFeedbackDismissed: (feedbackId: string) => void
}

/** One message and its answer. Calls of the model belong to the turn in which they came. */
class Turn {
  readonly startedAt = Date.now()
  isAborted = false
  reachedTool = false
  /** How many texts the model had written when its cards were refused. */
  textsAtDecline: number | undefined
  constructor(readonly callsBefore: number) {}
}

/** The conversation with the device's language model: what was said, what is being said, and the cards in between. */
export class ChatSession {
  transcript: Transcript = []
  isStreaming = false
  /** Tokens of the whole conversation, as last reported by the model. */
  usedTokens = 0
  turnError: ModelErrorCode | undefined = undefined
  optimistic: { text: string; priorPromptCount: number } | undefined = undefined
  greetingRevealed = false
  starterChipsDismissed = false
  draft = ''
  /** The cards were refused already: the next Stop ends the turn. */
  declineUsed = false
  readonly feedback: FeedbackQuestion

  private session: ModelSession | undefined
  private turn: Turn | undefined
  private readonly turnOfCall = new Map<string, Turn | undefined>()
  private prompt: string | undefined
  /** Outputs of this conversation's calls, by their ids. */
  private outputs = observable.map<string, ToolOutput>({}, { deep: false })
  private readonly queue = new ToolQueue(() => toolCallOrder(this.transcript))
  private readonly host = new InteractionHost(callId => this.turnOfCall.get(callId)?.isAborted === true)

  constructor(private readonly options: ChatOptions) {
    this.feedback = new FeedbackQuestion(options)
    makeAutoObservable<this, 'options' | 'session' | 'turn' | 'turnOfCall' | 'prompt' | 'outputs' | 'queue' | 'host'>(
      this,
      {
        options: false,
        session: false,
        turn: false,
        turnOfCall: false,
        prompt: false,
        outputs: observable.ref,
        queue: false,
        host: false,
        transcript: observable.ref,
        optimistic: observable.ref,
        feedback: false,
      },
      { autoBind: true },
    )
  }

  get messages(): ConversationRow[] {
    const { transcript, queue, host, options, optimistic, isStreaming, turnError, outputs, feedback } = this
    return projectMessages(transcript, {
      greeting: options.greetingText,
      optimistic,
      isStreaming,
      turnError,
      interactions: host.interactions,
      toolQueue: queue,
      runningCallId: queue.runningCallId,
      outputs,
      feedback: feedback.entry,
    })
  }
  /** What the next Stop does: refuse the card that waits for the user, or end the answer. */
  get stopIntent(): (typeof StopIntent)[keyof typeof StopIntent] {
    return this.host.isWaiting && !this.declineUsed ? StopIntent.Decline : StopIntent.Abort
  }
  get canReset(): boolean {
    return promptCount(this.transcript) > 0
  }

  setDraft(text: string): void {
    this.draft = text
  }
  markGreetingRevealed(): void {
    this.greetingRevealed = true
  }

  resolveInteraction(id: string, result: InteractionResult<unknown>): void {
    this.host.resolveInteraction(id, result)
  }

  showFeedback(id: string): void {
    this.feedback.show(id, promptCount(this.transcript))
  }

  /** Loads the model ahead of the first message. */
  prewarm(): void {
    this.open()
  }

  send(message: string): void {
    const text = message.trim()
    if (!text || this.isStreaming) return
    const session = this.open()
    if (!session) return
    this.prompt = text
    this.draft = ''
    this.declineUsed = false
    this.optimistic = { text, priorPromptCount: promptCount(this.transcript) }
    this.turnError = undefined
    this.isStreaming = true
    this.starterChipsDismissed = true
    this.turn = new Turn(toolCallCount(this.transcript))
    void this.runTurn(session, text, this.turn)
  }

  /**
   * Refuses the cards that wait for the user, and the model is told so. If there are none, or when called again, it
   * ends the answer.
   */
  stop(): void {
    const { turn } = this
    if (!turn) return
    if (this.stopIntent === StopIntent.Decline && this.host.declinePending()) {
      this.queue.cancelWaiting()
      turn.textsAtDecline = generatedTextCount(this.transcript)
      this.declineUsed = true
      return
    }
    this.abort(turn)
  }

  newConversation(): void {
    if (this.isStreaming) return
    this.session = undefined
    this.host.reset()
    this.queue.reset()
    this.outputs = observable.map({}, { deep: false })
    this.transcript = []
    this.turnError = undefined
    this.optimistic = undefined
    this.usedTokens = 0
    this.greetingRevealed = false
    this.starterChipsDismissed = false
    this.draft = ''
    this.declineUsed = false
    this.feedback.forget()
    this.open()
  }

  /** Called when the planner closes: nobody can answer a card any more. */
  end(): void {
    if (this.turn) this.abort(this.turn)
  }

  // ---- The model's side ----

  private open(): ModelSession | undefined {
    if (this.session) return this.session
    const { model, kind, instructions, buildTools } = this.options
    const tools = buildTools({
      beginInteraction: this.host.beginInteraction,
      hasQueuedToolCalls: () => this.queue.hasWaiting,
      currentPrompt: () => this.prompt,
    })
    this.session = model.open({ kind, instructions, tools: tools.map(this.inTurn) })
    this.session?.prewarm()
    return this.session
  }

  private inTurn(tool: ModelTool) {
    return deviceTool(tool, async (callId, args) => {
      const { turn, outputs } = this
      this.turnOfCall.set(callId, turn)
      // The device may still hand over a call of an answer that the user has stopped.
      const answer = turn?.isAborted ? QUEUE_DECLINED : await this.queue.run(callId, () => tool.handler(callId, args))
      const queueDeclined = answer === QUEUE_DECLINED
      const output = queueDeclined ? USER_CANCELLED : answer
      runInAction(() => outputs.set(callId, output))
      this.options.onToolCallSettled({ toolName: tool.name, callId, args, output, queueDeclined })
      return output
    })
  }

  private async runTurn(session: ModelSession, prompt: string, turn: Turn): Promise<void> {
    let tokensUsed = 0
    let errorCode: ModelErrorCode | null = null
    let isCancelled = false
    const count = (usage: { totalTokenCount: number } | undefined) =>
      runInAction(() => {
        if (usage) this.usedTokens = tokensUsed = usage.totalTokenCount
      })
    try {
      const { usage } = await session.streamResponse(prompt, transcript => this.follow(transcript, turn), {
        sampling: { type: 'greedy' },
        toolCallingMode: 'allowed',
        onUsage: count,
      })
      count(usage)
    } catch (error) {
      const code = this.options.model.errorCodeOf(error)
      isCancelled = code === 'cancelled' || turn.isAborted
      if (!isCancelled) errorCode = code
    }
    runInAction(() => {
      if (errorCode) this.turnError = errorCode
      // The answer was stopped before it did anything: the user gets their message back, to change it.
      if (isCancelled && !turn.reachedTool) this.draft = prompt
      this.isStreaming = false
      this.optimistic = undefined
      this.declineUsed = false
      this.turn = undefined
    })
    const transcript = await session.getTranscript().catch(() => this.transcript)
    // The user may have begun another conversation meanwhile, or sent the next message.
    if (this.session === session && !this.isStreaming) runInAction(() => (this.transcript = transcript))
    this.options.onTurnEnd({
      outcome: turn.isAborted || isCancelled ? Outcome.Cancelled : errorCode ? Outcome.Error : Outcome.Success,
      errorCode,
      tokensUsed,
      toolCallsInTurn: Math.max(0, toolCallCount(transcript) - turn.callsBefore),
      reachedTool: turn.reachedTool,
      durationMs: Math.max(0, Date.now() - turn.startedAt),
    })
  }

  private follow(transcript: Transcript, turn: Turn): void {
    if (toolCallCount(transcript) > turn.callsBefore) turn.reachedTool = true
    // The model went on after a refusal: the next Stop refuses only the next card again.
    if (turn.textsAtDecline !== undefined && generatedTextCount(transcript) > turn.textsAtDecline) {
      turn.textsAtDecline = undefined
      this.declineUsed = false
    }
    this.transcript = transcript
  }

  private abort(turn: Turn): void {
    turn.isAborted = true
    this.host.cancelPending()
    this.queue.cancelWaiting()
    this.session?.cancel()
  }
}
