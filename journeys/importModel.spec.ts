/*
 * Takes model files through the whole import in a browser: refusal, viewing, framing, naming,
 * tagging, upload and use in a plan. `startImport` leaves the viewer, `describe` takes the cover
 * picture and writes the name, and `classify` goes on from there to the summary. The long test is
 * one chain in which each stage builds on the one before, down to the saved plan, where exactly
 * three imported things are expected. Its cancelled and failed uploads therefore have to come
 * before the one that succeeds.
 */
import type { Page } from '@playwright/test'
import sharp from 'sharp'

import { press, write } from './hand'
import { test as fresh } from './journey'
import { compressed, fbx, glb, handOver, usdz, zippedObj } from './ownModels'
import { alert, choose, find, HOUSE, loaded, openPlan, said, save, thingsInSight } from './planner/plan'
import { expect, skipOnboarding, test } from './signedIn'
import type { Doc } from '../engine/plan/types'

/**
 * Builds the test id around the short name, so 'Viewer' looks for `geometryEditorViewerScreen`.
 * The tests also count these screens: zero means that the step has been left.
 */
const on = (page: Page, screen: string) => page.getByTestId(`geometryEditor${screen}Screen`)
/** A button with which the user puts right how the model stands. */
const posture = (page: Page, title: string) => page.frameLocator('iframe').getByTitle(title)
/**
 * The button is both read and pressed: its label shows the measures, and a press changes the unit.
 */
const sizeButton = 'Size: change the unit'

/**
 * The press waits until the label is exactly 'Import', so a button that says anything else fails
 * here and not in a later step.
 */
async function startImport(page: Page) {
  const start = on(page, 'Viewer').getByTestId('importBT')
  await expect(start).toHaveText('Import')
  await press(start)
}

/** How much greener than red a thing is where it is seen. */
async function greenOf(page: Page, name: string): Promise<number> {
  const { x, y } = await find(page, thing => thing.name === name)
  // The clip has the found point in its middle: for a point at (200, 300) it runs from (185, 292)
  // to (215, 308). It is kept small so that the thing, and not its surroundings, decides the
  // colour.
  const picture = await page.screenshot({ clip: { x: x - 15, y: y - 8, width: 30, height: 16 } })
  const [red, green] = (await sharp(picture).stats()).channels
  // Grey gives 1. A mean green of 150 over a mean red of 75 gives 2, which passes the limit of 1.5
  // that the table has to exceed.
  return green.mean / red.mean
}

/** Goes from the frame of the cover picture to the summary. */
async function describe(page: Page, name: string, category: string) {
  await press(page.getByTestId('screenshotBT'))
  await write(page.getByTestId('productNameInput'), name)
  await classify(page, name, category)
}

/**
 * Expects the details screen with a name already in it. That is why the attempt after the failed
 * upload can start here, without `describe`, and show that the name was kept.
 */
async function classify(page: Page, name: string, category: string) {
  await press(on(page, 'Details').getByTestId('continueBT'))
  // Categories that suit the model's looks are suggested first.
  await expect(on(page, 'Category')).toContainText(`Suggested categories${category}`)
  // `exact` keeps a longer name that contains the category from matching, and `first` settles it
  // when several buttons bear the same name.
  await press(on(page, 'Category').getByRole('button', { name: category, exact: true }).first())
  // Gathers the tags of both steps in the order of the screens, because the summary is compared
  // with them as one run of text.
  const tags: string[] = []
  for (const step of ['Colors', 'Materials']) {
    const screen = on(page, step)
    const first = screen.getByTestId('otherTags').getByRole('button').first()
    await expect(first).toBeVisible()
    // `isDisabled` looks once and doesn't wait, so the tags have to be visible before it. Where
    // the app has already chosen something, the step can be continued and its choice stays;
    // otherwise the first tag on offer is taken.
    if (await screen.getByTestId('continueBT').isDisabled()) await press(first)
    const chosen = screen.getByTestId('selectedTags').getByRole('button')
    await expect(chosen.first()).toBeVisible()
    // `allTextContents` doesn't wait either and would give an empty list on a screen still being
    // filled, hence the check on the first chosen tag before it.
    tags.push(...(await chosen.allTextContents()))
    await press(screen.getByTestId('continueBT'))
  }
  // With the tags Red and Wood, a chair has to read 'My own chair(Chairs)RedWood', so a lost,
  // added or reordered tag breaks the match.
  await expect(on(page, 'Review')).toContainText(`${name}(${category})${tags.join('')}`)
}

