import { expect, it } from 'vitest'

import { fovWithin } from './fovWithin'

it.each([
  ['an upright picture is as high as the view', 2, 9 / 16, 70],
  ['a wide one is as wide, and lower', 4 / 3, 16 / 9, 55.4],
])('%s', (_, view, picture, fov) => {
  expect(fovWithin(70, view, picture)).toBeCloseTo(fov, 1)
})
