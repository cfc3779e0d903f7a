import type { PlannerFeature } from '../PlannerFeature'
import { AddPlan2DMenu } from './AddPlan2DMenu'
import { AutoFurnishRoomSelector } from './choice/AutoFurnishRoomSelector'
import { PlannerProjectRoomSelector } from './choice/PlannerProjectRoomSelector'
import { CreateRoomV2Stack } from './wizard/CreateRoomV2Stack'

/** Chooses the room that the planner works on: a new one, or one of the user's. */
export const rooms: PlannerFeature = {
  screens: {
    createRoomFromPlanner: CreateRoomV2Stack,
    projectRoomSelector: PlannerProjectRoomSelector,
    autoFurnishRoomSelector: AutoFurnishRoomSelector,
  },
  UpperLayer: AddPlan2DMenu,
}
