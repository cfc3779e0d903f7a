import type { ReactNode } from 'react'
import type { z } from 'zod'

import type { SearchStore } from '@/models/search/SearchStore'
import type { PlannerServices } from '@/plannerHost/PlannerServices'

import type { ToolOutput } from './ToolOutput'
import type { Interaction, InteractionHandle, InteractionResult } from '../session/Interaction'

/** What a tool can reach. Everything is read when it is asked: the plan and the user go on while a tool waits. */
export interface ToolContext<Data = unknown, Answer = unknown> extends Pick<
  PlannerServices,
  'runAndWait' | 'addMessageListener' | 'armRoomCreationFlow' | 'disarmRoomCreationFlow'
> {
  isEditable(): boolean
  getSearchStore(): SearchStore
  /** The user sees the plan again; the conversation goes on. */
  hidePanel(): void
  /** Other calls of the model wait for this one to end. */
  hasQueuedToolCalls(): boolean
  /** What the user said last. */
  currentPrompt(): string | undefined
  /** Asks the user something on the card of this call. */
  beginInteraction(toolCallId: string, data: Data): InteractionHandle<Data, Answer>
}

/** A tool as the model knows it. */
export interface ModelTool<Schema extends z.ZodType = z.ZodType> {
  name: string
  /** In the user's language, as are those of the parameters. */
  description: string
  /** What the model says is checked against them before the tool hears of it. */
  parameters: Schema
  /** What can be expected to fail is an answer, too: the model explains it. */
  handler(callId: string, args: z.output<Schema>): Promise<ToolOutput>
}

export interface ToolLabels {
  running: string
  done: string
  failed: string
  cancelled: string
}

/** What the card of a call is drawn from. */
export interface ToolViewProps<Data = unknown, Answer = unknown> {
  /** Arguments are the model's own text, JSON at best. */
  toolCall: { toolName: string; args: string }
  toolOutput?: { text: string }
  status: 'running' | 'done'
  interaction?: Interaction<Data, Answer>
  /** The call waits for another one, or never came to run. */
  gate?: 'queued' | 'declined'
  onResolveInteraction(result: InteractionResult<Answer>): void
}

export interface ToolDefinition<Schema extends z.ZodType = z.ZodType, Data = unknown, Answer = unknown> {
  name: string
  /** The card of its calls. Without one they show what the model asked and was answered. */
  View?(props: ToolViewProps<Data, Answer>): ReactNode
  labels(): ToolLabels
  create(context: ToolContext<Data, Answer>): ModelTool<Schema>
}

/** Its card says what the tool shows there and what the user answers: `beginInteraction` then knows both types. */
export const defineTool = <Schema extends z.ZodType, Data, Answer>(tool: ToolDefinition<Schema, Data, Answer>) => tool
