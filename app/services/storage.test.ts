/*
 * Exercises the storage functions together with the platform's files: round trips, absent and
 * broken values, competing writes and reading ahead. Some steps go past the storage and touch the
 * file itself, to check its path or to change it unnoticed. The tests use different keys, so what
 * one leaves behind doesn't reach another.
 */
import { expect, test, vi } from 'vitest'

import { files } from '@/platform/files'

import { keyToFilePath, load, loadString, readAhead, remove, save, saveString, saveWithLocation } from './storage'

test('values come back, absent ones are null, unreadable ones throw', async () => {
  await save('@theme/state', { mode: 'dark' })
  expect(await load('@theme/state')).toEqual({ mode: 'dark' })
  expect(await load('nothing')).toBeNull()
  await saveString('broken', '{"half":')
  await expect(load('broken')).rejects.toThrow()
  await remove('broken')
  expect(await loadString('broken')).toBeNull()
  await saveWithLocation('favoritesLists/7', '7', [1])
  expect(await files.read('storage/favoritesLists/7/7')).toBe('[1]')
})

test('the last of many writes wins, and a failed one does not stop the next', async () => {
  const big = 'x'.repeat(2_000_000)
  void saveString('race', big)
  void saveString('race', 'short')
  expect(await loadString('race')).toBe('short')

  // While a folder stands here, the write below rejects; once it is gone, the same key can be
  // written again.
  await files.makeFolder(`${keyToFilePath('blocked')}.writing`)
  await expect(saveString('blocked', 'a')).rejects.toThrow()
  await files.remove(`${keyToFilePath('blocked')}.writing`)
  await saveString('blocked', 'b')
  expect(await loadString('blocked')).toBe('b')
})

test('a text that was read ahead is used once, and never in place of a newer value', async () => {
  await saveString('ahead', 'first')
  const read = vi.spyOn(files, 'read')
  readAhead('ahead', 'absent')
  // The reads begin after an await in `readText`, so both calls are awaited first, then their
  // results. Otherwise 'second' could be written before 'first' is read.
  await expect.poll(() => read.mock.results.length).toBe(2)
  await Promise.allSettled(read.mock.results.map(({ value }) => value))
  // Another window changes the file without this one's knowledge.
  await files.write(keyToFilePath('ahead'), 'second')
  expect([await loadString('ahead'), await loadString('ahead'), await loadString('absent')]).toEqual([
    'first',
    'second',
    null,
  ])
  readAhead('ahead')
  await saveString('ahead', 'third')
  expect(await loadString('ahead')).toBe('third')
})
