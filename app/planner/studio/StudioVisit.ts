import type { PlannerServices } from '@/plannerHost/PlannerServices'
import { keptWithPlanner } from '@/plannerHost/keptWithPlanner'
import type { PlannerMode } from '@/plannerHost/plannerInputs'
import { Analytics } from '@/services/analytics/Analytics'

/** How the studio was entered, as closing it leads back there. */
class StudioVisit {
  /** The planner's mode before; absent when the planner itself was opened in the studio. */
  modeBefore: PlannerMode | undefined
  photoMode = false

  constructor(private readonly planner: PlannerServices) {}

  open = (photoMode: boolean): void => {
    Analytics()?.track('studio', { type: 'open', origin: 'planner' })
    this.photoMode = photoMode
    this.modeBefore = this.planner.plannerState.mode
    this.planner.setMode('prepareStudioPhoto')
  }

  close = (): void => {
    const { planner, modeBefore } = this
    const { mode } = planner.plannerState
    // May be called twice, and for a studio that failed while it opened: only the studio's own modes are changed back.
    if (mode !== 'prepareStudioPhoto' && mode !== 'studioPhoto') return
    if (modeBefore === undefined) {
      // The page has ended, and the user is being asked whether to start it again.
      if (!planner.plannerState.isReady) return
      planner.exit()
      Analytics()?.track('studio', { type: 'close', origin: 'planner' })
      return
    }
    planner.setMode(modeBefore)
    this.modeBefore = undefined
  }
}
export const studioVisitOf = keptWithPlanner(planner => new StudioVisit(planner))
