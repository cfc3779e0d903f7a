/*
 * Checks how failed and odd answers become something the app can handle, without any request being
 * sent. Hand-made responses go through the functions that name failures or throw, ids full of path
 * characters go into addresses, and errors go to the standard alert. That alert is replaced by a
 * spy which shows nothing and records its arguments. The tests share no other state, and the spy
 * is removed after each of them.
 */
import type { ApiResponse } from 'apisauce'
import { afterEach, beforeAll, expect, test, vi } from 'vitest'

import { setI18nConfig } from '@/i18n/translate'
import * as device from '@/platform/alert'

import { PlatformUserTokenRefreshError } from './PlatformUserTokenManager'
import { address } from './address'
import { handleError } from './handleError'
import { answerOf, bodyOf, getGeneralApiProblem, handleConversationError } from './problem'

beforeAll(setI18nConfig)
afterEach(() => vi.restoreAllMocks())

test('each failure of a request has its kind', () => {
  // The status only decides for CLIENT_ERROR: 409 has no kind of its own and ends as "rejected".
  // With no problem the function gives null, so `?.kind` is undefined in the last row.
  for (const [problem, status, kind] of [
    ['NETWORK_ERROR', null, 'cannot-connect'],
    ['TIMEOUT_ERROR', null, 'timeout'],
    ['SERVER_ERROR', 503, 'server'],
    ['CANCEL_ERROR', null, 'canceled'],
    ['CLIENT_ERROR', 401, 'unauthorized'],
    ['CLIENT_ERROR', 404, 'not-found'],
    ['CLIENT_ERROR', 409, 'rejected'],
    [null, 200, undefined],
  ] as const)
    expect(getGeneralApiProblem({ problem, status })?.kind).toBe(kind)
})

test('a call answers with a kind whatever the server sends', async () => {
  const read = ({ name }: { name: string }) => ({ name: name.trim() })
  // Starts as a failed response without a reason, and each case overrides only the fields it is
  // about.
  const response = (fields: object) =>
    ({ ok: false, problem: null, originalError: null, ...fields }) as unknown as ApiResponse<{ name: string }>
  expect(await answerOf('getBrand', response({ ok: true, data: { name: ' Oak ' } }), read)).toEqual({
    kind: 'ok',
    name: 'Oak',
  })
  // A successful response without a body: `read` throws while it destructures null, and answerOf
  // turns that into "bad-data" instead of rejecting.
  expect(await answerOf('getBrand', response({ ok: true, data: null }), read)).toEqual({ kind: 'bad-data' })
  expect(await answerOf('getBrand', response({ problem: 'CLIENT_ERROR', status: 403 }), read)).toEqual({
    kind: 'forbidden',
  })
  expect(() => bodyOf(response({ originalError: new Error('timeout of 10001ms exceeded') }))).toThrow('timeout')
})

test('a conversation that needs the identity service says so', () => {
  const data = { message: 'Error: Keyfold ID is not defined' }
  expect(handleConversationError({ status: 401, data })).toEqual({ errorMessage: 'MISSING_KEYFOLD_LOGIN' })
  // The message alone isn't enough. With 403 the same text comes back unchanged, as the special
  // code needs status 401 too.
  expect(handleConversationError({ status: 403, data })).toEqual({ errorMessage: data.message })
  expect(handleConversationError({ status: 500, data: null })).toEqual({ errorMessage: 'unknown' })
})

test('an id from a link cannot change which path is asked', () => {
  expect(address`/api/3/favorites/${'12-a'}/products/${7}`).toBe('/api/3/favorites/12-a/products/7')
  for (const id of ['../users', '..', '.', 'a?b=c#d']) {
    const { pathname } = new URL(address`/api/3/favorites/${id}/images`, 'http://host')
    // Six parts are the empty one before the first slash, api, 3, favorites, the id and images. An
    // id that added a slash or climbed up would change that number.
    expect(pathname.split('/')).toHaveLength(6)
    expect(pathname).toMatch(/^\/api\/3\/favorites\/.+\/images$/)
  }
})

test('the standard alert says in plain words what failed, and never shows an object', () => {
  const shown = vi.spyOn(device, 'alert').mockImplementation(() => {})
  handleError()
  handleError({ message: new Error('timeout of 10001ms exceeded') })
  handleError({ message: new Error('Request failed with status code 502') })
  handleError({ message: 'too_many_pictures' })
  handleError({ message: 'The server answered 500: out of order' })
  handleError({ message: new Error('Failed to fetch the project products') })
  handleError({ message: new Error('Unexpected end of JSON input') })
  handleError({ message: 'NetworkError' })
  const ended = new PlatformUserTokenRefreshError('CLIENT_ERROR', 401)
  handleError({ message: ended, onPress: () => {} })
  // The sign-out that follows says it already.
  handleError({ message: ended })
  handleError({ title: 'Collections', message: { status: 500 } })
  // Eleven calls leave ten alerts: the ended session without `onPress` shows none. Just title and
  // message are compared, so buttons can change freely.
  expect(shown.mock.calls.map(([title, message]) => [title, message])).toEqual([
    ['Sorry', 'An error occurred.'],
    ['Sorry', 'Please check your internet connection and try again.'],
    ['Sorry', 'An error occurred.'],
    ['Sorry', expect.stringMatching(/^Too many of your images/)],
    ['Sorry', 'An error occurred.'],
    ['Sorry', 'An error occurred.'],
    ['Sorry', 'An error occurred.'],
    ['Sorry', 'Check your connection to perform this action'],
    ['Sorry', expect.stringMatching(/^Your user session has expired/)],
    ['Collections', ''],
  ])
})
