import type { PlannerFeature } from '../PlannerFeature'
import { PlannerEditBayStack } from './PlannerEditBayStack'
import { PlannerEditFurnitureStack } from './PlannerEditFurnitureStack'
import { PlannerEditWallStack } from './PlannerEditWallStack'

/** Sheets in which a thing, a wall or the whole planner is set, and the tutorial's questions. */
export const panels: PlannerFeature = {
  screens: {
    editFurniture: PlannerEditFurnitureStack,
    editWall: PlannerEditWallStack,
    editBay: PlannerEditBayStack,
  },
}
