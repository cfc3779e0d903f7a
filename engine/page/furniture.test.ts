/*
 * Each test drives the planner in a browser page as a host app and a user would: commands go in by
 * `run` and `ask`, and the mouse, touch and keys act on points that `find` and `inSight` look up.
 * Results are read from the selection, the messages, the undo counters and the stored document.
 * That document is as old as the last `ask('save')`, so the tests save before they read it. Most
 * tests keep state from step to step, so their order matters. Typed lengths are centimetres or
 * feet and inches; the plan holds millimetres, so '60' is stored as 600.
 */
import { expect, it } from 'vitest'

import {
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
  run,
  selected,
  steps,
  stored,
} from './testing'
import type { ThingInSight } from '../dev/thingsInSight'
import { flat } from '../fixtures/flat'
import { rotate } from '../plan/geometry'
import { roomAt } from '../plan/rooms'
import type { Item } from '../plan/types'

it('keeps a product that arrives while another one is dragged, or a room is put into its place', async () => {
  await open()
  // Products arrive some time after the command, so the undo count is polled until it fits instead
  // of being read once.
  const reached = (undoStackLength: number) => expect.poll(steps).toMatchObject({ undoStackLength })
  await run('addProducts(["armchair"], false, "catalog")')
  await expect.poll(async () => (await selected()).type).toBe('onSelectedFurniture')
  const { pointRatio } = (await selected()).selection.selectionToolbarData as { pointRatio: { x: number; y: number } }
  // The ratios are shares of a page of 390 by 844 pixels. A ratio of 0.5 and 0.5 gives x = 195 and
  // y = 422 + 24 = 446.
  const [x, y] = [pointRatio.x * 390, pointRatio.y * 844 + 24]
  await page.mouse.move(x, y)
  await page.mouse.down()
  await page.mouse.move(x + 20, y + 20, { steps: 4 })
  // The mouse button is still down here. The sofa has to count as step 2 before the drag ends, and
  // the drag itself becomes step 3 when the button is let go.
  await run('addProducts(["sofa"], false, "catalog")')
  await reached(2)
  await page.mouse.move(x + 40, y + 36, { steps: 4 })
  await page.mouse.up()
  await reached(3)
  // The desk comes between adding the room and merging it. The counts expected are 4 with the desk
  // and 5 after the merge.
  await ask('addNewRoom', { roomName: 'Kitchen', roomShape: 'Square', roomSurface: 12, roomType: 12 })
  await run('addProducts(["desk"], false, "catalog")')
  await reached(4)
  await ask('validateCurrentMerge')
  await reached(5)
  await ask('save')
  const { doc } = await stored()
  // New items stand at the end of the list in the order they came, so a drag or merge that wrote
  // back an older list would lose the sofa or the desk here.
  expect(doc.levels[0].items.slice(-3).map(({ product }) => product.dbId)).toEqual(['armchair', 'sofa', 'desk'])
})

it('adds a door to the wall that was selected, though another one is while the door comes', async () => {
  await open('?projectID=0&roomShape=Square&roomSurface=20&roomType=15')
  // The executor of a promise runs at once, so `bring` is already the real `resolve` when the
  // route is set up. Until it is called, requests for products wait, which leaves time to select
  // the other wall.
  let bring = () => {}
  const mayCome = new Promise<void>(resolve => (bring = resolve))
  await page.route('**/3/products/**', async route => {
    await mayCome
    await route.continue()
  })
  const [wall, other] = (await inSight()).filter(({ type }) => type === 'wall')
  await click(wall)
  await expect.poll(async () => (await selected()).type).toBe('onSelectedWall')
  // This has to come before the click on the other wall: the door belongs to the wall selected at
  // this moment, not to the one selected when it arrives.
  await run('addProduct(["door"])')
  await click(other)
  bring()
  await expect.poll(async () => (await selected()).type).toBe('onSelectedBay')
  const door = await find(({ type }) => type === 'opening')
  // Distance on the screen from the door. The wall it went into is recognised by being the nearer
  // of the two.
  const away = ({ x, y }: ThingInSight) => Math.hypot(x - door.x, y - door.y)
  expect(away(wall)).toBeLessThan(away(other))
})

