import { expect, test } from 'vitest'

import { afterReset } from './useRootReseter'

const stack = (...names: string[]) => ({ index: names.length - 1, routes: names.map(name => ({ name, key: name })) })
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

test('closes what lies above the tabs, resets one of them and selects it', () => {
  const next = afterReset(state, { removeModals: true, tabsToReset: ['Projects'], selectedTab: 'Projects' })
  expect(next).toMatchObject({ index: 0, routes: [{ name: 'mainTabsStack' }] })
  expect(next?.routes).toHaveLength(1)
  const inner = next?.routes[0]?.state?.routes[0]?.state
  expect(inner?.index).toBe(1)
  expect(inner?.routes[1]).toEqual({ name: 'Projects', key: 'b' })
  expect(inner?.routes[2]).toBe(tabs.routes[2])
})

test('before the tabs have shown there is nothing to rearrange', () => {
  expect(
    afterReset({ routes: [{ name: 'onBoardingContainer' }, { name: 'mainTabsStack' }] }, { removeModals: true }),
  ).toBeUndefined()
})
