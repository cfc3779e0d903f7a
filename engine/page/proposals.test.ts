import { expect, it } from 'vitest'

import {
  ask,
  click,
  inSight,
  open,
  page,
  run,
  selected,
  serve,
  store,
  stored,
  storeChanged,
  unfinished,
  whileSaving,
} from './testing'
import type { ThingInSight } from '../dev/thingsInSight'
import { flat } from '../fixtures/flat'
import { cutOut, insertRoom, removeRoom } from '../plan/cut'
import { edit, pushWall, removeWalls } from '../plan/edit'
import { newLevel } from '../plan/level'
import { shapedRoom } from '../plan/shapes'
import type { Doc, Level, RoomCut } from '../plan/types'

it('offers unsaved work on a proposal there only, and asks before it replaces what was sent meanwhile', async () => {
  const [level] = flat.levels
  const [{ id: currentUUID, name }] = level.rooms
  const plan = cutOut(level, currentUUID)
  let dateUpdate = '2026-01-01'
  let reviewStatus = 'pending'
  await page.route('**/api/3/intents/*', async route => {
    const sent = route.request().postDataJSON() as { dateUpdate: string } | null
    const SCdata = { reviewStatus }
    const metaContent = { currentUUID, levelUUID: level.id, status: 'updateRoom', name, areaFloor: 20, plan, SCdata }
    if (reviewStatus === 'deleted') await route.fulfill({ status: 404 })
    else if (sent && sent.dateUpdate !== dateUpdate) await route.fulfill({ status: 409 })
    else
      await route.fulfill({
        json: { id: route.request().url().split('/').at(-1), projectID: 1, dateUpdate, metaContent },
      })
  })
  const openAt = (start: string) => open(`?userId=7&${start}`)
  const counts = ({ doc }: { doc: Doc }) => [doc.levels[0].rooms.length, doc.levels[0].items.length]

  // Work that gave way to the stored version is offered again, as nothing was saved since.
  await openAt(`roomUUIDs=["${currentUUID}"]`)
  await ask('addProducts', ['armchair'], false, 'catalog')
  await expect.poll(() => ask('backup')).toBe(true)
  await ask('openSavedPlan')
  await ask('cleanBackupProject')
  expect(await openAt(`roomUUIDs=["${currentUUID}"]`)).toMatchObject({ isOutdated: false })

  // Recovered work on a room leaves the rest of the home as it was saved since, also until it replaces that version.
  await openAt(`roomUUIDs=["${currentUUID}"]`)
  await ask('addProducts', ['armchair'], false, 'catalog')
  await expect.poll(() => ask('backup')).toBe(true)
  const before = await stored()
  const levels = [...before.doc.levels, newLevel('Attic', 7), newLevel('Roof', 8)]
  await store(levels.slice(0, -1))
  expect(await openAt(`roomUUIDs=["${currentUUID}"]&opensBackup=true`)).toMatchObject({ isOutdated: true })
  // Also when nobody knows what the server has of it.
  await page.route('**/plan', route => route.abort())
  await expect(ask('save')).rejects.toThrow('NetworkError')
  await page.unroute('**/plan')
  await store(levels)
  await ask('save', true)
  const [rooms, items] = counts(before)
  const now = await stored()
  expect([counts(now), now.doc.levels.length]).toEqual([[rooms, items + 1], levels.length])

  // Where the other version parts the open room from its neighbour again, the work comes into the two.
  const apart = await stored()
  const [, neighbour] = apart.doc.levels[0].rooms
  const far = new Set(cutOut(apart.doc.levels[0], neighbour.id)?.walls.map(({ id }) => id))
  const shared = cutOut(apart.doc.levels[0], currentUUID)?.walls.filter(({ id }) => far.has(id)) ?? []
  const joined = edit(apart.doc.levels[0], l =>
    removeWalls(
      l,
      shared.map(({ id }) => id),
    ),
  )
  await store([joined])
  await openAt(`roomUUIDs=["${joined.rooms[0].id}"]`)
  await ask('addProducts', ['armchair'], false, 'catalog')
  await expect.poll(() => ask('backup')).toBe(true)
  await store(apart.doc.levels)
  expect(await openAt(`roomUUIDs=["${joined.rooms[0].id}"]&opensBackup=true`)).toMatchObject({ isOutdated: true })
  await ask('save', true)
  expect(counts(await stored())).toEqual([rooms, joined.items.length + 1])
  await store(apart.doc.levels)

  await openAt('intentUUID=one')
  await ask('addProducts', ['door'], false, 'catalog')
  await ask('addProducts', ['armchair'], false, 'catalog')
  await expect.poll(() => ask('backup')).toBe(true)
  expect([await openAt('intentUUID=other'), await openAt(`roomUUIDs=["${currentUUID}"]`)]).toEqual([
    undefined,
    undefined,
  ])

  dateUpdate = '2026-01-02'
  expect(await openAt('intentUUID=one&opensBackup=true')).toMatchObject({ isOutdated: true })
  await expect(ask('save')).rejects.toThrow('changed_elsewhere')

  // The proposal is over: the rest is offered to the next one for the room, in the plan as it is now.
  for (reviewStatus of ['deleted', 'accepted'])
    expect(await openAt(`roomUUIDs=["${currentUUID}"]&opensBackup=true`)).toBeTruthy()
  const sent = page.waitForRequest(request => request.method() === 'PUT')
  await page.route('**/plan', route => route.abort())
  await expect(ask('save')).rejects.toThrow('NetworkError')
  // The armchair that came into the room after the proposal was begun stays.
  expect(counts((await sent).postDataJSON() as { doc: Doc })).toEqual([rooms, items + 2])

  // Her door and her armchair also come where another device has pushed a wall since.
  await page.unroute('**/plan')
  const home = await stored()
  const built = edit(home.doc.levels[0], l => pushWall(l, shared[0].id, [300, 300]))
  await store([built])
  expect(await openAt(`roomUUIDs=["${currentUUID}"]&opensBackup=true`)).toBeTruthy()
  await ask('save', true)
  const [merged] = (await stored()).doc.levels
  expect([merged.rooms.length, merged.openings.length, merged.items.length]).toEqual([
    rooms,
    built.openings.length + 1,
    built.items.length + 1,
  ])
})

