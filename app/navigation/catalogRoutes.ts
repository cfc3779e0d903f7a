import type { NavigatorScreenParams } from '@react-navigation/core'

import type { CategoryRecord } from '@/models/catalog/catalogRecords'
import type { SearchItemModel } from '@/models/search/SearchItemModel'

import type { MediaPage } from './mediaRoutes'

/** What the planner tells every screen of the catalog that it opens. Elsewhere all of it is absent. */
export type CatalogEntry = {
  plannerMode?: boolean
  productType?: 'furniture' | 'build' | 'decoration' | 'material'
  /** The chosen product takes the place of the selected one. */
  isReplace?: boolean
  /** First type tag of the product that is replaced. */
  closeTag?: number
  showAutoFurnish?: boolean
}
type OverPlanner = Pick<CatalogEntry, 'plannerMode' | 'isReplace'>

export type ProductSheet = OverPlanner & { productID: string; isUserProduct?: boolean }
/** A product or a picture of the feed that is to be added to a collection. */
export type FavoriteToAdd = { origin?: 'feed' | 'productSheet'; plannerMode?: boolean } & (
  { productID: string; mediaID?: undefined } | { mediaID: string; productID?: undefined }
)

type SearchScope = 'all' | 'furniture' | 'build' | 'material' | 'community_content'
export type SearchInput = OverPlanner & {
  searchType?: SearchScope | 'brand'
  /** True unless the screen stands in a tab. */
  fullScreenMode?: boolean
}
export type SearchResults = OverPlanner & {
  searchType: SearchScope
  /** The text that was searched, or the name of a brand; empty while the user looks through a category. */
  value: string
  type?: 'category' | 'brand'
  /** The user looks through a category or brand, and typed nothing. */
  browseCatalog?: boolean
  isAutoComplete?: boolean
  familyName?: string
  familyID?: string
  categoryName?: string
  categoryTags?: string[]
  brandName?: string
  /** Names of type tags that are left out of the results. */
  notIn?: string[]
  filters?: { term: string; value: string }[]
}
/** The search whose filters the screen changes. */
export type SearchFilters = { search: SearchItemModel; plannerMode?: boolean }
export type Categories = OverPlanner & {
  productType?: 'build' | 'decoration' | 'material'
  /** Only families that hold one of these tags; empty or "all" for every family. */
  closedTags?: string[]
  /** On a lower level: exactly these categories. */
  categories?: readonly CategoryRecord[]
  title?: string
  embedded?: boolean
  inTab?: boolean
}
export type BayToPrepare = { productID: string; name: string; imgURL: string }

export type CatalogTabRoutes = {
  searchInput: SearchInput | undefined
  catalogCommunityContent: { plannerMode?: boolean } | undefined
  catalogProducts: undefined
  catalogDecorations: Categories | undefined
  catalogMaterials: Categories | undefined
  catalogBrands: undefined
}

/** The catalog's stack, in its tab and over the planner. */
export type CatalogRoutes = {
  catalogContainer: (CatalogEntry & Partial<NavigatorScreenParams<CatalogTabRoutes>>) | undefined
  plannerCatalog: (CatalogEntry & { tabViewIndex?: number }) | undefined
  catalogSelector: undefined
  innerItemCategoryChooser: Categories
  searchResultsForBuildOrDecorate: SearchResults
  searchResults: SearchResults
  fullScreenSearchInput: SearchInput
  /** Only in the planner's catalogs of building parts and materials. */
  searchInputForBuildOrDecorate: SearchInput
  searchFilters: SearchFilters
  searchFiltersForBuildOrDecorate: SearchFilters
  userProductsList: OverPlanner | undefined
  familyContainer: OverPlanner & { familyId: string; productType?: string }
  brandContainer: OverPlanner & { brandId: string; showAutoFurnish?: boolean }
  collectionDetails: CollectionsRoutes['collectionDetails']
  mediaDetailsForAddition: MediaPage
  prepareBayDimensions: BayToPrepare
  // Inside the planner the catalog has its own navigation, which can't reach the app's screens of these names.
  productInfo: ProductSheet
  addToFavorite: FavoriteToAdd
  furnitureDetection: (OverPlanner & { autoPick?: boolean }) | undefined
  furnitureDetectionImagePicker: { presentResultsOnPick?: boolean } | undefined
  furnituredetectionRating: undefined
}

export type CollectionsRoutes = {
  myCollections: { plannerMode?: boolean; inTab?: boolean } | undefined
  /** A link adds the collection's name to its id, after a hyphen. */
  collectionDetails: OverPlanner & { id: string; actionToPerform?: 'rename' | 'share' | 'delete' }
  createCollection: undefined
  collectionDetailsOptions: { collectionId: string }
}
export type DetectionRoutes = {
  furnitureDetectionExplainer: undefined
  furnitureDetectionResults: Pick<CatalogEntry, 'isReplace'> | undefined
}
