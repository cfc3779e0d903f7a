import { expect, test } from 'vitest'

import { setI18nConfig } from '@/i18n/translate'
import type { Question } from '@/platform/alert'
import { answer, onQuestion } from '@/platform/alert.node'

import { tellUndecided } from './tellUndecided'

test('the owner reads why a decision was not stored, in words of the app', async () => {
  // The texts have to be loaded before the first message is built.
  await setI18nConfig()
  const said: (string | undefined)[] = []
  const end = onQuestion(([question]: Question[]) => {
    if (!question) return
    said.push(question.message)
    answer(question)
  })
  for (const reason of [
    'changed_elsewhere',
    'unclosed_room',
    'no_place',
    'other_walls',
    'account_full',
    'proposal_deleted',
    'The server answered 400: The plan can’t be opened again as it is',
  ])
    tellUndecided(new Error(reason))
  // Stops listening before the check, so a failed expectation leaves no listener behind.
  end()
  // Compared by position: 'unclosed_room' is the second reason, so the second message must contain
  // "Close them".
  expect(said).toEqual([
    expect.stringContaining('changed after you opened it'),
    expect.stringContaining('Close them'),
    expect.stringContaining('has no place in the plan'),
    expect.stringContaining('Put your walls back'),
    expect.stringContaining('keep too much'),
    expect.stringContaining('deleted by its creator'),
    expect.stringContaining('may be damaged'),
  ])
})
