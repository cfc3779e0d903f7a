/*
 * Runs the rule through simulated turns, with its memo and the tracking choice in storage. `asked`
 * builds a fresh rule that gathers the questions shown, and its `turn` settles one tool call, ends
 * the turn and returns the number of questions so far. The arrays in the expectations are
 * therefore running totals.
 */
import { beforeEach, expect, test } from 'vitest'

import { saveTrackingChoice } from '@/services/analytics/trackingChoice'
import { load, save } from '@/services/storage'
import { emptyStorage } from '@/services/storageInTests'

import { FEEDBACK_MEMO_KEY, type FeedbackRequest, FeedbackRule } from './FeedbackRule'
import type { ToolOutput } from '../tools/ToolOutput'

beforeEach(async () => {
  // Emptying comes first, as it would otherwise wipe the tracking choice, without which the rule
  // doesn't ask.
  await emptyStorage()
  await saveTrackingChoice('accepted')
})

/**
 * Each call starts a new rule, so only what is in storage carries over from an earlier one.
 */
function asked() {
  const requests: FeedbackRequest[] = []
  const rule = new FeedbackRule(new Set(['insert_products']), () => {}, {
    feedbackShown: request => requests.push(request),
    feedbackSubmitted: () => {},
    feedbackDismissed: () => {},
  })
  const turn = async (output: ToolOutput, outcome: 'success' | 'error' = 'success') => {
    rule.toolCallSettled({ toolName: 'insert_products', callId: '1', args: {}, output, queueDeclined: false })
    // Awaited so that the returned total already includes a question raised by this turn.
    await rule.turnEnded({ outcome })
    return requests.length
  }
  return { rule, requests, turn }
}
const done: ToolOutput = { ok: true, count: 1 }
const refused: ToolOutput = { ok: false, reason: 'user_cancelled' }

test('users are asked after three changes, or after two failures in a row, once in a conversation', async () => {
  const { rule, requests, turn } = asked()
  // The refusal is a streak of one, which the next success ends. The fourth turn brings the third
  // change and with it the question.
  expect([await turn(done), await turn(refused), await turn(done), await turn(done)]).toEqual([0, 0, 0, 1])
  // A streak of two would be enough, but this conversation has had its question.
  expect([await turn(refused), await turn(refused)]).toEqual([1, 1])
  rule.conversationReset()
  // A turn that ends in an error counts as a failure although its tool call succeeded.
  expect([await turn(refused), await turn(done, 'error')]).toEqual([1, 2])
  expect(requests).toMatchObject([
    { trigger: 'scene_edits', attemptIndex: 1 },
    { trigger: 'failure_streak', attemptIndex: 2 },
  ])
})

test('users who refused tracking, have answered, or were asked three times are not asked', async () => {
  const fail = async () => {
    const { rule, requests, turn } = asked()
    await turn(refused)
    await turn(refused)
    return { rule, request: requests[0] }
  }
  await saveTrackingChoice('rejected')
  expect((await fail()).request).toBeUndefined()
  // A refusal of tracking uses up no attempt, as the memo isn't written.
  expect(await load(FEEDBACK_MEMO_KEY)).toBeNull()

  await saveTrackingChoice('accepted')
  const { rule, request } = await fail()
  const answer = { rating: 5, improvementReasons: [], likedReasons: [], comment: '' }
  // An answer with a foreign id must leave the memo unsent.
  await rule.submitted({ feedbackId: 'another', ...answer })
  expect(await load(FEEDBACK_MEMO_KEY)).toMatchObject({ sent: false, attempts: 1 })
  await rule.submitted({ feedbackId: request?.feedbackId ?? '', ...answer })
  expect((await fail()).request).toBeUndefined()

  // An earlier version's answers don't count.
  await save(FEEDBACK_MEMO_KEY, { assistantVersion: 0, sent: true, attempts: 3 })
  // Counting starts again at 1, and the fourth question is held back.
  for (const attemptIndex of [1, 2, 3]) expect((await fail()).request).toMatchObject({ attemptIndex })
  expect((await fail()).request).toBeUndefined()
})
