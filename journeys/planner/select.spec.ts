/*
 * Drives the planner's selection bar: touches things in an open plan and reads which buttons the
 * bar offers, what it covers and where it lies. The page shows the visible result, while `said`
 * gives the calls recorded under a name, so one step is often checked from both sides. The first
 * test is one long chain in which the bar's docked place outlives a change of selection. The
 * second repeats a touch in a viewport that is shrunk after the plan has opened.
 */
import type { Locator, Page } from '@playwright/test'

import { boxOf, press, stopTimers } from '../hand'
import { expect, test } from '../signedIn'
import { openPlan, said, tap, thingsInSight, touch } from './plan'

const bar = (page: Page) => page.getByTestId('selectionToolbar')
/**
 * Reads the test ids once, in document order and without waiting, so callers poll it until the bar
 * has changed to the touched thing.
 */
const buttons = (page: Page) =>
  bar(page)
    .getByRole('button')
    .evaluateAll(all => all.map(button => button.getAttribute('data-testid')))
/** The buttons that a view covers at least in part. */
const coveredBy = async (view: Locator) => {
  // Two boxes are apart if one lies wholly beside, above or below the other. Edges that merely
  // touch count as apart: with a view from x 100 to 300, a button at 300 is free and one at 299 is
  // covered.
  const top = await boxOf(view)
  const apart = (box: typeof top) =>
    box.x >= top.x + top.width ||
    box.x + box.width <= top.x ||
    box.y >= top.y + top.height ||
    box.y + box.height <= top.y
  const shown = await view.page().getByRole('button').filter({ visible: true }).all()
  const boxes = await Promise.all(
    shown.map(async button => ({ name: await button.getAttribute('aria-label'), box: await boxOf(button) })),
  )
  return boxes.filter(({ box }) => !apart(box)).map(({ name }) => name)
}
const tip = 'Tap again on the item to edit it'

test('a touched thing shows its actions in a bar, which stays where the user puts it', async ({ page }) => {
  await openPlan(page)
  await page.evaluate(stopTimers, 5000)
  await touch(page, 'wall')
  await expect.poll(() => buttons(page)).toEqual(['editBT', 'splitWallBT', 'addDoorBT', 'addWindowBT', 'deleteBT'])
  await press(page.getByTestId('addDoorBT'))
  await expect(page.getByTestId('saveBT')).toBeEnabled()
  await touch(page, 'interior door')
  // Unlike the exact lists around it, this one accepts further buttons and another order.
  await expect.poll(() => buttons(page)).toEqual(expect.arrayContaining(['replaceBT', 'duplicateBT', 'rulerBT']))
  await expect(page.getByText(tip)).toHaveCount(0)

  await touch(page, 'armchair')
  await expect.poll(() => buttons(page)).toEqual(['replaceBT', 'duplicateBT', 'rulerBT', 'deleteBT'])
  await expect(page.getByText(tip)).toHaveCount(0)
  // Touches a free place to unselect the sofa first, since the bar may lie over it.
  await tap(page, { x: 195, y: 700 })
  await expect(bar(page)).toHaveCount(0)
  await touch(page, 'Tamamiva sofa')
  await expect(page.getByText(tip)).toBeVisible()
  await expect.poll(() => coveredBy(page.getByRole('alert'))).toEqual([])
  await touch(page, 'Tamamiva sofa')
  await expect(page.getByText('Product parameters')).toBeVisible()
  await expect(page.getByText(tip), 'the tip once it was followed').toHaveCount(0)
  await press(page.getByTestId('closeBT').last())
  // On, off and on again makes two calls that show the measures and one that hides them, as
  // counted below.
  for (const isMeasured of [true, false, true]) {
    await press(page.getByTestId('rulerBT'))
    await expect(page.getByTestId('rulerBT')).toHaveAttribute('aria-pressed', String(isMeasured))
  }
  expect(await said(page, 'showFurnitureMeasures')).toHaveLength(2)
  expect(await said(page, 'hideFurnitureMeasures')).toHaveLength(1)

  const { x = 0, y = 0, width = 0 } = (await bar(page).boundingBox()) ?? {}
  await page.mouse.move(x + 14, y + 30)
  await page.mouse.down()
  // The pointer grabs the bar 14 px from its left side and ends half a width left of it. With x 95
  // and width 200 it goes from 109 over 45 to -5.
  await page.mouse.move(x - width / 4, y + 60, { steps: 5 })
  await page.mouse.move(x - width / 2, y + 80, { steps: 5 })
  await page.mouse.up()
  // Docked means upright and about 3 px from the edge. Without a bar this gives null, so polling
  // goes on.
  const isAtLeftEdge = async () => {
    const box = await bar(page).boundingBox()
    return box && box.height > box.width && Math.abs(box.x - 3) < 2
  }
  await expect.poll(isAtLeftEdge).toBe(true)
  expect((await said(page, 'makeToolbarDockable')).at(-1)).toEqual(['dockLeft'])

  await touch(page, 'toilet')
  await expect(page.getByTestId('rulerBT')).toHaveAttribute('aria-pressed', 'false')
  await expect(page.getByText(tip)).toHaveCount(0)
  await expect.poll(isAtLeftEdge).toBe(true)
  // The leading space matters: a thing named just "toilet" isn't counted.
  const toilets = async () => (await thingsInSight(page)).filter(({ name }) => name.endsWith(' toilet')).length
  await press(page.getByTestId('duplicateBT'))
  await expect.poll(toilets, 'toilets after one was duplicated').toBe(2)
  await press(page.getByTestId('deleteBT'))
  await expect(bar(page)).toHaveCount(0)
  await expect.poll(toilets, 'toilets after the copy was deleted').toBe(1)
})

test.describe('on a tablet', () => {
  test.use({ viewport: { width: 1024, height: 768 } })

  test('the bar stays in sight when the page is zoomed in, and so do the products', async ({ page }) => {
    await openPlan(page)
    // Half the width and height is what a zoom of 200% leaves of this tablet's page.
    await page.setViewportSize({ width: 512, height: 384 })
    await touch(page, 'sofa')
    await expect(page.getByTestId('deleteBT')).toBeInViewport({ ratio: 1 })
    await press(page.getByTestId('addFromCatalogBT'))
    const favourite = page.getByTestId('searchInputPrd0FavBT')
    await favourite.scrollIntoViewIfNeeded()
    await expect(favourite).toBeInViewport({ ratio: 1 })
  })
})
