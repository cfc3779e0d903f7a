import { computed, makeObservable, observable, runInAction } from 'mobx'

import { currentLanguageID } from '@/i18n/language'
import { whenIdle } from '@/platform/idle'
import { Logger } from '@/services/Logger'
import type { FurnitureRating } from '@/services/api/ai'
import { laterCalls } from '@/services/api/laterCalls'
import { ALLDistributionId, searchProductsCount, type SearchType } from '@/services/catalog/searchBodies'
import { load, save } from '@/services/storage'

import { FeatureStore, offerStore } from '../FeatureStore'
import type { RootStore } from '../RootStore'
import { readEach } from '../readEach'
import { SEARCH_STORE_STORAGE_KEY } from '../storageKeys'
import { useStores } from '../stores'
import { useReloaded } from '../useReloaded'
import { type Browsed, SearchItemModel, type SearchRecord } from './SearchItemModel'

const LONGEST_HISTORY = 100
/** Their shelves are the same in all regions. */
const WORLDWIDE: readonly SearchType[] = ['community_content', 'build', 'material']

export interface Suggestions {
  categories: readonly string[]
  brands: readonly string[]
}
export const noSuggestions: Suggestions = { categories: [], brands: [] }

/** What identifies a search in the history. */
type SearchKey = Pick<SearchRecord, 'searchType' | 'searchInput' | 'searchFamily' | 'type'>

/** The history of searches, and what is suggested while somebody types. */
export class SearchStore extends FeatureStore {
  /** Searches that found something, the latest first. */
  searches: readonly SearchItemModel[] = []
  /** Searches that screens got since the last sign-out. A covered screen may close its search only after the next sign-in. */
  private opened = new WeakSet<SearchItemModel>()
  /** Ids of product types by their names without accents and capitals, for each language. */
  private readonly types = new Map<number, ReadonlyMap<string, string>>()

  constructor(root: RootStore) {
    super(root)
    makeObservable(this, {
      searches: observable.ref,
      recentSearches: computed,
      recentCommunitySearches: computed,
    })
  }
  private get catalog() {
    return this.root.catalogStore
  }
  private distributionOf(searchType: SearchType): string {
    return WORLDWIDE.includes(searchType) ? ALLDistributionId : this.catalog.getCatalogDistributionID()
  }

  // ---- History ----

  /** Searches in the selected region. */
  get recentSearches(): SearchItemModel[] {
    return this.searches.filter(
      ({ isCommunityContentSearch, searchType, distributionID }) =>
        !isCommunityContentSearch && distributionID === this.distributionOf(searchType),
    )
  }
  get recentCommunitySearches(): SearchItemModel[] {
    return this.searches.filter(({ isCommunityContentSearch }) => isCommunityContentSearch)
  }

  /** Puts a search at the top of the history, in place of an equal one made before. */
  addSearch(item: SearchItemModel): void {
    const known = this.find(item, text => text)
    const others = this.searches.filter(other => other !== known)
    runInAction(() => (this.searches = [known ?? item, ...others].slice(0, LONGEST_HISTORY)))
  }
  removeSearch(item: SearchItemModel): void {
    runInAction(() => (this.searches = this.searches.filter(other => other !== item)))
  }
  /** Called when a screen closes its search: it enters the history if it found something. */
  cleanSearch(item: SearchItemModel): void {
    if (item.isCatalogSearch || !this.opened.has(item)) return
    this.removeSearch(item)
    if (item.searchNbHits) this.addSearch(item)
    item.clean()
    this.save()
  }
  private find(
    { searchType, searchInput, searchFamily, type }: SearchKey,
    fold: (text: string) => string,
  ): SearchItemModel | undefined {
    const distributionID = this.distributionOf(searchType)
    return this.searches.find(
      item =>
        item.searchType === searchType &&
        item.searchFamily === searchFamily &&
        (item.type ?? '') === (type ?? '') &&
        item.distributionID === distributionID &&
        fold(item.searchInput) === fold(searchInput),
    )
  }

  save(): void {
    whenIdle(() => {
      const searches = this.searches.filter(({ searchNbHits }) => searchNbHits).map(({ snapshot }) => snapshot)
      save(SEARCH_STORE_STORAGE_KEY, { searches }).catch((error: unknown) => this.report('save', error))
    })
  }
  async reload(): Promise<void> {
    const { session } = this
    this.setStatus('pending')
    try {
      const kept = await load<{ searches: SearchRecord[] }>(SEARCH_STORE_STORAGE_KEY)
      const searches = readEach('SearchStoreModel.reload', kept?.searches ?? [], record => {
        if (typeof record.searchInput !== 'string') throw new Error('A search without its text')
        return new SearchItemModel(record, this.api)
      })
      if (session !== this.session) return
      // A user who came by a link may have searched before the history was read.
      runInAction(() => (this.searches = [...this.searches, ...searches]))
    } catch (error) {
      this.report('reload', error)
    }
    this.setStatus('done')
  }

  /** The history on the device is deleted by `setupRootStore`, as this store may not have been made. */
  override reset(): void {
    this.searches = []
    this.opened = new WeakSet()
    this.setStatus('idle')
  }

