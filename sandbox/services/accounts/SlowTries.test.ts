import { afterEach, expect, it, vi } from 'vitest'

import { SlowTries } from './SlowTries'

afterEach(() => void vi.useRealTimers())

it('the latest try doesn’t wait for thousands of earlier ones', async () => {
  vi.useFakeTimers()
  const tries = new SlowTries()
  const looked: string[] = []
  const begin = (who: string) => void tries.turn().then(isTurn => isTurn && looked.push(who))
  for (let i = 0; i < 3000; i++) begin('stranger')
  begin('owner')
  await vi.advanceTimersByTimeAsync(4900)
  expect(looked).toEqual([])
  await vi.advanceTimersByTimeAsync(5000)
  expect(looked).toEqual(['owner'])
  await vi.advanceTimersByTimeAsync(5000)
  expect(looked).toEqual(['owner', 'stranger'])
})
