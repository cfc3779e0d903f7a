import type { NavigationAction, NavigationState, PartialState, Router } from '@react-navigation/core'

/**
 * Ignores "back" from a screen that is closed already, but still fades out and takes presses: the library would close
 * the screen below. The library also calls this only to ask whether there is a way back, so an answer must change
 * nothing.
 */
export const backOnce = <State extends NavigationState, Action extends NavigationAction>(
  router: Router<State, Action>,
): Partial<Router<State, Action>> => {
  /**
   * Keys of the screens that this navigator has seen open. It learns of new ones in nested navigators a little late.
   */
  const seen = new Set<string>()
  /**
   * For a screen that isn't known yet: the navigator's own screen that was in front when it first asked, which contains
   * it.
   */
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