it('furniture steps aside from a wall that was moved by typing a length', async () => {
  await open('?projectID=0&roomShape=Square&roomSurface=20&roomType=15')
  await run('addProducts(["armchair"], false, "catalog")')
  await expect.poll(async () => (await selected()).type).toBe('onSelectedFurniture')
  await click(await find(({ type }) => type === 'wall'))
  await expect.poll(async () => (await selected()).type).toBe('onSelectedWall')
  const { selection } = await selected()
  // The other fields of the length stay as the panel told them, and the whole selection is sent
  // back with this one value changed to 2 m.
  const wallLength = { ...(selection.wallLength as object), currentValue: '200' }
  await run(`changeWallParameters(${JSON.stringify({ ...selection, wallLength })})`)
  await heard(m => m.eventName === 'createNotification')
})

it('gives several walls only what was typed, and takes along what hangs on one that gets thicker', async () => {
  await open()
  // The selection is read anew at each call, so the same helper changes one wall at first and
  // three walls later.
  const change = async (values: object) => ask('changeWallParameters', { ...(await selected()).selection, ...values })
  // From left to right, and the lower one first where two share the same x, so that the picks by
  // index don't depend on the order in which the walls are listed.
  const walls = (await inSight()).filter(({ name }) => name === 'wall').sort((a, b) => a.x - b.x || b.y - a.y)
  await click(walls[0])
  await expect.poll(async () => (await selected()).type).toBe('onSelectedWall')
  // This wall alone becomes 1000 high. The later change of thickness for three walls must not
  // spread that height to the others.
  await change({ height: { currentValue: '100' }, isHeightToCeiling: { currentValue: false } })
  // A finger that stays adds a wall, and so does the Shift key.
  const touch = await hand()
  await touch('touchStart', walls[walls.length - 1])
  await page.waitForTimeout(500)
  await touch('touchEnd')
  await expect.poll(async () => (await selected()).type).toBe('onSelectedWalls')
  await page.keyboard.down('Shift')
  await click(walls[1])
  await page.keyboard.up('Shift')
  await change({ thickness: { currentValue: '40' } })
  await heard(m => m.eventName === 'createNotification')
  const thick = async () => {
    await ask('save')
    return (await stored()).doc.levels[0].walls.filter(({ thickness }) => thickness === 400)
  }
  // The three selected walls are now 400 thick, and each kept its own height. The default sort
  // compares as text, which puts 1000 before 'ceiling'.
  expect((await thick()).map(({ height }) => height).sort()).toEqual([1000, 'ceiling', 'ceiling'])
  await run('removeSelection()')
  expect(await thick()).toEqual([])
  await run('undo()')

  // Who takes back that extra move keeps the walls that were drawn or changed with a tool.
  await run('enableAddWallsManip(true, "wall")')
  // The removal was undone above, so there are walls to pick again. The first and the third are
  // taken.
  const [wall, , other] = (await inSight()).filter(({ name }) => name === 'wall')
  await click(wall)
  await click(other)
  await run('changeWallThinkness("50")')
  await run('enableAddWallsManip(false)')
  // Called after the tool is put away. It may take back moves of furniture, but both walls must
  // still be 500 thick afterwards.
  await ask('undoFurnituresAutomaticMove')
  await ask('save')
  expect((await stored()).doc.levels[0].walls.filter(({ thickness }) => thickness === 500)).toHaveLength(2)
})

