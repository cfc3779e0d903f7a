import type { Product } from '@/models/catalog/Product'

/** What the squares of a card show of a product, or of a piece of the plan. */
export interface ProductSummary {
  productId: string
  name?: string
  brand?: string
  thumbnail?: string
}

export const summaryOf = ({ productID, name, brandName, mediumThumbnail }: Product): ProductSummary => ({
  productId: productID,
  name,
  brand: brandName,
  thumbnail: mediumThumbnail,
})
