import type { Page } from '@playwright/test'

import { glb } from './ownModels'
import { openPlan, thingsInSight } from './planner/plan'
import { expect, restart, test } from './signedIn'

/** A file that is dropped on the window is one that is handed to the app. */
async function handOver(page: Page, name: string, content: Buffer) {
  const dataTransfer = await page.evaluateHandle(
    ([base64, own]) => {
      const held = new DataTransfer()
      held.items.add(new File([Uint8Array.from(atob(base64), char => char.charCodeAt(0))], own))
      return held
    },
    [content.toString('base64'), name] as const,
  )
  await page.dispatchEvent('body', 'drop', { dataTransfer })
}

const on = (page: Page, screen: string) => page.getByTestId(`geometryEditor${screen}Screen`)

async function startImport(page: Page) {
  const start = on(page, 'Viewer').getByTestId('importBT')
  await expect(start).toHaveText('Import', { timeout: 60_000 })
  await start.click()
}

/** From the frame of the cover picture to the summary. */
async function describe(page: Page, name: string, category: string) {
  await page.getByTestId('screenshotBT').click()
  await page.getByTestId('productNameInput').fill(name)
  await on(page, 'Details').getByTestId('continueBT').click()
  await on(page, 'Category').getByPlaceholder('Search a category').fill(category)
  await on(page, 'Category').getByRole('button', { name: category, exact: true }).last().click()
  for (const step of ['Colors', 'Materials']) {
    const screen = on(page, step)
    const first = screen.getByTestId('otherTags').getByRole('button').first()
    await expect(first).toBeVisible()
    if (await screen.getByTestId('continueBT').isDisabled()) await first.click()
    await screen.getByTestId('continueBT').click()
  }
  await expect(on(page, 'Review')).toContainText(`${name}(${category})`)
}

test('a model of the user’s own becomes a product that stands in a plan, also after a restart', async ({ page }) => {
  test.setTimeout(120_000)
  await page.goto('/')
  await expect(page.getByTestId('tabProfile')).toBeVisible()
  await handOver(page, 'chair.glb', glb())
  await startImport(page)
  await describe(page, 'My own chair', 'Chairs')
  const review = on(page, 'Review')
  await review.getByTestId('importBT').click()
  await page.getByTestId('okBT').click()

  await page.setViewportSize({ width: 1024, height: 768 })
  await openPlan(page)
  await page.getByTestId('addFromCatalogBT').click()
  await page.getByRole('tab', { name: 'Community content' }).last().click()
  await page.getByRole('button', { name: 'My own chair' }).last().click()
  const names = async () => (await thingsInSight(page)).map(thing => thing.name)
  await expect.poll(names).toContain('My own chair')
  await page.getByTestId('saveBT').click()
  await expect(page.getByTestId('saveBT')).toBeDisabled()
  await restart(page)
  await openPlan(page)
  expect(await names()).toContain('My own chair')
})
