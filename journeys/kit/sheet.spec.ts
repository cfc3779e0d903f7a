/*
 * Checks how the bottom sheet is dragged, closed and kept in focus. Before each test the sheet is
 * opened and has come to rest, so positions measured at the start are its resting place and the
 * page's count of closings starts at 0. Tests that close it read this count to see that one
 * closing is reported once.
 */
import { press } from '../hand'
import { boxOf, drag, expect, pointers, standsAt, test } from './gallery'

test.beforeEach(async ({ show, page }) => {
  await show('NimoBottomSheet')
  await press(page.getByRole('button', { name: 'Sheet', exact: true }))
  await expect(page.getByText('Scan your room')).toBeInViewport()
  // Hovering waits until the sheet stands still.
  await page.getByText('Scan your room').hover()
})

for (const pointer of pointers) {
  test(`a sheet follows a ${pointer}, springs back after 90 points and closes after 110`, async ({ page, hand }) => {
    const sheet = page.getByTestId('sheet')
    const { x, y, width } = await boxOf(sheet)
    const top = { x: x + width / 2, y: y + 16 }
    const finger = await hand(pointer)

    // Pulling upwards doesn't move the sheet, although the finger is still down.
    await drag(page, finger, top, { y: -60 }, { letGo: false })
    await standsAt(sheet, { y })
    await finger.up()

    // The sheet follows the whole 90 points and returns on release. The next drag is only 20
    // longer and closes it, so the limit lies between the two.
    await drag(page, finger, top, { y: 90 }, { letGo: false })
    await standsAt(sheet, { y: y + 90 })
    await finger.up()
    await standsAt(sheet, { y })
    await expect(page.getByText('closed 0 ×').first()).toBeAttached()

    await drag(page, finger, top, { y: 110 })
    await expect(sheet).toBeHidden()
    await expect(page.getByText('closed 1 ×')).toBeVisible()
  })
}

test('quick presses beside a sheet close it once', async ({ page }) => {
  // While the sheet fades out it can still be pressed, and must not report a second closing.
  await expect(async () => {
    await page.mouse.click(200, 80)
    expect(await page.getByTestId('sheet').isVisible()).toBe(false)
  }).toPass({ intervals: [60] })
  await expect(page.getByText('closed 1 ×')).toBeVisible()
})

test('a sheet that is closed before it has slid in stays closed', async ({ page }) => {
  const sheet = page.getByTestId('sheet')
  // This closes the sheet that was opened before the test, the first of the two closings counted
  // below.
  await page.keyboard.press('Escape')
  await expect(sheet).toBeHidden()
  // Set up before the press, the observer sends Escape as soon as the sheet is in the page, sooner
  // than a key press from the test could arrive. It disconnects first, so Escape is sent once.
  await page.evaluate(() =>
    new MutationObserver((_, watching) => {
      const dialog = document.querySelector('[data-testid=sheet]')
      if (!dialog) return
      watching.disconnect()
      dialog.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }))
    }).observe(document, { subtree: true, childList: true }),
  )
  await press(page.getByRole('button', { name: 'Sheet', exact: true }))
  await expect(page.getByText('closed 2 ×')).toBeVisible()
  await expect(sheet).toBeHidden()
})

test('the keyboard stays inside a sheet, closes it and returns to where it was', async ({ page }) => {
  const isInside = () => page.getByTestId('sheet').evaluate(sheet => sheet.contains(document.activeElement))
  // The check comes before each Tab, so the first round shows that opening the sheet has already
  // moved the focus into it.
  for (let stop = 0; stop < 4; stop++) {
    await expect.poll(isInside).toBe(true)
    await page.keyboard.press('Tab')
  }
  await page.keyboard.press('Escape')
  await expect(page.getByTestId('sheet')).toBeHidden()
  await expect(page.getByRole('button', { name: 'Sheet', exact: true })).toBeFocused()
})
