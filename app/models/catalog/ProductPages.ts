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
  /** How many there are in all. */
  nbHits?: number
  /** Where the page begins, when it isn't where it was asked for. */
  from?: number
}>

/**
 * A list of products that grows page by page. The places of a page are there at once, so a screen draws them before the
 * products arrive; those that a page leaves empty go again, and with a failure all of them.
 */
export abstract class ProductPages {
  products: readonly ProductListModel[] = []
  /** How many there are in all; absent until it was counted. */
  nbHits: number | undefined
  status: Status = 'idle'
  /** The last page didn't come; it is still missing while it is asked for again. */
  private hasFailed = false
  private running: Promise<void> | undefined
  /** Counts how often the list was emptied: a page that was asked for before is of no use any more. */
  private releases = 0

  constructor(
    private readonly pageSize: number,
    /** Names the list in reports. */
    private readonly context: string,
    nbHits?: number,
  ) {
    this.nbHits = nbHits
    makeObservable<this, 'hasFailed'>(this, {
      products: observable.ref,
      nbHits: observable,
      status: observable,
      hasFailed: observable,
      isFetching: computed,
      canLoadMore: computed,
      isPageMissing: computed,
    })
  }
  protected abstract request(from: number, size: number): Promise<ProductPage>

  get isFetching(): boolean {
    return this.status === 'pending'
  }
  /** The end of the list may ask for more. After a failure `useNeeded` does, with its pauses. */
  get canLoadMore(): boolean {
    return !this.isFetching && !this.hasFailed && this.products.length < (this.nbHits ?? 0)
  }
  /** For `useNeeded`, with `loadMore`: there is nothing to show yet, or the last page didn't come. */
  get isPageMissing(): boolean {
    return this.hasFailed || (this.nbHits !== 0 && !this.products[0]?.product.length)
  }

  firstFetch(): Promise<void> {
    return this.products.length ? Promise.resolve() : this.loadMore()
  }
  /** Loads the next page. Whoever asks meanwhile waits for the same one. */
  loadMore(): Promise<void> {
    const { length } = this.products
    return length && length === this.nbHits ? Promise.resolve() : this.loadFrom(length)
  }
  /** Starts the list anew. */
  refresh(): Promise<void> {
    this.releaseProducts()
    return this.loadMore()
  }
  /** Forgets the products, not their number. */
  releaseProducts(): void {
    this.releases++
    this.running = undefined
    runInAction(() => {
      this.products = []
      this.hasFailed = false
      this.status = 'idle'
    })
  }

  protected loadFrom(from: number): Promise<void> {
    if (this.running) return this.running
    const running = this.load(from).finally(() => {
      if (this.running === running) this.running = undefined
    })
    this.running = running
    return running
  }
  private async load(from: number): Promise<void> {
    const { releases, pageSize } = this
    const to = Math.min(from + pageSize, this.nbHits || Infinity)
    runInAction(() => {
      this.status = 'pending'
      // A whole list that is asked for again keeps its form, an empty one too.
      if (this.products.length !== this.nbHits)
        this.products = [...this.products, ...emptyPlaces(this.products.length, to)]
    })
    const answer = await this.request(from, pageSize).catch((error: unknown): ProductPage => {
      Logger.captureException(`${this.context} : ${error instanceof Error ? error.message : ''}`, error)
      return { kind: 'unknown', temporary: true }
    })
    if (releases !== this.releases) return
    runInAction(() => {
      this.hasFailed = answer.kind !== 'ok'
      if (answer.kind === 'ok') this.take(answer.from ?? from, to, answer.products, answer.nbHits)
      else this.products = this.products.filter(({ product }) => product.length)
      this.status = answer.kind === 'ok' ? 'done' : 'error'
    })
  }
  private take(from: number, to: number, records: readonly ProductRecord[], counted: number | undefined): void {
    const end = from + records.length
    // A page without products is behind the last one, whatever was counted.
    const nbHits = records.length ? (counted ?? end) : from
    // In a list that has changed, what follows the page is out of step with it.
    const after = nbHits === this.nbHits ? this.products.slice(to) : []
    const filled = records.map((record, i): ProductListModel => ({ index: from + i, product: [new Product(record)] }))
    this.products = [...this.products.slice(0, from), ...filled, ...after]
    this.nbHits = nbHits
  }
}

const emptyPlaces = (from: number, to: number): ProductListModel[] =>
  Array.from({ length: Math.max(0, to - from) }, (_, i) => ({ index: from + i, product: [] }))
