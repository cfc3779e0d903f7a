import { useRef } from 'react'

import type { ProductPages } from '@/models/catalog/ProductPages'
import { Analytics } from '@/services/analytics/Analytics'

/** Whoever has seen this many products wants more than a first look. */
const WORTH_TELLING = 30

/** Loads the next page; tells once that somebody looks further than others. */
export function useShowMore(list: ProductPages, screenName: string): () => void {
  const isTold = useRef(false)
  return () => {
    if (!isTold.current && list.products.length > WORTH_TELLING) {
      isTold.current = true
      Analytics()?.track('show_more', { type: 'products', screen_name: screenName })
    }
    void list.loadMore()
  }
}
