import type { ModelErrorCode } from '@/platform/languageModel'

import type { FeedbackEntry } from '../feedback/FeedbackQuestion'
import type { ToolViewProps } from '../tools/defineTool'

/** What the conversation shows, one below the other. */
export type ConversationRow = { id: string } & (
  | { kind: 'user'; text: string }
  | { kind: 'reasoning'; text: string; streaming: boolean }
  | { kind: 'assistant'; text: string; streaming: boolean; greeting?: true; error?: ModelErrorCode }
  | ToolRow
  | { kind: 'feedback'; feedback: FeedbackEntry }
)
/** Its id is that of the call. */
export interface ToolRow extends Pick<ToolViewProps, 'status' | 'interaction' | 'gate'> {
  id: string
  kind: 'tool'
  toolName: string
  args: string
  output?: string
}
