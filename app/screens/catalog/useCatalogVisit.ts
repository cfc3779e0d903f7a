import { useFocusEffect } from '@react-navigation/core'
import { useCallback } from 'react'

import { useCatalogStore } from '@/models/catalog/CatalogStore'

import { useNeededOfCatalog } from './useNeededOfCatalog'

/** Called by the catalog's first page: loads the partner brands, and renews lists that are out of date. */
export function useCatalogVisit(): void {
  const catalog = useCatalogStore()
  useNeededOfCatalog(
    ({ needPartnerBrandsFetch }) => needPartnerBrandsFetch,
    store => store.fetchAllPartnerBrands(),
  )
  useFocusEffect(useCallback(() => void catalog.weeklyCheck(), [catalog]))
}
