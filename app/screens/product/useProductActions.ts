/*
 * Gathers what a product's sheet can do with its product: add it to a plan or project, keep it in
 * a collection, share it and open its page in the brand's store. Taps on add and keep come in
 * through add, keep and keepOther; the ways that leave for the room selector or the collections
 * first pass through online, which checks the connection. The event for the displayed sheet is
 * sent from an effect as soon as the product has an id.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { useEffect } from 'react'

import { MessageHelper } from '@/components/banners/MessageHelper'
import { useNotif } from '@/components/banners/NotificationProvider'
import { translate } from '@/i18n/translate'
import type { Product } from '@/models/catalog/Product'
import { useProductSheetURL, useVisitStoreBTVisibility } from '@/models/catalog/visitStore'
import { useSendEvent } from '@/models/useSendEvent'
import type { RootRoutes } from '@/navigation/routes'
import { alert } from '@/platform/alert'
import { useAddToFavorites } from '@/screens/collections/useAddToFavorites'
import { Analytics } from '@/services/analytics/Analytics'
import { AnalyticsEventNames } from '@/services/analytics/analyticsEvents'
import { ViewingModes } from '@/services/planner/vocabulary'
import { checkInternetConnection } from '@/services/reachability'
import { shareProductSheet } from '@/services/share'
import { useBusy } from '@/services/useBusy'

import { useOnProductDetails } from './useOnProductDetails'
import { useVisitStore } from './useVisitStore'

interface Sheet {
  isUserProduct: boolean
  plannerMode: boolean
  isReplace: boolean
}

/** The actions of a product's sheet. They do nothing until the product has loaded. */
export function useProductActions(product: Product | null, { isUserProduct, plannerMode, isReplace }: Sheet) {
  const navigation = useNavigation<NavigationProp<RootRoutes>>()
  const notif = useNotif()
  const sendEvent = useSendEvent(false)
  const { navigateToAddProductToFavorites } = useAddToFavorites('productSheet')
  const putIntoPlan = useOnProductDetails(isReplace)
  const visitStore = useVisitStore('product_sheet')
  const productSheetURL = useProductSheetURL(product)
  // Until the product has loaded, the empty object keeps this from throwing, and the visibility
  // hook below still runs in each render with undefined values, as the rules of hooks demand.
  const { brandID, brandSlug } = product?.definition ?? {}
  const isSoldHere = useVisitStoreBTVisibility({ productSheetURL, brandID, brandSlug, showForAllSponsors: true })

  const id = product?.productID
  // Analytics tells the two sorts of product apart by number: 2 for a user's own product, 1
  // otherwise. It is also 1 while the product is null, but the events here wait for an id.
  const kind = product?.isUserProduct ? 2 : 1
  // The id goes from undefined to a value when the product loads, which sends the event. Later
  // changes to the same product leave the id alone and send nothing.
  useEffect(() => {
    if (id) sendEvent(AnalyticsEventNames.ProductSheetDisplayed1, { product_id: id, product_resource_type: kind })
    // eslint-disable-next-line react-hooks/exhaustive-deps -- told once for each product
  }, [id])

  // Anything but true from the check counts as offline: the action is dropped, not queued, and the
  // user gets a notice.
  const online = async (action: () => void) => {
    if ((await checkInternetConnection()) === true) action()
    else notif(MessageHelper.noNetworkError())
  }
  const [isAdding, openRooms] = useBusy(() =>
    online(() => {
      if (!id) return
      sendEvent(AnalyticsEventNames.ProductAction2, {
        product_id: id,
        product_resource_type: kind,
        method: 'insert',
        source_type: 'product_sheet',
      })
      navigation.navigate('plannerContext', {
        initialRouteName: 'projectRoomSelector',
        productIds: [id],
        isUserProduct,
        mode: 'edit',
        viewMode: ViewingModes.View2D,
      })
    }),
  )
  // Shared by keep and keepOther. Only keep goes through useBusy, so isKeeping doesn't change when
  // a related product is kept.
  const keepAny = (productID: string) => online(() => navigateToAddProductToFavorites(productID))
  const [isKeeping, keep] = useBusy(async () => {
    if (id) await keepAny(id)
  })

  function add() {
    if (!product) return
    const { brandName: brand, name: item_name, productID } = product
    Analytics()?.track('add_product_to_project', { brand, origin: 'product_sheet', item_name, item_id: productID })
    // The planner comes before the test for materials, so a material can be put into an open plan,
    // while outside the planner it ends in the notice below.
    if (plannerMode) return putIntoPlan(product)
    if (product.isMaterial)
      return alert('', translate('message.furnitureOnly'), [{ text: translate('common.ok') }], { cancelable: true })
    openRooms()
  }
  return {
    add,
    isAdding,
    keep,
    isKeeping,
    /** Adds one of the products below to a collection. */
    keepOther: (productID: string) => void keepAny(productID),
    share: () => product && void shareProductSheet(product),
    /** Absent if the brand doesn't sell here. */
    buyOnline:
      product && isSoldHere && productSheetURL ? () => visitStore(product.productID, productSheetURL) : undefined,
    visitStore,
  }
}
