import { useSendEvent } from '@/models/useSendEvent'
import { links } from '@/platform/links'
import { Logger } from '@/services/Logger'
import { AnalyticsEventNames } from '@/services/analytics/analyticsEvents'

/** Opens a product's page at its brand. `source` tells the brand's statistics where the product was seen. */
export function useVisitStore(
  source: 'catalog' | 'favorites' | 'product_sheet',
): (productID: string, address: string) => void {
  const sendEvent = useSendEvent(false)
  return (productID, address) => {
    // The address comes from the brand, so only web pages are opened.
    if (!/^https?:\/\//i.test(address)) return
    sendEvent(AnalyticsEventNames.ProductVisitStore1, {
      product_id: productID,
      product_resource_type: 1,
      source_type: source,
    })
    links.open(address).catch(error => Logger.captureException('useVisitStore : ', error))
  }
}
