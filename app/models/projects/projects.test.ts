/*
 * Runs the projects store against sandbox services, from the list of a signed-in user to single
 * project pages with their collaborators, pictures and products. control changes what the services
 * know or makes them give a set answer, and hold stops a request until the test lets it go. Tests
 * with hold keep to one order: start the call without awaiting it, wait for arrived, change
 * something, then answer and await the call. Calls made through laterCalls go past the store, as
 * another device would.
 */
import { beforeEach, expect, test } from 'vitest'

import { laterCalls } from '@/services/api/laterCalls'
import { ClosedProjectError, isOutOfReach, UnknownOrDeletedProjectError } from '@/services/api/problem'
import { invitations } from '@/services/invitations'

import { runServices } from '../../../sandbox/services/runServices'
import type { RootStore } from '../RootStore'
import '../laterStores'
import { setupRootStore } from '../setupRootStore'
import { control, hold, signIn } from '../signedInTests'
import type { ProjectsStoreV2 } from './ProjectsStoreV2'
import { RoomDesignIntentModel } from './legacyRooms'

runServices()
let root: RootStore
let store: ProjectsStoreV2
// The reset comes first so that nothing a former test left on the services reaches the new store;
// signing in needs that store and comes last.
beforeEach(async () => {
  await control('reset')
  root = await setupRootStore()
  store = root.projectsStoreV2
  await signIn(root, 'emma@rovelle.test')
})

const ids = () => store.userProjects.map(({ projectID }) => projectID)
/** The count and the first projects as the server has them now. */
const onServer = async (limit: number) => {
  const { count, rows } = await laterCalls(root.userStore.environment.api).getUserProjectsList(1, limit)
  return [count, rows.map(({ projectID }) => projectID)]
}

test('pages follow each other without a gap, whatever is added or deleted meanwhile', async () => {
  await control('state', { user: 'emma@rovelle.test', projects: 20 })
  await store.fetchUserProjects(1, 6)
  expect([store.userProjectsCount, store.userProjects.length]).toEqual([20, 6])
  const [first, second] = store.userProjects
  await store.fetchUserProjects(2, 6)
  // Two pages of 6 give 12 different ids; a project standing on both pages would make the set
  // smaller.
  expect(new Set(ids()).size).toBe(12)

  // A project is deleted while the next page is on its way: the one that moved up to the former page must not be
  // missed.
  const held = await hold({ service: 'webService', path: '/service/my-projects' })
  // Not awaited, as its answer is held back. The deletion waits for arrived, or it could overtake
  // this request and the case wouldn't arise.
  const page = store.fetchUserProjects(3, 6)
  await held.arrived()
  store.pendingScans.addPendingScan({
    ...{ id: 'attic', scanFilePath: 'attic', roomType: 15, roomSurface: 12, createdAt: 0 },
    ...{ hasFurniture: false, insertFurniture: false, projectContext: { projectID: first.projectID } },
  })
  expect(await store.deleteUserProject(first.projectID)).toBe(true)
  expect(store.pendingScans.projectScansCount, 'rooms that were scanned for it, and can begin a new one').toBe(1)
  await held.answer()
  await page
  // The store must hold exactly the server's first 12, in order. The deleted project stood on page
  // 1, so the one in place 13 moved to 12, where a request for places 13 to 18 would miss it.
  expect([store.userProjectsCount, ids()]).toEqual(await onServer(12))

  const elsewhere = laterCalls(root.userStore.environment.api)
  await elsewhere.updatePlatformProject(second.projectID, { userID: second.userID, projectName: 'Nest' })
  await store.fetchUserProjects(1, 6)
  // The comparison asks for the same object, not an equal one: a page fetched again updates the
  // projects it knows, so whoever holds second sees the new name.
  expect([store.userProjects[0] === second, second.name], 'renamed on another device').toEqual([true, 'Nest'])
  // A 202 says that the request was accepted, not that it was carried out. The store therefore
  // answers false and keeps the project.
  await control('faults', { service: 'platform', method: 'DELETE', path: '/api/3/projects', status: 202, times: 1 })
  expect(await store.deleteUserProject(second.projectID)).toBe(false)
  expect(store.userProjects[0]).toBe(second)

  // No page is on its way now that would bring the right count.
  const copy = await store.duplicateProject(second.projectID, 'Copy')
  // The list holds the 6 projects of page 1 and the copy, hence 7; deleting the copy brings it
  // back to 6.
  expect([store.userProjectsCount, ids()]).toEqual(await onServer(7))
  await store.deleteUserProject(copy.projectID)
  expect([store.userProjectsCount, ids()]).toEqual(await onServer(6))
})

