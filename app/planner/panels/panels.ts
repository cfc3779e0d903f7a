import type { PlannerFeature } from '../PlannerFeature'
import { PlannerEditBayStack } from './PlannerEditBayStack'
import { PlannerEditFurnitureStack } from './PlannerEditFurnitureStack'
import { PlannerEditWallStack } from './PlannerEditWallStack'

/** Sheets in which a thing, a wall or an opening is set. */
export const panels: PlannerFeature = {
  screens: {
    editFurniture: PlannerEditFurnitureStack,
    editWall: PlannerEditWallStack,
    editBay: PlannerEditBayStack,
  },
}
