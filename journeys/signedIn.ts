import { type BrowserContext, chromium, type Page } from '@playwright/test'
import { cpSync, mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

import { leave, textOf } from './device'
import { press, write } from './hand'
import { expect, onSmallDevice, test as base, uncaughtIn, watchPlanner } from './journey'

/**
 * The app as somebody finds it who has signed in before: at its tabs, with their session. They signed in on the
 * sign-in page, once for all journeys of a worker; each journey gets a copy of that browser, keys and all.
 * `test.use({ person: 'Noah Whitfield' })` chooses another of the people whom that page lists; `browserOf` gives a second
 * one a browser of their own, before the journey has changed anything.
 */
export const test = base.extend<{
  person: string
  homeOf: (person: string) => Promise<string>
  browserOf: (person: string) => Promise<BrowserContext>
}>({
  person: ['Emma Hartley', { option: true }],
  homeOf: async ({ homes, services, launchOptions }, use) => {
    const settle = async (person: string) => {
      const home = mkdtempSync(join(tmpdir(), 'rovelle-home-'))
      const context = await chromium.launchPersistentContext(home, {
        ...launchOptions,
        viewport: { width: 390, height: 844 },
        hasTouch: true,
        locale: 'en-GB',
        baseURL: 'http://localhost:8081',
        // Without this the browser would have the permissions of the journey that comes first, and register its device
        // too early.
        permissions: [],
      })
      const page = await context.newPage()
      await skipOnboarding(page, { asksTracking: true })
      await press(page.getByTestId('tabProfile'))
      await signIn(page, person)
      await answerTracking(page)
      await kept(page, 'UserStoreData', '"hasSetConsent":true')
      await context.close()
      // Removes the requests and changes of the first sign-in from the services.
      await services.reset()
      return home
    }
    await use(person => {
      const home = homes.get(person) ?? settle(person)
      homes.set(person, home)
      return home
    })
  },
  browserOf: async ({ homeOf, launchOptions, baseURL, viewport, hasTouch, locale, colorScheme, permissions }, use) => {
    const open: { context: BrowserContext; copy: string; errors: readonly string[] }[] = []
    await use(async person => {
      const home = await homeOf(person)
      const copy = mkdtempSync(join(tmpdir(), 'rovelle-home-'))
      cpSync(home, copy, { recursive: true, filter: path => !/Singleton/.test(path) })
      const context = await chromium.launchPersistentContext(copy, {
        ...launchOptions,
        baseURL,
        viewport,
        hasTouch,
        locale,
        colorScheme,
        permissions,
      })
      await onSmallDevice(context)
      await watchPlanner(context)
      open.push({ context, copy, errors: uncaughtIn(context) })
      return context
    })
    for (const { context, copy } of open) {
      await context.close()
      rmSync(copy, { recursive: true, force: true })
    }
    expect(open.flatMap(({ errors }) => errors)).toEqual([])
  },
  context: async ({ browserOf, person }, use) => use(await browserOf(person)),
  page: async ({ context }, use) => use(context.pages()[0] ?? (await context.newPage())),
})

/**
 * Skips the onboarding and agrees to tracking; `asksTracking` leaves that question open. Also marks the planner's
 * tutorial as offered.
 */
export async function skipOnboarding(page: Page, { asksTracking = false, offersTutorial = false } = {}): Promise<void> {
  const accept = page.getByTestId('acceptAllBT')
  if (!asksTracking)
    await page.addLocatorHandler(page.getByTestId('preferencesBT'), () =>
      // If another page has come to lie over the question, there is nothing to answer.
      expect(async () => {
        if (await accept.isVisible()) await press(accept, { timeout: 1000 })
      }).toPass(),
    )
  await page.goto('/')
  await press(page.getByTestId('onBoarding-finalBT'))
  await press(page.getByTestId('goToInspiBT'))
  await expect(page.getByTestId('tabInspi')).toHaveAttribute('aria-selected', 'true')
  // While the tabs slide in, they take neither presses nor the wheel.
  await expect(page.getByTestId('onBoarding-finalSlide')).toHaveCount(0)
  await kept(page, 'firstTimeLaunch', '0')
  if (!offersTutorial) await leave(page, { 'storage/%40planner_onboarding': 'OK' })
}

/**
 * Waits until the app has stored this text on the device, under this key. It stores its changes when nothing else is to
 * do, so a journey that ends the app waits for what it needs afterwards.
 */
export const kept = (page: Page, key: string, text: string) =>
  expect.poll(() => textOf(page, `storage/${key.split('/').map(encodeURIComponent).join('/')}`)).toContain(text)

/** Signs in from the profile, as one of the people whom the sign-in page lists. Ends at their projects. */
export async function signIn(page: Page, person: string): Promise<void> {
  const signInPage = page.waitForEvent('popup')
  await press(page.getByTestId('signInBT'))
  await press((await signInPage).getByRole('button', { name: person }))
  await expect(page.getByTestId('tabProject')).toHaveAttribute('aria-selected', 'true')
}

/**
 * Signs out from the profile. After its start the app asks once who the user is by now, and the button takes no press
 * meanwhile.
 */
export async function signOut(page: Page): Promise<void> {
  await page.waitForFunction(() =>
    performance.getEntriesByType('resource').some(({ name }) => name.includes('/user/subject-id/')),
  )
  await press(page.getByTestId('logoutBT'))
}

/** Fills in the sign-up from the profile. All that is left to do there is to press "Create account". */
export async function fillSignUp(page: Page): Promise<Page> {
  const popup = page.waitForEvent('popup')
  await press(page.getByTestId('signInBT'))
  const account = await popup
  await press(account.getByRole('link', { name: 'Create an account' }))
  await fillAccount(account)
  return account
}

export async function fillAccount(account: Page): Promise<void> {
  await write(account.getByLabel('First name'), 'Rosa')
  await write(account.getByLabel('Last name'), 'Lind')
  await write(account.getByLabel('E-mail address'), 'rosa@example.test')
  await write(account.getByLabel('Password'), 'a-home-of-my-own')
}

/** Completes a sign-up in the app. Ends at the projects. */
export async function completeProfile(page: Page): Promise<void> {
  await fillProfile(page)
  await answerTracking(page)
}

export async function fillProfile(page: Page): Promise<void> {
  const form = page.getByTestId('completeProfileScreen').frameLocator('iframe')
  await write(form.getByLabel('Public name'), 'Rosa L.')
  await press(form.getByLabel('I accept the terms of use'))
  await press(form.getByRole('button', { name: 'Save and continue' }))
  await expect(page.getByTestId('completeProfileScreen')).toHaveCount(0)
}

/**
 * Answers the question about tracking. It comes a moment after another tab opened, and would take a press that was meant
 * for what lies below.
 */
export async function answerTracking(page: Page): Promise<void> {
  await press(page.getByTestId('acceptAllBT'))
  await expect(page.getByTestId('acceptAllBT')).toHaveCount(0)
}

export { expect, nameOf } from './journey'
