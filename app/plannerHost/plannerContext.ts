import { createContext, use } from 'react'

import { useObserved } from '@/models/useObserved'
import type { PlannerPageProps } from '@/plannerHost/page/PlannerPage'

import type { PlannerServices } from './PlannerServices'
import type { PlannerStateRecord } from './PlannerState'

/** The open planner as its screens see it. */
export interface OpenPlanner {
  services: PlannerServices
  /** Null until the build is served. */
  plannerProps: PlannerPageProps | null
  /** Lets the page load; until a room or a project has been chosen it waits. */
  authorizePlannerInit: () => void
}
export const PlannerContext = createContext<OpenPlanner | undefined>(undefined)

// Screens that also live outside the planner meet empty records there.
const nothing = {}

export const usePlannerServices = (): PlannerServices => use(PlannerContext)?.services ?? (nothing as PlannerServices)
export function usePlannerState(): PlannerStateRecord {
  const state = use(PlannerContext)?.services.plannerState
  return useObserved(() => state?.record ?? (nothing as PlannerStateRecord))
}
