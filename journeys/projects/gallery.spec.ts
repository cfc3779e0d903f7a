import type { Page } from '@playwright/test'

import { boxOf, drag, drawn, mouseOf, press, pressAt, settled } from '../hand'
import { expect, test } from '../signedIn'

const FLAT = 500001
const [RENTAL, FILM] = [500032, 50003201]

/** Turns to the next picture, or to the one before. */
async function turn(page: Page, direction: 1 | -1) {
  const { width, height } = page.viewportSize() ?? { width: 0, height: 0 }
  const from = { x: width / 2 + (direction * width) / 3, y: height / 2 }
  await drag(page, mouseOf(page), from, { x: (-direction * width * 2) / 3 })
}

/** Both taps are on their way at once, as the second one only counts within half a second. */
const tapTwice = (page: Page, { x, y }: { x: number; y: number }) =>
  Promise.all([page.touchscreen.tap(x, y), page.touchscreen.tap(x, y)])

/** Moves two fingers apart, with this point in their middle. */
async function spread(page: Page, { x, y }: { x: number; y: number }) {
  const fingers = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove', apart: number) =>
    fingers.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: [-apart, apart].map((side, id) => ({ id, x: x + side, y })),
    })
  await touch('touchStart', 40)
  for (let apart = 45; apart <= 100; apart += 5) await touch('touchMove', apart)
  await fingers.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
}

test('somebody swipes through the pictures of their flat, and looks around in one', async ({ page }) => {
  await page.goto('/')
  await press(page.getByTestId('tabProject'))
  await press(page.getByTestId('project0BT'))
  // It opens with the picture that was pressed.
  await press(page.getByTestId('media3BT'))
  await expect(page.getByText('4/10')).toBeVisible()
  const takenAt = async (place: number) =>
    (await page.getByText(`${place}/10`).locator('..').textContent())?.split('/10')[1]
  const first = await takenAt(4)
  expect(first).toMatch(/^\d+ \w+ 20\d\d, \d\d:\d\d$/)
  const download = page.waitForEvent('download')
  await press(page.getByTestId('saveBT'))
  expect((await download).suggestedFilename()).toMatch(/jpg$/)

  const middle = { x: 195, y: 420 }
  // A tap hides everything but the picture.
  await pressAt(page, middle)
  await expect(page.getByTestId('saveBT')).toHaveCount(0)
  await pressAt(page, middle)
  await expect(page.getByTestId('saveBT')).toBeVisible()

  // An enlarged picture follows the finger, leaves no gap at its sides, and doesn't change to the next one until the
  // finger is lifted.
  const picture = page.getByTestId('projectMedia3BT').locator('img')
  const whole = await boxOf(picture)
  await tapTwice(page, middle)
  await expect.poll(async () => (await boxOf(picture)).height).toBeGreaterThan(800)
  await settled(page)
  const before = await boxOf(picture)
  await drag(page, mouseOf(page), middle, { x: -100, y: 50 })
  await expect.poll(async () => (await boxOf(picture)).x).toBeLessThan(before.x - 80)
  await expect.poll(async () => Math.abs((await boxOf(picture)).y - before.y)).toBeLessThan(2)
  await tapTwice(page, middle)
  await expect.poll(() => boxOf(picture)).toEqual(whole)
  for (const x of [195, 260]) {
    const { x: left, width } = await boxOf(picture)
    await spread(page, { x, y: middle.y })
    await settled(page)
    const now = await boxOf(picture)
    expect(now.width, 'the width of a picture that two fingers enlarge').toBeGreaterThan(width * 1.2)
    expect((x - now.x) / now.width, 'what lies between the fingers').toBeCloseTo((x - left) / width, 1)
  }
  await tapTwice(page, middle)
  await expect.poll(() => boxOf(picture)).toEqual(whole)
  await expect(page.getByText('4/10')).toBeVisible()

  for (let place = 5; place <= 7; place++) {
    await turn(page, 1)
    await expect(page.getByText(`${place}/10`)).toBeVisible()
  }
  expect(await takenAt(7)).not.toBe(first)
  await press(page.getByTestId('shareBT'))
  const address = `/en/project/${FLAT}/media/`
  await expect(page.getByRole('alertdialog'), 'the address of a 360° view').toContainText(address)
  const link = await page.getByRole('alertdialog').getByText(address).textContent()
  await press(page.getByRole('button', { name: 'Cancel' }))
  await press(page.getByText('View in 360°'))
  const sphere = page.getByTestId('photoSphere')
  // Where the view looks, in degrees to the right and up. The canvas gets its size with the first drawing.
  const sight = await page
    .frameLocator('iframe')
    .locator('canvas[width]')
    .evaluateHandle(() => {
      const now = { lon: 180, lat: 0 }
      const own = window as unknown as { updateCameraFromNative: (lon: number, lat: number, fov: number) => void }
      const show = own.updateCameraFromNative
      own.updateCameraFromNative = (lon, lat, fov) => {
        Object.assign(now, { lon, lat })
        show(lon, lat, fov)
      }
      return now
    })
  const held = (alpha: number) =>
    page.evaluate(turn => window.dispatchEvent(new DeviceOrientationEvent('deviceorientation', turn)), {
      alpha,
      beta: 90,
      gamma: 0,
    })
  await held(100)
  const ahead = await sphere.screenshot()
  // The picture follows the finger, and runs on in the same direction. Time only passes where the journey says so, as a
  // busy browser doesn't tell how fast a finger is.
  await page.clock.install()
  await page.clock.pauseAt(Date.now() + 10_000)
  const finger = mouseOf(page)
  await finger.down(middle.x, middle.y)
  for (const way of [20, 40, 60, 80, 100, 120]) {
    await finger.move(middle.x - way, middle.y - way)
    await page.clock.runFor(16)
  }
  await finger.up()
  await page.clock.runFor(5000)
  await page.clock.resume()
  const { lon, lat } = await sight.jsonValue()
  expect(lon, 'the view runs on to the right after a swipe to the left').toBeGreaterThan(180 + 12)
  expect(lat, 'the view runs on downwards after a swipe upwards').toBeLessThan(-12)
  expect((await sphere.screenshot()).equals(ahead)).toBe(false)
  // Once the view has come to rest, it turns with the device.
  await held(60)
  const looks = (by: number, why?: string) =>
    expect.poll(() => sight.jsonValue(), why).toEqual({ lon: expect.closeTo(lon + by), lat: expect.closeTo(lat) })
  await looks(40)
  const gyroscope = page.getByTestId('gyroscopeBT')
  await press(gyroscope)
  await drawn(page)
  await held(20)
  await press(gyroscope)
  await drawn(page)
  await held(10)
  await looks(50, 'switched on again, the gyroscope goes on from where the view is')
  await press(page.getByTestId('goBackBT'))
  await expect(sphere).toHaveCount(0)

  // Pictures that are still being made can't be shared.
  for (const place of [8, 9]) {
    await turn(page, 1)
    await expect(page.getByText(`${place}/10`)).toBeVisible()
  }
  await expect(page.getByTestId('projectMedia8BT').getByText('Generation in progress...')).toBeInViewport()
  await press(page.getByTestId('shareBT'))
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
  await press(page.getByTestId('backBT'))
  await press(page.getByTestId('floorplan0BT'))
  await expect(page.getByText('1/1', { exact: true }), 'the drawings have a gallery of their own').toBeVisible()

  // Whoever follows the link that was shared can look around, too.
  await page.goto(new URL(link ?? '').pathname)
  await expect(page.getByTestId('mediaDetailsScreen').getByText('View in 360°')).toBeVisible()
})

