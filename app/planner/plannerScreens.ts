/*
 * Maps the planner's route names to the components that draw them. Using satisfies checks the
 * object against FeatureScreens while keeping the exact type of each entry, so names and
 * components can still be inferred from it.
 */
import type { FeatureScreens } from '@/navigation/FeatureScreens'

import { PlannerStack, PlannerVisit } from './PlannerStack'
import { CreateProjectFrom } from './rooms/start/CreateProjectFrom'
import { UploadFloorPlan } from './rooms/start/UploadFloorPlan'
import { UploadFloorPlanOptions } from './rooms/start/UploadFloorPlanOptions'
import { CreateRoomV2Stack } from './rooms/wizard/CreateRoomV2Stack'

export const plannerScreens = {
  app: {
    plannerContext: PlannerStack,
    plannerContextForVisit: PlannerVisit,
    createProjectFrom: CreateProjectFrom,
    createRoom: CreateRoomV2Stack,
    uploadFloorPlan: UploadFloorPlan,
    uploadFloorPlanOptions: UploadFloorPlanOptions,
  },
} satisfies FeatureScreens
