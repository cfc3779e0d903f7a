/*
 * Supplies the press handlers that a picker of product cards needs, so that lists behave alike. A
 * tap on a card either opens the sheet or, over the planner, hands the product to
 * onProductDetails; favourites and store visits go to their own hooks.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'

import { isMediaItem, type NimoItemPickerProps } from '@/components'
import { useUserStore } from '@/models/stores'
import { useObserved } from '@/models/useObserved'
import type { CatalogRoutes } from '@/navigation/catalogRoutes'
import { useAddToFavorites } from '@/screens/collections/useAddToFavorites'

import { useOnProductDetails } from './useOnProductDetails'
import { useVisitStore } from './useVisitStore'

interface Place {
  /** Over the planner, a tap adds the product to the plan, and the info button opens its sheet. */
  plannerMode?: boolean
  /**
   * Passed to the planner's handler and on to the sheet, so a replacement remains one when it is
   * made from the sheet.
   */
  isReplace?: boolean
}
type Item = Parameters<NimoItemPickerProps['onItemPress']>[0]

/** The handlers of a product card, for all lists of the catalog: `<NimoItemPicker {...card} … />`. */
export function useProductCard({ plannerMode = false, isReplace = false }: Place) {
  const navigation = useNavigation<NavigationProp<CatalogRoutes>>()
  const userStore = useUserStore()
  const isMetric = useObserved(() => userStore.isMetric)
  const onProductDetails = useOnProductDetails(isReplace)
  const { navigateToAddProductToFavorites } = useAddToFavorites('productSheet')
  const onBuyPress = useVisitStore('catalog')

  const showSheet = (item: Item) => {
    // The list may also hold media items, which have no product to show. This test also narrows
    // the type for the next line.
    if (isMediaItem(item)) return
    const { productID, isUserProduct } = item
    navigation.navigate('productInfo', { productID, isUserProduct, plannerMode, isReplace })
  }
  return {
    isMetric,
    onItemPress: plannerMode ? (item: Item) => !isMediaItem(item) && onProductDetails(item) : showSheet,
    onInfoPress: showSheet,
    // The picker may give a number, but the collections are called with a string.
    onFavoritePress: (id: string | number) => navigateToAddProductToFavorites(String(id)),
    onBuyPress,
  } satisfies Partial<NimoItemPickerProps>
}
