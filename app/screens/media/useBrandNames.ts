/*
 * Looks up the names of a list of brands in the catalog store and returns them in the order of
 * their ids.
 */
import { useEffect, useState } from 'react'

import { useStores } from '@/models/stores'

/** The names of these brands; undefined for one that can't be found. */
export function useBrandNames(...ids: (string | null | undefined)[]): (string | undefined)[] {
  const { catalogStore } = useStores()
  // One string, since `ids` is a new array on each render and would restart the effect each time.
  const wanted = ids.join(' ')
  const [found, setFound] = useState<{ wanted: string; names: (string | undefined)[] }>()
  useEffect(() => {
    let isWanted = true
    const nameOf = async (id: string) => (id ? (await catalogStore.fetchBrandByID(id))?.name : undefined)
    void Promise.all(wanted.split(' ').map(nameOf)).then(names => isWanted && setFound({ wanted, names }))
    return () => {
      isWanted = false
    }
  }, [catalogStore, wanted])
  // After the ids change, this gives an empty list until the new names arrive, not the names of
  // the former brands.
  return found?.wanted === wanted ? found.names : []
}
