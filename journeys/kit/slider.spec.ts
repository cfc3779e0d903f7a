/*
 * Drives the sliders and number fields of one gallery page by pointer and by keys, and reads the
 * outcome from the elements that print each value. The page is shown anew before each test, so a
 * test can count on the starting values but not on what another test did. Positions are either
 * measured from a cursor's box or worked out from the track's fixed pixels. The assertions on the
 * page retry until they hold, so they also pace the steps: an action that needs an earlier one to
 * have taken effect comes after such a wait.
 */
import { leave, press, write } from '../hand'
import { boxOf, drag, expect, pointers, standsAt, test } from './gallery'

test.beforeEach(({ show }) => show('Slider'))

for (const pointer of pointers) {
  test(`a slider follows a ${pointer} to either end`, async ({ page, hand }) => {
    const cursor = page.getByRole('slider', { name: 'Room area (m²)' })
    const value = page.getByTestId('areaValue')
    const finger = await hand(pointer)
    // The track begins half a cursor from the area's edge, where the cursor stands at 10.
    const track = { start: 38, width: 230 }
    // The track's 230 px stand for 10 to 100, so 32 / 90 of the way is the value 42. The cursor's
    // box begins 22 px before the point that it marks: 38 - 22 + 81.8 is about 97.8.
    await standsAt(cursor, { x: track.start - 22 + (32 / 90) * track.width })
    const { centre } = await boxOf(cursor)

    // Half of the track is 10 + 45 = 55.
    await finger.down(track.start + track.width / 2, centre.y)
    // A finger on a slider may want to scroll, so the new value counts only when the finger leaves.
    if (pointer === 'touch') await finger.up()
    await expect(value).toHaveText('55.00')
    await expect(page.getByTestId('area')).toHaveValue('55')
    // The touch had to end for 55 to count, so it starts again before it can drag. A mouse is
    // still down from the first press.
    if (pointer === 'touch') await finger.down(track.start + track.width / 2, centre.y)
    await finger.move(track.start + track.width * 0.75, centre.y)
    // 10 + 0.75 * 90 = 77.5. Once the finger slides, the value counts while it is still down, for
    // a touch as well.
    await expect(value).toHaveText('77.50')
    await standsAt(cursor, { x: track.start - 22 + track.width * 0.75 })
    // The track ends at 268, so 308 and 328 are both past it, and 5 px lower. The drag has to go
    // on out there, with the value held at 100.
    for (const beyond of [40, 60]) await finger.move(track.start + track.width + beyond, centre.y + 5)
    await expect(value).toHaveText('100.00')
    // 2 is left of the track's start at 38, so the value stops at 10, its lower end.
    await finger.move(2, centre.y + 5)
    await finger.up()
    await expect(value).toHaveText('10.00')
  })
}

for (const pointer of pointers)
  test(`a press of a ${pointer} beside the end of a slider changes nothing`, async ({ page, hand }) => {
    const finger = await hand(pointer)
    // Without an x, the press lands 40 px right of the cursor's centre, far enough to change the
    // value.
    const press = async (name: string, x?: number) => {
      const { centre } = await boxOf(page.getByRole('slider', { name }))
      await finger.down(x ?? centre.x + 40, centre.y)
      await finger.up()
    }
    const area = (await page.getByTestId('areaValue').textContent()) ?? ''
    const opacity = (await page.getByTestId('opacityValue').textContent()) ?? ''
    // 19 is 19 px short of the track's start at 38.
    await press('Room area (m²)', 19)
    // Once a later press has counted, the first one has too.
    await press('Opacity')
    await expect(page.getByTestId('opacityValue')).not.toHaveText(opacity)
    await expect(page.getByTestId('areaValue')).toHaveText(area)
  })

test('a finger that goes up on a slider scrolls the page and changes nothing', async ({ page, hand }) => {
  const { centre } = await boxOf(page.getByRole('slider', { name: 'Opacity' }))
  const value = page.getByTestId('opacityValue')
  const before = (await value.textContent()) ?? ''
  const title = page.getByText('Room area (m²)')
  const { y } = await boxOf(title)
  // Starts 60 px beside the cursor, where a press that counted would change the value. The path is
  // 120 px up and only 5 px aside, which makes it a scroll.
  await drag(page, await hand('touch'), { ...centre, x: centre.x + 60 }, { x: 5, y: -120 })
  await expect.poll(async () => (await boxOf(title)).y).toBeLessThan(y - 60)
  await expect(value).toHaveText(before)
})

test('a finger that stays on a slider sees the value, and goes on from there', async ({ page, hand }) => {
  const { centre } = await boxOf(page.getByRole('slider', { name: 'Opacity' }))
  const finger = await hand('touch')
  await finger.down(centre.x, centre.y)
  // The finger must rest until the bubble is there. The same touch then drags on, without being
  // lifted in between.
  await expect(page.getByText('60 %')).toBeVisible()
  await finger.move(centre.x + 30, centre.y)
  await expect(page.getByTestId('opacityValue')).not.toHaveText('60.00')
  await finger.up()
  // The pattern fits whatever whole percentage the drag ended on.
  await expect(page.getByText(/^\d+ %$/)).toBeHidden()
})

