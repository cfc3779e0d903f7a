interface State {
  routes: readonly { key?: string; state?: State }[]
}
interface Action {
  type: string
  /** Key of the screen that it comes from. */
  source?: string
}
interface Router {
  getStateForAction: (state: never, action: never, options: never) => unknown
}

/**
 * A screen that is closed fades out and still takes presses. By itself the library answers its second "back" by closing
 * the screen below.
 */
export const backOnce = (router: Router) => ({
  getStateForAction: (state: State, action: Action, options: unknown) =>
    action.type === 'GO_BACK' && action.source !== undefined && !isOpen(action.source, state)
      ? state
      : router.getStateForAction(state as never, action as never, options as never),
})

const isOpen = (key: string, { routes }: State): boolean =>
  routes.some(route => route.key === key || (route.state !== undefined && isOpen(key, route.state)))
