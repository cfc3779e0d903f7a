import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { useCallback } from 'react'

import type { Product } from '@/models/catalog/Product'
import { useSendEvent } from '@/models/useSendEvent'
import type { CatalogRoutes } from '@/navigation/catalogRoutes'
import type { PlannerServices } from '@/plannerHost/PlannerServices'
import { usePlannerIfOpen } from '@/plannerHost/plannerContext'
import { AnalyticsEventNames } from '@/services/analytics/analyticsEvents'

type Opened = Pick<
  Product,
  | 'productID'
  | 'isUserProduct'
  | 'isMaterial'
  | 'isBay'
  | 'isEditable'
  | 'isUserProductProcessing'
  | 'name'
  | 'mediumThumbnail'
>

type Navigation = Pick<NavigationProp<CatalogRoutes>, 'navigate' | 'getState' | 'getParent'>

interface Surroundings {
  navigation: Navigation
  planner: Pick<PlannerServices, 'isInit' | 'run' | 'addProducts' | 'replaceItem' | 'backToPlanner'> | undefined
  sendEvent: ReturnType<typeof useSendEvent>
  /** The catalog was opened to replace the selected thing of the plan. */
  isReplace: boolean
}

/**
 * What a tap on a product does. Over an open plan it adds the product, or replaces the selected one by it, and returns
 * to the plan. Anywhere else it opens the product's sheet.
 */
export function useOnProductDetails(isReplace = false): (product: Opened) => void {
  const navigation = useNavigation<NavigationProp<CatalogRoutes>>()
  const planner = usePlannerIfOpen()
  const sendEvent = useSendEvent(false)
  return useCallback(
    product => openProduct(product, { navigation, planner, sendEvent, isReplace }),
    [navigation, planner, sendEvent, isReplace],
  )
}

export function openProduct(product: Opened, { navigation, planner, sendEvent, isReplace }: Surroundings): void {
  const { productID, isUserProduct, isMaterial, isBay } = product
  if (!planner?.isInit()) return navigation.navigate('productInfo', { productID, isUserProduct })

  if (isReplace) {
    if (isMaterial) planner.addProducts([productID])
    else planner.replaceItem(productID)
    return planner.backToPlanner()
  }

  const isInCollection = navigation.getState().routes.at(-1)?.name === 'collectionDetails'
  const source = isInCollection ? 'favorites' : 'catalog'
  sendEvent(AnalyticsEventNames.ProductAction2, {
    product_id: productID,
    product_resource_type: isUserProduct ? 2 : 1,
    method: 'insert',
    source_type: source,
  })
  // A door is measured first. Where the screen for that can't be reached, it comes in its own size.
  if (isBay && product.isEditable && canMeasureFirst(navigation)) {
    const { name = '', mediumThumbnail: imgURL } = product
    return navigation.navigate('prepareBayDimensions', { productID, name, imgURL })
  }
  if (isMaterial) planner.run('enableMaterialManip', true, productID)
  else if (isBay) planner.run('enableBayManip', true, productID)
  // The 3D model of a user's product is still being made, so it can't be added yet.
  else if (product.isUserProductProcessing) return
  else planner.addProducts([productID], isUserProduct, source)
  planner.backToPlanner()
}

/**
 * Whether the screen for a door's size can be reached. Results of a search by picture lie in a stack of their own,
 * inside the catalog's.
 */
function canMeasureFirst(navigation: Navigation): boolean {
  if (navigation.getState().routeNames.includes('prepareBayDimensions')) return true
  const outer = navigation.getParent<Navigation>()
  return outer !== undefined && canMeasureFirst(outer)
}
