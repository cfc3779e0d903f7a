/*
 * Stores data as earlier versions left them, runs the migration and compares what is kept,
 * reshaped or dropped. Storage is emptied before each test, and the stored version and first
 * launch mark decide which steps run.
 */
import { beforeEach, expect, test } from 'vitest'

import { files } from '@/platform/files'
import { dirExists, load, loadString, save, saveString, saveWithLocation } from '@/services/storage'
import { emptyStorage } from '@/services/storageInTests'

import { doMigrationIfNeeded } from './migration'

beforeEach(emptyStorage)

test('the oldest data become the flat user record, and only then go', async () => {
  await saveString('firstTimeLaunch', '0')
  await save('UserDataState', {
    userStatus: 'loggedin',
    id: '7',
    numberOfProject: 4,
    favorites: [{ id: 'a', name: 'Kitchen' }, { id: 5 }],
  })
  await saveWithLocation('projects/p1', 'p1', { name: 'Flat' })
  await saveWithLocation('projectsLocal/p2', 'p2', { name: 'Draft' })
  await save('@search_store', { searches: ['sofa'] })
  await doMigrationIfNeeded()

  // Ids become text, so 5 turns into '5'. The online project p1 comes before the local p2 because
  // its folder is read first, and it must be read before the next step deletes that folder.
  expect(await load('UserStoreData')).toEqual({
    id: '7',
    userStatus: 'loggedin',
    projectsOnlineCount: 4,
    favoritesListsOfflineIDs: ['a', '5'],
    favoritesListsOnlineCount: 2,
    projectsOfflineUUIDs: ['p1', 'p2'],
  })
  expect(JSON.parse((await files.read('storage/projectsLocal/p2/p2')) ?? '')).toEqual({
    name: 'Draft',
    isMine: true,
    isLocal: true,
  })
  expect(await files.read('storage/favoritesLists/a/a')).toContain('Kitchen')
  expect([await dirExists('storage/projects'), await load('UserDataState'), await loadString('modelVersion')]).toEqual([
    false,
    null,
    '3',
  ])
  expect(await load('@search_store')).not.toBeNull()
})

test('a broken project file loses nothing: the next start tries again', async () => {
  await saveString('firstTimeLaunch', '0')
  await save('UserDataState', { userStatus: 'loggedin', id: '7' })
  // Half a JSON text makes the parse throw before the new record is saved or the old one removed,
  // so the version stays unwritten and a second run finds everything still there.
  await files.write('storage/projects/p1/p1', '{"half')
  await doMigrationIfNeeded()
  expect(await loadString('modelVersion')).toBeNull()

  await files.write('storage/projects/p1/p1', '{}')
  await doMigrationIfNeeded()
  expect(await load('UserStoreData')).toMatchObject({ id: '7', projectsOfflineUUIDs: ['p1'] })

  // As if the app was closed before the version was written.
  await files.remove('storage/modelVersion')
  // The old record is gone by now, so this run gathers an empty one; it is not saved because the
  // new record already exists, and id '7' survives.
  await doMigrationIfNeeded()
  expect(await load('UserStoreData')).toMatchObject({ id: '7' })
})

// Columns are the stored version, the first launch mark and whether searches stay. Only version 2
// drops them; a new installation skips every step but still gets version 3 written.
test.each([
  ['a new installation', null, null, true],
  ['version 1', '1', '0', true],
  ['version 2', '2', '0', false],
  ['version 3', '3', '0', true],
])('%s', async (_, version, firstLaunch, keepsSearches) => {
  if (version) await saveString('modelVersion', version)
  if (firstLaunch) await saveString('firstTimeLaunch', firstLaunch)
  await save('@search_store', {})
  await doMigrationIfNeeded()
  expect([await loadString('modelVersion'), (await load('@search_store')) !== null]).toEqual(['3', keepsSearches])
})
