import { gzipSync } from 'node:zlib'

import { untilUsable } from './untilUsable.mjs'

const RUNS = 7
const FIRST = 'tabInspi'

/** From an address typed until the first tab can be used, and how much script that takes. `begin` leads there once. */
export async function timeFirstTab(page, address, begin = async () => {}) {
  const scripts = new Map()
  const weigh = async response => {
    if (response.url().endsWith('.js')) scripts.set(response.url(), gzipSync(await response.body()).length)
  }
  page.on('response', weigh)
  await page.goto(address)
  await begin()
  await page.getByTestId(FIRST).waitFor()
  const times = []
  for (let i = 0; i < RUNS; i++) {
    scripts.clear()
    const began = performance.now()
    await page.goto(address, { waitUntil: 'commit' })
    await untilUsable(page, FIRST)
    times.push(performance.now() - began)
  }
  await page.waitForLoadState('networkidle')
  page.off('response', weigh)
  return {
    kilobytes: [...scripts.values()].reduce((sum, size) => sum + size, 0) / 1024,
    ms: times.sort((a, b) => a - b)[RUNS >> 1],
  }
}
