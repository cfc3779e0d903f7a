/*
 * Checks with fake timers that `Silence` gives up once after a full wait, and that `heard` starts
 * the wait anew.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'

import { PATIENCE_MS, Silence } from './patience'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('silent work is given up, work that shows signs of life never is', () => {
  const giveUp = vi.fn()
  const work = new Silence(giveUp)
  // Each round passes 24 of the 30 seconds, so 8 of the 10 looks, before `heard` sets the count
  // back to 0.
  for (let sign = 0; sign < 100; sign++) {
    vi.advanceTimersByTime(0.8 * PATIENCE_MS)
    work.heard()
  }
  expect(giveUp).not.toHaveBeenCalled()
  vi.advanceTimersByTime(PATIENCE_MS)
  expect(giveUp).toHaveBeenCalledOnce()
})
