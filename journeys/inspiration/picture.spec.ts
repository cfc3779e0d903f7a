/*
 * Follows single pictures from the feed or a link to what lies behind them: pins, products,
 * similar pictures, tags, sharing and the way back. Pictures opened from one another lie in a
 * stack, and the number of `mediaDetailsScreen` elements tells how deep it is. Answers about a
 * project are held back where the page has to be seen before it knows its picture. Other tests
 * check films, the place to which the way back leads, small or zoomed screens, and links that lead
 * nowhere.
 */
import { boxOf, press, settled } from '../hand'
import { expect, nameOf, test } from '../journey'
import { skipOnboarding } from '../signedIn'

/**
 * The end of a link to a picture: the project's id, a dash and the picture's id, as in the links
 * put together below.
 */
const KITCHEN = '500051-50005100'

/** Runs in the page. A browser may still tell of the last scrolling when the picture has just changed its size. */
function reportScrollWhenResized(picture: Element) {
  let scroller = picture.parentElement
  // Climbs to the nearest ancestor that can scroll sideways. If there is none, the loop ends with
  // null and nothing is observed.
  while (scroller && !/auto|scroll/.test(getComputedStyle(scroller).overflowX)) scroller = scroller.parentElement
  const report = () => scroller?.dispatchEvent(new Event('scroll'))
  // Each change of a style inside the scroller sends a scroll event at once. What a browser does
  // only now and then thus happens every time, and the picture has to stay centred in spite of it.
  if (scroller) new MutationObserver(report).observe(scroller, { subtree: true, attributeFilter: ['style'] })
}

test('a picture leads to its products, to pictures like it, and back to the feed by a tag', async ({
  page,
  services,
}) => {
  await skipOnboarding(page)
  // The picture's page opens before its size is known, and guesses the width until the answer comes.
  const size = await services.fault({ service: 'platform', path: '/api/3/projects', held: true })
  await press(page.getByTestId('discoverItem0BT'))
  const middle = () =>
    page.getByTestId('mediaPicture').evaluate(picture => {
      // The middle may lie on the screen though the edges don't: a left edge at -100 and a width
      // of 590 give 195. The same value is expected before and after the real size is known.
      const { left, width } = picture.getBoundingClientRect()
      return Math.round(left + width / 2)
    })
  await expect.poll(middle).toBe(195)
  // Has to be in place before the held answer is released, because that answer brings the change
  // of size it is to react to.
  await page.getByTestId('mediaPicture').evaluate(reportScrollWhenResized)
  await services.heal(size)
  await expect(page.getByTestId('showPinsBT')).toBeInViewport({ ratio: 1 })
  await expect.poll(middle).toBe(195)
  // A wide picture is wider than the screen, and so are its pins spread.
  const pins = page.getByTestId(/^pin\d+BT$/)
  // Finds the first pin that lies wholly between the left and right edges of the window; -1 means
  // that none does yet, hence the poll before the index is used.
  const inSight = () =>
    pins.evaluateAll(all =>
      all.map(pin => pin.getBoundingClientRect()).findIndex(({ left, right }) => left > 0 && right < innerWidth),
    )
  await expect.poll(inSight).toBeGreaterThan(-1)
  // The index is read once, so `pin` stays the same pin even when others come into sight in full
  // screen.
  const pin = pins.nth(await inSight())
  const tile = page.getByTestId(/^pin\d+Info$/)
  // A second press closes it again.
  for (const isOpen of [true, false, true]) {
    await press(pin)
    await expect(tile).toBeVisible({ visible: isOpen })
  }
  // In full screen the pins stand on the same things.
  const place = async () => {
    const [dot, whole] = await Promise.all([boxOf(pin), boxOf(page.getByTestId('mediaPicture'))])
    // The pin's place as a share of the picture's width: with the picture at -100, 600 wide, and
    // the pin's centre at 200, it is 0.5. Sizes differ in full screen, but this share must not.
    return (dot.centre.x - whole.x) / whole.width
  }
  await settled(page)
  const normal = await place()
  for (const isFull of [true, false]) {
    await press(page.getByTestId('fullscreenBT'))
    await expect(page.getByTestId('fullscreenBT')).toHaveAttribute('aria-pressed', String(isFull))
    await settled(page)
    // Two digits allow a difference of less than 0.005, which is under half a percent of the
    // picture's width.
    expect(await place(), 'how far to the right the pin stands in the picture').toBeCloseTo(normal, 2)
  }
  // Read before the tile is pressed, since the product's page then covers the pin.
  const product = await nameOf(pin)
  await press(tile)
  await expect(page.getByTestId('productNameText')).toHaveText(product)
  await page.goBack()
  // Until the picture is back, it takes no keys.
  await settled(page)
  await page.getByTestId('showPinsBT').press('Enter')
  // Hidden pins stay in the page and are only disabled, so counting them would tell nothing.
  await expect(pin).toBeDisabled()
  await expect(tile, 'a tile goes with its pin').toHaveCount(0)
  await page.getByTestId('showPinsBT').press('Enter')
  await expect(pin, 'pins that were hidden come back').toBeEnabled()
  await expect(page.getByTestId('productItem0ItemPicker')).toBeEnabled()
  await press(page.getByTestId('showAllProductsBTshowAllBT'))
  await press(page.getByTestId('materialsTab').last())
  await expect(page.getByTestId('product0ItemPicker').last(), 'its materials').toBeInViewport()
  await page.goBack()

  await page.getByText('You will also like').scrollIntoViewIfNeeded()
  const asked = async () => (await services.requests('/ajax/inspiration')).map(({ query }) => query)
  // `anything` accepts every value but null and undefined. A request for similar pictures must
  // therefore carry all three, whatever they are.
  const alike = { room: expect.anything(), style: expect.anything(), color: expect.anything() }
  expect(await asked(), 'pictures like it').toContainEqual(expect.objectContaining(alike))
  const similar = page.getByTestId('mediaDetailsScreen').getByTestId('discoverItem0BT')
  const own = (await page.getByTestId('mediaName').textContent()) ?? ''
  await expect(similar, 'the picture itself isn’t among those like it').not.toHaveAccessibleName(own)
  await press(similar)
  // The similar picture opens on top of the first, whose page remains in the stack.
  await expect(page.getByTestId('mediaDetailsScreen')).toHaveCount(2)
  // Pictures like this one are asked for in the same way as the feed below.
  const last = page.getByTestId('mediaDetailsScreen').last()
  // Waiting here puts the request for these pictures on record before `before` is taken. If it
  // came later, the comparison at the end could take it for a feed that was loaded again.
  await expect(last.getByTestId('discoverItem0BT')).toBeAttached()
  await press(last.getByTestId('roomTagBT'))
  // The tag leads back to the feed, so both pictures have to go at once and not just the upper
  // one.
  await expect(page.getByTestId('mediaDetailsScreen')).toHaveCount(0)
  await expect(page.getByTestId('tabInspi')).toHaveAttribute('aria-selected', 'true')
  // The feed has two filters now: the room of the tag, and the staff's choice from before.
  await expect(page.getByText('2', { exact: true })).toBeVisible()
  await expect(page.getByTestId('discoverItem0BT')).toBeVisible()
  const beginnings = async () => (await asked()).filter(({ offset }) => offset.includes('0'))
  const before = await beginnings()
  expect(before.at(-1)).toMatchObject({ room: expect.anything(), category: expect.anything() })

  // Whoever comes back finds the feed as they left it.
  await press(page.getByTestId('tabProfile'))
  await press(page.getByTestId('tabInspi'))
  // Gives a feed that starts over the time to send its request. Compared at once, the lists could
  // be equal too early.
  await settled(page)
  expect(await beginnings()).toEqual(before)
})

