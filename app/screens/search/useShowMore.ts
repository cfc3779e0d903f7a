import { useRef } from 'react'

import type { ProductPages } from '@/models/catalog/ProductPages'
import { Analytics } from '@/services/analytics/Analytics'

/** After this many products, an event reports that the user looks further. */
const WORTH_TELLING = 30

/** Loads the next page, and reports once that the user looks further than usual. */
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
