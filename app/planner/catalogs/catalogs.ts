import type { PlannerFeature } from '../PlannerFeature'
import { CatalogForAdditionStack } from './CatalogForAdditionStack'

/** The catalog over the plan, from which things are added or replaced. */
export const catalogs: PlannerFeature = { screens: { catalogForAddition: CatalogForAdditionStack } }
