/*
 * Drives the catalog from an open plan and checks each result both in what the plan shows, through
 * `thingsInSight`, and in the messages that `said` reads from the planner's page. The first test
 * adds an armchair, replaces it, and then lets a product request come back empty. The second
 * replaces one sofa from three tabs in turn. The message names `addProducts` and `replaceItem`
 * tell adding from replacing. The steps lean on the selection that the step before left, so their
 * order matters.
 */
import { press, settled, write } from '../hand'
import { expect, nameOf, test } from '../signedIn'
import { alert, choose, find, openPlan, said, tap, thingsInSight, touch } from './plan'

test('a product of the catalog comes into the plan, another one takes its place, and the catalog opens where it was left', async ({
  page,
  services,
}) => {
  const cards = page.getByTestId(/^searchPrd\d+ItemPicker$/)
  const title = page.getByTestId('navTitle').last()
  await openPlan(page)
  const rooms = (await thingsInSight(page)).filter(({ type }) => type === 'floor')
  // Without a second argument this measures from the middle of the screen: a thing at (195, 722)
  // is 300 away. The check after adding passes the added thing as `from` instead.
  const away = ({ x, y }: { x: number; y: number }, from = { x: 195, y: 422 }) => Math.hypot(x - from.x, y - from.y)
  // What is added belongs in the chosen room, not in the one in the middle of the screen.
  const chosen = rooms.toSorted((a, b) => away(b) - away(a))[0]
  await tap(page, chosen)

  await press(page.getByTestId('addFromCatalogBT'))
  await press(page.getByTestId('productsTab'))
  await press(page.getByRole('button', { name: 'Armchairs', exact: true }))
  await expect(title).toContainText('Armchairs')
  const farDown = page.getByTestId('searchPrd16ItemPicker')
  // The wheel turns whatever lies under the mouse, so the mouse has to be over the list first.
  await page.mouse.move(195, 500)
  // One turn may not reach the card, so turning and looking are repeated together. The short inner
  // timeout lets the next turn follow soon after a miss.
  await expect(async () => {
    await page.mouse.wheel(0, 300)
    await expect(farDown).toBeInViewport({ ratio: 0.9, timeout: 300 })
  }).toPass()
  const armchair = await nameOf(farDown)
  await press(farDown, { position: { x: 80, y: 80 } })
  await expect(page.getByTestId('replaceBT')).toBeVisible()
  expect(await said(page, 'addProducts')).toHaveLength(1)
  await expect.poll(async () => (await thingsInSight(page)).map(({ name }) => name)).toContain(armchair)
  const added = await find(page, ({ name }) => name === armchair)
  // Sorted from near to far this time, so the first room is the one the armchair stands in or
  // closest to.
  expect(rooms.toSorted((a, b) => away(a, added) - away(b, added))[0]).toEqual(chosen)

  // The catalog opens with armchairs, which can replace the selected one; Back leads to the rooms.
  await press(page.getByTestId('replaceBT'))
  await expect(title).toContainText('Armchairs')
  await expect(page.getByTestId('searchPrd0ItemPicker')).toBeInViewport()
  const other = await nameOf(cards.nth(1))
  await press(cards.nth(1))
  await expect.poll(async () => (await thingsInSight(page)).map(({ name }) => name)).toContain(other)
  expect((await thingsInSight(page)).map(({ name }) => name)).not.toContain(armchair)
  // Still the one message from before: the second armchair came as a replacement, not as an
  // addition.
  expect(await said(page, 'addProducts')).toHaveLength(1)

  // Its maker deletes a product while the catalog shows it.
  await press(page.getByTestId('addFromCatalogBT'))
  await expect(title).toContainText('Armchairs')
  // Until `heal`, a request for products gets an empty list, as if the product were gone.
  const deletion = await services.fault({ service: 'platform', path: '/3/products', body: [] })
  // One that was never placed: the planner still knows the others.
  await press(page.getByTestId('searchPrd17ItemPicker'))
  await expect(page.getByText('An error occurred.')).toBeVisible()
  await services.heal(deletion)

  // The catalog is still sliding out.
  await settled(page)
  await press(page.getByTestId('addFromCatalogBT'))
  await expect(title).toContainText('Armchairs')
  await press(page.getByTestId('backBT').last())
  await expect(page.getByTestId('productsTab')).toHaveAttribute('aria-selected', 'true')
  await press(page.getByTestId('closeBT').last())
  await expect(page.getByTestId('productsTab')).toHaveCount(0)
})

test('products from a search, a brand or a collection can replace the selected one, too', async ({ page }) => {
  // Needs a selected thing on the plan. `replaceBT` opens the catalog at that thing's kind, so one
  // step back is needed to reach the tabs.
  const openReplacements = async (tab: string) => {
    await press(page.getByTestId('replaceBT'))
    await press(page.getByTestId('backBT').last())
    await expect(page.getByTestId('productsTab')).toHaveAttribute('aria-selected', 'true')
    await press(page.getByTestId(tab))
  }
  const names = async () => (await thingsInSight(page)).map(({ name }) => name)
  await openPlan(page)
  // Kept for the last check: had the new sofa been in the plan from the start, waiting for its
  // name would prove nothing.
  const before = await names()
  await touch(page, 'Tamamiva sofa')
  await openReplacements('searchTab')
  await write(page.getByRole('searchbox').last(), 'two-seat sofa')
  await page.keyboard.press('Enter')
  const found = page.getByRole('button', { name: / two-seat sofa$/ }).first()
  const sofa = await nameOf(found)
  await press(found)
  await expect.poll(names).toContain(sofa)

  await openReplacements('collectionsTab')
  await press(page.getByText('For later').last())
  await expect(alert(page), 'a collection of pictures only').toContainText('any product')
  await choose(page, 'Ok')
  await press(page.getByText('Living room ideas').last())
  await press(page.getByTestId('collection2ItemPicker'))
  // The name of the product from the collection isn't read; that the sofa is gone shows that it
  // was replaced.
  await expect.poll(names).not.toContain(sofa)

  await openReplacements('brandsTab')
  await press(page.getByTestId('brandItem0BT'))
  await press(page.getByTestId('browsePrd0InfoBT').first())
  await expect(page.getByTestId('addItemBT')).toHaveText('Replace')
  await press(page.getByTestId('addItemBT'))
  // One message for each source: search, collection and brand. The last may still be on its way,
  // hence the poll.
  await expect.poll(() => said(page, 'replaceItem')).toHaveLength(3)
  expect(await said(page, 'addProducts')).toHaveLength(0)
  expect(before).not.toContain(sofa)
})