it('keeps a thing as it is when its panel closes untouched, and in its place and its room when its size changes', async () => {
  await open('?imperialUnit=true')
  const home = async () => {
    await ask('save')
    // What was added last is last in its list, so the mirror and the window are found there. The
    // rest of the level is spread beside them, which gives its `height`.
    const [{ items, openings, ...level }] = (await stored()).doc.levels
    return { ...level, items, mirror: items[items.length - 1], window: openings[openings.length - 1] }
  }
  const commands = { mirror: 'changeFurnitureParameterValues', window: 'changeBayParameters' }
  for (const [product, command] of Object.entries(commands)) {
    await ask('addProducts', [product])
    const { selection } = await selected()
    const before = await steps()
    // The selection goes back just as it was told. Values told to the panel can be rounded, so
    // writing them back would change the sizes slightly and add an undo step.
    await ask(command, selection)
    expect(await steps(), product).toEqual(before)
    // In the round of the mirror this is an opening that was there already, which must not move
    // either. In the round of the window it is the new one, which has to keep its place along the
    // wall while its width changes.
    const { at } = (await home()).window
    const sizes: Record<string, string> = { height: "7'", width: "3'" }
    const parameters = (selection.parameters as { id: string }[]).map(p =>
      p.id in sizes ? { ...p, currentValue: sizes[p.id] } : p,
    )
    await ask(command, { ...(selection as object), parameters })
    expect((await home()).window.at).toBe(at)
  }
  // What is selected is told anew in another unit, and once it may be changed again.
  const widthTold = async () => (await selected()).selection.parameters[0]['currentValue'] as unknown
  await run('changeUnitSystem(true)')
  // 3' is 914.4 mm, or 91.44 cm, which is told with one decimal.
  expect(await widthTold()).toBe(91.4)
  await run('changeUnitSystem(false), changeAppSettings({ editionMode: false })')
  expect(await widthTold()).toBe("3'")
  // The messages are emptied first, so that the width read next can't come from an older one.
  await run('messages.length = 0, changeAppSettings({ editionMode: true })')
  expect(await widthTold()).toBe("3'")
  // Both things are 7' high, or 2133.6 mm, and have to end at the ceiling each time. At 8' 6"
  // (2590.8) their lower edge is at 457.2, and at 8' (2438.4) it is at 304.8.
  for (const levelHeight of ['8\' 6"', "8'"]) {
    await ask('changeLevelParameters', { levelHeight: { currentValue: levelHeight } })
    const { height, mirror, window } = await home()
    expect([mirror.pos.z + mirror.size.z, window.altitude + window.height]).toEqual([height, height])
  }
  const { altitude } = (await home()).window
  await ask('replaceItem', 'fixedWindow')
  const { window: other } = await home()
  expect(other).toMatchObject({ altitude, product: { dbId: 'fixedWindow' } })
  // The window's top is far above 3', so it has to come down with the wall, to end at 914.4. The
  // thickness is sent without a value, as nothing was typed for it.
  const low = { height: { currentValue: "3'" }, isHeightToCeiling: { currentValue: false } }
  await ask('changeWallParameters', { uuid: other.wall, thickness: {}, ...low })
  const { window: lowest } = await home()
  expect(lowest.altitude + lowest.height).toBeCloseTo(3 * 304.8)

  // The wardrobe is turned, so its width runs along y. At 8' (2438.4) half of it is 1219.2, which
  // puts its middle at y = 1369.2 when its side stays at 150.
  const wide = { uuid: 'wardrobe-1', parameters: [{ id: 'width', currentValue: "8'" }] }
  await ask('changeFurnitureParameterValues', wide)
  const wardrobe = (await home()).items.find(({ id }) => id === wide.uuid)
  // Its side stands at the inner face of the outer wall.
  expect(wardrobe && wardrobe.pos.y - wardrobe.size.x / 2).toBeCloseTo(150)

  await ask('enableBayManip', true, 'window', "2'", "3'", "4'")
  await click(await find(({ name }) => name === 'wall'))
  await ask('enableBayManip', false)
  // 2', 3' and 4' are 609.6, 914.4 and 1219.2 mm, hence the rounding.
  const { width, height, altitude: above } = (await home()).window
  expect([width, height, above].map(Math.round)).toEqual([610, 914, 1219])
})

