import { existsSync, readFileSync } from 'node:fs'

import { firstProducts } from './firstProducts'
import type { Product } from '../../app/services/api/types'

/**
 * A product of the catalog, as `products.json` beside this file holds it: the record that travels, and what only the
 * search knows. Its picture lies in `thumbnails/{nk3UUID}.webp`; `presentation` then needs no addresses.
 */
export interface CatalogProduct extends Product {
  /** The kind of furniture, opening or covering, and the values that it is built with. */
  shape?: { kind: string; values: Record<string, number | boolean | string> }
  search: {
    /** Days since it came into the catalog. */
    age: number
    /** "RemoveFromSearch" hides it from every search. */
    freeTags?: string[]
    /** Where it is sold; without it, everywhere. */
    regions?: ('EU' | 'US')[]
    /** Sold only in this time, in days from today: [-300, -10] is over. */
    window?: [from: number, to: number]
  }
}

const file = new URL('products.json', import.meta.url)

export function loadProducts(): CatalogProduct[] {
  return existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) as CatalogProduct[] : firstProducts()
}
