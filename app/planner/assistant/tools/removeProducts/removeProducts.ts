/*
 * Defines the tool that removes furniture from the plan. The handler selects the category, opens
 * the card, waits for the answer, brings the plan to the confirmed ids and then runs the command.
 * A step that doesn't succeed ends the run with its reason.
 */
import { z } from 'zod'

import { translate } from '@/i18n/translate'

import { defineTool } from '../defineTool'
import { labelsOf } from '../labelsOf'
import { runPlannerEdit } from '../runPlannerEdit'
import { RemoveProductsToolView } from './RemoveProductsToolView'
import { withCategorySelected } from '../selection/resolveAndSelectCategory'

const name = 'remove_products'

/** Takes furniture out of the plan once the user has confirmed each piece. */
export const removeProducts = defineTool({
  name,
  View: RemoveProductsToolView,
  labels: () => labelsOf(name),
  create: context => ({
    name,
    description: translate('plannerAssistant.tools.remove_products.description'),
    parameters: z.object({
      categoryToRemove: z
        .string()
        .describe(translate('plannerAssistant.tools.remove_products.params.categoryToRemove')),
      scope: z.enum(['one', 'all']).describe(translate('plannerAssistant.tools.remove_products.params.scope')),
    }),
    handler: (callId, { categoryToRemove, scope }) =>
      withCategorySelected(context, categoryToRemove, scope, async selection => {
        // The card gets the selection object itself, so the user's toggles change the very object
        // that is applied below.
        const confirmed = await context.beginInteraction(callId, selection).settled
        if (confirmed.cancelled) return { ok: false, reason: confirmed.reason }
        const { selectedUuids } = confirmed
        // The command below is passed no ids, so the plan's selection has to match the confirmed
        // pieces first.
        const refusal = await selection.apply(selectedUuids)
        if (refusal) return refusal
        const removed = await runPlannerEdit(context, 'removeProducts')
        return removed.ok ? { ok: true, count: removed.count ?? selectedUuids.length } : removed
      }),
  }),
})
