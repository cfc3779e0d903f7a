import { press } from './hand'
import { expect, test } from './journey'

test('a maintenance covers the app, and leaves it as it was', async ({ page, context, services }) => {
  await page.goto('/')
  await press(page.getByTestId('onBoarding-thirdBT'))
  await expect(page.getByText('Your projects always at your fingertips')).toBeInViewport()

  await services.state({ maintenance: true })
  // The app checks for the end of a maintenance every 30 s, and whenever the device changes its network.
  for (const isOffline of [true, false]) await context.setOffline(isOffline)
  await expect(page.getByText('App under renovation')).toBeVisible()

  // The app's own checks are kept waiting, so that it can learn of the end only through the button.
  const slowly = await services.fault({ service: 'platform', method: 'HEAD', path: '/ping/', delay: 1500 })
  const retry = page.getByRole('button', { name: 'Retry' })
  await press(retry)
  await expect(retry).toBeDisabled()
  await expect(retry).toBeEnabled()
  await press(retry)
  await services.state({ maintenance: false })
  await expect(page.getByText('App under renovation')).toHaveCount(0)
  await expect(page.getByText('Your projects always at your fingertips')).toBeInViewport()

  // At its start the app checks at once, not after half a minute.
  await services.heal(slowly)
  await services.state({ maintenance: true })
  await page.reload()
  await expect(page.getByText('App under renovation')).toBeVisible()
})
