import { expect, test } from './journey'

test('a maintenance covers the app, and leaves it as it was', async ({ page, context, services }) => {
  await page.goto('/')
  await page.getByTestId('onBoarding-thirdBT').click()
  await expect(page.getByText('Your projects always at your fingertips')).toBeInViewport()

  await services.state({ maintenance: true })
  // The next test comes within 30 s, or at once when the device changes its network.
  for (const isOffline of [true, false]) await context.setOffline(isOffline)
  await expect(page.getByText('App under renovation')).toBeVisible()

  // The app tests by itself, too: it learns only from an answer to the button that the maintenance is over.
  const slowly = await services.fault({ service: 'platform', method: 'HEAD', path: '/ping/', delay: 1500 })
  const retry = page.getByRole('button', { name: 'Retry' })
  await retry.click()
  await expect(retry).toBeDisabled()
  await expect(retry).toBeEnabled()
  await retry.click()
  await services.state({ maintenance: false })
  await expect(page.getByText('App under renovation')).toHaveCount(0)
  await expect(page.getByText('Your projects always at your fingertips')).toBeInViewport()

  // Whoever starts the app meanwhile learns of it at once, not with the next test half a minute later.
  await services.heal(slowly)
  await services.state({ maintenance: true })
  await page.reload()
  await expect(page.getByText('App under renovation')).toBeVisible({ timeout: 20_000 })
})
