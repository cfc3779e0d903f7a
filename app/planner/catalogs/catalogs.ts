import { FavoriteStack } from '@/screens/collections/FavoriteStack'

import type { PlannerFeature } from '../PlannerFeature'
import { CatalogForAdditionStack } from './CatalogForAdditionStack'
import { PlannerBuildReplaceCatalogForAdditionStack } from './PlannerBuildReplaceCatalogForAdditionStack'
import { PlannerBuildReplaceCatalogStack } from './PlannerBuildReplaceCatalogStack'

/** The catalogs over the plan, from which things are added or replaced. */
export const catalogs: PlannerFeature = {
  screens: {
    catalogForAddition: CatalogForAdditionStack,
    collectionsForAddition: FavoriteStack,
    buildCatalog: PlannerBuildReplaceCatalogStack,
    materialCatalog: PlannerBuildReplaceCatalogStack,
    replaceItem: PlannerBuildReplaceCatalogStack,
    replaceItemForAddition: PlannerBuildReplaceCatalogForAdditionStack,
  },
}
