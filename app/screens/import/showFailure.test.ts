/*
 * Checks that messageOf finds the text in strings, objects and errors, and gives undefined for
 * time-outs and for failures without a message.
 */
import { expect, test } from 'vitest'

import { translate } from '@/i18n/translate'

import { messageOf } from './showFailure'

test.each([
  ['CANCELLED', 'CANCELLED'],
  [{ message: 'CANCELLED' }, 'CANCELLED'],
  [new Error('File too big'), 'File too big'],
  [translate('planner.timeout'), undefined],
  [{ code: 7 }, undefined],
])('what the page says of a failure: %j', (failure, message) => {
  expect(messageOf(failure)).toBe(message)
})
