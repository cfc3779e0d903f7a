import { expect, test } from '../journey'
import { answerTracking, skipOnboarding } from '../signedIn'
import { secretsIn } from './traces'

test('a new user signs up, completes the profile and is signed in', async ({ page, services }) => {
  const traces = secretsIn(page, services)
  await skipOnboarding(page, { asksTracking: true })
  await page.getByTestId('tabProfile').click()
  const popup = page.waitForEvent('popup')
  await page.getByTestId('signInBT').click()
  const account = await popup
  await account.getByRole('link', { name: 'Create an account' }).click()
  await account.getByLabel('First name').fill('Rosa')
  await account.getByLabel('Last name').fill('Lind')
  await account.getByLabel('E-mail address').fill('rosa@example.test')
  await account.getByLabel('Password').fill('a-home-of-my-own')
  await services.fault({ service: 'webSite', path: '/en/openid/', status: 500, body: 'Out of order', times: 1 })
  await account.getByRole('button', { name: 'Create account' }).click()

  // The only way on is this page: one that fails can be loaded again.
  await page.getByRole('button', { name: 'Retry' }).click()
  const form = page.frameLocator('iframe')
  await expect(form.getByText('Complete your profile')).toBeVisible()
  await page.goBack()
  await expect(page.getByText('Please complete your profile')).toBeVisible()
  expect(await traces()).toEqual([])

  await form.getByLabel('Public name').fill('Rosa L.')
  await form.getByLabel('I accept the terms of use').check()
  await form.getByRole('button', { name: 'Save and continue' }).click()
  await expect(page.getByTestId('completeProfileScreen')).toHaveCount(0)
  await answerTracking(page)
  await page.getByTestId('tabProfile').click()
  await expect(page.getByTestId('username')).toHaveText('Rosa L.')
  // The form's own steps are none of the app's.
  await page.getByTestId('unitSettingItem').click()
  await expect(page.getByTestId('metricBT')).toBeVisible()
  await page.goBack()
  await expect(page.getByTestId('metricBT')).toHaveCount(0)
  expect(await traces()).toEqual([])
})
