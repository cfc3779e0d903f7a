const tiles = '[data-testid^=discoverItem]'
const FLINGS = 5
/** Pictures per page of the feed: more than the server sends, so that the end is reached sooner. */
const PAGE = 100

/**
 * The feed with many pictures: the most rows that exist while it is scrolled to its end, how many fill the screen, and
 * the longest frame of a fling.
 */
export async function flingFeed(page, address, count = 5000) {
  const feed = '**/ajax/inspiration?*'
  const [answer] = await Promise.all([page.waitForResponse(/ajax\/inspiration/), page.goto(address)])
  const { images } = await answer.json()
  await page.route(feed, route => {
    const offset = Number(new URL(route.request().url()).searchParams.get('offset'))
    const length = Math.min(PAGE, count - offset)
    const some = Array.from({ length }, (_, i) => ({ ...images[i % images.length], id: offset + i + 1 }))
    return route.fulfill({ json: { total: count, images: some } })
  })
  await page.goto(address)
  await page.locator(tiles).first().waitFor()
  const { height, columns } = await page.locator(tiles).evaluateAll(shown => {
    const lefts = shown.map(tile => tile.getBoundingClientRect().left)
    const column = shown.filter((_, i) => lefts[i] === lefts[0]).map(tile => tile.getBoundingClientRect().top)
    return { height: column[1] - column[0], columns: new Set(lefts).size }
  })
  await page.mouse.move(195, 500)
  let most = 0
  while (!(await page.getByTestId(`discoverItem${count - 1}BT`).count())) {
    await page.mouse.wheel(0, 4000)
    await page.waitForTimeout(16)
    most = Math.max(most, (await page.locator(tiles).count()) / columns)
  }
  const longest = []
  for (let i = 0; i < FLINGS; i++) longest.push(await page.locator(tiles).first().evaluate(fling))
  await page.unroute(feed)
  return { most, onScreen: page.viewportSize().height / height, longest: longest.sort((a, b) => a - b)[FLINGS >> 1] }
}

/**
 * Scrolls back up the list, slower and slower as after a finger's throw. Returns the longest frame (ms). Runs in the
 * page.
 */
async function fling(tile) {
  let list = tile
  while (list.scrollHeight <= list.clientHeight || getComputedStyle(list).overflowY === 'visible')
    list = list.parentElement
  let longest = 0
  let last = await new Promise(requestAnimationFrame)
  for (let speed = 100; speed > 2; speed *= 0.975) {
    list.scrollTop -= speed
    const now = await new Promise(requestAnimationFrame)
    longest = Math.max(longest, now - last)
    last = now
  }
  return longest
}
