import type { NavigationProp, RouteProp } from '@react-navigation/core'
import type { ComponentType, ReactNode } from 'react'

import type { PlannerServices } from '@/plannerHost/PlannerServices'
import type { PlannerMode } from '@/plannerHost/plannerInputs'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'

/**
 * What one feature adds to the planner. It lies in a folder of its own, exports one of these from the file that bears
 * the folder's name, and stands in the list of features.ts. Nothing else needs to know it.
 *
 * - A screen: `screens` has it by its route. What the route must be told stands in plannerHost/plannerRoutes.ts, how the
 *   screen comes in presentation.ts.
 * - Something over the plan: `Layer`. It is there as long as the planner's screen, and decides by `usePlannerState()`
 *   whether it shows anything. What the planner's own controls know, `useWorkspace()` tells.
 * - Work that goes on whatever is shown: `whileOpen`.
 * - What it remembers until the planner closes: a store of its own, made by `keptWithPlanner`.
 * - What it asks of the page, and hears from it: services/planner/protocol.ts.
 */
export interface PlannerFeature {
  screens?: { [Name in keyof PlannerRoutes]?: ScreenOverPlan<Name> }
  /** Drawn over the plan. It must let touches pass where it shows nothing. Later features lie on top. */
  Layer?: ComponentType
  /** The same, but above the planner's own controls and its loader. */
  UpperLayer?: ComponentType
  /** A bar under the plan, in these modes. */
  footer?: { modes: readonly PlannerMode[]; Bar: ComponentType }
  /** Runs while the planner is open. Returns what ends it. */
  whileOpen?: (planner: PlannerServices) => () => void
}

export type ScreenOverPlan<Name extends keyof PlannerRoutes> = (props: {
  route: RouteProp<PlannerRoutes, Name>
  navigation: NavigationProp<PlannerRoutes>
}) => ReactNode
