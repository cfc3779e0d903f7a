import { ScreenToCome } from '@/components/frames/ScreenToCome'
import type { LaterScreens } from '@/navigation/routes'
import type { plannerScreens } from '@/planner/plannerScreens'
import { whenIdle } from '@/platform/idle'
import { later } from '@/services/later'

type PlannerRoute = keyof typeof plannerScreens.app
const plannerRoutes: Record<PlannerRoute, true> = {
  plannerContext: true,
  plannerContextForVisit: true,
  createProjectFrom: true,
  createRoom: true,
  uploadFloorPlan: true,
  uploadFloorPlanOptions: true,
}
const isOfPlanner = (route: keyof LaterScreens): route is PlannerRoute => route in plannerRoutes

const planner = later(() => import('./planner/plannerScreens'))
const tabs = later(async () => {
  const screens = await import('./laterScreens')
  // The planner's controls load while the app is idle, so that opening a plan doesn't wait for them. A failure shows on
  // the planner's screen.
  whenIdle(() => planner.arrive().catch(() => {}))
  return screens
})

export const laterScreen = (route: keyof LaterScreens) =>
  isOfPlanner(route)
    ? planner.component(({ plannerScreens }) => plannerScreens.app[route], ScreenToCome)
    : tabs.component(({ screens }) => screens[route], ScreenToCome)
/** Checks that the app starts by itself wait until the screens are there. */
export const Checkers = tabs.component(all => all.Checkers)
