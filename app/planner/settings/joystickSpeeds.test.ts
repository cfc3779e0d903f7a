/*
 * Checks the rounding of both speed texts, the ends of the slider ranges and the dash for 0.
 */
import { expect, test } from 'vitest'

import { eyeSpeedText, sightSpeedText } from './joystickSpeeds'

test('speeds are told in the shortest form', () => {
  expect([1000, 1234, 100, 2000, 0].map(eyeSpeedText)).toEqual(['1 m/sec', '1.2 m/sec', '0.1 m/sec', '2 m/sec', '-'])
  expect([0.02 * Math.PI, 0.5 * Math.PI, 0].map(sightSpeedText)).toEqual(['4 °/sec', '90 °/sec', '-'])
})
