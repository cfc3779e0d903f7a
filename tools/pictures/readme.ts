/*
 * Starts the services and a browser, takes two screenshots of the app, and joins them side by side
 * into `readme.webp` next to this script. A single page serves both: it signs in, opens a plan at
 * tablet size, then shows the start page at phone size, still signed in. Browser and services are
 * stopped before the pictures are put together.
 */
import { chromium, type Page } from '@playwright/test'
import { fileURLToPath } from 'node:url'
import sharp from 'sharp'

import { openPlan } from '../../journeys/planner/plan'
import config from '../../journeys/playwright.config'
import { addressRules, appAddress, startServices } from '../../journeys/services'
import { answerTracking, signIn, skipOnboarding } from '../../journeys/signedIn'

/**
 * What the README shows: a home in the planner on a tablet, the feed on a phone. Needs a built app, as `npm start` leaves
 * it: `npx tsx tools/pictures/readme.ts`
 */
const SHIFT = 20_000
const FLAT = 500001
const tablet = { width: 1024, height: 768 }
const phone = { width: 390, height: 844 }
const height = 720
/** How long (ms) until light, pictures and fonts are all there. */
const calm = 40_000

const services = await startServices(SHIFT)
const browser = await chromium.launch({
  ...config.use?.launchOptions,
  args: [...(config.use?.launchOptions?.args ?? []), addressRules(SHIFT)],
})
const context = await browser.newContext({
  baseURL: appAddress,
  locale: 'en-GB',
  hasTouch: true,
  viewport: tablet,
})
const page = await context.newPage()
await skipOnboarding(page, { asksTracking: true })
await page.getByTestId('tabProfile').click()
await signIn(page, 'Emma Hartley')
await answerTracking(page)
await openPlan(page, FLAT)
const planner = await shown(page)
// Resized before loading, so that the feed is laid out for the phone from the start.
await page.setViewportSize(phone)
await page.goto('/')
const feed = await shown(page)
await browser.close()
await services.stop()

const [large, small] = await Promise.all([rounded(planner), rounded(feed)])
const gap = 24
await sharp({
  create: {
    width: large.info.width + gap + small.info.width,
    height,
    channels: 4,
    background: { r: 0, g: 0, b: 0, alpha: 0 },
  },
})
  .composite([
    { input: large.data, left: 0, top: 0 },
    { input: small.data, left: large.info.width + gap, top: 0 },
  ])
  .webp({ quality: 80, effort: 6 })
  .toFile(fileURLToPath(new URL('readme.webp', import.meta.url)))

async function shown(from: Page): Promise<Buffer> {
  await from.waitForTimeout(calm)
  return from.screenshot()
}

async function rounded(picture: Buffer) {
  // The width follows from the height: 1024 by 768 becomes 960 by 720, and 390 by 844 becomes 333
  // by 720.
  const { data, info } = await sharp(picture).resize({ height }).toBuffer({ resolveWithObject: true })
  const corners = `<svg width="${info.width}" height="${height}"><rect width="100%" height="100%" rx="16"/></svg>`
  // `dest-in` keeps the picture where the rounded rectangle covers it; PNG preserves the
  // transparent corners for the next step.
  return sharp(data)
    .composite([{ input: Buffer.from(corners), blend: 'dest-in' }])
    .png()
    .toBuffer({ resolveWithObject: true })
}
