import type { ModelErrorCode, Transcript } from '@/platform/languageModel'

import type { ConversationRow, ToolRow } from './ConversationRow'
import type { Interaction } from './Interaction'
import { promptCount, textOf, toolCallId } from './transcript'
import type { FeedbackEntry } from '../feedback/FeedbackQuestion'
import type { ToolOutput } from '../tools/ToolOutput'

interface Conversation {
  greeting: string
  /** The message that was just sent, until the model's transcript has it. */
  optimistic?: { text: string; priorPromptCount: number }
  isStreaming: boolean
  turnError?: ModelErrorCode
  interactions: readonly Interaction[]
  toolQueue: { queued: readonly string[]; declined: readonly string[] }
  runningCallId: string | null
  /** Results of calls. The transcript lacks those that still ran when their answer ended. */
  outputs: ReadonlyMap<string, ToolOutput>
  feedback?: FeedbackEntry
}

/** Makes the rows of the conversation from the model's transcript and from what only the app knows. */
export function projectMessages(transcript: Transcript, conversation: Conversation): ConversationRow[] {
  const { greeting, optimistic, isStreaming, feedback } = conversation
  const isJustSent = optimistic !== undefined && promptCount(transcript) <= optimistic.priorPromptCount
  const rows: ConversationRow[] = [
    { id: 'greeting', kind: 'assistant', text: greeting, streaming: false, greeting: true },
    ...rowsOf(transcript, isStreaming && !isJustSent, conversation),
  ]
  if (isJustSent) rows.push({ id: 'optimistic-user', kind: 'user', text: optimistic.text })
  return withFeedback(withCards(withProgress(rows, conversation), conversation), feedback)
}

/** `goesOn`: the last answer isn't complete yet. */
function rowsOf(
  transcript: Transcript,
  goesOn: boolean,
  { outputs, runningCallId }: Pick<Conversation, 'outputs' | 'runningCallId'>,
): ConversationRow[] {
  const rows: ConversationRow[] = []
  // Outputs don't name their call: they come in the order of the calls.
  const unanswered: ToolRow[] = []
  /** Calls that an ended answer got no output for: outputs of the next answer don't belong to them. */
  const leaveUnanswered = () => {
    for (const row of unanswered.splice(0)) {
      const output = outputs.get(row.id)
      if (output?.ok) Object.assign(row, { status: 'done', output: JSON.stringify(output) })
      else if (row.id !== runningCallId) row.gate = 'declined'
    }
  }
  transcript.forEach((entry, position) => {
    if (entry.type === 'prompt') leaveUnanswered()
    switch (entry.type) {
      case 'prompt':
      case 'reasoning': {
        const text = textOf(entry.segments)
        const id = entry.id ?? `${entry.type}-${position}`
        if (text && entry.type === 'prompt') rows.push({ id, kind: 'user', text })
        else if (text) rows.push({ id, kind: 'reasoning', text, streaming: false })
        break
      }
      case 'response':
        rows.push({
          id: entry.id ?? `response-${position}`,
          kind: 'assistant',
          text: textOf(entry.segments),
          streaming: false,
        })
        break
      case 'toolCalls':
        entry.calls.forEach(({ toolName, argumentsJson }, index) => {
          const id = toolCallId(entry, position, index)
          const row: ToolRow = { id, kind: 'tool', toolName, args: argumentsJson, status: 'running' }
          unanswered.push(row)
          rows.push(row)
        })
        break
      case 'toolOutput': {
        const row = unanswered.shift()
        if (row) Object.assign(row, { status: 'done', output: textOf(entry.segments) })
        break
      }
    }
  })
  if (!goesOn) leaveUnanswered()
  return rows
}

/** Adds a last row that shows that more comes, or that the answer was empty. */
function withProgress(rows: ConversationRow[], { isStreaming, turnError }: Conversation): ConversationRow[] {
  const last = rows.at(-1)
  const before = rows.slice(0, -1)
  if (turnError)
    return last?.kind === 'assistant'
      ? [...before, { ...last, streaming: false, error: turnError }]
      : [...rows, { id: 'turn-error', kind: 'assistant', text: '', streaming: false, error: turnError }]
  if (!isStreaming) return rows
  if (last?.kind === 'assistant' || last?.kind === 'reasoning') return [...before, { ...last, streaming: true }]
  const isToolAtWork = rows.some(row => row.kind === 'tool' && isAtWork(row))
  return isToolAtWork ? rows : [...rows, { id: 'streaming-placeholder', kind: 'assistant', text: '', streaming: true }]
}

const isAtWork = ({ status, gate }: ToolRow): boolean => status === 'running' && !gate

function withCards(rows: ConversationRow[], conversation: Conversation): ConversationRow[] {
  const { interactions, toolQueue, runningCallId } = conversation
  const calls = new Map(rows.flatMap(row => (row.kind === 'tool' ? [[row.id, row] as const] : [])))

  const cards = new Map<string, Interaction>()
  const orphans: Interaction[] = []
  for (const interaction of interactions) {
    const call = calls.get(interaction.toolCallId)
    const isActive = interaction.lifecycle === 'active'
    if (call && (!isActive || call.status === 'running')) cards.set(call.id, interaction)
    else if (isActive) orphans.push(interaction)
  }
  // The device may give a call another id than the transcript does. Its card must still let the user answer.
  const candidates = [...calls.values()].filter(call => isAtWork(call) && !cards.has(call.id))
  const target =
    candidates.find(({ id }) => id === runningCallId) ?? (candidates.length === 1 ? candidates[0] : undefined)
  if (target && orphans[0]) cards.set(target.id, orphans[0])

  return rows.map(row => {
    if (row.kind !== 'tool') return row
    const interaction = cards.get(row.id)
    const gate =
      row.gate || toolQueue.declined.includes(row.id)
        ? ('declined' as const)
        : row.status === 'running' && toolQueue.queued.includes(row.id)
          ? ('queued' as const)
          : undefined
    return interaction || gate ? { ...row, interaction, gate } : row
  })
}

/** The feedback question follows the exchange after which it was asked, before the user's next message. */
function withFeedback(rows: ConversationRow[], feedback: FeedbackEntry | undefined): ConversationRow[] {
  if (!feedback) return rows
  const messages = rows.filter(({ kind }) => kind === 'user')
  const next = messages[feedback.anchorPromptCount]
  const place = next ? rows.indexOf(next) : rows.length
  return [...rows.slice(0, place), { id: `feedback-${feedback.id}`, kind: 'feedback', feedback }, ...rows.slice(place)]
}
