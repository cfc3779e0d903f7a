import type { NavigationAction, NavigationState, PartialState, Router } from '@react-navigation/core'

/**
 * A screen that is closed fades out and still takes presses. By itself the library answers its second "back" by closing
 * the screen below.
 */
export const backOnce = <State extends NavigationState, Action extends NavigationAction>(
  router: Router<State, Action>,
): Partial<Router<State, Action>> => ({
  getStateForAction: (state, action, options) =>
    action.type === 'GO_BACK' && action.source !== undefined && !isOpen(action.source, state)
      ? state
      : router.getStateForAction(state, action, options),
})

const isOpen = (key: string, { routes }: NavigationState | PartialState<NavigationState>): boolean =>
  routes.some(route => route.key === key || (route.state !== undefined && isOpen(key, route.state)))
