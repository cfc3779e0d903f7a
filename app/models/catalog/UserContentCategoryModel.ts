import type { ApiClient } from '@/services/api/ApiClient'
import { laterCalls } from '@/services/api/laterCalls'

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

  /** Loads the first page again, in place. */
  actualize(): Promise<void> {
    return this.loadFrom(0)
  }

  protected async request(from: number): Promise<ProductPage> {
    const page = Math.floor(from / SLICE)
    const answer = await this.ask(page)
    if (answer.kind !== 'ok' || page === 0 || answer.nbHits === this.nbHits) return answer
    // Something was added or deleted since: the pages before this one hold other products now.
    const products = []
    for (let before = 0; before < page; before++) {
      const earlier = await this.ask(before)
      if (earlier.kind !== 'ok') return earlier
      products.push(...earlier.products)
    }
    return { ...answer, from: 0, products: [...products, ...answer.products] }
  }
  private async ask(page: number): Promise<ProductPage> {
    const answer = await laterCalls(this.api).getUserProducts(undefined, page, SLICE)
    return answer.kind === 'ok' ? { kind: 'ok', products: answer.userProducts, nbHits: answer.count } : answer
  }
}
