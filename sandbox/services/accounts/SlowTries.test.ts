/*
 * Checks on a fake clock that the page opened last is answered first, even when the queue
 * overflows.
 */
import { afterEach, expect, it, vi } from 'vitest'

import { SlowTries } from './SlowTries'

afterEach(() => void vi.useRealTimers())

it('nobody waits for a stranger who began before, and goes on', async () => {
  vi.useFakeTimers()
  const tries = new SlowTries()
  const looked: string[] = []
  const begin = (who: string, opened: number) => void tries.turn(opened).then(isTurn => isTurn && looked.push(who))
  for (let i = 0; i < 3000; i++) begin('stranger', 1)
  begin('owner', 2)
  begin('stranger', 1)
  await vi.advanceTimersByTimeAsync(4900)
  expect(looked).toEqual([])
  // At 9,900 ms only the timer of 5,000 has fired; the next is due at 10,000.
  await vi.advanceTimersByTimeAsync(5000)
  expect(looked).toEqual(['owner'])
  await vi.advanceTimersByTimeAsync(5000)
  expect(looked).toEqual(['owner', 'stranger'])
})