it('lamps still hang from the ceiling when they get shorter, when it gets higher, and in place of others', async () => {
  await open()
  // The size tells the lamps meant here from other pendant lamps. The expected lists below rely on
  // there being two.
  const lamps = flat.levels[0].items.filter(({ id, size }) => /pendantLamp/.test(id) && size.z === 900)
  const parameters = [{ id: 'height', currentValue: '60' }]
  await ask('changeFurnitureParameterValues', { uuid: lamps[0].id, parameters })
  // Only the first lamp was changed above. The second gets its 600 from this command.
  await ask('applyFurnitureParametersToSimilar')
  await ask('save')
  const isOne = ({ id }: Item) => lamps.some(lamp => lamp.id === id)
  const now = (await stored()).doc.levels[0].items.filter(isOne)
  // The top is at 2000 + 600 = 2600. A lamp that gets 300 shorter has to rise by that much at its
  // lower end, as one that kept its lower end would come off the ceiling.
  expect(now.map(({ pos, size }) => [pos.z, size.z])).toEqual([
    [2000, 600],
    [2000, 600],
  ])

  await ask('changeLevelParameters', { levelHeight: { currentValue: '300' } })
  await ask('addProducts', ['ceilingLamp'])
  await ask('replaceItem', 'pendantLamp')
  await ask('save')
  const [{ items }] = (await stored()).doc.levels
  // The two old lamps and the one put in place of the ceiling lamp, which is last in the list.
  // They differ in how they came to hang there, so their tops are compared and not their heights.
  const tops = [...items.filter(isOne), ...items.slice(-1)].map(({ pos, size }) => pos.z + size.z)
  expect(tops).toEqual([3000, 3000, 3000])
})

it('gives new sizes and materials to similar pieces, but to none outside the room that is open by itself', async () => {
  const poufs = async () => {
    await ask('save')
    return (await stored()).doc.levels[0].items.flatMap(({ product, size, values }) =>
      product.dbId === 'pouf' ? [[size.x, values.fabric]] : [],
    )
  }
  await open('?roomUUIDs=["study"]')
  await ask('addProducts', ['pouf'])
  const [standard] = await poufs()
  // The page is opened anew with another room, but the pouf in the study was saved by `poufs` and
  // is still in the plan.
  await open('?roomUUIDs=["bedroom"]')
  await ask('addProducts', ['pouf', 'pouf'])
  const { uuid } = (await selected()).selection
  const fabric = { dbId: 'linen #b0653f', type: 'productMaterial' }
  const parameters = [
    { id: 'width', currentValue: '70' },
    { id: 'fabric', currentValue: fabric },
  ]
  await ask('changeFurnitureParameterValues', { uuid, parameters })
  await ask('applyFurnitureParametersToSimilar')
  // The pouf of the study comes first and is untouched. Both in the bedroom changed, though the
  // values were given to one of them.
  expect(await poufs()).toEqual([standard, [700, fabric], [700, fabric]])
  expect(await ask('selectProducts', (await selected()).selection.tags['type'])).toMatchObject({ roster: [{}, {}] })

  // Nor does a copy for which the room has no place go elsewhere.
  await ask('addProducts', Array(40).fill('pouf'))
  await ask('duplicateSelection')
  await ask('save')
  const [level] = (await stored()).doc.levels
  // The last two items are the copies. With so many poufs in the room there is hardly a free
  // place, and still they must lie in the bedroom.
  const rooms = level.items.slice(-2).map(({ pos }) => roomAt(level, [pos.x, pos.y])?.id)
  expect(rooms).toEqual(['bedroom', 'bedroom'])
  // When its walls are full of doors, the user is asked where the next one goes.
  await ask('addProducts', Array(20).fill('door'))
  await heard(m => m.event === 'ApplyBayEvent')
})

