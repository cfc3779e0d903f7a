// npm run bench: each figure beside its yardstick, measured in the same run on the same machine. A row is printed as
// soon as it is known; one that can't be measured says why, and the others go on.
import { availableParallelism, loadavg } from 'node:os'

import { browser, browserBuild, needsNode, packages } from './prepare.mjs'

const [load] = loadavg()
const processors = availableParallelism()
if (load > processors / 4)
  console.log(
    `Others work on this machine, too (load ${load.toFixed(0)}, ${processors} processors): what draws or computes much comes out worse than on a quiet one.`,
  )
needsNode()
await packages()
await browser()
const folders = { app: await browserBuild('', true), empty: await browserBuild('tools/empty', true) }
const { addressRules, appAddress, startServices } = await import('../journeys/services.ts')
const { chromium } = await import('@playwright/test')
const { default: config } = await import('../journeys/playwright.config.ts')
const { forTests } = await import('./chromiumPath.ts')
const { timeFirstTab } = await import('./bench/firstTab.mjs')
const { bareFrames, timeEyeHeight, timePlanner } = await import('./bench/planner.mjs')
const { rowsWhileScrolled, timeSuggestions } = await import('./bench/search.mjs')
const { flingFeed } = await import('./bench/feed.mjs')
const { timeProductView } = await import('./bench/productView.ts')
const { benchScene } = await import('../engine/dev/benchScene.ts')
const { benchDrag } = await import('../engine/dev/benchDrag.ts')
const { bigProject } = await import('./bench/bigProject.mjs')
const { timeDarkroom } = await import('./bench/darkroom.ts')

function print(what, unit, value, yardstick, beside, judgement) {
  console.log(
    `${what.padEnd(46)} ${value.toFixed(0).padStart(6)} ${unit.padEnd(3)} ${beside.padEnd(13)} ${yardstick.toFixed(0).padStart(6)} ${unit.padEnd(3)} ${(value / yardstick).toFixed(2)} times, ${judgement}`,
  )
}
const row = (what, unit, value, yardstick, most, beside = 'empty app') =>
  print(what, unit, value, yardstick, beside, `at most ${most}${value / yardstick > most ? '  TOO MUCH' : ''}`)
/** Prints a rate, of which more is better. */
const rate = (what, value, yardstick, least, beside) =>
  print(what, '/s', value, yardstick, beside, `at least ${least}${value / yardstick < least ? '  TOO LITTLE' : ''}`)

async function measure(what, work) {
  try {
    await work()
  } catch (error) {
    process.exitCode = 1
    console.log(`${what}: NOT MEASURED. ${error instanceof Error ? error.message : String(error)}`)
  }
}

/**
 * The benchmark's own ports, below those that the system lends to passing connections. Another Rovelle may be running
 * on the usual ones.
 */
const SHIFT = 22_000
/** On a busy machine a step may take minutes; its figure shows that. */
const LONGEST_WAIT_MS = 240_000

/** Opens a build on a screen as large as a phone's, with services of its own. */
async function visit(folder, work) {
  const services = await startServices(SHIFT, folder)
  const browser = await chromium.launch({
    ...config.use.launchOptions,
    // Users' browsers have the thorough compiler, which tests do without.
    args: [...config.use.launchOptions.args.filter(option => !forTests.includes(option)), addressRules(SHIFT)],
  })
  try {
    const page = await (await browser.newContext({ viewport: { width: 390, height: 844 } })).newPage()
    page.setDefaultTimeout(LONGEST_WAIT_MS)
    await work(page)
  } finally {
    await browser.close()
    services.stop()
  }
}

/** The largest first load that takes less than five seconds at a megabit a second. */
const FIRST_LOAD_KB = 560
const PAUSE_WHILE_TYPING_MS = 200

let empty
await visit(folders.empty, async page => {
  empty = await timeFirstTab(page, appAddress)
})
await visit(folders.app, async page => {
  const app = await timeFirstTab(page, appAddress, async () => {
    await page.getByTestId('onBoarding-finalBT').click()
    await page.getByTestId('goToInspiBT').click()
  })
  row('JavaScript until the first tab, compressed', 'KB', app.kilobytes, FIRST_LOAD_KB, 1, 'limit')
  row('Time until the first tab can be used', 'ms', app.ms, empty.ms, 1.5)

  await measure('The planner', async () => {
    const { ms, commands, messages } = await timePlanner(page, appAddress)
    // A plan should be ready two seconds after a link was pressed.
    const most = Number((2000 / app.ms).toFixed(2))
    row('Time until a plan can be used, start included', 'ms', ms, app.ms, most, 'first tab')
    rate('Planner commands, each answered', commands, messages, 0.25, 'bare messages')
  })
  await measure('The way to eye height', async () => {
    const { look, first, later } = await timeEyeHeight(page, appAddress)
    row('Standstill while a house is looked at', 'ms', look, 100, 2, 'limit')
    row('Standstill on the way to eye height, once', 'ms', first, 100, 1, 'limit')
    row('The same the next times, at most', 'ms', later, 100, 1, 'limit')
  })
  // Movement looks smooth from 30 frames a second on.
  const bare = await bareFrames(page)
  await measure('A house in 3D', async () => {
    const { space, walk, kept, plain } = await benchScene(page)
    rate('Frames while a house of 40 rooms is turned', space.framesPerSecond, bare, 0.5, 'empty page')
    rate('Frames while somebody looks around in it', walk.framesPerSecond, bare, 0.5, 'empty page')
    row('A frame in a flat whose light is kept', 'ms', kept, plain, 1.05, 'plain light')
  })
  await measure('A bed that is dragged', async () => {
    const { flat, solid } = await benchDrag(page)
    rate('Frames while a bed is dragged in its plan', flat.framesPerSecond, bare, 0.5, 'empty page')
    rate('Frames while a bed is dragged in 3D', solid.framesPerSecond, bare, 0.5, 'empty page')
  })
  await measure('The search', async () => {
    const { drawn, bare: request } = await timeSuggestions(page, appAddress)
    const least = request + PAUSE_WHILE_TYPING_MS
    row('From the last letter to the suggestions', 'ms', drawn, least, 1.5, 'pause, request')
    const { most, onScreen } = await rowsWhileScrolled(page)
    row('Rows while 5,000 results are scrolled', '', most, onScreen, 3, 'one screen')
  })
  await measure('A product in 3D', async () =>
    row('From the tap on "3D" to the product', 'ms', await timeProductView(page, appAddress), 2000, 1, 'limit'),
  )
  await measure('The feed', async () => {
    const { most, onScreen, longest } = await flingFeed(page, appAddress)
    row('Rows while 5,000 pictures are scrolled', '', most, onScreen, 11, 'one screen')
    row('Longest frame while they are flung', 'ms', longest, 50, 1, 'limit')
  })
})
await measure('The largest project', async () => {
  const { apply, parse } = await bigProject()
  // A finger on the screen feels a pause of more than 50 ms.
  row('Opening the largest project', 'ms', apply, parse, Number((50 / parse).toFixed(2)), 'JSON.parse')
})
await measure('Ordered pictures', async () => {
  const { picture, frame, rays } = await timeDarkroom()
  row('An ordered picture, 1280 x 720', 'ms', picture, rays, 8, '10 million rays')
  row('A frame of an ordered film, 1280 x 720', 'ms', frame, rays, 0.6, '10 million rays')
})
process.exit()
