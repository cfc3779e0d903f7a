import type { NavigationState } from '@react-navigation/core'

import { container } from '@/navigation/routes'
import { safeOpenURL } from '@/services/linkGuard'
import type { PlannerEntry } from '@/services/planner/plannerEntry'
import { uuid } from '@/services/uuid'

import type { PlannerRoutes } from './plannerRoutes'

/** Routes that need no parameters. */
type FreeRoute = {
  [Name in keyof PlannerRoutes]: undefined extends PlannerRoutes[Name] ? Name : never
}[keyof PlannerRoutes]

type Route = { name: string; key?: string; params?: object; state?: State }
type State = { index?: number; routes: Route[] }

/** Screens that stay open when the planner is left. */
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
/** Whether a planner is open, even below other screens: unsaved work would be lost by navigating away. */
export const isPlannerOpen = (): boolean =>
  container.isReady() && container.getRootState()?.routes.some(isPlanner) === true

/** Leaves a page for another address; over a planner, which holds addresses back, for what lies below. */
export const leaveFor = (url: string): void => (isPlannerOpen() ? container.goBack() : void safeOpenURL(url))

const newKey = (name: string) => `${name}-${uuid()}`

/**
 * What the planner with this route key does to the app's navigation. A plan may be opened over another one, from its
 * conversation: the other planner stays as it is. Each change is made in one step, so that no screen in between is
 * shown.
 */
export const overPlanner = (key: string) => ({
  /** Closes all screens over the planner. */
  backToPlanner: () => rearrange(state => bare(state, key)),
  /** The same when the connection is lost, except for a room scan, which would have to be done anew. */
  backToPlannerOffline: () => rearrange(state => bare(state, key, ['planner', 'roomScanFlow'])),
  /** Opens a screen over the planner, unless it is open. */
  goTo: <Name extends FreeRoute>(name: Name, params?: PlannerRoutes[Name]) =>
    rearrange(state => withScreen(state, key, name, params)),
  /**
   * Leaves for the screen from which the planner was opened. If that is no project's page, for the page of the given
   * project.
   */
  exit: (projectIDorUUID?: string | number) => rearrange(state => left(state, key, projectIDorUUID)),
  /** Closes the planner and opens a new one with other inputs. */
  restartPlannerWithParams: (params: PlannerEntry) => rearrange(state => restarted(state, key, params)),
  /** Closes all screens over the planner, and opens one. */
  pushOverPlanner: (name: FreeRoute) => rearrange(state => onlyWith(state, key, name)),
})
export type PlannerNavigation = ReturnType<typeof overPlanner>

function rearrange(change: (state: State) => State) {
  if (container.isReady()) container.reset(change(container.getRootState() as State) as NavigationState)
}

const inPlanner = (state: State, key: string, change: (route: Route) => Route): State => ({
  ...state,
  routes: state.routes.map(route => (route.key === key ? change(route) : route)),
})

export const bare = (state: State, key: string, kept = ['planner']): State =>
  inPlanner(state, key, route => {
    if (!route.state) return route
    const routes = route.state.routes.filter(({ name }) => kept.includes(name))
    return { ...route, state: { ...route.state, index: Math.max(0, routes.length - 1), routes } }
  })

export const withScreen = (state: State, key: string, name: string, params?: object): State =>
  inPlanner(state, key, route => {
    const { index = -1, routes } = route.state ?? { routes: [] }
    if (routes.some(open => open.name === name)) return route
    return {
      ...route,
      state: { ...route.state, index: index + 1, routes: [...routes, { name, key: newKey(name), params }] },
    }
  })

export function left(state: State, key: string, projectIDorUUID?: string | number): State {
  const routes = state.routes.filter(
    route => PLACES_TO_RETURN_TO.includes(route.name) || (isPlanner(route) && route.key !== key),
  )
  const needsPage = projectIDorUUID !== undefined && !state.routes.some(isProjectPage)
  if (needsPage) routes.push({ name: 'projectDetails', key: newKey('projectDetails'), params: { projectIDorUUID } })
  return { ...state, index: routes.length - 1, routes }
}

/** The inner state is dropped: otherwise the new planner would open on the present screens. */
export const restarted = (state: State, key: string, params: object): State =>
  inPlanner(state, key, ({ name }) => ({ name, key: newKey('plannerContext'), params }))

export const onlyWith = (state: State, key: string, name: string): State =>
  inPlanner(state, key, route => {
    const planner = route.state?.routes.find(open => open.name === 'planner')
    if (!route.state || !planner) return route
    return { ...route, state: { ...route.state, index: 1, routes: [planner, { name, key: newKey(name) }] } }
  })
