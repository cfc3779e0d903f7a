import { makeObservable, observable, runInAction } from 'mobx'

import { currentLanguageID } from '@/i18n/language'
import { translate } from '@/i18n/translate'
import { Logger } from '@/services/Logger'
import type { ApiClient } from '@/services/api/ApiClient'
import { laterCalls } from '@/services/api/laterCalls'
import {
  allBrandsCount,
  type ProductSearch,
  type SearchFilter,
  type SearchType,
  searchProductsCount,
  searchProductsSlice,
} from '@/services/catalog/searchBodies'

import { FilteredPages } from './FilteredPages'
import { type Counted, FACETS, type Facet } from './filterCounts'
import { noneOf } from '../catalog/ClosedTagsListModel'
import type { ProductListModel, ProductPage } from '../catalog/ProductPages'

const SEARCH_SLICE = 12

/** What the history keeps of a search. */
export interface SearchRecord {
  /** What was tapped instead of typing, such as a brand. */
  type?: string
  searchInput: string
  searchType: SearchType
  /** Tag of the room to which the search is restricted. */
  searchFamily?: string
  searchNbHits?: number
  filters?: readonly SearchFilter[]
  /** Names of types that are left out of the results. */
  notIn?: readonly string[]
  distributionID: string
  /** Partner brands, whose products come first. */
  partnerBrandNames?: readonly string[]
}
/** The shelf or brand that is looked through: nothing was typed. */
export interface Browsed {
  categoryTags?: readonly string[]
  categoryName?: string
  familyID?: string
}

/** One search: its results from anywhere in their list, and the filters with what each of them would give. */
export class SearchItemModel extends FilteredPages {
  readonly type: string | undefined
  readonly searchInput: string
  readonly searchType: SearchType
  readonly notIn: readonly string[]
  readonly distributionID: string
  searchFamily: string | undefined
  partnerBrandNames: readonly string[]
  /** Names of the brands that have products among the results. */
  brandsInResults: readonly string[] = []

  constructor(
    record: SearchRecord,
    private readonly api: ApiClient,
    private readonly browsed?: Browsed,
  ) {
    super(SEARCH_SLICE, 'SearchItemModel.fetchSearchProducts', record.searchNbHits, record.filters)
    this.type = record.type
    this.searchInput = record.searchInput
    this.searchType = record.searchType
    this.searchFamily = record.searchFamily
    this.notIn = record.notIn ?? []
    this.distributionID = record.distributionID
    this.partnerBrandNames = record.partnerBrandNames ?? []
    makeObservable(this, {
      searchFamily: observable,
      partnerBrandNames: observable.ref,
      brandsInResults: observable.ref,
    })
  }
  get snapshot(): SearchRecord {
    const { type, searchInput, searchType, searchFamily, searchNbHits, notIn, distributionID } = this
    return {
      type,
      searchInput,
      searchType,
      searchFamily,
      searchNbHits,
      filters: this.originalFilters,
      notIn,
      distributionID,
    }
  }

  get searchResults(): readonly ProductListModel[] {
    return this.products
  }
  get searchNbHits(): number | undefined {
    return this.nbHits
  }
  get hasNoResult(): boolean {
    return this.nbHits === 0
  }
  /** The user looks through a category: such a search never enters the history. */
  get isCatalogSearch(): boolean {
    return this.browsed !== undefined
  }
  get isCommunityContentSearch(): boolean {
    return this.searchType === 'community_content'
  }
  get title(): string {
    const { searchInput, searchNbHits: count, browsed } = this
    if (browsed?.categoryName) return count ? `${browsed.categoryName} (${count})` : browsed.categoryName
    return count ? `${searchInput} (${count} ${translate('search.results')})`.trim() : searchInput
  }

  // ---- Results ----

  /** Loads a page from anywhere, unless one is on its way. */
  fetchSearchProducts(from = 0, size = SEARCH_SLICE): Promise<void> {
    return this.loadFrom(from, size)
  }
  protected async request(from: number, size: number): Promise<ProductPage> {
    const body = searchProductsSlice(this.searchWith(this.originalFilters), from, size)
    // What stands above the products is loaded together with them, or it would push them down later.
    const [page] = await Promise.all([
      laterCalls(this.api).getProductSlice(body, currentLanguageID(), this.isCommunityContentSearch),
      from === 0 && this.findBrands(),
    ])
    return page
  }
  private async findBrands(): Promise<void> {
    const { searchType, distributionID, searchInput, browsed = {} } = this
    if (searchType === 'community_content' || !this.partnerBrandNames.length) return
    try {
      const answer = await laterCalls(this.api).getCountNbHitsAndFilters(
        allBrandsCount([...(browsed.categoryTags ?? [])], searchType, browsed.familyID, distributionID, searchInput),
        currentLanguageID(),
      )
      if (answer.kind !== 'ok') return
      runInAction(() => (this.brandsInResults = (answer.aggregations.brands ?? []).map(({ key }) => key)))
    } catch (error) {
      Logger.captureException(`SearchItemModel.findBrands : ${error instanceof Error ? error.message : ''}`, error)
    }
  }
  private searchWith(filters: readonly SearchFilter[]): ProductSearch {
    const { type, searchInput, searchType, notIn, distributionID, partnerBrandNames, browsed = {} } = this
    return {
      searchKind: type ?? 'fulltext',
      text: searchInput,
      searchType,
      filters: [...filters],
      typeExclusion: notIn.length ? noneOf(notIn) : undefined,
      categoryTags: [...(browsed.categoryTags ?? [])],
      categoryName: browsed.categoryName,
      familyTag: browsed.familyID,
      distributionId: distributionID,
      partnerBrandNames: [...partnerBrandNames],
    }
  }

  protected count(filters: readonly SearchFilter[], facets: readonly Facet[]): Promise<Counted> {
    const body = searchProductsCount(this.searchWith(filters))
    return laterCalls(this.api).getCountNbHitsAndFilters(
      { ...body, aggs: allValuesOf(facets) },
      currentLanguageID(),
      this.isCommunityContentSearch,
    )
  }

  override validateChanges(): void {
    super.validateChanges()
    runInAction(() => {
      this.searchFamily = this.filters.find(({ term }) => term === 'closed_tags.Room.raw')?.value
    })
  }
}

/** By default the server only counts the most frequent values, and the others would seem to have no results. */
const allValuesOf = (facets: readonly Facet[]) =>
  Object.fromEntries(facets.map(facet => [facet, { terms: { field: FACETS[facet], size: 200 } }]))
