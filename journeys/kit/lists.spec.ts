/*
 * Drives the gallery's long and sideways lists and checks where they stand after a drag, a key or
 * a search. `pinned` and `firstRow` read the alphabetical list by what is drawn at a point, so
 * they see what a user sees, not what is merely in the page. Scrolling takes time, so most
 * positions are polled. Other checks hold down the number of rows in the page while thousands of
 * entries can be reached.
 */
import type { Page } from '@playwright/test'

import { press, write } from '../hand'
import { boxOf, drag, expect, pointers, standsAt, test } from './gallery'

test.describe('AlphabeticalList', () => {
  test.beforeEach(async ({ show, page }) => {
    await show('AlphabeticalList')
    await expect(page.getByRole('button', { name: /^Arm bench 0/ })).toBeVisible()
  })

  /** The row right below the pinned header. */
  const firstRow = (page: Page) =>
    page.getByTestId('alphabet').evaluate(list => {
      // The point lies 60 below the list's top, under the header. Views come topmost first, and
      // the limit of 40 characters skips empty ones and containers that hold the text of many
      // rows.
      const { left, top } = list.getBoundingClientRect()
      return document
        .elementsFromPoint(left + 40, top + 60)
        .map(view => view.textContent)
        .find(text => text && text.length < 40)
    })
  const pinned = (page: Page) =>
    page.getByTestId('alphabet').evaluate(list => {
      const { left, top } = list.getBoundingClientRect()
      return document.elementFromPoint(left + 15, top + 20)?.textContent
    })

  for (const pointer of pointers) {
    test(`a ${pointer} on the letters walks through the sections`, async ({ page, hand }) => {
      const strip = await boxOf(page.getByRole('slider', { name: 'A–Z' }))
      // Letters are 14 points high and A has the code 65, so A gives 0.5 × 14 = 7, the middle of
      // the first letter, and C gives 35.
      const letter = (char: string) => strip.y + (char.charCodeAt(0) - 64.5) * 14
      const finger = await hand(pointer)

      await finger.down(strip.centre.x, letter('C'))
      await finger.up()
      await expect.poll(() => pinned(page)).toBe('C')
      await expect.poll(() => firstRow(page)).toBe('Coffee lamp 3')

      // Nothing begins with E or F: the next letter that has entries is G.
      await finger.down(strip.centre.x, letter('E'))
      await finger.up()
      await expect.poll(() => pinned(page)).toBe('G')

      // From G to K is four letters, so 56 points down. The finger stays on the screen for the
      // moves that follow.
      await drag(
        page,
        finger,
        { x: strip.centre.x, y: letter('G') },
        { y: letter('K') - letter('G') },
        { letGo: false },
      )
      await expect.poll(() => pinned(page)).toBe('K')
      // The finger leaves the strip by its lower end while still down; the list goes on to W
      // instead of staying at K.
      await finger.move(strip.centre.x, strip.y + strip.height + 40)
      await finger.move(strip.centre.x, strip.y + strip.height + 50)
      await expect.poll(() => pinned(page)).toBe('W')
      await finger.up()
    })
  }

  test('a typed letter jumps too', async ({ page }) => {
    await page.getByRole('slider', { name: 'A–Z' }).focus()
    await page.keyboard.press('o')
    await expect.poll(() => pinned(page)).toBe('O')
    // The arrow goes letter by letter, not section by section: N and M have no entries and lead on
    // to O, and the third press reaches L.
    await page.keyboard.press('ArrowUp')
    await page.keyboard.press('ArrowUp')
    await expect.poll(() => pinned(page)).toBe('O')
    await page.keyboard.press('ArrowUp')
    await expect.poll(() => pinned(page)).toBe('L')
  })

  test('5000 entries are searched and chosen from, with three screens of rows at most', async ({ page }) => {
    const rows = page.getByTestId('alphabet').getByRole('button')
    // A row counts as 40 high, so a list 600 high shows 15 rows and may hold 45.
    const screen = (await boxOf(page.getByTestId('alphabet'))).height / 40
    for (const char of ['g', 'w', 'a', 'l']) {
      await page.getByRole('slider', { name: 'A–Z' }).focus()
      await page.keyboard.press(char)
      await expect.poll(() => rows.count()).toBeLessThanOrEqual(screen * 3)
    }
    const search = page.getByPlaceholder('Search a category in the list')
    await write(search, 'shelf')
    await expect.poll(() => pinned(page)).toBe('B')
    // As a regular expression a lone bracket would be an error; here it has to be searched as
    // plain text.
    await write(search, '(')
    await expect(page.getByText('No result')).toBeVisible()
    await press(page.getByRole('button', { name: 'Clear search field' }))
    await write(search, 'garden shelf 4853')
    await expect(rows).toHaveCount(1)
    await press(rows)
    await expect(page.getByTestId('chosen')).toHaveText('Garden shelf 4853')
  })
})

test('a long list grows by slices and never draws all that it shows', async ({ page, show }) => {
  await show('Long list')
  const list = page.getByTestId('longList')
  const products = list.getByRole('button')
  // The first slice ends with product 11. `toBeHidden` also passes for an element that isn't
  // there.
  await expect(page.getByTestId('product11')).toBeAttached()
  await expect(page.getByTestId('product12')).toBeHidden()
  const { height } = await boxOf(list)
  await expect
    .poll(
      async () => {
        // Scrolling is part of the poll, because each slice makes the list longer and its end has
        // to be reached again.
        await list.evaluate(view => {
          view.scrollTop = view.scrollHeight
        })
        // `slice(7)` cuts off "product", so "product85" gives 85. Without an id the result is NaN,
        // which isn't greater than 70, and the poll goes on.
        return Number((await products.last().getAttribute('data-testid'))?.slice(7))
      },
      { intervals: [100] },
    )
    .toBeGreaterThan(70)
  // Rows of two products, 182 high.
  await expect.poll(async () => (await products.count()) / 2).toBeLessThanOrEqual(Math.ceil((height * 3) / 182))
})

test('a mouse moves a row of cards, lets it run out on a card, and opens only what it clicks', async ({
  page,
  show,
  hand,
}) => {
  await show('Rows')
  const mouse = await hand('mouse')
  const media = page.getByRole('button', { name: 'Media 0' })
  const before = await boxOf(media)
  // The button is held while the position is read, so this sees the row following the mouse,
  // before it runs out. The release must then not count as a click on the card.
  await drag(page, mouse, before.centre, { x: -100 }, { letGo: false })
  await standsAt(media, { x: before.x - 100 })
  await mouse.up()
  await expect(page.getByTestId('opened')).toHaveText('Nothing opened')

  const card = page.getByRole('button', { name: 'Card 0' })
  const { x, width, centre } = await boxOf(card)
  // Though the mouse moves only 120 points, the row has to stop a whole card further: the card's
  // width and a gap of 16.
  await drag(page, mouse, { x: centre.x + 60, y: centre.y }, { x: -120 }, { pause: 40 })
  await standsAt(card, { x: x - width - 16 })

  await press(page.getByRole('button', { name: 'View all' }))
  await expect(page.getByTestId('opened')).toHaveText('all')
  await expect(page.getByRole('button', { name: 'View all' })).toHaveCount(1)
})
