/*
 * Pages through the products that users made public, by a search of type `community_content` in
 * slices of 10. Unlike the lists of categories and brands it passes no region, so its request
 * stays the same when the region changes.
 */
import { currentLanguageID } from '@/i18n/language'
import type { ApiClient } from '@/services/api/ApiClient'
import { laterCalls } from '@/services/api/laterCalls'
import { searchProductsSlice } from '@/services/catalog/searchBodies'

import { type ProductPage, ProductPages } from './ProductPages'

/** Its visible name is the text `catalog.communityContent.publicContent`. */
export const PUBLIC_PRODUCTS_CATEGORY_NAME = 'publicContent'
const SLICE = 10

/** The products that users share with everybody. */
export class CommunityContentCategoryModel extends ProductPages {
  readonly id = '2'
  readonly name = PUBLIC_PRODUCTS_CATEGORY_NAME

  /**
   * No number is handed to the base class, since the device's copy keeps none for this list.
   */
  constructor(private readonly api: ApiClient) {
    super(SLICE, 'CommunityContentCategory.loadMore')
  }

  protected request(from: number, size: number): Promise<ProductPage> {
    const page = searchProductsSlice({ searchKind: 'fulltext', text: '', searchType: 'community_content' }, from, size)
    return laterCalls(this.api).getProductSlice(page, currentLanguageID(), true)
  }
}
