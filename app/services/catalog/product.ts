import type { Configurator, Price, ProductTranslation } from '../api/types'

export type ProductText = Omit<ProductTranslation, 'languageCode'> & { languageCode: string }
export interface Dimension {
  id: string
  typeID: number
  defaultValue: number
  editable: 'R' | 'W' | 'RW'
}

/** A product in the app, whoever made it and whichever service it comes from. */
export interface ProductRecord {
  productID: string
  nk3UUID: string | null
  /**
   * 1 furniture, 2 opening, 3 material, 4 stair, 5 wall moulding. For some users' products it is the tag of their type.
   */
  categoryID: number
  isDeleted: boolean
  isAvailable: number
  configuratorName?: Configurator | null
  isGenericProduct?: boolean
  definition: {
    id: string
    typeID: number | null
    brandID?: number
    brandName?: string
    brandSlug?: string | null
    prices?: Price[] | null
    translations: ProductText[]
  }
  presentation: { thumbnail: Thumbnail | null; processingStatus: number | null }
  prices: Price[] | null
  /** Width, depth and height, in millimetres. */
  parameters: Dimension[]
  editableParamsCount: number
  classification: {
    styleTagIDs?: number[]
    roomTagIDs?: number[]
    colorTagIDs?: number[]
    materialTagIDs?: number[]
  } | null
  /** Products that differ by colour, size or finish are one family. */
  familyID: string | null
  colorIDs: string[]
  variationKey: string
  /** Ids of the products that each parameter's value stands for. */
  parameterIDs?: Record<string, string[]>
  colorVariations?: VariationValue[]
  /** Date when it was added to a collection. */
  additionDate?: string | null
}
export interface Thumbnail {
  largeResolutionURL: string | null
  mediumResolutionURL: string | null
  smallResolutionURL: string | null
}

/** A colour in which a family offers the same piece. */
export interface VariationValue {
  /** Id of the material with this colour. */
  id: string
  name: string | null
  /** The colour's swatch. */
  thumbnail: string | null
  /** The picture of the product in this colour. */
  productThumbnail: string | null
  productID: string | null
  selected: boolean
  product: ProductRecord
}
