import { makeObservable, observable } from 'mobx'

import { ALLDistributionId, EUDistributionId, USDistributionId } from '@/services/catalog/searchBodies'

import { FeatureStore, offerStore } from '../FeatureStore'
import type { RootStore } from '../RootStore'
import { useStores } from '../stores'
import { useReloaded } from '../useReloaded'

/** The regions whose products can be browsed, in the order in which they are offered. */
export const CATALOG_KEYS = ['ALL', 'EU', 'US'] as const
export type CatalogKey = (typeof CATALOG_KEYS)[number]

/** Families, brands and latest products of the catalog. */
export class CatalogStore extends FeatureStore {
  selectedCatalog: CatalogKey = 'ALL'

  constructor(root: RootStore) {
    super(root)
    makeObservable(this, { selectedCatalog: observable })
  }

  /** How searches name the selected region. */
  getCatalogDistributionID(): string {
    return { ALL: ALLDistributionId, EU: EUDistributionId, US: USDistributionId }[this.selectedCatalog]
  }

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
