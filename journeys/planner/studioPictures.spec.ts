/*
 * Orders pictures in the studio and follows them to the result. One test sets light, camera, lens
 * and shape, compares them with the order that is sent, and waits on the project's page for the
 * photograph, with a printed plan ordered in between. The other goes through what can stand in the
 * way: a cancelled share, a scene without light, a refusing service and a lost connection. The
 * helpers at the end switch modes, close panels and walk through the order's dialog up to its last
 * button, which they leave to the test.
 */
import type { Page } from '@playwright/test'
import sharp from 'sharp'

import type { RoomCameras } from '../../app/services/planner/records'
import type { MediaOrder } from '../../engine/plan/order'
import { boxOf, press, seen, settled } from '../hand'
import { expect, test } from '../signedIn'
import { choose, findConnection, loseConnection, openPlan, refuse, said } from './plan'

test('a photograph of the golden hour and a printed plan arrive on the page of the project', async ({ page }) => {
  await openPlan(page)
  await press(page.getByTestId('switchFPBT'))
  await press(page.getByTestId('fpvBT'))
  await press(page.getByTestId('showSettingsBt'))
  const speed = page.getByRole('slider', { name: 'Displacement maximum speed' })
  // Waits until the slider has a speed of its own before the key changes it.
  await expect(speed).not.toHaveAttribute('aria-valuenow', '0')
  await speed.press('End')
  await page.keyboard.press('Escape')
  await press(page.getByTestId('showStudioBt'))
  const speeds = await said(page, 'setJoysticksSensibility')
  expect(speeds, 'the speeds of walking and of turning').toEqual([[2000, expect.any(Number)]])

  await press(page.getByTestId('showMoodsBt'))
  const golden = page.getByTestId('golden_hourMoodBT')
  await press(golden)
  await expect(golden).toHaveAttribute('aria-pressed', 'true')
  // A sun that is moved by hand leaves the mood, which can then be chosen again: the order below has it.
  await press(page.getByTestId('settingsBT').last())
  await press(page.getByTestId('sunInclinaisonDial'))
  await press(page.getByTestId('backBT').last())
  // Matches a pressed button of whichever mood, so the count of 0 below covers the golden hour and
  // the others alike.
  const ticked = page.getByTestId(/MoodBT$/).and(page.locator('[aria-pressed=true]'))
  await expect(ticked, 'moods that stay ticked though the sun was moved').toHaveCount(0)
  await press(page.getByTestId('settingsBT').last())
  // The sun is moved by its height before this and by its direction after it, with a night between
  // the two.
  for (const name of ['Night', 'Day']) await press(page.getByRole('radio', { name }))
  await press(page.getByTestId('azimuthDial'))
  const suns = (await said(page, 'changeSunPosition')) as [direction: number | null, height: number | null][]
  // A dial leaves the value it doesn't change at null, so the height is taken from the first call
  // and the direction from the last.
  const [[, height], [direction]] = [suns[0], suns[suns.length - 1]]
  expect([height, direction], 'the height of the sun, then its direction').not.toContain(null)
  // The day must come back with the height that was dialled before the night.
  expect(await said(page, 'setNightMode'), 'the sun by night and on the next day').toContainEqual([false, height])
  await press(page.getByTestId('backBT').last())
  await press(golden)
  await expect(golden).toHaveAttribute('aria-pressed', 'true')
  // Opens the moods again while they are still sliding out.
  await press(page.getByTestId('closeBT').last())
  await press(page.getByTestId('showMoodsBt'))
  await settled(page)
  await expect(golden).toBeVisible()
  await closePanel(page)
  await press(page.getByTestId('showMapBt'))
  await press(page.getByTestId('roomCamerasBT').filter({ hasText: 'Kitchen' }))
  await press(page.getByTestId('camera0BT'))
  const [[eye, sight]] = (await said(page, 'goToViewpoint')) as [[{ x: number; y: number }, unknown]]
  const rooms = (await said(page, 'getCameras')).flat() as (RoomCameras | null)[]
  // Rooms may be null or have another name. They give an empty list, which `flatMap` drops, so
  // index 0 is the kitchen's first camera.
  const cameras = rooms.flatMap(room => (room?.roomName === 'Kitchen' && room.cameras) || [])
  expect({ eye, sight }, 'where the camera goes').toEqual(cameras[0].viewpoint)
  await press(page.getByTestId('backBT').last())
  await closePanel(page)

  await press(page.getByTestId('focalSelector'), { position: { x: 100, y: 20 } })
  await press(page.getByTestId('toggleAspectRatioBt'))
  // The second press leads to the upright shape of 1080x1920, which the order, the screenshot and
  // the finished picture are compared with.
  await press(page.getByTestId('toggleAspectRatioBt'))
  await choosePicture(page, 'fhdRenders', '1080x1920px', 'park')
  // The wait is set up before the press, otherwise a request that leaves at once would be missed.
  const ordered = page.waitForRequest('**/orders')
  await press(page.getByText('Create new realistic image'))
  await expect(page.getByText('Your request has been sent')).toBeVisible()
  // The longer side of the picture shows what the chosen lens does, whatever the shape of the screen.
  const order = (await ordered).postDataJSON() as MediaOrder
  // A precision of 0 allows the lens to be off by less than 0.5, and -1 allows the place to be off
  // by less than 5. The photograph must thus be taken from the kitchen camera, even after the lens
  // and shape were changed.
  expect(order).toMatchObject({
    aspectRatio: 2,
    fov: expect.closeTo(47, 0),
    view: { eye: { x: expect.closeTo(eye.x, -1), y: expect.closeTo(eye.y, -1) } },
  })
  expect(order.plan.levels.map(({ light }) => light.mood)).toContain('golden_hour')
  expect((await said(page, 'generateMediaRequest'))[0]).toEqual([true, 'fhdRenders', null, 'park', 2, false])
  expect((await said(page, 'getCurrentSnapshot'))[0], 'the size of the screenshot').toEqual([
    { width: 1080, height: 1920 },
  ])
  await press(page.getByText('Ok, got it!'))
  // Back leads to the walk first, from where the studio can be entered again.
  await press(page.getByTestId('quitBt'))
  await press(page.getByTestId('showStudioBt'))

  await press(page.getByTestId('showMoodsBt'))
  await expect(golden).toBeVisible()
  // The moods are left open on purpose: changing to the drawing must close them.
  await frame(page, 'renderHQ', 'plan2D')
  await settled(page)
  await expect(page.getByTestId('closeBT'), 'panels that stay open though the drawing has others').toHaveCount(0)
  await press(page.getByTestId('showPlan2dSettingsBt'))
  const furniture = page.getByTestId('showFurnituresSwitch').locator('input')
  await expect(furniture).toBeChecked()
  const timesRead = async () => (await said(page, 'getPlan2dSettings')).length
  // The number of reads so far. A refused change must make the app read the settings once more,
  // which brings the switch back to its former state.
  const before = await timesRead()
  await refuse(page, { enablePlan2dFeature: 'busy' })
  await press(furniture)
  await expect.poll(timesRead, 'how often settings are read, again after a refused change').toBeGreaterThan(before)
  await refuse(page, {})
  await expect(furniture).toBeChecked()
  // The same press as before, now that nothing is refused, so this time the switch stays off.
  await press(furniture)
  await expect(furniture).not.toBeChecked()
  const measures = page.getByTestId(/^measures.+Switch$/).locator('input')
  // Both switches are pressed before either is checked, which shows that the second doesn't turn
  // the first one off again.
  for (const place of [0, 1]) await press(measures.nth(place))
  for (const place of [0, 1]) await expect(measures.nth(place)).toBeChecked()
  await press(page.getByRole('radio', { name: 'Grey' }))
  expect(await said(page, 'enablePlan2dFeature')).toContainEqual(['wallColor', 'grey'])
  await closePanel(page)
  await press(page.getByText('Generate the 2D plan in HD'))
  await expect(page.getByText('Your 2D Plan has been generated')).toBeVisible()
  await press(page.getByText('Ok, got it!'))

  await press(page.getByTestId('quitBt'))
  await expect(page.getByTestId('saveBT')).toBeVisible()
  await press(page.getByTestId('closeBT'))
  await choose(page, 'No')
  await expect(page.getByText('2D Plans')).toBeVisible()
  await press(page.getByTestId('projectMediasCarousselshowAllBT').last())
  const photograph = page.getByTestId('projectMedia0BT').last()
  // It is being taken by now, and a busy machine needs minutes for that.
  await expect(photograph).toBeEnabled({ timeout: 600_000 })
  await press(photograph)
  const shape = () =>
    photograph
      .locator('img')
      .first()
      .evaluate(picture => {
        // The natural size is that of the image file, however large the page shows it. Before it
        // has loaded, 0 / 0 gives NaN, so the caller polls until 1080 / 1920 = 0.5625 is reached.
        const { naturalWidth, naturalHeight } = picture as HTMLImageElement
        return naturalWidth / naturalHeight
      })
  await expect.poll(shape).toBeCloseTo(9 / 16, 2)
})

