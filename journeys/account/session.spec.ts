/*
 * Follows sessions from sign-in to their end: over a restart, from one user to the next, through
 * failed attempts and the renewal of a token, and in two windows at once. Failures come from
 * `services.fault`, either for a number of requests or held until `heal`, so that a test can look
 * at the app while an answer is outstanding. Where `secretsIn` is used, it is set up before the
 * sign-in and must have found nothing by the end.
 */
import type { Page } from '@playwright/test'

import { press } from '../hand'
import { expect, test } from '../journey'
import { answerTracking, kept, signIn, signOut, skipOnboarding, test as signedIn } from '../signedIn'
import { secretsIn } from './traces'

test('somebody signs in, is still signed in after a restart, and leaves the device to somebody else', async ({
  page,
  services,
}) => {
  const traces = secretsIn(page, services)
  await skipOnboarding(page, { asksTracking: true })
  await press(page.getByTestId('tabProfile'))
  await signIn(page, 'Emma Hartley')
  await answerTracking(page)
  await expect(page.getByText('Riverside flat')).toBeVisible()
  // The session has to be stored before the reload, which starts the app from what the device has
  // kept.
  await kept(page, 'UserStoreData', '"hasSetConsent":true')
  await page.reload()
  await press(page.getByTestId('tabProfile'))
  await expect(page.getByTestId('username')).toHaveText('Emma Hartley')
  // A collection of hers stays open in its tab.
  await press(page.getByTestId('tabCollection'))
  await press(page.getByTestId('Living room ideas-collectionItem'))
  await press(page.getByTestId('tabProfile'))

  // The token cannot be revoked at the first try, so the user gets an error. The fault holds for
  // one request, and the second sign-out succeeds.
  await services.fault({ service: 'accountServer', path: '/token/revocation', status: 500, times: 1 })
  await signOut(page)
  await expect(page.getByText('An error occurred.')).toBeVisible()
  await signOut(page)
  await expect(page.getByTestId('signInBT')).toBeVisible()
  await expect(page.getByTestId('username')).toHaveCount(0)
  await press(page.getByTestId('tabProject'))
  await expect(page.getByText('Riverside flat')).toHaveCount(0)
  await press(page.getByTestId('tabCollection'))
  await expect(page.getByTestId('signInFromCollections'), 'in place of her collection').toBeVisible()
  await press(page.getByTestId('tabProfile'))
  await signIn(page, 'Noah Whitfield')
  await expect(page.getByText('Brooklyn loft')).toBeVisible()
  await expect(page.getByText('Riverside flat')).toHaveCount(0)
  await press(page.getByTestId('tabProfile'))
  await expect(page.getByTestId('username')).toHaveText('Noah Whitfield')
  await expect(page.getByTestId('unitSettingItemValue')).toHaveText('Imperial (ft)')

  // One refused token makes the community ask for the account again, hence the window in which the
  // user is chosen.
  await services.fault({ service: 'accountServer', path: '/token', status: 400, times: 1 })
  const passwordAgain = page.waitForEvent('popup')
  await press(page.getByTestId('tavioBT'))
  await press((await passwordAgain).getByRole('button', { name: 'Noah Whitfield' }))
  await expect(page.frameLocator('iframe').getByRole('link', { name: 'New post' })).toBeVisible()
  expect(await traces()).toEqual([])
})

test('a failed sign-in shows an error unless the user cancelled it, and can be tried again', async ({
  page,
  services,
  context,
}) => {
  await skipOnboarding(page, { asksTracking: true })
  await press(page.getByTestId('tabProfile'))

  // Safari lets the window open at the press itself, and not after an answer.
  const question = await services.fault({ service: 'platform', path: '/ping/', held: true })
  const closed = page.waitForEvent('popup')
  await press(page.getByTestId('signInBT'))
  await closed
  // The answer is let through before the window closes, so the app meets a user who cancels and
  // not a service that is silent.
  await services.heal(question)
  await (await closed).close()
  await expect(page.getByText('Log in', { exact: true })).toBeVisible()
  // Closing the window counts as cancelling, which is no error to report.
  await expect(page.getByRole('alertdialog')).toHaveCount(0)

  // This request fails once, so the sign-in breaks off although the user has chosen an account.
  await services.fault({ service: 'webService', path: '/ajax/user/subject-id/', status: 500, times: 1 })
  // Several parts of this screen lead to the sign-in.
  await press(page.getByTestId('tabCollection'))
  await answerTracking(page)
  const failing = page.waitForEvent('popup')
  await press(page.getByTestId('signInFromCollections'))
  await press((await failing).getByRole('button', { name: 'Emma Hartley' }))
  await expect(page.getByRole('alertdialog')).toContainText('Log in failed')
  await expect(page.getByRole('alertdialog')).toContainText('Check your username and password.')
  await press(page.getByRole('button', { name: 'Ok' }))
  await expect(page.getByRole('alertdialog'), 'what was read already').toHaveCount(0)

  await press(page.getByTestId('tabProfile'))
  await context.setOffline(true)
  await press(page.getByTestId('signInBT'))
  await expect(page.getByText("You don't have an internet connection")).toBeVisible()
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
  // Polled, because a window may take a moment to go. The app's own page must be the only one
  // left.
  await expect.poll(() => context.pages(), 'no empty window').toEqual([page])
  await context.setOffline(false)
  await expect(page.getByText("You don't have an internet connection")).toHaveCount(0)

  // Acts like a browser that blocks windows, where `window.open` returns null. `void` keeps the
  // assigned function from becoming the result of `evaluate`. The reload further down brings the
  // real one back.
  await page.evaluate(() => void (window.open = () => null))
  await press(page.getByTestId('signInBT'))
  await expect(page.getByRole('alertdialog')).toContainText('Your browser has blocked the sign-in page.')
  await page.reload()
  await press(page.getByTestId('tabProfile'))
  await signIn(page, 'Emma Hartley')
})

