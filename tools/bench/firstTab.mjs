import { gzipSync } from 'node:zlib'

import { stopwatch } from './stopwatch.mjs'

const RUNS = 9
const STAY_MS = 1500
const FIRST = 'tabInspi'

/**
 * Measures how long it takes from typing an address until the first tab can be used, and how much script that loads.
 * `begin` gets there the first time.
 */
export async function timeFirstTab(page, address, begin = async () => {}) {
  await page.goto(address)
  await begin()
  await page.getByTestId(FIRST).waitFor()
  const timeTo = await stopwatch(page, FIRST)
  const times = []
  for (let i = 0; i < RUNS; i++) {
    times.push(await timeTo(address))
    // Browsers keep the compiled scripts only of pages that somebody stayed on, as users do.
    await page.waitForTimeout(STAY_MS)
    // Clears away the pages that were left, which would otherwise interrupt a later visit.
    await page.requestGC()
  }
  return {
    kilobytes: await weighScripts(page, address),
    ms: times.sort((a, b) => a - b)[RUNS >> 1],
  }
}

/** Measures the loaded scripts in a visit of its own, because their contents can't be read after leaving the page. */
async function weighScripts(page, address) {
  const scripts = []
  const note = response => response.url().endsWith('.js') && scripts.push(response)
  page.on('response', note)
  await page.goto(address, { waitUntil: 'networkidle' })
  page.off('response', note)
  const sizes = await Promise.all(scripts.map(async script => gzipSync(await script.body()).length))
  return sizes.reduce((sum, size) => sum + size, 0) / 1024
}
