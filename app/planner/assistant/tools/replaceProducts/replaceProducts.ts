/*
 * Defines the tool that swaps furniture for a catalog product. The handler selects the category,
 * opens the card, lets the user confirm pieces and pick a product, applies that selection and then
 * replaces. A cancelled pick or a refusal ends the run before the plan's items are replaced.
 */
import { z } from 'zod'

import { translate } from '@/i18n/translate'

import { defineTool } from '../defineTool'
import { labelsOf } from '../labelsOf'
import { ReplaceProductsToolView } from './ReplaceProductsToolView'
import { letUserPick, returnToPlan, trackAdded } from '../picker/letUserPick'
import { runPlannerEdit } from '../runPlannerEdit'
import { withCategorySelected } from '../selection/resolveAndSelectCategory'

const name = 'replace_products'

/** Puts a product that the user picks from the catalog in the place of what stands in the plan. */
export const replaceProducts = defineTool({
  name,
  View: ReplaceProductsToolView,
  labels: () => labelsOf(name),
  create: context => ({
    name,
    description: translate('plannerAssistant.tools.replace_products.description'),
    parameters: z.object({
      query: z.string().optional().describe(translate('plannerAssistant.tools.replace_products.params.query')),
      categoryToReplace: z
        .string()
        .describe(translate('plannerAssistant.tools.replace_products.params.categoryToReplace')),
      scope: z.enum(['one', 'all']).describe(translate('plannerAssistant.tools.replace_products.params.scope')),
    }),
    handler: (callId, { query, categoryToReplace, scope }) =>
      withCategorySelected(context, categoryToReplace, scope, async selection => {
        // A blank query falls back to the category, which is why this is || and not ??: with the
        // query "  " and the category " chair " the search is for "chair".
        const data = { query: query?.trim() || categoryToReplace.trim(), selection }
        const picked = await letUserPick(name, context, context.beginInteraction(callId, data), data)
        if (picked.cancelled) return { ok: false, reason: picked.reason }
        const refusal = await selection.apply(picked.selectedUuids)
        if (refusal) return refusal

        const { productId, productName } = picked
        // Started without await so that the edit runs during the pause in returnToPlan. A command
        // that throws is turned into an answer by runPlannerEdit, so it can't surface as an
        // unhandled rejection meanwhile.
        const replacing = runPlannerEdit(context, 'replaceItems', productId)
        await returnToPlan(context)
        const replaced = await replacing
        if (!replaced.ok) return replaced
        // Tracked only once the planner has accepted the change, so failed replacements aren't
        // counted as added.
        trackAdded(picked)
        return { ok: true, productId, productName, count: replaced.count }
      }),
  }),
})
