/*
 * Walks through the catalog in a browser: rooms with their rows of furniture, brands and latest
 * products by region, and families that fail to load or are empty. Each journey enters through
 * `toTab` and follows the title of the topmost screen with `title`. Counts are read from the page
 * and compared with the title of the list they lead to, so they don't depend on the exact stock.
 * Faults are set before the step that asks for the data, and lifted once the page has shown how it
 * copes.
 */
import type { Page } from '@playwright/test'

import { press, stopTimers, write } from '../hand'
import { expect, nameOf, test } from '../journey'
import { answerTracking, skipOnboarding } from '../signedIn'

/**
 * Screens that were left open below can have a title too, hence the last one. A string has to
 * match the whole title, a pattern just a part unless it is anchored.
 */
const title = (page: Page, text: string | RegExp) => expect(page.getByTestId('navTitle').last()).toHaveText(text)
async function toTab(page: Page, tab: string) {
  await skipOnboarding(page, { asksTracking: true })
  await press(page.getByTestId('tabCatalog'))
  await answerTracking(page)
  await press(page.getByTestId(tab))
}

test('a room shows its furniture by kinds, each row to its end, and all of a kind at once', async ({
  page,
  services,
}) => {
  await toTab(page, 'catalogProductsTab')
  await expect(page.getByTestId('category0Details')).toHaveText(/^[1-9]\d* Products$/)
  // Takes the name that stands before the last two parts of the file: “livingroom.ab12.webp” gives
  // “livingroom”. A picture that hasn't got such an address gives undefined and keeps the poll
  // going. The order of the rooms is compared as well.
  const pictures = () =>
    page
      .getByTestId(/^collectionItem\dBT$/)
      .locator('img')
      .evaluateAll(all => all.map(picture => /(\w+)\.\w+\.webp$/.exec((picture as HTMLImageElement).src)?.[1]))
  await expect
    .poll(pictures, 'the picture of each room')
    .toEqual('livingroom bedroom kitchen bathroom dinningroom office babykids entertainment outdoor'.split(' '))
  // One search fails and another is held back. The room has to go on saying “Loading…” meanwhile,
  // and still fill its rows after the held answers are released.
  await services.fault({ service: 'platform', path: '/3/search', status: 500, times: 1 })
  const search = await services.fault({ service: 'platform', path: '/3/search', held: true })
  await press(page.getByTestId('collectionItem0BT'))
  await title(page, 'Living room')
  await expect(page.getByTestId('F71C0HNbOfHitsText')).toHaveText('Loading…')
  await services.heal(search)

  // Climbs three levels from the title to the element that holds the whole row. A change in how
  // the row is nested has to be followed here.
  const row = page.getByTestId('F71C3HTitle').locator('xpath=../../..')
  await row.scrollIntoViewIfNeeded()
  await expect(row.getByTestId('browsePrd0ItemPicker')).toBeVisible()
  const hits = page.getByTestId('F71C3HNbOfHitsText')
  // Waits for a digit first, since `parseInt` would give NaN for a text such as “Loading…”.
  await expect(hits).toHaveText(/\d/)
  const count = parseInt((await hits.textContent()) ?? '')
  expect(count).toBeGreaterThan(20)
  // Tries again from the start, with the mouse put back on the row each time. The short timeout
  // lets the next turn of the wheel come soon. Cards are numbered from zero: of 25, the last is
  // 24, and a card 25 must not exist.
  await expect(async () => {
    // The rows above may still grow and push this one away from the mouse.
    await row.hover()
    await page.mouse.wheel(600, 0)
    await expect(row.getByTestId(`browsePrd${count - 1}ItemPicker`)).toBeInViewport({ timeout: 200 })
  }).toPass()
  await expect(row.getByTestId(`browsePrd${count}ItemPicker`)).toHaveCount(0)

  await press(page.getByTestId('F71C3HShowAllBT'))
  await title(page, `Side tables (${count})`)
})

