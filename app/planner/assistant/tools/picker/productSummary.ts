import type { Product } from '@/models/catalog/Product'

/** A product, or a piece of the plan, as the cards show it in a square. */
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
