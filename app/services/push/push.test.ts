/*
 * Checks marketing subscriptions, the queue of blocked addresses, and the address made from a
 * community message. The first test goes through one shared messaging object and stored setting,
 * so its steps build on each other and must keep their order.
 */
import { afterEach, expect, test, vi } from 'vitest'

import { links } from '@/platform/links'
import { messaging } from '@/platform/push.node'
import { blockDeeplinks, safeOpenURL } from '@/services/linkGuard'
import { loadString } from '@/services/storage'

import {
  getMarketingSubscriptionState,
  requestNotificationPermissionIfNeeded,
  subscribeToMarketingNotifications,
} from './push'
import { getUrlFromNotification } from './pushAddress'

/**
 * Hoisted because `vi.mock` runs before the imports. The mock reads `code` at each call, so a test
 * can switch language midway.
 */
const language = vi.hoisted(() => ({ code: 'en' }))
vi.mock('@/i18n/language', () => ({ currentRVLLanguage: () => language.code }))

afterEach(() => vi.restoreAllMocks())

test('marketing messages: on with the first permission, and off for good after a change of language', async () => {
  messaging.permission = false
  expect(await requestNotificationPermissionIfNeeded()).toBe(false)
  expect(await loadString('@MARKETING_NOTIF_SUBSCRIPTION')).toBeNull()

  messaging.permission = true
  await requestNotificationPermissionIfNeeded()
  expect([...messaging.topics]).toEqual(['marketing_en'])

  language.code = 'fr'
  // The language is now "fr", but the topic joined was "marketing_en": leaving must clear that one
  // too.
  await subscribeToMarketingNotifications(false)
  expect(messaging.topics.size).toBe(0)
  // Permission is still granted, yet asking again must not undo the stored refusal.
  await requestNotificationPermissionIfNeeded()
  expect(await getMarketingSubscriptionState()).toBe(false)
})

test('addresses wait while a screen blocks them, and open in their order after the last release', async () => {
  const opened: string[] = []
  vi.spyOn(links, 'open').mockImplementation(async url => {
    if (url === 'bad') throw new Error('no app for this')
    opened.push(url)
  })
  const release = blockDeeplinks('planner-editing')
  const releaseOther = blockDeeplinks('other')
  // The second "a" must not open twice, and the failure of "bad" must not hold back "b".
  for (const url of ['a', 'bad', 'b', 'a']) await safeOpenURL(url)
  release()
  expect(opened).toEqual([])
  releaseOther()
  // `releaseOther` returns before the queue is worked off, so the test polls for the last address.
  await expect.poll(() => opened).toContain('b')
  await safeOpenURL('c')
  expect(opened).toEqual(['a', 'b', 'c'])
})

test.each([
  [{ containerId: 'rt:1' }, 'rvl://en/tavioDM/rt:1'],
  [
    { containerId: 'x', containerType: 'community', url: 'https://a/b?c' },
    'rvl://en/community-notif/https%3A%2F%2Fa%2Fb%3Fc',
  ],
  [{ containerId: 'x', containerType: 'community' }, 'rvl://en/community/x'],
])('a community message %o', (container, url) => {
  expect(getUrlFromNotification({ data: { data: { message: { data: container } } } })).toBe(url)
  // The same fields as flat keys, such as "data.message.data.containerId", must give the same
  // address as the nested form.
  expect(
    getUrlFromNotification({
      data: Object.fromEntries(Object.entries(container).map(([key, value]) => [`data.message.data.${key}`, value])),
    }),
  ).toBe(url)
})
