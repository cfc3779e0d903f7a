/*
 * Maps the catalog's search routes to their components; results and filters each serve two routes,
 * which is why SearchResultsScreen looks at its route's name.
 */
import type { FeatureScreens } from '@/navigation/FeatureScreens'

import { SearchFiltersScreen } from './SearchFiltersScreen'
import { SearchInputScreen } from './SearchInputScreen'
import { SearchResultsScreen } from './SearchResultsScreen'

export const searchScreens = {
  catalog: {
    searchResults: { component: SearchResultsScreen },
    searchResultsForBuildOrDecorate: { component: SearchResultsScreen },
    fullScreenSearchInput: { component: SearchInputScreen },
    searchFilters: { component: SearchFiltersScreen },
    searchFiltersForBuildOrDecorate: { component: SearchFiltersScreen },
  },
} satisfies FeatureScreens
