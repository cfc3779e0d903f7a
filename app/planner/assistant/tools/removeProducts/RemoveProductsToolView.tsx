/*
 * Draws the card on which the user checks the pieces to be removed and answers yes or no. The
 * arguments of the call give the scope for the first title; the interaction then brings the
 * selection, from which useSelectionGate builds the step with the question. The answer goes
 * through onResolveInteraction to the handler that waits for it. After a success a recap of the
 * removed pieces is added, and a card that no longer runs collapses to it.
 */
import { StyleSheet, View } from 'react-native'
import { z } from 'zod'

import { NimoButton } from '@/components'
import { translate } from '@/i18n/translate'
import { Style, useThemedColors } from '@/theme'

import { ToolCard } from '../../cards/ToolCard'
import type { ToolCardStep } from '../../cards/ToolCardStepView'
import { useToolCardState } from '../../cards/useToolCardState'
import { failureText, successCount, USER_CANCELLED } from '../ToolOutput'
import type { ToolViewProps } from '../defineTool'
import { RecapStrip } from '../picker/RecapStrip'
import { collapseToRecap } from '../picker/collapseToRecap'
import { readToolArgs } from '../readToolArgs'
import type { CategorySelection } from '../selection/CategorySelection'
import { useSelectionGate } from '../selection/useSelectionGate'
import { trCount } from '../trCount'

/**
 * The category in the arguments is ignored, not rejected, as zod drops unknown keys from a plain
 * object.
 */
const asked = z.object({ scope: z.enum(['one', 'all']) })

export function RemoveProductsToolView(props: ToolViewProps<CategorySelection, { selectedUuids: readonly string[] }>) {
  const { toolCall, toolOutput, interaction, onResolveInteraction } = props
  const colors = useThemedColors()
  const state = useToolCardState(props)
  const selection = interaction?.data
  const { selectedItems, step } = useSelectionGate({
    scope: readToolArgs(asked, toolCall.args)?.scope,
    selection,
    verb: 'remove',
    isActive: interaction?.lifecycle === 'active',
    // Since this is passed, the gate has no confirm button of its own: yes accepts the selection
    // and the removal at once. With no piece selected yes is disabled, while no still works.
    merged: selectedUuids => ({
      prompt: trCount('plannerAssistant.ui.removeConfirm', selectedUuids.length),
      action: (
        <View style={styles.answers}>
          <NimoButton
            flex
            variant="outlined"
            title={translate('plannerAssistant.ui.confirm.no')}
            colors={colors}
            onPress={() => onResolveInteraction({ cancelled: true, reason: USER_CANCELLED.reason })}
          />
          <NimoButton
            flex
            color="danger"
            title={translate('plannerAssistant.ui.confirm.yes')}
            disabled={!selectedUuids.length}
            colors={colors}
            onPress={() => onResolveInteraction({ cancelled: false, selectedUuids })}
          />
        </View>
      ),
    }),
  })
  const steps: ToolCardStep[] = [step]
  // The pictures come from the roster, which was read before the removal, so they can still be
  // shown when the pieces are gone. Without a selection there is no recap, and collapseToRecap
  // then leaves the selection step in place.
  if (state === 'success' && selectedItems.length)
    steps.push({ key: 'removed', kind: 'recap', content: <RecapStrip items={selectedItems} removed /> })
  return (
    <ToolCard
      toolName={toolCall.toolName}
      state={state}
      steps={collapseToRecap(steps, state !== 'running')}
      outcome={outcome()}
    />
  )

  function outcome(): string | undefined {
    const count = successCount(toolOutput?.text)
    if (state === 'failure') return failureText(toolOutput?.text)
    // A count of 0 gives no text, just like a missing one.
    if (state !== 'success' || !count) return undefined
    const removed = trCount('plannerAssistant.ui.outcome.removed', count)
    return selection ? `${removed} (${selection.category})` : removed
  }
}

const styles = StyleSheet.create({
  answers: { flexDirection: 'row', gap: Style.spacing.small.x4, paddingTop: Style.spacing.small.x2 },
})
