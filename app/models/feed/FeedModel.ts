import { computed, makeObservable, observable, runInAction } from 'mobx'

import { Logger } from '@/services/Logger'
import type { Api } from '@/services/api/Api'
import type { FeedItem, FeedPage } from '@/services/api/feed'
import { settings } from '@/services/settings'

import type { Status } from '../mixins'
import { countOfFilters, DefaultFilterState, type FilterState, similarTo } from './FeedFiltersModel'
import { FeedImageItemModel } from './FeedImageItemModel'
import { MediaForFeedModel } from './MediaForFeedModel'

export const DEFAULT_FEED_SLICE = 12
const FEW_RESULTS = 4

export interface FeedOptions {
  /** Number of pictures in a page. */
  slice?: number
  filters?: FilterState
  /** When the filters find few pictures, they are shown apart, with similar ones below them. */
  enableFewResultMode?: boolean
  /** The picture that the page around the feed shows. It never comes as one of the others. */
  mediaIdToExclude?: number
}
export interface FetchOptions extends Partial<FilterState> {
  /** Starts the list anew; otherwise the next page is added. */
  replace?: boolean
  /** Asks for similar pictures, with weaker filters. */
  fewResultActive?: boolean
}
/** The places that a page is to fill. */
type Places = { from: number; to: number }

/** An endless list of pictures, page by page. Each screen that shows one has its own. */
export class FeedModel {
  /** The pictures in the feed's order. Places whose picture never came stay, as the next offset counts them. */
  feed: readonly FeedImageItemModel[]
  /** What the user narrowed the feed to. Similar pictures are asked for with fewer filters. */
  filters: FilterState
  readonly slice: number
  readonly enableFewResultMode: boolean
  private readonly excluded: number | undefined
  /** The number of pictures in the whole feed; undefined until the server said it. */
  projectsTotal: number | undefined = undefined
  /** Where the latest page ended. */
  projectsRead = 0
  isReplacing = false
  keyHolderCount = 0
  fewResultActive = false
  fewResultsFeed: readonly FeedImageItemModel[] = []
  status: Status = 'idle'
  /** The page that failed to load. It is asked for again before any other. */
  failedPage: Places | null = null
  /** The places that the present request is to fill. */
  private pending: Places | null = null
  private similar = similarTo(DefaultFilterState)
  /** Counts requests: answers to an earlier one are dropped. */
  private fetches = 0

  constructor(
    private readonly api: Api,
    {
      slice = DEFAULT_FEED_SLICE,
      filters = DefaultFilterState,
      enableFewResultMode = true,
      mediaIdToExclude,
    }: FeedOptions = {},
  ) {
    this.slice = slice
    this.filters = filters
    this.enableFewResultMode = enableFewResultMode
    this.excluded = mediaIdToExclude
    this.feed = this.places({ from: 0, to: slice })
    makeObservable<this, 'pending'>(this, {
      feed: observable.ref,
      filters: observable.ref,
      projectsTotal: observable,
      projectsRead: observable,
      isReplacing: observable,
      keyHolderCount: observable,
      fewResultActive: observable,
      fewResultsFeed: observable.ref,
      status: observable,
      failedPage: observable.ref,
      pending: observable.ref,
      shownFeed: computed,
    })
  }

  get isFetching(): boolean {
    return this.status === 'pending'
  }
  get canLoadMore(): boolean {
    return this.projectsTotal !== undefined && this.projectsRead < this.projectsTotal
  }
  /** Part of the keys of the list's rows, so that those of a new list are drawn anew. */
  get keyHolder(): number {
    return this.fewResultActive ? -1 : this.keyHolderCount
  }
  get nbFilters(): number {
    return countOfFilters(this.filters)
  }
  get noResultFound(): boolean {
    return this.nbFilters > 0 && !this.canLoadMore && !this.isFetching && this.feed.length === 0
  }
  get isFirstFetchNeeded(): boolean {
    // A feed without any picture isn't asked for again: the answer would be the same.
    const isAnswered = this.status === 'done' && !this.failedPage && this.feed.length > 0
    return !this.isFetching && !this.noResultFound && !isAnswered && !this.feed[0]?.sourceSmall
  }
  /** The pictures, and the places where one can still arrive. */
  get shownFeed(): readonly FeedImageItemModel[] {
    if (this.status === 'idle') return this.feed
    const { from, to } = this.pending ?? this.failedPage ?? { from: 0, to: 0 }
    return this.feed.filter(({ imageHQR, index }) => imageHQR || (index >= from && index < to))
  }

