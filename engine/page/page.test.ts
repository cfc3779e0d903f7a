import { chromium, type Browser, type Page } from '@playwright/test'
import type { Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import sharp from 'sharp'
import { afterAll, beforeAll, expect, it } from 'vitest'

import type { CameraRecord } from '../../app/services/planner/records'
import { chromiumPath } from '../../tools/chromiumPath'
import { servePlanner } from '../dev/server'
import type { ThingInSight } from '../dev/thingsInSight'
import { flat } from '../fixtures/flat'
import { cutOut, insertRoom, removeRoom } from '../plan/cut'
import { edit, pushWall, removeWalls } from '../plan/edit'
import { rotate } from '../plan/geometry'
import { newLevel } from '../plan/level'
import type { MediaOrder } from '../plan/order'
import { roomAt } from '../plan/rooms'
import { shapedRoom } from '../plan/shapes'
import type { Doc, Level, RoomCut, Viewpoint } from '../plan/types'

interface Sent {
  doc: Doc
}
interface Message {
  event?: string
  eventName?: string
  data?: unknown
  requestID?: number
  success?: boolean
}

let server: Server
let browser: Browser
let page: Page
let calls = 1000

beforeAll(async () => {
  server = await servePlanner(0)
  browser = await chromium.launch({ executablePath: chromiumPath() })
}, 150_000)
afterAll(async () => {
  await browser?.close()
  server?.close()
})

/** Opens the furnished home as the app would. */
async function open(start = '') {
  await page?.close()
  page = await browser.newPage({ viewport: { width: 390, height: 844 } })
  await page.goto(`http://localhost:${(server.address() as AddressInfo).port}/${start}`)
  await heard(m => m.data === 'loadingCompleted')
}

const messages = () => page.evaluate('messages') as Promise<Message[]>
async function heard(test: (message: Message) => boolean): Promise<Message> {
  let found: Message | undefined
  await expect.poll(async () => (found = (await messages()).findLast(test)), { timeout: 60_000 }).toBeTruthy()
  return found as Message
}
const run = (script: string) => page.evaluate(`void (${script})`)
async function ask(name: string, ...args: unknown[]): Promise<unknown> {
  const id = ++calls
  await run(`runAndWait(${[id, JSON.stringify(name), ...args.map(a => JSON.stringify(a))].join(', ')}, )`)
  const { success, data } = await heard(m => m.requestID === id && m.success !== undefined)
  if (!success) throw new Error(String(data))
  return data
}
/** Runs scripts while a save is on its way. */
async function whileSaving(...scripts: string[]) {
  let arrive = () => {}
  const arrived = new Promise<void>(resolve => (arrive = resolve))
  await page.route('**/plan', async route => {
    if (route.request().method() === 'PUT') await arrived
    await route.continue()
  })
  const saving = ask('save')
  for (const script of scripts) await run(script)
  arrive()
  await saving
  await page.unroute('**/plan')
}
const selected = async () =>
  (await heard(m => m.event === 'selection' && (m.data as { type: string }).type !== 'onSelectionToolbarUpdate'))
    .data as { type: string; selection: Record<string, never> }
const inSight = () => page.evaluate<ThingInSight[]>('thingsInSight()')
/** The plan glides to where it has room: what is pressed before stands elsewhere by then. */
const isStill = async () => {
  const before = JSON.stringify(await inSight())
  await page.waitForTimeout(100)
  return before === JSON.stringify(await inSight())
}

it('starts step by step and answers every command', async () => {
  await open()
  const steps = (await messages()).filter(m => m.event === 'lifecycle').map(m => m.data)
  expect(steps).toEqual(['init', 'ready', 'loadingCompleted'])
  expect(await ask('getFloors')).toEqual([{ index: 0, name: 'Ground floor', levelNumber: 0, isCurrent: true }])
  await expect(ask('noSuchCommand')).rejects.toThrow('Unknown command')
  await run('plannerFaults.save = { refuse: "unclosed_room" }')
  await expect(ask('save')).rejects.toThrow('unclosed_room')
  expect(JSON.stringify(await page.evaluate('plannerLog'))).not.toContain('"token":"dev"')
}, 150_000)

it('shows the distances around a piece, also in space, until another one is selected', async () => {
  await open()
  await run('switchView(1)')
  await run('addProducts(["armchair"], false, "catalog")')
  // On a busy machine the first view in 3D takes its time.
  await expect.poll(async () => (await selected()).type, { timeout: 60_000 }).toBe('onSelectedFurniture')
  const { uuid } = (await selected()).selection
  const shown = () => page.locator('.distances').count()
  expect(await shown()).toBe(0)
  await run('showFurnitureMeasures()')
  expect(await shown()).toBe(1)
  // Still the same piece, which the app hears of once more.
  await run(`toggleLodSelector(${JSON.stringify(uuid)})`)
  expect(await shown()).toBe(1)
  await run('duplicateSelection()')
  expect(await shown()).toBe(0)
}, 150_000)

it('turns the view in space to what was just put into a wall that had given way', async () => {
  await open('?viewMode=1')
  await run('addProducts(["slidingDoor"], false, "catalog")')
  await expect.poll(async () => (await selected()).type).toBe('onSelectedBay')
  // The piece shows until the next frame has left it out along with its wall.
  await page.evaluate('new Promise(drawn => requestAnimationFrame(() => requestAnimationFrame(drawn)))')
  const names = async () => (await page.evaluate<ThingInSight[]>('thingsInSight()')).map(({ name }) => name)
  await expect.poll(names, { timeout: 30_000 }).toContain('Sliding door')
}, 150_000)

it('turns the view in space to what was selected on the plan in a wall that gives way', async () => {
  await open()
  const windows = (await page.evaluate<ThingInSight[]>('thingsInSight()')).filter(({ name }) => name === 'Window')
  const { x, y } = windows.reduce((a, b) => (b.y > a.y ? b : a))
  await page.mouse.click(x, y)
  await expect.poll(async () => (await selected()).type).toBe('onSelectedBay')
  await run('switchView(1)')
  // Only who stands beyond the opposite wall sees into the lowest one.
  const isOpposite = async () => {
    const { eye, sight } = await page.evaluate<Viewpoint>('viewpoint()')
    return eye.y < sight.y
  }
  await expect.poll(isOpposite, { timeout: 30_000 }).toBe(true)
}, 150_000)

it('begins at eye height in the room of what was selected, on the plan or in space, each time', async () => {
  await open()
  const [level] = flat.levels
  const standsIn = async () => {
    const { eye } = await page.evaluate<Viewpoint>('viewpoint()')
    return eye.z < level.height ? roomAt(level, [eye.x, eye.y])?.name : 'above'
  }
  for (const [mode, type, name, room] of [
    [0, 'item', 'Bathtub', 'Bathroom'],
    [0, 'item', 'Sofa', 'Living room'],
    [0, 'floor', 'Children’s room', 'Children’s room'],
    [0, 'floor', 'Terrace', 'Terrace'],
    [1, 'floor', 'Bathroom', 'Bathroom'],
    [0, 'opening', 'Front door', 'Hall'],
  ] as const) {
    await run(`switchView(${mode})`)
    let at: ThingInSight | undefined
    const isThere = async () => {
      const before = JSON.stringify(at)
      at = (await page.evaluate<ThingInSight[]>('thingsInSight()')).find(t => t.type === type && t.name === name)
      return at !== undefined && JSON.stringify(at) === before
    }
    await expect.poll(isThere, { message: name, timeout: 60_000, interval: 500 }).toBe(true)
    await page.mouse.click(at?.x ?? 0, at?.y ?? 0)
    await run('switchView(2)')
    await expect.poll(standsIn, { message: name, timeout: 60_000 }).toBe(room)
  }
}, 150_000)

it('shows in space which walls a new level will follow', async () => {
  await open()
  await run('switchView(1)')
  for (const add of ['addFloor', 'addBasement']) {
    await ask(add)
    const contrast = async () => {
      const { channels } = await sharp(await page.screenshot()).stats()
      return channels[0].stdev
    }
    await expect.poll(contrast, { message: add, timeout: 60_000 }).toBeGreaterThan(1)
    expect(await page.evaluate('thingsInSight()')).toEqual([])
  }
}, 150_000)

it('leaves in sight what is dragged at eye height to where a wall stands', async () => {
  await open()
  await run('switchView(2)')
  const armchair = async () => (await inSight()).find(({ name }) => name === 'Armchair')
  // The camera comes down from above the house, and has arrived when it stands still below a ceiling.
  let seen = ''
  const hasArrived = async () =>
    seen === (seen = JSON.stringify(await page.evaluate('viewpoint()'))) &&
    (await inSight()).some(({ type }) => type === 'ceiling')
  await expect.poll(hasArrived, { timeout: 60_000, interval: 500 }).toBe(true)
  const drag = async (toX: number, toY: number) => {
    const { x, y } = (await armchair()) ?? { x: 0, y: 0 }
    await page.mouse.move(x, y)
    await page.mouse.down()
    await page.mouse.move(toX, toY, { steps: 4 })
    await page.mouse.up()
  }
  // Who drags there looks around; only what is selected comes along.
  await drag(200, 400)
  expect((await messages()).some(m => 'undoStackLength' in m && m.undoStackLength === 1)).toBe(false)
  await expect.poll(async () => ((await armchair()) ? 'seen' : 'away')).toBe('seen')
  const chair = (await armchair()) ?? { x: 0, y: 0 }
  await page.mouse.click(chair.x, chair.y)
  await expect.poll(async () => (await selected()).type).toBe('onSelectedFurniture')
  await drag(330, 260)
  await heard(m => m.eventName === 'undoRedoStateChanged' && 'undoStackLength' in m && m.undoStackLength === 1)
  expect(await armchair()).toBeDefined()
}, 150_000)

it('adds, moves and removes furniture, in steps that can be taken back, and stores it', async () => {
  await open()
  await run('addProducts(["armchair"], false, "catalog")')
  await expect.poll(async () => (await selected()).type).toBe('onSelectedFurniture')
  const { selection } = await selected()
  expect(selection).toMatchObject({ id: 'armchair', isUserProduct: false, isStair: false })
  const { pointRatio } = selection.selectionToolbarData as { pointRatio: { x: number; y: number } }
  // A user who only looks at the parameters has changed nothing.
  await run(`changeFurnitureParameterValues(${JSON.stringify(selection)})`)

  await page.mouse.move(pointRatio.x * 390, pointRatio.y * 844 + 24)
  await page.mouse.down()
  await page.mouse.move(pointRatio.x * 390 + 40, pointRatio.y * 844 + 60, { steps: 4 })
  await page.mouse.up()
  const steps = () => heard(m => m.eventName === 'undoRedoStateChanged')
  await expect.poll(steps).toMatchObject({ undoStackLength: 2, redoStackLength: 0, filterUndoLength: 2 })
  await run('undo()')
  expect(await ask('save')).toMatchObject({ projectID: 1 })
  await expect.poll(steps).toMatchObject({ undoStackLength: 1, redoStackLength: 1, filterUndoLength: 0 })

  // Somebody stores the plan meanwhile: nothing is overwritten, whichever version the user chooses.
  const address = new URL('/api/3/projects/1/plan', page.url()).href
  const stored = async () => (await (await page.request.get(address)).json()) as Sent & { revision: number }
  const ids = async () => (await stored()).doc.levels[0].items.map(({ id }) => id)
  const bringElsewhere = async (id: string) => {
    const { revision, doc } = await stored()
    const [level, ...others] = doc.levels
    const items = [...level.items, { ...level.items[0], id }]
    await page.request.put(address, { data: { revision, doc: { levels: [{ ...level, items }, ...others] } } })
  }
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

  await run('addProducts(["armchair"], false, "catalog")')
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
}, 150_000)

it('keeps a product that arrives while another one is dragged, or a room is put into its place', async () => {
  await open()
  const steps = (undoStackLength: number) =>
    expect.poll(() => heard(m => m.eventName === 'undoRedoStateChanged')).toMatchObject({ undoStackLength })
  await run('addProducts(["armchair"], false, "catalog")')
  await expect.poll(async () => (await selected()).type).toBe('onSelectedFurniture')
  const { pointRatio } = (await selected()).selection.selectionToolbarData as { pointRatio: { x: number; y: number } }
  const [x, y] = [pointRatio.x * 390, pointRatio.y * 844 + 24]
  await page.mouse.move(x, y)
  await page.mouse.down()
  await page.mouse.move(x + 20, y + 20, { steps: 4 })
  await run('addProducts(["sofa"], false, "catalog")')
  await steps(2)
  await page.mouse.move(x + 40, y + 36, { steps: 4 })
  await page.mouse.up()
  await steps(3)
  await ask('addNewRoom', { roomName: 'Kitchen', roomShape: 'Square', roomSurface: 12, roomType: 12 })
  await run('addProducts(["desk"], false, "catalog")')
  await steps(4)
  await ask('validateCurrentMerge')
  await steps(5)
  await ask('save')
  const { doc } = (await (await page.request.get(new URL('/api/3/projects/1/plan', page.url()).href)).json()) as Sent
  expect(doc.levels[0].items.slice(-3).map(({ product }) => product.dbId)).toEqual(['armchair', 'sofa', 'desk'])
  // The other tests open this home, too.
  for (let i = 0; i < 5; i++) await run('undo()')
  await ask('save')
})

it('shows a floor that nobody covered as it is in space, and asks where a door goes for which no wall has room', async () => {
  await open('?projectID=0&roomShape=Square&roomSurface=1.5&roomType=4')
  const colours = await page.evaluate(() => {
    const canvas = document.querySelector('canvas')
    const { width = 0, height = 0 } = canvas ?? {}
    const floor = canvas?.getContext('2d')?.getImageData(width / 2 - 60, height / 2 + 40, 30, 30)
    return new Set(new Uint32Array(floor?.data.buffer ?? new ArrayBuffer())).size
  })
  expect(colours).toBeGreaterThan(10)

  for (const wall of [1, 2, 3, 4]) {
    await run('addProducts(["door"], false, "catalog")')
    await expect.poll(() => heard(m => m.eventName === 'undoRedoStateChanged')).toMatchObject({ undoStackLength: wall })
  }
  const asked = async () => (await heard(m => m.event === 'ApplyBayEvent')).data
  await run('duplicateSelection()')
  await expect.poll(asked).toMatchObject({ enable: true, placedCount: 0 })
  await run('cancelBayManip(false)')
  await expect.poll(asked).toEqual({ enable: false })
  await run('addProduct(["door"])')
  await expect.poll(asked).toMatchObject({ enable: true, placedCount: 0 })
}, 150_000)

it('adds a door to the wall that was selected, though another one is while the door comes', async () => {
  await open('?projectID=0&roomShape=Square&roomSurface=20&roomType=15')
  let bring = () => {}
  const mayCome = new Promise<void>(resolve => (bring = resolve))
  await page.route('**/3/products/**', async route => {
    await mayCome
    await route.continue()
  })
  const things = async (type: string) =>
    (await page.evaluate<ThingInSight[]>('thingsInSight()')).filter(thing => thing.type === type)
  const [wall, other] = await things('wall')
  await page.mouse.click(wall.x, wall.y)
  await expect.poll(async () => (await selected()).type).toBe('onSelectedWall')
  await run('addProduct(["door"])')
  await page.mouse.click(other.x, other.y)
  bring()
  await expect.poll(async () => (await selected()).type).toBe('onSelectedBay')
  const [door] = await things('opening')
  const away = ({ x, y }: ThingInSight) => Math.hypot(x - door.x, y - door.y)
  expect(away(wall)).toBeLessThan(away(other))
}, 150_000)

it('furniture steps aside from a wall that was moved by typing a length', async () => {
  await open('?projectID=0&roomShape=Square&roomSurface=20&roomType=15')
  await run('addProducts(["armchair"], false, "catalog")')
  await expect.poll(async () => (await selected()).type).toBe('onSelectedFurniture')
  const wall = (await inSight()).find(({ type }) => type === 'wall')
  await page.mouse.click(wall?.x ?? 0, wall?.y ?? 0)
  await expect.poll(async () => (await selected()).type).toBe('onSelectedWall')
  const { selection } = await selected()
  const wallLength = { ...(selection.wallLength as object), currentValue: '200' }
  await run(`changeWallParameters(${JSON.stringify({ ...selection, wallLength })})`)
  await heard(m => m.eventName === 'createNotification')
}, 150_000)

it('moves the top of a plan out from under the panel for walls, which grows when one is selected', async () => {
  await open('?projectID=null')
  await ask('addNewRoom', { roomType: 'bedroom', width: 5, length: 7 })
  const top = async () => {
    const things = (await page.evaluate('thingsInSight()')) as { type: string; y: number }[]
    return Math.min(...things.flatMap(({ type, y }) => (type === 'wall' ? [y] : [])))
  }
  await expect.poll(top).toBeLessThan(200)
  await run('enableAddWallsManip(true, "wall")')
  await expect.poll(top).toBeGreaterThan(220)
}, 150_000)

it('lamps still hang from the ceiling when they get shorter', async () => {
  await open()
  const stored = async () => {
    await ask('save')
    const { doc } = (await (await page.request.get(new URL('/api/3/projects/1/plan', page.url()).href)).json()) as Sent
    return doc.levels[0].items
  }
  const lamps = flat.levels[0].items.filter(({ id, size }) => /pendantLamp/.test(id) && size.z === 900)
  const parameters = [{ id: 'height', currentValue: '60' }]
  await ask('changeFurnitureParameterValues', { uuid: lamps[0].id, parameters })
  await ask('applyFurnitureParametersToSimilar')
  const now = (await stored()).filter(({ id }) => lamps.some(lamp => lamp.id === id))
  expect(now.map(({ pos, size }) => [pos.z, size.z])).toEqual([
    [2000, 600],
    [2000, 600],
  ])
})

it('gives new sizes to similar pieces, but to none outside the room that is open by itself', async () => {
  const widths = async () => {
    await ask('save')
    const { doc } = (await (await page.request.get(new URL('/api/3/projects/1/plan', page.url()).href)).json()) as Sent
    return doc.levels[0].items.flatMap(({ product, size }) => (product.dbId === 'pouf' ? [size.x] : []))
  }
  await open('?roomUUIDs=["study"]')
  await ask('addProducts', ['pouf'])
  const [standard] = await widths()
  await open('?roomUUIDs=["bedroom"]')
  await ask('addProducts', ['pouf', 'pouf'])
  const { uuid } = (await selected()).selection
  await ask('changeFurnitureParameterValues', { uuid, parameters: [{ id: 'width', currentValue: '70' }] })
  await ask('applyFurnitureParametersToSimilar')
  expect(await widths()).toEqual([standard, 700, 700])
}, 150_000)

it('takes along what stands on a piece, however that is moved, in one step', async () => {
  await open()
  const items = async () => {
    await ask('save')
    const { doc } = (await (await page.request.get(new URL('/api/3/projects/1/plan', page.url()).href)).json()) as Sent
    return doc.levels[0].items
  }
  const at = async (what: string) => {
    await expect.poll(isStill).toBe(true)
    const thing = (await inSight()).find(({ type, name }) => [type, name].includes(what))
    return [thing?.x ?? 0, thing?.y ?? 0] as const
  }
  const drag = async ([x, y]: readonly [number, number], right: number, down: number) => {
    await page.mouse.move(x, y)
    await page.mouse.down()
    await page.mouse.move(x + right, y + down, { steps: 4 })
    await page.mouse.up()
  }
  await page.mouse.click(...(await at('Sideboard')))
  await expect.poll(async () => (await selected()).type).toBe('onSelectedFurniture')
  const { uuid } = (await selected()).selection
  const before = await items()
  const television = before.find(({ id }) => id.startsWith('television'))
  /** Where the television stands on the sideboard. */
  const placeOf = (things: typeof before) => {
    const [on, under] = [television?.id, uuid].map(id => things.find(thing => thing.id === id))
    if (!on || !under) return undefined
    const [x, y] = rotate([on.pos.x - under.pos.x, on.pos.y - under.pos.y], -under.angle)
    return [x, y, on.pos.z - under.pos.z - under.size.z, Math.cos(on.angle - under.angle)].map(Math.round).join()
  }

  const ways: Record<string, () => Promise<unknown>> = {
    dragged: async () => drag(await at('Sideboard'), 10, 60),
    'turned by its handle': async () => drag(await at('handle'), 40, 20),
    'turned by a tap on its handle': async () => page.mouse.click(...(await at('handle'))),
    'made lower': () =>
      ask('changeFurnitureParameterValues', { uuid, parameters: [{ id: 'height', currentValue: '50' }] }),
    'replaced by a higher piece': () => ask('replaceItem', 'desk'),
    'turned in space': async () => {
      await run('switchView(1)')
      await page.getByLabel('Turn').click()
    },
  }
  for (const [way, move] of Object.entries(ways)) {
    await move()
    const after = await items()
    expect(
      after.find(({ id }) => id === uuid),
      way,
    ).not.toEqual(before.find(({ id }) => id === uuid))
    expect(placeOf(after), way).toEqual(placeOf(before))
    await run('undo()')
    expect(await items(), way).toEqual(before)
  }

  // The television itself stands on the floor once it is dragged off, and its copy beside it.
  await run('switchView(0)')
  await page.mouse.click(...(await at('Television')))
  await drag(await at('Television'), 0, 100)
  const heightOf = async (id = '') => (await items()).find(thing => thing.id === id)?.pos.z
  expect(await heightOf(television?.id)).toBe(0)
  await run('undo()')
  await run('duplicateSelection()')
  await expect.poll(async () => (await items()).length).toBe(before.length + 1)
  expect(await heightOf((await selected()).selection.uuid)).toBe(0)
}, 150_000)

it('changes all furniture of a kind in one step, and only what is selected of it', async () => {
  await open()
  type Edit = { ok: boolean; count?: number; roster?: { uuid: string }[]; selection?: { uuid: string }[] }
  const edit = async (name: string, ...args: unknown[]) => (await ask(name, ...args)) as Edit
  const steps = async () => {
    const { undoStackLength } = (await heard(m => m.eventName === 'undoRedoStateChanged')) as Record<string, unknown>
    return undoStackLength
  }
  const typeOf = async () => (await selected()).selection.tags['type'][0] as number

  expect(await edit('insertProducts', 'armchair', 3)).toEqual({ ok: true, count: 3 })
  expect(await steps()).toBe(1)
  const armchairs = await typeOf()
  const { roster = [] } = await edit('selectProducts', [armchairs])
  expect(roster).toHaveLength(3)
  const [first, ...others] = roster.map(({ uuid }) => uuid)
  expect((await edit('toggleSelectionItem', first)).selection?.map(({ uuid }) => uuid)).toEqual(others)
  expect(await edit('replaceItems', 'bed')).toEqual({ ok: true, count: 2 })
  expect(await steps()).toBe(2)
  expect((await edit('selectProducts', [armchairs])).roster?.map(({ uuid }) => uuid)).toEqual([first])
  expect(await edit('removeProducts')).toEqual({ ok: true, count: 1 })
  expect(await edit('removeProducts')).toEqual({ ok: false, reason: 'no_selection' })
  await run('undo()')
  expect((await edit('selectProducts', [armchairs])).roster).toHaveLength(1)

  // The step would go with the tool that is in hand.
  await run('enableAddWallsManip(true, "wall")')
  expect(await edit('removeProducts')).toEqual({ ok: false, reason: 'not_editable' })
}, 150_000)

it('goes on saving after an answer that never came, and brings work back that a refused save left behind', async () => {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } })
  await page?.close()
  page = await context.newPage()
  const address = `http://localhost:${(server.address() as AddressInfo).port}/`
  await page.goto(`${address}?userId=7`)
  await heard(m => m.data === 'loadingCompleted')
  expect(await ask('backup')).toBe(false)
  // Walls count as soon as they are drawn: a whole floor may be drawn before the tool is put down.
  await run('enableAddWallsManip(true, "wall")')
  await heard(m => m.event === 'AddWallsEvent')
  await page.mouse.move(20, 600)
  await page.mouse.down()
  await page.mouse.move(200, 602, { steps: 4 })
  await page.mouse.up()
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
  const steps = () => heard(m => m.eventName === 'undoRedoStateChanged')
  await expect.poll(steps).toMatchObject({ undoStackLength: 0, forceCanSave: true })
  expect(await ask('backup')).toBe(true)
  await run('redo()')
  await ask('addFloor')
  expect(await ask('save')).toMatchObject({ projectID: 1 })

  const { revision, doc } = (await (await page.request.get(`${address}api/3/projects/1/plan`)).json()) as {
    revision: number
    doc: { levels: object[] }
  }
  expect(doc.levels).toHaveLength(3)
  await page.request.put(`${address}api/3/projects/1/plan`, {
    data: { revision, doc: { levels: doc.levels.slice(0, 1) } },
  })
  await ask('addFloor')
  await expect(ask('save')).rejects.toThrow('changed_elsewhere')
  // The copy looks older than the stored plan: this device's clock is an hour behind.
  await page.clock.setFixedTime(Date.now() - 3_600_000)
  expect(await ask('backup')).toBe(true)
  const isAsked = async () => (await messages()).some(m => m.event === 'ShouldOpenBackup')

  // A second window on the same plan is not offered the unsaved work of the first.
  const first = page
  page = await context.newPage()
  await page.goto(`${address}?userId=7`)
  await heard(m => m.data === 'loadingCompleted')
  expect(await isAsked()).toBe(false)
  await ask('addFloor')
  expect(await ask('save')).toMatchObject({ projectID: 1 })
  await page.close()
  page = first

  // Somebody else on this device is not offered it.
  await page.goto(`${address}?userId=8`)
  await heard(m => m.data === 'loadingCompleted')
  expect(await isAsked()).toBe(false)
  await page.goto(`${address}?userId=7`)
  expect((await heard(m => m.event === 'ShouldOpenBackup')).data).toMatchObject({ isOutdated: true })
  await context.close()
}, 150_000)

