// npm run bench: each figure beside its yardstick, measured in the same run on the same machine.
import { gzipSync } from 'node:zlib'

import { browserBuild, needsNode, packages } from './prepare.mjs'

needsNode()
await packages()
const folders = { app: await browserBuild('', true), empty: await browserBuild('tools/empty', true) }
const { register } = await import('tsx/esm/api')
register()
const { addressRules, appAddress, startServices } = await import('../journeys/services.ts')
const { chromium } = await import('@playwright/test')
const { default: config } = await import('../journeys/playwright.config.ts')
const { bareFrames, timePlanner } = await import('./bench/planner.mjs')
const { rowsWhileScrolled, timeSuggestions } = await import('./bench/search.mjs')
const { flingFeed } = await import('./bench/feed.mjs')
const { timeProductView } = await import('./bench/productView.ts')
const { benchScene } = await import('../sandbox/planner/dev/benchScene.ts')
const { benchDrag } = await import('../sandbox/planner/dev/benchDrag.ts')

/** Ports of its own: another Rovelle may be running. */
const SHIFT = 30_000
const results = {}
for (const [name, appFolder] of Object.entries(folders)) {
  const services = await startServices(SHIFT, appFolder)
  const browser = await chromium.launch({
    ...config.use.launchOptions,
    args: [...config.use.launchOptions.args, addressRules(SHIFT)],
  })
  const page = await (await browser.newContext({ viewport: { width: 390, height: 844 } })).newPage()
  const scripts = new Map()
  page.on('response', async response => {
    if (response.url().endsWith('.js')) scripts.set(response.url(), gzipSync(await response.body()).length)
  })
  const first = page.getByTestId('tabInspi')
  await page.goto(appAddress)
  if (name === 'app') {
    await page.getByTestId('onBoarding-finalBT').click()
    await page.getByTestId('goToInspiBT').click()
  }
  await first.waitFor()
  const times = []
  for (let i = 0; i < 7; i++) {
    scripts.clear()
    const began = performance.now()
    await page.goto(appAddress, { waitUntil: 'commit' })
    await first.click()
    times.push(performance.now() - began)
  }
  await page.waitForLoadState('networkidle')
  results[name] = {
    kilobytes: [...scripts.values()].reduce((sum, size) => sum + size, 0) / 1024,
    ms: times.sort((a, b) => a - b)[3],
  }
  if (name === 'app') {
    results.planner = {
      ...(await timePlanner(page, appAddress)),
      ...(await benchScene(page)),
      drag: await benchDrag(page),
      bare: await bareFrames(page),
    }
    results.search = { ...(await timeSuggestions(page, appAddress)), ...(await rowsWhileScrolled(page)) }
    results.productView = await timeProductView(page, appAddress)
    results.feed = await flingFeed(page, appAddress)
  }
  await browser.close()
  services.stop()
}

function print(what, unit, value, yardstick, beside, judgement) {
  console.log(
    `${what.padEnd(46)} ${value.toFixed(0).padStart(6)} ${unit.padEnd(3)} ${beside.padEnd(13)} ${yardstick.toFixed(0).padStart(6)} ${unit.padEnd(3)} ${(value / yardstick).toFixed(2)} times, ${judgement}`,
  )
}
const row = (what, unit, value, yardstick, most, beside = 'empty app') =>
  print(what, unit, value, yardstick, beside, `at most ${most}${value / yardstick > most ? '  TOO MUCH' : ''}`)
/** Of these the more the better. */
const rate = (what, value, yardstick, least, beside) =>
  print(what, '/s', value, yardstick, beside, `at least ${least}${value / yardstick < least ? '  TOO LITTLE' : ''}`)
/** At a megabit a second this is there in less than five seconds. */
const FIRST_LOAD_KB = 560
row('JavaScript until the first tab, compressed', 'KB', results.app.kilobytes, FIRST_LOAD_KB, 1, 'limit')
row('Time until the first tab can be used', 'ms', results.app.ms, results.empty.ms, 1.5)
const { planner } = results
// Two seconds from a link to the plan are short enough to wait for; 30 frames a second look like one movement.
row(
  'Time until a plan can be used, start included',
  'ms',
  planner.ms,
  results.app.ms,
  Number((2000 / results.app.ms).toFixed(2)),
  'first tab',
)
rate('Frames while a house of 40 rooms is turned', planner.space.framesPerSecond, planner.bare, 0.5, 'empty page')
rate('Frames while somebody looks around in it', planner.walk.framesPerSecond, planner.bare, 0.5, 'empty page')
rate('Frames while a bed is dragged in its plan', planner.drag.flat.framesPerSecond, planner.bare, 0.5, 'empty page')
rate('Frames while a bed is dragged in 3D', planner.drag.solid.framesPerSecond, planner.bare, 0.5, 'empty page')
rate('Full frames in a flat whose light is kept', planner.kept, planner.plain, 0.95, 'plain light')
rate('Planner commands, each answered', planner.commands, planner.messages, 0.25, 'bare messages')
const { search } = results
const PAUSE_WHILE_TYPING_MS = 200
row(
  'From the last letter to the suggestions',
  'ms',
  search.drawn,
  search.bare + PAUSE_WHILE_TYPING_MS,
  1.5,
  'pause, request',
)
row('Rows while 5,000 results are scrolled', '', search.most, search.onScreen, 3, 'one screen')
const { feed, productView } = results
row('Rows while 5,000 pictures are scrolled', '', feed.most, feed.onScreen, 11, 'one screen')
row('Longest frame while they are flung', 'ms', feed.longest, 50, 1, 'limit')
row('From the tap on "3D" to the product', 'ms', productView, 2000, 1, 'limit')
const { bigProject } = await import('./bench/bigProject.mjs')
const { apply, parse } = await bigProject()
// A finger on the screen feels a pause of more than 50 ms.
row('Opening the largest project', 'ms', apply, parse, Number((50 / parse).toFixed(2)), 'JSON.parse')
const { timeDarkroom } = await import('./bench/darkroom.ts')
const darkroom = await timeDarkroom()
row('An ordered picture, 1280 x 720', 'ms', darkroom.picture, darkroom.rays, 8, '10 million rays')
row('A frame of an ordered film, 1280 x 720', 'ms', darkroom.frame, darkroom.rays, 0.6, '10 million rays')
process.exit(0)
