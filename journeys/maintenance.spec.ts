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

  const holdChecks = () => services.fault({ service: 'platform', method: 'HEAD', path: '/ping/', held: true })
  const retry = page.getByRole('button', { name: 'Retry' })
  let checks = await holdChecks()
  await press(retry)
  await expect(retry).toBeDisabled()
  await services.heal(checks)
  await expect(retry).toBeEnabled()
  // The app's own checks wait, too: it can't learn of the end before the button is pressed.
  checks = await holdChecks()
  await services.state({ maintenance: false })
  await press(retry)
  await expect(retry).toBeDisabled()
  await services.heal(checks)
  await expect(page.getByText('App under renovation')).toHaveCount(0)
  await expect(page.getByText('Your projects always at your fingertips')).toBeInViewport()

  // The platform refuses some devices.
  const refusal = await services.fault({ service: 'platform', method: 'HEAD', path: '/ping/', status: 403 })
  for (const isOffline of [true, false]) await context.setOffline(isOffline)
  await expect(page.getByText('App under renovation'), 'what a refused device sees').toBeVisible()
  await services.heal(refusal)

  // At its start the app checks at once. Its next check, half a minute later, never comes here.
  await services.state({ maintenance: true })
  await page.addInitScript(() => {
    const { setTimeout } = window
    const sooner = (act: () => void, ms = 0) => (ms < 30_000 ? setTimeout(act, ms) : 0)
    Object.assign(window, { setTimeout: sooner })
  })
  await page.reload()
  await expect(page.getByText('App under renovation')).toBeVisible()
})
