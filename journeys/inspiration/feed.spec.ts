/*
 * Scrolls, filters and interrupts the feed of room pictures, and checks it from two sides: the
 * tiles on the page and, through `asked`, the queries that reached the service. Pictures come in
 * pages of twelve, so the offsets tell whether a page was left out or asked for twice. The record
 * of queries grows throughout a test, which is why later checks pick out the ones they mean.
 * Faults are set before the step that is to meet them.
 */
import type { Page } from '@playwright/test'

import { press, write } from '../hand'
import { expect, test } from '../journey'
import type { Services } from '../services'
import { skipOnboarding } from '../signedIn'

/**
 * The pattern is anchored at both ends, so the tiles named `fewDiscoverItem…`, which meet the
 * filters, aren't counted among these.
 */
const tiles = (page: Page) => page.getByTestId(/^discoverItem\d+BT$/)
/**
 * Turns each query into one line, such as 'offset 12, category 1'. The names keep the order in
 * which they were sent, so the expected texts depend on that order.
 */
const asked = async (services: Services) =>
  (await services.requests('/ajax/inspiration')).map(({ query }) =>
    Object.entries(query)
      .map(([name, value]) => `${name} ${value}`)
      .join(', '),
  )
async function scroll(page: Page, by: number) {
  // The wheel turns whatever lies under the mouse, so the mouse has to be over the feed first.
  await page.mouse.move(195, 500)
  await page.mouse.wheel(0, by)
}
/**
 * The feed grows while it is scrolled, so one long turn wouldn't reach its end. Each round scrolls
 * on and gives the tile 300 ms to show, until it does. `last` counts from zero: of 40 pictures it
 * is 39.
 */
const toTheEnd = (page: Page, last: number) =>
  expect(async () => {
    await scroll(page, 1500)
    await expect(page.getByTestId(`discoverItem${last}BT`)).toBeInViewport({ timeout: 300 })
  }).toPass()

test('rooms of others follow each other to the end, and the way back is short', async ({ page, services }) => {
  // The waiting starts before the app is opened, and its promise is awaited only afterwards.
  // Started later, it could miss the first answer.
  const first = page
    .waitForResponse(/ajax\/inspiration/)
    .then(response => response.json() as Promise<{ total: number }>)
  await skipOnboarding(page)
  const { total } = await first
  await toTheEnd(page, total - 1)
  // A total of 30 makes three pages, with the offsets 0, 12 and 24. As the whole list is compared,
  // a page asked for twice or one beyond the end would fail.
  const pages = Array.from({ length: Math.ceil(total / 12) }, (_, i) => `offset ${12 * i}, category 1`)
  expect(await asked(services)).toEqual(pages)
  await press(page.getByTestId('scrollToTopBT'))
  await expect(page.getByTestId('discoverItem0BT')).toBeInViewport()
})

test.describe('on a tablet', () => {
  test.use({ viewport: { width: 768, height: 1024 } })

  test('turning the phone keeps the same pictures in view', async ({ page }) => {
    await skipOnboarding(page)
    // Counts the different left edges of the first four tiles. In three columns the fourth tile
    // stands under one of the others, which gives 3; in four columns each has its own edge.
    const columns = () =>
      page
        .getByTestId(/^discoverItem[0-3]BT$/)
        .evaluateAll(tiles => new Set(tiles.map(tile => tile.getBoundingClientRect().left)).size)
    const picture = page.getByTestId('discoverItem13BT')
    // Until the feed has come, the page is shorter.
    await expect(picture).toBeAttached()
    await scroll(page, 900)
    await expect(picture).toBeInViewport({ ratio: 0.9 })
    await page.setViewportSize({ width: 1024, height: 768 })
    // Waits for the new layout before looking for the picture, which might otherwise be found in
    // view while the old one still stands.
    await expect.poll(columns).toBe(4)
    await expect(picture).toBeInViewport({ ratio: 0.9 })
    await page.setViewportSize({ width: 768, height: 1024 })
    await expect.poll(columns).toBe(3)
    await expect(picture).toBeInViewport({ ratio: 0.9 })
  })
})

test.describe('in a low window', () => {
  test.use({ viewport: { width: 512, height: 384 } })

  test('the way into the community leaves the hearts beside it in reach', async ({ page }) => {
    await skipOnboarding(page)
    await expect(page.getByRole('button', { name: 'Access to the community' })).toBeInViewport({ ratio: 1 })
    // The heart has to take the press itself. If the way into the community lay over it, the
    // invitation to sign up wouldn't come.
    await press(page.getByTestId('addImageToCollection1BT'))
    await expect(page.getByText('Sign up to create your first collection')).toBeVisible()
  })
})

