import { expect, test } from 'vitest'

import { ApiClient } from './ApiClient'

test('tokens are valid on a device whose clock is a day fast', async () => {
  const api = new ApiClient()
  api.readIdentity = async () => ({ userId: 1, subjectId: 'ada' })
  api.readAccessToken = async () => 'access'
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
