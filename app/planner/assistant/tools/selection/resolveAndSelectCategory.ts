import { Logger } from '@/services/Logger'

import { NO_SELECTION, NOT_EDITABLE, refusal, type ToolOutput } from '../ToolOutput'
import type { ToolContext } from '../defineTool'
import { runPlannerEdit } from '../runPlannerEdit'
import { CategorySelection } from './CategorySelection'

/** "The table" means one piece, "the chairs" all of them. */
export type Scope = 'one' | 'all'

/** Selects the furniture in the plan that the user's words mean. */
export async function resolveAndSelectCategory(
  context: ToolContext,
  words: string,
  scope: Scope,
): Promise<CategorySelection | Extract<ToolOutput, { ok: false }>> {
  if (!context.isEditable()) return NOT_EDITABLE
  if (!words.trim()) return refusal('no_query')
  let category
  try {
    category = await context.getSearchStore().resolveCategory(words.trim(), 1)
  } catch (error) {
    Logger.captureException('assistant.tool.resolveAndSelectCategory', error)
    return refusal('resolve_error')
  }
  if (!category) return refusal('unknown_category')

  const typeTagIDs = category.ids.map(Number)
  const selected = await runPlannerEdit(context, 'selectProducts', typeTagIDs)
  if (!selected.ok) return selected
  if (!selected.roster.length) return NO_SELECTION
  const selection = new CategorySelection(context, typeTagIDs, category.name, selected.roster)
  return (scope === 'one' && (await selection.keepFirst())) || selection
}

/** Runs the work of a tool on that furniture, whatever the user taps on the plan meanwhile. */
export async function withCategorySelected(
  context: ToolContext,
  words: string,
  scope: Scope,
  work: (selection: CategorySelection) => Promise<ToolOutput>,
): Promise<ToolOutput> {
  const selection = await resolveAndSelectCategory(context, words, scope)
  if (!(selection instanceof CategorySelection)) return selection
  const end = context.addMessageListener('selection', selection.hear)
  try {
    return await work(selection)
  } finally {
    end()
  }
}
