/*
 * Checks in a browser how the gallery's fields, ticked rows, popin and buttons answer to mouse and
 * keyboard. Each test opens its own gallery page through `show`, acts on real positions or keys,
 * and reads the result from what the page shows. Within a test the steps build on each other,
 * since focus and counts carry over.
 */
import { press, write } from '../hand'
import { boxOf, expect, test } from './gallery'

test('a search field offers to clear itself in place of its accessory', async ({ page, show }) => {
  await show('Text fields')
  const field = page.getByTestId('searchInput').first()
  const accessory = page.getByRole('button', { name: 'Search with a picture' })
  await write(field, 'Sofa')
  await expect(accessory).toBeHidden()
  await press(page.getByTestId('clearInputBT').first())
  await expect(field).toHaveValue('')
  await expect(accessory).toBeVisible()
  await expect(page.getByTestId('searchInput').last()).not.toBeEditable()
})

test('a text field shows its focus and how much of its limit is used', async ({ page, show }) => {
  await show('Text fields')
  const field = page.getByTestId('name')
  // The border is read from the input's parent, so that is where focus has to show.
  const border = () => field.evaluate(input => getComputedStyle(input.parentElement ?? input).borderColor)
  const atRest = await border()
  await field.focus()
  await expect.poll(border).not.toBe(atRest)
  // End puts the cursor behind the text already there. The 12 typed characters bring the count to
  // 23, so the field must start with 11.
  await page.keyboard.press('End')
  await page.keyboard.type(' and kitchen')
  await expect(page.getByText('23/50')).toBeVisible()
  await page.keyboard.press('Tab')
  await expect.poll(border).toBe(atRest)
})

test('a field takes the cursor at its ends, too, where its icon and its counter are', async ({ page, show }) => {
  await show('Text fields')
  const name = page.getByTestId('name')
  const search = page.getByPlaceholder('Search', { exact: true })
  // Each distance is measured inwards from the named end: `[name, 'right', 20]` clicks 20 points
  // left of the right edge.
  for (const [field, end, distance] of [
    [name, 'left', 4],
    [name, 'right', 20],
    [page.getByTestId('searchInput').first(), 'left', 20],
    [search, 'left', 16],
    [search, 'right', 4],
  ] as const) {
    // The parent's box is measured because it also holds what stands beside the input.
    const { x, width, centre } = await boxOf(field.locator('..'))
    await page.mouse.click(end === 'left' ? x + distance : x + width - distance, centre.y)
    await expect(field).toBeFocused()
    // Without this the field could still have the focus from the click before, and the next check
    // would pass whatever the click did.
    await field.blur()
  }
})

test('sections open and rows are ticked by mouse and by key', async ({ page, show }) => {
  await show('Accordion and AppInfo')
  const title = page.getByRole('button', { name: 'Styles' })
  const row = page.getByRole('checkbox', { name: 'Industrial' })
  await press(row)
  await expect(row).toBeChecked()
  // Both keys go to the row that the press has left focused: Space unticks it, Enter ticks it
  // again.
  await page.keyboard.press('Space')
  await expect(row).not.toBeChecked()
  await page.keyboard.press('Enter')
  await expect(row).toBeChecked()
  await expect(page.getByRole('checkbox', { name: 'Bohemian' })).toBeDisabled()

  // The arrow in the title is part of the title's button, so a press on it counts once.
  const { x, width, centre } = await boxOf(title)
  await page.mouse.click(x + width - 20, centre.y)
  await expect(row).toBeHidden()
  await title.press('Enter')
  await expect(row).toBeVisible()
})

test('a popin closes beside its card and with the keyboard, not by a touch on the card', async ({ page, show }) => {
  // Installed before the page loads, so that the popin's timers follow this clock and `runFor` can
  // skip them.
  await page.clock.install()
  await show('Dialogs')
  const question = page.getByText('Do you like what you planned?')
  for (const leave of [
    () => page.mouse.click(30, 700),
    () => page.keyboard.press('Escape'),
    () => press(page.getByTestId('closeBT')),
  ]) {
    await press(page.getByRole('button', { name: 'Popin', exact: true }))
    // Right after it has opened, no press closes it.
    await page.clock.runFor(500)
    // The popin would have had 500 ms to close after this touch, so finding it open means the
    // touch was ignored.
    await press(question)
    await page.clock.runFor(500)
    await expect(question).toBeVisible()
    await leave()
    await expect(question).toBeHidden()
  }
})

test('a title too long for its column is cut within the button', async ({ page, show }) => {
  await show('NimoButton')
  const button = await boxOf(page.getByTestId('longButton'))
  const column = await boxOf(page.getByTestId('longButton').locator('..'))
  expect(Math.abs(button.width - column.width)).toBeLessThan(2)
})

test('a disabled button lets no press through to what lies behind it', async ({ page, show }) => {
  await show('PPressable')
  const { x, y, centre } = await boxOf(page.getByTestId('inFront'))
  await page.mouse.click(x + 6, centre.y)
  await expect(page.getByTestId('pressedBehind')).toHaveText('Pressed 0 times')
  // Ten points above the button the same click does count. One press in all also shows that the
  // first click wasn't just counted late.
  await page.mouse.click(x + 6, y - 10)
  await expect(page.getByTestId('pressedBehind')).toHaveText('Pressed 1 times')
})
