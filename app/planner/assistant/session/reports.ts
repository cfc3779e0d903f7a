import type { ModelErrorCode } from '@/platform/languageModel'
import type { PlannerAssistantTurnOutcomeValues } from '@/services/analytics/analyticsEvents'

import type { ToolOutput } from '../tools/ToolOutput'

/** How a message was answered. */
export interface TurnReport {
  outcome: (typeof PlannerAssistantTurnOutcomeValues)[keyof typeof PlannerAssistantTurnOutcomeValues]
  errorCode: ModelErrorCode | null
  tokensUsed: number
  toolCallsInTurn: number
  /** The model has used its tools. */
  reachedTool: boolean
  durationMs: number
}

/** How a call of the model ended. */
export interface SettleReport {
  toolName: string
  callId: string
  args: unknown
  output: ToolOutput
  /** The tool never ran. */
  queueDeclined: boolean
}
