/*
 * Ties the results screen to its search model and to navigation. The effect asks for matches
 * whenever the observed active box changes, so selecting a pin needs to set only the active box.
 * Closing and opening a product each keep a fact about the search.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { useEffect } from 'react'

import type { Product } from '@/models/catalog/Product'
import type { ImageDetectionModel } from '@/models/detection/ImageDetectionModel'
import {
  FURNITURE_DETECTION_LAST_PRODUCT,
  FURNITURE_DETECTION_QUIT_REASON,
  keepFact,
} from '@/models/detection/searchFacts'
import { useObserved } from '@/models/useObserved'
import type { RootRoutes } from '@/navigation/routes'
import { useOnProductDetails } from '@/screens/product/useOnProductDetails'

import { useFurnitureDetectionFeedbacks } from './useFurnitureDetectionFeedbacks'

/** State and actions of the screen with the results for a picture. */
export function useDetectionResults(detection: ImageDetectionModel, isReplace?: boolean) {
  const navigation = useNavigation<NavigationProp<RootRoutes>>()
  const onProductDetails = useOnProductDetails(isReplace)
  useFurnitureDetectionFeedbacks()
  const active = useObserved(() => detection.activeBoundingBox)
  useEffect(() => {
    if (active) void detection.retrieveActiveMatches()
  }, [detection, active])

  return {
    close: () => {
      keepFact(FURNITURE_DETECTION_QUIT_REASON, 'Fail')
      // Goes back in the parent navigator, which leaves the nested screens together instead of one
      // step.
      navigation.getParent()?.goBack()
    },
    changePicture: () => navigation.navigate('furnitureDetectionImagePicker'),
    selectPin: (id: string) => {
      // Pins carry their id as text, so a box with id 7 is found by '7'. An unknown id gives -1
      // and leaves the selection unchanged.
      const index = detection.boundingBoxes.findIndex(box => String(box.id) === id)
      if (index >= 0) detection.setActiveBoxIndex(index, id)
    },
    openProduct: (product: Product) => {
      onProductDetails(product)
      keepFact(FURNITURE_DETECTION_LAST_PRODUCT, product.productID)
    },
  }
}
