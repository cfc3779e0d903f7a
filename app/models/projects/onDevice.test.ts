/*
 * Checks what the device keeps between sessions: scans that wait for their plan, and projects from
 * before an account. The tests write stored data, drive `PendingScans` or `LegacyProjects`, and
 * then look at both the objects and the storage. Saving goes on in the background, so `savesDone`
 * has to be awaited before stored scans are read.
 */
import { beforeEach, expect, test, vi } from 'vitest'

import { UserStoreModel } from '@/models/user/UserStore'
import { files } from '@/platform/files'
import { Logger } from '@/services/Logger'
import { load, save } from '@/services/storage'
import { emptyStorage, savesDone } from '@/services/storageInTests'

import { LegacyProjects } from './LegacyProject'
import { type PendingScan, PendingScans } from './PendingScans'

beforeEach(emptyStorage)

/**
 * The empty `projectContext` puts a scan in the general list, `projectScans`; one with a
 * `projectID` is found through `getScansForProjectId` instead.
 */
const scan = (id: string, more: Partial<PendingScan> = {}): PendingScan => ({
  id,
  scanFilePath: `scans/${id}`,
  roomType: 15,
  roomSurface: 12,
  hasFurniture: false,
  insertFurniture: false,
  createdAt: Date.now(),
  projectContext: {},
  ...more,
})

test('waiting scans outlive a restart, whatever is queued or removed while they load', async () => {
  const report = vi.spyOn(Logger, 'captureException').mockReturnValue('')
  // `gone` gets no file, which makes it the one orphaned scan that loading drops and reports.
  for (const id of ['a', 'b']) await files.write(`scans/${id}`, 'scan')
  await save('pendingScans', { a: scan('a', { createdAt: 1 }), b: scan('b'), gone: scan('gone') })
  const scans = new PendingScans(() => null)
  // Queued before anything is loaded. Saving it now would overwrite the stored scans, so the
  // storage must still hold just the old three afterwards.
  scans.addPendingScan(scan('new', { projectContext: { projectID: 7, levelIndex: 1 } }))
  await savesDone()
  expect(Object.keys((await load('pendingScans')) ?? {})).toEqual(['a', 'b', 'gone'])

  const loading = scans.loadScansFromStorage()
  // The load is still under way here, so it must not bring `b` back from the storage. The second
  // load overlaps the first, yet the orphan is reported once.
  scans.removePendingScan('b')
  await Promise.all([loading, scans.loadScansFromStorage()])
  await savesDone()
  expect(Object.keys((await load('pendingScans')) ?? {})).toEqual(['a', 'new'])
  expect(scans.projectScans.map(({ id }) => id)).toEqual(['a'])
  scans.setError('a', 'No plan')
  expect(scans.getScan('a')).toMatchObject({ hasError: true, errorMessage: 'No plan' })
  // Ids and floor indexes match as text or as numbers: '7' and '1' find the scan that was stored
  // with 7 and 1.
  expect([scans.getScansForProjectId('7', '1')?.id, scans.getScansForProjectId(7, 0)]).toEqual(['new', undefined])
  expect(report.mock.calls.map(([context]) => context)).toEqual([
    'ProjectsStoreV2.loadScansFromStorage: Found 1 orphaned scan(s)',
  ])
})

test('a waiting scan shows to its user, and one that a guest made to everybody', () => {
  // The store gets a function, not a value, so changing this variable is enough to switch users
  // between the checks.
  let user: string | null = '7'
  const scans = new PendingScans(() => user)
  const shown = () => [...scans.projectScans.map(({ id }) => id), scans.getScansForProjectId(1)?.id]
  scans.addPendingScan(scan('own'))
  scans.addPendingScan(scan('in a project', { projectContext: { projectID: 1 } }))
  user = null
  scans.addPendingScan(scan('of a guest'))
  expect(shown()).toEqual(['of a guest', undefined])
  user = '8'
  // User 8 sees the guest's scan but neither of user 7's, not even the one in project 1.
  expect(shown()).toEqual(['of a guest', undefined])
  user = '7'
  expect(shown().toSorted()).toEqual(['in a project', 'of a guest', 'own'])
})

