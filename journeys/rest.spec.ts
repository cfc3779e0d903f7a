import type { Page } from '@playwright/test'

import { expect, test } from './signedIn'

/** From here on people call a page restless: how far what they look at moves by itself, and how much of it. */
const RESTLESS = 0.1

test('what is on the screen stays where it is while the rest loads, and then nothing moves any more', async ({
  page,
}) => {
  await page.addInitScript(() => {
    const shifts: PerformanceEntry[] = []
    new PerformanceObserver(entries => shifts.push(...entries.getEntries())).observe({
      type: 'layout-shift',
      buffered: true,
    })
    Object.assign(window, { shifts })
  })
  for (const [tab, content] of [
    ['tabProject', 'project0BT'],
    ['tabCatalog', 'sponsoredBrands'],
    ['tabInspi', 'discoverItem0BT'],
  ] as const) {
    await page.goto('/')
    await page.getByTestId(tab).click()
    await expect(page.getByTestId(content)).toBeVisible()
    // The stars at "search by picture" twinkle until somebody has used it.
    if (tab !== 'tabCatalog') await expect.poll(() => movements(page)).toBe(0)
    expect.soft(await page.evaluate(shiftOfAll), tab).toBeLessThan(RESTLESS)
  }
})

/** Runs in the page. */
const shiftOfAll = () =>
  (window as unknown as { shifts: { value: number }[] }).shifts.reduce((sum, { value }) => sum + value, 0)

/** How often something was drawn elsewhere within half a second, seen or not. */
const movements = (page: Page) =>
  page.evaluate(async () => {
    let count = 0
    const observer = new MutationObserver(changes => (count += changes.length))
    observer.observe(document.body, { attributes: true, subtree: true, attributeFilter: ['style'] })
    await new Promise(resolve => setTimeout(resolve, 500))
    observer.disconnect()
    return count
  })
