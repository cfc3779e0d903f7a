import type { StackScreens } from '@/navigation/FeatureScreens'
import type { CatalogRoutes } from '@/navigation/catalogRoutes'

import { PrepareBay } from './PrepareBay'

/** Adds the screen for a door's or window's size to the catalogs that are opened over a plan. */
export const bayPreparation = {
  prepareBayDimensions: { component: PrepareBay },
} satisfies StackScreens<CatalogRoutes>