it('offers unsaved work on a proposal there only, and asks before it replaces what was sent meanwhile', async () => {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } })
  await page?.close()
  page = await context.newPage()
  const [level] = flat.levels
  const [{ id: currentUUID, name }] = level.rooms
  const plan = cutOut(level, currentUUID)
  let dateUpdate = '2026-01-01'
  let reviewStatus = 'pending'
  await context.route('**/api/3/intents/*', async route => {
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
  const openAt = async (start: string) => {
    await page.goto(`http://localhost:${(server.address() as AddressInfo).port}/?userId=7&${start}`)
    await heard(m => m.data === 'loadingCompleted')
    return (await messages()).find(m => m.event === 'ShouldOpenBackup')?.data
  }
  const address = `http://localhost:${(server.address() as AddressInfo).port}/api/3/projects/1/plan`
  const stored = async () => (await (await context.request.get(address)).json()) as Sent
  const counts = ({ doc }: Sent) => [doc.levels[0].rooms.length, doc.levels[0].items.length]

  // Work that gave way to the stored version is offered again, as nothing was saved since.
  await openAt(`roomUUIDs=["${currentUUID}"]`)
  await run('addProducts(["armchair"], false, "catalog")')
  await expect.poll(() => ask('backup')).toBe(true)
  await ask('openSavedPlan')
  await ask('cleanBackupProject')
  expect(await openAt(`roomUUIDs=["${currentUUID}"]`)).toMatchObject({ isOutdated: false })

  // Recovered work on a room leaves the rest of the home as it was saved since, also until it replaces that version.
  await openAt(`roomUUIDs=["${currentUUID}"]`)
  await run('addProducts(["armchair"], false, "catalog")')
  await expect.poll(() => ask('backup')).toBe(true)
  const before = await stored()
  const levels = [...before.doc.levels, newLevel('Attic', 7), newLevel('Roof', 8)]
  const store = async (count: number) =>
    context.request.put(address, { data: { ...(await stored()), doc: { levels: levels.slice(0, count) } } })
  await store(levels.length - 1)
  expect(await openAt(`roomUUIDs=["${currentUUID}"]&opensBackup=true`)).toMatchObject({ isOutdated: true })
  // Also when nobody knows what the server has of it.
  await page.route('**/plan', route => route.abort())
  await expect(ask('save')).rejects.toThrow('NetworkError')
  await page.unroute('**/plan')
  await store(levels.length)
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
  await context.request.put(address, { data: { ...apart, doc: { levels: [joined] } } })
  await openAt(`roomUUIDs=["${joined.rooms[0].id}"]`)
  await run('addProducts(["armchair"], false, "catalog")')
  await expect.poll(() => ask('backup')).toBe(true)
  const { revision } = (await stored()) as { revision?: number }
  await context.request.put(address, { data: { ...apart, revision } })
  expect(await openAt(`roomUUIDs=["${joined.rooms[0].id}"]&opensBackup=true`)).toMatchObject({ isOutdated: true })
  await ask('save', true)
  expect(counts(await stored())).toEqual([rooms, joined.items.length + 1])
  await context.request.put(address, { data: { ...apart, ...(await stored()), doc: apart.doc } })

  await openAt('intentUUID=one')
  await run('addProducts(["door"], false, "catalog")')
  await run('addProducts(["armchair"], false, "catalog")')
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
  expect(counts((await sent).postDataJSON() as Sent)).toEqual([rooms, items + 2])

  // Her door and her armchair also come where another device has pushed a wall since.
  await page.unroute('**/plan')
  const home = await stored()
  const built = edit(home.doc.levels[0], l => pushWall(l, shared[0].id, [300, 300]))
  await context.request.put(address, { data: { ...home, doc: { levels: [built] } } })
  expect(await openAt(`roomUUIDs=["${currentUUID}"]&opensBackup=true`)).toBeTruthy()
  await ask('save', true)
  const [merged] = (await stored()).doc.levels as Level[]
  expect([merged.rooms.length, merged.openings.length, merged.items.length]).toEqual([
    rooms,
    built.openings.length + 1,
    built.items.length + 1,
  ])
  await context.close()
}, 150_000)

