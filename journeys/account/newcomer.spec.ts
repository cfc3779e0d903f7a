import { press, write } from '../hand'
import { expect, test } from '../journey'
import { secretsIn } from './traces'
import { alert, choose } from '../planner/plan'
import { completeProfile, fillAccount, fillSignUp, skipOnboarding } from '../signedIn'

test('a new user signs up, completes the profile, is signed in and finds the community', async ({ page, services }) => {
  const traces = secretsIn(page, services)
  await skipOnboarding(page, { asksTracking: true })
  await press(page.getByTestId('tabProfile'))
  const account = await fillSignUp(page)
  await write(account.getByLabel('E-mail address'), 'emma@rovelle.test')
  await press(account.getByRole('button', { name: 'Create account' }))
  await expect(account.getByRole('alert')).toBeVisible()
  for (const [field, typed] of Object.entries({ 'First name': 'Rosa', 'Last name': 'Lind' }))
    await expect(account.getByLabel(field), 'what was typed before an address that is taken').toHaveValue(typed)
  await fillAccount(account)
  await services.fault({ service: 'webSite', path: '/en/openid/', status: 500, body: 'Out of order', times: 1 })
  await press(account.getByRole('button', { name: 'Create account' }))

  // The profile's page has failed to load. There is no other way on, so it offers to load again.
  await press(page.getByRole('button', { name: 'Retry' }))
  const form = page.frameLocator('iframe')
  await expect(form.getByText('Complete your profile')).toBeVisible()
  await page.goBack()
  await expect(page.getByText('Please complete your profile')).toBeVisible()
  expect(await traces()).toEqual([])

  const popup = page.waitForEvent('popup')
  await press(form.getByRole('link', { name: 'Read the e-mail' }))
  const mails = await popup

  await completeProfile(page)
  await press(page.getByTestId('tabProfile'))
  await expect(page.getByTestId('username')).toHaveText('Rosa L.')
  // Back leads to the app's last page: the steps within the form are not part of its history.
  await press(page.getByTestId('unitSettingItem'))
  await expect(page.getByTestId('metricBT')).toBeVisible()
  await page.goBack()
  await expect(page.getByTestId('metricBT')).toHaveCount(0)
  // A collection that is still empty leads to what can be kept.
  await press(page.getByTestId('tabCollection'))
  await press(page.getByTestId('My collection-collectionItem'))
  await choose(page, 'Explore catalog')
  await expect(page.getByTestId('tabCatalog'), 'the catalog').toHaveAttribute('aria-selected', 'true')
  await press(page.getByTestId('tabProfile'))
  // New users have ids from 900001. They have no avatar yet, so the app must not ask for one.
  expect(await services.requests('/avatars/900')).toEqual([])
  expect(await traces()).toEqual([])

  // The community lets nobody in before their address is confirmed.
  await press(page.getByTestId('tavioBT'))
  await expect(alert(page)).toContainText('A verification email has been sent to your inbox.')
  await choose(page, 'Ok')
  await press(mails.getByRole('link', { name: 'Open the link' }))
  await expect(mails.getByText('Your e-mail address is confirmed.')).toBeVisible()
  await mails.close()
  await press(page.getByTestId('tavioBT'))
  await expect(form.getByRole('link', { name: 'New post' })).toBeVisible()
})
