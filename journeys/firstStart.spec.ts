import { expect, test } from './journey'

test('the first start shows the onboarding once, then the tabs', async ({ page }) => {
  await page.goto('/')
  await expect(page.getByText('Imagine your future home!')).toBeInViewport()
  await page.getByTestId('onBoarding-finalBT').click()
  await page.getByTestId('goToInspiBT').click()
  await expect(page.getByTestId('tabInspi')).toHaveAttribute('aria-selected', 'true')
  await expect(page.getByTestId('onBoardingScreen')).toHaveCount(0)

  await page.reload()
  await expect(page.getByTestId('tabInspi')).toHaveAttribute('aria-selected', 'true')
  await expect(page.getByTestId('onBoardingScreen')).toHaveCount(0)
})