it('undoing the other version brings back only what changed since the last save, also what was taken back since', async () => {
  const room = flat.levels[0].rooms[0].id
  await open(`?roomUUIDs=["${room}"]`)
  const address = new URL('/api/3/projects/1/plan', page.url()).href
  const stored = async () => (await (await page.request.get(address)).json()) as Sent & { revision: number }
  const saveElsewhere = async (change: (level: Level) => Level) => {
    const { revision, doc } = await stored()
    const [level, ...others] = doc.levels as Level[]
    await page.request.put(address, { data: { revision, doc: { levels: [change(level), ...others] } } })
  }
  const add = (product: string) => run(`addProducts(["${product}"], false, "catalog")`)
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
  await saveElsewhere(level => ({ ...level, name: 'Ground' }))
  expect(await undoOther()).toBe(before)

  await add('armchair')
  await expect.poll(async () => (await ask('save')) && (await stored()).doc.levels[0].items.length).toBe(before + 1)
  await saveElsewhere(level => ({ ...level, items: level.items.slice(0, -1) }))
  await add('sofa')
  expect(await undoOther()).toBe(before + 1)

  // Keeping the open room takes back nothing that was accepted in others.
  await add('sofa')
  await saveElsewhere(level => ({ ...level, name: 'Below' }))
  await expect(ask('save')).rejects.toThrow('changed_elsewhere')
  const { revision } = await stored()
  const sent = page.waitForRequest(request => request.method() === 'PUT')
  await ask('save', true)
  expect((await sent).postDataJSON()).toMatchObject({ revision, basedOn: revision })

  // A version that was kept in vain brings back nothing that is taken away elsewhere afterwards.
  const [, { inside }] = (await stored()).doc.levels[0].rooms as Level['rooms']
  await add('sofa')
  await saveElsewhere(level => {
    const [thing] = level.items
    return { ...level, items: [...level.items, { ...thing, id: 'guest', pos: { x: inside[0], y: inside[1], z: 0 } }] }
  })
  await expect(ask('save')).rejects.toThrow('changed_elsewhere')
  await page.route('**/plan', route => (route.request().method() === 'PUT' ? route.abort() : route.continue()))
  await expect(ask('save', true)).rejects.toThrow('NetworkError')
  await page.unroute('**/plan')
  await saveElsewhere(level => ({ ...level, items: level.items.filter(({ id }) => id !== 'guest') }))
  await expect(ask('save')).rejects.toThrow('changed_elsewhere')
  await ask('save', true)
  expect((await stored()).doc.levels[0].items.map(({ id }) => id)).not.toContain('guest')
})