test('a film opens as one, though the server takes its time to tell about it', async ({ page, services }) => {
  await skipOnboarding(page)
  // A film is told from a picture by its preview, whose address contains '/videos/'.
  const film = page.getByTestId(/^discoverItem\d+BT$/).filter({ has: page.locator('img[src*="/videos/"]') })
  await page.mouse.move(195, 500)
  // How far down the first film stands isn't known, so the feed is scrolled in steps of 300 until
  // half of a film's tile is in view.
  await expect(async () => {
    await page.mouse.wheel(0, 300)
    await expect(film.first()).toBeInViewport({ ratio: 0.5, timeout: 300 })
  }).toPass()
  const [video, picture] = [page.locator('video'), page.getByTestId('mediaPicture')]
  const opensAsFilm = async (open: () => Promise<unknown>) => {
    const answer = await services.fault({ service: 'platform', path: '/api/3/projects', held: true })
    await open()
    // The way back shows that the page is open while the answer is still held. Without this wait,
    // the count after it could be zero simply because nothing had opened.
    await expect(page.getByTestId('mediaDetailsScreen').getByTestId('backBT')).toBeVisible()
    // Nothing else may show before the film.
    expect(await picture.count()).toBe(0)
    await services.heal(answer)
    // Waits for whichever comes first, film or picture. Waiting for the film alone would overlook
    // a picture that showed before it.
    await video.or(picture).first().waitFor()
    expect(await picture.count()).toBe(0)
  }
  await opensAsFilm(() => press(film.first()))
  const [{ path }] = await services.requests('/media/')
  // The same film without the feed: '/api/3/projects/5/media/7' becomes '/en/project/5/media/7',
  // so the page can't know from a tile that it is a film.
  await opensAsFilm(() => page.goto(path.replace('/api/3/projects', '/en/project')))
})

