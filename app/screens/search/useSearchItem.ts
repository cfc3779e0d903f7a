import { useEffect, useState } from 'react'

import type { SearchItemModel } from '@/models/search/SearchItemModel'
import { useSearchStore } from '@/models/search/SearchStore'
import type { SearchResults } from '@/navigation/catalogRoutes'

/** The search for a screen's parameters. `key` identifies it. */
export function useSearchItem(params: SearchResults): { search?: SearchItemModel; key: string } {
  const store = useSearchStore()
  const { browseCatalog, type, searchType, value, familyName, brandName } = params
  const { categoryName, categoryTags, familyID, notIn, filters } = params
  const browsed = browseCatalog && { categoryName, categoryTags, familyID, notIn, filters }
  const key = JSON.stringify([type, searchType, value, familyName, brandName, browsed])

  const [made, setMade] = useState<{ search: SearchItemModel; key: string }>()
  // Made in an effect: React may draw a component and discard it, and a search made while drawing would never be
  // closed.
  useEffect(() => {
    const search = browsed
      ? store.createCatalogSearch(
          { type, searchType, searchInput: value, searchFamily: familyName, notIn, filters },
          browsed,
        )
      : store.getSearch(searchType, value, familyName, brandName, type)
    setMade({ search, key })
    return () => store.cleanSearch(search)
    // eslint-disable-next-line react-hooks/exhaustive-deps -- the key stands for the parameters
  }, [store, key])
  return { search: made?.key === key ? made.search : undefined, key }
}
