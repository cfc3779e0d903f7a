/*
 * Checks the sums behind the joysticks and the zoom slider with plain numbers, without drawing
 * anything.
 */
import { expect, test } from 'vitest'

import { fovAt, nearestButton, zoomText } from './focalLength'
import { joystickAt } from './joystick'

const { PI } = Math

// Angles count from straight ahead, with left positive. In the far corner (600, -600) is first
// held to (120, 0), and the distance of about 85 is then cut to 60, hence a force of 1.
test.each([
  ['ahead', 60, 30, false, 0, 0.5],
  ['to the left', 0, 60, false, PI / 2, 1],
  ['to the right', 90, 60, false, -PI / 2, 0.5],
  ['back', 60, 120, false, -PI, 1],
  ['far outside, as far as the corner of the pad', 600, -600, false, -PI / 4, 1],
  ['ahead with a locked head', 60, 0, true, -PI / 2, 0],
  ['up and left with a locked head', 30, 0, true, PI / 2, 0.5],
])('a stick pulled %s', (_, x, y, isLocked, angle, force) => {
  const { data, knob } = joystickAt(x, y, isLocked)
  expect(data.angle).toBeCloseTo(angle)
  expect(data.force).toBeCloseTo(force)
  expect(Math.hypot(knob.x - 60, knob.y - 60)).toBeCloseTo(60 * force)
})

test('the focal length goes from wide to close, and no further than its ends', () => {
  const at = (position: number) => [fovAt(position), zoomText(position), nearestButton(position)]
  // At 40, halfway between two buttons, the zoom of 0.75 is rounded up and the right-hand button
  // wins.
  expect([-50, 20, 40, 60, 80, 100, 300].map(at)).toEqual([
    [87, '0.5x', 0],
    [87, '0.5x', 0],
    [78.5, '0.8x', 1],
    [70, '1x', 1],
    [58.5, '2x', 2],
    [47, '3x', 2],
    [47, '3x', 2],
  ])
})