test.describe('on a tablet, in the dark', () => {
  test.use({ viewport: { width: 1024, height: 768 }, colorScheme: 'dark' })

  test('a picture can be ordered only with some light, a working service and a connection', async ({ page }) => {
    await openPlan(page)
    // Changes to the level with the bedrooms, which have lamps.
    await press(page.getByTestId('levelBT'))
    await press(page.getByTestId(/^floor\d+Item$/).first())
    // The message passes by while the studio loads, so the lookout for it starts before the press.
    const wait = seen(page, 'We are preparing the photo studio...')
    await press(page.getByTestId('studioBT'))
    await wait
    const view = async () => (await said(page, 'setStudioViewMode')).at(-1)
    await press(page.getByTestId('toggleAerianViewBt'))
    expect(await view(), 'from above').toEqual([0, true])
    await press(page.getByTestId('toggleAerianViewBt'))
    expect(await view(), 'in space again').toEqual([1, true])
    await frame(page, 'aerian', 'renderHQ')
    expect(await view(), 'at eye height').toEqual([2, true])
    await press(page.getByText('Generate the image'))
    // Whoever changes their mind about sharing can still save the screenshot.
    const cancelled = page.evaluate(
      () =>
        new Promise<string[]>(resolve =>
          Object.assign(navigator, {
            // Stands in for the system's share dialog, which a test can't operate.
            canShare: () => true,
            // Hands the file types to the test first and then fails as a browser does when the
            // user cancels. The promise around it stays open until the app shares something, so it
            // is awaited after the press.
            share({ files = [] }: ShareData) {
              resolve(files.map(({ type }) => type))
              return Promise.reject(new DOMException('Cancelled', 'AbortError'))
            },
          }),
        ),
    )
    await press(page.getByTestId('shareScreenshotBT'))
    expect(await cancelled, 'what was to be shared').toEqual(['image/jpeg'])
    await settled(page)
    await expect(page.getByTestId('saveScreenshotBT'), 'what a cancelled share leaves open').toBeVisible()
    const download = page.waitForEvent('download')
    await press(page.getByTestId('saveScreenshotBT'))
    const saved = sharp(await (await download).path())
    expect(await saved.metadata()).toMatchObject({ width: 1920, height: 1080 })
    // The buttons of the studio lie over the edges of the frame.
    const differs = async () => {
      const { x, y, width, height } = await boxOf(page.getByTestId('studioFrame'))
      // The middle half of the frame in each direction, which keeps clear of the buttons.
      const clip = { x: x + width / 4, y: y + height / 4, width: width / 2, height: height / 2 }
      // The same cut in the saved file: a quarter of 1920 is 480 and a quarter of 1080 is 270.
      // Both cuts must change together.
      const middle = { left: 480, top: 270, width: 960, height: 540 }
      // Both pictures are reduced to 16 x 9 grey values, so fine differences in drawing are
      // averaged out and a shifted or different view still shows.
      const [kept, shown] = await Promise.all(
        [saved.clone().extract(middle), sharp(await page.screenshot({ clip }))].map(picture =>
          picture.greyscale().resize(16, 9, { fit: 'fill' }).raw().toBuffer(),
        ),
      )
      // The worst of the 144 fields decides, on a scale from 0 to 255: 100 beside 119 passes, 100
      // beside 120 doesn't.
      return Math.max(...kept.map((value, i) => Math.abs(value - shown[i])))
    }
    // Each try takes a new screenshot of the page, while the saved file stays the same.
    await expect.poll(differs, 'the screenshot beside what was framed').toBeLessThan(20)

    await press(page.getByTestId('showMoodsBt'))
    await press(page.getByTestId('nordicMoodBT'))
    await press(page.getByTestId('settingsBT').last())
    const lights = page.getByTestId('levelLightsSwitch').locator('input')
    await expect(lights, 'the lamps by day').not.toBeChecked()
    await press(page.getByTestId('backBT').last())
    await press(page.getByTestId('nightMoodBT'))
    await press(page.getByTestId('settingsBT').last())
    await expect(lights, 'the lamps by night').toBeChecked()
    // With the lamps off at night no light is left, which is what the order further down is turned
    // away for.
    await press(lights)
    await expect(lights).not.toBeChecked()
    await press(page.getByTestId('backBT').last())
    await closePanel(page)

    await choosePicture(page, 'sdRenders', '1280x720px', 'garden')
    await press(page.getByText('Create new realistic image'))
    await expect(page.getByText('Lighting problem')).toBeVisible()
    await press(page.getByText('Ok, got it!'))

    // The service's message has a technical part before the colon. The user must see "quota" as a
    // text of its own, without that part.
    await refuse(page, { generateMediaRequest: 'RequestBrowser._CreateError : quota' })
    await frame(page, 'renderHQ', '360')
    expect(await view(), 'all around').toEqual([2, true, 92])
    const lens = async () => (await said(page, 'onChangeFOV')).at(-1)
    // The wide lens belongs to the picture all around, so leaving that mode must bring back 70, as
    // checked further down.
    await expect.poll(lens, 'the lens all around').toEqual([92])
    await press(page.getByText('Generate the image'))
    await press(page.getByTestId('panoramicImagesBT'))
    await press(page.getByTestId('gardenBackplateBT'))
    await press(page.getByText('Create new realistic image'))
    await expect(page.getByText('An error occurred.')).toBeVisible()
    await expect(page.getByText('quota', { exact: true })).toBeVisible()
    // Compared with the order of the photograph, the shape is null and the last value is true.
    const sphere = [true, 'panoramicImages', null, 'garden', null, true]
    expect(await said(page, 'generateMediaRequest')).toContainEqual(sphere)
    await press(page.getByText('Retry'))

    await frame(page, '360', 'renderHQ')
    await expect.poll(lens, 'the lens after a picture all around').toEqual([70])
    await frame(page, 'renderHQ', 'aerian')
    await press(page.getByText('Generate the image'))
    await press(page.getByTestId('generateBT'))
    await press(page.getByTestId('cutViewsRenderBT'))
    // No landscape is seen from above.
    await expect(page.getByTestId(/BackplateBT$/)).toHaveCount(5)
    await press(page.getByTestId('whiteBackplateBT'))
    const order = page.getByText('Create new realistic top view')
    // The button must be usable first, so that its disappearance can be put down to the lost
    // connection.
    await expect(order).toBeEnabled()
    await loseConnection(page)
    await expect(order).toHaveCount(0)
    // Losing the connection closes the whole studio, not just the dialog. Saving is blocked until
    // the connection is back.
    await expect(page.getByTestId('studioFrame')).toHaveCount(0)
    await expect(page.getByTestId('saveBT')).toBeDisabled()
    await findConnection(page)
    await expect(page.getByTestId('saveBT')).toBeEnabled()
  })
})

