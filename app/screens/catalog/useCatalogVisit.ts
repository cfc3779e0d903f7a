import { useFocusEffect } from '@react-navigation/core'
import { useCallback } from 'react'

import { useCatalogStore } from '@/models/catalog/CatalogStore'

import { useNeededOfCatalog } from './useNeededOfCatalog'

/** For the first page of the catalog: brings the partner brands, and renews what has grown old. */
export function useCatalogVisit(): void {
  const catalog = useCatalogStore()
  useNeededOfCatalog(
    ({ needPartnerBrandsFetch }) => needPartnerBrandsFetch,
    store => store.fetchAllPartnerBrands(),
  )
  useFocusEffect(useCallback(() => void catalog.weeklyCheck(), [catalog]))
}
