import type { NavigationAction, NavigationState, PartialState, Router } from '@react-navigation/core'

/**
 * A screen that is closed fades out and still takes presses. By itself the library answers its second "back" by closing
 * the screen below. It also asks only to know whether there is a way back: no answer may change anything.
 */
export const backOnce = <State extends NavigationState, Action extends NavigationAction>(
  router: Router<State, Action>,
): Partial<Router<State, Action>> => {
  /**
   * Keys of screens that this navigator knew as open. It misses new ones of the navigators inside it for a while: they
   * are no closed ones.
   */
  const seen = new Set<string>()
  return {
    getStateForAction(state, action, options) {
      const open = keysOf(state)
      open.forEach(key => seen.add(key))
      const { type, source } = action
      const isClosed = source !== undefined && seen.has(source) && !open.includes(source)
      return type === 'GO_BACK' && isClosed ? state : router.getStateForAction(state, action, options)
    },
  }
}

const keysOf = ({ routes }: NavigationState | PartialState<NavigationState>): string[] =>
  routes.flatMap(({ key, state }) => [...(key === undefined ? [] : [key]), ...(state ? keysOf(state) : [])])
