/*
 * Signs people in, renews their tokens, signs them out and deletes accounts through a full root
 * store, and compares what the store holds with what the services were asked. `signIn` chooses the
 * person, authorizes and hands the result to `openIdLogin`; the tests go on from the `root` it
 * filled, which is set up anew before each of them. `control` changes how a service answers,
 * `hold` delays one answer, and `requests` returns what was sent since a given time, so that time
 * is taken just before the calls under test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'

import type { RootStore } from '@/models/RootStore'
import { setupRootStore } from '@/models/setupRootStore'
import { files } from '@/platform/files'
import { setReachable } from '@/platform/network.node'
import { setPerson } from '@/platform/openId.node'
import { secrets } from '@/platform/secrets'
import { OpenIdConfig } from '@/services/account/OpenIdConfig'
import {
  MissingPlatformUserSessionError,
  PlatformUserSessionExpiredError,
} from '@/services/api/PlatformUserTokenManager'
import { load } from '@/services/storage'
import { emptyStorage, savesDone } from '@/services/storageInTests'

import { runServices } from '../../../sandbox/services/runServices'
import { control, hold, requests } from '../signedInTests'

runServices()

let root: RootStore
beforeEach(async () => {
  await control('reset')
  // Storage is emptied before the store is set up, because the setup restores whichever user it
  // finds saved.
  await emptyStorage()
  root = await setupRootStore()
})
afterEach(async () => {
  root.userStore.logout()
  // Writes still under way would otherwise end up in the storage of the next test.
  await savesDone()
})

test('somebody signs in and is still signed in after a restart; no token is kept where others could read it', async () => {
  await signIn('noah@rovelle.test')
  expect(root.userStore).toMatchObject({
    isAuthenticated: true,
    displayName: 'Noah Whitfield',
    isImperial: true,
    avatarURL: expect.stringContaining('/avatars/'),
    profileType: 'individual',
    status: 'done',
  })
  const { accessToken, refreshToken } = root.userStore
  await savesDone()
  const stored = await Promise.all((await files.list('storage')).map(name => files.read(`storage/${name}`)))
  for (const secret of [accessToken, refreshToken, await secrets.get('platformUserToken')]) {
    // Checked first, since a missing token would make the search through the files below prove
    // nothing.
    expect(secret).toEqual(expect.any(String))
    expect(stored.join()).not.toContain(secret)
  }

  // A second root store over the same storage plays the part of the restarted app.
  const next = await setupRootStore()
  expect(next.userStore).toMatchObject({
    isAuthenticated: true,
    displayName: 'Noah Whitfield',
    isImperial: true,
    accessToken,
    refreshToken,
  })

  const sent = vi.spyOn(next.userStore.environment.api, 'updateUserUnitSystem')
  setReachable(false)
  // Not awaited here: the promise settles only after the network is back, so waiting at this point
  // would block the test.
  const kept = next.userStore.setUnitSystem('m')
  expect(sent, 'a unit chosen without a network waits').not.toHaveBeenCalled()
  setReachable(true)
  expect(await kept, 'a unit chosen without a network arrives').toBe(true)
  // The web service keeps the unit, too, and would bring a former one back.
  for (const unit of ['m', 'ft'] as const) {
    // The unit is already "m" from the step above, so the first round changes nothing, while the
    // second, "ft", is a real change that the refresh must not undo.
    await next.userStore.setUnitSystem(unit)
    await next.userStore.refreshUserInfo()
    expect(next.userStore.measureUnit).toBe(unit)
  }

  // The unit and the answer about tracking stay with the device.
  next.userStore.dispatchConsent(true)
  next.userStore.logout()
  // The last round chose "ft", hence `isImperial` after the sign-out.
  expect(next.userStore).toMatchObject({ isAuthenticated: false, isImperial: true, hasSetConsent: true })
})

test('users without a complete profile are led to complete it, and are not signed in', async () => {
  for (const [email, error] of [
    ['jonas', 'missing cgs'],
    ['chloe', 'missing cgs'],
    ['oliver', 'need signup'],
  ]) {
    // `openIdLogin` returns true for a complete user. Otherwise it returns the reason together
    // with the tokens and the country, with which the profile can be completed.
    expect(await signIn(`${email}@rovelle.test`)).toMatchObject({
      error,
      openidResult: { accessToken: expect.any(String) },
      country: expect.any(String),
    })
    expect(root.userStore.isAuthenticated).toBe(false)
  }
})

test('five requests with a token that runs out make one renewal', async () => {
  await signInWithExpiringToken('emma@rovelle.test')
  const { api } = root.userStore.environment
  const since = Date.now()
  // All five start before a renewal can have been answered, so they have to share the one that is
  // under way.
  const answers = await Promise.all(
    ['m', 'ft', 'm', 'ft', 'm'].map(unit => api.updateUserUnitSystem(unit as 'm' | 'ft')),
  )
  expect(answers).toEqual(Array(5).fill(true))
  const asked = await requests(since)
  expect(asked.filter(({ path }) => path === '/ajax/user/token')).toHaveLength(1)
  // The five token headers shrink to one value in the set: no request went out with the old token.
  expect(
    new Set(asked.filter(({ path }) => path.endsWith('measure-unit')).map(({ headers }) => headers.token)).size,
  ).toBe(1)
})

test('a sign-out during a renewal leaves no token, and the next user sees nothing of the one before', async () => {
  await signInWithExpiringToken('emma@rovelle.test')
  // Leaves something of Emma's in the store besides her profile, which Ada must not find at the
  // end.
  root.userStore.addOrUpdateSharedProject('A', 'edit')
  root.userStore.auth.setKeyfoldConnexion('emma')
  const { api } = root.userStore.environment
  const held = await hold({ service: 'webService', path: '/ajax/user/token' })
  const late = api.getValidPlatformUserToken()
  // Waits until the renewal has reached the service, so that the sign-out falls between its
  // request and its answer.
  await held.arrived()
  root.userStore.logout()
  await held.answer()
  // The answer did bring a token, but it belongs to a user who has left: the caller gets null and
  // nothing is stored.
  expect(await late).toBeNull()
  expect(await secrets.get('platformUserToken')).toBeNull()
  expect(await api.getValidPlatformUserToken()).toBeNull()

  await signIn('ada@rovelle.test')
  await savesDone()
  expect(root.userStore).toMatchObject({ displayName: 'Ada Novak', sharedProjectsUUIDs: [], keyfoldLogin: null })
  expect(JSON.stringify(await load('UserStoreData'))).not.toMatch(/Emma/)
})

test('the catalog still works signed out, after a session has ended on the server', async () => {
  await signInWithExpiringToken('emma@rovelle.test')
  const { api } = root.userStore.environment
  await control('faults', { service: 'webService', path: '/ajax/user/token', status: 403 })
  // While a user counts as signed in, this call fails with the ended session. After the sign-out
  // below, the same call gives a token that needs no user.
  await expect(api.getValidPlatformToken()).rejects.toThrow(PlatformUserSessionExpiredError)
  expect(root.userStore.sessionExpired).toBe(true)
  root.userStore.logout()
  expect(root.userStore.sessionExpired).toBe(false)
  expect(await api.getValidPlatformToken()).toEqual(expect.any(String))
})

test('signed out, a call that needs a user sends nothing, and others do without a token if they must', async () => {
  const { api } = root.userStore.environment
  const since = Date.now()
  await expect(api.updateUserUnitSystem('ft')).rejects.toThrow(MissingPlatformUserSessionError)
  // With the gateway failing there is no token for signed-out calls either, so the next request
  // has to go out without one.
  await control('faults', { service: 'tokenGateway', status: 500 })
  expect((await api.getRvlUser('nobody')).status).toBe(404)
  const sent = (await requests(since)).filter(({ service }) => service === 'webService')
  // The list is compared as a whole: the lookup of the unknown user is the only request, and the
  // unit's call above left no trace.
  expect(sent).toEqual([
    expect.objectContaining({
      path: '/ajax/user/subject-id/nobody',
      headers: expect.not.objectContaining({ token: expect.anything() }),
    }),
  ])
})

test('a device gets the messages of whoever is signed in on it', async () => {
  const since = Date.now()
  await signIn('emma@rovelle.test')
  // Two registrations at once must send a single POST, the first of the three calls expected
  // below.
  await Promise.all([root.userStore.addUserDevice(), root.userStore.addUserDevice()])
  root.userStore.logout()
  await signIn('ada@rovelle.test')
  await root.userStore.addUserDevice()
  const calls = (await requests(since)).filter(({ path }) => path.startsWith('/service/user/device/'))
  expect(calls.map(({ method, status }) => [method, status])).toEqual([
    ['POST', 204],
    ['DELETE', 204],
    ['POST', 204],
  ])
  // The DELETE comes from the sign-out, yet still carries Emma's token: it has to be taken before
  // the store forgets it.
  expect(calls[0].headers.token).toBe(calls[1].headers.token)
  expect(calls[0].headers.token).not.toBe(calls[2].headers.token)
  // One path for all three calls means that the same device passes from Emma to Ada.
  expect(new Set(calls.map(({ path }) => path)).size).toBe(1)
})

test('a record that the app cannot hold signs nobody in', async () => {
  // The number in `createdAt` is what makes the record unfit: with a date as text, the same record
  // is accepted below.
  const user = { id: 7, createdAt: 2024, cgs: true, profileType: 'astronaut' }
  await control('faults', { service: 'webService', path: '/ajax/user/subject-id', body: user, times: 1 })
  await expect(signIn('emma@rovelle.test')).rejects.toThrow()
  expect(root.userStore).toMatchObject({ isAuthenticated: false, status: 'error' })
  expect(await root.userStore.environment.api.getValidPlatformUserToken()).toBeNull()

  await control('faults', {
    service: 'webService',
    path: '/ajax/user/subject-id',
    body: { ...user, createdAt: '2024-01-01' },
    times: 1,
  })
  expect(await signIn('emma@rovelle.test')).toBe(true)
  // Smaller differences are tolerated: the number 7 becomes the text "7", and a profile type that
  // the app doesn't know becomes null.
  expect(root.userStore).toMatchObject({ id: '7', profileType: null })
})

test('an error page is not taken for a user with an incomplete profile', async () => {
  // Each of the two requests fails in three ways, once with status 500 and twice with a success
  // that holds no user, which makes six sign-ins that must all be rejected.
  for (const failing of [
    { service: 'accountServer', path: '/me' },
    { service: 'webService', path: '/ajax/user/subject-id' },
  ]) {
    await control('faults', { ...failing, status: 500, body: { message: 'Out of order' }, times: 1 })
    await expect(signIn('emma@rovelle.test')).rejects.toThrow()
    expect(root.userStore).toMatchObject({ isAuthenticated: false, status: 'error' })
    // The network of a hotel may answer every request with its own page, as a success.
    for (const body of ['<!doctype html><title>Welcome to our hotel</title>', {}]) {
      await control('faults', { ...failing, status: 200, body, times: 1 })
      await expect(signIn('emma@rovelle.test')).rejects.toThrow()
    }
  }
})

test('a refused token is renewed once; when the new one is refused too, the session has ended', async () => {
  await signIn('emma@rovelle.test')
  const { api } = root.userStore.environment
  const refusal = { service: 'webService', path: '/service/user/measure-unit', status: 401 }
  const since = Date.now()
  // Refused once: the call renews the token, repeats the request and succeeds, so the caller
  // notices nothing.
  await control('faults', { ...refusal, times: 1 })
  expect(await api.updateUserUnitSystem('ft')).toBe(true)
  expect((await requests(since)).filter(({ path }) => path === '/ajax/user/token')).toHaveLength(1)
  expect(root.userStore.sessionExpired).toBe(false)
  // Without `times` the refusal goes on, so the repeated request fails as well. The call then
  // returns false instead of renewing again.
  await control('faults', refusal)
  expect(await api.updateUserUnitSystem('m')).toBe(false)
  expect(root.userStore.sessionExpired).toBe(true)
})

test('a sign-out ends the session at the account server, though the token has expired', async () => {
  await signIn('emma@rovelle.test')
  const { auth, refreshToken, idToken, environment } = root.userStore
  // Only the access token is replaced. The refresh token and the ID token stay valid for ending
  // the session.
  auth.setTokens('expired', refreshToken, idToken)
  const ended = vi.spyOn(environment.api, 'backchannelLogout')
  await root.userStore.openIdLogout()
  // The spy recorded the promise that the call returned; awaiting it gives the account server's
  // own answer.
  expect(await ended.mock.results[0].value).toMatchObject({ status: 204 })
})

test('another account on the sign-in page is not taken for the one that is signed in', async () => {
  await signIn('emma@rovelle.test')
  const { accessToken } = root.userStore
  expect(await root.userStore.getRefreshedAccessToken()).not.toBe(accessToken)
  // Taken after the renewal above, which has already replaced the first token.
  const held = root.userStore.accessToken
  await control('faults', {
    service: 'accountServer',
    method: 'POST',
    path: '/token',
    status: 400,
    body: { error: 'invalid_grant' },
    times: 1,
  })
  // The refused renewal leads to the sign-in page, where Ada now answers instead of Emma. Her
  // tokens must not serve to delete Emma's account.
  setPerson({ email: 'ada@rovelle.test', password: 'welcome-home' })
  expect(await root.userStore.deleteAccount('other', 'no_comment')).toBe('error')
  expect(root.userStore).toMatchObject({ displayName: 'Emma Hartley', accessToken: held })
})

test('an account is deleted only when the web service agrees', async () => {
  // Every token is about to expire, so each request asks for a new one.
  await control('state', { tokenSeconds: 20 })
  await signIn('marta@rovelle.test')
  await root.userStore.addUserDevice()
  await control('faults', { service: 'webService', method: 'DELETE', path: '/service/user', status: 409, times: 1 })
  expect(await root.userStore.deleteAccount('other', 'no_comment')).toBe('error')
  expect(root.userStore.isAuthenticated).toBe(true)
  // The refusal with 409 was good for one request, so the second attempt goes through.
  expect(await root.userStore.deleteAccount('other', 'no_comment')).toBe('ok')
  // Users who sign out themselves aren't told that their session has ended.
  expect(root.userStore.sessionExpired).toBe(false)

  root.userStore.logout()
  await signInWithExpiringToken('emma@rovelle.test')
  const token = await root.userStore.environment.api.getValidPlatformUserToken()
  expect(token, 'the renewed token of whoever signs in next').toEqual(expect.any(String))
})

/**
 * Rejects when there is no service, so that `signIn` never hands undefined to `openIdLogin`.
 */
const authorize = () =>
  root.userStore.environment.authService?.authorize(OpenIdConfig) ?? Promise.reject(new Error('No service'))
async function signIn(email: string) {
  // The person must be set before `authorize` runs, because the sign-in page answers with whoever
  // is set at that moment.
  setPerson({ email, password: 'welcome-home' })
  return root.userStore.openIdLogin(await authorize())
}
/** A token of 20 seconds counts as too short for a request, so the first request asks for a new one. */
async function signInWithExpiringToken(email: string): Promise<void> {
  // The lifetime counts for tokens issued from now on. It is short during the sign-in and long
  // again afterwards, so the renewed token lasts and a test sees one renewal instead of one per
  // request.
  await control('state', { tokenSeconds: 20 })
  await signIn(email)
  await control('state', { tokenSeconds: 3600 })
}