fresh(
  'what is no model is refused; whoever has not signed in sees their model, a compressed one, too, and is asked to sign in',
  async ({ page }) => {
    await skipOnboarding(page)
    // The name ends like a model's but the bytes are plain text, so only a look at the content can
    // lead to this refusal.
    await handOver(page, 'letter.glb', Buffer.from('Dear neighbour'))
    await expect(alert(page)).toContainText('This file can’t be read as a 3D model.')
    await choose(page, 'Ok')
    await expect(on(page, 'Viewer')).toHaveCount(0)

    await handOver(page, 'box.gltf', compressed())
    await expect(on(page, 'Viewer').getByTestId('importBT')).toBeEnabled()
    // Its colour comes from its picture.
    const redness = async () => {
      const middle = await page.screenshot({ clip: { x: 190, y: 420, width: 10, height: 10 } })
      const [red, green] = (await sharp(middle).stats()).channels
      return red.mean / green.mean
    }
    // Polled, because the button can be ready before the picture is drawn on the model. A mean red
    // of 200 over a mean green of 80 gives 2.5 and passes, while a grey model stays near 1.
    await expect.poll(redness).toBeGreaterThan(2)
    await startImport(page)
    await expect(alert(page)).toContainText("You aren't authenticated")
    await choose(page, 'Login / Sign up')
    await expect(page.getByTestId('signInBT')).toBeVisible()
  },
)

fresh('a lamp that was drawn lying, and saved with a camera, stands', async ({ page }) => {
  await skipOnboarding(page)
  await handOver(page, 'lamp.fbx', fbx())
  // The 156 has to come last, as the height. A lamp still lying would show it as one of the first
  // two measures.
  await expect(posture(page, sizeButton)).toHaveText('40 × 40 × 156 cm')
})

test('without a connection a file isn’t opened: the app says so, and shows what it showed before', async ({
  page,
  context,
}) => {
  await page.goto('/')
  await press(page.getByTestId('tabCatalog'))
  await expect(page.getByTestId('catalogContainer'), 'what came with the code of all screens').toBeVisible()
  // The second time, what shows 3D files is on the device.
  for (const _ of ['first', 'second']) {
    await context.setOffline(true)
    await handOver(page, 'chair.glb', glb())
    await expect(alert(page)).toContainText('No Internet connection')
    await choose(page, 'Ok')
    await expect(on(page, 'Viewer')).toHaveCount(0)
    await expect(page.getByTestId('tabCatalog')).toHaveAttribute('aria-selected', 'true')

    // The same file now has to open, which shows that the refusal left nothing behind. Closing the
    // viewer afterwards gives the second round the same start as the first.
    await context.setOffline(false)
    await handOver(page, 'chair.glb', glb())
    await expect(on(page, 'Viewer').getByTestId('importBT')).toBeEnabled()
    await press(on(page, 'Viewer').getByTestId('closeBT'))
    await expect(on(page, 'Viewer')).toHaveCount(0)
  }
})