test('a typed number counts at once, and what is wrong with it is put right when the field is left', async ({
  page,
}) => {
  // Each row holds the field, the typed text, the value while typing, the value after leaving, and
  // the text shown then. The order matters, as rows share one page: 'abc' first keeps the 12.50 of
  // the row before, then falls back to 10. Text that can be used stays as typed, such as 9' for 9
  // * 30.48 = 274.32, while 3 is cut to 1.00.
  for (const [field, typed, meanwhile, left, shown] of [
    ['position', '0', '0.00', '0.00', '0'],
    ['position', '3', '3.00', '1.00', '1.00'],
    ['area', '12,5', '12.50', '12.50', '12,5'],
    ['area', 'abc', '12.50', '10.00', '10'],
    ['area', '', '10.00', '10.00', '10'],
    ['height', "9'", '274.32', '274.32', "9'"],
  ] as const) {
    await test.step(`${field}: ${typed || 'nothing'}`, async () => {
      const value = page.getByTestId(`${field}Value`)
      await write(page.getByTestId(field), typed)
      await expect(value).toHaveText(meanwhile)
      await leave(page.getByTestId(field))
      await expect(value).toHaveText(left)
      await expect(page.getByTestId(field)).toHaveValue(shown)
    })
  }
})

for (const pointer of pointers) {
  test(`a press with a ${pointer} selects the number to replace it, the next one places the cursor`, async ({
    page,
    hand,
  }) => {
    const field = page.getByTestId('area')
    const finger = await hand(pointer)
    const press = async () => {
      const { x, centre } = await boxOf(field)
      await finger.down(x + 20, centre.y)
      await finger.up()
    }
    // The number of selected characters; 0 means a bare cursor.
    const selected = () =>
      field.evaluate((input: HTMLInputElement) => (input.selectionEnd ?? 0) - (input.selectionStart ?? 0))
    // On a busy device, timers are late. A letter that was typed by then stays.
    await page.evaluate(() => {
      // Keeps the browser's own function, since the replacement would otherwise call itself
      // without end.
      const { setTimeout } = window
      Object.assign(window, { setTimeout: (run: () => void, ms = 0) => setTimeout(run, ms + 100) })
    })
    await press()
    // The 200 ms between letters outlast the added 100 ms. A selection made late, after the 1,
    // would let the 5 replace it and leave 50.
    await page.keyboard.type('150', { delay: 200 })
    await expect(field).toHaveValue('150')
    await expect(page.getByRole('alert')).toHaveText('Limited to 100 m²')
    await leave(field)
    await expect(field).toHaveValue('100')
    await expect(page.getByRole('alert')).toHaveText('Limited to 100 m²')

    await press()
    // All three characters of 100 are selected.
    await expect.poll(selected).toBe(3)
    // Sooner, it would count as a double press, which selects a word.
    await page.waitForTimeout(600)
    await press()
    await expect.poll(selected).toBe(0)
    await page.getByRole('slider', { name: 'Room area (m²)' }).press('ArrowLeft')
    await expect(page.getByRole('alert'), 'another value is no longer limited').toHaveCount(0)
  })
}

test('keys move a slider, and the bubble shows its value', async ({ page }) => {
  const cursor = page.getByRole('slider', { name: 'Opacity' })
  await cursor.focus()
  // The slider starts at 60. With 1 for an arrow and 10 for a page, it goes 61, 51, 50, 49, and
  // Enter and Space leave it there.
  const keys = ['ArrowRight', 'PageDown', 'ArrowLeft', 'ArrowLeft', 'Enter', 'Space']
  for (const key of keys) await page.keyboard.press(key)
  await expect(page.getByTestId('opacityValue')).toHaveText('49.00')
  await expect(cursor).toHaveAttribute('aria-valuenow', '49')
  await expect(page.getByText('49 %')).toBeVisible()
  await page.keyboard.press('Tab')
  await expect(page.getByText('49 %')).toBeHidden()
})

test('a disabled slider takes no touch, and a value set from outside moves the cursor only', async ({ page }) => {
  const off = await boxOf(page.getByRole('slider', { name: 'Not now' }))
  // Clicks at bare coordinates, because a locator's own click would wait for the slider to become
  // enabled.
  await page.mouse.click(off.centre.x + 80, off.centre.y)
  await expect(page.getByTestId('disabledValue')).toHaveText('30.00')

  const moved = page.getByRole('slider', { name: 'outside' })
  const before = await boxOf(moved)
  await press(page.getByRole('button', { name: 'Set 80' }))
  // Once the cursor has moved, the field that still says 20 shows that the slider didn't report
  // the new value as a user's change.
  await expect.poll(async () => (await boxOf(moved)).x).toBeGreaterThan(before.x + 100)
  await expect(page.getByTestId('outside')).toHaveValue('20')
})
