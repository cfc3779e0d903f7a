/*
 * Runs the token store and the saved identity together on emptied storage: an old token moves into
 * the secrets, and one without a saved user is dropped.
 */
import { beforeEach, expect, test } from 'vitest'

import { secrets } from '@/platform/secrets'

import { load, save } from '../storage'
import { emptyStorage } from '../storageInTests'
import { savedIdentity, userTokenStore } from './userToken'

beforeEach(async () => {
  await emptyStorage()
  await secrets.remove('platformUserToken')
})

test('whoever was signed in with an earlier version still is, and their token is kept as a secret', async () => {
  const profile = { id: '104', subjectId: 'ada' }
  for (const record of [profile, { profile }]) {
    await save('UserStoreData', record)
    expect(await savedIdentity()).toEqual({ userId: 104, subjectId: 'ada' })
  }
  // The user record that the loop saved last is still needed here, or loadToken would drop the
  // token.
  await save('userToken', { key: 'old' })
  const store = userTokenStore(savedIdentity)
  // The first load moves the token and deletes the old record, so the second can only find it
  // among the secrets.
  expect([await store.loadToken(), await store.loadToken()], 'at the first start and the next').toEqual(['old', 'old'])
  expect(await load('userToken'), 'where others could read it').toBeNull()
})

test('a secret that has outlived the app signs nobody in when it is installed again', async () => {
  // No user record is saved, so savedIdentity gives null.
  await secrets.set('platformUserToken', 'left')
  expect(await userTokenStore(savedIdentity).loadToken()).toBeNull()
  expect(await secrets.get('platformUserToken')).toBeNull()
})