test('somebody’s own things, in three formats, become products that stand in their home', async ({
  page,
  services,
}) => {
  // Shared by the held answer and the failing one. `times: 1` spends each fault on a single
  // upload, so the attempt after the 500 gets through without anything being healed.
  const uploads = { service: 'platform', method: 'POST', path: '/api/3/userProducts', times: 1 } as const
  await page.goto('/')
  await expect(page.getByTestId('tabProject')).toBeVisible()
  await handOver(page, 'chair.glb', glb())
  await startImport(page)
  // Makes the ground dark for the framing. The last `updateTheme` message is read further down, to
  // see that this was undone.
  await press(page.getByTestId('darkModeBT'))
  await describe(page, 'My own chair', 'Chairs')
  const review = on(page, 'Review')
  // A second material can be taken off here. One must stay: a press on it leads back to the choice.
  const material = review.getByTestId('selectedTags').getByRole('button').last()
  await press(material)
  // The locator is resolved anew at each press. With materials A and B, the first press takes off
  // B, and this one meets A, which is then the last.
  await press(material)
  await expect(review, 'the summary without any material').toHaveCount(0)
  await press(on(page, 'Materials').getByTestId('continueBT'))
  const answer = await services.fault({ ...uploads, held: true })
  await press(review.getByTestId('importBT'))
  // The file has arrived, so the product will be made, and the app has to delete it.
  await expect(on(page, 'Upload')).toContainText('Processing')
  await press(on(page, 'Upload').getByTestId('cancelBT'))
  // The cancelling has to be on its way before the held answer is released. The other way round,
  // the upload could finish first and there would be nothing left to cancel.
  await expect.poll(() => said(page, 'requestUploadCancel')).toHaveLength(1)
  await services.heal(answer)
  await expect(on(page, 'Upload')).toHaveCount(0)
  await expect(review.getByTestId('cancelBT')).toHaveText('Cancel')

  await services.fault({ ...uploads, status: 500 })
  await press(review.getByTestId('importBT'))
  await expect(on(page, 'Error')).toContainText('The model could not be saved. Please try again later.')
  expect((await said(page, 'updateTheme')).at(-1), 'the dark ground ends with the framing').toEqual([false])
  await press(page.getByTestId('retryBT'))
  const model = page.frameLocator('iframe').locator('canvas.view')
  // Compares the proportions of the drawn pixels with those of the canvas on the page. 780 × 1200
  // pixels shown at 390 × 600 give 1; a square drawing left in that space would give about 1.54.
  // The check allows a difference of less than 0.05.
  const stretched = await model.evaluate(
    ({ width, height, clientWidth, clientHeight }: HTMLCanvasElement) => width / height / (clientWidth / clientHeight),
  )
  expect(stretched, 'how much wider the model looks after its picture was taken').toBeCloseTo(1, 1)
  await startImport(page)
  await press(page.getByTestId('screenshotBT'))
  await expect(page.getByTestId('productNameInput')).toHaveValue('My own chair')
  await classify(page, 'My own chair', 'Chairs')
  await press(review.getByTestId('importBT'))
  await expect(on(page, 'Success')).toBeVisible()

  // The next file replaces the one before. What the app guesses of it can be put right.
  for (const [file, content, name, category, corrections] of [
    ['table.zip', zippedObj(), 'My own table', 'Tables', ['Turn', 'Tip over', sizeButton]],
    ['capture.usdz', usdz(), 'My own lamp', 'Floor lamps', []],
  ] as const) {
    await handOver(page, file, content)
    // Until then a press could still reach the model before.
    await expect(on(page, 'Success')).toHaveCount(0)
    // The order counts, as each press works on what the one before has left. The lamp has no
    // corrections, so its model goes on as the app guessed it.
    for (const correction of corrections) await press(posture(page, correction))
    await startImport(page)
    await describe(page, name, category)
    await press(review.getByTestId('importBT'))
    await expect(on(page, 'Success')).toBeVisible()
  }
  await press(page.getByTestId('okBT'))
  await expect(page.getByRole('button', { name: 'My own lamp' }).first()).toBeVisible()

  // The things are added to the plan in this order, and the saved sizes are compared in it, too.
  const all = ['My own chair', 'My own table', 'My own lamp']
  const names = async () => (await thingsInSight(page)).map(thing => thing.name)
  await page.setViewportSize({ width: 1024, height: 768 })
  // The project's page opens the plan as seen from above.
  await page.goto(`/en/project/${HOUSE}`)
  await expect(page.getByTestId('projectOpenBT')).toBeVisible()
  // The first alert is left open while the second file is handed over, so two lie on top of each
  // other. The second file is valid JSON and is refused for another reason: it holds no shapes.
  for (const [file, content, reason] of [
    ['letter.glb', 'Dear neighbour', 'can’t be read as a 3D model'],
    ['empty.gltf', '{"asset":{"version":"2.0"}}', 'There is nothing to see'],
  ]) {
    await handOver(page, file, Buffer.from(content))
    await expect(alert(page)).toContainText(reason)
  }
  // Both alerts together close no more than the page of the files.
  await choose(page, 'Ok')
  await choose(page, 'Ok')
  await press(page.getByTestId('projectOpenBT'))
  await loaded(page)
  // The last argument sends the drop into the frame of the plan, where the page around it doesn't
  // receive it directly.
  await handOver(page, 'letter.glb', Buffer.from('Dear neighbour'), page.frameLocator('iframe').locator('body'))
  await expect(alert(page), 'the file that was dropped on the plan').toContainText('can’t be read as a 3D model')
  await choose(page, 'Ok')
  for (const name of all) {
    await press(page.getByTestId('addFromCatalogBT'))
    await press(page.getByRole('tab', { name: 'Community content' }).last())
    // The product is in the user's own list and in the community's; the cancelled import has made none.
    await expect(page.getByRole('button', { name })).toHaveCount(2)
    await press(page.getByRole('button', { name }).first())
    await expect.poll(names).toContain(name)
    if (name === 'My own table')
      await expect.poll(() => greenOf(page, name), 'the table as put right, its green top up').toBeGreaterThan(1.5)
  }
  // Whoever sees a thing as a box is asked whether to see it in full.
  await press(page.getByRole('button', { name: 'Ghost' }))
  await expect(page.getByTestId('lowQualityBT'), 'the question how to show the thing').toBeVisible()
  await press(page.getByTestId('lowQualityBT'))
  await press(page.getByTestId('validateBT'))
  await expect(page.getByRole('button', { name: 'Ghost' }), 'the thing in full again').toBeVisible()
  await save(page)
  // A plan may be sent more than once, so the latest PUT counts.
  const sent = (await services.requests(`/${HOUSE}/plan`)).findLast(({ method }) => method === 'PUT')
  const { levels } = (sent?.body as { doc: Doc }).doc
  const own = levels.flatMap(({ items }) => items).filter(({ product }) => product.type.startsWith('userProduct'))
  // Sizes are saved in millimetres: the lamp of 40 × 40 × 156 cm becomes 400, 400, 1560. The list
  // is compared whole, so a thing added twice would fail as well.
  expect(own.map(({ size: { x, y, z } }) => [x, y, z])).toEqual([
    [450, 498, 782],
    [1900, 950, 750],
    [400, 400, 1560],
  ])
  await openPlan(page)
  // Opened afresh, the plan has to bring the things back from what was saved. `arrayContaining`
  // ignores their order and whatever else is in sight.
  await expect.poll(names).toEqual(expect.arrayContaining(all))
})
