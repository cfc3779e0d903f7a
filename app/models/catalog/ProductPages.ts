import { computed, makeObservable, observable, runInAction } from 'mobx'

import { Logger } from '@/services/Logger'
import type { Answer } from '@/services/api/problem'
import type { ProductRecord } from '@/services/catalog/product'

import type { Status } from '../mixins'
import { Product } from './Product'

/** A place in a list that is loaded page by page. Without a product it is still on its way. */
export interface ProductListModel {
  /** Its place in the whole list, from 0. */
  readonly index: number
  readonly product: readonly [] | readonly [Product]
}

export type ProductPage = Answer<{
  products: readonly ProductRecord[]
  /** The number of products in the whole list. */
  nbHits?: number
  /** Where the page begins, if that isn't where it was asked for. */
  from?: number
}>

interface Page {
  from: number
  size: number
}

/**
 * A list of products that grows page by page, in both directions when it was begun in its middle. The places of a page
 * are there at once, so a screen draws them before the products arrive; those that a page leaves empty go again, and
 * with a failure all of them.
 */
export abstract class ProductPages {
  products: readonly ProductListModel[] = []
  /** The number of products in the whole list; undefined until it was counted. */
  nbHits: number | undefined
  status: Status = 'idle'
  /** The page that failed to load. It counts as missing until it has come. */
  private missing: Page | undefined = undefined
  private running: Promise<void> | undefined
  /** Counts how often the list was emptied: pages that were asked for before that are dropped. */
  private releases = 0

  constructor(
    private readonly pageSize: number,
    /** Names the list in reports. */
    private readonly context: string,
    nbHits?: number,
  ) {
    this.nbHits = nbHits
    makeObservable<this, 'missing'>(this, {
      products: observable.ref,
      nbHits: observable,
      status: observable,
      missing: observable.ref,
      isFetching: computed,
      canLoadMore: computed,
      canLoadPrevious: computed,
      isPageMissing: computed,
      hasProducts: computed,
    })
  }
  protected abstract request(from: number, size: number): Promise<ProductPage>

  get isFetching(): boolean {
    return this.status === 'pending'
  }
  /** Where the loaded part begins and ends in the whole list. */
  get start(): number {
    return this.products[0]?.index ?? 0
  }
  get end(): number {
    return this.start + this.products.length
  }
  /** Whether scrolling to the end may load more. After a failure `useNeeded` does that, with its pauses. */
  get canLoadMore(): boolean {
    return !this.isFetching && !this.missing && this.end < (this.nbHits ?? 0)
  }
  get canLoadPrevious(): boolean {
    return !this.isFetching && !this.missing && this.start > 0
  }
  /** Empty places of a page that is asked for again after a failure don't count. */
  get hasProducts(): boolean {
    return this.products.some(({ product }) => product.length)
  }
  /** For `useNeeded`, with `loadMore`: there is nothing to show yet, or the last page didn't come. */
  get isPageMissing(): boolean {
    return this.missing !== undefined || (this.nbHits !== 0 && !this.hasProducts)
  }

  firstFetch(): Promise<void> {
    return this.products.length ? Promise.resolve() : this.loadMore()
  }
  /** Loads the page that didn't come, or else the next one. Whoever asks meanwhile waits for the same one. */
  loadMore(): Promise<void> {
    const { missing, products, end } = this
    if (missing) return this.loadFrom(missing.from, missing.size)
    return products.length && end === this.nbHits ? Promise.resolve() : this.loadFrom(end)
  }
  /** Loads the page before the first one, once no other is on its way. */
  async loadPrevious(): Promise<void> {
    await this.running
    if (this.canLoadPrevious) await this.loadFrom(Math.max(this.start - this.pageSize, 0))
  }
  /** Starts the list anew. */
  refresh(): Promise<void> {
    this.releaseProducts()
    return this.loadMore()
  }
  /** Loads what is there again, in place. */
  actualize(): Promise<void> {
    return this.products.length ? this.loadFrom(this.start, this.products.length) : Promise.resolve()
  }
  /** Forgets the products, not their number. */
  releaseProducts(): void {
    this.releases++
    this.running = undefined
    runInAction(() => {
      this.products = []
      this.missing = undefined
      this.status = 'idle'
    })
  }

  protected loadFrom(from: number, size = this.pageSize): Promise<void> {
    this.running ??= this.load({ from, size })
    return this.running
  }
  private async load(page: Page): Promise<void> {
    const { releases, start, end, nbHits } = this
    const { from, size } = page
    const isInFront = from < start
    const to = Math.min(from + size, isInFront ? start : nbHits || Infinity)
    runInAction(() => {
      this.status = 'pending'
      if (isInFront) this.products = [...emptyPlaces(from, to), ...this.products]
      // A whole list that is loaded again keeps its rows meanwhile, even if there are none.
      else if (end !== nbHits) this.products = [...this.products, ...emptyPlaces(Math.max(from, end), to)]
    })
    const answer = await this.request(from, size).catch((error: unknown): ProductPage => {
      Logger.captureException(`${this.context} : ${error instanceof Error ? error.message : ''}`, error)
      return { kind: 'unknown', temporary: true }
    })
    if (releases !== this.releases) return
    // The list was opened at a place behind its present end, as it has become shorter: it begins at its start instead.
    const isAstray = from > 0 && !this.hasProducts
    if (isAstray && answer.kind === 'ok' && !answer.products.length) return this.refresh()
    // Cleared together with the new products: a list whose end is in view asks for the next page at once, and only
    // then.
    this.running = undefined
    runInAction(() => {
      this.missing = answer.kind === 'ok' ? undefined : page
      if (answer.kind !== 'ok') this.products = this.products.filter(({ product }) => product.length)
      else if (isInFront) this.fill(from, to, answer.products.slice(0, to - from))
      else this.take(answer.from ?? from, to, answer.products, answer.nbHits)
      this.status = answer.kind === 'ok' ? 'done' : 'error'
    })
  }
  private take(from: number, to: number, records: readonly ProductRecord[], counted: number | undefined): void {
    const end = from + records.length
    // A page without products lies behind the last one, whatever the count said.
    const nbHits = records.length ? (counted ?? end) : from
    // If the number of products has changed, what follows this page no longer fits to it and is dropped.
    this.fill(from, nbHits === this.nbHits ? Math.max(to, end) : Infinity, records)
    this.nbHits = nbHits
  }
  /** Puts products into the places `from` to `to`. */
  private fill(from: number, to: number, records: readonly ProductRecord[]): void {
    this.products = [
      ...this.products.filter(({ index }) => index < from),
      ...records.map((record, i): ProductListModel => ({ index: from + i, product: [new Product(record)] })),
      ...this.products.filter(({ index }) => index >= to),
    ]
  }
}

const emptyPlaces = (from: number, to: number): ProductListModel[] =>
  Array.from({ length: Math.max(0, to - from) }, (_, i) => ({ index: from + i, product: [] }))
