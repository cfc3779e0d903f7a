/*
 * Checks the view in space from outside, by giving the page the app's commands and reading back
 * what is in sight, where the viewer stands and how pictures look. Each test opens the page for
 * itself, so none depends on another. Many effects come some time after their command, which is
 * why they are polled for instead of read once.
 */
import sharp from 'sharp'
import { expect, it } from 'vitest'

import { ask, click, heard, inSight, open, page, run, selected, viewpoint } from './testing'
import { flat } from '../fixtures/flat'

it('shows the distances around a piece, also in space, until another one is selected', async () => {
  await open()
  await run('switchView(1)')
  await run('addProducts(["armchair"], false, "catalog")')
  await expect.poll(async () => (await selected()).type).toBe('onSelectedFurniture')
  const { uuid } = (await selected()).selection
  // Counts anew at each call, so the same function tells 0 before measuring, 1 while the piece
  // stays selected and 0 once the copy has taken over.
  const shown = () => page.locator('.distances').count()
  expect(await shown()).toBe(0)
  await run('showFurnitureMeasures()')
  expect(await shown()).toBe(1)
  // Still the same piece, which the app hears of once more.
  await run(`toggleLodSelector(${JSON.stringify(uuid)})`)
  expect(await shown()).toBe(1)
  await run('duplicateSelection()')
  expect(await shown()).toBe(0)
})

it('turns the view in space to what was just put into a wall that had given way', async () => {
  await open('?viewMode=1')
  await run('addProducts(["slidingDoor"], false, "catalog")')
  await expect.poll(async () => (await selected()).type).toBe('onSelectedBay')
  // The piece shows until the next frame has left it out along with its wall.
  await page.evaluate('new Promise(drawn => requestAnimationFrame(() => requestAnimationFrame(drawn)))')
  const names = async () => (await inSight()).map(({ name }) => name)
  await expect.poll(names).toContain('Sliding door')
})

it('turns the view in space to what was selected on the plan in a wall that gives way', async () => {
  await open()
  const windows = (await inSight()).filter(({ name }) => name === 'Window')
  // Picks the window lowest on the screen, where y grows downwards. Without a window in sight,
  // reduce throws on the empty list and the test ends here.
  await click(windows.reduce((a, b) => (b.y > a.y ? b : a)))
  await expect.poll(async () => (await selected()).type).toBe('onSelectedBay')
  await run('switchView(1)')
  // Only who stands beyond the opposite wall sees into the lowest one.
  const isOpposite = async () => {
    const { eye, sight } = await viewpoint()
    return eye.y < sight.y
  }
  await expect.poll(isOpposite).toBe(true)
})

it('shows in space the whole floor after one room, and which walls a new level will follow', async () => {
  await open('?viewMode=1&roomUUIDs=["bedroom"]')
  const names = async () => (await inSight()).map(({ name }) => name)
  await ask('switchToLevel')
  const { data } = await heard(({ event }) => event === 'UpdateLevelEditor')
  // The terrace is left out, as it does not count among the rooms that can be opened alone.
  const indoors = flat.levels[0].rooms.filter(({ id }) => id !== 'terrace')
  expect(data, 'the rooms that can be opened alone').toEqual({ actualRoomCount: indoors.length })
  await expect.poll(names).toContain('Sofa')
  // So does the plan.
  await open('?roomUUIDs=["bath"]')
  await ask('switchToLevel')
  await expect.poll(names).toContain('Terrace')
  // From farther away one sees, too, what was built since the last look.
  const height = async () => {
    await inSight()
    return (await viewpoint()).eye.z
  }
  await run('switchView(1)')
  const before = await height()
  // A room of 9 by 9 makes the floor so much larger that the eye has to rise by more than 1000 to
  // see it whole.
  await ask('addNewRoom', { roomType: 'bedroom', width: 9, length: 9 })
  await ask('validateCurrentMerge')
  await run('switchView(1)')
  expect(await height()).toBeGreaterThan(before + 1000)
  for (const add of ['addFloor', 'addBasement']) {
    await ask(add)
    // An evenly coloured screen has a deviation of 0. Anything above 1 means that something is
    // drawn, although the new level itself has nothing in sight.
    const contrast = async () => {
      const { channels } = await sharp(await page.screenshot()).stats()
      return channels[0].stdev
    }
    await expect.poll(contrast, { message: add }).toBeGreaterThan(1)
    expect(await inSight()).toEqual([])
  }
})

it('shows what came from the catalog, and the table in the colour of the theme, also on pictures of any shape', async () => {
  await open('?viewMode=1')
  // The answer is a data URL: what follows the comma is the picture, which becomes one grey value
  // per pixel.
  const taken = async (width: number, height: number) => {
    const picture = (await ask('getCurrentSnapshot', { width, height })) as string
    return sharp(Buffer.from(picture.slice(picture.indexOf(',') + 1), 'base64')).greyscale()
  }
  // The mean difference per pixel, from 0 to 255: 10, 20 beside 14, 18 gives (4 + 2) / 2 = 3. Both
  // pictures need the same size.
  const apart = (one: Buffer, other: Buffer) =>
    one.reduce((sum, value, i) => sum + Math.abs(value - other[i]), 0) / one.length
  const wide = await (await taken(360, 180)).raw().toBuffer()
  const square = await taken(360, 360)
  // Rows 90 to 269 of the square picture, which gives it the size of the wide one.
  const middle = await square.extract({ left: 0, top: 90, width: 360, height: 180 }).raw().toBuffer()
  expect(apart(wide, middle), 'a wide picture beside the middle of a square one').toBeLessThan(10)

  // Another theme builds all things anew.
  await ask('changeAppSettings', { isDark: true })
  const dark = await (await taken(360, 180)).raw().toBuffer()
  // Cuts 80 by 80 pixels around the centre at 180, 90, so that the table, whose colour does change
  // with the theme, hardly counts.
  const home = (picture: Buffer) =>
    sharp(picture, { raw: { width: 360, height: 180, channels: 1 } })
      .extract({ left: 140, top: 50, width: 80, height: 80 })
      .raw()
      .toBuffer()
  expect(apart(await home(wide), await home(dark)), 'the home beside one that is built anew').toBeLessThan(5)
  expect(dark[0], 'the table in the dark theme').toBeLessThan(wide[0] / 2)
})
