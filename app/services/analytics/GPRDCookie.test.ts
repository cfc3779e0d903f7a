/*
 * Checks the cookie's text and expiry with a fixed clock, as both depend on the current time.
 */
import { afterEach, expect, test, vi } from 'vitest'

import { GPRDCookie } from './GPRDCookie'

afterEach(() => vi.useRealTimers())

test('writes the tracking choice as the community’s pages read it', () => {
  vi.useFakeTimers({ now: new Date('2026-01-15T10:00:00Z') })
  const cookie = new GPRDCookie()
  // `necessary` and `functional` rank 1 and 2, and the unknown `other` 0; their commas are written
  // as `%2C`.
  expect(cookie.encodeGDPRCookie(['necessary', 'functional', 'other'])).toBe('0@001@1%2C2%2C0@1@1768471200000@')
  expect(cookie.getGDPRCookie(false)).toMatchObject({
    name: 'TC_PRIVACY',
    value: '0@001@1@1@1768471200000@',
    expires: 'Wed, 15 Jul 2026 10:00:00 GMT',
    path: '/',
  })
  expect(cookie.getGDPRCookie(true).value).toContain('1%2C2%2C3')
})
