import type { PlannerFeature } from '../PlannerFeature'
import { StudioOverPlan } from './StudioOverPlan'

/** Photographs, films and plans of the open home. */
export const studio: PlannerFeature = { Layer: StudioOverPlan }