test('filters hold until they are taken off, and few rooms have similar ones below them', async ({
  page,
  services,
}) => {
  await skipOnboarding(page)
  // The rooms that are found show from the first one on, however far somebody has come in the feed.
  await expect(tiles(page).first()).toBeVisible()
  await scroll(page, 2000)
  await press(page.getByTestId('discoverFiltersBT'))
  // Nothing has been changed yet, so there is nothing to apply.
  await expect(page.getByTestId('applyFilterBT')).toBeDisabled()
  await press(page.getByRole('button', { name: 'Rooms', exact: true }))
  // Another room takes the place of the first, and a second press takes a filter off again.
  const room = (name: string) => page.getByRole('checkbox', { name })
  await press(room('Kitchen'))
  // Three presses leave the living room chosen: on, off, on. The requests below carry this one
  // room only.
  for (const isOn of [true, false, true]) {
    await press(room('Living room'))
    await expect(room('Living room')).toBeChecked({ checked: isOn })
  }
  await expect(room('Kitchen')).not.toBeChecked()
  await press(page.getByRole('button', { name: 'Styles', exact: true }))
  await press(page.getByTestId('styleShowAllBT'))
  await press(page.getByRole('checkbox', { name: 'Contemporary' }))
  await press(page.getByTestId('applyFilterBT'))
  await expect(page.getByText('You may also like')).toBeInViewport()
  await expect(tiles(page).first()).toBeVisible()
  await expect(page.getByTestId(/^fewDiscoverItem/), 'the rooms that meet the filters').toHaveCount(3)
  await expect(page.getByTestId('fewDiscoverItem2BT')).toBeEnabled()
  await press(page.getByTestId('addImageToCollection0BT').first())
  const signUp = page.getByText('Sign up to create your first collection')
  await expect(signUp, 'the heart of a room that meets the filters').toBeVisible()
  await page.goBack()
  // The first query has all the filters. The two for similar rooms each let one go: first the
  // category, then the style.
  const found = ['room 71, style 19, category 1', 'room 71, style 19', 'room 71, category 1']
  // The beginning 'offset 0, room' leaves out the feed without filters, which starts with 'offset
  // 0, category'. The order of the three is checked as well.
  await expect
    .poll(async () => (await asked(services)).filter(query => query.startsWith('offset 0, room')))
    .toEqual(found.map(filters => `offset 0, ${filters}`))

  // Leaves the feed and comes back before the filters are opened again, so the ones taken off next
  // must have outlasted the change of tabs.
  await press(page.getByTestId('tabProfile'))
  await press(page.getByTestId('tabInspi'))
  await press(page.getByTestId('discoverFiltersBT'))
  await press(page.getByTestId('recapStyleFilterBT'))
  await press(page.getByTestId('recapStaffPicksFilterBT'))
  await press(page.getByTestId('applyFilterBT'))
  await expect(page.getByText('You may also like')).toHaveCount(0)
  await expect(tiles(page).first()).toBeVisible()
  // The whole text has to match, because the earlier queries begin in the same way and go on with
  // a style or a category. Both of those are gone now, and the room alone is asked for once.
  await expect.poll(async () => (await asked(services)).filter(query => query === 'offset 0, room 71')).toHaveLength(1)

  // Without any other filter, a brand still has fewer pictures than all.
  const apply = async () => {
    // Answers to what was asked before may still come.
    const request = page.waitForRequest(/ajax\/inspiration.*offset=0/)
    await press(page.getByTestId('applyFilterBT'))
    // Takes the answer to this very request. Waiting for just any response could return the total
    // of an earlier choice.
    const answer = await (await request).response()
    return ((await answer?.json()) as { total: number }).total
  }
  await press(page.getByTestId('discoverFiltersBT'))
  await press(page.getByRole('button', { name: 'Brands', exact: true }))
  await press(page.getByTestId('brand0BT'))
  await press(page.getByTestId('recapBrandFilterBT'))
  await expect(page.getByTestId('recapBrandFilterBT'), 'a brand that was taken off again').toHaveCount(0)
  await press(page.getByTestId('resetFilterBT'))
  await expect(page.getByTestId(/^recap/), 'no filter is left').toHaveCount(0)
  // The total without any filter, against which the brand's is measured below.
  const all = await apply()
  await press(page.getByTestId('discoverFiltersBT'))
  await press(page.getByRole('button', { name: 'Brands', exact: true }))
  await expect(page.getByTestId(/^brand\d+BT$/), 'the brands that are offered first').toHaveCount(8)
  await press(page.getByTestId('brandShowAllBT'))
  const brands = page.getByTestId('filterDetail')
  // The press that follows names no brand, so the search has to narrow the list to the one that is
  // meant.
  await write(brands.getByRole('searchbox'), 'zef')
  await press(brands.getByRole('checkbox'))
  expect(await apply()).toBeLessThan(all)
  // What the brand has made comes first among the products of a picture, and each leads to its page.
  await press(tiles(page).first())
  await press(page.getByTestId('productItem0ItemPicker'))
  await expect(page.getByRole('dialog', { name: 'Product' })).toContainText('Zefiran')
})

