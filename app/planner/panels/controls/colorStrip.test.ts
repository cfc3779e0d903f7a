/*
 * Checks where cells lie, which one a touch finds, and how a packed colour is written.
 */
import { expect, test } from 'vitest'

import { colorCode, nearestCell, stripOf } from './colorStrip'

test('the cells lie from edge to edge, and a touch finds the nearest', () => {
  // Five cells of 44.8 leave 96 of 320, so four gaps of 24.
  const { cell, edges } = stripOf(320, 5)
  expect(cell).toBeCloseTo(44.8)
  expect(edges.map(edge => Number(edge.toFixed(1)))).toEqual([0, 68.8, 137.6, 206.4, 275.2])
  expect([-10, 34.3, 34.5, 300].map(x => nearestCell(x, edges))).toEqual([0, 0, 1, 4])
  expect(nearestCell(5, [0, 10])).toBe(0)
  expect(stripOf(100, 1).edges).toEqual([0])
  expect(colorCode(0xffa500)).toBe('rgba(255,165,0,0.7)')
})
