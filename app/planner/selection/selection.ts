import type { PlannerFeature } from '../PlannerFeature'

/** What can be done with the selected thing, in a bar beside it. */
export const selection: PlannerFeature = {}
