/*
 * Runs the token manager against a store and an issuer in memory, with a clock that stands still
 * at NOW. A renewal stays open until the test calls its `answer`, so a sign-out or another caller
 * can be placed at a chosen point within it. The tests then compare what callers received with
 * what is left in the store.
 */
import { expect, test } from 'vitest'

import {
  getJWTExpirationUTC,
  InvalidPlatformUserTokenError,
  PlatformUserSessionExpiredError,
  PlatformUserTokenManager,
  PlatformUserTokenRefreshError,
  type Identity,
  type Issued,
} from './PlatformUserTokenManager'

const NOW = Date.UTC(2026, 0, 1)
/**
 * The manager reads only the middle part. The padding is cut off as in real tokens, and an
 * undefined `exp` vanishes in JSON.stringify. The name makes tokens with the same expiry differ.
 */
const jwt = (exp: unknown, name = '') => `x.${btoa(JSON.stringify({ exp, name })).replace(/=+$/, '')}.x`
const tokenFor = (name: string, secondsLeft = 3600) => jwt(NOW / 1000 + secondsLeft, name)
const ada: Identity = { userId: 1, subjectId: 'ada' }
const bob: Identity = { userId: 2, subjectId: 'bob' }

/** A device with a signed-in user, and a web service that answers when the test lets it. */
function device({ stored = null as string | null, identity = ada as Identity | null } = {}) {
  // The store reads this object at each call, so a test can change the user midway.
  const world = { stored, identity, requests: [] as { identity: Identity; answer: (issued: Issued) => void }[] }
  const manager = new PlatformUserTokenManager(
    {
      loadToken: async () => world.stored,
      saveToken: async token => {
        world.stored = token
      },
      removeToken: async () => {
        world.stored = null
      },
      loadIdentity: async () => world.identity,
    },
    {
      issue: identity =>
        new Promise(answer => {
          world.requests.push({ identity, answer })
        }),
    },
    () => NOW,
  )
  return { world, manager }
}
/**
 * A timeout fires after the pending promise steps, so by then the manager has read the store and
 * the identity, and its request is in the list.
 */
const settled = () => new Promise(resolve => setTimeout(resolve))

test('the expiry of a token is read from its seconds or its text', () => {
  // A text needs 16 characters: '20240101T12' has 11 and is refused by its length, while 'AB' as a
  // month has the right length but gives NaN.
  for (const [token, expiry] of [
    [jwt(1700000000), 1700000000000],
    [jwt('20240101T120000Z'), Date.UTC(2024, 0, 1, 12)],
    [jwt('2024AB01T120000Z'), null],
    [jwt('20240101T12'), null],
    [jwt(undefined), null],
    ['x', null],
    ['x.*.x', null],
    ['', null],
    [undefined, null],
  ])
    expect(getJWTExpirationUTC(token), String(token)).toBe(expiry)
})

test('a token serves until 30 seconds are left of it', async () => {
  // The limit is inclusive: exactly 30000 ms left still passes, 29999 doesn't.
  const { world, manager } = device({ stored: tokenFor('ada', 30) })
  expect(await manager.getValidToken()).toBe(world.stored)
  expect(manager.isTokenValid(jwt((NOW + 29999) / 1000))).toBe(false)
})

test('callers share one renewal, whether it succeeds or fails', async () => {
  const { world, manager } = device({ stored: tokenFor('ada', 20) })
  const callers = Array.from({ length: 5 }, () => manager.getValidToken())
  await settled()
  expect(world.requests.map(({ identity }) => identity)).toEqual([ada])
  const renewed = tokenFor('ada')
  world.requests[0].answer({ kind: 'ok', token: renewed })
  expect(await Promise.all(callers)).toEqual(Array(5).fill(renewed))
  expect(world.stored).toBe(renewed)
})

test('a failed renewal says whether the session has ended, and the next caller tries again', async () => {
  // Nothing is stored and no round succeeds, so each round has to start a request of its own.
  const { world, manager } = device()
  for (const [answer, error, message] of [
    [
      { kind: 'error', status: 403, problem: 'CLIENT_ERROR' },
      PlatformUserSessionExpiredError,
      'Unable to refresh the platform user token (CLIENT_ERROR)',
    ],
    [{ kind: 'error', status: 500 }, PlatformUserTokenRefreshError, 'Unable to refresh the platform user token (500)'],
    [{ kind: 'error' }, PlatformUserTokenRefreshError, 'Unable to refresh the platform user token (unknown error)'],
    [
      { kind: 'ok', token: tokenFor('ada', 20) },
      InvalidPlatformUserTokenError,
      'The platform user token response does not contain a valid token',
    ],
  ] as const) {
    const caller = manager.getValidToken().catch((caught: Error) => caught)
    await settled()
    world.requests.pop()?.answer(answer)
    const caught = await caller
    expect(caught).toBeInstanceOf(error)
    expect(caught).toHaveProperty('message', message)
    // The expired error is a subclass of the refresh error, so the instance check alone would
    // accept it for status 500 too.
    expect(caught instanceof PlatformUserSessionExpiredError).toBe(error === PlatformUserSessionExpiredError)
  }
  expect(world.stored).toBeNull()
})

test('a sign-out during a renewal leaves no token, and the next user gets one of their own', async () => {
  const { world, manager } = device()
  const adas = manager.getValidToken()
  await settled()
  // Not awaited on purpose: clear drops the token and the running renewal before its first wait,
  // so Bob's call can't join Ada's.
  void manager.clear()
  world.identity = bob
  const bobs = manager.getValidToken()
  await settled()
  expect(world.requests.map(({ identity }) => identity)).toEqual([ada, bob])

  world.requests[1].answer({ kind: 'ok', token: tokenFor('bob') })
  expect(await bobs).toBe(tokenFor('bob'))
  // Ada's answer comes last and belongs to an earlier count of sign-outs, so it is dropped without
  // touching Bob's token.
  world.requests[0].answer({ kind: 'ok', token: tokenFor('ada') })
  expect(await adas).toBeNull()
  expect(world.stored).toBe(tokenFor('bob'))
  expect(await manager.getValidToken()).toBe(tokenFor('bob'))
})

test('a sign-out while the token is loaded or saved wins', async () => {
  const loading = device({ stored: tokenFor('ada') })
  const load = loading.manager.setup()
  await loading.manager.clear()
  await load
  // A token still in memory would be returned without asking for the identity, so null shows that
  // the loaded one was discarded.
  loading.world.identity = null
  expect(await loading.manager.getValidToken()).toBeNull()

  const saving = device()
  await saving.manager.setup()
  // store notes the count of sign-outs before it first waits, and clear raises it before store
  // goes on, so nothing is saved.
  const store = saving.manager.store(tokenFor('ada'))
  await Promise.all([saving.manager.clear(), store])
  expect(saving.world.stored).toBeNull()
  expect(saving.manager.heldToken).toBeNull()
})
