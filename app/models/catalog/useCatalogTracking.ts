import { useMemo, useRef } from 'react'

import { useSendEvent } from '@/models/useSendEvent'
import type { AnalyticsEventName } from '@/services/analytics/analyticsEvents'
import { useLiveRef } from '@/services/useLiveRef'

import { gPlannerCatalogRestoreScrollIndex, updateInitialSearchScrollIndex } from './plannerCatalogRestore'

type Id = string | number
interface Product {
  id?: Id | null
  configuratorName?: string | null
}
/** A product, a slot that waits for one, or a record that names one. */
interface Item extends Product {
  index?: number
  product?: Product[]
  productID?: Id | null
}
interface Token {
  item: unknown
  isViewable: boolean
  index?: number | null
}

/** Makes a list tell which products were seen, each once, and remember over the planner how far it was scrolled. */
export function useCatalogTracking(eventName: AnalyticsEventName, inPlanner = false, restoreKey: string | null = null) {
  // Reads the present user when it sends: somebody may sign in while the list shows, and the list can't change its
  // callbacks.
  const send = useLiveRef(useSendEvent(inPlanner))
  const seen = useRef(new Set<string>()).current
  return useMemo(() => {
    const held = inPlanner && restoreKey ? gPlannerCatalogRestoreScrollIndex[restoreKey] : undefined
    return {
      catalogTrackingProps: {
        viewabilityConfig: { itemVisiblePercentThreshold: 100, minimumViewTime: 50 },
        initialScrollIndex: held && held > 0 ? held : undefined,
        onViewableItemsChanged({ viewableItems }: { viewableItems: Token[] }) {
          const visible = viewableItems.filter(({ isViewable }) => isViewable)
          for (const { item } of visible) {
            const product = productOf(item as Item)
            if (!product || seen.has(product.id)) continue
            seen.add(product.id)
            send.current(eventName, { product_id: product.id, product_resource_type: product.isUserProduct ? 2 : 1 })
          }
          const first = visible[0]
          const index = (first?.item as Item | undefined)?.index ?? first?.index
          if (inPlanner && restoreKey && typeof index === 'number') updateInitialSearchScrollIndex(restoreKey, index)
        },
      },
    }
  }, [eventName, inPlanner, restoreKey, send, seen])
}

function productOf(item: Item): { id: string; isUserProduct: boolean } | undefined {
  const { id, configuratorName } = hasId(item)
    ? item
    : (item.product?.[0] ?? { id: item.productID, configuratorName: item.configuratorName })
  return id === undefined || id === null || id === ''
    ? undefined
    : { id: String(id), isUserProduct: Boolean(configuratorName) }
}
const hasId = ({ id }: Item) => id !== undefined && id !== null && id !== ''
