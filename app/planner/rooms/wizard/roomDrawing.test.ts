/*
 * Checks the room geometry against worked coordinates on a canvas of 400, where the front corner
 * is at [200, 395].
 */
import { expect, test } from 'vitest'

import { frontCornerOf, roomPolygons, toPath } from './roomDrawing'

const size = 400
const drawn = (surface: number, height: number, hasShape = false) =>
  roomPolygons({ size, surface, height, front: frontCornerOf(undefined, size), hasShape })

test('the largest room fills the canvas; the usual one stands on the same front corner', () => {
  const largest = drawn(100, 500, true)
  // The slice leaves out the front points and keeps the left, back and right corners, which
  // `hasShape` does not affect.
  expect(largest.floor.slice(1, 4)).toEqual([
    [5, 300],
    [200, 205],
    [395, 300],
  ])
  expect(largest.leftWall.slice(0, 2)).toEqual([
    [5, 100],
    [200, 5],
  ])
  // An area of 20 gives a scale of about 0.599, so the left corner is at 200 - 0.599 * 195 = 83.2.
  const { floor, leftWall } = drawn(20, 250)
  const rounded = (points: readonly (readonly [number, number])[]) =>
    points.map(([x, y]) => [Number(x.toFixed(1)), Number(y.toFixed(1))])
  expect(rounded(floor).slice(1, 4)).toEqual([
    [83.2, 338.1],
    [200, 281.2],
    [316.8, 338.1],
  ])
  expect(rounded(leftWall).slice(0, 2)).toEqual([
    [83.2, 219.5],
    [200, 162.6],
  ])
  expect(floor.at(-1)).toEqual([200, 395])
})

test('rooms beyond the limits are drawn as large or small as the limits', () => {
  // Both values are clamped first, so the smallest drawing has scale 0.4, never 0.
  expect(drawn(1, 100)).toEqual(drawn(9, 180))
  expect(drawn(150, 900)).toEqual(drawn(100, 500))
})

test('the front corner tells the shapes apart', () => {
  const corners = ['Square', 'L270', 'DownRightChamferedSquare'] as const
  expect(corners.map(shape => frontCornerOf(shape, size))).toEqual([395, 300, 347.5])
  expect(
    toPath([
      [5, 300],
      [200.5, 205],
    ]),
  ).toBe('M5 300 L200.5 205 Z')
})
