import type { NavigationAction, NavigationState, PartialState, Router } from '@react-navigation/core'

/** Keys of screens that were closed. Those still open can't be told from the state: it misses some for a while. */
const closed = new Set<string>()

/**
 * A screen that is closed fades out and still takes presses. By itself the library answers its second "back" by closing
 * the screen below.
 */
export const backOnce = <State extends NavigationState, Action extends NavigationAction>(
  router: Router<State, Action>,
): Partial<Router<State, Action>> => ({
  getStateForAction(state, action, options) {
    if (action.type === 'GO_BACK' && action.source !== undefined && closed.has(action.source)) return state
    const next = router.getStateForAction(state, action, options)
    if (next) {
      keysOf(state).forEach(key => closed.add(key))
      keysOf(next).forEach(key => closed.delete(key))
    }
    return next
  },
})

const keysOf = ({ routes }: NavigationState | PartialState<NavigationState>): string[] =>
  routes.flatMap(({ key, state }) => [...(key === undefined ? [] : [key]), ...(state ? keysOf(state) : [])])
