import type { PlannerFeature } from '../PlannerFeature'
import { MaterialOrientationLayer } from './MaterialOrientationLayer'

/** How the covering of a floor or a wall lies. */
export const orientation: PlannerFeature = { Layer: MaterialOrientationLayer }
