/*
 * Registers one product sheet under two route names in app and one in catalog.
 */
import type { FeatureScreens } from '@/navigation/FeatureScreens'

import { ProductInfoContainer } from './ProductInfoContainer'

export const productScreens = {
  app: { productInfo: ProductInfoContainer, userProductInfo: ProductInfoContainer },
  catalog: { productInfo: { component: ProductInfoContainer } },
} satisfies FeatureScreens