it('offers work on one room with the whole home once that room is gone, and joins work on the home with what was saved since', async () => {
  const openAt = (start: string) => open(`?userId=7&${start}`)
  const [level] = flat.levels
  const [room] = level.rooms
  await openAt(`roomUUIDs=["${room.id}"]`)
  await ask('addProducts', ['armchair'], false, 'catalog')
  await expect.poll(() => ask('backup')).toBe(true)
  const before = await unfinished()
  expect(await openAt('')).toBeUndefined()
  await openAt(`roomUUIDs=["${room.id}"]&opensBackup=true`)
  expect(await unfinished()).toEqual(before)

  await store([removeRoom(level, room.id, () => 'Room')])
  expect(await openAt('opensBackup=true')).toBeTruthy()
  // It stands beside the home, so nothing that was saved gives way to it.
  await ask('save')
  const [saved] = (await stored()).doc.levels
  expect([saved.rooms.length, saved.items.length]).toEqual([level.rooms.length, level.items.length + 1])

  // Work on the whole home comes together with what was saved since: nobody has to choose between them.
  await ask('addProducts', ['sofa'], false, 'catalog')
  await expect.poll(() => ask('backup')).toBe(true)
  const [, ...items] = saved.items
  await store([{ ...saved, items }])
  expect(await openAt('opensBackup=true')).toBeTruthy()
  await ask('save')
  const [joined] = (await stored()).doc.levels
  expect(joined.items.map(({ id }) => id)).toEqual([...items.map(({ id }) => id), expect.any(String)])
  expect(joined.items.at(-1)?.product.dbId).toBe('sofa')
})

