/*
 * Follows the counter of feedbackState through a whole cycle: rating silently, asking, putting off
 * and starting over. The module keeps its state between calls, so each expectation builds on the
 * ones before and their order matters.
 */
import { expect, test } from 'vitest'

import { FURNITURE_DETECTION_UUID, forgetLastSearch, keepFact } from '@/models/detection/searchFacts'
import type { FurnitureRating } from '@/services/api/ai'

import { askLater, shouldAskFeedback, startOver } from './feedbackState'

test('five searches are rated without asking, then the user is asked, and again after six if they decline', async () => {
  const rated: FurnitureRating[] = []
  const leave = () => shouldAskFeedback(async rating => void rated.push(rating))
  const leaves = async (count: number) => {
    const asked = []
    for (let i = 0; i < count; i++) asked.push(await leave())
    // The result is the number of the first leave at which the user is asked, or 0 if that doesn't
    // happen.
    return asked.indexOf(true) + 1
  }
  // The count goes from 1 to 2 although nothing is sent, as no uuid is stored yet.
  expect(await leave()).toBe(false)
  expect(rated).toEqual([])
  forgetLastSearch()
  keepFact(FURNITURE_DETECTION_UUID, 'a1')
  // The counts 2, 3, 4 and 5 each send a rating, and at 6 the fifth leave asks. The sixth asks
  // too, because asking doesn't change the count.
  expect(await leaves(6)).toBe(5)
  expect(rated).toHaveLength(4)
  expect(rated[0]).toEqual({
    uuid: 'a1',
    rating: 0,
    quitReason: 'Success',
    improvements: [],
    lastPin: '0',
    lastProduct: '',
  })
  await askLater()
  // Putting off lowers the count from 6 to 0, so six leaves pass before the seventh asks.
  expect(await leaves(8)).toBe(7)
  await startOver()
  // Starting over sets the count to 1, not 0, so the user is asked one leave earlier than after
  // putting off.
  expect(await leaves(8)).toBe(6)
})
