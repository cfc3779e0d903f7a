import { expect, test } from 'vitest'

import { starAt } from './starAt'

/** Stars of 40 with 15 before each, in a frame of 290. */
test('a finger in the middle of a star chooses it, and one beside the row the nearest', () => {
  expect([1, 2, 3, 4, 5].map(star => starAt(star * 55 - 20, 290))).toEqual([1, 2, 3, 4, 5])
  expect([starAt(-30, 290), starAt(400, 290)]).toEqual([1, 5])
})
