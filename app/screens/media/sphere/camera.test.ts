/*
 * Checks the camera's mathematics with rotations built by hand as quaternions, without a sensor.
 */
import { expect, test } from 'vitest'

import { type Turn, turnOfScreen } from '@/platform/Turn'

import { fovOf, sightOf } from './camera'

const around = (axis: 'x' | 'z', degrees: number): Turn => {
  // A quaternion holds half the angle, in radians: 90 degrees gives π/4.
  const half = (degrees * Math.PI) / 360
  return { qw: Math.cos(half), qx: 0, qy: 0, qz: 0, [`q${axis}`]: Math.sin(half) }
}
/**
 * The product of two quaternions; order matters, and b turns about the axes already turned by a.
 */
const after = (a: Turn, b: Turn): Turn => ({
  qw: a.qw * b.qw - a.qx * b.qx - a.qy * b.qy - a.qz * b.qz,
  qx: a.qw * b.qx + a.qx * b.qw + a.qy * b.qz - a.qz * b.qy,
  qy: a.qw * b.qy - a.qx * b.qz + a.qy * b.qw + a.qz * b.qx,
  qz: a.qw * b.qz + a.qx * b.qy - a.qy * b.qx + a.qz * b.qw,
})

test.each([
  ['upright', 0],
  ['on its side', 90],
  ['on its other side', 270],
])('a device held %s shows what lies where its user turns', (_, side) => {
  /** Turned to the right and up, from looking straight ahead. */
  const sight = (right: number, up: number) =>
    sightOf(turnOfScreen(after(after(around('z', -right), around('x', 90 + up)), around('z', side)), side))
  // Only differences count, as an upright device reads as a latitude of 90, not 0; looking 20 up
  // reads as 110.
  const ahead = sight(0, 0)
  const aside = sight(30, 20)
  expect(aside.lon - ahead.lon).toBeCloseTo(30)
  expect(aside.lat - ahead.lat).toBeCloseTo(20)
})

test('a pinch changes the first field of view, within bounds', () => {
  // 75 / 2 is 37.5, 75 / 0.5 is 150 and is cut to 120, and 75 / 3 is 25 and is raised to 30.
  expect([2, 0.5, 3].map(fovOf)).toEqual([37.5, 120, 30])
})