test('a page that fails to load is asked for again, and no picture is missing', async ({ page, services }) => {
  // `skip: 1` lets the first page through and `times: 1` fails only the second, so the repeated
  // request for it succeeds.
  await services.fault({ service: 'webService', path: '/ajax/inspiration', status: 500, skip: 1, times: 1 })
  await skipOnboarding(page)
  // Until the first pictures have come, there is nothing to scroll.
  await expect(page.getByTestId('discoverItem11BT')).toBeAttached()
  await scroll(page, 600)
  // The second page holds the tiles 12 to 23, so its last one shows that the page came whole.
  await expect(page.getByTestId('discoverItem23BT')).toBeAttached()
  // Offset 12 stands twice: once failed, once asked again. Only the first three queries are
  // compared, as scrolling may already have asked for further pages.
  expect((await asked(services)).slice(0, 3)).toEqual(
    ['offset 0', 'offset 12', 'offset 12'].map(query => `${query}, category 1`),
  )
})

test('a feed that is empty or never came can be asked for, and comes by itself with the connection', async ({
  context,
  page,
  services,
}) => {
  const path = '/ajax/inspiration'
  const empty = await services.fault({ service: 'webService', path, body: { total: 0, images: [] } })
  await skipOnboarding(page)
  const pictures = /\.(jpe?g|png|webp)/
  // Set before the catalogue is opened, so that the brand's picture fails to load there. The last
  // check needs a picture that was missing.
  await page.route(pictures, route => route.abort())
  await press(page.getByTestId('tabCatalog'))
  const brand = page.getByTestId('sponsoredBrands').first()
  await expect(brand).toBeVisible()
  await press(page.getByTestId('tabInspi'))
  await press(page.getByRole('button', { name: 'Clear filters' }))
  await expect(page.getByText("We don't have any results to display.")).toBeVisible()
  // In this order, as the feed may still be asking for similar pictures, which are not to come.
  await services.fault({ service: 'webService', path, status: 500 })
  // Lifts only the empty answer and leaves the 500 in force, so that Retry now meets a failure.
  await services.heal(empty)
  await press(page.getByRole('button', { name: 'Retry' }))
  // A failure isn't an empty result: the text about having no results has to go, while the way to
  // ask again stays.
  await expect(page.getByText("We don't have any results to display.")).toHaveCount(0)
  await expect(page.getByRole('button', { name: 'Retry' })).toBeVisible()
  // The network goes first, because the healed services could bring the feed at once.
  await context.setOffline(true)
  await services.heal()
  await expect(page.getByText('No Internet connection', { exact: true })).toBeVisible()
  // Pictures are let through while the network is still off, so none is stopped here once the
  // connection returns.
  await page.unroute(pictures)
  await context.setOffline(false)
  // Nothing is pressed between the return of the network and this check, so the feed must have
  // asked by itself.
  await expect(tiles(page).first()).toBeVisible()
  await expect(page.getByText('No Internet connection', { exact: true })).toHaveCount(0)
  await press(page.getByTestId('tabCatalog'))
  // An image that failed to load has a natural width of 0, whatever room it takes up on the page.
  const width = () =>
    brand
      .locator('img')
      .first()
      .evaluate(picture => (picture as HTMLImageElement).naturalWidth)
  await expect.poll(width, 'a picture that was missing without a connection').toBeGreaterThan(0)
})
