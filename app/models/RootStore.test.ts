/*
 * Checks when stores are made, how the session reaches them, that status stays out of snapshots,
 * and how dates are converted. Importing `laterStores` registers the classes of the features'
 * stores, without which the first read of one would throw. Each root gets an environment of its
 * own, so that nothing is shared between two of them.
 */
import { getSnapshot, types } from 'mobx-state-tree'
import { expect, test } from 'vitest'

import { IsoDate } from './IsoDate'
import { RootStore } from './RootStore'
import './laterStores'
import { createEnvironment } from './setupRootStore'

const userRecord = (userStatus: 'loggedin' | 'loggedout') => ({ auth: { userStatus } })

test('a store is made by its first reader, once, and hears of every sign-in and sign-out', () => {
  const root = new RootStore(createEnvironment())
  const other = new RootStore(createEnvironment())
  const { searchStore } = root
  expect([root.searchStore === searchStore, other.searchStore === searchStore]).toEqual([true, false])
  expect([searchStore.user === root.userStore, searchStore.status]).toEqual([true, 'idle'])

  const heard: string[] = []
  // Replacing the methods on the made store works because they are looked up on it at each change
  // of session.
  searchStore.onLogin = () => void heard.push('in')
  searchStore.reset = () => void heard.push('out')
  root.userStore.applyRecord(userRecord('loggedin'))
  root.userStore.logout()
  root.userStore.applyRecord(userRecord('loggedin'))
  // This changes the session of the other root's user only, so `heard` must stay at three entries.
  other.userStore.logout()
  expect(heard).toEqual(['in', 'out', 'in'])
})

test('the status of a store is its own and is not saved', () => {
  const { userStore, catalogStore } = new RootStore(createEnvironment())
  expect(userStore).toMatchObject({ status: 'idle', needReload: true, isFetching: false, isMetric: true })
  userStore.setStatus('pending')
  expect(userStore).toMatchObject({ needReload: false, isFetching: true })
  expect(catalogStore.status).toBe('idle')
  expect(getSnapshot(userStore)).not.toHaveProperty('status')
  // A record without a status must leave the pending one alone.
  userStore.applyRecord({ profile: { displayName: 'Ada' } })
  expect(userStore).toMatchObject({ status: 'pending', displayName: 'Ada' })
})

test('dates are read from text and milliseconds, and written as UTC text', () => {
  const Dated = types.model({ date: IsoDate })
  // Zero is a valid time, the start of 1970, and must not pass for a missing date.
  for (const [date, text] of [
    ['2023-05-01T12:30:00Z', '2023-05-01T12:30:00.000Z'],
    [0, '1970-01-01T00:00:00.000Z'],
  ] as const) {
    expect(getSnapshot(Dated.create({ date }))).toEqual({ date: text })
  }
  expect(Dated.is({ date: 'yesterday' })).toBe(false)
})
