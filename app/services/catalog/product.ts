import type { Configurator, Price, ProductTranslation } from '../api/types'

export type ProductText = Omit<ProductTranslation, 'languageCode'> & { languageCode: string }
export interface Dimension {
  id: string
  typeID: number
  defaultValue: number
  editable: 'R' | 'W' | 'RW'
}

/** A product as the app keeps it, whoever made it and whichever service told of it. */
export interface ProductRecord {
  productID: string
  nk3UUID: string | null
  /** 1 furniture, 2 opening, 3 material, 4 stair, 5 wall moulding; of some user products their type's tag. */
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
  /** The products that each parameter's value stands for. */
  parameterIDs?: Record<string, string[]>
  colorVariations?: VariationValue[]
  /** When it was put into a collection. */
  additionDate?: string | null
}
export interface Thumbnail {
  largeResolutionURL: string | null
  mediumResolutionURL: string | null
  smallResolutionURL: string | null
}

/** A colour in which a family offers the same piece. */
export interface VariationValue {
  /** The material that the colour is. */
  id: string
  name: string | null
  /** The colour's swatch. */
  thumbnail: string | null
  /** The piece in this colour. */
  productThumbnail: string | null
  productID: string | null
  selected: boolean
  product: ProductRecord
}
