import { expect, it } from 'vitest'

import {
  ask,
  drag,
  heard,
  inSecondWindow,
  open,
  page,
  run,
  selected,
  steps,
  store,
  stored,
  storeChanged,
  unfinished,
  whileSaving,
} from './testing'
import { flat } from '../fixtures/flat'
import { newLevel } from '../plan/level'
import { shapedRoom } from '../plan/shapes'

it('adds, moves and removes furniture, in steps that can be taken back, and stores it', async () => {
  await open()
  await ask('addProducts', ['armchair'], false, 'catalog')
  await expect.poll(async () => (await selected()).type).toBe('onSelectedFurniture')
  const { selection } = await selected()
  expect(selection).toMatchObject({ id: 'armchair', isUserProduct: false, isStair: false })
  const { pointRatio } = selection.selectionToolbarData as { pointRatio: { x: number; y: number } }
  // A user who only looks at the parameters has changed nothing.
  await run(`changeFurnitureParameterValues(${JSON.stringify(selection)})`)

  const [x, y] = [pointRatio.x * 390, pointRatio.y * 844]
  await drag({ x, y: y + 24 }, { x: x + 40, y: y + 60 })
  await expect.poll(steps).toMatchObject({ undoStackLength: 2, redoStackLength: 0, filterUndoLength: 2 })
  await run('undo()')
  // The session of the user has run out meanwhile: the app gives another token.
  await page.route('**/plan', route => route.fulfill({ status: 401 }), { times: 1 })
  const sent = page.waitForResponse(answer => answer.request().method() === 'PUT' && answer.ok())
  expect(await ask('save')).toMatchObject({ projectID: 1 })
  expect(await (await sent).request().headerValue('token')).toBe('renewed')
  await expect.poll(steps).toMatchObject({ undoStackLength: 1, redoStackLength: 1, filterUndoLength: 0 })

  // Somebody stores the plan meanwhile: nothing is overwritten, whichever version the user chooses.
  const ids = async () => (await stored()).doc.levels[0].items.map(({ id }) => id)
  const bringElsewhere = (id: string) =>
    storeChanged(level => ({ ...level, items: [...level.items, { ...level.items[0], id }] }))
  const before = await ids()
  await bringElsewhere('lamp')
  await run('undo()')
  await expect(ask('save')).rejects.toThrow('changed_elsewhere')
  // The stored plan comes in as a step: undoing that brings back one's own work.
  await ask('openSavedPlan')
  await expect.poll(steps).toMatchObject({ filterUndoLength: 0, forceCanSave: false })
  await run('undo()')
  await expect.poll(steps).toMatchObject({ filterUndoLength: 1 })
  await ask('save')
  expect(await ids()).toEqual([...before.slice(0, -1), 'lamp'])

  await ask('addProducts', ['armchair'], false, 'catalog')
  await bringElsewhere('vase')
  await expect(ask('save')).rejects.toThrow('changed_elsewhere')
  // Nobody has seen what comes in while the user is asked.
  await bringElsewhere('plant')
  await expect(ask('save', true)).rejects.toThrow('changed_elsewhere')
  expect(await ask('save', true)).toMatchObject({ projectID: 1 })
  expect(await ids()).toHaveLength(before.length + 3)
  await run('undo()')
  await ask('save')
  expect(await ids()).toEqual([...before.slice(0, -1), 'lamp', 'vase', 'plant'])
})

it('goes on saving after an answer that never came, and brings work back that a refused save left behind', async () => {
  await open('?userId=7')
  expect(await ask('backup')).toBe(false)
  // Walls count as soon as they are drawn: a whole floor may be drawn before the tool is put down.
  await run('enableAddWallsManip(true, "wall")')
  await heard(m => m.event === 'AddWallsEvent')
  await drag({ x: 20, y: 600 }, { x: 200, y: 602 })
  await expect.poll(() => ask('backup')).toBe(true)
  await run('undo()')
  await run('enableAddWallsManip(false)')

  const shown = async () =>
    ((await ask('getFloors')) as { name: string; isCurrent: boolean }[]).find(floor => floor.isCurrent)?.name
  await ask('addBasement')
  await run('undo()')
  expect(await shown()).toBe('Ground floor')
  await run('redo()')
  expect(await shown()).toBe('Level -1')
  await run('undo()')

  await ask('addFloor')
  await page.route(
    '**/plan',
    async route => {
      await route.fetch()
      await route.abort()
    },
    { times: 1 },
  )
  await expect(ask('save')).rejects.toThrow('NetworkError')
  // The server has the floor: the plan without it is unsaved.
  await run('undo()')
  await expect.poll(steps).toMatchObject({ undoStackLength: 0, forceCanSave: true })
  expect(await ask('backup')).toBe(true)
  await run('redo()')
  await ask('addFloor')
  expect(await ask('save')).toMatchObject({ projectID: 1 })

  const { doc } = await stored()
  expect(doc.levels).toHaveLength(3)
  await store(doc.levels.slice(0, 1))
  await ask('addFloor')
  await expect(ask('save')).rejects.toThrow('changed_elsewhere')
  // The copy looks older than the stored plan: this device's clock is an hour behind.
  await page.clock.setFixedTime(Date.now() - 3_600_000)
  expect(await ask('backup')).toBe(true)

  // A second window on the same plan is not offered the unsaved work of the first.
  await inSecondWindow(async () => {
    expect(await open('?userId=7')).toBeUndefined()
    await ask('addFloor')
    expect(await ask('save')).toMatchObject({ projectID: 1 })
  })

  // Somebody else on this device is not offered it.
  expect(await open('?userId=8')).toBeUndefined()
  expect(await open('?userId=7')).toMatchObject({ isOutdated: true })
})

