import { computed, makeObservable, observable, runInAction } from 'mobx'

import { laterCalls } from '@/services/api/laterCalls'
import { getProductSheetURLWithUtm } from '@/services/catalog/productTexts'

import { FeatureStore } from '../FeatureStore'
import type { RootStore } from '../RootStore'
import { BrandModel } from './BrandModel'
import { CatalogLoads } from './CatalogLoads'
import { CatalogRegion } from './CatalogRegion'
import { type BrandRecord, type CatalogEnvironment, OfferId } from './catalogRecords'

export const BRAND_UTM_MEDIUM = 'app'
type UtmParams = Readonly<Record<string, string>>

/** The brands of the selected region, and what they pay for. */
export abstract class BrandsStore extends FeatureStore {
  /** All brands, by their ids. */
  brands: ReadonlyMap<string, BrandModel> = new Map()
  /** In the server's order, with the pictures that they are shown with. */
  partnerBrands: ReadonlyMap<string, BrandModel> = new Map()
  needPartnerBrandsFetch = true
  /** True until the server has first answered or failed: lists keep a place free for partners meanwhile. */
  arePartnersAwaited = true
  private brandsUtmParams: ReadonlyMap<string, UtmParams> = new Map()
  private brandsUtmMedium = ''

  protected readonly region = new CatalogRegion()
  protected readonly loads = new CatalogLoads(
    status => this.setStatus(status),
    () => this.restore(),
  )
  protected readonly environment: CatalogEnvironment = {
    api: this.api,
    getCatalogDistributionID: () => this.region.distributionID,
    save: () => this.save(),
  }

  constructor(root: RootStore) {
    super(root)
    makeObservable<this, 'brandsUtmParams'>(this, {
      brands: observable.ref,
      partnerBrands: observable.ref,
      needPartnerBrandsFetch: observable,
      arePartnersAwaited: observable,
      brandsUtmParams: observable.ref,
      partnerBrandIDs: computed,
      hitsOrderedBrandList: computed,
      alphaOrderedBrandList: computed,
    })
  }
  /** Reads what the device kept of the whole catalog. */
  protected abstract restore(): Promise<void>
  /** Keeps the catalog on the device. */
  abstract save(): void

  protected get calls() {
    return laterCalls(this.api)
  }
  protected forgetBrands(): void {
    this.brands = this.partnerBrands = new Map()
    this.needPartnerBrandsFetch = this.arePartnersAwaited = true
    this.brandsUtmParams = new Map()
    this.brandsUtmMedium = ''
  }

  get needBrandCount(): boolean {
    return !this.brands.size
  }
  get partnerBrandsList(): BrandModel[] {
    return [...this.partnerBrands.values()]
  }
  get partnerBrandIDs(): string[] {
    return [...this.partnerBrands.keys()]
  }
  get notPartnerBrandsList(): BrandModel[] {
    const partners = new Set(this.partnerBrandsList.map(({ name }) => name))
    return [...this.brands.values()].filter(({ name }) => !partners.has(name))
  }
  /** Partners first, then all others by their numbers of products. */
  get hitsOrderedBrandList(): BrandModel[] {
    return [...this.partnerBrandsList, ...this.notPartnerBrandsList.sort((a, b) => b.nbHits - a.nbHits)]
  }
  /** Partners first, then all others by their names. */
  get alphaOrderedBrandList(): BrandModel[] {
    return [...this.partnerBrandsList, ...this.notPartnerBrandsList.sort((a, b) => a.name.localeCompare(b.name))]
  }
  getBrandByID = (id: string | number): BrandModel | undefined => this.brands.get(String(id))
  isPartnerBrand(id: string | number): boolean {
    return this.partnerBrands.has(String(id))
  }
  getBrandLogoURL(id: string | number): string {
    return this.getBrandByID(id)?.getImageURL() ?? ''
  }

