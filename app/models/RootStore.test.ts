import { getSnapshot, types } from 'mobx-state-tree'
import { expect, test } from 'vitest'

import { IsoDate } from './IsoDate'
import { RootStoreModel } from './RootStore'
import { createEnvironment } from './setupRootStore'

test('statuses belong to one store each and are no part of what is saved', () => {
  const { userStore, catalogStore } = RootStoreModel.create({}, createEnvironment())
  expect(userStore).toMatchObject({ status: 'idle', needReload: true, isFetching: false, isMetric: true })
  userStore.setStatus('pending')
  expect(userStore).toMatchObject({ needReload: false, isFetching: true })
  expect(catalogStore.status).toBe('idle')
  expect(getSnapshot(userStore)).not.toHaveProperty('status')
  userStore.applyRecord({ profile: { displayName: 'Ada' } })
  expect(userStore).toMatchObject({ status: 'pending', displayName: 'Ada' })
})

test('dates are read from text and milliseconds, and written as UTC text', () => {
  const Dated = types.model({ date: IsoDate })
  for (const [date, text] of [
    ['2023-05-01T12:30:00Z', '2023-05-01T12:30:00.000Z'],
    [0, '1970-01-01T00:00:00.000Z'],
  ] as const) {
    expect(getSnapshot(Dated.create({ date }))).toEqual({ date: text })
  }
  expect(Dated.is({ date: 'yesterday' })).toBe(false)
})