it('undoing the other version brings back only what changed since the last save, also what was taken back since', async () => {
  const room = flat.levels[0].rooms[0].id
  await open(`?roomUUIDs=["${room}"]`)
  const add = (product: string) => ask('addProducts', [product], false, 'catalog')
  const undoOther = async () => {
    await expect(ask('save')).rejects.toThrow('changed_elsewhere')
    await ask('openSavedPlan')
    await run('undo()')
    await ask('save')
    return (await stored()).doc.levels[0].items.length
  }
  const before = (await stored()).doc.levels[0].items.length

  await add('armchair')
  await expect.poll(async () => (await ask('save')) && (await stored()).doc.levels[0].items.length).toBe(before + 1)
  await run('undo()')
  await storeChanged(level => ({ ...level, name: 'Ground' }))
  expect(await undoOther()).toBe(before)

  await add('armchair')
  await expect.poll(async () => (await ask('save')) && (await stored()).doc.levels[0].items.length).toBe(before + 1)
  await storeChanged(level => ({ ...level, items: level.items.slice(0, -1) }))
  await add('sofa')
  expect(await undoOther()).toBe(before + 1)

  // Keeping the open room takes back nothing that was accepted in others.
  await add('sofa')
  await storeChanged(level => ({ ...level, name: 'Below' }))
  await expect(ask('save')).rejects.toThrow('changed_elsewhere')
  const { revision } = await stored()
  const sent = page.waitForRequest(request => request.method() === 'PUT')
  await ask('save', true)
  expect((await sent).postDataJSON()).toMatchObject({ revision, basedOn: revision })

  // A version that was kept in vain brings back nothing that is taken away elsewhere afterwards.
  const [, { inside }] = (await stored()).doc.levels[0].rooms
  await add('sofa')
  await storeChanged(level => {
    const [thing] = level.items
    return { ...level, items: [...level.items, { ...thing, id: 'guest', pos: { x: inside[0], y: inside[1], z: 0 } }] }
  })
  await expect(ask('save')).rejects.toThrow('changed_elsewhere')
  await page.route('**/plan', route => (route.request().method() === 'PUT' ? route.abort() : route.continue()))
  await expect(ask('save', true)).rejects.toThrow('NetworkError')
  await page.unroute('**/plan')
  await storeChanged(level => ({ ...level, items: level.items.filter(({ id }) => id !== 'guest') }))
  await expect(ask('save')).rejects.toThrow('changed_elsewhere')
  await ask('save', true)
  expect((await stored()).doc.levels[0].items.map(({ id }) => id)).not.toContain('guest')
})

it('asks before it replaces another version that Undo has left while a save was on its way', async () => {
  await open()
  await ask('addProducts', ['armchair'], false, 'catalog')
  await expect.poll(() => ask('backup')).toBe(true)
  await store([...flat.levels, newLevel('Attic', 1)])
  await expect(ask('save')).rejects.toThrow('changed_elsewhere')
  await ask('openSavedPlan')
  await ask('addProducts', ['sofa'], false, 'catalog')
  await whileSaving('undo()', 'undo()')
  await expect(ask('save')).rejects.toThrow('changed_elsewhere')
  await ask('save', true)
  expect((await stored()).doc.levels.at(-1)?.name).toBe('Attic')
})

it('keeps what a guest drew for the user who signed in meanwhile, and offers it to nobody else', async () => {
  const openAs = async (userId: number | null) => {
    const user = `userId=${userId}&isAuthenticated=${userId !== null}`
    return !!(await open(`?projectID=null&roomShape="Square"&roomSurface=20&${user}`))
  }
  const signIns = [
    // This server makes no projects.
    () => expect(ask('createAndSaveProject', 'Home', 1, 1, 'token', '7')).rejects.toThrow('did not confirm'),
    () => ask('backup', '7'),
  ]
  for (const signIn of signIns) {
    await openAs(null)
    expect(await ask('backup', null)).toBe(true)
    await signIn()
    expect([await openAs(8), await openAs(7)]).toEqual([false, true])
  }

  // Another device has opened the new project and saved more before this one hears of it.
  await openAs(9)
  await storeChanged(level => ({ ...level, name: 'Ground' }))
  await page.route('**/api/3/projects', route => route.fulfill({ json: { projectID: 1 } }))
  expect(await ask('createAndSaveProject', 'Home', 1, 1, 'token', '9')).toBe(1)
  await expect(ask('save')).rejects.toThrow('changed_elsewhere')
})

it('puts a measured room into earlier work that the user takes back instead of a new home, once', async () => {
  const start = '?projectID=null&userId=11&isAuthenticated=true'
  await open(`${start}&roomShape="Square"&roomSurface=20`)
  expect(await ask('backup')).toBe(true)
  const kitchen = shapedRoom({ name: 'Kitchen', type: 12, surface: 12 })
  await page.route('**/scan.json', route => route.fulfill({ json: kitchen }))
  await open(`${start}&opensBackup=true&roomIMProjURL="scan.json"`)
  await heard(
    m => m.event === 'UpdateLevelEditor' && (m.data as { manipHasBeenStarted?: boolean }).manipHasBeenStarted === true,
  )
  await ask('validateCurrentMerge')
  await expect
    .poll(async () => (await heard(m => m.event === 'UpdateLevelEditor')).data)
    .toEqual({ actualRoomCount: 2 })
  await ask('addFloor')
  expect(await ask('backup')).toBe(true)
  const before = await unfinished()
  await page.reload()
  await heard(m => m.data === 'loadingCompleted')
  // Each page makes the empty floor anew with which a new home begins.
  expect(await unfinished()).toEqual({ ...before, base: expect.anything() })
  await expect(ask('validateCurrentMerge')).rejects.toThrow('No room is being placed')
})