signedIn(
  'a token about to end is renewed once for all requests; a session that is over signs out',
  async ({ page, services }) => {
    await page.clock.install()
    await page.goto('/')
    await press(page.getByTestId('tabProfile'))
    await press(page.getByTestId('unitSettingItem'))
    // Presses one after the other, so the changes arise in the order given.
    const units = async (...names: string[]) => {
      for (const name of names) await press(page.getByTestId(name))
    }
    const sentUnits = async () => (await services.requests('/measure-unit')).filter(({ method }) => method === 'PUT')

    // Applies to the token that the renewal brings. The one in use keeps its hour.
    await services.state({ tokenSeconds: 24 * 3600 })
    const renewal = await services.fault({ service: 'webService', path: '/ajax/user/token', held: true })
    // The token is good for an hour, of which 20 seconds are left.
    await page.clock.setSystemTime(Date.now() + 3580_000)
    // The two units alternate, so each press is a change to send: five in all, while the renewal
    // is held.
    await units('imperialBT', 'metricBT', 'imperialBT', 'metricBT', 'imperialBT')
    await expect.poll(async () => (await services.requests('/ajax/user/token')).length).toBe(1)
    // No change has gone out with the old token. They wait for the one renewal.
    expect(await sentUnits()).toEqual([])
    await services.heal(renewal)
    await expect.poll(async () => (await sentUnits()).length).toBe(5)
    // A set keeps each token once, so size 1 means that all five changes carried the same one.
    expect(new Set((await sentUnits()).map(({ headers }) => headers.token)).size).toBe(1)
    expect((await services.requests('/ajax/user/token')).length).toBe(1)

    // 48 hours are more than the 24 that the renewed token is good for. This time the refusal has
    // no limit, so trying again does not help.
    await page.clock.setSystemTime(Date.now() + 48 * 3600_000)
    await services.fault({ service: 'webService', path: '/ajax/user/token', status: 403 })
    // The expectation starts watching here, before the press. If the session ends first, the
    // button is gone and the press would hang, but the race is then settled by `isOver`.
    const isOver = expect(page.getByText('You have been disconnected')).toBeVisible()
    // What else the app asks for can end the session before the press.
    await Promise.race([units('metricBT'), isOver])
    await isOver
    await expect(page.getByTestId('signInBT')).toBeVisible()
    // The catalog stays open to somebody who is signed out.
    await press(page.getByTestId('tabCatalog'))
    await expect(page.getByTestId('searchInputPrd0ItemPicker')).toBeVisible()
  },
)

signedIn(
  'who signs out in one window has left all of them, and so it is with the next user',
  async ({ page, context }) => {
    // Pages of one context share cookies and storage, like two windows of one browser.
    const other = await context.newPage()
    const profileOn = async (window: Page) => {
      await window.goto('/')
      await press(window.getByTestId('tabProfile'))
      await expect(window.getByTestId('username')).toHaveText('Emma Hartley')
    }
    await profileOn(page)
    await profileOn(other)
    // This change is still being sent while the other window signs out.
    await press(other.getByTestId('unitSettingItem'))
    await press(other.getByTestId('imperialBT'))
    await signOut(page)
    await expect(page.getByTestId('signInBT')).toBeVisible()

    // The other window starts again, at its first tab.
    await expect(async () => {
      await press(other.getByTestId('tabProfile'), { timeout: 2000 })
      await expect(other.getByTestId('signInBT')).toBeVisible({ timeout: 1000 })
    }).toPass()
    // The change that was under way in the other window must not bring the old session back,
    // neither in storage nor after the reload.
    await kept(page, 'UserStoreData', '"userStatus":"loggedout"')
    await page.reload()
    await press(page.getByTestId('tabProfile'))
    await expect(page.getByTestId('signInBT')).toBeVisible()

    await signIn(page, 'Noah Whitfield')
    // The sign-in took place in `page` alone. This window is not reloaded by the test, yet has to
    // show the new user's projects and name.
    await press(other.getByTestId('tabProject'))
    await expect(other.getByText('Brooklyn loft')).toBeVisible()
    await press(other.getByTestId('tabProfile'))
    await expect(other.getByTestId('username')).toHaveText('Noah Whitfield')
  },
)
