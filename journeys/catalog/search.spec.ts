/*
 * Drives the catalog search in a browser, from typing through scrolling and filtering to failures
 * and empty results. A test brings the app to the catalog, searches, and takes the number in the
 * result title as the promise that the cards must keep. The services record the requests they get,
 * which shows how often the app asked, and they take faults that last until they are healed.
 * Searching does not wait for an answer, so a test has to await the title before it reads numbers
 * or cards.
 */
import type { Page } from '@playwright/test'

import { press, write } from '../hand'
import { expect, test } from '../journey'
import type { Services } from '../services'
import { answerTracking, kept, skipOnboarding } from '../signedIn'

/**
 * Screens that were left stay in the page beneath the newer one, so the last title belongs to the
 * screen on top.
 */
const title = (page: Page, text: string | RegExp) => expect(page.getByTestId('navTitle').last()).toHaveText(text)
const cards = (page: Page) => page.getByTestId(/^searchPrd\d+ItemPicker$/)
/**
 * Takes 12 out of "armchair (12 results)". A title without a parenthesis gives NaN, and the text
 * is read once without waiting for it to change, so the title must have been awaited before.
 */
const count = async (page: Page) =>
  Number(/\((\d+)/.exec((await page.getByTestId('navTitle').last().textContent()) ?? '')?.[1])
async function toCatalog(page: Page) {
  await skipOnboarding(page, { asksTracking: true })
  await press(page.getByTestId('tabCatalog'))
  // The question about tracking is answered first, since it would take the keys that are typed meanwhile.
  await answerTracking(page)
  await expect(page.getByTestId('searchInputPrd0ItemPicker')).toBeVisible()
}
async function search(page: Page, text: string) {
  await write(page.getByTestId('searchInput'), text)
  await page.getByTestId('searchInput').press('Enter')
}
type Body = { suggest?: { tag_suggestion: { prefix: string } }; from?: number; size?: number }
/**
 * The cast checks nothing: suggestions and plain searches share this path, and a body tells which
 * it is by having `suggest` or not.
 */
const bodies = async (services: Services) => (await services.requests('/3/search')).map(({ body }) => body as Body)

test('a search is suggested while it is typed, shown to its end, and found again', async ({ page, services }) => {
  await toCatalog(page)
  const field = page.getByTestId('searchInput')
  await press(field)
  // All letters are sent at once: waiting for each would be a pause in typing on a busy machine.
  await Promise.all([...'armchair'].map(letter => page.keyboard.press(letter)))
  await expect(field).toHaveValue('armchair')
  await expect(page.getByTestId('categoryResult0BT')).toHaveAccessibleName('Armchairs')
  // A request without `suggest` yields an empty array, which flatMap drops, so what remains are
  // the prefixes in the order they were asked for.
  const suggested = async () => (await bodies(services)).flatMap(({ suggest }) => suggest?.tag_suggestion.prefix ?? [])
  // Suggestions are asked for at each pause, not for each letter. On a busy machine there may be some pauses.
  await expect.poll(async () => (await suggested()).at(-1)).toBe('armchair')
  // One request for each letter would make eight; three at most are accepted.
  expect((await suggested()).length).toBeLessThan(4)
  await field.press('Enter')
  await title(page, /^armchair \(\d+ results\)$/)
  await expect(cards(page).first()).toBeVisible()

  const total = await count(page)
  // Rows leave the page when they are scrolled away, so the names have to be gathered over many
  // passes. The set counts a card once, however often it is met.
  const seen = new Set<string>()
  let moves = 0
  // The wheel turns whatever lies under the pointer, so the pointer must be over the list first.
  await page.mouse.move(195, 500)
  // A failed count makes toPass run the block again after 100 ms. Of 60 passes, 30 scroll down by
  // 700 and 30 back up, until the names are complete.
  await expect(async () => {
    for (const name of await cards(page).evaluateAll(all => all.map(({ dataset }) => dataset.testid ?? '')))
      seen.add(name)
    // Scrolls down, and up again for cards that loaded after they were passed.
    await page.mouse.wheel(0, moves++ % 60 < 30 ? 700 : -700)
    // Names are not taken out of the set, so one card more than the title says fails as surely as
    // one that is missing.
    expect(seen.size).toBe(total)
  }).toPass({ intervals: [100] })
  // Rows that are out of sight are removed.
  await expect.poll(() => cards(page).count()).toBeLessThan(30)

  await press(page.getByTestId('backBT').last())
  await expect(field, 'the next search begins anew').toHaveValue('')
  await kept(page, '@search_store', 'armchair')
  // Locators look up their element at each use, so `field` still works in the reloaded page.
  await page.reload()
  await press(page.getByTestId('tabCatalog'))
  // Any word of a category counts.
  await write(field, 'lamp')
  await expect(page.getByTestId('categoryResult0BT')).toHaveAccessibleName('Floor lamps')
  await press(page.getByTestId('clearInputBT'))
  await expect(field).toBeFocused()
  await press(page.getByTestId('recentSearch0BT'))
  await title(page, `armchair (${total} results)`)
  await expect(cards(page).first()).toBeVisible()
})

test('each filter gives as many results as it says, and holds until it is taken off', async ({ page }) => {
  await toCatalog(page)
  await search(page, 'armchair')
  await title(page, /^armchair \(\d+ results\)$/)
  await press(page.getByTestId('filterBT'))
  // The names without their ticks, which are letters of the icon font.
  const brands = async () =>
    (await page.getByTestId(/^brandFilter\d+BT$/).allTextContents()).map(text => text.replace(/[\ue000-\uf8ff]/g, ''))
  // `brands` reads the list at once, without waiting, so the list must be there before.
  await expect(page.getByTestId('brandFilter0BT')).toBeVisible()
  await press(page.getByTestId('typeFilter0BT'))
  await expect(page.getByTestId('applyFilterBT')).toBeEnabled()
  // Taking the one filter off again leaves nothing to apply, hence the disabled button.
  await press(page.getByTestId('recapFilter0BT'))
  await expect(page.getByTestId('applyFilterBT')).toBeDisabled()
  await press(page.getByTestId('typeCategoryTitle'))
  await expect(page.getByTestId('typeFilter0BT')).toHaveCount(0)
  const before = await brands()
  await press(page.getByTestId('brandFilter0BT'))
  // The number at the end of the brand's label is its promise: a label that ends in 12 asks for
  // "Filters (12 results)".
  await title(page, `Filters (${/\d+$/.exec(before[0])?.[0]} results)`)
  // The other brands stay in the list, so that one can be added.
  expect(await brands()).toEqual(before)
  const color = page.locator('[data-testid^=colorFilter]:not([aria-disabled=true])').first()
  // Read after the title has followed the brand, so the number counts within that brand. Both
  // filters together must then give as many.
  const promised = Number(/\d+$/.exec((await color.textContent()) ?? '')?.[0])
  await press(color)
  await title(page, `Filters (${promised} results)`)
  await press(page.getByTestId('applyFilterBT'))
  await title(page, `armchair (${promised} results)`)
  await expect(cards(page)).toHaveCount(promised)
  // The brand and the colour; the type was taken off before.
  await expect(page.getByTestId('nbOfAppliedFiltersText')).toHaveText('2')

  await press(page.getByTestId('filterBT'))
  await press(page.getByTestId('resetFilterBT'))
  // Leaves the filters without applying the reset, so the two that were applied must still hold.
  await page.goBack()
  await expect(page.getByTestId('nbOfAppliedFiltersText')).toHaveText('2')
  await title(page, `armchair (${promised} results)`)
})

test('a start without a network says so, and the products come once it is back', async ({ page, services }) => {
  await services.fault({ service: 'platform', drop: true })
  await skipOnboarding(page)
  await press(page.getByTestId('tabCatalog'))
  await expect(page.getByTestId('catalogContainer').getByText('No Internet connection', { exact: true })).toBeVisible()
  // Nothing is pressed or reloaded after this, so the app has to notice by itself that the network
  // is back.
  await services.heal()
  await expect(page.getByTestId('searchInputPrd0ItemPicker')).toBeVisible()
  await expect(page.getByTestId('catalogContainer').getByText('No Internet connection', { exact: true })).toHaveCount(0)
})

test('a search that fails can be made again, and one without results leads on', async ({ page, services }) => {
  await toCatalog(page)
  // Set after the catalog has loaded, and for the search path alone, so that the search is what
  // fails.
  await services.fault({ service: 'platform', path: '/3/search', status: 500 })
  await search(page, 'lamp')
  await press(page.getByRole('button', { name: 'Retry' }))
  await services.heal()
  await title(page, /^lamp \(\d+ results\)$/)
  await press(page.getByTestId('backBT').last())
  await search(page, 'xylophone')
  await press(page.getByRole('button', { name: 'Search from community content' }))
  await press(page.getByRole('button', { name: 'Edit search' }).last())

  await search(page, 'toilet')
  await title(page, 'toilet (2 results)')
  await press(page.getByRole('button', { name: 'Search from community content' }))
  await expect(page.getByTestId('searchResultsScreen')).toHaveCount(2)
  // Without `last()` the check also fails if two such buttons are shown, so the catalog results
  // beneath may not offer one.
  await expect(page.getByRole('button', { name: 'Edit search' }), 'no user has made one').toBeVisible()
  await press(page.getByTestId('backBT').last())
  await title(page, 'toilet (2 results)')
})
