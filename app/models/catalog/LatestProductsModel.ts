import { currentLanguageID } from '@/i18n/language'
import type { ApiClient } from '@/services/api/ApiClient'
import { laterCalls } from '@/services/api/laterCalls'
import { ALLDistributionId, latestProductsSlice } from '@/services/catalog/searchBodies'

import { type ProductListModel, type ProductPage, ProductPages } from './ProductPages'

export const DEFAULT_LATEST_PRODUCTS_SLICE = 12

/** The newest products of a region. Each screen that shows them has its own list. */
export class LatestProductsModel extends ProductPages {
  constructor(
    private readonly api: ApiClient,
    readonly distributionID = ALLDistributionId,
  ) {
    super(DEFAULT_LATEST_PRODUCTS_SLICE, 'latestProducts-model.getLatestProducts')
  }

  get latestProducts(): readonly ProductListModel[] {
    return this.products
  }
  getLatestProducts(): Promise<void> {
    return this.loadMore()
  }
  /** Frees the memory; the list is loaded anew when it is next shown. */
  purge(): void {
    this.releaseProducts()
  }

  protected request(from: number, size: number): Promise<ProductPage> {
    return laterCalls(this.api).getProductSlice(
      latestProductsSlice(from, size, this.distributionID),
      currentLanguageID(),
    )
  }
}