  /** Fetches a page. While one is on its way, nothing else is asked. */
  async fetchHQR({ replace = true, fewResultActive = false, ...wanted }: FetchOptions = {}): Promise<void> {
    if (!replace && !this.canLoadMore) {
      Logger.devLog('Reach nb project limit %d', this.projectsRead)
      return
    }
    if (this.isFetching) return
    const isRelaxed = fewResultActive && this.enableFewResultMode
    const filters = { ...this.filters, ...wanted }
    const fetch = ++this.fetches
    const page = runInAction(() => this.begin(replace, isRelaxed, filters))
    const answer = await (isRelaxed ? this.requestSimilar(page.from) : this.request(filters, page.from))
    if (fetch !== this.fetches) return
    // In one step with the end of the request, so that whoever waits for it finds the pictures there.
    runInAction(() => {
      if (answer?.kind === 'ok') this.receive(answer, page, replace && !isRelaxed)
      this.failedPage = answer?.kind === 'ok' ? null : page
      this.pending = null
      this.status = answer ? 'done' : 'error'
    })
  }

  /** Adds the places of the page before its pictures come, so that nothing moves when they arrive. */
  private begin(replace: boolean, isRelaxed: boolean, filters: FilterState): Places {
    this.status = 'pending'
    this.isReplacing = replace
    if (replace) this.keyHolderCount++
    if (!isRelaxed) {
      this.fewResultActive = false
      this.fewResultsFeed = []
      this.filters = filters
    }
    const page = this.nextPage(replace)
    const places = this.places(page)
    this.feed = replace ? places : [...this.feed.slice(0, page.from), ...places, ...this.feed.slice(page.to)]
    this.pending = page
    return page
  }
  private nextPage(replace: boolean): Places {
    if (!replace && this.failedPage) return this.failedPage
    const from = replace ? 0 : this.feed.length
    const to = from + this.slice
    return { from, to: this.projectsTotal ? Math.min(to, this.projectsTotal) : to }
  }
  private places({ from, to }: Places): FeedImageItemModel[] {
    return Array.from({ length: Math.max(0, to - from) }, (_, i) => new FeedImageItemModel(from + i, this.keyHolder))
  }

  /**
   * Asks for similar pictures. The first page tries weaker and weaker filters; later pages keep those that found
   * something.
   */
  private async requestSimilar(offset: number): Promise<FeedPage | undefined> {
    if (offset === 0) this.similar = similarTo(this.filters)
    // Around a single picture there is no group of few pictures above, so the similar ones may include them.
    const above = this.excluded === undefined ? this.fewResultsFeed : []
    const shown = new Set(above.map(({ imageHQR }) => imageHQR?.media.id))
    for (;;) {
      const [filters, ...others] = this.similar
      const answer = await this.request(filters, offset)
      // The pictures that stand above don't count as further ones.
      const hasNoOthers = answer?.kind === 'ok' && answer.roomWithImagesHQR.every(({ media }) => shown.has(media.id))
      const [next, ...rest] = others
      if (offset > 0 || !hasNoOthers || !next) return answer
      this.similar = [next, ...rest]
    }
  }
  /** Answers undefined when the request itself failed. */
  private async request(filters: FilterState, offset: number): Promise<FeedPage | undefined> {
    try {
      if (!filters.maxFloorArea) return await this.api.getHQRInspirationNext(filters, offset, this.excluded)
      // Loaded when needed, as the first tab shows without it.
      const { searchMedias } = await import('@/services/catalog/searchMedias')
      return await this.api.getHQRInspirationForAutoFurnish(
        `${settings.storageURL}/data/rovelleProjects/`,
        '/3/search/medias',
        searchMedias(offset, this.slice, { ...filters, mediaIdToExclude: this.excluded }),
      )
    } catch (error) {
      Logger.captureException('feed-model.fetchHQR : ', error)
      return undefined
    }
  }

  private receive(answer: Extract<FeedPage, { kind: 'ok' }>, { from }: Places, canBeFew: boolean): void {
    const { roomWithImagesHQR: pictures, totalOfRoom } = answer
    if (this.enableFewResultMode && canBeFew && pictures.length <= FEW_RESULTS) {
      this.fewResultActive = true
      this.fewResultsFeed = this.items(pictures, 0)
      this.projectsRead = 0
      this.projectsTotal = 0
      return
    }
    const end = from + pictures.length
    this.feed = [...this.feed.slice(0, from), ...this.items(pictures, from), ...this.feed.slice(end)]
    this.projectsRead = end
    this.projectsTotal = pictures.length < this.slice ? this.feed.length : totalOfRoom
  }
  private items(pictures: readonly FeedItem[], from: number): FeedImageItemModel[] {
    return pictures.map(
      (picture, i) => new FeedImageItemModel(from + i, this.keyHolder, new MediaForFeedModel(picture)),
    )
  }

  /** Drops all pictures, and the answers that are still on their way. */
  purge(): void {
    this.fetches++
    runInAction(() => {
      this.feed = []
      this.fewResultsFeed = []
      this.projectsRead = 0
      this.pending = null
      this.failedPage = null
      this.status = 'done'
    })
  }
}
