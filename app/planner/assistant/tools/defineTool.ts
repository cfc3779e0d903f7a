import type { ReactNode } from 'react'
import type { z } from 'zod'

import type { SearchStore } from '@/models/search/SearchStore'
import type { PlannerServices } from '@/plannerHost/PlannerServices'

import type { ToolOutput } from './ToolOutput'
import type { Interaction, InteractionHandle, InteractionResult } from '../session/Interaction'

/** What a tool can use. It is a set of functions because the plan and the conversation change while a tool waits. */
export interface ToolContext<Data = unknown, Answer = unknown> extends Pick<
  PlannerServices,
  'runAndWait' | 'addMessageListener' | 'armRoomCreationFlow' | 'disarmRoomCreationFlow'
> {
  isEditable(): boolean
  getSearchStore(): SearchStore
  /** Hides the panel so that the user sees the plan; the conversation goes on. */
  hidePanel(): void
  /** Other calls of the model wait for this one to end. */
  hasQueuedToolCalls(): boolean
  /** The user's last message. */
  currentPrompt(): string | undefined
  /** Asks the user something on the card of this call. */
  beginInteraction(toolCallId: string, data: Data): InteractionHandle<Data, Answer>
}

/** A tool as the model knows it. */
export interface ModelTool<Schema extends z.ZodType = z.ZodType> {
  name: string
  /** Written in the user's language, as are those of the parameters. */
  description: string
  /** The model's arguments are checked against this schema before the tool gets them. */
  parameters: Schema
  /** Runs a call. Expected failures are returned, not thrown, so that the model can explain them. */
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
  /** The arguments as the model wrote them: JSON at best. */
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
  /** Draws the card of a call. Without it, the card shows arguments and output. */
  View?(props: ToolViewProps<Data, Answer>): ReactNode
  labels(): ToolLabels
  create(context: ToolContext<Data, Answer>): ModelTool<Schema>
}

/**
 * Defines a tool. Its types say what the card shows and what the user answers, so that `beginInteraction` knows both.
 */
export const defineTool = <Schema extends z.ZodType, Data, Answer>(tool: ToolDefinition<Schema, Data, Answer>) => tool
