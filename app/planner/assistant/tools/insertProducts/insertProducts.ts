/*
 * Defines the tool that inserts 1 to 10 copies of one catalog product. A call stops early if the
 * plan can't be edited; otherwise it opens a card with the query and waits for the user to pick or
 * cancel. The picked product is then inserted through the planner, and the model gets back its id,
 * name and count.
 */
import { z } from 'zod'

import { translate } from '@/i18n/translate'

import { NOT_EDITABLE } from '../ToolOutput'
import { defineTool } from '../defineTool'
import { labelsOf } from '../labelsOf'
import { letUserPick, returnToPlan, trackAdded } from '../picker/letUserPick'
import { runPlannerEdit } from '../runPlannerEdit'
import { InsertProductsToolView } from './InsertProductsToolView'

const name = 'insert_products'

/** Adds copies of a product that the user picks from the catalog. */
export const insertProducts = defineTool({
  name,
  View: InsertProductsToolView,
  labels: () => labelsOf(name),
  create: context => ({
    name,
    description: translate('plannerAssistant.tools.insert_products.description'),
    parameters: z.object({
      query: z.string().describe(translate('plannerAssistant.tools.insert_products.params.query')),
      quantity: z
        .int()
        .min(1)
        .max(10)
        .optional()
        .describe(translate('plannerAssistant.tools.insert_products.params.quantity')),
    }),
    async handler(callId, { query, quantity = 1 }) {
      if (!context.isEditable()) return NOT_EDITABLE
      const card = context.beginInteraction(callId, { query })
      const picked = await letUserPick(name, context, card, { query })
      if (picked.cancelled) return { ok: false, reason: picked.reason }

      const { productId, productName } = picked
      // Started but not yet awaited, so the edit is already under way during the return to the
      // plan.
      const inserting = runPlannerEdit(context, 'insertProducts', productId, quantity)
      await returnToPlan(context)
      const inserted = await inserting
      // Leaves before the tracking, so a failed insertion isn't recorded as an added product.
      if (!inserted.ok) return inserted
      trackAdded(picked, quantity)
      // The planner's count has precedence; without one, the requested quantity is reported, which
      // is 1 if the model gave none.
      return { ok: true, productId, productName, count: inserted.count ?? quantity }
    },
  }),
})
