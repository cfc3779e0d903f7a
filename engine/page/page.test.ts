/*
 * Takes the page through whole sessions, from the start parameters in its address to what it
 * reports or sends to the server. Commands go in through `ask` and `run`, fingers and mouse act at
 * points on the screen, and `heard` and `steps` tell what came of it. Within a test each part
 * builds on the plan that the part before has left, so their order matters. Requests that a test
 * inspects are awaited from before the page is opened.
 */
import { expect, it } from 'vitest'

import {
  address,
  ask,
  click,
  drag,
  find,
  hand,
  heard,
  inSight,
  messages,
  open,
  page,
  pushAndZoom,
  run,
  selected,
  serve,
  steps,
} from './testing'
import { flat } from '../fixtures/flat'
import { newLevel } from '../plan/level'

it('starts step by step and answers every command', async () => {
  await open()
  const lifecycle = (await messages()).filter(m => m.event === 'lifecycle').map(m => m.data)
  // Compared as a whole list, so a stage that is missing, repeated or out of order fails.
  expect(lifecycle).toEqual(['init', 'ready', 'loadingCompleted'])
  expect(await ask('getFloors')).toEqual([{ index: 0, name: 'Ground floor', levelNumber: 0, isCurrent: true }])
  await expect(ask('noSuchCommand')).rejects.toThrow('Unknown command')
  // Makes the next save fail inside the page, to see that the reason reaches whoever asked.
  await run('plannerFaults.save = { refuse: "unclosed_room" }')
  await expect(ask('save')).rejects.toThrow('unclosed_room')
  expect(JSON.stringify(await page.evaluate('plannerLog'))).not.toContain('"token":"dev"')
})

