import type { ApiClient } from '@/services/api/ApiClient'
import { laterCalls } from '@/services/api/laterCalls'
import type { ProductRecord } from '@/services/catalog/product'

import { type ProductPage, ProductPages } from './ProductPages'

/** Its visible name is the text `catalog.communityContent.myContent`. */
export const USER_PRODUCTS_CATEGORY_NAME = 'myContent'
const SLICE = 20

/** The signed-in user's own products, latest change first. The server gives them by the number of a page. */
export class UserContentCategoryModel extends ProductPages {
  readonly id = '1'
  readonly name = USER_PRODUCTS_CATEGORY_NAME

  constructor(private readonly api: ApiClient) {
    super(SLICE, 'UserContentCategory.loadMore')
  }

  /** The first page tells what has changed. */
  override actualize(): Promise<void> {
    return this.loadFrom(0)
  }

  protected async request(from: number): Promise<ProductPage> {
    const page = Math.floor(from / SLICE)
    const answer = await this.ask(page)
    if (answer.kind !== 'ok') return answer
    if (page === 0) return this.hasMoved(answer.products) ? this.askUpTo(this.products.length) : answer
    // A product was added or deleted meanwhile, so the pages before this one have changed: all are loaded again.
    return answer.nbHits === this.nbHits ? answer : this.askUpTo(from + SLICE)
  }
  /** Whether a product further down was changed: it now comes first, and all before it have moved. */
  private hasMoved(first: readonly ProductRecord[]): boolean {
    const below = new Set(this.products.slice(SLICE).map(({ product: [product] }) => product?.productID))
    return first.some(({ productID }) => below.has(productID))
  }
  /** Loads all pages down to a place. */
  private async askUpTo(end: number): Promise<ProductPage> {
    const products = []
    let nbHits: number | undefined
    for (let page = 0; page * SLICE < end; page++) {
      const answer = await this.ask(page)
      if (answer.kind !== 'ok') return answer
      products.push(...answer.products)
      nbHits = answer.nbHits
    }
    return { kind: 'ok', from: 0, products, nbHits }
  }
  private async ask(page: number): Promise<ProductPage> {
    const answer = await laterCalls(this.api).getUserProducts(undefined, page, SLICE)
    return answer.kind === 'ok' ? { kind: 'ok', products: answer.userProducts, nbHits: answer.count } : answer
  }
}
