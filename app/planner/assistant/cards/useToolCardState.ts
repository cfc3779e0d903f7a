import { useToolRegistry } from './toolRegistry'
import type { ToolViewProps } from '../tools/defineTool'

export type ToolCardState = 'queued' | 'running' | 'success' | 'failure' | 'cancelled'

/** The state of a call. A card that was refused shows it at once, while its tool is still ending. */
export function useToolCardState({
  status,
  toolOutput,
  interaction,
}: Pick<ToolViewProps, 'status' | 'toolOutput' | 'interaction'>): ToolCardState {
  const { readOk } = useToolRegistry()
  if (interaction?.result?.cancelled) return 'cancelled'
  if (status !== 'done') return 'running'
  return toolOutput && readOk && !readOk(toolOutput.text) ? 'failure' : 'success'
}
