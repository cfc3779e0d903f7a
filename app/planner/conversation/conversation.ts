import { TavioDmStack } from '@/screens/community/TavioDmStack'

import type { PlannerFeature } from '../PlannerFeature'

/** Those who work on a plan talk about it without leaving it. */
export const conversation: PlannerFeature = { screens: { plannerTavioDm: TavioDmStack } }
