import type { Page } from '@playwright/test'

import { press, write } from '../hand'
import { openPlan, said } from '../planner/plan'
import { expect, nameOf, test } from '../signedIn'

const card = (page: Page, index: number) => page.getByTestId(`searchPrd${index}ItemPicker`)
async function search(page: Page, text: string) {
  await press(page.getByTestId('addFromCatalogBT'))
  await write(page.getByTestId('searchInput'), text)
  await page.getByTestId('searchInput').press('Enter')
}
/** The positions of the cards that are in view. */
const places = (page: Page) =>
  page
    .getByTestId(/^searchPrd\d+ItemPicker$/)
    .evaluateAll(cards =>
      Object.fromEntries(
        cards
          .map(card => [card.getAttribute('data-testid') ?? '', card.getBoundingClientRect().top] as const)
          .filter(([, top]) => top > 0 && top < 600),
      ),
    )

const highest = async (page: Page) =>
  Math.min(
    ...(await page
      .getByTestId(/^searchPrd\d+ItemPicker$/)
      .evaluateAll(cards => cards.map(card => parseInt(card.dataset.testid?.slice('searchPrd'.length) ?? '', 10)))),
  )

/** Waits until the cards stand still, at other positions than `before`. */
async function standStill(page: Page, before = '', options?: { intervals: number[] }) {
  let last = before
  const look = async () => {
    const former = last
    last = JSON.stringify(await places(page))
    return last === former && last !== before
  }
  await expect.poll(look, options).toBe(true)
}

async function scroll(page: Page, by: number) {
  const before = JSON.stringify(await places(page))
  await page.mouse.move(195, 500)
  await page.mouse.wheel(0, by)
  await standStill(page, before)
}

test('a search over the plan goes on where something was taken from it, in both directions', async ({ page }) => {
  await openPlan(page)
  await search(page, 'sofa')
  // Scrolls until the card has come in from below as a whole; one that is cut off above would not be the user's row.
  await expect(async () => {
    await scroll(page, 300)
    await expect(card(page, 16)).toBeInViewport({ ratio: 0.9, timeout: 300 })
  }).toPass()
  await press(card(page, 16), { position: { x: 80, y: 80 } })
  await expect(card(page, 16)).toHaveCount(0)
  expect(await said(page, 'addProducts')).toHaveLength(1)

  await press(page.getByTestId('addFromCatalogBT'))
  await expect(card(page, 16)).toBeInViewport()
  await nameOf(card(page, 16))
  // A list that opens in its middle measures the rows above for a third of a second.
  await standStill(page, '', { intervals: [400] })
  // The page of results above loads while the user scrolls up, and must not move the rows that are in view.
  let send = () => {}
  const mayCome = new Promise<void>(resolve => (send = resolve))
  await page.route('**/3/search*', async route => {
    await mayCome
    await route.continue()
  })
  await scroll(page, -5000)
  const [held, top] = [await places(page), await highest(page)]
  send()
  await expect.poll(() => highest(page)).toBeLessThan(top)
  expect(await places(page)).toEqual(held)

  const steps = new Set<number>()
  const isBelowTop = async () => (await highest(page)) > 0 || ((await card(page, 0).boundingBox())?.y ?? 0) < -200
  while (await isBelowTop()) {
    const before = await places(page)
    await scroll(page, -200)
    const after = await places(page)
    for (const name of Object.keys(before)) if (name in after) steps.add(after[name] - before[name])
  }
  expect(steps.size).toBeGreaterThan(0)
  // The browser rounds positions, so a step may differ by a point at each end.
  expect([...steps].filter(step => Math.abs(step - 200) >= 2)).toEqual([])
})