test('a record that cannot be read is left out, and the others are kept', async () => {
  // Each row is a complete record broken in one place, so the outcome can be laid to that field.
  // The area in the third can't be turned into a number, as its toString is no function, yet a bad
  // intent doesn't cost the project its place in the list.
  const { rows } = await store.fetchProjectInfos(500_001).then(project => ({
    rows: [
      { ...project, projectID: 1, dateUpdate: 'yesterday' },
      { ...project, projectID: 2, owner: null },
      { ...project, projectID: 3, intents: [{ metaContent: { areaFloor: { toString: 1 } } }] },
    ],
  }))
  await control('faults', {
    service: 'webService',
    path: '/service/my-projects',
    status: 200,
    body: { count: 3, rows },
    times: 1,
  })
  // Loading further pages must not wait for the two projects that will never come.
  expect([await store.fetchUserProjects(), ids()]).toEqual([2, [3]])
})

test('nothing that was asked for one user reaches the next', async () => {
  await store.fetchUserProjects(1, 6)
  const held = [
    await hold({ service: 'webService', path: '/service', times: 2 }),
    await hold({ service: 'platform', path: '/api/3/users/projects/shareWith' }),
  ]
  // allSettled, because these calls may reject once their user is gone, and that is no failure of
  // the test.
  const late = Promise.allSettled([
    store.fetchUserProjects(2, 6),
    store.countUserSharedProjects(),
    store.fetchProjectPage(500_001),
  ])
  await Promise.all(held.map(({ arrived }) => arrived()))
  // A user who leaves a shared project goes on looking at it.
  await store.fetchUserSharedProjects()
  const [left] = store.userSharedProjects
  const shared = store.userSharedProjectsCount ?? 0
  await left.removeMeToSharedProject('101')
  expect(store._projectPage).not.toBeNull()
  const stillListed = store.userSharedProjects.includes(left)
  expect([store.userSharedProjectsCount, stillListed], 'the list without what was left').toEqual([shared - 1, false])
  invitations.follow('500052', 'a key')
  // The store is checked right after this without awaiting anything, so it has to empty itself at
  // once. The counts go back to null, not to 0.
  root.userStore.logout()
  expect([store.userProjectsCount, store.userProjects, store._projectPage]).toEqual([null, [], null])
  expect([store.userSharedProjectsCount, store.userSharedProjects], 'shared with the former user').toEqual([null, []])
  await signIn(root, 'noah@rovelle.test')
  expect(invitations.headers(500_052), 'the invitation of the former user').toEqual({})
  // Let go only after the next user has signed in: these answers belong to the former one and must
  // be dropped. Awaiting late makes sure they were handled before the check.
  await Promise.all(held.map(({ answer }) => answer()))
  await late
  expect([store.userProjects, store._projectPage]).toEqual([[], null])
  // This fetch does fill the list, so the empty one above doesn't come from a store that has
  // stopped taking answers.
  await store.fetchUserProjects()
  expect(store.userProjects.map(({ name }) => name)).toEqual(['Brooklyn loft'])
})

test('a project opened by its address is the user’s own, shared, or only looked at; signed out too', async () => {
  const {
    rows: [canal],
  } = await laterCalls(root.userStore.environment.api).getUserSharedProjectsList(1, 1)
  // The same project is asked for as a number and as a string at once, and the shared one by its
  // UUID. Each must end up in its list a single time.
  await Promise.all([
    store.fetchProjectPage(500_001),
    store.fetchProjectPage('500001'),
    store.fetchProjectPage(canal.projectUUID),
  ])
  expect([ids(), store.userSharedProjects.map(({ projectID }) => projectID)]).toEqual([[500_001], [canal.projectID]])
  // One that the list hasn't come to yet is counted already.
  await store.fetchUserProjects(1, 6)
  const { userProjectsCount } = store
  // With one project a page, the page number that equals the count gives the last project. It is
  // part of the count already, so opening it must not add one.
  const last = await laterCalls(root.userStore.environment.api).getUserProjectsList(userProjectsCount ?? 0, 1)
  await store.fetchProjectPage(last.rows[0].projectID)
  await expect.poll(() => store.userProjectsCount).toBe(userProjectsCount)

  root.userStore.logout()
  const [owner, name] = [canal.owner.slug, canal.nameCanonical ?? '']
  await store.fetchProjectPage(undefined, owner, name)
  expect(store.projectPage(undefined, owner, name)?.name).toBe(canal.projectName)
  // An open page is found by its own owner and name; another name gives null, not the page at
  // hand.
  expect(store.projectPage(undefined, owner, 'another')).toBeNull()
  await expect(store.fetchProjectPage(99)).rejects.toThrow(UnknownOrDeletedProjectError)
  await expect(store.fetchProjectPage(99)).rejects.toSatisfy(isOutOfReach)
  // A 500 tells nothing about the project itself, so it must not be taken for one that doesn't
  // exist.
  await control('faults', { service: 'webService', path: '/service/project/500001', status: 500, times: 1 })
  await expect(store.fetchProjectPage(500_001), 'out of order').rejects.not.toSatisfy(isOutOfReach)
  await expect(store.fetchProjectPage(500_003)).rejects.toThrow(ClosedProjectError)
  // The flag has to fall after failures too; an unknown project, a service error and a closed
  // project came before.
  expect(store.isFetchingProjectPage).toBe(false)
})

