/*
 * Drives the retries of `later` with fake timers and a network that can be switched off, so a
 * minute offline passes at once.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'

import { setReachable } from '@/platform/network.node'

import { later } from './later'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  setReachable(true)
  vi.useRealTimers()
})

test('a part that could not be loaded comes with the network, however long that takes', async () => {
  setReachable(false)
  const load = vi.fn(async () => {
    // The current call is already counted: calls 1 to 3 fail and the fourth, the last that
    // `arrive` makes, succeeds.
    if (load.mock.calls.length < 4) throw new Error('Failed to fetch')
    return 'screens'
  })
  const part = later(load).arrive()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(load, 'loads while there is no network').toHaveBeenCalledTimes(1)
  setReachable(true)
  await vi.advanceTimersByTimeAsync(1000)
  expect(await part).toBe('screens')
})
