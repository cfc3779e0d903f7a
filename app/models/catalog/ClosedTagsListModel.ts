/*
 * Pages through the products in one row of a brand. The row is built from a record of key, count
 * and excluded types, and `snapshot` gives that record back with the count known by then. The
 * getters and `fetchBrandProducts` pass on what the base class holds, and `request` supplies its
 * slices.
 */
import { currentLanguageID } from '@/i18n/language'
import { translate } from '@/i18n/translate'
import { laterCalls } from '@/services/api/laterCalls'
import { type Clause, searchProductsSlice } from '@/services/catalog/searchBodies'

import { type ProductListModel, type ProductPage, ProductPages } from './ProductPages'
import type { BrandCategoryRecord, BrandRecord, CatalogEnvironment } from './catalogRecords'

const SLICE = 10
export const TYPE_TERM = 'closed_tags.Type.raw'
/**
 * Matches products of the listed types; `request` passes it as an exclusion, so these drop out.
 */
export const noneOf = (types: readonly string[]): Clause => ({ terms: { [TYPE_TERM]: types } })

/** The products that a brand has of one type, or of all types that have no row of their own. */
export class ClosedTagsListModel extends ProductPages {
  /** The name of the type as the search tells it. */
  readonly key: string
  /** The types that have rows of their own. */
  readonly notIn: readonly string[]

  constructor(
    { key, count, notIn = [] }: BrandCategoryRecord,
    private readonly brand: Pick<BrandRecord, 'name' | 'termCategories'>,
    private readonly catalog: CatalogEnvironment,
  ) {
    super(SLICE, 'ClosedTagsListModel.fetchBrandProducts', count)
    this.key = key
    this.notIn = notIn
  }
  get snapshot(): BrandCategoryRecord {
    const { key, count, notIn } = this
    return { key, count, notIn }
  }

  get count(): number | undefined {
    return this.nbHits
  }
  get brandProducts(): readonly ProductListModel[] {
    return this.products
  }
  fetchBrandProducts(): Promise<void> {
    return this.loadMore()
  }

  protected request(from: number, size: number): Promise<ProductPage> {
    const { key, notIn, brand, catalog } = this
    // Key 'Sofa' with an empty `notIn` filters on that type. A `notIn` of 'Sofa' and 'Lamp' sends
    // no filter but excludes both. The translated others key with an empty `notIn` sends neither.
    const isOneType = !notIn.length && key !== translate('catalog.othersKey')
    const page = searchProductsSlice(
      {
        searchKind: 'brand',
        text: brand.name,
        searchType: '',
        filters: isOneType ? [{ value: key, term: brand.termCategories ?? TYPE_TERM }] : [],
        typeExclusion: notIn.length ? noneOf(notIn) : undefined,
        distributionId: catalog.getCatalogDistributionID(),
      },
      from,
      size,
    )
    return laterCalls(catalog.api).getProductSlice(page, currentLanguageID())
  }
}
