import { computed, makeObservable, observable, runInAction } from 'mobx'

import { currentLanguageID } from '@/i18n/language'
import { whenIdle } from '@/platform/idle'
import { Logger } from '@/services/Logger'
import { laterCalls } from '@/services/api/laterCalls'
import type { Tag } from '@/services/api/types'
import { getProductSheetURLWithUtm } from '@/services/catalog/productTexts'
import {
  ALLDistributionId,
  closedTagsProductsCount,
  EUDistributionId,
  USDistributionId,
} from '@/services/catalog/searchBodies'
import { load, save } from '@/services/storage'

import { FeatureStore, offerStore } from '../FeatureStore'
import type { RootStore } from '../RootStore'
import { useStores } from '../stores'
import { useReloaded } from '../useReloaded'
import { BrandModel } from './BrandModel'
import { CommunityContentFamilyModel } from './CommunityContentFamilyModel'
import { FamilyModel } from './FamilyModel'
import { LatestProductsModel } from './LatestProductsModel'
import {
  type BrandRecord,
  type CatalogEnvironment,
  type CatalogKey,
  type CatalogRecord,
  type ClosedTagModel,
  type FamilyRecord,
  OfferId,
} from './catalogRecords'
import {
  type CategoryInfo,
  categoryOf,
  type DecoCategoryInfo,
  decoCategoryOf,
  isDecoration,
  tagsOf,
  withPetsStuff,
} from './families'

const distributions: Record<CatalogKey, string> = {
  ALL: ALLDistributionId,
  EU: EUDistributionId,
  US: USDistributionId,
}

export const CATALOG_STORAGE_KEY = 'CatalogueState'
export const LAST_UPDATE_KEY = 'lastUpdate'
export const BRAND_UTM_MEDIUM = 'app'

export type FamilyType = 'furniture' | 'building' | 'decoration'
type UtmParams = Readonly<Record<string, string>>
type ById<Item> = ReadonlyMap<string, Item>

/**
 * What the catalog is browsed by: families, brands, tags and what users made, in the selected region. A start shows
 * what the device kept. A load that runs already isn't started again: whoever asks meanwhile waits for the same answer.
 */
export class CatalogStore extends FeatureStore {
  selectedCatalog: CatalogKey = 'ALL'
  /** Of the selected region, by their ids. */
  brands: ById<BrandModel> = new Map()
  /** In the server's order, with the pictures that they are shown with. */
  partnerBrands: ById<BrandModel> = new Map()
  needPartnerBrandsFetch = true
  productFamilies: readonly FamilyModel[] = []
  buildFamilies: readonly FamilyModel[] = []
  decorationFamilies: readonly FamilyModel[] = []
  materialFamilies: readonly FamilyModel[] = []
  communityContentFamily: CommunityContentFamilyModel | null = null
  /** Materials and colours, by their ids. */
  closedTags: ById<Tag> = new Map()
  closedTagsLanguageID = 0

  private areProductsCounted = false
  private areDecorationsFetched = false
  private brandsUtmParams: ById<UtmParams> = new Map()
  private brandsUtmMedium = ''
  private restoring: Promise<void> | undefined
  private readonly running = new Map<string, Promise<boolean>>()
  /** Loads under way that keep the store busy. */
  private nbLoads = 0

  constructor(root: RootStore) {
    super(root)
    makeObservable<this, 'areProductsCounted' | 'areDecorationsFetched' | 'brandsUtmParams'>(this, {
      selectedCatalog: observable,
      brands: observable.ref,
      partnerBrands: observable.ref,
      needPartnerBrandsFetch: observable,
      productFamilies: observable.ref,
      buildFamilies: observable.ref,
      decorationFamilies: observable.ref,
      materialFamilies: observable.ref,
      communityContentFamily: observable.ref,
      closedTags: observable.ref,
      areProductsCounted: observable,
      areDecorationsFetched: observable,
      brandsUtmParams: observable.ref,
      hitsOrderedBrandList: computed,
      alphaOrderedBrandList: computed,
    })
  }
  private get calls() {
    return laterCalls(this.api)
  }
  private readonly environment: CatalogEnvironment = {
    api: this.api,
    getCatalogDistributionID: () => this.getCatalogDistributionID(),
    save: () => this.save(),
  }

  // ---- Region ----

  /** How searches name the selected region. */
  getCatalogDistributionID(): string {
    return distributions[this.selectedCatalog]
  }
  /** What belongs to the former region goes; screens load it again when they next show it. */
  setSelectedCatalog(region: CatalogKey): void {
    runInAction(() => {
      this.selectedCatalog = region
      this.brands = this.partnerBrands = new Map()
      this.needPartnerBrandsFetch = true
      this.brandsUtmParams = new Map()
      this.brandsUtmMedium = ''
      this.productFamilies = this.buildFamilies = this.decorationFamilies = this.materialFamilies = []
      this.areProductsCounted = this.areDecorationsFetched = false
    })
    this.save()
  }
  /** Asks again when the region was changed before the answer came. */
  private async inRegion<Result>(request: (distributionID: string) => Promise<Result>): Promise<Result> {
    for (;;) {
      const { selectedCatalog } = this
      const answer = await request(this.getCatalogDistributionID())
      if (selectedCatalog === this.selectedCatalog) return answer
    }
  }

