/*
 * Pins the crop of a view to worked angles, then chains both functions to show that an ordered
 * picture doesn't depend on the screen's shape.
 */
import { expect, it } from 'vitest'

import { fovOfLens, fovWithin } from './fovWithin'

it.each([
  ['an upright picture is as high as the view', 2, 9 / 16, 70],
  ['a wide one is as wide, and lower', 4 / 3, 16 / 9, 55.4],
])('%s', (_, view, picture, fov) => {
  expect(fovWithin(70, view, picture)).toBeCloseTo(fov, 1)
})

it.each([
  ['a phone on its side', 844 / 390],
  ['an upright phone', 390 / 844],
  ['a tablet', 4 / 3],
])('orders the same pictures through the same lens on %s', (_, view) => {
  // Widening by max(1, frame / view) and cropping by it cancel out. What stays is tan 35° over the
  // frame's shape, held between 1 and 16 / 9: 0.700 / 1.778 gives 43°.
  const high = [16 / 9, 1, 9 / 16].map(frame => Math.round(fovWithin(fovOfLens(70, view, frame), view, frame)))
  expect(high).toEqual([43, 70, 70])
})
