import type { InitialState } from '@react-navigation/core'

import { translate, translateName } from '@/i18n/translate'
import type { FamilyModel } from '@/models/catalog/FamilyModel'
import type { CategoryInfo, DecoCategoryInfo } from '@/models/catalog/families'
import type { CatalogEntry, Categories, SearchResults } from '@/navigation/catalogRoutes'

type Route = InitialState['routes'][number]

/** Screens that serve one moment: nobody wants to find them open the next time. */
const OF_THE_MOMENT = new Set([
  'fullScreenSearchInput',
  'prepareBayDimensions',
  'searchFilters',
  // These change the filters of a search that was let go.
  'searchFiltersForBuildOrDecorate',
  'productInfo',
  'catalogSelector',
  'addToFavorite',
  'furnitureDetectionImagePicker',
  'furnituredetectionRating',
])

/** Tabs of the planner's catalog while nothing is replaced. */
const Tab = { Search: 0, Content: 1, Products: 2, Decorations: 3, Brands: 4, Collections: 5 } as const

/** Where what replaces a thing of this type is found; the catalog's own first page lies below. */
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

/** The same for decoration, whose shelves can lie one level further down: back leads up through them. */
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

/** What was open when the catalog was left, for the purpose that it is opened for now. */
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
      // A search by picture has its results in a stack of its own.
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

/** The tab from which somebody gets to a screen. */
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