  // ---- Searches ----

  /**
   * Finds a search in the history, with its filters, or makes a new one. That one enters the history when its screen
   * closes.
   */
  getSearch(
    searchType: SearchType,
    searchInput: string,
    roomTag?: string,
    brandName?: string,
    type?: string,
  ): SearchItemModel {
    const key = { searchType, searchInput, searchFamily: roomTag, type }
    const known = this.find(key, text => text.toLowerCase())
    if (known) {
      runInAction(() => (known.partnerBrandNames = this.partnerBrandNames))
      return this.open(known)
    }
    const filters = [
      ...(roomTag ? [{ value: roomTag, term: 'closed_tags.Room.raw', closed_tags: roomTag }] : []),
      ...(brandName ? [{ value: brandName, term: 'brand.raw' }] : []),
    ]
    return this.open(new SearchItemModel({ ...key, filters, ...this.surroundings(searchType) }, this.api))
  }
  /** Looks through a shelf or a brand. */
  createCatalogSearch(
    { type = 'fulltext', ...search }: Omit<SearchRecord, 'distributionID' | 'partnerBrandNames' | 'searchNbHits'>,
    browsed: Browsed,
  ): SearchItemModel {
    return this.open(
      new SearchItemModel({ ...search, type, ...this.surroundings(search.searchType) }, this.api, browsed),
    )
  }
  private open(item: SearchItemModel): SearchItemModel {
    this.opened.add(item)
    return item
  }
  private surroundings(searchType: SearchType): Pick<SearchRecord, 'distributionID' | 'partnerBrandNames'> {
    return { distributionID: this.distributionOf(searchType), partnerBrandNames: this.partnerBrandNames }
  }
  private get partnerBrandNames(): string[] {
    return this.catalog.partnerBrandsList.map(({ name }) => name)
  }

  /** Categories and brands that begin with what was typed. */
  async getAutoCompleteSuggestions(prefix: string): Promise<Suggestions> {
    if (!prefix) return noSuggestions
    try {
      const region = this.catalog.getCatalogDistributionID()
      const answer = await laterCalls(this.api).autoCompleteSuggestions(prefix, region)
      if (answer.kind === 'ok') return { ...noSuggestions, ...answer.autoCompleteSuggestions }
      Logger.devLog('Failed to fetch auto complete suggestions', answer)
    } catch (error) {
      this.report('getAutoCompleteSuggestions', error)
    }
    return noSuggestions
  }

  // ---- For others ----

  /** Tells which types of products a text means, the likeliest first, and the name of that one. */
  async resolveCategory(text: string, max = 3): Promise<{ ids: string[]; name: string } | null> {
    const wanted = text.trim()
    if (!wanted) return null
    await this.catalog.reload()
    const body = searchProductsCount({
      searchKind: 'fulltext',
      text: wanted,
      searchType: 'furniture',
      distributionId: this.catalog.getCatalogDistributionID(),
    })
    const answer = await laterCalls(this.api).getCountNbHitsAndFilters(body, currentLanguageID())
    const found = answer.kind === 'ok' ? (answer.aggregations.closed_tags_type ?? []) : []
    // The most frequent type comes first, unless another name fits the text better: a search for lamps also finds many
    // side tables for them.
    const names = [...found].sort((a, b) => likeness(b.key, wanted) - likeness(a.key, wanted)).slice(0, max)
    const types = names.length ? await this.typesByName() : undefined
    const known = names.flatMap(({ key }) => {
      const id = types?.get(foldName(key))
      return id === undefined ? [] : [{ id, name: key }]
    })
    return known.length ? { ids: [...new Set(known.map(({ id }) => id))], name: known[0].name } : null
  }
  private async typesByName(): Promise<ReadonlyMap<string, string> | undefined> {
    const language = currentLanguageID()
    const held = this.types.get(language)
    if (held) return held
    const answer = await laterCalls(this.api).getClosedTags()
    if (answer.kind !== 'ok') return undefined
    const types = new Map(answer.closedTags.map(({ id, name }) => [foldName(name), String(id)]))
    this.types.set(language, types)
    return types
  }

  /** What the user thinks of the furniture that was found in a picture. */
  async rateFurnitureDetection(rating: FurnitureRating): Promise<void> {
    await laterCalls(this.api).rateFurnitureDetection(rating)
  }

  private report(operation: string, error: unknown): void {
    Logger.captureException(`SearchStoreModel.${operation} : ${error instanceof Error ? error.message : ''}`, error)
  }
}
offerStore('searchStore', SearchStore)

export const useSearchStore = (): SearchStore => useReloaded(useStores().searchStore)

const foldName = (name: string): string => name.toLowerCase().normalize('NFD').replace(/\p{M}/gu, '').trim()

/** How many words a type's name shares with what was asked. */
function likeness(name: string, asked: string): number {
  const wordsOf = (text: string) => foldName(text).split(/\s+/).map(singular)
  const words = wordsOf(asked)
  return wordsOf(name).filter(word => words.includes(word)).length
}
const singular = (word: string): string => word.replace(/s$/, '')
