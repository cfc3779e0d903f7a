import { translate } from '@/i18n/translate'
import { alert } from '@/platform/alert'

import { refusalOf } from './refusals'

type ErrorAlert = { title?: string; message?: unknown; buttonText?: string; onPress?: () => void }

/** Shows a failure in an alert with one button. The message may be the error itself. */
export function handleError({
  title = translate('fallbackErrorJS.title'),
  message = translate('fallbackErrorJS.subtitle'),
  buttonText = translate('common.ok'),
  onPress,
}: ErrorAlert = {}): void {
  const reason = typeof message === 'string' ? message : textOf(message)
  // Whoever's session has ended is signed out, with a banner that says so, whatever else fails in that moment.
  if (isSessionEnd(reason) && !onPress) return
  alert(title, inPlainWords(reason), [{ text: buttonText, onPress }])
}

const SESSION_ENDED = /platform user token \((40\d|CLIENT_ERROR)\)$/
export const isSessionEnd = (reason: string): boolean => SESSION_ENDED.test(reason)

/** Messages of the HTTP clients, here and in the planner's page, which are in English and made for developers. */
const clientSays = [
  [/timeout/, 'errors.timeout.desc'],
  [/^(Network ?Error|Network request failed|Nobody has answered)$/, 'errors.offline.desc'],
  [SESSION_ENDED, 'refreshToken.msg'],
  [/platform user token/, 'errors.timeout.desc'],
  // The account server wants the password again, long after the press: Safari lets no window open then.
  [/^Popup window was blocked/, 'loginscreen.pageBlocked'],
  [/requires a user session$/, 'errors.notConnected.desc'],
  [/^(Request failed with status code|The server answered|No product) \d+/, 'fallbackErrorJS.subtitle'],
  [/^(Failed to fetch|The server did not confirm) the /, 'fallbackErrorJS.subtitle'],
  // A service that is out of order answers with a page, or with nothing.
  [/\bJSON\b/, 'fallbackErrorJS.subtitle'],
] as const

export const inPlainWords = (reason: string): string => sentenceFor(reason) ?? reason

/** Undefined for a reason that only developers understand, or that is a sentence already. */
export function sentenceFor(reason: string): string | undefined {
  const [, sentence] = clientSays.find(([words]) => words.test(reason)) ?? []
  return refusalOf(reason) ?? (sentence && translate(sentence))
}

const textOf = (error: unknown): string =>
  typeof error === 'object' && error !== null && 'message' in error && typeof error.message === 'string'
    ? error.message
    : ''
