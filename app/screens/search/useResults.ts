import { useCatalogStore } from '@/models/catalog/CatalogStore'
import { gPlannerCatalogRestoreScrollIndex } from '@/models/catalog/plannerCatalogRestore'
import type { SearchItemModel } from '@/models/search/SearchItemModel'
import { useNeeded } from '@/models/useNeeded'
import { useSendEvent } from '@/models/useSendEvent'
import type { SearchResults } from '@/navigation/catalogRoutes'
import { useOnReturn } from '@/navigation/useOnReturn'
import { AnalyticsEventNames, SearchTypeValues as Method } from '@/services/analytics/analyticsEvents'

/** How many products are loaded before the one that was in view when the user left for the plan. */
const BEFORE_LEFT = 10
const AROUND_LEFT = 20

/** Loads the results of a search from the first page or, over the planner, from where the user left them. */
export function useResults(search: SearchItemModel, params: SearchResults, scrollKey: string) {
  const catalog = useCatalogStore()
  const sendEvent = useSendEvent(false)
  // The user may have changed or deleted a product of their own.
  useOnReturn(() => search.isCommunityContentSearch && void search.actualize())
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

/** The key for the scroll position of a search. It depends on filters and region, as these make another list. */
export const scrollKeyOf = (key: string, { distributionID, resultFiltersDesc }: SearchItemModel): string =>
  JSON.stringify([key, distributionID, resultFiltersDesc])

/** Data about a search for the statistics. */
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