it('proposes the room that is open, also once it is joined with an older one, and undoes an accepted one alone', async () => {
  const older = shapedRoom({ name: 'Kitchen', type: 12, width: 3, length: 4 })
  const right = shapedRoom({ name: 'Bathroom', type: 3, width: 3, length: 4 })
  const xs = older.corners.map(({ x }) => x)
  const width = Math.max(...xs) - Math.min(...xs)
  const put = (level: Level, cut: RoomCut, x: number) => insertRoom(level, { cut, x, y: 0, angle: 0 }, () => 'Room')
  const home: Doc = { levels: [put(put(newLevel('Ground floor', 0), older, 0), right, width)] }
  await serve(home)
  type Proposed = { metaContent: { plan: RoomCut; begun: RoomCut; status: string } }
  let proposed: Proposed | undefined
  await page.route('**/api/3/intents/*', async route => {
    proposed ??= route.request().postDataJSON() as Proposed
    const { metaContent } = proposed
    await route.fulfill({
      json: { id: route.request().url().split('/').at(-1), projectID: 1, dateUpdate: '2026-01-01', metaContent },
    })
  })
  await open(`?userId=7&roomUUIDs=["${right.room.id}"]`)
  const things = await inSight()
  const floor = things.find(({ name }) => name === 'Bathroom') as ThingInSight
  const before = things.filter(({ type, x, y }) => type === 'wall' && x < floor.x && Math.abs(y - floor.y) < 30)
  const shared = before.reduce((a, b) => (b.x > a.x ? b : a))
  await click(shared)
  await expect.poll(async () => (await selected()).type).toBe('onSelectedWall')
  await run('removeSelection()')
  const details = { description: 'Open', thumbnail: null, viewpoint: null }
  const [level] = home.levels
  const { id } = level
  // Meanwhile the owner has taken out another wall, to draw a new one.
  const [outer] = right.walls.filter(wall => !cutOut(level, older.room.id)?.walls.some(w => w.id === wall.id))
  await storeChanged(level => edit(level, l => removeWalls(l, [outer.id])))
  const joined = (await ask('saveAs', 1, 'home', id, right.room.id, 3, 'Bathroom', details)) as { areaFloor: number }
  expect(joined.areaFloor).toBeGreaterThan(24)
  const { plan, begun, status } = (proposed as unknown as Proposed).metaContent
  expect([plan.room.id, begun, status]).toEqual([right.room.id, cutOut(level, right.room.id), 'updateRoom'])

  const openProposal = () => open('?userId=7&intentUUID=one&projectID=1')
  // A room that lacks a wall isn't gone: placed anew, it would stand in the plan twice.
  await openProposal()
  await expect(ask('acceptRoomIntent')).rejects.toThrow('unclosed_room')
  await store(home.levels)
  await openProposal()
  const takenBack = { status: 404, json: { error: { id: 'proposal_deleted' } } }
  await page.route('**/api/3/intents/*/review', route => route.fulfill(takenBack), { times: 1 })
  await expect(ask('acceptRoomIntent', true)).rejects.toThrow(/^proposal_deleted$/)
  // While the owner accepts, another window of theirs saves a new level.
  let tries = 0
  await page.route('**/api/3/intents/*/review', async route => {
    if (!tries++) {
      await store([...home.levels, newLevel('Attic', 1)])
      return route.fulfill({ status: 409, json: { error: { id: 'changed_elsewhere' } } })
    }
    await storeChanged(level => ({ ...level, name: 'Merged' }))
    return route.fulfill({ json: { id: 'one' } })
  })
  // What its author sent as a new room, while the old one was deleted, is a change once that is back.
  expect(await ask('acceptRoomIntent', true)).toBe(true)
  const floors = async () => ((await ask('getFloors')) as { name: string }[]).map(({ name }) => name)
  expect(await floors()).toEqual(['Merged', 'Attic'])
  await ask('addProducts', ['armchair'], false, 'catalog')
  await whileSaving('undo()', 'undo()')
  const next = page.waitForRequest(request => request.method() === 'PUT')
  await ask('save')
  const { basedOn, revision } = (await next).postDataJSON() as { basedOn: number; revision: number }
  expect(basedOn).toBeLessThan(revision - 1)
  expect(await floors()).toEqual(['Ground floor', 'Attic'])
  // Her work after that is offered where she opens the whole home, and leaves its rest as it was saved since.
  await ask('addProducts', ['armchair'], false, 'catalog')
  expect(await ask('backup')).toBe(true)
  const [ground, attic] = (await stored()).doc.levels
  const roof = newLevel('Roof', 2)
  await store([{ ...ground, name: 'Merged' }, attic, roof])
  expect(await open('?userId=7&opensBackup=true')).toBeTruthy()
  expect(await floors()).toEqual(['Merged', 'Attic', 'Roof'])
  // Another device has added floors since the app has seen the home.
  await open(`?levelIdx=0&levelUUID="${roof.id}"`)
  expect(await ask('getLevelDefinition')).toMatchObject({ id: roof.id })
})
