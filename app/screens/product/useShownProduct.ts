/*
 * Keeps which product the sheet shows and whether it is in 3D, and builds the card model for it.
 * Choosing a related product changes the id, which makes a new model; choosing a colour keeps the
 * model and changes only the product derived from it. Both return to the picture.
 */
import { useMemo, useState } from 'react'

import { MessageHelper } from '@/components/banners/MessageHelper'
import { useNotif } from '@/components/banners/NotificationProvider'
import { useCatalogStore } from '@/models/catalog/CatalogStore'
import type { Product } from '@/models/catalog/Product'
import { ProductCardModel } from '@/models/catalog/ProductCardModel'
import { useColorChoice } from '@/models/catalog/useColorChoice'
import type { ProductSheet } from '@/navigation/catalogRoutes'
import { device } from '@/platform/device'
import { trackAction } from '@/services/analytics/Analytics'
import type { VariationValue } from '@/services/catalog/product'
import { checkInternetConnection } from '@/services/reachability'

const PAGE = device.isTablet ? 20 : 10

/**
 * The product that the sheet shows, as a picture or in 3D: the one that it was opened for or a related one, perhaps in
 * a chosen colour. For observers.
 */
export function useShownProduct({ productID, isUserProduct = false }: ProductSheet) {
  const catalog = useCatalogStore()
  const notif = useNotif()
  // openedFor remembers the route's product and id the shown one. Opened for A, a tap on related B
  // gives openedFor A and id B. When the route changes to C, both become C; while it stays A, B
  // remains.
  const [shown, show] = useState({ openedFor: productID, id: productID, is3D: false })
  // The same sheet was opened again for another product.
  if (productID && shown.openedFor !== productID) show({ openedFor: productID, id: productID, is3D: false })

  const card = useMemo(
    () =>
      new ProductCardModel(shown.id, {
        api: catalog.api,
        getCatalogDistributionID: () => catalog.getCatalogDistributionID(),
        isUserProduct,
        productSlice: PAGE,
      }),
    [shown.id, isUserProduct, catalog],
  )
  const [product, chooseColor] = useColorChoice(card.product)

  const togglePreview = async (is3D: boolean) => {
    if (is3D === shown.is3D) return
    // Only 3D needs the connection; going back to the picture works offline.
    if (is3D && (await checkInternetConnection()) !== true) return notif(MessageHelper.noNetworkError())
    const event = 'application_product_sheet'
    trackAction(event, is3D ? '3D' : 'picture')
    // The check above may take a while, so the updater works on the state as it is now and keeps a
    // product chosen in the meantime.
    show(last => ({ ...last, is3D }))
  }
  return {
    card,
    product,
    is3D: shown.is3D,
    togglePreview: (is3D: boolean) => void togglePreview(is3D),
    onColorSelect(variation: VariationValue) {
      chooseColor(variation)
      show({ ...shown, is3D: false })
    },
    onProductDetails: ({ productID: id }: Product) => show({ ...shown, id, is3D: false }),
  }
}
