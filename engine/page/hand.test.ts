/*
 * Drives the planner in a browser by taps and drags at the points where `find` reports things, and
 * judges the outcome by the messages the page sends, its undo counts and the plan it stores. Each
 * test opens the page before it touches anything, and a plan of its own has to be served before
 * that. Where an outcome takes time it is polled; a single read is used where a value must not
 * have changed.
 */
import { expect, it } from 'vitest'

import {
  ask,
  click,
  drag,
  find,
  heard,
  inSight,
  open,
  page,
  pushAndZoom,
  run,
  selected,
  serve,
  steps,
  stored,
} from './testing'
import { flat } from '../fixtures/flat'
import { opening } from '../fixtures/products'
import { plan } from '../plan/fixtures'
import type { P } from '../plan/geometry'
import { isInFace, roomFaces } from '../plan/outline'
import { footprint } from '../plan/place'
import { bare } from '../plan/rooms'
import type { Opening } from '../plan/types'

const [home] = flat.levels

it('covers in space the floor or wall behind whatever is touched', async () => {
  await open('?viewMode=1')
  const deck = home.rooms.find(({ id }) => id === 'terrace')?.floor.material?.dbId
  // Looks the message up anew at each call, so a poll over it can follow `canUndo` from true back
  // to false.
  const layer = async () => (await heard(m => m.event === 'ApplyMaterialEvent')).data
  await ask('enableMaterialManip', true, deck)
  for (const name of ['Sofa', 'Rug', 'Window']) {
    const { x, y } = await find(thing => thing.name === name)
    // The second tap is no step.
    await page.mouse.dblclick(x, y)
    await expect.poll(layer, { message: name }).toMatchObject({ canUndo: true })
    // One undo has to be enough. If the second tap had counted, a step would be left and `canUndo`
    // would stay true.
    await run('undoMaterialManip(false)')
    await expect.poll(layer).toMatchObject({ canUndo: false })
  }

  // The rooms around the one that is open show on the plan, but stay as they are.
  await open('?roomUUIDs=["bedroom"]')
  await ask('enableMaterialManip', true, deck)
  const { x, y } = await find(({ type }) => type === 'floor')
  // This point, 330 pixels below the one found on the open room's floor, belongs to a room around
  // it. The tap on the open floor afterwards shows that the tool was on, so the first result means
  // something.
  await click({ x, y: y + 330 })
  expect(await layer()).toMatchObject({ canUndo: false })
  await click({ x, y })
  await expect.poll(layer).toMatchObject({ canUndo: true })
  await ask('cancelMaterialManip', false)
  // The covered floor must not remain as a step once the tool is cancelled.
  expect(await steps()).toMatchObject({ undoStackLength: 0 })
})

it('keeps in its room what hangs there and is dragged up in space, and what is turned at a wall', async () => {
  await open('?viewMode=1')
  for (const [name, id, room] of [
    ['Framed picture', 'picture', 'bedroom'],
    ['Sofa', 'sofa', 'living'],
  ]) {
    await click(await find(thing => thing.name === name))
    const chosen = async () => ((await selected()).selection as { uuid?: string }).uuid
    await expect.poll(chosen).toMatch(id)
    const { undoStackLength } = (await steps()) as { undoStackLength?: number }
    // Looked up again after the tap, so that the drag starts where the thing is now that it is
    // selected.
    const at = await find(thing => thing.name === name)
    if (id === 'picture') await drag(at, { x: at.x, y: at.y - 60 })
    else {
      await pushAndZoom(at)
      // The knob is measured after the push and zoom, because a box read earlier could be out of
      // date by the time of the click.
      const { x, y, width, height } = (await page.locator('.knob').boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 }
      await click({ x: x + width / 2, y: y + height / 2 })
    }
    // Exactly one step more than before: from 0 it goes to 1. Had the push and zoom counted too,
    // the sofa would arrive at 2 here.
    await expect.poll(steps).toMatchObject({ undoStackLength: (undoStackLength ?? 0) + 1 })
    if (id === 'sofa') {
      // The knob also answers to the keyboard, and that turn is a second step.
      await page.locator('.knob').press('Enter')
      await expect.poll(steps).toMatchObject({ undoStackLength: (undoStackLength ?? 0) + 2 })
    }
    // `stored` reads the saved plan, so the change has to be saved before its place can be
    // checked.
    await ask('save')
    const uuid = await chosen()
    const item = (await stored()).doc.levels[0].items.find(item => item.id === uuid)
    const face = roomFaces(home).get(room)
    // Less the hair by which it may touch the wall.
    const corners = item && footprint({ ...item, size: { x: item.size.x - 2, y: item.size.y - 2, z: 0 } })
    // An item that wasn't stored gives undefined and a room without a face gives false, so neither
    // can pass by accident.
    expect(
      corners?.every(p => face && isInFace(p, face)),
      name,
    ).toBe(true)
  }

  const before = await steps()
  await run('switchView(0)')
  await click(await find(({ name }) => name === 'Terrace'))
  await ask('startMoveSelectedCells')
  await pushAndZoom(await find(({ type }) => type === 'handle'))
  await ask('validateMoveRoom')
  // The push and zoom began on the room's handle but must not turn the room, so validating adds no
  // step.
  expect(await steps()).toEqual(before)
})

