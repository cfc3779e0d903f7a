/*
 * Checks the rules for typed numbers: which texts count as finished, which value holds while
 * somebody types, and what happens at the ends of the bounds.
 */
import { expect, test } from 'vitest'

import { acceptedNumber, numberMeanwhile, numberOf, passedEnd, stepped, type Bounds } from './numberRules'

test.each<[text: string, bounds: Bounds | undefined, number | undefined]>([
  ['120', undefined, 120],
  ['12,5', [0, 300], 12.5],
  ['٢٧٠', [0, 300], 270],
  ['۱۲٫۵', [0, 300], 12.5],
  ['-20', [null, 50], -20],
  ['300', [0, 300], 300],
  ['301', [0, 300], undefined],
  ['12.', undefined, undefined],
  ['.5', undefined, undefined],
  ['1.2.3', undefined, undefined],
  ['12cm', undefined, undefined],
  ['', undefined, undefined],
])('"%s" within %j gives %s', (text, bounds, value) => expect(acceptedNumber(text, bounds)).toBe(value))

// 1001 lies above 1000, so 250 stays. "12." loses its point first, and 12 is within the bounds.
test.each([
  ['1001', 250],
  ['12.', 12],
  ['', 250],
])('after 250, "%s" counts as %d', (text, value) => expect(numberMeanwhile(text, 250, [5, 1000])).toBe(value))

// "5" equals the lower end and passes. "12cm" isn't a finished number, so no end is named.
test('a number beyond an end of the range is told which', () => {
  expect(['301', '4', '5', '12cm'].map(text => passedEnd(text, [5, 300]))).toEqual([
    { end: 'atMost', limit: 300 },
    { end: 'atLeast', limit: 5 },
    undefined,
    undefined,
  ])
})

// 100.5 would be too much, and the step is refused, not shortened to 100.
test('a step stays inside the bounds', () => {
  expect(stepped(99.5, 1, [0, 100])).toBeUndefined()
  expect(stepped(99.5, -1, [0, 100])).toBe(98.5)
  expect(stepped(1.1, 1)).toBe(2.1)
})

test('a value that is no number yet counts as 0', () => {
  expect(['12,5 cm', 7, '', undefined, true].map(numberOf)).toEqual([12.5, 7, 0, 0, 0])
})
