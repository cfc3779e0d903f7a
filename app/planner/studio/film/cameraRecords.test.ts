/*
 * Checks that the stored lists stay right when changes overlap, and that an unreadable list fails
 * without blocking other levels.
 */
import { expect, test } from 'vitest'

import type { CameraRecord } from '@/services/planner/records'
import { saveString } from '@/services/storage'

import { addRecord, recordsOf, removeRecord } from './cameraRecords'

const record = (uuid: string, image = uuid): CameraRecord => ({ uuid, image, timeline: [] })
const kept = async (level: string) => (await recordsOf(level)).map(({ uuid, image }) => `${uuid} ${image}`)

test('paths are kept for each level, newest first, and changes made at once all count', async () => {
  // The calls start without waiting for each other. The second 'a' replaces the first and moves
  // ahead of 'b', while 'c' stays in its own level.
  await Promise.all([
    addRecord(record('a'), 'ground'),
    addRecord(record('b'), 'ground'),
    addRecord(record('c'), '../first'),
    addRecord(record('a', 'corrected'), 'ground'),
  ])
  expect(await kept('ground')).toEqual(['a corrected', 'b b'])
  expect(await kept('../first')).toEqual(['c c'])

  await Promise.all([removeRecord(record('a'), 'ground'), removeRecord(record('b'), 'ground')])
  expect(await kept('ground')).toEqual([])
})

test('a list that can’t be read is not written over', async () => {
  // The JSON breaks off in the middle, so reading it must reject, for addRecord as well as for
  // recordsOf.
  await saveString('@rec_v2attic', '[{"uuid":"a"')
  await expect(addRecord(record('b'), 'attic')).rejects.toThrow()
  await expect(recordsOf('attic')).rejects.toThrow()
  // The changes of other levels go on, too.
  await addRecord(record('c'), 'cellar')
  expect(await kept('cellar')).toEqual(['c c'])
})
