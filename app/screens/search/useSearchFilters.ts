import { CommonActions, type NavigationProp } from '@react-navigation/core'
import { useEffect, useState } from 'react'

import type { SearchItemModel } from '@/models/search/SearchItemModel'
import type { FilterCounts } from '@/models/search/filterCounts'
import { useNeeded } from '@/models/useNeeded'
import type { CatalogRoutes } from '@/navigation/catalogRoutes'

/** Counts the results that each filter would leave, after each choice. Leaving without applying changes nothing. */
export function useSearchFilters(search: SearchItemModel, navigation: NavigationProp<CatalogRoutes>) {
  const { hasFailed, retry } = useNeeded(
    () => search.needCount,
    () => search.countSearchProductsWithFilters(),
  )
  useEffect(() => navigation.addListener('beforeRemove', () => search.restoreFilters()), [navigation, search])

  // The former numbers stay until the new ones come, so that nothing flickers.
  const { currentCounts } = search
  const [last, setLast] = useState<FilterCounts>()
  if (currentCounts && currentCounts !== last) setLast(currentCounts)

  return {
    counts: currentCounts ?? (hasFailed ? undefined : last),
    hasFailed,
    retry,
    apply() {
      const { routes, index } = navigation.getState()
      const below = routes[index - 1]
      if (search.isCatalogSearch && below?.name === 'searchResults') {
        const filters = search.filters.map(({ term, value }) => ({ term, value }))
        navigation.dispatch({ ...CommonActions.setParams({ filters }), source: below.key })
      }
      search.validateChanges()
      navigation.goBack()
    },
  }
}
