import { type CatalogStore, useCatalogStore } from '@/models/catalog/CatalogStore'
import { useNeeded } from '@/models/useNeeded'

/** Like `useNeeded`, for lists that may be kept on the device: these are read before the server is asked. */
export function useNeededOfCatalog(
  isMissing: (catalog: CatalogStore) => boolean,
  load: (catalog: CatalogStore) => Promise<unknown>,
) {
  const catalog = useCatalogStore()
  return useNeeded(
    () => isMissing(catalog),
    async () => {
      await catalog.reload()
      if (isMissing(catalog)) await load(catalog)
    },
  )
}
