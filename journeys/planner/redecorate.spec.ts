/*
 * Fits a door, papers a wall and hangs a print with an uploaded picture, all in one session on one
 * plan. Doors and papers are first picked from a catalog, then applied by touching the plan, and
 * that mode lasts until `finishBT`. Things already in the plan are instead selected by a touch and
 * changed on their edit sheet. `sharp` both makes the picture to upload and reads the colours of
 * its card from a screenshot.
 */
import sharp from 'sharp'

import { hold, press, write } from '../hand'
import { expect, test } from '../signedIn'
import { alert, choose, find, openPlan, said, tap, touch } from './plan'

test.describe('on a tablet', () => {
  test.use({ viewport: { width: 1024, height: 768 } })

  test('a wall gets a door of the width that was asked for, and another paper; a print shows a picture of the user’s own', async ({
    page,
    services,
  }) => {
    const family = (name: string) => page.getByRole('button', { name, exact: true })
    const product = (name: RegExp) => page.getByRole('button', { name }).first()
    const sheetClosed = () => press(page.getByTestId('closeBT').last())
    await openPlan(page)

    await press(page.getByTestId('switch2DBT'))
    await press(page.getByTestId('addFromBuildCatalogBT'))
    await press(family('Simple doors'))
    // The full name is needed later: in both titles, and to touch the door once it is in the wall.
    const door = (await product(/ interior door$/).getAttribute('aria-label')) ?? ''
    await press(product(/ interior door$/))
    await expect(page.getByTestId('navTitle').last()).toHaveText(`Prepare ${door}`)
    const width = page.getByTestId('widthInput')
    await write(width, '90')
    await press(page.getByTestId('validBayBT'))
    await expect(page.getByText(`Apply ${door}`)).toBeVisible()
    // The width goes out as the text that was typed, not as a number.
    expect(await said(page, 'enableBayManip')).toEqual([[true, expect.any(String), '90', '204', '0']])
    await touch(page, 'wall')
    // Until the mode is finished, a touch is meant for placing the door; after it, a touch selects
    // the door for editing.
    await press(page.getByTestId('finishBT'))
    await touch(page, door)
    await press(page.getByTestId('editBT'))
    // The same locator as before, which now finds the field on the door's edit sheet.
    await expect(width).toHaveValue('90')
    await sheetClosed()

    await press(page.getByTestId('switch3DBT'))
    await press(page.getByTestId('addFromMaterialCatalogBT'))
    // A search from here finds only materials.
    await press(page.getByTestId('searchBT'))
    const search = page.getByRole('searchbox').last()
    for (const [text, found] of [
      ['sofa', page.getByText('No result', { exact: true })],
      ['sprigs', product(/^Sprigs /)],
    ] as const) {
      await write(search, text)
      await search.press('Enter')
      await expect(found, `a search for “${text}” among materials`).toBeVisible()
      // Leaves the results after each search; the Back after the loop leaves the search itself.
      await press(page.getByTestId('backBT').last())
    }
    await press(page.getByTestId('backBT').last())
    await press(family('Wallpaper'))
    await press(product(/^Sprigs /))
    await expect(page.getByText('Apply Sprigs')).toBeVisible()
    await press(page.getByTestId('changeProductBT'))
    await expect(family('Wallpaper'), 'other materials').toBeVisible()
    // The list is closed without another choice, and the touch on the wall side then puts on the
    // paper.
    await sheetClosed()
    await tap(page, await find(page, ({ type }) => type === 'wallSide'))
    const undo = page.getByTestId('undoBT').last()
    await press(undo)
    // One undo leaves nothing more to take back, although the door was placed earlier: here undo
    // reaches only to the papering.
    await expect(undo).toBeDisabled()
    await press(page.getByTestId('redoBT').last())
    await expect(undo).toBeEnabled()
    await press(page.getByTestId('finishBT'))
    // While the mode lasts, the next touch could paper the kitchen instead of selecting its floor.
    await expect(page.getByTestId('finishBT')).toHaveCount(0)

    await tap(page, await find(page, ({ type, name }) => type === 'floor' && name === 'Kitchen'))
    await press(page.getByTestId('addProductBT'))
    await write(page.getByRole('searchbox').last(), 'print')
    await page.keyboard.press('Enter')
    const prints = page.getByRole('button', { name: / print$/ })
    await press(prints.first())
    // The catalog opens again at things of that kind.
    await press(page.getByTestId('replaceBT'))
    await press(prints.nth(1))
    await press(page.getByTestId('editBT'))
    await press(page.getByTestId('imageBT'))
    await press(page.getByTestId('uploadMaterialBT'))
    // Starts waiting before the press that opens the chooser; begun afterwards, the wait could
    // miss the event.
    const chooser = page.waitForEvent('filechooser')
    await choose(page, 'From gallery')
    const red = sharp({ create: { width: 20, height: 40, channels: 4, background: '#f00' } })
    // The red part is 20 wide and 40 high; 20 clear columns on its right make a square of 40 whose
    // right half is transparent.
    const halfClear = await red.extend({ right: 20, background: '#0000' }).png().toBuffer()
    await (await chooser).setFiles({ name: 'half.png', mimeType: 'image/png', buffer: halfClear })
    const own = page.getByTestId('all_content0BT')
    await expect(own).toHaveAttribute('aria-pressed', 'true')
    // What is transparent is printed on white.
    const halves = async () => {
      const card = sharp(await own.screenshot()).removeAlpha()
      // Without alpha, two pixels are six bytes: red, green and blue of the left half, then of the
      // right. The empty place skips the left blue. Pure red gives 255 and 0, white gives 255 and
      // 255; the limits of 200 and 80 leave room for blending at the edges.
      const [left, leftGreen, , right, rightGreen] = await card.resize(2, 1, { fit: 'fill' }).raw().toBuffer()
      return { isRed: left > 200 && leftGreen < 80, isWhite: right > 200 && rightGreen > 200 }
    }
    await expect.poll(halves).toEqual({ isRed: true, isWhite: true })
    await sheetClosed()
    await expect.poll(() => said(page, 'changeFurnitureParameterValues')).toHaveLength(1)
    // Takes the first entry of the first message's data.
    const [[print]] = (await said(page, 'changeFurnitureParameterValues')) as [[{ parameters: object[] }]]
    expect(print.parameters).toContainEqual(
      expect.objectContaining({ id: 'image', currentValue: { type: 'userProductMaterial', dbId: expect.any(String) } }),
    )

    await press(page.getByTestId('editBT'))
    await press(page.getByTestId('imageBT'))
    await expect(page.getByTestId('lastMaterial0BT')).toBeVisible()
    const other = page.getByTestId('all_content1BT')
    // Picks the second picture and then the first again, so that the one deleted below is in use
    // and has a predecessor to fall back on.
    await press(other)
    await press(page.getByTestId('editProductAccessoryScreen').getByTestId('backBT'))
    await press(page.getByTestId('imageBT'))
    await expect(other).toHaveAttribute('aria-pressed', 'true')
    await press(own)
    await expect(own).toHaveAttribute('aria-pressed', 'true')
    const frame = () => own.evaluate(card => getComputedStyle(card).borderColor)
    const chosen = await frame()
    await hold(own, alert(page))
    // While the question is open, the card is marked by another border colour; "No" has to bring
    // the old one back.
    expect(await frame(), 'the frame of a picture that may be deleted').not.toBe(chosen)
    await choose(page, 'No')
    await expect.poll(frame, 'its frame once it is kept').toBe(chosen)
    await hold(own, alert(page))
    await choose(page, 'Yes')
    await expect(page.getByTestId('lastMaterial1BT')).toHaveCount(0)
    // `own` is a place in the list, not a certain picture: with the first one deleted, it finds
    // the picture that moved up.
    await expect(own, 'the picture that the print had before takes the place of the deleted one').toHaveAttribute(
      'aria-pressed',
      'true',
    )
    // Exactly one: answering "No" the first time must not have deleted anything.
    expect((await services.requests('userProducts')).filter(({ method }) => method === 'DELETE')).toHaveLength(1)
  })
})