it('takes along what stands on a piece, however that is moved, in one step', async () => {
  await open()
  const items = async () => {
    await ask('save')
    return (await stored()).doc.levels[0].items
  }
  // Looks for a type or a name, as the handle and the floor are found by other words than the
  // pieces are.
  const at = (what: string) => find(({ type, name }) => [type, name].includes(what))
  const push = async (what: string, right: number, down: number) => {
    // The place is looked up anew each time, since the moves and the change of view shift things
    // on the screen.
    const from = await at(what)
    await drag(from, { x: from.x + right, y: from.y + down })
  }
  await click(await at('Sideboard'))
  await expect.poll(async () => (await selected()).type).toBe('onSelectedFurniture')
  const { uuid } = (await selected()).selection
  const before = await items()
  const television = before.find(({ id }) => id.startsWith('television'))
  /** Where the television stands on the sideboard. */
  const placeOf = (things: typeof before) => {
    const [on, under] = [television?.id, uuid].map(id => things.find(thing => thing.id === id))
    if (!on || !under) return undefined
    // Turning the offset back by the piece's own angle makes it independent of how the piece
    // stands: an offset of (100, 0) stays (100, 0) when both turn together.
    const [x, y] = rotate([on.pos.x - under.pos.x, on.pos.y - under.pos.y], -under.angle)
    // The height counts from the top of the piece, so a lower or higher one gives the same number.
    // The cosine treats a full turn as no turn, and joining to text makes -0 and 0 equal, which
    // `toEqual` would tell apart.
    return [x, y, on.pos.z - under.pos.z - under.size.z, Math.cos(on.angle - under.angle)].map(Math.round).join()
  }

  // Each way is a function, so that it starts from the plan the undo before it restored. The turn
  // in space is last because it leaves the view switched.
  const ways: Record<string, () => Promise<unknown>> = {
    dragged: () => push('Sideboard', 10, 60),
    'turned by its handle': () => push('handle', 40, 20),
    'turned by a tap on its handle': async () => click(await at('handle')),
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
    // First the piece must really have changed; otherwise the check of the television below would
    // also pass for a move that did nothing.
    expect(
      after.find(({ id }) => id === uuid),
      way,
    ).not.toEqual(before.find(({ id }) => id === uuid))
    expect(placeOf(after), way).toEqual(placeOf(before))
    // A single undo has to bring back the piece and the television together, so both belong to one
    // step.
    await run('undo()')
    expect(await items(), way).toEqual(before)
  }

  // The television itself stands on the floor once it is dragged off, and its copy beside it.
  await run('switchView(0)')
  // As long as the sideboard is selected, a finger on it means the sideboard.
  await click(await at('floor'))
  await click(await at('Television'))
  await push('Television', 0, 100)
  const heightOf = async (id = '') => (await items()).find(thing => thing.id === id)?.pos.z
  expect(await heightOf(television?.id)).toBe(0)
  // Puts the television back on the sideboard, so that the copy is made of one that stands high
  // and still has to land on the floor.
  await run('undo()')
  await run('duplicateSelection()')
  await expect.poll(async () => (await items()).length).toBe(before.length + 1)
  expect(await heightOf((await selected()).selection.uuid)).toBe(0)
})

it('changes all furniture of a kind in one step, and only what is selected of it', async () => {
  await open()
  type Edit = { ok: boolean; count?: number; roster?: { uuid: string }[]; selection?: { uuid: string }[] }
  const edit = async (name: string, ...args: unknown[]) => (await ask(name, ...args)) as Edit
  const typeOf = async () => (await selected()).selection.tags['type'][0] as number

  // Three pieces, but one step to undo.
  expect(await edit('insertProducts', 'armchair', 3)).toEqual({ ok: true, count: 3 })
  expect(await steps()).toMatchObject({ undoStackLength: 1 })
  // The type is read while the armchairs are selected. Later it finds them again, when the
  // selection has become something else.
  const armchairs = await typeOf()
  const { roster = [] } = await edit('selectProducts', [armchairs])
  expect(roster).toHaveLength(3)
  const [first, ...others] = roster.map(({ uuid }) => uuid)
  // Toggling takes the first one out of the selection, so the replacement below reaches the two
  // others.
  expect((await edit('toggleSelectionItem', first)).selection?.map(({ uuid }) => uuid)).toEqual(others)
  expect(await edit('replaceItems', 'bed')).toEqual({ ok: true, count: 2 })
  expect(await steps()).toMatchObject({ undoStackLength: 2 })
  expect((await edit('selectProducts', [armchairs])).roster?.map(({ uuid }) => uuid)).toEqual([first])
  expect(await edit('removeProducts')).toEqual({ ok: true, count: 1 })
  // The armchair that was selected is gone, so there is nothing left to remove.
  expect(await edit('removeProducts')).toEqual({ ok: false, reason: 'no_selection' })
  await run('undo()')
  expect((await edit('selectProducts', [armchairs])).roster).toHaveLength(1)

  // The step would go with the tool that is in hand.
  await run('enableAddWallsManip(true, "wall")')
  expect(await edit('removeProducts')).toEqual({ ok: false, reason: 'not_editable' })
})

