/*
 * Holds the families, brands, tags and community content that screens browse, and keeps a copy of
 * them on the device. The fetches that fill it wait until that copy was read and share a running
 * call of the same name; an answer is turned into models inside `runInAction` and then saved. The
 * `need…` getters tell what is still to be fetched, and those for families turn true again when
 * the region changes. At a start `take` fills the fields from the record that `snapshot` writes,
 * so the two must stay in step.
 */
import { action, makeObservable, observable, runInAction } from 'mobx'

import { currentLanguageID } from '@/i18n/language'
import { whenIdle } from '@/platform/idle'
import type { Tag } from '@/services/api/types'
import { ALLDistributionId, closedTagsProductsCount } from '@/services/catalog/searchBodies'
import { load, save } from '@/services/storage'

import { offerStore } from '../FeatureStore'
import type { RootStore } from '../RootStore'
import { useStores } from '../stores'
import { useReloaded } from '../useReloaded'
import { BrandsStore } from './BrandsStore'
import { CommunityContentFamilyModel } from './CommunityContentFamilyModel'
import { FamilyModel } from './FamilyModel'
import { LatestProductsModel } from './LatestProductsModel'
import {
  CATALOG_KEYS,
  type CatalogKey,
  type CatalogRecord,
  type ClosedTagModel,
  type FamilyRecord,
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

export const CATALOG_STORAGE_KEY = 'CatalogueState'
export const LAST_UPDATE_KEY = 'lastUpdate'
export type FamilyType = 'furniture' | 'building' | 'decoration'
type ById<Item> = ReadonlyMap<string, Item>

/** What the catalog is browsed by: families, brands, tags and what users made. A start shows what the device kept. */
export class CatalogStore extends BrandsStore {
  productFamilies: readonly FamilyModel[] = []
  buildFamilies: readonly FamilyModel[] = []
  decorationFamilies: readonly FamilyModel[] = []
  materialFamilies: readonly FamilyModel[] = []
  communityContentFamily: CommunityContentFamilyModel | null = null
  /** Materials and colours, by their ids. */
  closedTags: ById<Tag> = new Map()
  /**
   * The language that the names in `closedTags` came in. A mismatch with the current one makes
   * `needClosedTagsFetch` true even when the map is full.
   */
  closedTagsLanguageID = 0

  /**
   * Kept apart from the length of the list, since families can be there before their numbers are.
   */
  private areProductsCounted = false
  private areDecorationsFetched = false

  constructor(root: RootStore) {
    super(root)
    // The type argument lets the two private names pass the compiler's check. With
    // `observable.ref` only a new array or map is noticed, so lists are replaced and not changed
    // in place.
    makeObservable<this, 'areProductsCounted' | 'areDecorationsFetched'>(this, {
      productFamilies: observable.ref,
      buildFamilies: observable.ref,
      decorationFamilies: observable.ref,
      materialFamilies: observable.ref,
      communityContentFamily: observable.ref,
      closedTags: observable.ref,
      areProductsCounted: observable,
      areDecorationsFetched: observable,
      resetCommunityContent: action,
    })
  }

  // ---- The region ----

  get selectedCatalog(): CatalogKey {
    return this.region.selected
  }
  getCatalogDistributionID(): string {
    return this.region.distributionID
  }
  /** Screens load the lists of the new region when they next show them. */
  setSelectedCatalog(region: CatalogKey): void {
    runInAction(() => {
      // A family request under way is sent again by `region.ask` if the region still differs when
      // its answer comes.
      this.region.selected = region
      this.forgetBrands()
      // The four fields share one empty array, which works because the lists are readonly and get
      // replaced whole.
      this.productFamilies = this.buildFamilies = this.decorationFamilies = this.materialFamilies = []
      this.areProductsCounted = this.areDecorationsFetched = false
    })
    this.save()
  }
  /** Reads what the device kept, once in a run. */
  reload(): Promise<void> {
    return this.loads.reload()
  }

  // ---- Families ----

  get needProductCount(): boolean {
    return !this.productFamilies.length || !this.areProductsCounted
  }
  get needBuildCount(): boolean {
    return !this.buildFamilies.length
  }
  get needDecorationOrMaterialCount(): boolean {
    // `FamilyModel` turns a missing number into 0, so a family that wasn't counted and one that is
    // empty look the same here.
    return !this.decorationFamilies.length || this.decorationFamilies.some(({ nbHits }) => !nbHits)
  }
  /** Asked for once only: a family may be empty in this region, and asking again would not fill it. */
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
    // The type is part of the name, so different types load side by side. A second call for the
    // same type gets the running promise, with the `count` and `isSaved` of the first.
    return this.loads.load(`fetchFamilies ${type}`, async () => {
      // Counting belongs to the request: if the region differs at the end, the list and its
      // numbers are fetched again together.
      const answer = await this.region.ask(async () => {
        const asked = await this.calls.requestFamilies(type)
        if (asked.kind !== 'ok') return asked
        const families = withPetsStuff(asked.families)
        if (type === 'furniture' && count) return { ...asked, families: await this.fetchCountProducts(families) }
        if (type !== 'decoration') return { ...asked, families }
        // Decorations are counted in the selected region, materials in the whole catalog.
        // `takeFamilies` splits the joined list again by the same `isDecoration`.
        const [decorations, materials] = await Promise.all([
          this.fetchCountProducts(families.filter(isDecoration)),
          this.fetchCountProducts(
            families.filter(family => !isDecoration(family)),
            true,
          ),
        ])
        return { ...asked, families: [...decorations, ...materials] }
      })
      if (answer.kind !== 'ok') return this.loads.refused(`all ${type} families`, answer)
      runInAction(() => this.takeFamilies(type, answer.families))
      if (isSaved) this.save()
      return true
    })
  }
  private takeFamilies(type: FamilyType, families: readonly FamilyRecord[]): void {
    // Looks at the answer itself, before former numbers are filled in below. One number is enough,
    // even 0.
    const isCounted = families.some(({ nbHits }) => nbHits !== undefined)
    if (type === 'building') this.buildFamilies = this.familiesOf(families)
    else if (type === 'decoration') {
      this.decorationFamilies = this.familiesOf(families.filter(isDecoration))
      this.materialFamilies = this.familiesOf(families.filter(family => !isDecoration(family)))
      this.areDecorationsFetched = isCounted
    } else {
      // Until the new numbers come, the former ones say more than none.
      const known = new Map(this.productFamilies.map(({ name, nbHits }) => [name, nbHits]))
      // The spread comes last so that a new number wins: with 40 known, a record with `nbHits` 12
      // gives 12 and one without it gives 40. A name not seen before gets undefined, which the
      // model makes 0.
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
        // A refused count leaves its family as it came and the others go on. A call that throws
        // rejects the whole list, and with it the load that asked.
        return answer.kind === 'ok' ? { ...family, nbHits: answer.nbHits } : family
      }),
    )
  }

  // ---- Tags ----

  get needClosedTagsFetch(): boolean {
    return !this.closedTags.size || this.closedTagsLanguageID !== currentLanguageID()
  }
  getClosedTagName(id: string | number): string | undefined {
    return this.closedTags.get(String(id))?.name
  }
  async fetchClosedTags(): Promise<void> {
    // `once`, unlike `load`, doesn't wait for the device's copy, so that is done here. Tags
    // restored in the current language then spare the request.
    await this.loads.reload()
    if (!this.needClosedTagsFetch) return
    await this.loads.once('fetchClosedTags', async () => {
      const answer = await this.calls.getMaterialAndColorClosedTags()
      if (answer.kind !== 'ok') return this.loads.refused('material & color tags', answer)
      runInAction(() => {
        // Keys are made strings because the kept copy has them as object keys; `getClosedTagName`
        // converts its id in the same way.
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
    return this.loads.load('fetchCommunityContentFamily', async () => {
      // `load` has waited for the device's copy by now, so a restored family stays, with its
      // closed tags, and a new one is made only if there is none.
      runInAction(() => (this.communityContentFamily ??= this.communityContent()))
      if (isSaved) this.save()
      return true
    })
  }
  /** The types that a user's product can be of. */
  fetchUserProductClosedTags(): Promise<boolean> {
    return this.loads.load('fetchUserProductClosedTags', async () => {
      const answer = await this.calls.getClosedTags()
      if (answer.kind !== 'ok') return this.loads.refused('userProduct closed tags', answer)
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
  /** A new list for a screen, which owns it. */
  getNewInstance(distributionID = this.getCatalogDistributionID()): LatestProductsModel {
    return new LatestProductsModel(this.api, distributionID)
  }

  // ---- The device's copy ----

  protected async restore(): Promise<void> {
    const kept = await load<CatalogRecord>(CATALOG_STORAGE_KEY)
    if (kept) runInAction(() => this.take(kept))
  }
  private take(kept: CatalogRecord): void {
    // All lists are read before anything changes: a copy that can't be read changes nothing.
    const [products, build, decoration, materials] = [
      kept.productFamilies,
      kept.buildFamilies,
      kept.decorationFamilies,
      kept.materialFamilies,
    ].map(families => this.familiesOf(withPetsStuff(families)))
    // The user may have changed the language since: names of another one are fetched again.
    const isOfLanguage = kept.closedTagsLanguageID === currentLanguageID()
    // With another language the brands stay but lose their categories.
    const brands = this.brandsOf(
      Object.values(kept.brands).map(brand => (isOfLanguage ? brand : { ...brand, categories: [] })),
    )
    const closedTags = new Map(Object.entries(kept.closedTags))
    const types = kept.communityContentFamily.closedTags

    // A kept value that is no known region falls back to 'ALL'.
    this.region.selected = CATALOG_KEYS.find(region => region === kept.selectedCatalog) ?? 'ALL'
    this.productFamilies = products
    // The models hold 0 for a family without a number, so only a number above 0 proves a count
    // here. If all are 0, `needProductCount` stays true.
    this.areProductsCounted = products.some(({ nbHits }) => nbHits)
    this.buildFamilies = build
    this.decorationFamilies = decoration
    this.materialFamilies = materials
    this.brands = brands
    this.closedTags = closedTags
    // The former language id goes in with the former names: they can be shown at once, and
    // `needClosedTagsFetch` still asks for new ones.
    this.closedTagsLanguageID = kept.closedTagsLanguageID
    this.communityContentFamily = this.communityContent(isOfLanguage ? types : [])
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
  /** Keeps the catalog on the device when the app is idle. */
  save(): void {
    // The snapshot is taken when the callback runs, so changes made between the call and the idle
    // moment are kept too.
    whenIdle(
      () => void save(CATALOG_STORAGE_KEY, this.snapshot).catch((error: unknown) => this.loads.report('save', error)),
    )
  }

  /** Renews brands and families once a week. What could not be renewed is tried again at the next call. */
  async weeklyCheck(): Promise<void> {
    await this.loads.reload()
    // While both products and brands are still to be loaded, the check ends here and leaves the
    // date alone.
    if (this.needProductCount && this.needBrandCount) return
    await this.loads.once('weeklyCheck', async () => {
      const last = await load<string>(LAST_UPDATE_KEY)
      // A date that can't be parsed gives NaN, which makes the comparison false, so the renewal
      // goes ahead.
      if (last && Date.parse(last) > weekAgo()) return true
      // Without a date nothing is fetched: the current one is written and the week starts.
      // Otherwise the steps run one after another and stop at the first false, which leaves the
      // old date in place.
      const isRenewed =
        !last ||
        ((await this.fetchAllBrands(false)) &&
          (await this.fetchFamilies('furniture', false)) &&
          (await this.fetchFamilies('building', false)) &&
          (await this.fetchFamilies('decoration', false)))
      if (isRenewed) await save(LAST_UPDATE_KEY, new Date())
      // One save for all the steps, which were told not to save. After a failure it still keeps
      // those that succeeded.
      if (last) this.save()
      return isRenewed
    })
  }

  /**
   * The family holds the lists of one user, so it is dropped and built anew by the next fetch.
   * Region, families and tags stay.
   */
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
  // `setDate` takes 0 and negative days and returns milliseconds: on 3 March it gets -4, which is
  // 24 February in a year without a leap day.
  return date.setDate(date.getDate() - 7)
}