it('builds a home from nothing: a room, doors, a second room put beside it, walls drawn by hand', async () => {
  await open('?projectID=null&roomShape="Square"&roomSurface=20&roomType=15&roomName="Living room"')
  await heard(m => m.event === 'RoomCreated')
  expect(await ask('canSave')).toBe(true)

  await run('enableBayManip(true, "door", undefined, undefined, undefined, true)')
  // The tool has to be on before the tap below, which would otherwise not set a door.
  await heard(m => m.event === 'ApplyBayEvent' && (m.data as { enable?: boolean }).enable === true)
  // A fixed point that meets a wall of this 20 m² square as it is first shown. Another shape or
  // surface would move the wall away from it.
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
  // The new room hangs loose until this message; only then is there a merge to validate.
  await heard(
    m => m.event === 'UpdateLevelEditor' && (m.data as { manipHasBeenStarted?: boolean }).manipHasBeenStarted === true,
  )
  await ask('validateCurrentMerge')
  const rooms = async () => (await heard(m => m.event === 'UpdateLevelEditor')).data
  await expect.poll(rooms).toEqual({ actualRoomCount: 2 })

  const stepsBefore = await steps()
  // Selects the room whose floor is found first, starts to move it, turns it by its handle if
  // asked, and finishes with the given command, which may keep, cancel or remove.
  const moveRoom = async (isTurned: boolean, end: string) => {
    await click(await find(({ type }) => type === 'floor'))
    await expect.poll(async () => (await selected()).type).toBe('onSelectedFace')
    await ask('startMoveSelectedCells')
    if (isTurned) await click(await find(({ type }) => type === 'handle'))
    await ask(end)
  }
  // A room that stays where it was is no step.
  await moveRoom(false, 'validateMoveRoom')
  await moveRoom(true, 'cancelMoveRoom')
  await ask('addNewRoom', { roomType: 'bedroom' })
  await ask('cancelCurrentMerge')
  // Covers three things at once: a move without a change, a cancelled turn and a cancelled new
  // room.
  expect(await steps()).toEqual(stepsBefore)
  await moveRoom(true, 'validateMoveRoom')
  // The same turn does count once it is validated, so the equality above isn't owed to a handle
  // that does nothing.
  expect(await steps()).not.toEqual(stepsBefore)
  await moveRoom(false, 'removeSelectedRoom')
  await expect.poll(rooms).toEqual({ actualRoomCount: 1 })
  // The two undos bring back the removed room and take back its turn, so two rooms stand again.
  // Reframing comes last, as the drags below go by fixed points on the screen.
  await run('undo(), undo(), plannerReframe()')

  const drawing = async () => (await heard(m => m.event === 'AddWallsEvent')).data
  const drawWall = async () => {
    await run('enableAddWallsManip(true, "wall")')
    await expect.poll(drawing).toMatchObject({ canUndo: false })
    await drag({ x: 20, y: 600 }, { x: 200, y: 602 })
    await expect.poll(drawing).toMatchObject({ canUndo: true, mode: 'wall', isMetric: true })
  }
  const stepsBeforeWalls = await steps()
  await drawWall()
  await run('cancelAddWallsManip()')
  await expect.poll(drawing).toEqual({ enable: false })
  // A cancelled drawing leaves no step. The wall is then drawn once more, since the next part
  // needs it.
  expect(await steps()).toEqual(stepsBeforeWalls)
  await drawWall()
  // Screen y grows downwards, so the greatest value is the lowest thing in sight.
  const lowest = Math.max(...(await inSight()).map(({ y }) => y))
  // A finger that ends a little off the wall meant the wall.
  await run('switchBorderManipMode()')
  // With the lowest thing at 600 the line starts at 594, goes down to 634, across to 636 and back
  // up to 606. Both ends are 6 pixels off and have to catch the wall, or the loop wouldn't close
  // into a third room.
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
  await click(await find(({ type }) => type === 'opening'))
  await expect.poll(drawing).toMatchObject({ bordersSelectedCount: 1 })
  const selections = async () => (await messages()).filter(m => m.event === 'selection').length
  const before = await selections()
  await run('enableAddWallsManip(false)')
  await expect.poll(drawing).toEqual({ enable: false })
  // Leaving the tool with a wall selected sends exactly one selection message.
  expect(await selections()).toBe(before + 1)
  // The loose end of a wall goes where it is dragged.
  const end = await find(({ type }) => type === 'corner')
  await click(end)
  await drag(end, { x: end.x, y: end.y + 60 })
  // Waits for a corner within 15 pixels of the target: for one dragged from (100, 500), that is
  // around (100, 560).
  await find(({ type, x, y }) => type === 'corner' && Math.hypot(x - end.x, y - end.y - 60) < 15)
  // A new floor is as high as the one below it.
  const levelHeight = { currentValue: '270' }
  // Set before the floor is added, so that the new floor can only have this height from the one
  // below.
  await ask('changeLevelParameters', { levelHeight })
  expect(await ask('addFloor')).toMatchObject([
    { levelNumber: 0, isCurrent: false },
    { levelNumber: 1, isCurrent: true },
  ])
  expect(await ask('getLevelDefinition')).toMatchObject({ levelHeight })
  // The new floor at index 1 is now the current one and can't be removed; the one at index 0 can,
  // which leaves one.
  await expect(ask('removeFloor', 1)).rejects.toThrow('current level')
  expect(await ask('removeFloor', 0)).toHaveLength(1)
})

it('has a room to save that a stored home is opened with, on an empty floor too', async () => {
  await serve({ levels: [newLevel('Ground floor', 0)] })
  await open('?roomShape="Square"&roomSurface=20')
  await heard(m => m.event === 'RoomCreated')
  // The room asked for in the address counts as a step on top of the stored home.
  expect(await steps()).toMatchObject({ filterUndoLength: 1 })
})

