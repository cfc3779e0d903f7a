import { makeObservable, observable, runInAction } from 'mobx'

import { currentLanguageID } from '@/i18n/language'
import { translate } from '@/i18n/translate'
import { Logger } from '@/services/Logger'
import { laterCalls } from '@/services/api/laterCalls'
import { brandProductsCount, searchProductsCount } from '@/services/catalog/searchBodies'
import { settings } from '@/services/settings'

import type { Status } from '../mixins'
import { ClosedTagsListModel, noneOf, TYPE_TERM } from './ClosedTagsListModel'
import type { BrandCategoryRecord, BrandRecord, CatalogEnvironment, SponsorData } from './catalogRecords'

/** A brand, its products by their types, and what it pays for. */
export class BrandModel {
  readonly id: string
  readonly name: string
  /** Number of its products in the selected region. */
  readonly nbHits: number
  readonly termCategories = TYPE_TERM
  /** Types of the brand's products; empty until they were counted. */
  categories: readonly ClosedTagsListModel[]
  /** Absent until it was asked for. */
  sponsorData: SponsorData | undefined
  status: Status = 'idle'
  /** The types were counted after the catalog was last kept on the device. */
  private needSave = false

  constructor(
    { id, name, nbHits = 0, categories = [], sponsorData }: BrandRecord,
    private readonly catalog: CatalogEnvironment,
    /** The brand of one page, which the catalog neither lists nor keeps. */
    readonly isTemp = false,
  ) {
    this.id = id
    this.name = name
    this.nbHits = nbHits
    this.categories = this.listsOf(categories)
    this.sponsorData = sponsorData
    makeObservable(this, { categories: observable.ref, sponsorData: observable.ref, status: observable })
  }
  get snapshot(): BrandRecord {
    const { id, name, nbHits, termCategories, sponsorData } = this
    return {
      id,
      name,
      nbHits,
      termCategories,
      categories: this.categories.map(({ snapshot }) => snapshot),
      sponsorData,
    }
  }
  get isFetching(): boolean {
    return this.status === 'pending'
  }
  /** For `useNeeded`, with `fetchProductsCountAndTags`. A brand may have no products at all. */
  get needCategories(): boolean {
    return !this.categories.length && this.status !== 'done'
  }

  getImageURL(bucket = settings.storageURL): string {
    return `${bucket}/data/brands/logos/${this.id}/default.png`
  }
  setSponsorData({ offers = {}, geos = null, thumbnailCatalogPushResource = null }: Partial<SponsorData>): void {
    runInAction(() => (this.sponsorData = { offers, geos, thumbnailCatalogPushResource }))
  }

  /** Finds out which types of products the brand has. */
  async fetchProductsCountAndTags(distributionID: string): Promise<void> {
    if (this.isFetching) return
    runInAction(() => (this.status = 'pending'))
    try {
      const categories = await this.countTypes(distributionID)
      runInAction(() => {
        if (categories) this.categories = this.listsOf(categories)
        this.needSave ||= categories !== undefined
        this.status = categories ? 'done' : 'error'
      })
    } catch (error) {
      const message = error instanceof Error ? error.message : ''
      Logger.captureException(`BrandModel.fetchProductsCountAndTags : ${message}`, error)
      runInAction(() => (this.status = 'error'))
    }
  }
  private async countTypes(distributionID: string): Promise<BrandCategoryRecord[] | undefined> {
    const { name } = this
    const { getCountNbHits, getCountNbHitsAndTags } = laterCalls(this.catalog.api)
    const language = currentLanguageID()
    const counted = await getCountNbHitsAndTags(brandProductsCount(name, distributionID), language)
    if (counted.kind !== 'ok') return undefined
    const types: BrandCategoryRecord[] = counted.tagsTypes ?? []

    // The search names only the most frequent types; the last row holds the rest.
    const shown = types.map(({ key }) => key)
    const remaining = await getCountNbHitsAndTags(brandProductsCount(name, distributionID, noneOf(shown)), language)
    if (remaining.kind === 'ok' && remaining.tagsTypes?.length === 1) return [...types, ...remaining.tagsTypes]
    const others = await getCountNbHits(
      searchProductsCount({
        searchKind: 'brand',
        text: name,
        searchType: '',
        filters: [{ value: name, term: 'brand.raw' }],
        typeExclusion: noneOf(shown),
        distributionId: distributionID,
      }),
      language,
    )
    const count = others.kind === 'ok' ? others.nbHits : 0
    return count ? [...types, { key: translate('catalog.othersKey'), count, notIn: shown }] : types
  }
  private listsOf(categories: readonly BrandCategoryRecord[]): ClosedTagsListModel[] {
    return categories.map(category => new ClosedTagsListModel(category, this, this.catalog))
  }

  /** Frees the products when the brand's page has closed. */
  releasedFetchedProducts(): void {
    for (const category of this.categories) category.releaseProducts()
    if (this.needSave && !this.isTemp) this.catalog.save()
    this.needSave = false
  }
}
