import type { PlannerFeature } from '../PlannerFeature'

/** New rooms: from the wizard, or from a scan. */
export const rooms: PlannerFeature = {}
