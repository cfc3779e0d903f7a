/*
 * Checks the dial geometry: directions, the way back from angle to place, and the limits of the
 * height.
 */
import { expect, test } from 'vitest'

import { DIAL, dials, sunPlace, touchedAngle } from './sunDial'

test('the sun goes where the finger is, and never below the horizon', () => {
  const { azimuth, sunInclinaison } = dials
  expect(touchedAngle(azimuth, DIAL / 2, 0)).toBeCloseTo(0)
  expect(touchedAngle(azimuth, 0, DIAL / 2)).toBeCloseTo(Math.PI / 2)
  expect(touchedAngle(azimuth, DIAL, DIAL / 2)).toBeCloseTo(-Math.PI / 2)
  const { x, y } = sunPlace(azimuth, touchedAngle(azimuth, 10, 60))
  // The sun sits on the ring, not under the finger, so the slopes from the centre are compared:
  // 22.5 / -27.5 for both.
  expect((y - DIAL / 2) / (x - DIAL / 2)).toBeCloseTo((60 - DIAL / 2) / (10 - DIAL / 2))

  // Corners and points outside the square, where clamping matters: (75, 0) would give nearly 0 and
  // is raised to 0.05.
  for (const [fingerX, fingerY] of [
    [DIAL, 0],
    [500, -20],
    [-40, 500],
    [0, DIAL],
    [DIAL, DIAL],
  ]) {
    const angle = touchedAngle(sunInclinaison, fingerX, fingerY)
    expect(angle).toBeGreaterThanOrEqual(0.05)
    expect(angle).toBeLessThan(Math.PI / 2)
  }
})
