import type { Page } from '@playwright/test'

import { watchScript } from '../../engine/dev/watchScript'
import { loadProducts } from '../../sandbox/data/catalog'

const RUNS = 7

/** The time from a tap on "3D" in a product's sheet until the product can be turned (ms). */
export async function timeProductView(page: Page, appAddress: string): Promise<number> {
  const furniture = loadProducts().filter(({ categoryID, isDeleted }) => categoryID === 1 && !isDeleted)
  await page.addInitScript({ content: await watchScript() })
  const times: number[] = []
  // The first run downloads the planner's build, so it isn't measured.
  for (let i = 0; i <= RUNS; i++) {
    const { productID } = furniture[Math.floor((i * furniture.length) / (RUNS + 1))]
    await page.goto(`${appAddress}/en/product/product-sheet/${productID}`)
    const button = page.getByTestId('switch3DBT')
    await button.waitFor()
    const began = performance.now()
    await button.click()
    const frame = await (await page.waitForSelector('iframe[title=page]', { state: 'attached' })).contentFrame()
    await frame?.waitForFunction(() => window.plannerLog?.some(({ data }) => data === 'loadingCompleted'))
    times.push(performance.now() - began)
  }
  return times.slice(1).sort((a, b) => a - b)[RUNS >> 1]
}
