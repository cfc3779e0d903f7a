/*
 * Starts the analytics with different answers and counts what reaches the product analytics and
 * the data lake. What is installed lives in the modules and outlasts a test, so the first test,
 * which expects nothing installed, has to stay first.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'

import { productAnalytics } from '@/platform/productAnalytics'

import { Analytics } from './Analytics'
import { AnalyticsV2 } from './AnalyticsV2'
import { InitAnalytics } from './InitAnalytics'
import { AnalyticsEventNames } from './analyticsEvents'
import { Analytics as Datalake } from './datalake/Analytics'
import { saveTrackingChoice, type TrackingChoice } from './trackingChoice'
import { buildTrackingUserProperties } from './userProperties'

/**
 * The spies let calls through and stay for the whole file; only their counts are cleared after
 * each test.
 */
const logged = vi.spyOn(productAnalytics, 'logEvent')
const added = vi.spyOn(Datalake, 'addEvent')
/**
 * The choice is saved first because `InitAnalytics` reads it from storage for the data lake, and
 * takes only the product analytics' answer from its argument.
 */
const start = async (choice: TrackingChoice, userId: string | null = null) => {
  await saveTrackingChoice(choice)
  await InitAnalytics(choice === 'accepted', userId, buildTrackingUserProperties(userId, 'architect', null))
}
beforeEach(() =>
  vi.stubGlobal(
    'fetch',
    vi.fn(async () => new Response('{}')),
  ),
)
afterEach(() => {
  vi.unstubAllGlobals()
  logged.mockClear()
  added.mockClear()
})

test('nothing is sent before an answer, everything after a yes, and only necessary events after a no', async () => {
  expect(Analytics()).toBeUndefined()
  expect(AnalyticsV2()).toBeUndefined()

  // An answer changes the user's record too, so the analytics are started twice at the same time. The collector's
  // client must start once.
  await Promise.all([start('accepted'), start('accepted', '7')])
  expect(vi.mocked(fetch).mock.calls.filter(([address]) => String(address).endsWith('/readiness'))).toHaveLength(1)
  await Analytics()?.track('open')
  await AnalyticsV2()?.track(AnalyticsEventNames.CatalogSearch1)
  expect([logged.mock.calls.length, added.mock.calls.length]).toEqual([1, 1])

  await start('rejected', '7')
  await Analytics()?.track('open')
  await AnalyticsV2()?.track(AnalyticsEventNames.CatalogSearch1)
  await AnalyticsV2()?.track(AnalyticsEventNames.ProductVisitStore1)
  // Still the one event from before the refusal. In the list below, the first entry is also from
  // then: the second search was held back, while the visit to a store was sent.
  expect(logged).toHaveBeenCalledTimes(1)
  expect(added.mock.calls.map(([name]) => name)).toEqual([
    AnalyticsEventNames.CatalogSearch1,
    AnalyticsEventNames.ProductVisitStore1,
  ])
})

test('a no holds even if it comes while the analytics are starting after a yes', async () => {
  let go = () => {}
  // Holds the first start at its user properties until `go` is called.
  const slow = vi
    .spyOn(productAnalytics, 'setUserProperties')
    .mockImplementationOnce(() => new Promise(resolve => (go = resolve)))
  const yes = start('accepted')
  // Waits until the yes is really held there. The no then takes a newer turn, so that the yes,
  // once released, finds itself overtaken and installs nothing.
  await expect.poll(() => slow).toHaveBeenCalled()
  const no = start('rejected')
  go()
  await Promise.all([yes, no])
  await Analytics()?.track('open')
  expect(logged).not.toHaveBeenCalled()
})
