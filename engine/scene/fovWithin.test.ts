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
  ['a tablet', 4 / 3],
])('shows a wide picture through the same lens on %s', (_, view) => {
  const high = fovWithin(fovOfLens(70, view), view, 16 / 9)
  expect(high).toBeCloseTo(43, 0)
})