  // ---- Families ----

  get needProductCount(): boolean {
    return !this.productFamilies.length || !this.areProductsCounted
  }
  get needBuildCount(): boolean {
    return !this.buildFamilies.length
  }
  get needDecorationOrMaterialCount(): boolean {
    return !this.decorationFamilies.length || this.decorationFamilies.some(({ nbHits }) => !nbHits)
  }
  /** A family may be empty in this region: asking once more would not fill it. */
  get needDecorationFetch(): boolean {
    return this.needDecorationOrMaterialCount && !this.areDecorationsFetched
  }
  getCategoryInfo(tag: string): CategoryInfo {
    return categoryOf(this.productFamilies, tag)
  }
  getDecoCategoryInfo(tag: string): DecoCategoryInfo {
    return decoCategoryOf(this.decorationFamilies, tag)
  }

  /** `count`: with the numbers of products of the furniture. Decoration and materials are always counted. */
  fetchFamilies(type: FamilyType, isSaved = true, count = false): Promise<boolean> {
    return this.load(`fetchFamilies ${type}`, async () => {
      const answer = await this.inRegion(async () => {
        const asked = await this.calls.requestFamilies(type)
        if (asked.kind !== 'ok') return asked
        const families = withPetsStuff(asked.families)
        if (type === 'furniture' && count) return { ...asked, families: await this.fetchCountProducts(families) }
        if (type !== 'decoration') return { ...asked, families }
        const [decorations, materials] = await Promise.all([
          this.fetchCountProducts(families.filter(isDecoration)),
          this.fetchCountProducts(
            families.filter(family => !isDecoration(family)),
            true,
          ),
        ])
        return { ...asked, families: [...decorations, ...materials] }
      })
      if (answer.kind !== 'ok') return refused(`all ${type} families`, answer)
      runInAction(() => this.takeFamilies(type, answer.families, count))
      if (isSaved) this.save()
      return true
    })
  }
  private takeFamilies(type: FamilyType, families: readonly FamilyRecord[], isCounted: boolean): void {
    if (type === 'building') this.buildFamilies = this.familiesOf(families)
    else if (type === 'decoration') {
      this.decorationFamilies = this.familiesOf(families.filter(isDecoration))
      this.materialFamilies = this.familiesOf(families.filter(family => !isDecoration(family)))
      this.areDecorationsFetched = true
    } else {
      // Until they are counted again, the former numbers say more than none.
      const known = new Map(this.productFamilies.map(({ name, nbHits }) => [name, nbHits]))
      this.productFamilies = this.familiesOf(families.map(family => ({ nbHits: known.get(family.name), ...family })))
      this.areProductsCounted = isCounted
    }
  }
  private familiesOf(families: readonly FamilyRecord[]): FamilyModel[] {
    return families.map(family => new FamilyModel(family, this.environment))
  }

  /** The families with their numbers of products; without one where the server didn't say it. */
  fetchCountProducts(families: readonly FamilyRecord[], useAllCatalog = false): Promise<FamilyRecord[]> {
    const region = useAllCatalog ? ALLDistributionId : this.getCatalogDistributionID()
    return Promise.all(
      families.map(async family => {
        const body = closedTagsProductsCount(tagsOf(family), family.type ?? '', family.id, [], region)
        const answer = await this.calls.getCountNbHits(body, currentLanguageID())
        return answer.kind === 'ok' ? { ...family, nbHits: answer.nbHits } : family
      }),
    )
  }