test('the brands are those of the region, found without their accents; so are the latest products', async ({
  page,
}) => {
  await toTab(page, 'searchInputTab')
  const latest = () =>
    page.getByTestId(/^searchInputPrd\dItemPicker$/).evaluateAll(cards => cards.map(card => card.ariaLabel))
  // `evaluateAll` doesn't wait for elements and would give an empty list on a page that is still
  // loading, so the first card is asked for beforehand.
  await nameOf(page.getByTestId('searchInputPrd0ItemPicker'))
  const latestOfAll = await latest()
  await press(page.getByTestId('catalogBrandsTab'))
  await write(page.getByPlaceholder('Search a brand'), 'breV')
  // A list of one pattern also demands that exactly one brand is left. “breV” differs from
  // “Brévanne” in its accent and in its capitals.
  await expect(page.getByTestId(/^brandItem\d+BT$/)).toHaveText([/Brévanne/])
  await press(page.getByTestId('brandItem0BT'))
  await title(page, 'Brévanne')
  // The last row, “Others”, has what the rows above leave.
  await page.mouse.move(195, 500)
  await expect(async () => {
    await page.mouse.wheel(0, 700)
    await expect(page.getByTestId('C10HShowAllBT')).toBeInViewport({ timeout: 200 })
  }).toPass()
  // The last row comes first, because the page has just been scrolled to it. A row “Lamps” with 12
  // hits has to lead to “Lamps (12)”.
  for (const row of ['C10H', 'C0H']) {
    const kind = (await page.getByTestId(`${row}Title`).textContent()) ?? ''
    const hits = page.getByTestId(`${row}NbOfHitsText`)
    await expect(hits).toHaveText(/\d/)
    const count = parseInt((await hits.textContent()) ?? '')
    await press(page.getByTestId(`${row}ShowAllBT`))
    await title(page, `${kind} (${count})`)
    await page.goBack()
  }
  await press(page.getByTestId('backBT').last())

  await press(page.getByTestId('catalogSelectorBT'))
  await press(page.getByTestId('USBT'))
  await press(page.getByTestId('validateBT'))
  await title(page, 'US Catalog')
  // The search text from the other region still applies, and no brand of this one matches it.
  await expect(page.getByText('No match found')).toBeVisible()
  await write(page.getByPlaceholder('Search a brand'), 'quil')
  await expect(page.getByTestId('brandItem0BT')).toContainText('Quillon')
  await press(page.getByTestId('searchInputTab'))
  await expect.poll(latest).not.toEqual(latestOfAll)
  // The products that users made are the same in every region.
  await press(page.getByTestId('catalogCommunityContentTab').first())
  await title(page, 'All catalogs')
  await expect(page.getByTestId('catalogSelectorBT')).toHaveCount(0)
  // What users made has a search of its own.
  const field = page.getByPlaceholder('Search from community content')
  await write(field, 'lamp')
  await field.press('Enter')
  await title(page, 'lamp (11 results)')
  await press(page.getByTestId('backBT').last())
  await expect(field).toHaveValue('')
})

test('families that fail to load can be loaded again, and an empty one says so', async ({ page, services }) => {
  // The clock has to be in place before the app starts, so that the timers of its retries can be
  // moved on by hand.
  await page.clock.install()
  const fault = await services.fault({ service: 'storage', path: '/data/appConfig/40/prod/decoration', status: 500 })
  await toTab(page, 'catalogDecorationsTab')
  // The app tries a few more times before it shows that loading failed.
  const retry = page.getByRole('button', { name: 'Retry' })
  await expect(retry).toBeVisible()
  // A minute passes in steps of a second, which leaves room for answers to come in between. Fewer
  // than 15 requests in that time show that the app doesn't ask without pause.
  for (let second = 0; second < 60; second++) await page.clock.runFor(1000)
  expect((await services.requests('/prod/decoration')).length).toBeLessThan(15)
  // From now on it tries only when it is told to.
  await page.evaluate(stopTimers, 15_000)
  await page.clock.runFor(15_000)
  await press(retry)
  // The fault ends only after the press, so the first request of this retry may still fail.
  await services.heal(fault)
  const lighting = page.getByRole('button', { name: 'Lighting', exact: true })
  await expect(lighting, 'what is loaded by “Retry”').toBeVisible()
  await press(lighting)
  await title(page, 'Lighting')
  const shelf = page.getByTestId(/category0BT$/).last()
  const kind = await nameOf(shelf)
  await press(shelf)
  // The count must not begin with a zero, so “(12)” passes and “(0)” doesn't: the shelf has to
  // lead to something.
  await title(page, new RegExp(`^${kind} \\([1-9]\\d*\\)$`))
  await press(page.getByTestId('backBT').last())
  await title(page, 'Lighting')
  await press(page.getByTestId('backBT').last())

  await press(page.getByTestId('catalogMaterialsTab'))
  const search = page.getByTestId('bayCategoryChooserScreen').last().getByTestId('openSearchBT')
  await expect(search, 'a search among materials').toBeVisible()
  await press(search)
  await press(page.getByTestId('backBT').last())

  await press(page.getByTestId('catalogProductsTab'))
  await expect(page.getByTestId('category1Details')).toHaveText(/^[1-9]/)
  // This answer succeeds but holds nothing, which the app has to tell apart from a failure. It is
  // set after the counts of the rooms have loaded, so just the searches that follow are empty.
  await services.fault({ service: 'platform', path: '/3/search', body: { results: [], aggregations: { nbHits: 0 } } })
  await press(page.getByTestId('collectionItem1BT'))
  await expect(page.getByText('0 Product', { exact: true }).first()).toBeVisible()
  await expect(page.getByTestId('browsePrd0ItemPicker')).toHaveCount(0)
})
