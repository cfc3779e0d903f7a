import type { PlannerFeature } from '../PlannerFeature'

/** Tools that take the screen for themselves: drawing walls, placing doors, moving rooms, tracing a floor plan. */
export const layers: PlannerFeature = {}
