import { useEffect, useState } from 'react'

import type { SearchItemModel } from '@/models/search/SearchItemModel'
import { useSearchStore } from '@/models/search/SearchStore'
import type { SearchResults } from '@/navigation/catalogRoutes'

/** The search that a screen's parameters ask for, for as long as they do. `key` tells one from the next. */
export function useSearchItem(params: SearchResults): { search?: SearchItemModel; key: string } {
  const store = useSearchStore()
  const key = keyOf(params)
  const [made, setMade] = useState<{ search: SearchItemModel; key: string }>()
  // Drawing may be begun and given up: a search that is made meanwhile would never be let go.
  useEffect(() => {
    const { browseCatalog, type, searchType, value, familyName, brandName } = params
    const { categoryName, categoryTags, familyID, notIn, filters } = params
    const search = browseCatalog
      ? store.createCatalogSearch(
          { type, searchType, searchInput: value, searchFamily: familyName, notIn, filters },
          { categoryName, categoryTags, familyID },
        )
      : store.getSearch(searchType, value, familyName, brandName, type)
    setMade({ search, key })
    return () => store.cleanSearch(search)
    // eslint-disable-next-line react-hooks/exhaustive-deps -- the key stands for the parameters
  }, [store, key])
  return { search: made?.key === key ? made.search : undefined, key }
}

const keyOf = ({ plannerMode: _, isReplace: __, isAutoComplete: ___, ...search }: SearchResults) =>
  JSON.stringify(Object.entries(search).sort(([a], [b]) => (a < b ? -1 : 1)))
