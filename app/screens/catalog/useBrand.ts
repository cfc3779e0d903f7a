import { useEffect, useState } from 'react'

import type { BrandModel } from '@/models/catalog/BrandModel'
import { useCatalogStore } from '@/models/catalog/CatalogStore'
import { useNeeded } from '@/models/useNeeded'
import { whenIdle } from '@/platform/idle'

/**
 * The brand of a page, with the types of products that it has. It may be one that the region doesn't list. For
 * observers.
 */
export function useBrand(brandId: string) {
  const catalog = useCatalogStore()
  const [fetched, setFetched] = useState<BrandModel>()
  const listed = catalog.getBrandByID(brandId)
  const brand = listed ?? (fetched?.id === brandId ? fetched : undefined)
  const lacksTypes = brand?.needCategories ?? true

  const needed = useNeeded(
    () => lacksTypes,
    async () => {
      const found = brand ?? (await catalog.fetchBrandByID(brandId))
      if (found !== listed) setFetched(found)
      await found?.fetchProductsCountAndTags(catalog.getCatalogDistributionID())
    },
  )
  useEffect(() => brand && (() => whenIdle(() => brand.releasedFetchedProducts())), [brand])
  return { brand, needed }
}
