/*
 * Signs people in and lets the client take them through activation, packing, uploading and signing
 * out, with `runServices` called first for the services it talks to. All tests share one client,
 * so its cookies and its stored list of activated users carry over from one test to the next. Each
 * person's access token comes from `openId.authorize` and is handed to `authKeyfold`, which has to
 * come before the calls that need a session.
 */
import { strFromU8, unzipSync } from 'fflate'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'

import { fetchWithCookies } from '@/platform/cookies.node'
import { files } from '@/platform/files'
import { openId, setPerson } from '@/platform/openId.node'
import { FileOperationsService } from '@/services/FileOperationsService'
import { KeyValueStorageService } from '@/services/KeyValueStorageService'
import { settings } from '@/services/settings'

import { CookieManagerService } from './CookieManagerService'
import { KeyfoldService } from './KeyfoldService'
import { OpenIdConfig } from './OpenIdConfig'
import { runServices } from '../../../sandbox/services/runServices'

const { keyfoldURL, tavioURL, myAppsURL, tenant, communityIds } = settings
const communityURI = `tavio:prd:${tenant}:community:${communityIds.other}`
const keyfold = new KeyfoldService(
  new CookieManagerService(),
  new FileOperationsService(),
  new KeyValueStorageService(),
  { keyfoldURL, tavioURL, myAppsURL, communityURI, tenant },
)

runServices()

// `plain` is taken before the stub is set, otherwise the wrapper would call itself without end.
// Requests that name a `redirect` mode go out as they are; the others pass through
// `fetchWithCookies`, which stands in for the browser's handling of the session.
beforeEach(() => {
  const plain = fetch
  vi.stubGlobal('fetch', (address: string, options?: RequestInit) =>
    options?.redirect ? plain(address, options) : fetchWithCookies(address, options),
  )
})
afterEach(() => vi.unstubAllGlobals())

async function accessTokenOf(person: string): Promise<string> {
  setPerson({ email: `${person}@rovelle.test`, password: 'welcome-home' })
  return (await openId.authorize(OpenIdConfig)).accessToken
}

test('a user is invited on the first visit only, posts a picture and leaves', async () => {
  const invited = vi.spyOn(keyfold, 'inviteUser')
  const userName = await keyfold.authKeyfold(await accessTokenOf('marta'))
  expect(userName).toEqual(expect.any(String))
  // The second sign-in finds the name in the stored list, so `activateUserIfNeeded` returns before
  // it reaches `inviteUser`.
  await keyfold.authKeyfold(await accessTokenOf('marta'))
  expect(invited).toHaveBeenCalledOnce()

  const picture = 'R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7'
  await files.write('temporary/picture.jpg', Buffer.from(picture, 'base64'))
  // The thumbnail is named `.webp`, but the file written above ends in `.jpg`: the method swaps
  // the extension before it copies.
  const archive = await keyfold.build3drvlprj(
    'Kitchen/../Bath',
    'media',
    'temporary/picture.webp',
    'https://site/media',
    'temporary',
    0,
  )
  // Both slashes became underscores. The two dots stay, as they are only replaced at the start of
  // a name.
  expect(archive).toBe('temporary/3drvlprj/Kitchen_.._Bath.3drvlprj')
  const content = unzipSync((await files.readBytes(archive)) ?? new Uint8Array())
  expect(strFromU8(content['data.json'])).toBe('{"url":"https://site/media","type":"media"}')
  expect(Buffer.from(content['thumbnail.jpg']).toString('base64')).toBe(picture)

  expect(await keyfold.uploadMedia('Bath.3drvlprj', archive, 'Bath')).toMatch(/^tavio:/)
  // With a fourth argument the target is a direct message instead of the configured community, and
  // this one is refused.
  await expect(keyfold.uploadMedia('Bath.3drvlprj', archive, 'Bath', 'not-mine')).rejects.toThrow(
    "You don't have access to the community",
  )

  expect(await keyfold.keyfoldLogout()).toBe(true)
  await keyfold.cleanAllCookies()
  await expect(keyfold.getUsername()).rejects.toThrow('GetUsername::Please log in')
})

test('an e-mail address that is not confirmed is told apart from other refusals', async () => {
  // The pattern is anchored at both ends because this message carries no `AuthKeyfoldOpenId::`
  // prefix, unlike the one below.
  await expect(keyfold.authKeyfold(await accessTokenOf('sofia'))).rejects.toThrow(/^EMAIL_NOT_VERIF_ERROR$/)
  await expect(keyfold.authKeyfold('unknown')).rejects.toThrow(
    'AuthKeyfoldOpenId::The access token is invalid or has expired',
  )
})

test('the community gets a ticket when it asks for one', async () => {
  await keyfold.authKeyfold(await accessTokenOf('emma'))
  // The fault is set after signing in, as `authKeyfold` also calls `/cas/login` and would use it
  // up. It applies once, so the repeated request with the ticket gets through.
  await fetch(`${keyfoldURL}/_test/faults`, {
    method: 'POST',
    body: JSON.stringify({
      service: 'keyfold',
      path: '/cas/login',
      status: 401,
      body: { xzentor_auth_url: `${keyfoldURL}/cas/ticket` },
      times: 1,
    }),
  })
  expect(await keyfold.getCsrfToken()).toMatch(/^\w{40}$/)
})

test('a lost connection gives the same error on every device', async () => {
  // Replaces the stub from `beforeEach`, so that every request rejects with one browser's own
  // wording.
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')))
  await expect(keyfold.getUsername()).rejects.toThrow('Network request failed')
})
