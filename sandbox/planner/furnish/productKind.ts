import type { ProductInfo } from '../view'

/** What the search for a place has to know of a product: what it is, and its style where that says which end is which. */
export interface ProductKind {
  kind: string
  style?: unknown
}

export const productKind = ({ shape }: ProductInfo): ProductKind => ({
  kind: shape?.kind ?? '',
  style: shape?.values.style,
})
