/*
 * Saves a user's record, sets up root stores over it and checks what they restore and write back.
 * Several root stores over one storage act as several windows, or as the app before and after a
 * restart. Saving runs in the background, so the tests poll the record or wait for `savesDone`
 * before they read it. Spies on files, secrets and the device bring about the failures.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'

import { setI18nConfig } from '@/i18n/translate'
import { setupRootStore } from '@/models/setupRootStore'
import { onQuestion, type Question } from '@/platform/alert'
import { device } from '@/platform/device'
import { files } from '@/platform/files'
import { secrets } from '@/platform/secrets'
import { Logger } from '@/services/Logger'
import { load, save, saveString } from '@/services/storage'
import { emptyStorage, savesDone } from '@/services/storageInTests'

beforeEach(emptyStorage)
// Each test replaces methods of shared objects such as `secrets` and `files`, which would
// otherwise stay replaced in the next one.
afterEach(() => {
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
})

test('a record of an earlier version is read, and its tokens move out of it', async () => {
  await save('UserStoreData', {
    userStatus: 'loggedin',
    accessToken: 'A',
    refreshToken: 'R',
    idToken: 'I',
    id: '42',
    subjectId: 's',
    projectsOfflineUUIDs: ['P'],
    country: 'FR',
    hasSetConsent: true,
  })
  const { userStore } = await setupRootStore()
  expect(userStore).toMatchObject({
    isAuthenticated: true,
    id: '42',
    accessToken: 'A',
    projectsOfflineUUIDs: ['P'],
    isMetric: true,
    status: 'done',
  })
  const record = await load<{ auth: object }>('UserStoreData')
  // The tokens are gone from the record as soon as the setup is done, because restoring such a
  // record writes it again at once.
  expect(record?.auth).toEqual({ userStatus: 'loggedin', hasSetConsent: true })
  expect(await secrets.get('openIdTokens')).toBe(JSON.stringify({ accessToken: 'A', refreshToken: 'R', idToken: 'I' }))
})

test('a record that does not fit leaves a fresh store with the unit of the device', async () => {
  vi.spyOn(device, 'usesMetric', 'get').mockReturnValue(false)
  const reported = vi.spyOn(Logger, 'captureException')
  // The three cases are a flat record with an unknown unit, one in parts with an unknown status,
  // and text that isn't valid JSON. Only the second is dropped without a report.
  for (const [saved, reports] of [
    [{ measureUnit: 'yard', displayName: 'Ada' }, ['[UserStore] Migration failed: invalid migrated data format']],
    [{ profile: { displayName: 'Ada' }, auth: { userStatus: 'perhaps' } }, []],
    ['{"profile":', [expect.stringContaining('setup-root-store.setupRootStore : ')]],
  ] as const) {
    // Reports are counted for each case by itself.
    reported.mockClear()
    await (typeof saved === 'string' ? saveString('UserStoreData', saved) : save('UserStoreData', saved))
    expect((await setupRootStore()).userStore).toMatchObject({ displayName: null, isImperial: true })
    expect(reported.mock.calls.map(([context]) => context)).toEqual(reports)
  }
})

test('a saved unit counts more than the device’s, and changes are saved', async () => {
  vi.spyOn(device, 'usesMetric', 'get').mockReturnValue(false)
  await save('UserStoreData', { profile: { measureUnit: 'm' } })
  const { userStore } = await setupRootStore()
  expect(userStore.isMetric).toBe(true)
  userStore.dispatchConsent(true)
  // False because nobody is signed in for whom the web service could keep the unit. It is set and
  // saved on the device all the same.
  expect(await userStore.setUnitSystem('ft')).toBe(false)
  await expect
    .poll(() => load('UserStoreData'))
    .toMatchObject({ profile: { measureUnit: 'ft' }, auth: { hasSetConsent: true } })
})

test('a user whose tokens cannot be read stays signed in', async () => {
  await save('UserStoreData', { profile: { id: '42', subjectId: 's' }, auth: { userStatus: 'loggedin' } })
  // The failed read is reported and adds no tokens, so the user is restored from the record alone,
  // with `accessToken` null.
  vi.spyOn(secrets, 'get').mockRejectedValue(new Error('keystore'))
  const { userStore } = await setupRootStore()
  expect(userStore).toMatchObject({ isAuthenticated: true, id: '42', accessToken: null })
})

const signedIn = { profile: { id: '42', subjectId: 's', displayName: 'Emma' }, auth: { userStatus: 'loggedin' } }

test('a sign-in is saved even if the app is never idle', async () => {
  const { userStore } = await setupRootStore()
  // This stub never runs its callback, so a save that waited for an idle moment would not happen.
  // Signing in changes the person from nobody to "s", and such a change is written at once.
  vi.stubGlobal('requestIdleCallback', () => 0)
  userStore.applyRecord({ profile: signedIn.profile, auth: { userStatus: 'loggedin' } })
  await expect.poll(() => load('UserStoreData')).toMatchObject(signedIn)
})

test('a sign-out reaches every window, and none that missed it writes the user back', async () => {
  await save('UserStoreData', signedIn)
  const [one, other, third] = [await setupRootStore(), await setupRootStore(), await setupRootStore()]
  one.userStore.dispatchConsent(true)
  // Shows that the windows hear of each other's changes before the sign-out depends on it.
  await expect.poll(() => other.userStore.hasSetConsent).toBe(true)

  other.userStore.addOrUpdateSharedProject('A', 'edit')
  one.userStore.logout()
  // The third window changes its store without having heard of the sign-out. Its write finds
  // another session in the record than its own and gives up.
  third.userStore.addOrUpdateSharedProject('B', 'edit')
  const saved = async () => JSON.stringify(await load('UserStoreData'))
  await expect.poll(() => saved()).not.toMatch(/Emma/)
  await savesDone()
  expect(await saved()).not.toMatch(/Emma|loggedin/)
  expect((await setupRootStore()).userStore.isAuthenticated).toBe(false)
})

test('a sign-out holds while this window reads what another has saved', async () => {
  await save('UserStoreData', signedIn)
  const [one, other] = [await setupRootStore(), await setupRootStore()]
  const { get } = secrets
  // Signs out exactly when the first window has read the record and asks for the tokens. The
  // store's session has then moved on, so what was read is not applied.
  vi.spyOn(secrets, 'get').mockImplementationOnce(async key => {
    one.userStore.logout()
    return get.call(secrets, key)
  })
  // Saving this change is what makes the first window read the record again.
  other.userStore.dispatchConsent(true)
  await expect.poll(() => one.userStore.isAuthenticated).toBe(false)
  await savesDone()
  expect(one.userStore.isAuthenticated).toBe(false)
  expect(JSON.stringify(await load('UserStoreData'))).not.toMatch(/Emma/)
})

test('a sign-out holds on a device without space, and what cannot be saved is told', async () => {
  await setI18nConfig()
  await save('UserStoreData', signedIn)
  const { userStore } = await setupRootStore()
  // The name of the error is what marks the storage as full; another error would be reported
  // without the question to the user.
  const full = Object.assign(new Error('Full'), { name: 'QuotaExceededError' })
  vi.spyOn(files, 'write').mockRejectedValue(full)
  const asked = vi.fn<(questions: Question[]) => void>()
  onQuestion(asked)
  userStore.dispatchConsent(true)
  await savesDone()
  expect(asked.mock.lastCall?.[0].map(({ title }) => title)).toEqual(['Storage full'])
  userStore.logout()
  await savesDone()
  // The record of the sign-out can't be written either, so the file is deleted instead, and the
  // restarted app finds no user.
  expect((await setupRootStore()).userStore.isAuthenticated).toBe(false)
})

test('a sign-in that found no space is saved as soon as there is some', async () => {
  // The saved session "before" is the one that the failed sign-in has to replace later.
  await save('UserStoreData', { profile: {}, auth: { userStatus: 'loggedout' }, session: 'before' })
  const { userStore } = await setupRootStore()
  const write = vi.spyOn(files, 'write').mockRejectedValue(new Error('Full'))
  userStore.applyRecord({ profile: { id: '42', subjectId: 's' }, auth: { userStatus: 'loggedin' } })
  await savesDone()
  write.mockRestore()
  // Any change will do. As the sign-in was never written, the person still differs from the last
  // one saved, so this write begins a new session and isn't stopped by the old one in the file.
  userStore.dispatchConsent(true)
  await savesDone()
  expect((await setupRootStore()).userStore).toMatchObject({ isAuthenticated: true, id: '42' })
})
