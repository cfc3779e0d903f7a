import { makeObservable, observable, runInAction } from 'mobx'

import { currentLanguageID } from '@/i18n/language'
import { Logger } from '@/services/Logger'
import { laterCalls } from '@/services/api/laterCalls'
import { allBrandsCount, type ProductKind } from '@/services/catalog/searchBodies'

import type { Status } from '../mixins'
import { CategoryModel } from './CategoryModel'
import type { CatalogEnvironment, FamilyRecord } from './catalogRecords'

/** What the catalog is entered by: a room, a part of the building, a kind of decoration or of material. */
export class FamilyModel {
  /** The tag of its room. Families of buildings, decoration and materials have none. */
  readonly id: string | undefined
  readonly type: ProductKind | undefined
  readonly name: string
  /** Names its picture. */
  readonly picto: string | undefined
  /** Number of products; 0 until it was counted. */
  readonly nbHits: number
  readonly categories: readonly CategoryModel[]
  /** Names of the brands that have products in it. */
  brandsInResults: readonly string[]
  status: Status = 'idle'

  constructor(
    { id, type, name, picto, nbHits = 0, categories = [], brandsInResults = [] }: FamilyRecord,
    private readonly catalog: CatalogEnvironment,
  ) {
    this.id = id
    this.type = type
    this.name = name
    this.picto = picto
    this.nbHits = nbHits
    this.categories = categories.map(category => new CategoryModel(category, { id, type }, catalog))
    this.brandsInResults = brandsInResults
    makeObservable(this, { brandsInResults: observable.ref, status: observable })
  }
  get snapshot(): FamilyRecord {
    const { id, type, name, picto, nbHits, categories, brandsInResults } = this
    return { id, type, name, picto, nbHits, categories: categories.map(({ snapshot }) => snapshot), brandsInResults }
  }
  get isFetching(): boolean {
    return this.status === 'pending'
  }

  /** Loads all brands of the family, once in a run unless it fails. */
  async fetchAllBrands(): Promise<void> {
    if (this.isFetching || this.status === 'done') return
    runInAction(() => (this.status = 'pending'))
    try {
      const tags = [...new Set(this.categories.flatMap(category => category.tags ?? []))]
      const answer = await laterCalls(this.catalog.api).getCountNbHitsAndFilters(
        allBrandsCount(tags, this.type ?? '', undefined, this.catalog.getCatalogDistributionID()),
        currentLanguageID(),
      )
      runInAction(() => {
        if (answer.kind === 'ok') this.brandsInResults = (answer.aggregations.brands ?? []).map(({ key }) => key)
        this.status = answer.kind === 'ok' ? 'done' : 'error'
      })
    } catch (error) {
      Logger.captureException(`FamilyModel.fetchAllBrands : ${error instanceof Error ? error.message : ''}`, error)
      runInAction(() => (this.status = 'error'))
    }
  }

  releasedFetchedProducts(): void {
    for (const category of this.categories) category.releaseProducts()
  }
}
