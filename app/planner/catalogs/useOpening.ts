import type { InitialState } from '@react-navigation/core'
import { useEffect, useState } from 'react'

import { type CatalogStore, useCatalogStore } from '@/models/catalog/CatalogStore'

interface Opening {
  /** Absent: the catalog opens at its first page. */
  state: InitialState | undefined
}

/**
 * Where a catalog over the plan opens. Undefined while the catalog's families, which may be needed to tell, are
 * loading.
 */
export function useOpening(
  known: () => Opening | undefined,
  find: (catalog: CatalogStore) => Promise<InitialState | undefined>,
): Opening | undefined {
  const catalog = useCatalogStore()
  const [opening, setOpening] = useState(known)
  useEffect(() => {
    if (opening) return
    const decide = async () => {
      await catalog.reload()
      setOpening({ state: await find(catalog) })
    }
    void decide()
    // eslint-disable-next-line react-hooks/exhaustive-deps -- decided once: the catalog is open then
  }, [])
  return opening
}