it('asks before it replaces another version that Undo has left while a save was on its way', async () => {
  await open()
  const address = new URL('/api/3/projects/1/plan', page.url()).href
  const stored = async () => (await (await page.request.get(address)).json()) as Sent & { revision: number }
  await run('addProducts(["armchair"], false, "catalog")')
  await expect.poll(() => ask('backup')).toBe(true)
  const { revision, doc } = await stored()
  await page.request.put(address, { data: { revision, doc: { levels: [...doc.levels, newLevel('Attic', 1)] } } })
  await expect(ask('save')).rejects.toThrow('changed_elsewhere')
  await ask('openSavedPlan')
  await ask('addProducts', ['sofa'], false, 'catalog')
  await whileSaving('undo()', 'undo()')
  await expect(ask('save')).rejects.toThrow('changed_elsewhere')
  await ask('save', true)
  expect((await stored()).doc.levels.at(-1)?.name).toBe('Attic')
})

it('offers work on one room with the whole home once that room is gone, and joins work on the home with what was saved since', async () => {
  const own = await servePlanner(0)
  const address = `http://localhost:${(own.address() as AddressInfo).port}/`
  await page?.close()
  page = await browser.newPage({ viewport: { width: 390, height: 844 } })
  const openAt = async (start: string) => {
    await page.goto(`${address}?userId=7&${start}`)
    await heard(m => m.data === 'loadingCompleted')
    return (await messages()).find(m => m.event === 'ShouldOpenBackup')?.data
  }
  const [level] = flat.levels
  const [room] = level.rooms
  await openAt(`roomUUIDs=["${room.id}"]`)
  await run('addProducts(["armchair"], false, "catalog")')
  await expect.poll(() => ask('backup')).toBe(true)
  expect(await openAt('')).toBeUndefined()

  const plan = `${address}api/3/projects/1/plan`
  const doc = { levels: [removeRoom(level, room.id, () => 'Room')] }
  await page.request.put(plan, { data: { revision: 1, doc } })
  expect(await openAt('opensBackup=true')).toBeTruthy()
  // It stands beside the home, so nothing that was saved gives way to it.
  await ask('save')
  const [saved] = ((await (await page.request.get(plan)).json()) as Sent).doc.levels
  expect([saved.rooms.length, saved.items.length]).toEqual([level.rooms.length, level.items.length + 1])

  // Work on the whole home comes together with what was saved since: nobody has to choose between them.
  await run('addProducts(["sofa"], false, "catalog")')
  await expect.poll(() => ask('backup')).toBe(true)
  const { revision } = (await (await page.request.get(plan)).json()) as { revision: number }
  const [, ...items] = saved.items
  await page.request.put(plan, { data: { revision, doc: { levels: [{ ...saved, items }] } } })
  expect(await openAt('opensBackup=true')).toBeTruthy()
  await ask('save')
  const [joined] = ((await (await page.request.get(plan)).json()) as Sent).doc.levels
  expect(joined.items.map(({ id }) => id)).toEqual([...items.map(({ id }) => id), expect.any(String)])
  expect(joined.items.at(-1)?.product.dbId).toBe('sofa')
  own.close()
}, 150_000)