test('changing a project that was deleted elsewhere, or copying a closed one, fails with the reason', async () => {
  const calls = laterCalls(root.userStore.environment.api)
  await store.fetchProjectPage(500_001)
  const project = store.projectPage(500_001)
  // Deleted past the store, so the project held here still looks intact. Its next calls must
  // reject with the class that names the reason; fetchMedias logs the error and throws the same
  // one on.
  await calls.deletePlatformProject('101', 500_001)
  await expect(project?.updateParameters({ userID: '101', private: false })).rejects.toThrow(
    UnknownOrDeletedProjectError,
  )
  await expect(project?.fetchMedias()).rejects.toThrow(UnknownOrDeletedProjectError)
  await expect(calls.duplicateRvlProject(500_052, 'Copy')).rejects.toThrow(ClosedProjectError)
})

test('a page that is closed takes nothing from the others, and is not told of failures', async () => {
  // Project 99 doesn't exist, so its answer is a failure. Holding it back lets the page be closed
  // before that comes, and then the call has to resolve instead of rejecting.
  const held = await hold({ service: 'webService', path: '/service/project/99' })
  const [closed, open] = [store.fetchProjectPage(99), store.fetchProjectPage(500_001)]
  store.resetProjectPage(99)
  await open
  await held.answer()
  await closed
  expect(store.projectPage(500_001)).not.toBeNull()
})

test('a room that was drawn apart reaches its project', async () => {
  const room = RoomDesignIntentModel.create(
    {
      id: 'den',
      typeID: '18',
      name: 'Den',
      areaFloor: 9,
      isRealRoom: true,
      userID: '101',
      creationDate: '',
      updateDate: '',
      designIntentUUID: 'A1',
      projectUUID: '',
      levelUUID: 'level',
      status: 'addRoom',
    },
    root.userStore.environment,
  )
  // The room has an empty projectUUID, so the project is named here by its number. It is fetched
  // only after the push and the renaming, which shows that both went through the service.
  await room.pushToServer(500_001)
  room.setName('Study')
  await room.updateToServer()
  await store.fetchProjectPage(500_001)
  expect(store.projectPage(500_001)?.getRoomIntentFromUUID('A1')).toMatchObject({
    name: 'Study',
    typeID: '18',
    levelUUID: 'level',
  })
})

test('whoever was removed stays removed, though a record from before comes in later, and a decision is looked up', async () => {
  await store.fetchProjectPage(500_001)
  const project = store.projectPage(500_001)
  if (!project) throw new Error('not there')
  const [person] = project.activeCollaborators
  // Taken while the collaborator is still in it, to be served below as the answer that comes in
  // after the removal. Taking that answer over as it stands would bring the person back.
  const body = await laterCalls(root.userStore.environment.api).getRvlProject(500_001)
  await project.refresh()
  const held = await hold({ service: 'webService', method: 'GET', path: '/service/project/500001', body })
  const refreshing = project.refresh()
  await held.arrived()
  await project.removeCollaborator(person)
  expect(project.activeCollaborators).toEqual([])
  await held.answer()
  await refreshing
  expect(project.activeCollaborators).toEqual([])

  const [proposal] = project.proposals('pending')
  const { metaContent } = body.intents?.find(({ id }) => id === proposal.id) ?? {}
  // Copies the proposal as the service has it and changes reviewStatus alone, so that
  // refreshProposal has just the decision to notice.
  const decided = { metaContent: { ...metaContent, SCdata: { ...metaContent?.SCdata, reviewStatus: 'refused' } } }
  await control('faults', { service: 'platform', method: 'GET', path: '/api/3/', body: decided, times: 1 })
  await project.refreshProposal(proposal.id)
  const refused = project.proposals('refused').map(({ id }) => id)
  expect(refused, 'what was decided on another device').toContain(proposal.id)
})