it('furnishes a room like pictures, stores nothing of it before it is kept, and keeps it as one step', async () => {
  await open()
  const told = async () =>
    (await messages()).filter(m => m.event === 'AutoFurnishMessage').map(m => m.data as { type: string })
  // Messages stay in the list, so only those after the count taken here belong to this launch.
  const launch = async (pictures: string[], room: string) => {
    const heardBefore = (await told()).length
    await run(`launchAutoFurnishFromHQIDs(${JSON.stringify(pictures)}, "bedroom", "${room}")`)
    // Waits for a message that ends the launch. 'onNewSolution' doesn't match, as it goes on with
    // 'onNe', so the wait lasts through the proposals.
    await expect.poll(async () => (await told()).slice(heardBefore).at(-1)?.type).toMatch(/^(onEnd|onNo|error)/)
    return (await told()).slice(heardBefore)
  }
  const levels = async () => (await stored()).doc.levels
  const before = await levels()

  // No room is known of the second picture.
  expect(await launch(['bedroom', '404', 'study'], 'bedroom')).toEqual([
    { type: 'onNewSolution', solutionsCount: 1, imageID: 'bedroom', originalFurnituresCount: expect.any(Number) },
    { type: 'onNewSolution', solutionsCount: 2, imageID: 'study', originalFurnituresCount: expect.any(Number) },
    { type: 'onEndTemplate' },
  ])
  // Proposals count from 0 and skip the picture that gave none, so 1 is the study.
  await run('changeAutoFurnishSolution(1)')
  const pouf = () => find(({ name }) => name === 'Pouf')
  const { x, y } = await pouf()
  await drag({ x, y }, { x: x - 60, y: y - 30 })
  const moved = await pouf()
  await ask('adjustMaterialForSolution', 1, false, true)
  expect(await pouf()).toEqual(moved)
  // Goes to the other proposal and back. It has to end with 1, whose pouf was dragged by hand and
  // must have stayed there.
  for (const solution of [0, 1]) await run(`changeAutoFurnishSolution(${solution})`)
  expect(await pouf()).toEqual(moved)
  const { zones, walls } = (await ask('getOptionsForSolution', 1)) as {
    zones: object[]
    walls: { thumbnail: string }[]
  }
  expect(walls.map(({ thumbnail }) => thumbnail.includes('/materials/'))).toEqual([true, true])
  await ask('adjustZoneForSolution', 1, 0, false)
  expect(await ask('adjustMaterialForSolution', 1, true, false)).toEqual({ onWall: true, onFloor: false })
  // Zone 0 was switched off, so with three zones this expects false, true, true. The two flags are
  // those of the call before.
  expect(await ask('getOptionsForSolution', 1)).toMatchObject({
    activeZones: zones.map((_, i) => i > 0),
    onWall: true,
    onFloor: false,
  })
  // The proposal is still on show. Neither a backup nor a save may write any of it to the plan.
  expect(await ask('backup')).toBe(false)
  await ask('save')
  expect(await levels()).toEqual(before)

  await run('stopAutoFurnish(true)')
  await expect.poll(steps).toMatchObject({ undoStackLength: 1, filterUndoLength: 1 })
  await ask('save')
  // The proposal was kept with its wall materials but without its floor, so the walls differ from
  // before and the rooms don't.
  const [{ walls: papered, rooms }] = await levels()
  expect(papered).not.toEqual(before[0].walls)
  expect(rooms).toEqual(before[0].rooms)
  await run('undo()')
  await ask('save')
  expect(await levels()).toEqual(before)

  // When nothing fits, the network fails, or the user changes their mind, the plan is as it was.
  expect(await launch(['living'], 'hall')).toEqual([{ type: 'onNoSolution' }])
  // Fails one request and then lets the others through, so the launch after this one gets its
  // proposal.
  await page.route('**/api/3/media/**', route => route.abort(), { times: 1 })
  expect(await launch(['study'], 'bedroom')).toEqual([{ type: 'error', errMessage: 'NetworkError' }])
  await launch(['study'], 'bedroom')
  await run('stopAutoFurnish(false)')
  // Once the proposals are dropped, asking about one fails, while saving works again and finds the
  // plan unchanged.
  await expect(ask('getOptionsForSolution', 0)).rejects.toThrow('no proposal')
  expect(await ask('save')).toMatchObject({ projectID: 1 })
  expect(await levels()).toEqual(before)
})
