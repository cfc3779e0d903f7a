import type { NavigationAction, NavigationState, PartialState, Router } from '@react-navigation/core'

/**
 * A screen that is closed fades out and still takes presses. By itself the library answers its second "back" by closing
 * the screen below. It also asks only to know whether there is a way back: no answer may change anything.
 */
export const backOnce = <State extends NavigationState, Action extends NavigationAction>(
  router: Router<State, Action>,
): Partial<Router<State, Action>> => {
  /** Keys of screens that this navigator knew as open. It misses new ones of the navigators inside it for a while. */
  const seen = new Set<string>()
  /** For those that it misses: the screen of its own that was in front when they first asked. They are in there. */
  const around = new Map<string, string>()
  return {
    getStateForAction(state, action, options) {
      const open = keysOf(state)
      open.forEach(key => seen.add(key))
      const { type, source } = action
      if (type !== 'GO_BACK' || source === undefined) return router.getStateForAction(state, action, options)
      if (!seen.has(source) && !around.has(source)) around.set(source, state.routes[state.index].key)
      const isOpen = open.includes(source) || (!seen.has(source) && open.includes(around.get(source) ?? ''))
      return isOpen ? router.getStateForAction(state, action, options) : state
    },
  }
}

const keysOf = ({ routes }: NavigationState | PartialState<NavigationState>): string[] =>
  routes.flatMap(({ key, state }) => [...(key === undefined ? [] : [key]), ...(state ? keysOf(state) : [])])
