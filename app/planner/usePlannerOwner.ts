import { usePlannerServices } from './plannerContext'
import type { PlannerInputs } from './plannerInputs'

export const usePlannerOwner = (): PlannerInputs['ownerInfo'] => usePlannerServices().plannerInputs.ownerInfo
