import { gzipSync } from 'node:zlib'

import { stopwatch } from './stopwatch.mjs'

const RUNS = 9
const STAY_MS = 1500
const FIRST = 'tabInspi'

/** From an address typed until the first tab can be used, and how much script that takes. `begin` leads there once. */
export async function timeFirstTab(page, address, begin = async () => {}) {
  await page.goto(address)
  await begin()
  await page.getByTestId(FIRST).waitFor()
  const timeTo = await stopwatch(page, FIRST)
  const times = []
  for (let i = 0; i < RUNS; i++) {
    times.push(await timeTo(address))
    // A browser keeps the compiled scripts of pages that somebody stayed on, as users do.
    await page.waitForTimeout(STAY_MS)
    // Or a later visit would stop in its middle to clear away all pages that were left.
    await page.requestGC()
  }
  return {
    kilobytes: await weighScripts(page, address),
    ms: times.sort((a, b) => a - b)[RUNS >> 1],
  }
}

/** A visit of its own: what a page has loaded can't be read any more once it is left. */
async function weighScripts(page, address) {
  const scripts = []
  const note = response => response.url().endsWith('.js') && scripts.push(response)
  page.on('response', note)
  await page.goto(address, { waitUntil: 'networkidle' })
  page.off('response', note)
  const sizes = await Promise.all(scripts.map(async script => gzipSync(await script.body()).length))
  return sizes.reduce((sum, size) => sum + size, 0) / 1024
}
