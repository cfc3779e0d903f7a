/*
 * Checks the scroll arithmetic along one axis and the size of a photograph that fills its place.
 */
import { expect, test } from 'vitest'

import { drawnSize } from './drawnSize'
import { inSight } from './usePinInSight'

test.each([
  ['seen whole', 300, 200, 200],
  ['half behind the edge', 210, 200, 15],
  ['far outside', 700, 200, 505],
  ['close to the end of the picture', 1180, 200, 810],
  ['close to its beginning', 5, 0, 0],
])('a picture moves for a pin that is %s', (_where, place, moved, expected) => {
  // With 390 of 1200 in view, the pin at 1180 asks for 1180 - 195 = 985, capped at 1200 - 390 =
  // 810.
  expect(inSight(place, moved, 390, 1200)).toBe(expected)
})

test('a photograph fills its place, keeps its shape, and scrolls along its longer side', () => {
  const place = { width: 390, height: 500 }
  expect(drawnSize(place, 3000, 2000)).toEqual({ width: 750, height: 500 })
  expect(drawnSize(place, 2000, 3000)).toEqual({ width: 390, height: 585 })
})
