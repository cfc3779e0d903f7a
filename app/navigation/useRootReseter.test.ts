/*
 * Checks the pure function behind the reset hook on a hand-built state, so no container has to be
 * mounted. The state nests as in the app: root stack, `main`, tabs, and a stack within a tab.
 */
import { expect, test } from 'vitest'

import type { TabName } from './routes'
import { afterReset } from './useRootReseter'

const stack = (...names: string[]) => ({ index: names.length - 1, routes: names.map(name => ({ name, key: name })) })
/**
 * None of the three routes stands at index 4, so a result that kept the old index would fail for
 * each tab.
 */
const tabs = {
  index: 4,
  routes: [
    { name: 'Inspiration', key: 'a' },
    { name: 'Projects', key: 'b', state: stack('list', 'shared') },
    { name: 'Profile', key: 'c', state: stack('account', 'settings') },
  ],
}
const state = {
  index: 1,
  routes: [
    { name: 'mainTabsStack', state: { index: 0, routes: [{ name: 'main', state: tabs }] } },
    { name: 'productInfo' },
  ],
}

test.each(tabs.routes)('closes what lies above the tabs, resets $name and selects it', ({ name, key }) => {
  const tab = name as TabName
  const next = afterReset(state, { removeModals: true, tabsToReset: [tab], selectedTab: tab })
  expect(next).toMatchObject({ index: 0, routes: [{ name: 'mainTabsStack' }] })
  expect(next?.routes).toHaveLength(1)
  const inner = next?.routes[0]?.state?.routes[0]?.state
  // `Inspiration` had no inner state and comes back as it was; the other two must have lost
  // theirs.
  expect(inner?.routes[inner.index ?? -1]).toEqual({ name, key })
  expect(inner?.routes.filter(route => route.name !== name)).toEqual(tabs.routes.filter(route => route.name !== name))
})

// `removeModals` keeps only the first route, here the onboarding, so `mainTabsStack` isn't even
// found.
test('before the tabs have shown there is nothing to rearrange', () => {
  expect(
    afterReset({ routes: [{ name: 'onBoardingContainer' }, { name: 'mainTabsStack' }] }, { removeModals: true }),
  ).toBeUndefined()
})
