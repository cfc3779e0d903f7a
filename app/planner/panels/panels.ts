import type { PlannerFeature } from '../PlannerFeature'
import { PlannerEditFurnitureStack } from './PlannerEditFurnitureStack'

/** Sheets in which a thing, a wall or the whole planner is set, and the tutorial's questions. */
export const panels: PlannerFeature = {
  screens: { editFurniture: PlannerEditFurnitureStack },
}
