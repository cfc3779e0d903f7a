/*
 * Pins down how short notations become style objects, which input gives false, and how
 * `transformAlpha` reads an opacity.
 */
import { expect, test } from 'vitest'

import { transformAlpha } from './colors'
import { getMargin, getPadding, getSizeStyle, type Sides } from './style'

// A lone 9.8 is refused while 9.8 in a pair is accepted. The cast gets a list of one past the type
// to reach the fallback.
test.each<[Sides | undefined, ReturnType<typeof getPadding>]>([
  [[16, 24, 18, 40], { paddingLeft: 16, paddingTop: 24, paddingRight: 18, paddingBottom: 40 }],
  [[9.8, 0], { paddingHorizontal: 9.8, paddingVertical: 0 }],
  [8, { padding: 8 }],
  [9.8, false],
  [0, false],
  [undefined, false],
  [[8] as unknown as Sides, false],
])('the padding %j', (sides, style) => expect(getPadding(sides)).toEqual(style))

test('margins follow the same order, sizes also take fractions', () => {
  expect(getMargin([1, 2, 3, 4])).toEqual({ marginLeft: 1, marginTop: 2, marginRight: 3, marginBottom: 4 })
  expect(getSizeStyle(9.8)).toEqual({ width: 9.8, height: 9.8 })
  expect(getSizeStyle([120, 80])).toEqual({ width: 120, height: 80 })
})

// Opacity 50 counts as a percentage and gives 0.5, but 1 means fully opaque, not one percent.
test.each([
  ['rgba(2, 5, 18, 1)', 0.4, 'rgba(2, 5, 18, 0.4)'],
  ['rgb(10,20,30)', 50, 'rgba(10, 20, 30, 0.5)'],
  ['rgba(106,110,124,0.5)', 0, 'rgba(106, 110, 124, 0)'],
  ['#020617', 1, 'rgba(2, 6, 23, 1)'],
  ['black', 0.5, 'black'],
])('%s at %d', (color, opacity, result) => expect(transformAlpha(color, opacity)).toBe(result))
