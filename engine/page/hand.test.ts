import { expect, it } from 'vitest'

import { ask, click, drag, find, heard, inSight, open, page, run, selected, steps, stored } from './testing'
import { flat } from '../fixtures/flat'
import { isInFace, roomFaces } from '../plan/outline'
import { footprint } from '../plan/place'

const [home] = flat.levels

it('covers in space the floor or wall behind whatever is touched', async () => {
  await open('?viewMode=1')
  const deck = home.rooms.find(({ id }) => id === 'terrace')?.floor.material?.dbId
  const layer = async () => (await heard(m => m.event === 'ApplyMaterialEvent')).data
  await ask('enableMaterialManip', true, deck)
  for (const name of ['Sofa', 'Rug', 'Window']) {
    await click(await find(thing => thing.name === name))
    await expect.poll(layer, { message: name }).toMatchObject({ canUndo: true })
    await run('undoMaterialManip(false)')
    await expect.poll(layer).toMatchObject({ canUndo: false })
  }
})

it('keeps in its room what hangs there and is dragged up in space, and what is turned at a wall', async () => {
  await open('?viewMode=1')
  for (const [name, room] of [
    ['Mirror', 'bath'],
    ['Sofa', 'living'],
  ]) {
    await click(await find(thing => thing.name === name))
    const id = async () => ((await selected()).selection as { uuid?: string }).uuid
    await expect.poll(id).toMatch(name.toLowerCase())
    const { undoStackLength } = (await steps()) as { undoStackLength?: number }
    const at = await find(thing => thing.name === name)
    if (name === 'Mirror') await drag(at, { x: at.x, y: at.y - 60 })
    else {
      const { x, y, width, height } = (await page.locator('.knob').boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 }
      await click({ x: x + width / 2, y: y + height / 2 })
    }
    await expect.poll(steps).toMatchObject({ undoStackLength: (undoStackLength ?? 0) + 1 })
    if (name === 'Sofa') {
      await page.locator('.knob').press('Enter')
      await expect.poll(steps).toMatchObject({ undoStackLength: (undoStackLength ?? 0) + 2 })
    }
    await ask('save')
    const uuid = await id()
    const item = (await stored()).doc.levels[0].items.find(item => item.id === uuid)
    const face = roomFaces(home).get(room)
    // Less the hair by which it may touch the wall.
    const corners = item && footprint({ ...item, size: { x: item.size.x - 2, y: item.size.y - 2, z: 0 } })
    expect(
      corners?.every(p => face && isInFace(p, face)),
      name,
    ).toBe(true)
  }
})

it('brings into view in space what was set into a wall that had given way', async () => {
  await open('?viewMode=1')
  await ask('enableBayManip', true, 'slidingDoor')
  const walls = (await inSight()).filter(({ type }) => type === 'wall')
  await click(walls.reduce((a, b) => (b.y > a.y ? b : a)))
  await heard(m => m.event === 'ApplyBayEvent' && (m.data as { placedCount?: number }).placedCount === 1)
  await expect.poll(async () => (await inSight()).map(({ name }) => name)).toContain('Sliding door')
})
