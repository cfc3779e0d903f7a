/*
 * Drives the connection logic with a simulated network and fake timers. setReachable plays the
 * reports of the device, while advancing the clock lets the 5 s delay and the 1 s limit of the
 * last test run out without real waiting. The table at the end feeds status codes straight to the
 * judge of the ping.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'

import { network, setReachable } from '@/platform/network.node'

import {
  followConnection,
  onceConnected,
  onPlatformReachability,
  onReconnection,
  reachabilityTest,
} from './reachability'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('offline only after 5 s without a break', async () => {
  const seen: (boolean | null)[] = []
  const end = followConnection(connected => seen.push(connected))
  setReachable(false)
  await vi.advanceTimersByTimeAsync(4900)
  // The report of null cancels the running delay, so the 4900 ms before it don't count towards the
  // next 5 s.
  setReachable(null)
  setReachable(false)
  await vi.advanceTimersByTimeAsync(4900)
  expect(seen).toEqual([true, null])
  // Now 5100 ms have passed since the second loss, so the delay is over and the last test has
  // confirmed it.
  await vi.advanceTimersByTimeAsync(200)
  expect(seen).toEqual([true, null, false])
  setReachable(true)
  expect(seen.at(-1)).toBe(true)
  setReachable(false)
  // Ending also clears the delay that has just started; otherwise false would follow after 5 s.
  end()
  await vi.advanceTimersByTimeAsync(6000)
  expect(seen.at(-1)).toBe(true)
})

test('a network that is back unnoticed is found before the app calls itself offline', async () => {
  const seen: (boolean | null)[] = []
  const end = followConnection(connected => seen.push(connected))
  setReachable(false)
  const test = vi.spyOn(network, 'refresh').mockImplementation(async () => {
    setReachable(true)
    return true
  })
  await vi.advanceTimersByTimeAsync(7000)
  expect(seen.at(-1)).toBe(true)
  expect(seen).not.toContain(false)

  // A test without an answer counts as a failure.
  setReachable(false)
  test.mockImplementation(() => new Promise(() => {}))
  // 5000 ms of delay and 1000 ms of waiting for the silent test make 6000, just under the 6100
  // here.
  await vi.advanceTimersByTimeAsync(6100)
  expect(seen.at(-1)).toBe(false)
  test.mockRestore()
  end()
})

test('a connection comes back only after it was lost', () => {
  const back = vi.fn()
  setReachable(true)
  const end = onReconnection(back)
  setReachable(null)
  setReachable(true)
  expect(back).not.toHaveBeenCalled()
  // The null after false keeps the loss in mind, the first true reports it, and the second true
  // finds nothing lost.
  for (const reachable of [false, null, true, true]) setReachable(reachable)
  expect(back).toHaveBeenCalledTimes(1)
  end()
})

test('a request waits for the connection, and outlives its loss', async () => {
  setReachable(false)
  const request = vi.fn(async () => {
    // The mock counts the current call too, so the first call sees a length of 1 and fails.
    if (request.mock.calls.length > 1) return 'answer'
    setReachable(false)
    throw new Error('lost')
  })
  const answer = onceConnected(request)
  await vi.advanceTimersByTimeAsync(1000)
  expect(request).not.toHaveBeenCalled()
  setReachable(true)
  await vi.advanceTimersByTimeAsync(1000)
  expect(request).toHaveBeenCalledTimes(1)
  setReachable(true)
  expect(await answer).toBe('answer')
  // The network is reachable now, so the error belongs to the request itself and is passed on, not
  // retried.
  const refused = onceConnected(() => Promise.reject(new Error('forbidden')))
  await expect(refused).rejects.toThrow('forbidden')
})

// Columns: status, result, isBacklisted, isUnderMaintenance. Even 204 isn't reachable, as only 200
// counts.
test.each([
  [200, true, false, false],
  [204, false, false, false],
  [403, false, true, false],
  [500, false, false, false],
  [503, false, false, true],
])('an answer %i', async (status, reachable, isBacklisted, isUnderMaintenance) => {
  const heard = vi.fn()
  const end = onPlatformReachability(heard)
  expect(await reachabilityTest({ status })).toBe(reachable)
  expect(heard).toHaveBeenCalledWith({ isBacklisted, isUnderMaintenance })
  end()
})
