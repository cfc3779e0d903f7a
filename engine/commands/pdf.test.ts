/*
 * Runs firstPage in a real Chromium, since it needs a worker and a canvas. The setup serves the
 * built files and opens one page that both tests share, with a clock that they can move. Plans go
 * in as plain numbers, and a colour or an error text comes back.
 */
import { chromium, type Browser, type Page } from '@playwright/test'
import type { Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterAll, beforeAll, expect, test } from 'vitest'

import { chromiumPath, forTests } from '../../tools/chromiumPath'
import { servePlanner } from '../dev/server'
import { endlessPlan, scannedPlan } from '../fixtures/pdf'

let server: Server
let browser: Browser
let page: Page

beforeAll(async () => {
  // Port 0 lets the system choose a free one, which is read back below.
  server = await servePlanner(0)
  browser = await chromium.launch({ executablePath: chromiumPath(), args: forTests })
  page = await browser.newPage()
  // Comes before the page loads, so that its timers already follow this clock.
  await page.clock.install()
  const origin = `http://localhost:${(server.address() as AddressInfo).port}`
  // The server has the files of a build once its page was asked for.
  await fetch(origin)
  const address = `${origin}/reader`
  const body =
    '<script type="module">import { firstPage } from "./Pdf.js"; Object.assign(window, { firstPage })</script>'
  // Answered here under the server's own origin, so that "./Pdf.js" still comes from the build.
  await page.route(address, route => route.fulfill({ contentType: 'text/html', body }))
  await page.goto(address)
})
afterAll(async () => {
  await browser?.close()
  server?.close()
})

/** The colour in the middle of the first page, from 0 to 255, or the text of the error. */
const middleOf = (plan: Buffer) =>
  page.evaluate(
    async bytes => {
      const { firstPage } = window as unknown as typeof import('./pdf')
      try {
        const picture = await firstPage(Uint8Array.from(bytes).buffer, 80)
        const context = new OffscreenCanvas(80, 60).getContext('2d')
        context?.drawImage(picture, 0, 0)
        return context?.getImageData(40, 30, 1, 1).data[0]
      } catch (error) {
        return (error as Error).message
      }
    },
    [...plan],
  )

test('a scanned plan shows its picture', async () => {
  expect(await middleOf(scannedPlan())).toBe(16)
})

test('a plan that takes for ever is given up, and neither the page nor the next plan waits', async () => {
  // Not awaited yet: it settles only once the clock has moved.
  const endless = middleOf(endlessPlan())
  // The time limit starts in the same call that creates the worker, so the clock may run from
  // here.
  await page.waitForEvent('worker')
  await page.clock.runFor(30_000)
  expect(await endless).toBe('The PDF takes too long to read')
  await expect.poll(() => page.workers().length).toBe(0)
  expect(await middleOf(scannedPlan())).toBe(16)
})
