/*
 * Starts the app as somebody new to it does, and under troubles: no storage, a script that breaks
 * off, a lost network. Tests that need a different browser arrange it before the page is opened,
 * since the app meets its languages and its storage while it starts. Where the network was taken
 * away, it is given back before the app is expected to recover.
 */
import { press, write } from './hand'
import { expect, nameOf, test } from './journey'
import { answerTracking, kept } from './signedIn'

test('the first start leads through the onboarding by keys and wheel to the tabs', async ({ page }) => {
  await page.goto('/')
  await expect(page.getByText('Imagine your future home!')).toBeInViewport()
  await page.keyboard.press('ArrowRight')
  await expect(page.getByText('Get design inspiration')).toBeInViewport({ ratio: 1 })
  // A wheel turns what lies under the pointer, so the pointer goes onto the page first.
  await page.mouse.move(200, 400)
  await page.mouse.wheel(0, 100)
  await expect(page.getByText('Your projects always at your fingertips')).toBeInViewport({ ratio: 1 })
  await press(page.getByTestId('onBoarding-finalBT'))
  await press(page.getByTestId('goToInspiBT'))
  await expect(page.getByTestId('tabInspi')).toHaveAttribute('aria-selected', 'true')
  await expect(page.getByTestId('onBoardingScreen')).toHaveCount(0)
})

test('the app speaks the first of the user’s languages that it knows, and searches in theirs', async ({
  page,
  services,
}) => {
  const prefer = (...languages: string[]) =>
    page.addInitScript(all => {
      // By the reload `prefer` has been called twice, and both scripts run. Without `configurable`
      // the second definition would throw.
      Object.defineProperty(navigator, 'languages', { value: all, configurable: true })
      Object.defineProperty(navigator, 'language', { value: all[0], configurable: true })
    }, languages)
  const search = async () => {
    await press(page.getByTestId('tabCatalog'))
    await write(page.getByTestId('searchInput'), 'lamp')
    await page.getByTestId('searchInput').press('Enter')
    await nameOf(page.getByTestId('searchPrd0ItemPicker'))
    await expect(page.getByText('[missing')).toHaveCount(0)
    // Requests pile up over the test, so the last one belongs to this search. The name of the
    // first product was awaited above, so it has been sent.
    return (await services.requests('/3/search')).at(-1)?.query.languageID
  }
  // `de-US` gives no language that the app speaks, so the words come in French, but its region
  // still decides the unit.
  await prefer('de-US', 'fr-FR')
  await page.goto('/')
  await expect(page.getByText('Imaginez')).toBeInViewport()
  await press(page.getByTestId('onBoarding-finalBT'))
  await press(page.getByTestId('goToInspiBT'))
  // The question comes with the next tab.
  await press(page.getByTestId('tabCatalog'))
  await answerTracking(page)
  // Somebody in the United States measures in feet, whatever they speak.
  await kept(page, 'UserStoreData', '"measureUnit":"ft"')
  expect(String(await search())).toBe('4')
  await expect(page.getByTestId('navTitle').last()).toContainText('résultats')

  // The reload must find the onboarding noted as done, as `search` presses a tab straight away.
  await kept(page, 'firstTimeLaunch', '0')
  await prefer('it-IT')
  await page.reload()
  expect(String(await search())).toBe('2')
  await expect(page.getByTestId('navTitle').last()).toContainText('results')
})

test.describe('in the browser of a phone', () => {
  test.use({ isMobile: true })

  test('a screen that slides in leaves the page as high as it was', async ({ page }) => {
    await page.goto('/')
    await press(page.getByTestId('onBoarding-finalBT'))
    await press(page.getByTestId('goToProjectBT'))
    await expect(page.getByTestId('onBoardingScreen')).toHaveCount(0)
    await expect(page.getByTestId('tabProject')).toBeInViewport()
  })
})

test('a device that neither stores files nor keeps secrets still opens the app', async ({ page }) => {
  await page.addInitScript(() => {
    // Throws at once instead of failing through `onerror`, and is in place before the app's own
    // scripts run.
    IDBFactory.prototype.open = () => {
      throw new DOMException('No access', 'SecurityError')
    }
  })
  const failures: string[] = []
  page.on('pageerror', ({ message }) => failures.push(message))
  await page.goto('/')
  await expect(page.getByTestId('tabInspi')).toHaveAttribute('aria-selected', 'true')
  await press(page.getByTestId('tabProfile'))
  const signInPage = page.waitForEvent('popup')
  await press(page.getByTestId('signInBT'))
  await press((await signInPage).getByRole('button', { name: 'Emma Hartley' }))
  await expect(page.getByTestId('tabProject')).toHaveAttribute('aria-selected', 'true')
  expect(failures).toEqual([])
})

test('the app opens though its script breaks off on the way', async ({ page }) => {
  // One request fails and the next passes, so the app has to fetch its script again by itself.
  await page.route('**/web/index-*.js', route => route.abort(), { times: 1 })
  await page.goto('/')
  await expect(page.getByText('Imagine your future home!')).toBeInViewport()
})

test('a network lost while the app starts is waited for', async ({ page, context }) => {
  await page.route('**/laterScreens*', route => route.abort())
  await page.goto('/')
  await press(page.getByTestId('onBoarding-finalBT'))
  await context.setOffline(true)
  await press(page.getByTestId('goToLoginBT'))
  await expect(page.getByTestId('tabProfile')).toHaveAttribute('aria-selected', 'true')
  await expect(page.getByText('No Internet connection', { exact: true })).toBeVisible()
  // Both hindrances go, the blocked files first, so that what is tried on reconnecting can
  // succeed. No press follows: the screen has to come by itself.
  await page.unroute('**/laterScreens*')
  await context.setOffline(false)
  await expect(page.getByTestId('signInBT')).toBeVisible()
})