  // ---- Brands ----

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
    return this.load('fetchAllBrands', async () => {
      const answer = await this.inRegion(region => this.calls.requestAllBrands(region))
      if (answer.kind !== 'ok') return refused('all brands', answer)
      runInAction(() => (this.brands = this.brandsOf(answer.brands)))
      if (isSaved) this.save()
      return true
    })
  }
  fetchAllPartnerBrands(): Promise<boolean> {
    return this.load('fetchAllPartnerBrands', async () => {
      const answer = await this.inRegion(region => this.calls.requestAllBrands(region, OfferId.BrandOffer))
      if (answer.kind !== 'ok') return refused('all partner brands', answer)
      const partners = this.brandsOf(answer.brands)
      const pictures = await this.calls.requestAllBrandsThumbnail()
      if (pictures.kind !== 'ok') refused('all partner brand thumbnails', pictures)
      else
        for (const { brandID, thumbnailCatalogPushResource: picture } of pictures.brands) {
          const key = picture?.metadata?.lods?.[0]?.key
          if (picture?.baseURL && key)
            partners.get(String(brandID))?.setSponsorData({ thumbnailCatalogPushResource: picture.baseURL + key })
        }
      runInAction(() => {
        this.partnerBrands = partners
        this.needPartnerBrandsFetch = false
      })
      return true
    })
  }
  private brandsOf(brands: readonly BrandRecord[]): Map<string, BrandModel> {
    return new Map(brands.map(brand => [brand.id, new BrandModel(brand, this.environment)]))
  }

  /** A brand that the region doesn't list is asked for, and not kept. */
  fetchBrandByID = async (id: string | number): Promise<BrandModel | undefined> => {
    await this.reload()
    const known = this.getBrandByID(id)
    if (known) return known
    try {
      const answer = await this.calls.requestOneBrand(id)
      if (answer.kind === 'ok') return new BrandModel(answer.brand, this.environment, true)
      refused(`brand by id ${id}`, answer)
    } catch (error) {
      report('fetchBrandByID', error)
    }
    return undefined
  }

  // ---- What brands pay for ----

  /** Once for each brand of the region; after a failure the next card asks again. */
  async getBrandSponsorData(id: string | number, slug: string | null | undefined, offers: readonly string[]) {
    if (!slug) return
    await this.reload()
    if (this.needBrandCount) await this.fetchAllBrands()
    const brand = this.getBrandByID(id)
    if (!brand || brand.sponsorData) return
    await this.once(`getBrandSponsorData ${id}`, async () => {
      const answer = await this.calls.getBrandOffers(slug, offers)
      // The list of brands may have been renewed meanwhile.
      if (answer.kind === 'ok') this.getBrandByID(id)?.setSponsorData(answer)
      return answer.kind === 'ok'
    })
  }

  async fetchBrandsUtmParams(medium = BRAND_UTM_MEDIUM): Promise<void> {
    if (this.hasBrandsUtmParams(medium)) return
    await this.once(`fetchBrandsUtmParams ${medium}`, async () => {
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
  /** The address with which the brand knows that the app led there. */
  getProductSheetURLWithUtm(url: string | undefined, brandID: string | number | undefined): string | null {
    return getProductSheetURLWithUtm(url, brandID ? this.getBrandUtmParams(brandID) : undefined)
  }

  // ---- Tags ----

  get needClosedTagsFetch(): boolean {
    return !this.closedTags.size || this.closedTagsLanguageID !== currentLanguageID()
  }
  getClosedTagName(id: string | number): string | undefined {
    return this.closedTags.get(String(id))?.name
  }
  async fetchClosedTags(): Promise<void> {
    await this.reload()
    if (!this.needClosedTagsFetch) return
    await this.once('fetchClosedTags', async () => {
      const answer = await this.calls.getMaterialAndColorClosedTags()
      if (answer.kind !== 'ok') return refused('material & color tags', answer)
      runInAction(() => {
        this.closedTags = new Map(answer.closedTags.map(tag => [String(tag.id), tag]))
        this.closedTagsLanguageID = currentLanguageID()
      })
      this.save()
      return true
    })
  }

  // ---- What users made ----

  get needCommunityContentCount(): boolean {
    return !this.communityContentFamily
  }
  /** Its lists are filled by the screens that show them. */
  fetchCommunityContentFamily(isSaved = true): Promise<boolean> {
    return this.load('fetchCommunityContentFamily', async () => {
      runInAction(() => (this.communityContentFamily ??= this.communityContent()))
      if (isSaved) this.save()
      return true
    })
  }
  /** The types that a user's product can be of. */
  fetchUserProductClosedTags(): Promise<boolean> {
    return this.load('fetchUserProductClosedTags', async () => {
      const answer = await this.calls.getClosedTags()
      if (answer.kind !== 'ok') return refused('userProduct closed tags', answer)
      runInAction(() => {
        this.communityContentFamily ??= this.communityContent()
        this.communityContentFamily.closedTags = answer.closedTags
      })
      this.save()
      return true
    })
  }
  private communityContent(closedTags: readonly ClosedTagModel[] = []): CommunityContentFamilyModel {
    return new CommunityContentFamilyModel(this.api, this.user, closedTags)
  }
  resetCommunityContent(): void {
    this.communityContentFamily = null
  }
  /** The screen that asks for the list owns it. */
  getNewInstance(distributionID = this.getCatalogDistributionID()): LatestProductsModel {
    return new LatestProductsModel(this.api, distributionID)
  }

  // ---- The device's copy ----

  /** Reads what the device kept, once in a run. Everything else waits for it. */
  reload(): Promise<void> {
    return (this.restoring ??= this.restore())
  }
  private async restore(): Promise<void> {
    this.setStatus('pending')
    try {
      const kept = await load<CatalogRecord>(CATALOG_STORAGE_KEY)
      if (kept) runInAction(() => this.take(kept))
    } catch (error) {
      report('reload', error)
    }
    this.setStatus(this.nbLoads ? 'pending' : 'done')
  }
  /** All of it is read before anything changes: a copy that can't be read changes nothing. */
  private take(kept: CatalogRecord): void {
    const families = (records: readonly FamilyRecord[]) => this.familiesOf(withPetsStuff(records))
    const { selectedCatalog, closedTagsLanguageID } = kept
    const isInLanguage = closedTagsLanguageID === currentLanguageID()
    const productFamilies = families(kept.productFamilies)
    Object.assign(this, {
      productFamilies,
      buildFamilies: families(kept.buildFamilies),
      decorationFamilies: families(kept.decorationFamilies),
      materialFamilies: families(kept.materialFamilies),
      brands: this.brandsOf(Object.values(kept.brands)),
      communityContentFamily: this.communityContent(isInLanguage ? kept.communityContentFamily.closedTags : []),
      closedTags: new Map(Object.entries(kept.closedTags)),
      closedTagsLanguageID,
      selectedCatalog: selectedCatalog in distributions ? selectedCatalog : 'ALL',
      areProductsCounted: productFamilies.some(({ nbHits }) => nbHits),
    } satisfies Partial<Record<keyof CatalogRecord, unknown>> & { areProductsCounted: boolean })
  }
  private get snapshot(): CatalogRecord {
    const records = (families: readonly FamilyModel[]) => families.map(({ snapshot }) => snapshot)
    return {
      brands: Object.fromEntries([...this.brands].map(([id, { snapshot }]) => [id, snapshot])),
      partnerBrands: {},
      productFamilies: records(this.productFamilies),
      communityContentFamily: { closedTags: this.communityContentFamily?.closedTags ?? [] },
      buildFamilies: records(this.buildFamilies),
      decorationFamilies: records(this.decorationFamilies),
      materialFamilies: records(this.materialFamilies),
      selectedCatalog: this.selectedCatalog,
      brandsUtmParams: {},
      brandsUtmMedium: '',
      closedTags: Object.fromEntries(this.closedTags),
      closedTagsLanguageID: this.closedTagsLanguageID,
    }
  }
  /** When there is time for it. */
  save(): void {
    whenIdle(() => void save(CATALOG_STORAGE_KEY, this.snapshot).catch((error: unknown) => report('save', error)))
  }

  /** Renews brands and families once a week. What could not be renewed is tried again at the next call. */
  async weeklyCheck(): Promise<void> {
    if (this.needReload || (this.needProductCount && this.needBrandCount)) return
    await this.once('weeklyCheck', async () => {
      const last = await load<string>(LAST_UPDATE_KEY)
      if (last && Date.parse(last) > weekAgo()) return true
      const isRenewed =
        !last ||
        ((await this.fetchAllBrands(false)) &&
          (await this.fetchFamilies('furniture', false)) &&
          (await this.fetchFamilies('building', false)) &&
          (await this.fetchFamilies('decoration', false)))
      if (isRenewed) await save(LAST_UPDATE_KEY, new Date())
      if (last) this.save()
      return isRenewed
    })
  }

  // ---- Loading ----

  /** Keeps the store busy until the last load has ended. Says whether the server answered. */
  private load(name: string, work: () => Promise<boolean>): Promise<boolean> {
    return this.once(name, async () => {
      this.nbLoads++
      this.setStatus('pending')
      await this.reload()
      const isAnswered = await work().catch((error: unknown) => report(name, error))
      this.nbLoads--
      this.setStatus(this.nbLoads ? 'pending' : isAnswered ? 'done' : 'error')
      return isAnswered
    })
  }
  private once(name: string, work: () => Promise<boolean>): Promise<boolean> {
    const running = this.running.get(name)
    if (running) return running
    const started = work()
      .catch((error: unknown) => report(name, error))
      .finally(() => this.running.delete(name))
    this.running.set(name, started)
    return started
  }

  override onLogin(): void {
    this.resetCommunityContent()
  }
  override reset(): void {
    this.resetCommunityContent()
  }
}
offerStore('catalogStore', CatalogStore)

export const useCatalogStore = (): CatalogStore => useReloaded(useStores().catalogStore)

function weekAgo(): number {
  const date = new Date()
  return date.setDate(date.getDate() - 7)
}

function refused(what: string, answer: object): false {
  Logger.devLog(`Failed to get ${what} with error: `, answer)
  return false
}
function report(operation: string, error: unknown): false {
  Logger.captureException(`catalog-store.${operation} : ${error instanceof Error ? error.message : ''}`, error)
  return false
}
