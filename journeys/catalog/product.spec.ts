/*
 * Checks the sheet of a product in a browser: alone at its own address, and over the plan, where
 * it adds or replaces things. `open` loads the sheet directly, so these journeys don't depend on
 * the lists of the catalog. Several steps hold back, refuse or alter an answer to bring about a
 * state that is hard to meet otherwise. Journeys started with `member` run signed in, which
 * changing one's own product needs; the others skip the onboarding as a guest.
 */
import type { Page } from '@playwright/test'

import { press, settled, write } from '../hand'
import { test } from '../journey'
import { openPlan, said, thingsInSight } from '../planner/plan'
import { answerTo, loseAnswer } from '../services'
import { expect, nameOf, skipOnboarding, test as member } from '../signedIn'

// The app offers the shops of a country, which it guesses from the device's time zone.
test.use({ timezoneId: 'Europe/London' })

const SOFA = 1278751
/** The same sofa in its second colour. */
const OTHER_SOFA = 3557095
const LAMP = 2425207
/** This armchair is sold in Italy, France and Germany only. */
const ARMCHAIR = 5439757
const name = (page: Page) => page.getByTestId('productNameText')
/**
 * Loads the page anew, for example “/en/product/product-sheet/1278751”. The id may be a text, so
 * that a product that doesn't exist can be asked for.
 */
async function open(page: Page, id: number | string, kind: 'product' | 'user-product' = 'product') {
  await page.goto(`/en/${kind}/product-sheet/${id}`)
}

test('a sofa shows its size and its colours, turns in 3D, and leads to others like it', async ({ page }) => {
  await skipOnboarding(page)
  // A promise runs its function at once, so `send` is already the real one when the route is set
  // up. Calling it lets the waiting searches go.
  let send = () => {}
  const mayCome = new Promise<void>(resolve => (send = resolve))
  // The page itself comes with its colours, so only the search that leaves this product out has to wait.
  await page.route('**/3/search?*', async route => {
    if (route.request().postData()?.includes('external_id')) await mayCome
    await route.continue()
  })
  await open(page, SOFA)
  await expect(name(page)).toHaveText('Jorivelen sofa')
  const placeOfFacts = () => page.getByText('230 cm', { exact: true }).boundingBox()
  await settled(page)
  await expect(page.getByTestId('related')).toHaveCount(0)
  // The place is measured while the related products are missing, and after the page has come to
  // rest. The same place after they appear shows that they don't push the facts away while
  // somebody reads them.
  const place = await placeOfFacts()
  expect(place).not.toBeNull()
  send()
  await expect(page.getByTestId('related')).toBeVisible()
  expect(await placeOfFacts()).toEqual(place)
  for (const size of ['230 cm', '96 cm', '80 cm']) await expect(page.getByText(size, { exact: true })).toBeVisible()

  const picture = page.getByTestId('productImage').locator('img').last()
  const before = await picture.getAttribute('src')
  await press(page.getByTestId('color1BT'))
  await expect(page.getByTestId('color1BT')).toHaveAttribute('aria-pressed', 'true')
  await expect(picture).not.toHaveAttribute('src', before ?? '')
  await press(page.getByTestId('shareBT'))
  const shared = page.getByRole('alertdialog')
  // A colour is a product with an id of its own, so the shared address has to change with the
  // colour that is chosen.
  await expect(shared, 'the page of the sofa in this colour').toContainText(`/en/product/product-sheet/${OTHER_SOFA}`)
  await press(shared.getByRole('button', { name: 'Cancel' }))

  await press(page.getByTestId('switch3DBT'))
  await expect(async () => expect(await said(page, 'lifecycle')).toContain('loadingCompleted')).toPass()
  const thing = page.frameLocator('iframe').locator('canvas')
  const { x, y, width } = (await thing.boundingBox()) ?? { x: 0, y: 0, width: 0 }
  await page.mouse.move(x + width / 2, y + 100)
  await page.mouse.down()
  // Taken after the button is down, so that what the press itself changes isn't mistaken for a
  // turn. The poll then waits for a picture whose bytes differ. The button stays down until then.
  const still = await thing.screenshot()
  await page.mouse.move(x + width - 20, y + 100, { steps: 5 })
  await expect.poll(async () => (await thing.screenshot()).equals(still)).toBe(false)
  await page.mouse.up()

  await press(page.getByTestId('related'))
  const other = page.getByTestId('relativePrd0ItemPicker')
  const title = await nameOf(other)
  await press(other)
  await expect(name(page)).toHaveText(title)
  // The next sheet starts with its details and a picture, though the one before was left in 3D and
  // at its related products.
  await expect(page.getByTestId('details')).toHaveAttribute('aria-selected', 'true')
  await expect(page.getByTestId('productImage')).toBeVisible()
})

test('a shop that sells here opens, learns who sent the visitor, and leads back', async ({ page, context }) => {
  await skipOnboarding(page)
  await open(page, ARMCHAIR)
  await expect(name(page)).toBeVisible()
  await open(page, LAMP)
  // The wait begins before the press and is awaited after it. Begun later, it could miss the
  // window; awaited here, it would wait for a press that never comes.
  const popup = page.waitForEvent('popup')
  await press(page.getByTestId('openWebsiteBT'))
  const shop = await popup
  expect(shop.url()).toContain('utm_source=rovelle')
  // The press closes its own window, perhaps before the browser has said that it arrived.
  await press(shop.getByRole('link', { name: 'Back to the app' })).catch(error => {
    // A press that fails because the window has gone is what was wanted. With the window still
    // open the failure is real and is passed on.
    if (!shop.isClosed()) throw error
  })
  await expect.poll(() => context.pages()).toEqual([page])
  await expect(page.getByTestId('openWebsiteBT')).toBeVisible()
  await open(page, ARMCHAIR)
  // The name has to be there first, or the missing button might just mean that the sheet is still
  // loading. The device is in London, and this armchair isn't sold there.
  await expect(name(page)).toBeVisible()
  await expect(page.getByTestId('openWebsiteBT')).toHaveCount(0)
})