  fetchAllBrands(isSaved = true): Promise<boolean> {
    return this.loads.load('fetchAllBrands', async () => {
      const answer = await this.region.ask(region => this.calls.requestAllBrands(region))
      if (answer.kind !== 'ok') return this.loads.refused('all brands', answer)
      runInAction(() => (this.brands = this.brandsOf(answer.brands)))
      if (isSaved) this.save()
      return true
    })
  }
  fetchAllPartnerBrands(): Promise<boolean> {
    return this.loads
      .load('fetchAllPartnerBrands', async () => {
        const [answer, pictures] = await this.region.ask(async region => [
          await this.calls.requestAllBrands(region, OfferId.BrandOffer),
          await this.calls.requestAllBrandsThumbnail(),
        ])
        if (answer.kind !== 'ok') return this.loads.refused('all partner brands', answer)
        const partners = this.brandsOf(answer.brands)
        if (pictures.kind === 'ok')
          for (const { brandID, thumbnailCatalogPushResource: picture } of pictures.brands) {
            const key = picture?.metadata?.lods?.[0]?.key
            if (picture?.baseURL && key)
              partners.get(String(brandID))?.setSponsorData({ thumbnailCatalogPushResource: picture.baseURL + key })
          }
        runInAction(() => {
          this.partnerBrands = partners
          // Partners without their pictures are known but not shown yet, so they are fetched again.
          this.needPartnerBrandsFetch = pictures.kind !== 'ok'
        })
        return pictures.kind === 'ok' || this.loads.refused('all partner brand thumbnails', pictures)
      })
      .finally(() => runInAction(() => (this.arePartnersAwaited = false)))
  }
  protected brandsOf(brands: readonly BrandRecord[]): Map<string, BrandModel> {
    return new Map(brands.map(brand => [brand.id, new BrandModel(brand, this.environment)]))
  }

  /** A brand that the region doesn't list is asked for, and not kept. */
  fetchBrandByID = async (id: string | number): Promise<BrandModel | undefined> => {
    await this.loads.reload()
    const known = this.getBrandByID(id)
    if (known) return known
    try {
      const answer = await this.calls.requestOneBrand(id)
      if (answer.kind === 'ok') return new BrandModel(answer.brand, this.environment, true)
      this.loads.refused(`brand by id ${id}`, answer)
    } catch (error) {
      this.loads.report('fetchBrandByID', error)
    }
    return undefined
  }

  // ---- What brands pay for ----

  /** Once for each brand of the region; after a failure the next card asks again. */
  async getBrandSponsorData(id: string | number, slug: string | null | undefined, offers: readonly string[]) {
    if (!slug) return
    await this.loads.reload()
    if (this.needBrandCount) await this.fetchAllBrands()
    const brand = this.getBrandByID(id)
    if (!brand || brand.sponsorData) return
    await this.loads.once(`getBrandSponsorData ${id}`, async () => {
      const answer = await this.calls.getBrandOffers(slug, offers)
      // The list of brands may have been renewed meanwhile.
      if (answer.kind === 'ok') this.getBrandByID(id)?.setSponsorData(answer)
      return answer.kind === 'ok'
    })
  }

  async fetchBrandsUtmParams(medium = BRAND_UTM_MEDIUM): Promise<void> {
    if (this.hasBrandsUtmParams(medium)) return
    await this.loads.once(`fetchBrandsUtmParams ${medium}`, async () => {
      const answer = await this.calls.getBrandsUtmParams(medium)
      if (answer.kind !== 'ok') return false
      runInAction(() => {
        this.brandsUtmParams = new Map(answer.brandsUtm.map(({ id, utmParams }) => [String(id), utmParams]))
        this.brandsUtmMedium = medium
      })
      return true
    })
  }
  hasBrandsUtmParams(medium = BRAND_UTM_MEDIUM): boolean {
    return this.brandsUtmMedium === medium && this.brandsUtmParams.size > 0
  }
  getBrandUtmParams(id: string | number, medium = BRAND_UTM_MEDIUM): UtmParams | undefined {
    const params = this.brandsUtmParams.get(String(id))
    return this.brandsUtmMedium === medium ? params : undefined
  }
  /** The address of a product's page at its brand, with parameters that tell the brand where the visitor comes from. */
  getProductSheetURLWithUtm(
    url: string | undefined,
    brandID: string | number | undefined,
    medium = BRAND_UTM_MEDIUM,
  ): string | null {
    return getProductSheetURLWithUtm(url, brandID ? this.getBrandUtmParams(brandID, medium) : undefined)
  }
}
