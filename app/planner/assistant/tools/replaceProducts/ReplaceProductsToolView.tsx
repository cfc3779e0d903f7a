/*
 * Draws the card of a replacement, where two questions share one interaction: which pieces, then
 * which product. The gate supplies the first step and says when it is validated; the picker's
 * steps follow only then. Picking a product resolves the interaction with the product and the
 * selected ids together.
 */
import { z } from 'zod'

import { ToolCard } from '../../cards/ToolCard'
import { useToolCardState } from '../../cards/useToolCardState'
import { failureText, successCount } from '../ToolOutput'
import type { ToolViewProps } from '../defineTool'
import { RecapStrip } from '../picker/RecapStrip'
import { collapseToRecap } from '../picker/collapseToRecap'
import type { PickedProduct, PickerData } from '../picker/letUserPick'
import { productPickerSteps } from '../picker/productPickerSteps'
import { readToolArgs } from '../readToolArgs'
import type { CategorySelection } from '../selection/CategorySelection'
import { useSelectionGate } from '../selection/useSelectionGate'
import { trCount } from '../trCount'

interface ReplaceData extends PickerData {
  /**
   * Stays in place when the results arrive, because letUserPick spreads the earlier data into its
   * update.
   */
  selection: CategorySelection
}
/** The user's choice: the product that replaces the confirmed pieces. */
interface Replacement extends PickedProduct {
  selectedUuids: readonly string[]
}
const asked = z.object({ scope: z.enum(['one', 'all']) })

export function ReplaceProductsToolView(props: ToolViewProps<ReplaceData, Replacement>) {
  const { toolCall, toolOutput, interaction, onResolveInteraction } = props
  const { toolName, args } = toolCall
  const state = useToolCardState(props)
  const { validated, selectedUuids, selectedItems, step } = useSelectionGate({
    scope: readToolArgs(asked, args)?.scope,
    selection: interaction?.data.selection,
    verb: 'replace',
    isActive: interaction?.lifecycle === 'active',
  })
  // Built even before the pieces are confirmed. The search doesn't wait for that, so its results
  // may already be there when the picker appears.
  const picker = productPickerSteps({
    interaction,
    toolName,
    // Ids are taken at the moment of the pick, so changes made after going back to the first step
    // count.
    onPick: product => onResolveInteraction({ cancelled: false, ...product, selectedUuids }),
    pickedStep: into => ({ key: 'pick', kind: 'recap', content: <RecapStrip items={selectedItems} into={into} /> }),
  })
  const count = successCount(toolOutput?.text)
  const outcome =
    state === 'failure'
      ? failureText(toolOutput?.text)
      : state === 'success' && count
        ? trCount('plannerAssistant.ui.outcome.replaced', count)
        : undefined
  return (
    <ToolCard
      toolName={toolName}
      state={state}
      steps={collapseToRecap(validated ? [step, ...picker] : [step], state !== 'running')}
      outcome={outcome}
    />
  )
}
