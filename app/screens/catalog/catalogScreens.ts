/*
 * Gives the app's navigation the catalog's stack, under `Products`, and the catalog selector.
 */
import type { FeatureScreens } from '@/navigation/FeatureScreens'

import { CatalogSelectorModal } from './CatalogSelectorModal'
import { CatalogStack } from './CatalogStack'

export const catalogScreens = {
  app: { Products: CatalogStack, catalogSelector: CatalogSelectorModal },
} satisfies FeatureScreens
