import { currentLanguageID } from '@/i18n/language'
import type { ApiClient } from '@/services/api/ApiClient'
import { laterCalls } from '@/services/api/laterCalls'
import { closedTagsProductsSlice } from '@/services/catalog/searchBodies'

import type { Product } from './Product'
import { type ProductPage, ProductPages } from './ProductPages'

const GENERIC_BRAND = 'GENERIQUE'
/** Products made with these tools are only similar to each other. */
const CLOSED_CONFIGURATORS = ['Loomara', 'Kestrin']

/** Products like the one of a sheet. */
export class RelatedProductsModel extends ProductPages {
  /** The brands whose products are listed; the first page decides on them. */
  private brandNames: string[] = []
  /** Products of the server's list that are left out here: the sheet's own, and repeats. */
  private nbSkipped = 0

  constructor(
    private readonly api: ApiClient,
    private readonly to: Pick<
      Product,
      'productID' | 'categoryID' | 'configuratorName' | 'definition' | 'brandName' | 'isUserProduct'
    >,
    private readonly distributionID: string,
    pageSize = 10,
  ) {
    super(pageSize, 'ProductCardModel.loadMore')
  }

  getRelatedProductsQuery(from: number, size: number) {
    const { productID, definition, categoryID } = this.to
    return closedTagsProductsSlice([String(definition.typeID ?? categoryID)], {
      brandNames: this.brandNames,
      from,
      size,
      distributionId: this.distributionID,
      exclusions: [{ term: { external_id: productID } }],
    })
  }

  protected request(from: number, size: number): Promise<ProductPage> {
    if (this.to.isUserProduct) return this.ofUsers(from)
    return from === 0 ? this.closest(size) : this.ofCatalog(from, size)
  }
  private ofCatalog(from: number, size: number): Promise<ProductPage> {
    return laterCalls(this.api).getProductSlice(this.getRelatedProductsQuery(from, size), currentLanguageID())
  }
  /** Similar products of the same brand; if there are none, of products without a brand; else of all. */
  private async closest(size: number): Promise<ProductPage> {
    const of = (...brandNames: string[]) => {
      this.brandNames = brandNames
      return this.ofCatalog(0, size)
    }
    const { brandName } = this.to
    const own = await (brandName ? of(brandName) : of())
    if (hasAtLeast(2, own)) return own
    const generic = await of(GENERIC_BRAND)
    return hasAtLeast(1, generic) ? generic : of()
  }

  private async ofUsers(from: number): Promise<ProductPage> {
    if (from === 0) this.nbSkipped = 0
    const { productID, categoryID, configuratorName } = this.to
    const answer = await laterCalls(this.api).getUserProductsRelated(
      productID,
      categoryID,
      CLOSED_CONFIGURATORS.find(id => id === configuratorName),
      from + this.nbSkipped,
    )
    if (answer.kind !== 'ok') return answer
    const listed = new Set([productID, ...this.products.flatMap(({ product: [held] }) => held?.productID ?? [])])
    const products = answer.userProducts.filter(({ productID: id }) => !listed.has(id))
    this.nbSkipped += answer.userProducts.length - products.length
    return { kind: 'ok', products, nbHits: answer.count - this.nbSkipped }
  }
}

const hasAtLeast = (count: number, page: ProductPage): boolean => page.kind === 'ok' && (page.nbHits ?? 0) >= count
