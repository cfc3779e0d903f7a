/*
 * Loads one product for its sheet and publishes it to MobX observers. `fetch` gets an answer from
 * `request`, which asks for either a user's product or a catalog one, then wraps the first record
 * in a `Product` and builds the related list from it. Without a record, the kind of answer decides
 * whether the product counts as gone and whether a report is logged.
 */
import { makeObservable, observable, runInAction } from 'mobx'

import { currentLanguage, currentLanguageID } from '@/i18n/language'
import { Logger } from '@/services/Logger'
import type { ApiClient } from '@/services/api/ApiClient'
import { laterCalls } from '@/services/api/laterCalls'

import { Product } from './Product'
import { RelatedProductsModel } from './RelatedProductsModel'

/** The maker of a product. */
export interface UserProductData {
  userID: string
  displayName: string
  avatarURL: string | null
}
interface Surroundings {
  api: ApiClient
  /**
   * Called only once the product has arrived, so the id is the one that holds then.
   */
  getCatalogDistributionID: () => string
  isUserProduct?: boolean
  /** Number of products in a page of related ones. */
  productSlice?: number
}

/** What one product's sheet shows. It lives as long as the sheet shows that product. */
export class ProductCardModel {
  product: Product | null = null
  /** Related products, known once the product itself is. */
  related: RelatedProductsModel | null = null
  /**
   * Stays null for products of the catalog, as only the user's branch of `request` sets it.
   */
  userProductData: UserProductData | null = null
  /** The server answered that there is no such product, or none for this user. */
  isGone = false

  constructor(
    readonly productId: string,
    private readonly surroundings: Surroundings,
  ) {
    makeObservable(this, {
      product: observable.ref,
      related: observable.ref,
      userProductData: observable.ref,
      isGone: observable,
    })
  }

  async fetch(): Promise<void> {
    const { api, getCatalogDistributionID, productSlice } = this.surroundings
    const answer = await this.request()
    const [record] = answer.kind === 'ok' ? answer.products : []
    if (record) {
      const product = new Product(record)
      // Both are set in one action, so no observer sees the product without its related list.
      return runInAction(() => {
        this.related = new RelatedProductsModel(api, product, getCatalogDistributionID(), productSlice)
        this.product = product
      })
    }
    // An "ok" with an empty list means the same as "not-found". Other failures, such as a timeout,
    // leave `isGone` as it was, since they don't tell whether the product exists.
    if (answer.kind === 'ok' || answer.kind === 'not-found') runInAction(() => (this.isGone = true))
    if (answer.kind !== 'timeout')
      Logger.captureException(
        'ProductCardModel.fetch: Failed to get products in catalog store',
        new Error('No products found'),
      )
  }

  private async request() {
    const { api, isUserProduct } = this.surroundings
    const calls = laterCalls(api)
    if (isUserProduct) {
      const answer = await calls.getUserProductsDetails(this.productId)
      const [owned] = answer.kind === 'ok' ? answer.products : []
      const { userID = '0', displayName = '', avatarURL = null } = owned ?? {}
      // Set even when the answer failed or was empty, then with user "0", no name and no picture.
      runInAction(() => (this.userProductData = { userID, displayName, avatarURL }))
      return answer
    }
    const answer = await calls.getProductsDetails([this.productId], currentLanguage().languageTag)
    if (answer.kind !== 'ok') return answer
    // The colours are added before `fetch` sees the records, so the `Product` is made with them.
    return { ...answer, products: await calls.addColorVariations(answer.products, currentLanguageID()) }
  }
}
