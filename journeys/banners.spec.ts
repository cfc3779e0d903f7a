import { press } from './hand'
import { expect, test } from './journey'

const PUSH = 'http://localhost:4612'

test.use({ permissions: ['notifications'] })

test('banners come one after the other; a swipe sends one away, a tap opens what it is about', async ({ page }) => {
  await page.clock.install()
  await page.goto('/')
  await press(page.getByTestId('onBoarding-finalBT'))
  await press(page.getByTestId('goToInspiBT'))
  const banner = page.getByRole('alert')

  const send = (title: string, body: string, data = {}) =>
    page.evaluate(
      ([address, message]) =>
        fetch(`${address}/send`, {
          method: 'POST',
          headers: { 'content-type': 'application/json' },
          body: JSON.stringify({ topic: 'marketing_en', message }),
        }).then(async answer => (await answer.json()).sent),
      [PUSH, { notification: { title, body }, data }] as const,
    )
  // From here on time only passes in the page where the journey says so: no banner leaves because a browser is slow.
  const now = () => page.evaluate(() => Date.now())
  await page.clock.pauseAt((await now()) + 60_000)
  const inTime = <Value>(look: () => Promise<Value>) => {
    const lookLater = () => page.clock.runFor(100).then(look)
    return expect.poll(lookLater, { intervals: [10] })
  }
  const comes = async (text: string) => {
    await inTime(() => banner.allTextContents()).toEqual([expect.stringContaining(text)])
    // It slides to its place once the browser has measured it, which takes real time.
    await banner.evaluate(view => new Promise<void>(done => new ResizeObserver(() => done()).observe(view)))
    await page.clock.runFor(400)
  }
  await inTime(() => send('Sofas', 'Have a look')).toBe(1)
  for (let i = 0; i < 2; i++) await send('Lamps', 'For your desk')
  await send('Lamps', 'For your bed', { latestProducts: '1' })

  await comes('Sofas')
  await expect(banner).toBeInViewport({ ratio: 1 })
  await banner.hover()
  await page.mouse.down()
  await page.mouse.move(195, -20, { steps: 6 })
  await page.mouse.up()
  const swiped = await now()
  await comes('For your desk')
  // By itself it would have stayed for longer.
  expect((await now()) - swiped).toBeLessThan(3000)
  await page.clock.runFor(4000)
  await expect(banner).toContainText('For your desk')
  // After its five seconds the next one comes.
  const read = await now()
  await comes('For your bed')
  expect((await now()) - read, 'what was sent twice is said once').toBeLessThan(4000)
  // Without a position, `press` would wait for frames, which stand still too.
  await press(banner.getByText('Open'), { position: { x: 8, y: 8 } })
  await page.clock.resume()
  await expect(page.getByTestId('tabCatalog')).toHaveAttribute('aria-selected', 'true')
  await expect(banner).toHaveCount(0)
})
