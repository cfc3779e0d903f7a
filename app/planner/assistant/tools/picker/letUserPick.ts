import type { SearchItemModel } from '@/models/search/SearchItemModel'
import type { SearchStore } from '@/models/search/SearchStore'
import { Logger } from '@/services/Logger'
import { Analytics } from '@/services/analytics/Analytics'

import type { InteractionHandle, InteractionResult } from '../../session/Interaction'
import { refusal } from '../ToolOutput'
import type { ToolContext } from '../defineTool'

/** What a card shows while the user looks for a product. */
export interface PickerData {
  query: string
  /** Absent until there are results to show. */
  search?: SearchItemModel
}
export interface PickedProduct {
  productId: string
  productName?: string
  productBrand?: string
  productThumbnail?: string
}

const PICKED_READ_DELAY_MS = 1500

/**
 * A search that isn't in the user's history: their filters would narrow it, and it would appear among their searches.
 */
async function beginProductSearch(searchStore: SearchStore, query: string): Promise<SearchItemModel> {
  const search = searchStore.createCatalogSearch({ searchType: 'furniture', searchInput: query }, {})
  await search.fetchSearchProducts()
  return search
}

/** Searches the catalog, shows the results on the card, and waits for the user's choice. */
export async function letUserPick<Data extends PickerData, Answer>(
  toolName: string,
  context: Pick<ToolContext, 'getSearchStore'>,
  card: InteractionHandle<Data, Answer>,
  data: Data,
): Promise<InteractionResult<Answer>> {
  const search = await beginProductSearch(context.getSearchStore(), data.query).catch((error: unknown) => {
    Logger.captureException(`assistant.tool.${toolName}.search`, error)
  })
  if (search?.searchNbHits) card.update({ ...data, search })
  else card.cancel(refusal(search?.searchNbHits === 0 ? 'no_results' : 'search_error').reason)
  const result = await card.settled
  search?.clean()
  return result
}

/** Lets the user see their choice for a moment, then hides the panel, unless further calls wait. */
export async function returnToPlan({ hasQueuedToolCalls, hidePanel }: ToolContext): Promise<void> {
  if (hasQueuedToolCalls()) return
  await new Promise(resolve => setTimeout(resolve, PICKED_READ_DELAY_MS))
  hidePanel()
}

export function trackAdded({ productId, productName, productBrand }: PickedProduct, quantity?: number) {
  Analytics()?.track('add_product_to_project', {
    origin: 'ai-assistant',
    item_id: productId,
    item_name: productName,
    brand: productBrand,
    ...(quantity !== undefined && { quantity }),
  })
}
