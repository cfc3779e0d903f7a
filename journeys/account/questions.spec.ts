/*
 * Checks what the app asks or announces by itself: the onboarding, updates, news of a version, a
 * rating and tracking. The tests look at when a question comes, when it stays away and what the
 * device remembers of the answer. Requests for `/android.json` serve as a sign of progress: once
 * their number has risen, the app has got as far as its look for a new version, and the absence of
 * a question means something.
 */
import type { Page } from '@playwright/test'

import { drag, mouseOf, press, settled } from '../hand'
import { expect, test } from '../journey'
import { returnToApp } from '../returnToApp'
import type { Services } from '../services'
import { kept, signIn, skipOnboarding, test as signedIn } from '../signedIn'

const MINUTE = 60_000

/**
 * A running total since the test began, so callers compare it with an earlier count or a known
 * start.
 */
const checks = async (services: Services) => (await services.requests('/android.json')).length
/**
 * Returns to the app until it has looked for a new version twice more. It does so only after all else that it does by
 * itself has started, and only once it has shown what the look before has found.
 */
async function checkAgain(page: Page, services: Services) {
  const before = await checks(services)
  // The whole block is repeated, so a return that brings no look is followed by another. With 2
  // looks before, it ends at 4 or more.
  await expect(async () => {
    await returnToApp(page)
    expect(await checks(services)).toBeGreaterThan(before + 1)
  }).toPass()
}

test('a first launch ends where the user wants to go, comes once, and sends nothing about them', async ({
  page,
  services,
}) => {
  await page.goto('/')
  await expect(page.getByTestId('onBoardingScreen')).toBeVisible()
  // One page is turned by a swipe and the next by its button, so both ways on are covered.
  await drag(page, mouseOf(page), { x: 340, y: 400 }, { x: -280 })
  await expect(page.getByText('Get design inspiration')).toBeInViewport()
  // The page may still be sliding in.
  await press(page.getByTestId('onBoarding-finalBT'))
  await expect(page.getByText('Find your projects')).toBeInViewport()
  await press(page.getByTestId('goToLoginBT'))
  await expect(page.getByTestId('tabProfile')).toHaveAttribute('aria-selected', 'true')
  await expect(page.getByTestId('signInBT')).toContainText('Log in')
  // The flag must be stored before the reload, or the onboarding could come again.
  await kept(page, 'firstTimeLaunch', '0')
  await page.reload()
  await expect(page.getByTestId('tabInspi')).toHaveAttribute('aria-selected', 'true')
  // What was noted meanwhile is sent whenever the app is left.
  await checkAgain(page, services)
  // Nobody has agreed to tracking in this test, so the log must hold no request to the collector
  // from the first launch on.
  expect((await services.requests()).filter(({ service }) => service === 'collector')).toEqual([])
})

signedIn(
  'an update is offered now and then, insisted on when it must be, and explained once it is there',
  async ({ page, services }) => {
    // Newer than the app's own version, which is 1.0.0.
    await services.state({ latestVersion: '1.1.0' })
    await page.goto('/')
    await expect(page.getByText('Update Rovelle?')).toBeVisible()
    await press(page.getByTestId('doItLater'))
    await expect(page.getByTestId('appUpdateScreen')).toHaveCount(0)
    // After "later", five returns stay silent while the stored number falls from 4 to 0, and the
    // sixth asks again. The start made the first look, hence `1 + silent`: 2 after the first
    // return and 6 after the fifth.
    for (let silent = 1; silent <= 5; silent++) {
      await returnToApp(page)
      await expect.poll(() => checks(services)).toBe(1 + silent)
      await kept(page, '@APP_UPDATE_STATE3', `"timesBeforeAskingAgain":${5 - silent}`)
      await expect(page.getByTestId('appUpdateScreen')).toHaveCount(0)
    }
    await returnToApp(page)
    await expect(page.getByText('Update Rovelle?')).toBeVisible()
    await page.goBack()
    await expect(page.getByTestId('appUpdateScreen')).toHaveCount(0)

    // Now the app is below the lowest version allowed, so neither going back nor a visit to the
    // store removes the page.
    await services.state({ minVersion: '1.1.0' })
    await returnToApp(page)
    await expect(page.getByText('Update required')).toBeVisible()
    await page.goBack()
    await expect(page.getByText('Update required')).toBeVisible()
    // The wait begins before the press, since a window that opens earlier would be missed.
    const store = page.waitForEvent('popup')
    await press(page.getByTestId('update'))
    expect((await store).url()).toContain('id=com.zentor.rovelle')
    await expect(page.getByText('Update required')).toBeVisible()
  },
)

test('the news of a new version are shown once, and found again in the profile', async ({ page, services }) => {
  // The device remembers the version that it showed last.
  await services.state({ latestVersion: '0.9.0', minVersion: '0.9.0' })
  await skipOnboarding(page)
  await kept(page, '@APP_UPDATE_STATE3', '0.9.0')
  // The stored 0.9.0 is now behind what the service reports, and the next start shows the news.
  await services.state({ latestVersion: '1.0.0', minVersion: '1.0.0' })
  await page.reload()
  await expect(page.getByText('New features !')).toBeVisible()
  await press(page.getByTestId('news2BT'))
  await expect(page.getByText('Plan together')).toBeInViewport()
  await press(page.getByTestId('showMore'))
  await expect(page.getByTestId('settingsReleaseNotesScreen')).toContainText('V 1.0.0 (Current version)')
  await press(page.getByTestId('release1.0.0'))
  // The release is unfolded at first, so one press folds it.
  await expect(page.getByTestId('release1.0.0')).toHaveAttribute('aria-expanded', 'false')
  await expect(page.getByTestId('whatsNewScreen')).toHaveCount(0)
  await kept(page, '@APP_UPDATE_STATE3', '"version":"1.0.0"')
  await page.reload()
  // Two further looks give the news time to come up again before its absence is checked.
  await checkAgain(page, services)
  await expect(page.getByTestId('whatsNewScreen')).toHaveCount(0)
})

