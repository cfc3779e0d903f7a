/*
 * Checks the properties that describe a user, and that a failing event ends in a report instead of
 * an exception. Spies are restored after each test, so the forced failure doesn't leak.
 */
import { afterEach, expect, test, vi } from 'vitest'

import { productAnalytics } from '@/platform/productAnalytics'
import { Logger } from '@/services/Logger'

import { FirebaseAnalyticsService } from './FirebaseAnalyticsService'

afterEach(() => vi.restoreAllMocks())

test('the properties of a signed-in user, and of nobody', () => {
  const analytics = new FirebaseAnalyticsService()
  const general = { page_language: 'en', page_plateforme: 'mobile_app' }
  expect(analytics.buildUserProperties()).toEqual({ rvl_connected_user: 'false', ...general })
  // The id alone makes the user a connected one, and a null profile type becomes `individual`.
  expect(analytics.buildUserProperties('42', null, '2024-01-01')).toEqual({
    rvl_connected_user: 'true',
    rvl_profile_type: 'individual',
    rvl_userId: '42',
    date_first_sign_up: '2024-01-01',
    ...general,
  })
})

test('an event that cannot be sent is reported, and its caller goes on', async () => {
  vi.spyOn(productAnalytics, 'logEvent').mockRejectedValue(new Error('no service'))
  const reported = vi.spyOn(Logger, 'captureException')
  const addEvent = vi.fn()
  const analytics = new FirebaseAnalyticsService()
  analytics.setDatalakeAnalytics({ addEvent, setHeaders: vi.fn() })
  await analytics.track('cta')
  expect(reported).toHaveBeenCalledWith('FirebaseAnalyticsService.track', expect.any(Error))
  // The second service is called after the first, so a failure of the first keeps the event from
  // it.
  expect(addEvent).not.toHaveBeenCalled()
})
