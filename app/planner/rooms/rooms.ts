import type { PlannerFeature } from '../PlannerFeature'
import { AddPlan2DMenu } from './AddPlan2DMenu'
import { CreateRoomV2Stack } from './wizard/CreateRoomV2Stack'

/** New rooms: from the wizard, or from a scan. */
export const rooms: PlannerFeature = {
  screens: { createRoomFromPlanner: CreateRoomV2Stack },
  UpperLayer: AddPlan2DMenu,
}
