import type { Page } from '@playwright/test'

import { press } from './hand'
import { expect, test } from './signedIn'

/** Layout shift (how far things move by themselves, and how many) from which on people call a page restless. */
const RESTLESS = 0.1

test('nothing on the screen moves while the rest loads, or afterwards', async ({ page }) => {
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
    await press(page.getByTestId(tab))
    await expect(page.getByTestId(content)).toBeVisible()
    await expect.poll(() => movements(page)).toBe(0)
    expect.soft(await page.evaluate(shiftOfAll), tab).toBeLessThan(RESTLESS)
  }
})

/** Runs in the page. */
const shiftOfAll = () =>
  (window as unknown as { shifts: { value: number }[] }).shifts.reduce((sum, { value }) => sum + value, 0)

/** Counts the movements within half a second, visible or not. */
const movements = (page: Page) =>
  page.evaluate(async () => {
    let count = 0
    const observer = new MutationObserver(changes => (count += changes.length))
    observer.observe(document.body, { attributes: true, subtree: true, attributeFilter: ['style'] })
    await new Promise(resolve => setTimeout(resolve, 500))
    observer.disconnect()
    return count
  })
