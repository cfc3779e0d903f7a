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

/** Where a search of the catalog begins: in a tab above the newest products, or with the whole screen for itself. */
export function SearchInputScreen({ route: { params = {} }, navigation }: Props) {
  const { fullScreenMode = true, ...search }: SearchInput = params
  return fullScreenMode ? (
    <FullScreenSearch {...search} goBack={() => navigation.goBack()} />
  ) : (
    <TabSearch {...search} />
  )
}
