import type { FeatureScreens } from '@/navigation/FeatureScreens'

import { PlannerFromLink } from './PlannerFromLink'
import { PlannerStack, PlannerVisit } from './PlannerStack'

export const plannerScreens = {
  app: {
    plannerContext: PlannerStack,
    plannerContextForVisit: PlannerVisit,
    projectDetailsFor3D: PlannerFromLink,
  },
} satisfies FeatureScreens
