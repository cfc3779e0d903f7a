import type { PlannerFeature } from '../PlannerFeature'
import { StudioOverPlan } from './StudioOverPlan'
import { MediaGeneratorStack } from './order/MediaGeneratorStack'

/** Photographs, films and plans of the open home. */
export const studio: PlannerFeature = {
  screens: { produceMedia: MediaGeneratorStack },
  Layer: StudioOverPlan,
}