it('proposes the room that is open, also once it is joined with an older one, and undoes an accepted one alone', async () => {
  const older = shapedRoom({ name: 'Kitchen', type: 12, width: 3, length: 4 })
  const right = shapedRoom({ name: 'Bathroom', type: 3, width: 3, length: 4 })
  const xs = older.corners.map(({ x }) => x)
  const width = Math.max(...xs) - Math.min(...xs)
  const put = (level: Level, cut: RoomCut, x: number) => insertRoom(level, { cut, x, y: 0, angle: 0 }, () => 'Room')
  let home: Doc = { levels: [put(put(newLevel('Ground floor', 0), older, 0), right, width)] }
  const own = await servePlanner(0, home)
  const address = `http://localhost:${(own.address() as AddressInfo).port}/`
  await page?.close()
  page = await browser.newPage({ viewport: { width: 390, height: 844 } })
  const store = async (doc: Doc) => {
    const { revision } = (await (await page.request.get(`${address}api/3/projects/1/plan`)).json()) as {
      revision: number
    }
    await page.request.put(`${address}api/3/projects/1/plan`, { data: { revision, doc } })
    home = doc
  }
  type Proposed = { metaContent: { plan: RoomCut; begun: RoomCut; status: string } }
  let proposed: Proposed | undefined
  await page.route('**/api/3/intents/*', async route => {
    proposed ??= route.request().postDataJSON() as Proposed
    const { metaContent } = proposed
    await route.fulfill({
      json: { id: route.request().url().split('/').at(-1), projectID: 1, dateUpdate: '2026-01-01', metaContent },
    })
  })
  await page.goto(`${address}?userId=7&roomUUIDs=["${right.room.id}"]`)
  await heard(m => m.data === 'loadingCompleted')
  await expect.poll(isStill).toBe(true)
  const things = await inSight()
  const floor = things.find(({ name }) => name === 'Bathroom') as ThingInSight
  const before = things.filter(({ type, x, y }) => type === 'wall' && x < floor.x && Math.abs(y - floor.y) < 30)
  const shared = before.reduce((a, b) => (b.x > a.x ? b : a))
  await page.mouse.click(shared.x, shared.y)
  await expect.poll(async () => (await selected()).type).toBe('onSelectedWall')
  await run('removeSelection()')
  const details = { description: 'Open', thumbnail: null, viewpoint: null }
  const closed = home
  const [level] = home.levels
  const { id } = level
  // Meanwhile the owner has taken out another wall, to draw a new one.
  const [outer] = right.walls.filter(wall => !cutOut(level, older.room.id)?.walls.some(w => w.id === wall.id))
  await store({ levels: [edit(level, l => removeWalls(l, [outer.id]))] })
  const joined = (await ask('saveAs', 1, 'home', id, right.room.id, 3, 'Bathroom', details)) as { areaFloor: number }
  expect(joined.areaFloor).toBeGreaterThan(24)
  const { plan, begun, status } = (proposed as unknown as Proposed).metaContent
  expect([plan.room.id, begun, status]).toEqual([right.room.id, cutOut(level, right.room.id), 'updateRoom'])

  const openProposal = async () => {
    await page.goto(`${address}?userId=7&intentUUID=one&projectID=1`)
    await heard(m => m.data === 'loadingCompleted')
  }
  // A room that lacks a wall isn't gone: placed anew, it would stand in the plan twice.
  await openProposal()
  await expect(ask('acceptRoomIntent')).rejects.toThrow('unclosed_room')
  await store(closed)
  await openProposal()
  // While the owner accepts, another window of theirs saves a new level.
  let tries = 0
  await page.route('**/api/3/intents/*/review', async route => {
    if (!tries++) {
      await store({ levels: [...home.levels, newLevel('Attic', 1)] })
      return route.fulfill({ status: 409, json: { error: { id: 'changed_elsewhere' } } })
    }
    await store({ levels: home.levels.with(0, { ...home.levels[0], name: 'Merged' }) })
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
  await store({ levels: [...home.levels, newLevel('Roof', 2)] })
  await page.goto(`${address}?userId=7&opensBackup=true`)
  await heard(m => m.data === 'loadingCompleted')
  expect(await heard(m => m.event === 'ShouldOpenBackup')).toBeTruthy()
  expect(await floors()).toEqual(['Merged', 'Attic', 'Roof'])
  // Another device has added floors since the app has seen the home.
  await page.goto(`${address}?levelIdx=0&levelUUID="${home.levels[2].id}"`)
  await heard(m => m.data === 'loadingCompleted')
  expect(await ask('getLevelDefinition')).toMatchObject({ id: home.levels[2].id })
  own.close()
}, 150_000)

it('keeps what a guest drew for the user who signed in meanwhile, and offers it to nobody else', async () => {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } })
  await page?.close()
  page = await context.newPage()
  const address = `http://localhost:${(server.address() as AddressInfo).port}/?projectID=null&roomShape="Square"&roomSurface=20`
  const openAs = async (userId: number | null) => {
    await page.goto(`${address}&userId=${userId}&isAuthenticated=${userId !== null}`)
    await heard(m => m.data === 'loadingCompleted')
    return (await messages()).some(m => m.event === 'ShouldOpenBackup')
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
  await page.route('**/api/3/projects', route => route.fulfill({ json: { projectID: 1 } }))
  expect(await ask('createAndSaveProject', 'Home', 1, 1, 'token', '9')).toBe(1)
  await expect(ask('save')).rejects.toThrow('changed_elsewhere')
  await context.close()
}, 150_000)

