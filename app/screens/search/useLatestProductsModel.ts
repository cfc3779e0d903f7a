import { useEffect, useMemo } from 'react'

import { useCatalogStore } from '@/models/catalog/CatalogStore'
import { useNeeded } from '@/models/useNeeded'
import { useObserved } from '@/models/useObserved'
import { onMemoryWarning } from '@/platform/memory'

/** The newest products of the selected region, for one screen. They load while it is in front. */
export function useLatestProductsModel() {
  const catalog = useCatalogStore()
  const region = useObserved(() => catalog.getCatalogDistributionID())
  const latest = useMemo(() => catalog.getNewInstance(region), [catalog, region])
  useEffect(() => {
    const release = () => latest.purge()
    const end = onMemoryWarning(release)
    return () => {
      end()
      release()
    }
  }, [latest])
  const needed = useNeeded(
    () => latest.isPageMissing,
    async () => {
      // The region may still have to be read from the device.
      await catalog.reload()
      if (latest.distributionID !== catalog.getCatalogDistributionID()) return
      // Two pages, as the first hardly fills the screen.
      await latest.getLatestProducts()
      if (latest.canLoadMore) await latest.getLatestProducts()
    },
  )
  return { latest, ...needed }
}
