import { beforeAll, expect, test } from 'vitest'

import { setI18nConfig } from '@/i18n/translate'
import { AUTH_USER_CANCELLED_FLOW, EMAIL_NOT_VERIF_ERROR, MISSING_CONFIG_KEYFOLD } from '@/models/user/UserAuth'
import type { Question } from '@/platform/alert'
import { answer, onQuestion } from '@/platform/alert.node'
import { setReachable } from '@/platform/network.node'
import { NETWORK_REQUEST_FAILED } from '@/platform/xhr'

import { connectToKeyfold, type KeyfoldFailure } from './connectToKeyfold'

// The expected outcomes are translated texts, so the translations must be loaded before the first
// case.
beforeAll(setI18nConfig)

/** What is said when the session fails to open, and where that leads. */
async function told(error?: string, isMailSent: boolean | 'fails' = true): Promise<string> {
  let questions: Question[] = []
  const end = onQuestion(asked => (questions = asked))
  // Starts with an old failure, so that "is open" proves that a success clears it. If it were left
  // in place, the line would read "can be tried again".
  let failure: KeyfoldFailure | null = { message: 'an earlier one' }
  let isClosed = false
  const userStore = {
    doKeyfoldConnexion: async () => {
      if (error) throw new Error(error)
    },
    // Gives the three answers to a request for the mail: sent, refused with the reason in
    // `originalError`, or a promise that rejects.
    askToValidateEmail: async () => {
      if (isMailSent === 'fails') throw new Error('Network Error')
      return { ok: isMailSent, originalError: isMailSent ? null : new Error('timeout of 30000ms exceeded') }
    },
  }
  await connectToKeyfold(userStore as never, {
    setFailure: next => (failure = next),
    onClose: () => (isClosed = true),
  })
  const said = questions.map(({ title, message }) => `${title}: ${message}`.split('\n')[0])
  // The press comes before the outcome is read, because a closing alert clears the failure and
  // calls `onClose` only from its button. Without it, such a case would read "can be tried again"
  // instead of "closes".
  for (const question of questions) answer(question, question.choices[0])
  end()
  // The cast brings null back into the type: TypeScript doesn't see that the callback has assigned
  // `failure` and would still take it for the object above.
  const left =
    (failure as KeyfoldFailure | null) && (failure?.isOffline ? 'waits for the connection' : 'can be tried again')
  return [...said, isClosed ? 'closes' : (left ?? 'is open')].join(' → ')
}

test('whoever doesn’t get into the community is told why, once, and stays only where a new try can help', async () => {
  // The first entry is the expected line, the rest are the arguments of `told`. A lone outcome
  // therefore means a sign-in without an error.
  const cases: [outcome: string, ...failure: Parameters<typeof told>][] = [
    ['is open'],
    ['No Internet connection: Looks like you have no Internet connection. → closes', NETWORK_REQUEST_FAILED],
    [
      'Your email should be verified: A verification email has been sent to your inbox. → closes',
      EMAIL_NOT_VERIF_ERROR,
    ],
    ['Sorry: Please check your internet connection and try again. → can be tried again', EMAIL_NOT_VERIF_ERROR, false],
    ['Sorry: Check your connection to perform this action → can be tried again', EMAIL_NOT_VERIF_ERROR, 'fails'],
    ['Keyfold connection error: Keyfold config seems to be wrong → closes', MISSING_CONFIG_KEYFOLD],
    // Whoever closes the sign-in page knows why.
    ['can be tried again', AUTH_USER_CANCELLED_FLOW],
    ['Sorry: An error occurred. → can be tried again', 'Request failed with status code 500'],
    [
      'Sorry: Your browser has blocked the sign-in page. Allow this site to open windows, then try again. → can be tried again',
      'Popup window was blocked by the browser',
    ],
  ]
  for (const [outcome, ...failure] of cases) expect(await told(...failure), failure.join()).toBe(outcome)
  // The store would succeed here, as no error is passed: the outcome shows that the connection is
  // checked before the sign-in is tried.
  setReachable(false)
  expect(await told()).toBe('Sorry: Check your connection to perform this action → waits for the connection')
  setReachable(true)
})