it('puts a measured room into earlier work that the user takes back instead of a new home, once', async () => {
  await page?.close()
  page = await browser.newPage({ viewport: { width: 390, height: 844 } })
  const address = `http://localhost:${(server.address() as AddressInfo).port}/?projectID=null&userId=11&isAuthenticated=true`
  await page.goto(`${address}&roomShape="Square"&roomSurface=20`)
  await heard(m => m.data === 'loadingCompleted')
  expect(await ask('backup')).toBe(true)
  const kitchen = shapedRoom({ name: 'Kitchen', type: 12, surface: 12 })
  await page.route('**/scan.json', route => route.fulfill({ json: kitchen }))
  await page.goto(`${address}&opensBackup=true&roomIMProjURL="scan.json"`)
  await heard(
    m => m.event === 'UpdateLevelEditor' && (m.data as { manipHasBeenStarted?: boolean }).manipHasBeenStarted === true,
  )
  await ask('validateCurrentMerge')
  await expect
    .poll(async () => (await heard(m => m.event === 'UpdateLevelEditor')).data)
    .toEqual({ actualRoomCount: 2 })
  expect(await ask('backup')).toBe(true)
  await page.reload()
  await heard(m => m.data === 'loadingCompleted')
  expect(await ask('getLevelDefinition')).toMatchObject({ roomCount: 2 })
  await expect(ask('validateCurrentMerge')).rejects.toThrow('No room is being placed')
}, 150_000)

