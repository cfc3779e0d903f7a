/*
 * Checks the row's positions with worked numbers, open at -60.
 */
import { expect, test } from 'vitest'

import { isPulledThrough, pulledTo, restingPlace } from './swipe'

test('a row is swiped through only beyond its option and 60 % of its width', () => {
  expect([pulledTo(-40, -60), pulledTo(-110, -60)]).toEqual([-40, -70])
  // 40 % of 190 is 76: at -110 there remain 80, at -120 only 70.
  expect([-59, -110, -120].map(finger => isPulledThrough(finger, -60, 190))).toEqual([false, false, true])
  expect([restingPlace(-20, 0, -60), restingPlace(-30, 0, -60), restingPlace(-40, 200, -60)]).toEqual([0, -60, 0])
})