test.describe('on a tablet', () => {
  test.use({ viewport: { width: 1024, height: 768 } })

  test('the way back from a picture leads to where its tile was touched', async ({ page }) => {
    await skipOnboarding(page)
    const pictures = page.getByTestId('mediaDetailsScreen')
    // The second tile lies within the page that the first one opens, so the two have to be pressed
    // in this order.
    const tiles = [page.getByTestId('discoverItem20BT').first(), pictures.getByTestId('discoverItem5BT').first()]
    for (const [i, tile] of tiles.entries()) {
      await tile.scrollIntoViewIfNeeded()
      await press(tile)
      await expect(pictures).toHaveCount(i + 1)
      // A page that others cover isn't drawn any more.
      await expect(tile).toBeHidden()
    }
    // Goes back from the innermost page: with i = 1 one picture is left open, with i = 0 none. At
    // each step the tile that was pressed has to be in view again.
    for (const [i, tile] of [...tiles.entries()].reverse()) {
      await page.goBack()
      await expect(pictures).toHaveCount(i)
      await expect(tile).toBeInViewport()
    }
  })
})

// Both windows are low and wide, and only the screen tells them apart. The phone's window fills
// its screen, while the tablet's is half as wide and half as high, as at a zoom of two.
for (const { device, screen, viewport, canTurn } of [
  {
    device: 'phone on its side',
    screen: { width: 844, height: 390 },
    viewport: { width: 844, height: 390 },
    canTurn: true,
  },
  {
    device: 'tablet zoomed in',
    screen: { width: 1024, height: 768 },
    viewport: { width: 512, height: 384 },
    canTurn: false,
  },
])
  test.describe(`on a ${device}`, () => {
    test.use({ viewport, contextOptions: { screen } })

    test('a picture can be left', async ({ page }) => {
      await skipOnboarding(page)
      await press(page.getByTestId('discoverItem0BT'))
      await expect(page.getByTestId('shareImageBT')).toBeVisible()
      // On its side, the phone shows no way back until it is turned upright. The zoomed tablet has
      // to show one as it is.
      await expect(page.getByTestId('backBT')).toHaveCount(canTurn ? 0 : 1)
      if (canTurn) await page.setViewportSize({ width: viewport.height, height: viewport.width })
      await press(page.getByTestId('backBT'))
      await expect(page.getByTestId('mediaDetailsScreen')).toHaveCount(0)
    })
  })

test('a link opens its picture; one that leads nowhere says so', async ({ page, services }) => {
  await skipOnboarding(page)
  // The waiting and the reload start together, so the answer can't arrive before somebody listens
  // for it.
  const [{ images }] = await Promise.all([
    page.waitForResponse(/ajax\/inspiration/).then(response => response.json()),
    page.reload(),
  ])
  const { id, project } = images[0] as { id: number; project: { id: number } }
  const picture = page.getByTestId('mediaName')
  const shared = page.getByRole('alertdialog').getByText('/en/media/')
  await page.goto(`/en/project/${project.id}/media/${id}`)
  await expect(page.getByTestId('mediaOwnerUsername')).toBeVisible()
  const name = (await picture.textContent()) ?? ''
  await press(page.getByTestId('shareImageBT'))
  // The list is made before the loop leaves the page, while the dialog with the shared link is
  // still open. Only the path is kept, so the link opens on the server under test. The second path
  // has a word after the ids, which must not change the picture that is found.
  for (const path of [new URL((await shared.textContent()) ?? '').pathname, `/en/media/${project.id}-${id}-shared`]) {
    await page.goto(path)
    await expect(picture).toHaveText(name)
  }

  // Such a link names the owner and the project.
  await page.goto('/en/project/7c8f2605275c/riverside-flat/50000100')
  await expect(picture, 'a picture by the name of its project').toHaveText('Riverside flat')

  // Three ways to lead nowhere: a picture that the project doesn't have, a word without ids, and a
  // path that decodes to '../../users-2'.
  for (const path of [`${project.id}-1`, 'broken', '..%2F..%2Fusers-2']) {
    await page.goto(`/en/media/${path}`)
    await expect(page.getByRole('alertdialog')).toContainText('Cannot find media content')
    await press(page.getByRole('button', { name: 'Ok' }))
    await expect(page.getByTestId('mediaDetailsScreen')).toHaveCount(0)
  }
  // The decoded path must not have become part of a request, so the record may hold neither
  // 'users-2' nor '..'.
  expect((await services.requests('users-2')).length + (await services.requests('..')).length).toBe(0)

  await page.goto(`/en/media/${KITCHEN}`)
  await press(page.getByTestId('startFromBT'))
  await expect(page.getByRole('alertdialog')).toContainText('This feature is not yet available for kitchens.')
  // The connection is dropped without any status, so the app has to speak of the connection here,
  // and not of a picture that can't be found.
  await services.fault({ service: 'platform', path: '/api/3/projects', drop: true })
  await page.goto(`/en/media/${project.id}-${id}`)
  await expect(page.getByText("You don't have an internet connection")).toBeVisible()
})
