import { makeObservable, observable, runInAction } from 'mobx'

import { Logger } from '@/services/Logger'
import type { Brand } from '@/services/api/catalog'
import { laterCalls } from '@/services/api/laterCalls'
import { ALLDistributionId, EUDistributionId, USDistributionId } from '@/services/catalog/searchBodies'

import { FeatureStore, offerStore } from '../FeatureStore'
import type { RootStore } from '../RootStore'
import { useStores } from '../stores'
import { useReloaded } from '../useReloaded'
import { BrandOffers } from './BrandOffers'

/** The regions whose products can be browsed, in the order in which they are offered. */
export const CATALOG_KEYS = ['ALL', 'EU', 'US'] as const
export type CatalogKey = (typeof CATALOG_KEYS)[number]

/** The offer that makes a brand a partner. */
const PARTNERS = '7'

/** Families, brands and latest products of the catalog. */
export class CatalogStore extends FeatureStore {
  selectedCatalog: CatalogKey = 'ALL'
  /** Of the selected region, by their ids. */
  brands: ReadonlyMap<string, Brand> = new Map()
  partnerBrands: ReadonlyMap<string, Brand> = new Map()
  readonly brandOffers = new BrandOffers(this.api)

  constructor(root: RootStore) {
    super(root)
    makeObservable(this, { selectedCatalog: observable, brands: observable.ref, partnerBrands: observable.ref })
  }

  /** How searches name the selected region. */
  getCatalogDistributionID(): string {
    return { ALL: ALLDistributionId, EU: EUDistributionId, US: USDistributionId }[this.selectedCatalog]
  }

  // ---- Brands ----

  get partnerBrandIDs(): string[] {
    return [...this.partnerBrands.keys()]
  }
  /** Partners first, then all others by their names. */
  get alphaOrderedBrandList(): Brand[] {
    const partners = [...this.partnerBrands.values()]
    const names = new Set(partners.map(({ name }) => name))
    const others = [...this.brands.values()].filter(({ name }) => !names.has(name))
    return [...partners, ...others.sort((a, b) => a.name.localeCompare(b.name))]
  }
  getBrandByID = (id: string | number): Brand | undefined => this.brands.get(String(id))
  isPartnerBrand(id: string | number): boolean {
    return this.partnerBrands.has(String(id))
  }

  async fetchAllBrands(): Promise<void> {
    const brands = await this.requestBrands()
    if (brands) runInAction(() => (this.brands = brands))
  }
  async fetchAllPartnerBrands(): Promise<void> {
    const brands = await this.requestBrands(PARTNERS)
    if (brands) runInAction(() => (this.partnerBrands = brands))
  }
  /** Nothing while the store does something else, and after a failure: what is here stays. */
  private async requestBrands(offerID?: string): Promise<Map<string, Brand> | undefined> {
    if (this.needReload || this.isFetching) return undefined
    this.setStatus('pending')
    try {
      const answer = await laterCalls(this.api).requestAllBrands(this.getCatalogDistributionID(), offerID)
      if (answer.kind === 'ok') return new Map(answer.brands.map(brand => [brand.id, brand]))
      Logger.devLog('Failed to get all brands with error: ', answer)
    } catch (error) {
      Logger.captureException('catalog-store.requestBrands : ', error)
    } finally {
      this.setStatus('done')
    }
    return undefined
  }
  /** A brand that isn't listed is asked for, and not kept. */
  fetchBrandByID = async (id: string | number): Promise<Pick<Brand, 'id' | 'name'> | undefined> => {
    const known = this.getBrandByID(id)
    if (known) return known
    try {
      const answer = await laterCalls(this.api).requestOneBrand(id)
      if (answer.kind === 'ok') return answer.brand
      Logger.devLog('Failed to get brand by id', id, answer)
    } catch (error) {
      Logger.captureException('catalog-store.fetchBrandByID : ', error)
    }
    return undefined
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
