import type { Page } from '@playwright/test'

/** Sideways with a pressed mouse, as slowly as a finger. */
export async function swipe(page: Page, { x, y }: { x: number; y: number }, by: number): Promise<void> {
  await page.mouse.move(x, y)
  await page.mouse.down()
  // A busy browser would make one leap of movements that follow each other at once.
  for (let step = 1; step <= 8; step++) {
    await page.mouse.move(x + (by * step) / 8, y)
    await page.waitForTimeout(16)
  }
  await page.mouse.up()
}
