import type { NavigationState } from '@react-navigation/core'

import { container } from '@/navigation/routes'
import type { PlannerEntry } from '@/services/planner/plannerEntry'
import { uuid } from '@/services/uuid'

import type { PlannerRoutes } from './plannerRoutes'

/** Opens without parameters. */
type FreeRoute = {
  [Name in keyof PlannerRoutes]: undefined extends PlannerRoutes[Name] ? Name : never
}[keyof PlannerRoutes]

type Route = { name: string; key?: string; params?: object; state?: State }
type State = { index?: number; routes: Route[] }

/** What stays open when the planner is left. */
const PLACES_TO_RETURN_TO = [
  'mainTabsStack',
  'mediaDetails',
  'mediaPreviewFromDeeplink',
  'mediaPreviewFromDeeplinkOLD',
  'productInfo',
  'userProductInfo',
  'projectDetails',
  'projectDetailsFromDeeplink',
  'projectDetailsFor3D',
  'projectDetailsFor3DFromDeeplink',
  'projectSharedDetails',
  'projectSharedDetailsFromDeeplink',
  'projectNotifRenderMedia',
]
const isProjectPage = ({ name }: Route) => /^project(Shared)?Details/.test(name)
const isPlanner = ({ name }: Route) => name.includes('plannerContext')
/** Whatever lies over it: who is led elsewhere now loses what isn't saved. */
export const isPlannerOpen = (): boolean =>
  container.isReady() && container.getRootState()?.routes.some(isPlanner) === true

const newKey = (name: string) => `${name}-${uuid()}`

/** Each rewrites the app's whole navigation in one step, so that nothing in between is shown. */
export const overPlanner = {
  /** Closes whatever lies over the planner. */
  backToPlanner: () => rearrange(state => bare(state)),
  /** The same without a connection. A room can still be scanned: it would have to be scanned anew. */
  backToPlannerOffline: () => rearrange(state => bare(state, ['planner', 'roomScanFlow'])),
  /** Opens a screen over the planner, unless it is open. */
  goTo: <Name extends FreeRoute>(name: Name, params?: PlannerRoutes[Name]) =>
    rearrange(state => withScreen(state, name, params)),
  /**
   * Leaves for the place that the planner was opened from; without a project's page there, for the page of the given
   * one.
   */
  exit: (projectIDorUUID?: string | number) => rearrange(state => left(state, projectIDorUUID)),
  /** The planner closes and opens anew with other inputs. */
  restartPlannerWithParams: (params: PlannerEntry) => rearrange(state => restarted(state, params)),
  /** Closes whatever lies over the planner, and opens one screen there. */
  pushOverPlanner: (name: FreeRoute) => rearrange(state => onlyWith(state, name)),
}
export type PlannerNavigation = typeof overPlanner

function rearrange(change: (state: State) => State) {
  if (container.isReady()) container.reset(change(container.getRootState() as State) as NavigationState)
}

const inPlanner = (state: State, change: (route: Route) => Route): State => ({
  ...state,
  routes: state.routes.map(route => (isPlanner(route) ? change(route) : route)),
})

export const bare = (state: State, kept = ['planner']): State =>
  inPlanner(state, route => {
    if (!route.state) return route
    const routes = route.state.routes.filter(({ name }) => kept.includes(name))
    return { ...route, state: { ...route.state, index: Math.max(0, routes.length - 1), routes } }
  })

export const withScreen = (state: State, name: string, params?: object): State =>
  inPlanner(state, route => {
    const { index = -1, routes } = route.state ?? { routes: [] }
    if (routes.some(open => open.name === name)) return route
    return {
      ...route,
      state: { ...route.state, index: index + 1, routes: [...routes, { name, key: newKey(name), params }] },
    }
  })

export function left(state: State, projectIDorUUID?: string | number): State {
  const routes = state.routes.filter(({ name }) => PLACES_TO_RETURN_TO.includes(name))
  const needsPage = projectIDorUUID !== undefined && !state.routes.some(isProjectPage)
  if (needsPage) routes.push({ name: 'projectDetails', key: newKey('projectDetails'), params: { projectIDorUUID } })
  return { ...state, index: routes.length - 1, routes }
}

/** Without the screens that are open now: the new planner would begin on them, and not where it is told to. */
export const restarted = (state: State, params: object): State =>
  inPlanner(state, ({ name }) => ({ name, key: newKey('plannerContext'), params }))

export const onlyWith = (state: State, name: string): State =>
  inPlanner(state, route => {
    const planner = route.state?.routes.find(open => open.name === 'planner')
    if (!route.state || !planner) return route
    return { ...route, state: { ...route.state, index: 1, routes: [planner, { name, key: newKey(name) }] } }
  })
