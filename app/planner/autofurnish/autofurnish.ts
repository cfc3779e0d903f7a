import type { PlannerFeature } from '../PlannerFeature'

/** Pictures that the user likes become proposals for their own room. */
export const autofurnish: PlannerFeature = {}