signedIn('a rating is asked for after a quarter of an hour, and later after twice that', async ({ page, services }) => {
  // Installed before the page loads, so that the app's timers run on this clock from the start.
  await page.clock.install()
  await page.goto('/')
  await press(page.getByTestId('tabProfile'))
  // The count begins together with the look for a new version.
  await expect.poll(() => checks(services)).toBeGreaterThan(0)
  // The question is due after 15 minutes. A stop at 14 shows that it does not come early.
  await page.clock.fastForward(14 * MINUTE)
  await settled(page)
  await expect(page.getByTestId('ratingScreen')).toHaveCount(0)
  await page.clock.fastForward(MINUTE)
  await expect(page.getByText('Rate your experience with us')).toBeVisible()
  await press(page.getByTestId('rate3BT'))
  await expect(page.getByText("There is something you didn't like")).toBeVisible()
  // The rating is not final: five after three replaces the complaint with the invitation to rate.
  await press(page.getByTestId('rate5BT'))
  await expect(page.getByTestId('rateAction1BT')).toContainText('Rate us')
  const help = page.waitForEvent('popup')
  await press(page.getByTestId('rateAction2BT'))
  await (await help).close()
  await settled(page)
  await expect(page.getByTestId('ratingScreen'), 'the question after a glance at the help').toBeVisible()
  await page.goBack()
  // `runFor` fires all timers due within these two seconds, also those set on the way, whereas
  // `fastForward` fires a due timer at most once.
  await page.clock.runFor(2000)
  await expect(page.getByTestId('ratingScreen')).toHaveCount(0)

  await returnToApp(page)
  // The wait has doubled: nothing after 29 minutes, and the question after 30.
  await page.clock.fastForward(29 * MINUTE)
  await settled(page)
  await expect(page.getByTestId('ratingScreen')).toHaveCount(0)
  await page.clock.fastForward(MINUTE)
  await press(page.getByTestId('rate5BT'))
  // A phone on its side is lower than the question.
  await page.setViewportSize({ width: 844, height: 390 })
  await page.mouse.move(422, 195)
  // A turn of the wheel may come too early to scroll anything, so turning and looking are repeated
  // together. The short timeout leaves time for further turns, and `ratio: 1` asks for the whole
  // button.
  await expect(async () => {
    await page.mouse.wheel(0, 300)
    await expect(page.getByTestId('rateAction2BT')).toBeInViewport({ ratio: 1, timeout: 500 })
  }).toPass()
  const store = page.waitForEvent('popup')
  await press(page.getByTestId('rateAction1BT'))
  expect((await store).url()).toContain('id=com.zentor.rovelle')
  // Whoever has rated it is left alone.
  await kept(page, '@APP_RATING_STATE', '"lastRatingVersion":"10.0"')
})

test('the question about tracking is asked once, and the answer holds', async ({ page, services }) => {
  await skipOnboarding(page, { asksTracking: true })
  await press(page.getByTestId('tabProfile'))
  await signIn(page, 'Emma Hartley')
  await expect(page.getByText('ENJOY AN ENHANCED ROVELLE EXPERIENCE!')).toBeVisible()
  await press(page.getByTestId('acceptAllBT'))
  // A start asks for this once, so a count of 2 shows that the reloaded app is up.
  const starts = async () => (await services.requests('/readiness')).length
  await expect.poll(starts).toBe(1)
  await kept(page, 'UserStoreData', '"hasSetConsent":true')
  await page.reload()
  await expect.poll(starts).toBe(2)
  await press(page.getByTestId('tabProject'))
  await settled(page)
  await expect(page.getByTestId('acceptAllBT')).toHaveCount(0)
  await press(page.getByTestId('tabProfile'))
  await press(page.getByTestId('privacyItem'))
  const toggle = page.getByTestId('trackingToggle').getByRole('switch')
  await expect(toggle).toBeChecked()
  await press(toggle)
  await press(page.getByTestId('validateBT'))
  // The page is opened anew, so the switch shows the choice that was saved and not merely the
  // press.
  await press(page.getByTestId('privacyItem'))
  await expect(toggle).not.toBeChecked()
  // This choice needs no further press.
  await press(page.getByTestId('privacyDetailsScreen').getByTestId('acceptAllBT'))
  await page.goBack()
  await press(page.getByTestId('privacyItem'))
  await expect(toggle).toBeChecked()
})

test('after a while at the first tab, the question about tracking comes at the next one', async ({
  page,
  services,
}) => {
  await skipOnboarding(page, { asksTracking: true })
  // The other tabs are loaded by now, so the next one opens at once.
  await expect.poll(() => checks(services)).toBeGreaterThan(0)
  await settled(page)
  // Time alone does not bring the question at the first tab. The change of tab below does.
  await expect(page.getByTestId('acceptAllBT')).toHaveCount(0)
  await press(page.getByTestId('tabCatalog'))
  const policy = page.waitForEvent('popup')
  await press(page.getByRole('link', { name: 'View the Rovelle Privacy Policy' }))
  expect((await policy).url()).toContain('/en/privacy-policy/')
  await press(page.getByTestId('rejectAllBT'))
  await kept(page, 'tracking', 'rejected')
})
