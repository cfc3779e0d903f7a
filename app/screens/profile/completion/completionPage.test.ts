/*
 * Checks both directions of the completion page: the address that is opened and the addresses that
 * end it.
 */
import { expect, test } from 'vitest'

import { settings } from '@/services/settings'

import { completionAddress, isCompleted } from './completionPage'

test('the page gets what is known of the account', () => {
  // Unescaped, this token would split into two parameters at its ampersand; parsing the address
  // must give it back whole.
  const { searchParams, pathname } = new URL(
    completionAddress({ country: 'FR', hasSetConsent: false, accessToken: 'a&b=c' }),
  )
  expect(pathname).toMatch(/^\/[a-z]{2}\/openid\/complete-registration$/)
  expect([...searchParams]).toEqual([
    ['country', 'FR'],
    ['hasSetConsent', 'false'],
    ['accessToken', 'a&b=c'],
  ])
  // Unknown values are left out, not sent empty.
  expect(completionAddress({ hasSetConsent: true })).toMatch(/\?hasSetConsent=true$/)
})

// The profile is matched by the start of its path, the home page by its whole path after the host.
test.each([
  ['/fr', true],
  ['/fr/', true],
  ['/de/profile/rosa', true],
  ['/', false],
  ['/fr/help', false],
  ['/fr/openid/complete-registration?accessToken=x', false],
])('%s ends the completion: %s', (path, ends) => expect(isCompleted(settings.webSiteURL + path)).toBe(ends))
