import type { PlannerServices } from '@/plannerHost/PlannerServices'
import { keptWithPlanner } from '@/plannerHost/keptWithPlanner'
import type { PlannerMode } from '@/plannerHost/plannerInputs'
import { Analytics } from '@/services/analytics/Analytics'

/** How the studio was entered: closing it leads back there. */
class StudioVisit {
  /** Absent: the planner itself was opened in the studio. */
  modeBefore: PlannerMode | undefined
  photoMode = false

  constructor(private readonly planner: PlannerServices) {}

  open = (photoMode: boolean): void => {
    Analytics()?.track('studio', { type: 'open', origin: 'planner' })
    this.photoMode = photoMode
    this.modeBefore = this.planner.plannerState.mode
    this.planner.setMode('prepareStudioPhoto')
  }
}
export const studioVisitOf = keptWithPlanner(planner => new StudioVisit(planner))
