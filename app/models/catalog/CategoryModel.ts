/*
 * Pages through the products of one category, which may hold categories of its own. The tree is
 * built recursively from a `CategoryRecord`, and `snapshot` walks it back into one. The base class
 * gets its slices from `request`, which reads region and language at that moment.
 */
import { currentLanguageID } from '@/i18n/language'
import { laterCalls } from '@/services/api/laterCalls'
import { closedTagsProductsSlice } from '@/services/catalog/searchBodies'

import { type ProductPage, ProductPages } from './ProductPages'
import type { CatalogEnvironment, CategoryRecord, FamilyRecord } from './catalogRecords'

const SLICE = 10

/** A shelf of a family: the products that carry one of its tags, or shelves of its own. */
export class CategoryModel extends ProductPages {
  readonly id: string | undefined
  /** Its visible name is the text `catalog.category.{name}`. */
  readonly name: string
  readonly tags: readonly string[] | undefined
  readonly categories: readonly CategoryModel[] | undefined

  constructor(
    { id, name, tags, categories, nbHits }: CategoryRecord,
    private readonly family: Pick<FamilyRecord, 'id' | 'type'>,
    private readonly catalog: CatalogEnvironment,
  ) {
    super(SLICE, 'CategoryModel.loadMore', nbHits)
    this.id = id
    this.name = name
    this.tags = tags
    // Nested categories get the same family, since `request` needs its id and type at any depth.
    this.categories = categories?.map(category => new CategoryModel(category, family, catalog))
  }
  get snapshot(): CategoryRecord {
    const { id, name, tags, nbHits } = this
    return { id, name, tags, nbHits, categories: this.categories?.map(({ snapshot }) => snapshot) }
  }

  protected request(from: number, size: number): Promise<ProductPage> {
    // The readonly tags are copied into a new array; a category without tags sends an empty one.
    const page = closedTagsProductsSlice([...(this.tags ?? [])], {
      kind: this.family.type,
      familyTag: this.family.id,
      from,
      size,
      distributionId: this.catalog.getCatalogDistributionID(),
    })
    return laterCalls(this.catalog.api).getProductSlice(page, currentLanguageID())
  }
}
