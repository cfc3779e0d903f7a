import type { PlannerFeature } from '../PlannerFeature'

/** Photographs, films and plans of the open home. */
export const studio: PlannerFeature = {}
