import { useEffect, useRef } from 'react'

import { useCatalogStore } from '@/models/catalog/CatalogStore'
import { useObserved } from '@/models/useObserved'
import { settings } from '@/services/settings'

import { BrandTagShortList, type FilterItem } from './filterTags'

const OFFERED = 8

export const buildBrandURL = (id: string): string => `${settings.storageURL}/data/brands/logos/${id}/default.png`

interface Brand {
  id: string
  name: string
}
const buildBrandItem = ({ id, name }: Brand): FilterItem => ({ tag: id, name, uri: buildBrandURL(id) })
const sortBrand = (a: Brand, b: Brand): number => a.name.localeCompare(b.name)

/** All brands of the catalog, and the few that show first: its partners, or else well-known ones. */
export function useFilterBrands(): { short: FilterItem[]; all: FilterItem[] } {
  const store = useCatalogStore()
  const isBusy = useObserved(() => store.isFetching || store.needReload)
  const isAsked = useRef({ all: false, partners: false })
  useEffect(() => {
    // Read from the store itself: it takes one request at a time, and may have started another since this was drawn.
    if (isBusy || store.isFetching) return
    const asked = isAsked.current
    if (!asked.all && !store.brands.size) {
      asked.all = true
      void store.fetchAllBrands()
    } else if (!asked.partners && !store.partnerBrands.size) {
      asked.partners = true
      void store.fetchAllPartnerBrands()
    }
  }, [store, isBusy])

  const brands = useObserved(() => store.brands)
  const partners = [...useObserved(() => store.partnerBrands).values()]
  const offered = partners.length
    ? partners
    : [...brands.values()].filter(({ id }) => BrandTagShortList.includes(id)).sort(sortBrand)
  return {
    short: offered.slice(0, OFFERED).map(buildBrandItem),
    all: store.alphaOrderedBrandList.map(buildBrandItem),
  }
}
