/*
 * Follows a picture from the file chooser through the detection of furniture to the products found
 * for it, and to the rating sent when the user leaves. The first test, signed in, uses a real
 * photograph and checks that pins, products and the rating agree. The second, for a newcomer, has
 * the detection answer with nothing, and counts pictures until the app asks for an opinion. Both
 * read the recorded requests to learn what the app reported, as those ratings do not show on the
 * screen.
 */
import type { Locator, Page } from '@playwright/test'
import sharp from 'sharp'

import { press } from '../hand'
import { test } from '../journey'
import type { Services } from '../services'
import { answerTracking, expect, kept, nameOf, skipOnboarding, test as member } from '../signedIn'

/**
 * A relative path, which is resolved against the directory the run was started in.
 */
const room = 'sandbox/data/photographs/readingWindow-scandinavian.webp'
const results = (page: Page) => page.getByTestId('furnitureDetectionResultsScreen')
const chosen = (page: Page) => page.getByTestId(/^pin\d+BT$/).and(page.locator('[aria-expanded=true]'))
const idOf = async (pin: Locator) => (await pin.getAttribute('data-testid')) ?? ''
const firstCard = (page: Page) => results(page).getByTestId('browsePrd0ItemPicker')
type Rating = { rating: number; quitReason: string; lastPin: string; lastProduct: string; improvements: string[] }
const ratings = async (services: Services) =>
  (await services.requests('/furnituredetection/rating')).map(({ body }) => body as Rating)
async function choose(
  page: Page,
  button: string,
  picture: string | { name: string; mimeType?: string; buffer: Buffer },
) {
  // The wait begins before the press, since an event that fires earlier would be missed.
  const chooser = page.waitForEvent('filechooser')
  await press(page.getByTestId(button))
  // The default type comes first, so a picture that names its own type, like the PDF below,
  // overrides it. A string is taken as a path.
  await (await chooser).setFiles(typeof picture === 'string' ? picture : { mimeType: 'image/jpeg', ...picture })
}

member('a photo of a living room leads to a product like one in it, which is kept', async ({ page, services }) => {
  // Triples the time limit of this test.
  member.slow()
  await page.goto('/')
  await press(page.getByTestId('tabCatalog'))
  await press(page.getByTestId('searchFromPictureBT'))
  await expect(page.getByText('Save time by identifying similar furniture')).toBeVisible()
  // Whoever has picked a wrong file can pick again.
  await choose(page, 'openGalleryBT', { name: 'broken.jpg', buffer: Buffer.from('no picture') })
  await press(page.getByRole('button', { name: 'Ok', exact: true }))
  // It fails one time, so the Retry below succeeds without healing. It must be set before the
  // photograph is chosen, because the search for products follows without another press.
  await services.fault({ service: 'ai', path: '/furnituredetection/retrieval', status: 500, times: 1 })
  await choose(page, 'openGalleryBT', room)
  await press(page.getByRole('button', { name: 'Retry' }))

  await expect(firstCard(page), 'products, after a search for them that failed').toBeVisible()
  await expect(chosen(page)).toHaveCount(1)
  // The name of the product for the pin that was chosen at first; the loop below tells the pins
  // apart by it.
  const first = await nameOf(firstCard(page))
  const other = page
    .getByTestId(/^pin\d+BT$/)
    .and(page.locator('[aria-expanded=false]'))
    .first()
  // `other` and `chosen` would match different pins as soon as one is pressed, so their ids are
  // fixed here. Place 0 is the pin that was not chosen, place 1 the one that was.
  const pins = [await idOf(other), await idOf(chosen(page))].map(id => page.getByTestId(id))
  // Each pin brings its own products back, too.
  for (const [place, isFirst] of [
    [0, false],
    [1, true],
    [0, false],
  ] as const) {
    await press(pins[place])
    await expect(pins[place], 'the pressed pin is chosen').toHaveAttribute('aria-expanded', 'true')
    // The first card matches if it bears the first name. Pressing 0, 1, 0 must therefore give 0, 1
    // and 0 matches.
    await expect(firstCard(page).and(page.getByLabel(first, { exact: true }))).toHaveCount(isFirst ? 1 : 0)
  }

  const product = await nameOf(firstCard(page))
  await press(firstCard(page))
  await expect(page.getByTestId('productNameText')).toHaveText(product)
  await press(page.getByTestId('favoriteBT'))
  await press(page.getByTestId('addToCollection0BT'))
  await expect(page.getByText(/^Your product has been added to/)).toBeVisible()
  await press(page.getByTestId('related'))
  await press(page.getByTestId('relativePrd0FavBT'))
  const another = page.getByTestId('addToCollection0BT')
  await expect(another, 'what is kept now is the product below, not the same one again').toBeEnabled()
  await page.goBack()
  await expect(another).toHaveCount(0)
  // The first step back closed the list of collections, this one leaves the product.
  await page.goBack()

  await press(results(page).getByTestId('backBT'))
  await expect(page.getByTestId('searchInput')).toBeVisible()
  await expect(page.getByText('Save time by identifying similar furniture')).toHaveCount(0)
  // Leaving the results sends a rating of 0 although the user was not asked. The lists must be
  // equally long, so a second rating would fail here.
  await expect.poll(() => ratings(services)).toMatchObject([{ rating: 0, quitReason: 'Fail' }])
  const [{ lastPin, lastProduct }] = await ratings(services)
  const regions = (await services.requests('/furnituredetection/retrieval')).map(({ body }) => body as object)
  // The failed request is recorded too, so the last one is compared: it must be for the pin that
  // the rating names.
  expect(regions.at(-1)).toMatchObject({ region: `region_${lastPin}` })
  expect(lastProduct).not.toBe('')
})

