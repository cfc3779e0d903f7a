import type { NavigationProp, RouteProp } from '@react-navigation/core'

import type { CatalogRoutes, CatalogTabRoutes, SearchInput } from '@/navigation/catalogRoutes'

import { FullScreenSearch } from './FullScreenSearch'
import { TabSearch } from './TabSearch'

interface Props {
  route:
    | RouteProp<CatalogTabRoutes, 'searchInput'>
    | RouteProp<CatalogRoutes, 'fullScreenSearchInput' | 'searchInputForBuildOrDecorate'>
  navigation: NavigationProp<CatalogRoutes>
}

/** The start of a search in the catalog: in a tab above the newest products, or on a screen of its own. */
export function SearchInputScreen({ route: { params = {} }, navigation }: Props) {
  const { fullScreenMode = true, ...search }: SearchInput = params
  return fullScreenMode ? (
    <FullScreenSearch {...search} goBack={() => navigation.goBack()} />
  ) : (
    <TabSearch {...search} />
  )
}
