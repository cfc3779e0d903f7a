import type { PlannerFeature } from '../PlannerFeature'
import { ToolLayers } from './ToolLayers'

/** Tools that take the screen for themselves: drawing walls, placing doors, moving rooms, tracing a floor plan. */
export const layers: PlannerFeature = { Layer: ToolLayers }