it('brings into view in space what was set into a wall that had given way', async () => {
  await open('?viewMode=1')
  await ask('enableBayManip', true, 'slidingDoor')
  const placed = async () =>
    ((await heard(m => m.event === 'ApplyBayEvent')).data as { placedCount?: number }).placedCount
  // A drag that turns the view doesn't change where the next tap is.
  const curtain = await find(({ name }) => name === 'Curtain')
  await drag(curtain, { x: curtain.x + 10, y: curtain.y })
  await click({ x: 5, y: 150 })
  const walls = (await inSight()).filter(({ type }) => type === 'wall')
  // Picks the wall lowest on the screen: of walls at 120, 480 and 300 it takes the one at 480.
  await click(walls.reduce((a, b) => (b.y > a.y ? b : a)))
  await expect.poll(placed).toBe(1)
  await expect.poll(async () => (await inSight()).map(({ name }) => name)).toContain('Sliding door')

  // Dragged to where no wall is, a door stays, and so does all that was done since the last drag.
  await run('switchView(0)')
  // A function, since the door has to be looked up again after each drag.
  const door = () => find(({ name }) => name === 'Sliding door')
  const from = await door()
  await drag(from, { x: from.x + 20, y: from.y })
  await click(await find(({ type }) => type === 'wall'))
  await expect.poll(placed).toBe(2)
  const { x, y } = await door()
  await page.mouse.move(x, y)
  // Pressed and released by hand at the left edge, where there is no wall to take the door.
  await page.mouse.down()
  await page.mouse.move(5, 150)
  await page.mouse.up()
  expect(await placed()).toBe(2)
  await ask('undoBayManip', false)
  await ask('redoBayManip', false)
  expect(await placed()).toBe(2)
  await ask('cancelBayManip', false)
  // Cancelling takes back both doors at once, whatever was undone or redone in between.
  expect(await steps()).toMatchObject({ undoStackLength: 0 })
})

it('hangs what is new in space where it stays in sight, and keeps its height when it is moved sideways', async () => {
  const room = (id: string, inside: [number, number]) => ({
    id,
    name: id,
    type: 15,
    inside,
    floor: bare,
    ceiling: bare,
  })
  // The wall c-f at 2500 parts the home into a back room 2500 deep and a front room 4000 deep,
  // each 5000 wide.
  const corners: Record<string, P> = {
    a: [0, 0],
    b: [5000, 0],
    c: [5000, 2500],
    d: [5000, 6500],
    e: [0, 6500],
    f: [0, 2500],
  }
  const walls = ['a-b', 'b-c', 'c-d', 'd-e', 'e-f', 'f-a', 'c-f']
  const rooms = [room('back', [2500, 1200]), room('front', [2500, 4500])]
  const beside = { x: 5, y: 200 }
  const hung = async (openings: Opening[]) => {
    await serve({ levels: [plan(corners, walls, { rooms, openings })] })
    await open('?viewMode=1')
    await ask('addProducts', ['mirror'])
    // Waits for the mirror to be there before the tap beside it clears the selection; the point
    // returned is the one it has after that.
    await find(({ name }) => name === 'Mirror')
    await click(beside)
    await expect.poll(async () => (await selected()).type).toBe('onSelectionCleared')
    return find(({ name }) => name === 'Mirror')
  }
  const place = async () => {
    await ask('save')
    return (await stored()).doc.levels[0].items[0].pos
  }
  // With windows all over the other walls, one is left that lasts. It is turned away: the view turns.
  await hung(['c-d', 'e-f'].map(wall => opening('slidingWindow', wall, 2000, 3800, 2200, 0)))
  // The far wall d-e lies at 6500 and the wall between the rooms at 2500, so more than 6000 can
  // only mean the far one.
  expect((await place()).y).toBeGreaterThan(6000)
  const mirror = await hung([])
  const before = await place()
  await drag(mirror, { x: mirror.x + 30, y: mirror.y })
  const after = await place()
  // Without this the equal heights below would also hold for a drag that did nothing.
  expect(after).not.toEqual(before)
  expect(after.z).toBe(before.z)

  // Nor does it get on to a wall that has given way.
  const { x, y } = await find(({ name, type }) => type === 'floor' && name === 'front')
  await drag(await find(({ name }) => name === 'Mirror'), { x: x + 30, y: y - 15 })
  await click(beside)
  await expect.poll(async () => (await selected()).type).toBe('onSelectionCleared')
  // `find` has to come upon the mirror once more, which it couldn't if the mirror had gone out of
  // sight with a wall.
  await find(({ name }) => name === 'Mirror')
})

it('shows the bar of whatever is touched at eye height, though its middle is out of view', async () => {
  await open()
  await run('switchView(2)')
  // Waits until the new view shows a ceiling, so that the taps don't go by points of the old one.
  await find(({ type }) => type === 'ceiling')
  for (const type of ['floor', 'ceiling', 'wallSide']) {
    await click(await find(thing => thing.type === type))
    await expect.poll(async () => (await selected()).type, { message: type }).toBe('onSelectedFace')
    const { x, y } = (await selected()).selection.selectionToolbarData['pointRatio'] as { x: number; y: number }
    // Both are shares of the view, edges included: 0.5 is its middle, and 1.2 would put the bar
    // outside.
    expect(
      [x, y].every(at => at >= 0 && at <= 1),
      type,
    ).toBe(true)
  }
})