test('a deleted product says so, and one that failed to load can be loaded again', async ({ page, services }) => {
  await skipOnboarding(page)
  // No product has this id. Its sheet still opens, but the actions that need a product have to be
  // disabled.
  await open(page, 'nothing')
  await expect(page.getByText('This product no longer exists.')).toBeVisible()
  for (const action of ['favoriteBT', 'shareBT', 'addItemBT']) await expect(page.getByTestId(action)).toBeDisabled()
  await services.fault({ service: 'platform', path: '/3/products/', status: 500 })
  await open(page, SOFA)
  await expect(page.getByTestId('addItemBT')).toBeDisabled()
  // Pressed while the fault still holds and lifted right after, so the app may meet one more
  // failure before the sofa comes.
  await press(page.getByRole('button', { name: 'Retry' }))
  await services.heal()
  await expect(name(page)).toBeVisible()
})

member(
  'who made a product can change it, and sees what the server has when that fails',
  async ({ page, services, shift }) => {
    await open(page, 810_110, 'user-product')
    await expect(page.getByTestId('productCreatorUsername')).toHaveText('Emma Hartley')
    await expect(page.getByTestId('favoriteBT')).toHaveCount(0)
    // Doesn't wait for the result, because some callers expect the new name and others a dialog.
    const rename = async (text: string) => {
      await press(page.getByTestId('editBT'))
      await write(page.getByTestId('productNameInput'), text)
      await press(page.getByTestId('validateBT'))
    }
    await rename('Ladder for books')
    await expect(name(page)).toHaveText('Ladder for books')
    // The server refuses this change, so the old name has to come back after the dialog.
    await services.fault({ service: 'platform', method: 'PUT', path: '/api/3/userProducts', status: 500, times: 1 })
    await rename('Lost')
    await press(page.getByRole('alertdialog').getByRole('button', { name: 'Ok' }))
    await expect(name(page)).toHaveText('Ladder for books')
    // Here the change reaches the server and just the answer is lost. The app shows the same
    // dialog as for a refusal, yet the new name has to appear. It can't simply restore the old
    // name after a failure, but has to go by what the server holds.
    await loseAnswer(page, /userProducts\/810110/, shift)
    await rename('Arrived')
    await press(page.getByRole('alertdialog').getByRole('button', { name: 'Ok' }))
    await expect(name(page)).toHaveText('Arrived')

    // Passes on the real answer with the maker's picture taken out, so the rest of the sheet is
    // what the server gives.
    await page.route('**/user-product/810202', async route => {
      const response = await answerTo(route, shift)
      const product = (await response.json()) as { user: object }
      await route.fulfill({ response, json: { ...product, user: { ...product.user, avatar: null } } })
    })
    await open(page, 810_202, 'user-product')
    const maker = page.getByTestId('productCreatorUsername').locator('..')
    // The two texts stand side by side without a space: “L” for the missing picture, then “Lucas
    // Moreau”.
    await expect(maker, 'the initial and the name of a maker without a picture').toHaveText('LLucas Moreau')
    for (const action of ['editBT', 'favoriteBT']) await expect(page.getByTestId(action)).toHaveCount(0)
  },
)

member(
  'over the plan, a sheet has the colour of its card, turns in 3D, and adds the product or replaces one; filters stay',
  async ({ page }) => {
    const names = async () => (await thingsInSight(page)).map(thing => thing.name)
    await openPlan(page)
    await press(page.getByTestId('addFromCatalogBT'))
    await press(page.getByTestId('productsTab'))
    await press(page.getByRole('button', { name: 'Armchairs', exact: true }))
    await press(page.getByTestId('filterBT'))
    await press(page.getByTestId('brandFilter0BT'))
    await press(page.getByTestId('applyFilterBT'))
    const filters = page.getByTestId('nbOfAppliedFiltersText')
    await expect(filters).toHaveText('1')
    const armchair = await nameOf(page.getByTestId('searchPrd0ItemPicker'))
    // Matches the colour on the card as well as on the sheet above it. The first is the one on the
    // card, the last the one on the sheet.
    const colour = page.getByRole('button', { name: 'Linen, thyme' })
    await press(colour.first())
    await press(page.getByTestId('searchPrd0InfoBT'))
    await expect(name(page)).toHaveText(armchair)
    await expect(colour.last(), 'the colour that its card shows').toHaveAttribute('aria-pressed', 'true')
    await press(page.getByRole('dialog').getByTestId('switch3DBT'))
    // One frame is that of the plan, the other that of the sheet.
    await expect(page.locator('iframe')).toHaveCount(2)
    await press(page.getByTestId('addItemBT'))
    await expect.poll(names).toContain(armchair)

    await press(page.getByTestId('replaceBT'))
    // Takes the second card, since the first could be the armchair that is to be replaced.
    const other = await nameOf(page.getByTestId('searchPrd1ItemPicker'))
    await press(page.getByTestId('searchPrd1InfoBT'))
    await expect(name(page)).toHaveText(other)
    await press(page.getByRole('dialog').getByRole('button', { name: 'Replace', exact: true }))
    await expect.poll(names).toContain(other)
    // Checked after the new name has appeared, when the replacement is done. Finding both would
    // mean that the product was added and not replaced.
    expect(await names()).not.toContain(armchair)

    await press(page.getByTestId('addFromCatalogBT'))
    await expect(filters, 'the catalog opens with its filters').toHaveText('1')
  },
)