test('a waiting scan stays with its floor, comes to the ground floor when that is gone, and to the list with its home', () => {
  const scans = new PendingScans(() => null)
  const shownIn = (...ids: string[]) => {
    // The position in `ids` is the floor's index, and the floor named `ground` is the one that
    // takes scans whose own floor is gone.
    const home = { levels: ids.map(id => ({ id })), groundIndex: ids.indexOf('ground') }
    return ids.filter((_, i) => scans.getScansForProjectId('7', i, home))
  }
  scans.addPendingScan(scan('new', { projectContext: { projectID: 7, levelIndex: 1, levelUUID: 'first' } }))
  // The floor's id wins over its index: the scan was made at index 1, but `first` now stands at
  // index 2.
  expect(shownIn('basement', 'ground', 'first')).toEqual(['first'])
  expect(shownIn('basement', 'ground')).toEqual(['ground'])
  scans.clearAllScans()
  // Without a `levelUUID` the index decides: 1 is `first` among two floors, and falls back to the
  // ground floor when there is only one.
  scans.addPendingScan(scan('from before', { projectContext: { projectID: 7, levelIndex: 1 } }))
  expect(shownIn('ground', 'first')).toEqual(['first'])
  expect(shownIn('ground')).toEqual(['ground'])
  expect(scans.projectScansCount).toBe(0)
  scans.leaveProject(7)
  // One millisecond ahead, so that the order is certain even if both scans are made within the
  // same millisecond: the list shows the newest first.
  scans.addPendingScan(scan('newest', { createdAt: Date.now() + 1 }))
  expect([shownIn('ground'), scans.projectScans.map(({ id }) => id)]).toEqual([[], ['newest', 'from before']])
})

test('scans that could not be read are not overwritten, but an emptied list takes new ones', async () => {
  vi.spyOn(Logger, 'captureException').mockReturnValue('')
  const after = async (stored: string) => {
    // Writes the raw text instead of calling `save`, so that the stored content can be broken
    // JSON.
    await files.write('storage/pendingScans', stored)
    const scans = new PendingScans(() => null)
    await scans.loadScansFromStorage()
    scans.addPendingScan(scan('new'))
    await savesDone()
    return files.read('storage/pendingScans')
  }
  // The JSON is cut off. The new scan is not saved over it, so the file keeps its text.
  expect(await after('{"a":')).toBe('{"a":')
  expect(await after('')).toContain('"new"')
})

test('projects from before the account are offered one by one, and only the one that is given up goes', async () => {
  // Gives ids of 36 characters, the length of a UUID. The folder `short` below is neither offered
  // nor deleted.
  const [first, second] = ['1', '2'].map(digit => digit.repeat(36))
  for (const UUID of [first, second]) {
    const rooms = [
      { id: 'small', typeID: '4', name: 'Small', areaFloor: 4 },
      { id: 'large', typeID: '4', name: 'Large', areaFloor: 9 },
    ]
    await files.write(
      `storage/projectsLocal/${UUID}/${UUID}`,
      JSON.stringify({
        id: UUID,
        UUID,
        description: '',
        updateDate: '2024-01-01',
        nkProjURL: 'local',
        metadata: { levels: [{ id: 'l', rooms }] },
      }),
    )
  }
  await files.write('storage/projectsLocal/short/short', '{}')
  const user = UserStoreModel.create({})
  const projects = new LegacyProjects(user)
  await projects.reload()
  expect([projects.current?.UUID, user.projectsOfflineUUIDs.length]).toEqual([first, 2])
  // Rooms come largest first, 9 before 4, although they are stored the other way round.
  expect(projects.current?.getLevelRoomsFromIndex(0).map(({ id }) => id)).toEqual(['large', 'small'])
  await projects.ignore()
  // Giving up a project deletes its folder and moves on to the next one.
  expect([projects.current?.UUID, await files.kind(`storage/projectsLocal/${first}`)]).toEqual([second, undefined])
  await projects.ignore()
  expect([projects.current, await files.list('storage/projectsLocal')]).toEqual([null, ['short']])
})