/**
 * `before` has to name the mode that is shown now, since its button opens the menu. The new mode
 * is then taken from the last match, which is its entry in that menu.
 */
async function frame(page: Page, before: string, mode: string) {
  // The menu may still be fading out below its button.
  await press(page.getByTestId(`${before}Mode`).first())
  await press(page.getByTestId(`${mode}Mode`).last())
}

async function closePanel(page: Page) {
  // The locator is looked up anew each time, so the count of 0 means that no close button is left
  // at all. With a second panel open beneath, this would fail.
  const close = page.getByTestId('closeBT').last()
  await press(close)
  await expect(close).toHaveCount(0)
}

/** Goes from the framed view to the button that places the order. */
async function choosePicture(page: Page, quality: string, size: string, place: string) {
  // Stops short of placing the order, so that a caller can first set up a wait for the request.
  await press(page.getByText('Generate the image'))
  await press(page.getByTestId('generateBT'))
  await expect(page.getByText(size)).toBeVisible()
  // Nothing is chosen in advance: the way on opens with a choice of quality.
  await expect(page.getByTestId('continueBT')).toBeDisabled()
  await press(page.getByTestId(`${quality}BT`))
  await press(page.getByTestId('continueBT'))
  await press(page.getByTestId(`${place}BackplateBT`))
}
