/*
 * Checks that the clients go by the time in the servers' date header and not by the device's
 * clock. Adapters stand in for the network below axios, so the response transforms still see each
 * answer.
 */
import { expect, test, vi } from 'vitest'

import { ApiClient } from './ApiClient'
import { appUseHeader } from './appUse'

test('the feed knows the app again on a device whose clock is days off, after it refused it once', async () => {
  const now = Date.now()
  const wanted = appUseHeader()
  const { webServiceClient } = new ApiClient()
  webServiceClient.axiosInstance.defaults.adapter = async config => {
    const headers = { date: new Date(now).toUTCString() }
    return { config, data: {}, headers, status: 403, statusText: 'Forbidden' }
  }
  // Only Date is faked, so timers and promises run as usual while the request is under way.
  vi.useFakeTimers({ now: now - 3 * 86_400_000, toFake: ['Date'] })
  expect(appUseHeader()).not.toEqual(wanted)
  await webServiceClient.get('/ajax/inspiration', {}, { headers: appUseHeader() })
  expect(appUseHeader()).toEqual(wanted)
  vi.useRealTimers()
})

test('tokens are valid on a device whose clock is a day fast', async () => {
  const api = new ApiClient()
  api.readIdentity = async () => ({ userId: 1, subjectId: 'ada' })
  api.readAccessToken = async () => 'access'
  // The token expires an hour after the served time, which is 23 hours ago by the device's clock.
  // It passes only if the manager counts in served time.
  const served = Date.now() - 24 * 3_600_000
  const token = `x.${btoa(JSON.stringify({ exp: served / 1000 + 3600 }))}.x`
  let asked = 0
  api.userAuthClient.axiosInstance.defaults.adapter = async config => {
    asked++
    const headers = { date: new Date(served).toUTCString() }
    return { config, data: { token }, headers, status: 200, statusText: 'OK' }
  }
  expect(await api.getValidPlatformUserToken()).toBe(token)
  expect(await api.getValidPlatformUserToken()).toBe(token)
  expect(asked).toBe(1)
})
