import { FeatureStore, offerStore } from '../FeatureStore'
import { useStores } from '../stores'
import { useReloaded } from '../useReloaded'

/** Families, brands and latest products of the catalog. */
export class CatalogStore extends FeatureStore {
  async reload(): Promise<void> {
    this.setStatus('done')
  }

  override reset(): void {
    this.resetCommunityContent()
  }
  /** What users made themselves is fetched again when it is next shown. */
  resetCommunityContent(): void {}
}
offerStore('catalogStore', CatalogStore)

export const useCatalogStore = (): CatalogStore => useReloaded(useStores().catalogStore)
