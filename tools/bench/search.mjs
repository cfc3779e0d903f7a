const median = times => times.sort((a, b) => a - b)[Math.floor(times.length / 2)]
const cards = '[data-testid^=searchPrd][data-testid$=ItemPicker]'

/** Measures the time from the last typed letter to the suggestions on the screen, and the server's part of it. */
export async function timeSuggestions(page, address) {
  await page.addLocatorHandler(page.getByTestId('preferencesBT'), () => page.getByTestId('acceptAllBT').click())
  await page.goto(address)
  await page.getByTestId('tabCatalog').click()
  const field = page.getByTestId('searchInput')
  await page.getByTestId('searchInputPrd0ItemPicker').waitFor()
  await field.click()
  const drawn = []
  const bare = []
  for (const text of ['sof', 'arm', 'tab', 'bed', 'cha']) {
    const answered = page.waitForResponse(/\/3\/search/)
    await field.pressSequentially(text, { delay: 50 })
    const began = performance.now()
    await page.locator(`[aria-label^="${text}" i][data-testid=categoryResult0BT]`).waitFor()
    drawn.push(performance.now() - began)
    const answer = await answered
    await answer.finished()
    bare.push(answer.request().timing().responseEnd)
    await field.fill('')
  }
  return { drawn: median(drawn), bare: median(bare) }
}

/** The most rows that exist while a long list of results is scrolled to its end, and how many fill the screen. */
export async function rowsWhileScrolled(page, count = 5000) {
  const search = async () => {
    await page.getByTestId('searchInput').fill('sofa')
    await page.getByTestId('searchInput').press('Enter')
  }
  const isPage = request => request.url().includes('/3/search') && request.postDataJSON().size === 12
  const [answer] = await Promise.all([page.waitForResponse(response => isPage(response.request())), search()])
  const { results, aggregations } = await answer.json()
  await page.getByTestId('backBT').last().click()
  await page.route('**/3/search?*', route =>
    isPage(route.request())
      ? route.fulfill({
          json: {
            // Products without a family, because the app would ask for a family's colours with each page.
            results: results
              .slice(0, count - route.request().postDataJSON().from)
              .map(product => ({ ...product, familyID: null })),
            aggregations: { ...aggregations, nbHits: count },
          },
        })
      : route.continue(),
  )
  await search()
  await page.locator(cards).first().waitFor()
  const { height, columns } = await page.locator(cards).evaluateAll(([first, ...others]) => {
    const { top, height } = first.getBoundingClientRect()
    return { height, columns: 1 + others.filter(card => card.getBoundingClientRect().top === top).length }
  })
  await page.mouse.move(195, 500)
  let most = 0
  while (!(await page.getByTestId(`searchPrd${count - 1}ItemPicker`).count())) {
    // Scrolls twice as fast as a list can be flung: the faster it moves, the further ahead the list draws.
    await page.mouse.wheel(0, 250)
    await page.waitForTimeout(16)
    most = Math.max(most, (await page.locator(cards).count()) / columns)
  }
  await page.unroute('**/3/search?*')
  return { most, onScreen: page.viewportSize().height / height }
}
