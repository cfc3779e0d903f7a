import { useCatalogStore } from '@/models/catalog/CatalogStore'
import { gPlannerCatalogRestoreScrollIndex } from '@/models/catalog/plannerCatalogRestore'
import type { SearchItemModel } from '@/models/search/SearchItemModel'
import { useNeeded } from '@/models/useNeeded'
import { useSendEvent } from '@/models/useSendEvent'
import type { SearchResults } from '@/navigation/catalogRoutes'
import { AnalyticsEventNames, SearchTypeValues as Method } from '@/services/analytics/analyticsEvents'

/** Around the product that was in view when the plan took over. */
const BEFORE_LEFT = 10
const AROUND_LEFT = 20

/** Loads a search from its first page; over the planner, from where the user left it. */
export function useResults(search: SearchItemModel, params: SearchResults, scrollKey: string) {
  const catalog = useCatalogStore()
  const sendEvent = useSendEvent(false)
  return useNeeded(
    () => search.isPageMissing,
    async () => {
      if (search.searchResults.length) return search.loadMore()
      const left = params.plannerMode ? gPlannerCatalogRestoreScrollIndex[scrollKey] : undefined
      if (left) return search.fetchSearchProducts(Math.max(left - BEFORE_LEFT, 0), AROUND_LEFT)
      await search.fetchSearchProducts()
      if (search.isPageMissing) return
      sendEvent(AnalyticsEventNames.CatalogSearch1, {
        ...searchEvent(params),
        result_count: search.searchNbHits,
        application_distribution_id: catalog.getCatalogDistributionID(),
      })
    },
  )
}

/**
 * Where a search is found again, by the key of its parameters. With other filters, or in another region of the catalog,
 * it is another list.
 */
export const scrollKeyOf = (key: string, { distributionID, resultFiltersDesc }: SearchItemModel): string =>
  JSON.stringify([key, distributionID, resultFiltersDesc])

/** What the statistics want to know of how something was searched. */
function searchEvent(params: SearchResults): object {
  const { searchType, type, value, browseCatalog = false, isAutoComplete = false, categoryName, categoryTags } = params
  const isOfUsers = searchType === 'community_content'
  const isBrand = type === 'brand'
  const suggested = isBrand ? Method.Brand : Method.TextualClosedTags
  return {
    product_resource_type: isOfUsers ? 2 : 1,
    search_method: isOfUsers
      ? Method.All
      : browseCatalog
        ? Method.ClosedTags
        : isAutoComplete
          ? suggested
          : Method.Textual,
    text_query: isBrand ? (categoryName ?? null) : browseCatalog ? null : value,
    brand_name: isBrand ? value : null,
    tag_ids: categoryTags?.map(Number).filter(Number.isFinite) ?? null,
    is_auto_complete: isAutoComplete,
    page: 0,
  }
}
