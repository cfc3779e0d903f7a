import type { PlannerFeature } from '../PlannerFeature'

/** Changes the plan as the user says it. */
export const assistant: PlannerFeature = {}
