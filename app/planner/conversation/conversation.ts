import { TavioDmStack } from '@/screens/community/TavioDmStack'

import type { PlannerFeature } from '../PlannerFeature'

/** The conversation of those who work on a project, inside the planner. */
export const conversation: PlannerFeature = { screens: { plannerTavioDm: TavioDmStack } }
