import type { ModelErrorCode } from '@/platform/languageModel'

import type { FeedbackEntry } from '../feedback/FeedbackQuestion'
import type { ToolViewProps } from '../tools/defineTool'

/** A row of the conversation. */
export type ConversationRow = { id: string } & (
  | { kind: 'user'; text: string }
  | { kind: 'reasoning'; text: string; streaming: boolean }
  | { kind: 'assistant'; text: string; streaming: boolean; greeting?: true; error?: ModelErrorCode }
  | ToolRow
  | { kind: 'feedback'; feedback: FeedbackEntry }
)
/** A call of a tool; the row has the call's id. */
export interface ToolRow extends Pick<ToolViewProps, 'status' | 'interaction' | 'gate'> {
  id: string
  kind: 'tool'
  toolName: string
  args: string
  output?: string
}
