/*
 * Checks how a slider turns positions into values and back, and how it reads and corrects typed
 * text.
 */
import { describe, expect, it } from 'vitest'

import { corrected, formatWhole, positionOf, readTyped, valueAt } from './sliderRules'

it.each([
  [50, 25],
  [200, 100],
  [260, 100],
  [-10, 0],
])('a touch at %d of a track 200 wide gives %d', (x, value) => {
  expect(valueAt(x, 200, [0, 100])).toBe(value)
})

// 150 would lie at about 311 and is held at 200. With a width of 0 there is nothing to divide by,
// so the start of the range, 10, is the answer.
it('holds the cursor on the track, also before the track is measured', () => {
  expect(positionOf(150, 200, [10, 100])).toBe(200)
  expect(positionOf(0, 200, [-1, 1])).toBe(100)
  expect(valueAt(30, 0, [10, 100])).toBe(10)
})

it('shows whole numbers, cut towards zero', () => {
  expect([12.9, -3.7, -0.4].map(formatWhole)).toEqual(['12', '-3', '0'])
})

describe('typed text', () => {
  it.each([
    ['0 in the middle of the range', '0', [-1, 1], { value: 0 }],
    ['0 at or outside the end of the range', '0', [0, 100], { error: 'NaN' }],
    ['a decimal comma', ' 12,5 ', [10, 100], { value: 12.5 }],
    ['digits of a Japanese keyboard', '３０', [10, 100], { value: 30 }],
    ['too much', '150', [10, 100], { value: 150, error: 'out-of-boundaries' }],
    ['no number', '12 cm', [10, 100], { error: 'NaN' }],
    ['nothing', '', [10, 100], { error: 'empty' }],
  ] as const)('%s', (_, text, range, read) => expect(readTyped(text, range)).toEqual(read))

  // 150 goes to the nearer end, 100. After "NaN" the number passed along doesn't matter: 40 lies
  // inside the range, and still the result is its start, 10.
  it('a typed text is corrected when the field is left', () => {
    expect(corrected('out-of-boundaries', 150, [10, 100])).toBe(100)
    expect(corrected('NaN', 40, [10, 100])).toBe(10)
  })
})