it('has a room to save that a stored home is opened with, on an empty floor too', async () => {
  const own = await servePlanner(0, { levels: [newLevel('Ground floor', 0)] })
  await page?.close()
  page = await browser.newPage({ viewport: { width: 390, height: 844 } })
  await page.goto(`http://localhost:${(own.address() as AddressInfo).port}/?roomShape="Square"&roomSurface=20`)
  await heard(m => m.event === 'RoomCreated')
  expect(await heard(m => m.eventName === 'undoRedoStateChanged')).toMatchObject({ filterUndoLength: 1 })
  own.close()
}, 150_000)

it('builds a home from nothing: a room, doors, a second room put beside it, walls drawn by hand', async () => {
  await open('?projectID=null&roomShape="Square"&roomSurface=20&roomType=15&roomName="Living room"')
  await heard(m => m.event === 'RoomCreated')
  expect(await ask('canSave')).toBe(true)

  await run('enableBayManip(true, "door", undefined, undefined, undefined, true)')
  await heard(m => m.event === 'ApplyBayEvent' && (m.data as { enable?: boolean }).enable === true)
  await page.mouse.click(195, 254)
  await heard(m => m.event === 'ApplyBayEvent' && (m.data as { placedCount?: number }).placedCount === 1)
  await run('enableBayManip(false)')
  await heard(m => m.event === 'ApplyBayEvent' && (m.data as { enable?: boolean }).enable === false)

  await ask('addNewRoom', {
    roomName: 'Kitchen',
    roomShape: 'L270',
    roomSurface: 12,
    roomType: 12,
    ceilingHeight: 2500,
  })
  await heard(
    m => m.event === 'UpdateLevelEditor' && (m.data as { manipHasBeenStarted?: boolean }).manipHasBeenStarted === true,
  )
  await ask('validateCurrentMerge')
  const rooms = async () => (await heard(m => m.event === 'UpdateLevelEditor')).data
  await expect.poll(rooms).toEqual({ actualRoomCount: 2 })

  await expect.poll(isStill).toBe(true)
  const floor = (await inSight()).find(({ type }) => type === 'floor')
  await page.mouse.click(floor?.x ?? 0, floor?.y ?? 0)
  await expect.poll(async () => (await selected()).type).toBe('onSelectedFace')
  const steps = () => heard(m => m.eventName === 'undoRedoStateChanged')
  const stepsBefore = await steps()
  await ask('startMoveSelectedCells')
  await ask('validateMoveRoom')
  // A room that stays where it was is no step.
  expect(await steps()).toEqual(stepsBefore)

  await run('enableAddWallsManip(true, "wall")')
  await heard(m => m.event === 'AddWallsEvent')
  await expect.poll(isStill).toBe(true)
  const lowest = Math.max(...(await inSight()).map(({ y }) => y))
  await page.mouse.move(20, 600)
  await page.mouse.down()
  await page.mouse.move(200, 602, { steps: 4 })
  await page.mouse.up()
  await expect
    .poll(async () => (await heard(m => m.event === 'AddWallsEvent')).data)
    .toMatchObject({ canUndo: true, mode: 'wall', isMetric: true })
  // A finger that ends a little off the wall meant the wall.
  await run('switchBorderManipMode()')
  await page.mouse.move(40, lowest - 6)
  await page.mouse.down()
  for (const [x, y] of [
    [42, lowest + 34],
    [180, lowest + 36],
    [182, lowest + 6],
  ])
    await page.mouse.move(x, y, { steps: 5 })
  await page.mouse.up()
  await expect.poll(rooms).toEqual({ actualRoomCount: 3 })
  // A tap on a door selects its wall.
  const door = (await inSight()).find(({ type }) => type === 'opening')
  await page.mouse.click(door?.x ?? 0, door?.y ?? 0)
  const drawing = async () => (await heard(m => m.event === 'AddWallsEvent')).data
  await expect.poll(drawing).toMatchObject({ bordersSelectedCount: 1 })
  const selections = async () => (await messages()).filter(m => m.event === 'selection').length
  const before = await selections()
  await run('enableAddWallsManip(false)')
  await expect.poll(drawing).toEqual({ enable: false })
  expect(await selections()).toBe(before + 1)
  expect(await ask('addFloor')).toMatchObject([
    { levelNumber: 0, isCurrent: false },
    { levelNumber: 1, isCurrent: true },
  ])
  await expect(ask('removeFloor', 1)).rejects.toThrow('current level')
  expect(await ask('removeFloor', 0)).toHaveLength(1)
}, 150_000)

