import { makeProducts } from './products'
import type { Product } from '../../app/services/api/types'

/**
 * A product of the catalog, as `products.ts` makes it: the record that is sent to the app, and what only the search
 * uses. Its picture lies in `thumbnails/{nk3UUID}.webp`, so `presentation` needs no addresses.
 */
export interface CatalogProduct extends Product {
  /** The kind of furniture, opening or covering, and the values that it is built with. */
  shape?: { kind: string; values: Record<string, number | boolean | string> }
  /** By parameter: ids of the products that can take the place of this part. */
  accessories?: Record<string, string[]>
  search: {
    /** Days since it came into the catalog. */
    age: number
    /** "RemoveFromSearch" hides it from every search. */
    freeTags?: string[]
    /** Where it is sold; without it, everywhere. */
    regions?: ('EU' | 'US')[]
    /** The days in which it is sold, counted from today: [-300, -10] is over. */
    window?: [from: number, to: number]
  }
}

export const loadProducts = (): CatalogProduct[] => makeProducts()