test.describe('on a tablet, a push message', () => {
  test.use({ viewport: { width: 1024, height: 768 }, colorScheme: 'dark' })
  test('opens a film, which waits while another picture is looked at', async ({ page, services }) => {
    // The film is short, and at its end it would be paused too.
    await page.addInitScript(() =>
      addEventListener('play', ({ target }) => Object.assign(target as HTMLVideoElement, { loop: true }), true),
    )
    await page.goto(`/en/project-notifs/${RENTAL}/media/${FILM}`)
    const still = page.locator('img[src^="blob:"]')
    await expect.poll(() => still.evaluate(picture => (picture as HTMLImageElement).naturalWidth)).toBeGreaterThan(0)
    await press(page.getByTestId('playVideoBT'))
    /** It also waits while it loads. */
    const isPlaying = () =>
      page.locator('video').evaluate(video => {
        const { paused, readyState } = video as HTMLVideoElement
        return !paused && readyState >= HTMLMediaElement.HAVE_FUTURE_DATA
      })
    await expect.poll(isPlaying).toBe(true)
    await turn(page, -1)
    await expect.poll(isPlaying).toBe(false)
    await turn(page, 1)
    await expect.poll(isPlaying).toBe(true)
    // Its time line leads through the film, not to the next picture.
    await drag(page, mouseOf(page), { x: 700, y: 748 }, { x: -400 })
    await drag(page, mouseOf(page), { x: 300, y: 748 }, { x: 400 })
    await expect.poll(isPlaying).toBe(true)

    await services.fault({ service: 'platform', path: `/api/3/projects/${FLAT}/media`, status: 500, times: 1 })
    await page.goto(`/en/project-notifs/${FLAT}/media/1`)
    await press(page.getByRole('button', { name: 'Ok', exact: true }))
    await expect(page.getByTestId('projectOpenBT')).toBeVisible()
  })
})
