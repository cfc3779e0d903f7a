import type { Page } from '@playwright/test'

import { HOUSE } from './planner/plan'
import { expect, test } from './signedIn'

/** The app gives up a request after half a minute. */
const GIVEN_UP = { timeout: 45_000 }

/** For each kind of content, steps that lead to a request which is never answered. */
const ways = {
  async 'a page of the planner’s build'(page: Page) {
    await page.goto('/')
    await page.getByTestId('tabCatalog').click()
    await page.getByTestId('searchInputPrd0ItemPicker').click()
    const in3D = page.getByTestId('switch3DBT')
    return () => in3D.click()
  },
  async 'a page of the community'(page: Page) {
    await page.goto(`/en/project/${HOUSE}`)
    await page.getByTestId('projectShareBT').click()
    const publish = page.getByText('Publish on Rovelle community')
    await expect(publish).toBeVisible()
    return () => publish.click()
  },
}

test('requests that are never answered end with a message, and can be repeated', async ({ context, services }) => {
  const waiting = []
  for (const [name, way] of Object.entries(ways)) {
    const page = await context.newPage()
    waiting.push({ name, page, open: await way(page) })
  }
  await services.fault({ service: 'appCdn', path: '/planner', hang: true })
  await services.fault({ service: 'tavio', path: '/addin', hang: true })
  for (const { open } of waiting) await open()
  for (const { name, page } of waiting) {
    // An alert may say what is wrong before the page offers to try again.
    const ok = page.getByRole('alertdialog').getByRole('button', { name: 'Ok' })
    await page.addLocatorHandler(ok, () => ok.click())
    await expect(page.getByRole('button', { name: 'Retry' }).last(), name).toBeVisible(GIVEN_UP)
  }
})
