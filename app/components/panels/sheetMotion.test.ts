/*
 * Checks the easing curve of the sheets at its ends, for steady progress and for its first speed.
 */
import { expect, it } from 'vitest'

import { carryOn } from './sheetMotion'

const path = (easing: (t: number) => number) => Array.from({ length: 101 }, (_, step) => easing(step / 100))

it.each([
  ['thrown on', 1200, 300],
  ['thrown very hard', 9000, 300],
  ['let go at rest', 0, 300],
  ['thrown back up while it goes down', -800, 300],
])('a sheet %s goes on without a jump and stops where it should', (_, speed, distance) => {
  const steps = path(carryOn(speed, distance, 200))
  expect([steps[0], steps[100]]).toEqual([0, 1])
  expect(steps.every((step, at) => at === 0 || step >= (steps[at - 1] ?? 0))).toBe(true)
})

it("starts at the finger's speed", () => {
  // One hundredth of 200 ms is 0.002 s. The curve gives about 1221 points per second there, within
  // the 50 that a precision of -2 allows.
  const first = carryOn(1200, 300, 200)(0.01) * 300
  expect(first / 0.002).toBeCloseTo(1200, -2)
})
