/*
 * Walks through the life of the rating question in one test: first asked, put off, asked again,
 * answered. The steps share the module's state and depend on their order.
 */
import { expect, test } from 'vitest'

import { load } from '@/services/storage'

import { askLater, askOnNextVersion, shouldRunAutoFurnish } from './ratingState'

/** Whether users are asked for a rating after each of these runs. */
async function runs(count: number) {
  // Runs follow one another, since each answer depends on the count that the run before it has
  // left.
  const asked: boolean[] = []
  while (asked.length < count) asked.push(await shouldRunAutoFurnish())
  return asked
}

// The second run finds a count of 1 and asks without counting on. Putting it off gives 1 - 4 = -3,
// so four runs count up to 1 and the fifth asks.
test('users are asked after their second run, or some runs later if they like, until they answer', async () => {
  expect(await runs(2)).toEqual([false, true])
  await askLater()
  expect(await runs(5)).toEqual([false, false, false, false, true])
  await askOnNextVersion()
  expect(await runs(2)).toEqual([false, false])
  expect(await load('@AUTOFURNISH_RATING')).toMatchObject({ lastRateVersion: 1 })
})