test('a home has all its pictures, however many pages they fill', async () => {
  await store.fetchProjectPage(500_001)
  const project = store.projectPage(500_001)
  const taken = (id: number) => ({ id, typeMediaID: 2, status: 'success', url: '', creationDate: '2026-01-01' })
  const path = '/api/3/projects/500001/media'
  // The two answers are used in turn. The first is a full page with ids 0 to 199, so another is
  // asked for; that one repeats 199, adds 200 and, being short, ends the loading. 200 + 2 - 1
  // gives the 201 expected.
  for (const rows of [Array.from({ length: 200 }, (_, i) => taken(i)), [taken(199), taken(200)]])
    await control('faults', { service: 'platform', path, body: { rows }, times: 1 })
  await project?.fetchMedias()
  expect(project?.medias).toHaveLength(201)
})

test('pictures and products are fetched apart, and stay while a newer plan comes in', async () => {
  await store.fetchProjectPage(500_001)
  const project = store.projectPage(500_001)
  if (!project) throw new Error('not there')
  expect([project.needMediasFetch, project.needFurnituresFetch]).toEqual([true, true])
  await Promise.all([project.fetchMedias(), project.fetchFurnitures()])
  expect([project.needMediasFetch, project.needFurnituresFetch]).toEqual([false, false])
  expect(project.filteredMedias.map(({ stringifiedQuality }) => stringifiedQuality)).toEqual(
    expect.arrayContaining(['360°', 'HD', 'FHD', '4K']),
  )
  const [furniture] = project.furnituresFromLevelIndex(0)
  expect([furniture.name, furniture.mediumThumbnail]).toEqual([expect.any(String), expect.stringContaining('http')])

  // The old pictures stay in view while new ones are asked for. The products need no fetch,
  // because the plan still names the same ones.
  await project.silentRefresh()
  expect([project.medias.length > 0, project.needMediasFetch, project.needFurnituresFetch]).toEqual([true, true, false])

  const record = await store.fetchProjectInfos(500_001)
  // Started before the update and awaited after it. fetchFurnitures finds another plan than the
  // one it began with, so it stores what came but leaves needSilentRefreshFurniture standing.
  const fetched = project.fetchFurnitures()
  project.update({ ...record, metadata: { ...record.metadata, levels: [] } } as typeof record)
  await fetched
  expect(project.needFurnituresFetch, 'the plan has changed while its products were loading').toBe(true)
  await project.refresh()

  await project.updateParameters({ userID: project.userID, private: true, projectName: 'Loft' })
  expect([project.name, project.private]).toEqual(['Loft', true])
  // Another device makes it public; this one, which hasn't heard of it, only changes the name.
  const elsewhere = laterCalls(root.userStore.environment.api)
  await elsewhere.updatePlatformProject(project.projectID, { userID: project.userID, private: false })
  // Only the name may be sent. This device still takes the project for private, and sending that
  // along would undo the choice made elsewhere.
  await project.updateParameters({ userID: project.userID, projectName: 'Nest' })
  await project.refresh()
  expect([project.name, project.private]).toEqual(['Nest', false])
  const held = await hold({ service: 'platform', method: 'PUT', path: '/api/3/projects' })
  // map starts both calls without waiting, first true, then false. The later choice has to win on
  // the service, which the refresh reads back.
  const both = [true, false].map(choice => project.updateParameters({ userID: project.userID, private: choice }))
  await held.arrived()
  await held.answer()
  await Promise.all(both)
  await project.refresh()
  expect(project.private).toBe(false)
  // After a failed change the project must show the value the service still has, not the one that
  // was tried.
  await control('faults', { service: 'platform', method: 'PUT', path: '/api/3/projects', status: 502, times: 1 })
  await expect(project.updateParameters({ userID: project.userID, private: true })).rejects.toThrow()
  expect([project.private, project.status]).toEqual([false, 'error'])
})
