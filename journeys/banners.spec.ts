import { press } from './hand'
import { expect, test } from './journey'

const PUSH = 'http://localhost:4612'

test.use({ permissions: ['notifications'] })

test('banners come one after the other; a swipe sends one away, a tap opens what it is about', async ({ page }) => {
  await page.goto('/')
  await press(page.getByTestId('onBoarding-finalBT'))
  await press(page.getByTestId('goToInspiBT'))
  const banner = page.getByRole('alert')

  const send = (title: string, data = {}) =>
    page.evaluate(
      ([address, message]) =>
        fetch(`${address}/send`, {
          method: 'POST',
          headers: { 'content-type': 'application/json' },
          body: JSON.stringify({ topic: 'marketing_en', message }),
        }).then(async answer => (await answer.json()).sent),
      [PUSH, { notification: { title, body: 'Have a look' }, data }] as const,
    )
  await expect.poll(() => send('Sofas')).toBe(1)
  await send('Lamps')
  await send('Our catalog', { latestProducts: '1' })

  await expect(banner).toContainText('Sofas')
  await expect(banner).toHaveCount(1)
  await expect(banner).toBeInViewport({ ratio: 1 })
  await banner.hover()
  await page.mouse.down()
  await page.mouse.move(195, -20, { steps: 6 })
  await page.mouse.up()
  await expect(banner).toContainText('Lamps', { timeout: 3000 })
  // This banner stays for its five seconds, then the next one comes.
  await expect(banner).toContainText('Our catalog')
  await press(banner.getByText('Open'))
  await expect(page.getByTestId('tabCatalog')).toHaveAttribute('aria-selected', 'true')
  await expect(banner).toHaveCount(0)
})
