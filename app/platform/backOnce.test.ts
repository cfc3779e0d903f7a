/*
 * Runs a real stack router wrapped by `backOnce` through "back" presses from a screen that has
 * just been closed.
 */
import { CommonActions, type ParamListBase, type StackNavigationState, StackRouter } from '@react-navigation/core'
import { expect, test } from 'vitest'

import { backOnce } from './backOnce'

test('a screen that was closed closes nothing more, whether or not its navigator was known', () => {
  const stack = StackRouter({})
  const { getStateForAction: act = stack.getStateForAction } = backOnce(stack)
  const names = ['home', 'plan', 'flow']
  const options = { routeNames: names, routeParamList: {}, routeGetIdList: {} }
  const open = stack.getRehydratedState({ index: 2, routes: names.map(name => ({ name, key: name })) }, options)
  const back = (state: typeof open, source: string) =>
    act(state, { ...CommonActions.goBack(), source }, options) as StackNavigationState<ParamListBase>

  // The first source is a route key of the stack itself, the second is one it never lists, which
  // counts as lying within `flow`, the front screen at the first call.
  for (const source of ['flow', 'a screen in the flow']) {
    // The first call only asks whether there is a way back.
    back(open, source)
    const left = back(open, source)
    expect(left.routes.map(({ name }) => name)).toEqual(['home', 'plan'])
    // `toBe` asks for the very same object, so the press was ignored.
    expect(back(left, source)).toBe(left)
  }
})