it('shows a floor that nobody covered as it is in space, and asks where a door goes for which no wall has room', async () => {
  await open('?projectID=0&roomShape=Square&roomSurface=1.5&roomType=4')
  // Counts the different colours in a patch of 30 by 30 pixels, left of and below the middle. Each
  // pixel's four bytes are read as one number, so the set holds one entry for each colour: a plain
  // fill gives 1, and a missing canvas gives 0 and fails.
  const colours = await page.evaluate(() => {
    const canvas = document.querySelector('canvas')
    const { width = 0, height = 0 } = canvas ?? {}
    const floor = canvas?.getContext('2d')?.getImageData(width / 2 - 60, height / 2 + 40, 30, 30)
    return new Set(new Uint32Array(floor?.data.buffer ?? new ArrayBuffer())).size
  })
  expect(colours).toBeGreaterThan(10)

  // A square of 1.5 m² has sides of about 1.2 m. Each door is one step, and after four of them no
  // wall has room for a fifth.
  for (const wall of [1, 2, 3, 4]) {
    await run('addProducts(["door"], false, "catalog")')
    await expect.poll(steps).toMatchObject({ undoStackLength: wall })
  }
  const asked = async () => (await heard(m => m.event === 'ApplyBayEvent')).data
  await run('duplicateSelection()')
  // Nothing was placed and the tool is on: the page waits to be shown a wall.
  await expect.poll(asked).toMatchObject({ enable: true, placedCount: 0 })
  await run('cancelBayManip(false)')
  await expect.poll(asked).toEqual({ enable: false })
  await run('addProduct(["door"])')
  await expect.poll(asked).toMatchObject({ enable: true, placedCount: 0 })
})

