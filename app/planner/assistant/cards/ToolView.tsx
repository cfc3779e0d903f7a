import { ToolCard } from './ToolCard'
import { useToolRegistry } from './toolRegistry'
import { useToolCardState } from './useToolCardState'
import type { ToolViewProps } from '../tools/defineTool'

/** A call in the conversation. While it waits for others, or if it never ran, a plain card shows. */
export function ToolView(props: ToolViewProps) {
  const { toolCall, gate } = props
  const View = useToolRegistry().views[toolCall.toolName] ?? DefaultToolView
  if (gate) return <ToolCard toolName={toolCall.toolName} state={gate === 'queued' ? 'queued' : 'cancelled'} />
  return <View {...props} />
}

export function DefaultToolView(props: ToolViewProps) {
  const { toolCall, toolOutput } = props
  return (
    <ToolCard
      toolName={toolCall.toolName}
      state={useToolCardState(props)}
      rawDetail={{ args: toolCall.args, output: toolOutput?.text }}
    />
  )
}
