import { expect, test as base, type Locator, type Page } from '@playwright/test'
import { existsSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'

import { boxOf, type Hand, mouseOf } from '../hand'

/** The page that shows every control: the developers' server if one is named, else the built page, which needs none. */
const GALLERY = process.env.GALLERY_URL ?? 'http://localhost:8090'
const BUILT = fileURLToPath(new URL('../../dist-gallery', import.meta.url))

async function serveBuilt(page: Page) {
  await page.route(`${GALLERY}/**`, route => {
    const { pathname } = new URL(route.request().url())
    const path = join(BUILT, pathname === '/' ? 'index.html' : decodeURIComponent(pathname))
    // A missing picture stays missing, because some controls show what they do about it.
    return route.fulfill(existsSync(path) ? { path } : { status: 404 })
  })
}

export type Pointer = 'mouse' | 'touch'
export const pointers: Pointer[] = ['mouse', 'touch']

export const test = base.extend<{
  show: (control: string) => Promise<void>
  hand: (pointer: Pointer) => Promise<Hand>
}>({
  show: async ({ page }, use) => {
    if (!process.env.GALLERY_URL) await serveBuilt(page)
    await use(async control => {
      await page.goto(`${GALLERY}/#${encodeURIComponent(control)}`)
      await expect(page.getByText(control, { exact: true }).first()).toBeVisible()
      await page.evaluate(() => document.fonts.ready)
    })
  },
  hand: async ({ page }, use) => {
    await use(async pointer => {
      if (pointer === 'mouse') return mouseOf(page)
      const browser = await page.context().newCDPSession(page)
      const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', x?: number, y?: number) =>
        browser
          .send('Input.dispatchTouchEvent', { type, touchPoints: x === undefined || y === undefined ? [] : [{ x, y }] })
          .then(() => {})
      return {
        down: (x, y) => touch('touchStart', x, y),
        move: (x, y) => touch('touchMove', x, y),
        up: () => touch('touchEnd'),
      }
    })
  },
})

export { expect }
export { boxOf, drag, drawn } from '../hand'

/** Waits until the view's left or upper edge is at this place, within a point that a browser may round. */
export const standsAt = (view: Locator, place: { x?: number; y?: number }) =>
  expect
    .poll(async () => {
      const { x, y } = await boxOf(view)
      return Math.hypot(x - (place.x ?? x), y - (place.y ?? y))
    })
    .toBeLessThan(2)