it('creates the projects that somebody made before they had an account', async () => {
  const localProjects = [
    {
      name: 'Old flat',
      description: null,
      localRooms: [
        { content: 'not a layout', metaContent: { name: 'Kitchen', areaFloor: 12, typeID: '12' } },
        { content: null, metaContent: { typeID: 4 } },
      ],
    },
  ]
  await page.close()
  page = await browser.newPage()
  const push = async (answer: object) => {
    await page.route('**/api/3/projects', route => route.fulfill({ json: answer }))
    const posted = page.waitForRequest('**/api/3/projects', { timeout: 60_000 })
    await page.goto(
      `http://localhost:${(server.address() as AddressInfo).port}/?appName="PushProjectIntentApp"&localProjects=${encodeURIComponent(JSON.stringify(localProjects))}`,
    )
    return (await posted).postDataJSON() as object
  }
  expect(await push({ projectID: 1 })).toMatchObject({
    projectName: 'Old flat',
    plan: {
      levels: [
        {
          rooms: [
            { name: 'Kitchen', type: 12 },
            { name: 'Room', type: 4 },
          ],
        },
      ],
    },
  })
  await heard(m => m.event === 'PushIntentProgression' && (m.data as { success?: boolean }).success === true)

  // The app deletes its own copy of what was created.
  await push({})
  await heard(m => m.event === 'PushIntentProgression' && 'errorMessage' in (m.data as object))
}, 150_000)

it('records a walk, plays it, corrects it, and orders a film of it', async () => {
  await open('?language=fr-FR')
  await run('setStudioViewMode(2, true)')
  await ask('studioStartSession')
  await run('startRecord()')
  await page.evaluate(`new Promise(done => {
    const began = performance.now()
    const step = () => {
      const isOver = performance.now() - began > 1500
      onJoysticksDragMove(isOver ? null : { angle: 0, force: 1 }, isOver ? null : { angle: Math.PI / 2, force: 0.2 })
      if (isOver) done()
      else requestAnimationFrame(step)
    }
    step()
  })`)
  await run('stopRecord()')
  const duration = (await heard(m => m.event === 'OnNewRecord')).data as number
  expect(duration).toBeGreaterThan(1500)
  const recorded = async () => (await ask('saveRecord')) as { record: CameraRecord; levelUUID: string }
  const { record, levelUUID } = await recorded()
  expect(levelUUID).toBe(await ask('getCurrentLevelUUID'))
  expect(record.image).toMatch(/^data:image\/jpeg/)

  // The app kept the path, and gives it back.
  await ask('studioStopSession')
  await run('setStudioViewMode(2, true)')
  await run(`loadRecord(${JSON.stringify(record.timeline)}, "${record.uuid}")`)
  expect((await heard(m => m.event === 'OnNewRecord')).data).toBe(duration)
  await run(`updatePlayer(${duration}, true)`)
  await run('updatePlayer(0, true)')
  // The app's joysticks come back for the correction, and set the lens to theirs.
  await run('onChangeFOV(47)')
  await run('onJoysticksDragMove(null, { angle: Math.PI / 2, force: 1 })')
  await run('registerFrame(0)')
  const { record: corrected } = await recorded()
  expect(corrected.uuid).toBe(record.uuid)
  expect(corrected.timeline[0]).toMatchObject({ t: 0, fov: 70, isCorrected: true })
  expect(corrected.timeline[0].view.sight).not.toEqual(record.timeline[0].view.sight)

  expect(await ask('getAvailableBackplates')).toContainEqual(expect.objectContaining({ id: 'sea', name: 'Mer' }))
  const ordered = page.waitForRequest('**/orders')
  await page.route('**/orders', route => route.fulfill({ json: { id: 1 } }))
  await ask('generateMediaRequest', true, 'video720p', null, 'sea', 1, false)
  const order = (await ordered).postDataJSON() as MediaOrder
  expect(order).toMatchObject({ quality: 'video720p', aspectRatio: 1, backplate: 'sea', levelId: levelUUID })
  expect('path' in order && order.path.at(-1)?.t).toBe(duration)
  await page.route('**/orders', route => route.fulfill({ status: 404 }))
  await expect(ask('generateMediaRequest', true, 'sdRenders', null, 'sea', 0, false)).rejects.toThrow(
    'Project does not exist',
  )

  await ask('changeCameraMood', 'night')
  await ask('switchLights', false)
  await expect(ask('generateMediaRequest', true, 'sdRenders', null, 'sea', 0, false)).rejects.toThrow('NO_LIGHT')
}, 150_000)

it('furnishes a room like pictures, stores nothing of it before it is kept, and keeps it as one step', async () => {
  await open()
  const stored = async () =>
    (await (await page.request.get(new URL('/api/3/projects/1/plan', page.url()).href)).json()).doc.levels
  const told = async () =>
    (await messages()).filter(m => m.event === 'AutoFurnishMessage').map(m => m.data as { type: string })
  const launch = async (pictures: string[], room: string) => {
    const before = (await told()).length
    await run(`launchAutoFurnishFromHQIDs(${JSON.stringify(pictures)}, "bedroom", "${room}")`)
    await expect
      .poll(async () => (await told()).slice(before).at(-1)?.type, { timeout: 60_000 })
      .toMatch(/^(onEnd|onNo|error)/)
    return (await told()).slice(before)
  }
  const steps = () => heard(m => m.eventName === 'undoRedoStateChanged')
  const plan = await stored()

  // No room is known of the second picture.
  expect(await launch(['study', '404', 'bedroom'], 'bedroom')).toEqual([
    { type: 'onNewSolution', solutionsCount: 1, imageID: 'study', originalFurnituresCount: expect.any(Number) },
    { type: 'onNewSolution', solutionsCount: 2, imageID: 'bedroom', originalFurnituresCount: expect.any(Number) },
    { type: 'onEndTemplate' },
  ])
  await run('changeAutoFurnishSolution(1)')
  const { zones, walls } = (await ask('getOptionsForSolution', 1)) as {
    zones: object[]
    walls: { thumbnail: string }[]
  }
  expect(walls.map(({ thumbnail }) => thumbnail.includes('/materials/'))).toEqual([true, true])
  await ask('adjustZoneForSolution', 1, 0, false)
  expect(await ask('adjustMaterialForSolution', 1, true, false)).toEqual({ onWall: true, onFloor: false })
  expect(await ask('getOptionsForSolution', 1)).toMatchObject({
    activeZones: zones.map((_, i) => i > 0),
    onWall: true,
    onFloor: false,
  })
  expect(await ask('backup')).toBe(false)
  await ask('save')
  expect(await stored()).toEqual(plan)

  await run('stopAutoFurnish(true)')
  await expect.poll(steps).toMatchObject({ undoStackLength: 1, filterUndoLength: 1 })
  await ask('save')
  expect(await stored()).not.toEqual(plan)
  await run('undo()')
  await ask('save')
  expect(await stored()).toEqual(plan)

  // When nothing fits, the network fails, or the user changes their mind, the plan is as it was.
  expect(await launch(['living'], 'hall')).toEqual([{ type: 'onNoSolution' }])
  await page.route('**/api/3/media/**', route => route.abort(), { times: 1 })
  expect(await launch(['study'], 'bedroom')).toEqual([{ type: 'error', errMessage: 'NetworkError' }])
  await launch(['study'], 'bedroom')
  await run('stopAutoFurnish(false)')
  await expect(ask('getOptionsForSolution', 0)).rejects.toThrow('no proposal')
  expect(await ask('save')).toMatchObject({ projectID: 1 })
  expect(await stored()).toEqual(plan)
}, 150_000)
