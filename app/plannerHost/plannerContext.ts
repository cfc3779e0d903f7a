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
  /** Lets the page load. It waits until a room or a project was chosen. */
  authorizePlannerInit: () => void
}
export const PlannerContext = createContext<OpenPlanner | undefined>(undefined)

/** For screens that also live outside the planner. */
export const usePlannerIfOpen = (): PlannerServices | undefined => use(PlannerContext)?.services
export function usePlannerServices(): PlannerServices {
  const planner = usePlannerIfOpen()
  if (!planner) throw new Error('No planner is open around this screen: it needs usePlannerIfOpen')
  return planner
}
export function usePlannerState(): PlannerStateRecord {
  const { plannerState } = usePlannerServices()
  return useObserved(() => plannerState.record)
}
