/*
 * Draws the card of a call that inserts products. A pick in one of the steps resolves the
 * interaction and so hands the product to the tool; the tool's output text later supplies the
 * reason of a failure or the number of copies.
 */
import { ToolCard } from '../../cards/ToolCard'
import { useToolCardState } from '../../cards/useToolCardState'
import { failureText, successCount } from '../ToolOutput'
import type { ToolViewProps } from '../defineTool'
import { collapseToRecap } from '../picker/collapseToRecap'
import type { PickedProduct, PickerData } from '../picker/letUserPick'
import { productPickerSteps } from '../picker/productPickerSteps'
import { trCount } from '../trCount'

export function InsertProductsToolView(props: ToolViewProps<PickerData, PickedProduct>) {
  const { toolCall, toolOutput, interaction, onResolveInteraction } = props
  const { toolName } = toolCall
  const state = useToolCardState(props)
  const steps = productPickerSteps({
    interaction,
    toolName,
    onPick: product => onResolveInteraction({ cancelled: false, ...product }),
  })
  // An output without a count is taken as 0 and so shows no number.
  const count = successCount(toolOutput?.text) ?? 0
  // The number is shown from two copies on; a single one gets no outcome text.
  const outcome =
    state === 'failure'
      ? failureText(toolOutput?.text)
      : state === 'success' && count > 1
        ? trCount('plannerAssistant.ui.outcome.inserted', count)
        : undefined
  return (
    <ToolCard toolName={toolName} state={state} steps={collapseToRecap(steps, state !== 'running')} outcome={outcome} />
  )
}
