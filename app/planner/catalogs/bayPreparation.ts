import type { StackScreens } from '@/navigation/FeatureScreens'
import type { CatalogRoutes } from '@/navigation/catalogRoutes'

import { PrepareBay } from './PrepareBay'

/** Where a door or a window is chosen for the plan, it can be measured first. */
export const bayPreparation = {
  prepareBayDimensions: { component: PrepareBay },
} satisfies StackScreens<CatalogRoutes>
