import type { PlannerFeature } from '../PlannerFeature'
import { ToolLayers } from './ToolLayers'

/**
 * Tools that replace the planner's own controls while they are in use: drawing walls, placing doors, moving rooms,
 * tracing a floor plan.
 */
export const layers: PlannerFeature = { Layer: ToolLayers }
