import type { InitialState } from '@react-navigation/core'

import { translate, translateName } from '@/i18n/translate'
import type { FamilyModel } from '@/models/catalog/FamilyModel'
import type { CategoryInfo, DecoCategoryInfo } from '@/models/catalog/families'
import type { CatalogEntry, Categories, SearchResults } from '@/navigation/catalogRoutes'

type Route = InitialState['routes'][number]

/** Short-lived screens, which don't open again with the catalog. */
const OF_THE_MOMENT = new Set([
  'fullScreenSearchInput',
  'prepareBayDimensions',
  'searchFilters',
  // These change the filters of a search that no longer exists.
  'searchFiltersForBuildOrDecorate',
  'productInfo',
  'catalogSelector',
  'addToFavorite',
  'furnitureDetectionImagePicker',
  'furnituredetectionRating',
])

/** Tabs of the planner's catalog while nothing is replaced. */
const Tab = { Search: 0, Content: 1, Products: 2, Decorations: 3, Brands: 4, Collections: 5 } as const

/** The catalog at the category in which a replacement for a thing is found, with its first page below. */
export function stateAtCategory(entry: CatalogEntry, { familyId, categoryIndex = -1, categoryName }: CategoryInfo) {
  if (!familyId || categoryIndex < 0 || !categoryName) return undefined
  const results: SearchResults = {
    value: '',
    categoryTags: [String(entry.closeTag)],
    categoryName: translateName('catalog.category', categoryName),
    isReplace: true,
    searchType: 'furniture',
    plannerMode: true,
    browseCatalog: true,
  }
  return {
    routes: [
      { name: 'plannerCatalog', params: { ...entry, tabViewIndex: Tab.Products } },
      { name: 'searchResults', params: results },
    ],
  } satisfies InitialState
}

/** The same for decoration, whose categories can have a further level: Back leads up through them. */
export function stateAtDecoration(
  entry: Categories,
  families: readonly Pick<FamilyModel, 'categories'>[],
  { familyIndex, categoryIndex = -1, subCategoryIndex, categoryName = '' }: DecoCategoryInfo,
) {
  if (familyIndex === undefined) return undefined
  const category = families[familyIndex].categories[categoryIndex]
  const categoryTags = entry.closedTags?.map(String)
  const top: Categories = { ...entry, title: translate('planner.replaceBay'), productType: 'decoration' }
  const below: Categories = {
    ...top,
    categories: category.snapshot.categories,
    title: translateName('catalog.category', category.name),
    embedded: true,
  }
  const results: SearchResults = {
    ...entry,
    searchType: 'furniture',
    value: '',
    categoryName: translateName('catalog.category', categoryName),
    categoryTags,
    browseCatalog: true,
  }
  return {
    routes: [
      { name: 'innerItemCategoryChooser', params: top },
      ...(subCategoryIndex === undefined ? [] : [{ name: 'innerItemCategoryChooser', params: below }]),
      { name: 'searchResultsForBuildOrDecorate', params: results },
    ],
  } satisfies InitialState
}

/** The screens that were open when the catalog was left, if it was opened for the same purpose. */
export function restoredState(
  { productType, showAutoFurnish, isReplace = false }: CatalogEntry,
  saved: InitialState | undefined,
): InitialState | undefined {
  const first = saved?.routes[0]?.params as CatalogEntry | undefined
  if (!saved || first?.productType !== productType) return undefined
  const kept = saved.routes.filter(({ name }) => !OF_THE_MOMENT.has(name))
  const last = kept.at(-1)
  if (!last) return undefined
  return {
    routes: kept.map(({ name, params, state }): Route => ({
      name,
      // Results of a search by picture lie in a stack of their own.
      state: state && {
        routes: state.routes.map(inner => ({ ...inner, params: { ...inner.params, isReplace } })),
      },
      params: {
        ...params,
        showAutoFurnish,
        isReplace,
        ...(name === 'plannerCatalog' && { tabViewIndex: tabOf(last) }),
      },
    })),
  }
}

/** The tab to which a screen belongs. */
function tabOf({ name, params }: Route): number {
  if (name === 'searchResultsForBuildOrDecorate') return Tab.Decorations
  if (name === 'brandContainer') return Tab.Brands
  if (name === 'collectionDetails') return Tab.Collections
  if (name !== 'searchResults') return Tab.Search
  const { searchType, browseCatalog, type } = params as SearchResults
  if (searchType === 'furniture') return browseCatalog ? Tab.Products : Tab.Search
  if (type === 'brand') return Tab.Brands
  return searchType === 'community_content' ? Tab.Content : Tab.Search
}