test('pictures without furniture say so, and now and then the user is asked what they think', async ({
  page,
  services,
}) => {
  // Status 200 with empty lists is a proper answer that found nothing. Without `times` it holds
  // for the whole test.
  await services.fault({
    service: 'ai',
    path: '/furnituredetection/detection',
    status: 200,
    body: { boxes: [], labels: [], scores: [] },
  })
  await skipOnboarding(page, { asksTracking: true })
  await press(page.getByTestId('tabCatalog'))
  await answerTracking(page)
  await press(page.getByTestId('searchFromPictureBT'))
  await press(page.getByTestId('furnitureDetectionExplainerScreen').getByTestId('backBT'))
  for (const [name, mimeType] of [
    ['broken.jpg', 'image/jpeg'],
    ['plan.pdf', 'application/pdf'],
  ]) {
    // After the explainer has been seen, the same button offers the gallery directly. Neither a
    // JPG with unreadable content nor a PDF may get further than the message.
    await press(page.getByTestId('searchFromPictureBT'))
    await choose(page, 'galleryBT', { name, mimeType, buffer: Buffer.from('no picture') })
    await expect(
      page.getByText("This picture can't be read. Please choose another one, or save it as JPG or PNG first."),
    ).toBeVisible()
    await press(page.getByRole('button', { name: 'Ok', exact: true }))
  }

  await press(page.getByTestId('searchFromPictureBT'))
  // A real JPEG of one colour, so it can be read and gets as far as the detection.
  const wall = await sharp({ create: { width: 300, height: 400, channels: 3, background: '#cba' } })
    .jpeg()
    .toBuffer()
  await choose(page, 'galleryBT', { name: 'wall.jpg', buffer: wall })
  for (let left = 1; left <= 5; left++) {
    await expect(page.getByText("We didn't find any furniture on your picture")).toBeVisible()
    await press(page.getByRole('button', { name: 'Try with another picture' }))
    await choose(page, 'galleryBT', { name: `wall${left}.jpg`, buffer: wall })
    // A new picture sends the rating of the one before: `wall1.jpg` ends the search for `wall.jpg`
    // and makes one. After five rounds there are five ratings and a sixth picture on the screen,
    // and leaving that one brings up the question.
    await expect.poll(async () => (await ratings(services)).length).toBe(left)
  }
  await expect(page.getByText("We didn't find any furniture on your picture")).toBeVisible()
  await press(results(page).getByTestId('backBT'))
  await press(page.getByTestId('rate3BT'))
  await expect(page.getByText('Not so bad, but...')).toBeVisible()
  // The last one is taken back.
  for (const reason of ['Detection of furniture', 'Proposals quality', 'Proposals quality'])
    await press(page.getByRole('checkbox', { name: reason }))
  // The second click must not send a second rating; `told` expects a single one.
  await page.getByTestId('validateRateBT').dblclick()
  await expect(page.getByTestId('ratingScreen')).toHaveCount(0)
  // Ratings sent without asking carry 0, so this leaves those the user gave.
  const told = async () => (await ratings(services)).filter(({ rating }) => rating > 0)
  await expect.poll(told).toMatchObject([{ rating: 3, improvements: ['detection_quality'], quitReason: 'Fail' }])
  // The next question comes after as many searches again.
  await kept(page, '@FURNITURE_DETECTION_RATING', '"useCount":1}')
})