it('moves the top of a plan out from under the panel for walls, and reads in it what people with feet write', async () => {
  const picture = 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" width="80" height="60"/>'
  await open(`?projectID=null&imperialUnit=true&floorPlanPath=${encodeURIComponent(picture)}`)
  // Reads the plan's opacity, which is -1 once there is no floor plan any more.
  const opacity = async () => ((await ask('getFloorPlanData')) as { opacity: number }).opacity
  expect(await opacity()).toBe(0.5)
  const end = await find(({ type }) => type === 'handle')
  // A glass above the finger shows what that hides.
  const touch = await hand()
  await touch('touchStart', end)
  await touch('touchMove', { x: end.x, y: end.y + 20 })
  const glass = page.locator('.lens')
  await glass.waitFor()
  // If the glass has no box, the infinite height makes the comparison fail.
  const { y, height } = (await glass.boundingBox()) ?? { y: 0, height: Infinity }
  expect(y + height, 'the lower edge of the magnifying glass').toBeLessThan(end.y)
  // Runs in the page and returns the alpha of one pixel in the glass: 255 is opaque, 0 would mean
  // that nothing was drawn there.
  const middle = (canvas: HTMLCanvasElement) => canvas.getContext('2d')?.getImageData(80, 80, 1, 1).data[3]
  expect(await glass.evaluate(middle), 'how much of the plan the glass shows').toBe(255)
  const told = await heard(({ event }) => event === 'ScaleManip')
  // Feet come first, then inches, as in 12' 6.
  expect(told.data, 'the length in the app’s field').toMatchObject({ value: expect.stringMatching(/^\d+' \d+/) })
  // There is no room above a finger this near the top left corner, so the glass goes below it, to
  // 110, and stops at the left edge.
  await touch('touchMove', { x: 5, y: 60 })
  const cornerOfGlass = async () => {
    const box = await glass.boundingBox()
    return [box?.x, box?.y]
  }
  await expect.poll(cornerOfGlass, { message: 'where the glass is for a finger in the corner' }).toEqual([0, 110])
  await touch('touchMove', end)
  await touch('touchEnd')
  await glass.waitFor({ state: 'hidden' })
  const scale = await ask('getFloorPlanScale')
  await pushAndZoom(end)
  // A push and zoom that begins on the handle must not drag it, or the scale would change.
  expect(await ask('getFloorPlanScale')).toEqual(scale)
  await run('cancelFloorPlanInsertion()')
  expect(await opacity()).toBe(-1)
  await ask('addNewRoom', { roomType: 'bedroom', width: 5, length: 7 })
  // The least y among the walls, which is the upper edge of the plan. With no wall in sight it is
  // Infinity, so the first poll below goes on waiting.
  const top = async () => Math.min(...(await inSight()).flatMap(({ type, y }) => (type === 'wall' ? [y] : [])))
  await expect.poll(top).toBeLessThan(200)
  await run('enableAddWallsManip(true, "wall")')
  await expect.poll(top).toBeGreaterThan(220)
  // The inches have to come back as they were typed, since the page was opened with imperial
  // units.
  await run(`changeWallThinkness('8"')`)
  const wallThickness = async () =>
    ((await heard(m => m.event === 'AddWallsEvent')).data as { wallThickness: string }).wallThickness
  await expect.poll(wallThickness).toBe('8"')
})

it('creates the projects that somebody made before they had an account', async () => {
  // Mixes what old projects may hold: a layout that can't be read, none at all, a type as text or
  // as a number, and a room without a name. The rooms of level a aren't next to each other in the
  // list.
  const localProjects = [
    {
      name: 'Old flat',
      description: 'Ours',
      localRooms: [
        { content: 'not a layout', metaContent: { name: 'Kitchen', areaFloor: 12, typeID: '12', levelUUID: 'a' } },
        { content: null, metaContent: { name: 'Attic', typeID: 4, levelUUID: 'b' } },
        { content: null, metaContent: { typeID: 4, levelUUID: 'a' } },
      ],
    },
  ]
  // Opens the page with the projects in its address, answers its request with the given object and
  // returns what it posted. On the second call the newer route takes precedence over the first.
  const push = async (answer: object) => {
    await page.route('**/api/3/projects', route => route.fulfill({ json: answer }))
    const posted = page.waitForRequest('**/api/3/projects')
    const projects = encodeURIComponent(JSON.stringify(localProjects))
    await page.goto(`${address}?appName="PushProjectIntentApp"&localProjects=${projects}`)
    return (await posted).postDataJSON() as object
  }
  // Levels are numbered in the order in which they first occur, so a is 0 and b is 1. The nameless
  // room becomes "Room" and the type '12' becomes a number. Two rooms of four walls that share one
  // make 7.
  expect(await push({ projectID: 1 })).toMatchObject({
    projectName: 'Old flat',
    description: 'Ours',
    plan: {
      levels: [
        {
          name: 'Level 0',
          levelNumber: 0,
          // The rooms stand side by side, with a wall between them.
          walls: expect.objectContaining({ length: 7 }),
          rooms: [
            { name: 'Kitchen', type: 12 },
            { name: 'Room', type: 4 },
          ],
        },
        { name: 'Level 1', levelNumber: 1, rooms: [{ name: 'Attic', type: 4 }] },
      ],
    },
  })
  await heard(m => m.event === 'PushIntentProgression' && (m.data as { success?: boolean }).success === true)

  // The app deletes its own copy of what was created.
  await push({})
  await heard(m => m.event === 'PushIntentProgression' && 'errorMessage' in (m.data as object))
})

it('draws the cover of the storey that was asked for', async () => {
  const [ground] = flat.levels
  // Only the upper storey holds a product called bed, so a request for it shows which storey is
  // being drawn.
  const piece = { ...ground.items[0], id: 'bed', product: { dbId: 'bed', type: 'productFurniture' as const } }
  // Nobody has drawn walls around it yet.
  await serve({ levels: [ground, { ...newLevel('Loft', 1), items: [piece] }] })
  // Set up before the page opens, as the request may go out while it loads.
  const drawn = page.waitForRequest(request => request.url().includes('/3/products/'))
  let kept = ''
  await page.route('**/media', route => {
    kept = route.request().postData() ?? ''
    return route.fulfill({ json: { id: 1 } })
  })
  await page.goto(`${address}?appName="GenerateThumbnailApp"&projectId=1&levelIndex=1&width=90.4&height=50`)
  const products = new URL((await drawn).url()).searchParams.getAll('ids[]')
  expect(products, 'what stands on the cover').toContain('bed')
  // The upload is sure to have been caught only once success is reported, so `kept` is read after
  // this.
  await heard(m => m.event === 'GenerateThumbnailProgression' && (m.data as { success?: boolean }).success === true)
  expect(kept, 'the storey of which it is kept').toContain('"levelIndex":1')
})
