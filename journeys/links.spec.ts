/*
 * Opens the app by links and checks which screen appears and what Back and a refused invitation
 * leave behind. The onboarding is skipped before each test, ahead of the first page load, so a
 * link leads straight to its screen. Each link is a full page load, whereas Back has to work
 * within the loaded page.
 */
import { press } from './hand'
import { expect, test } from './journey'
import { skipOnboarding } from './signedIn'

const tabs = [
  ['/en/inspirations', 'tabInspi'],
  ['/en/catalog', 'tabCatalog'],
  ['/en/projects', 'tabProject'],
  ['/en/collections', 'tabCollection'],
  ['/en/profile', 'tabProfile'],
] as const

test.beforeEach(({ page }) => skipOnboarding(page))

test('a link opens its screen at the start, and Back leaves it', async ({ page }) => {
  for (const [path, tab] of tabs) {
    await page.goto(path)
    await expect(page.getByTestId(tab)).toHaveAttribute('aria-selected', 'true')
    // The link's path is used up at the start, and the address returns to the root.
    await expect(page).toHaveURL('/')
  }
  await page.goto('/en/unknown-page')
  await expect(page.getByTestId('linkingFallbackScreen').first()).toBeVisible()
  await expect(page.getByText('Sorry, something went wrong')).toBeVisible()

  // Starts to listen before the press, as the popup could otherwise open unnoticed.
  const site = page.waitForEvent('popup')
  await press(page.getByTestId('openOnTheWebBT'))
  expect((await site).url()).toBe('http://localhost:4609/en/unknown-page')

  // Back slides the screen away with the finger and shows the tabs, without loading the page again.
  let loads = 0
  // Added after the page has loaded, so it counts only what Back might cause.
  page.on('load', () => {
    loads++
  })
  await page.goBack()
  await expect(page.getByTestId('linkingFallbackScreen')).toHaveCount(0)
  await expect(page.getByTestId('tabInspi')).toHaveAttribute('aria-selected', 'true')
  expect(loads).toBe(0)
})

test('an invitation that was changed is refused, and the app stays where it is', async ({ page }) => {
  await page.goto('/en/project/ab1/my-flat/edit/0123456789abcdef0123456789abcdef-1700000000000')
  await expect(page.getByRole('alertdialog')).toContainText('Sorry, invitation is invalid')
  // Without an exact match, any button whose name contains these letters would fit.
  await press(page.getByRole('button', { name: 'Ok', exact: true }))
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
  await expect(page.getByTestId('tabInspi')).toHaveAttribute('aria-selected', 'true')
})
