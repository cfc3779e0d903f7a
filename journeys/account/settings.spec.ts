/*
 * Drives the app in a real browser as the signed-in Emma and checks that her settings hold. The
 * first journey chooses an appearance, reloads, and compares the ground colour with one measured
 * at the start, while a replaced answer of the web service brings a new name and unit. The others
 * send messages through `sendTo` and read from its answer how many devices were reached. Those
 * counts are mostly polled, since a change in the app takes a while to reach the services. The
 * steps build on each other: a choice made early decides what a later step expects.
 */
import { press, stopTimers } from '../hand'
import { returnToApp } from '../returnToApp'
import { sendTo } from '../sendTo'
import { expect, kept, signIn, signOut, test } from '../signedIn'

test.describe('in French, on a device that is dark', () => {
  test.use({ locale: 'fr-FR', colorScheme: 'dark' })
  test('appearance and language survive a restart, which brings what the web site has changed', async ({
    page,
    services,
  }) => {
    // Falls back to the body while the profile screen isn't there, because `getComputedStyle`
    // throws on null and would end the poll instead of letting it try again.
    const ground = () =>
      page.evaluate(
        () =>
          getComputedStyle(document.querySelector('[data-testid=myProfileScreen]') ?? document.body).backgroundColor,
      )
    await page.goto('/')
    await press(page.getByTestId('tabProfile'))
    await expect(page.getByTestId('appearanceSettingItem')).toContainText('Système')
    // The dark ground is measured, not written down, so the later comparisons hold whatever shade
    // the design uses. This needs the emulated system to be dark at this point.
    const dark = await ground()
    await page.emulateMedia({ colorScheme: 'light' })
    await expect.poll(ground, 'the ground once the system is light').not.toBe(dark)
    await page.emulateMedia({ colorScheme: 'dark' })
    await expect.poll(ground, 'the ground once it is dark again').toBe(dark)
    const choose = async (appearance: string) => {
      await press(page.getByTestId('appearanceSettingItem'))
      await press(page.getByTestId(`${appearance}BT`))
      // The stored value is checked before going back, and so before the reload that has to find
      // the choice again.
      await kept(page, '@theme_state', appearance)
      await page.goBack()
    }
    await choose('light')
    await expect(page.getByTestId('username')).toHaveText('Emma Hartley')
    // The name differs from the “Emma Hartley” that was checked just before. So “Emma H.” and “ft”
    // after the reload show that the app took over this answer and didn't stay with what it knew.
    const body = { id: 101, createdAt: '2024-01-01', cgs: true, displayName: 'Emma H.', measureUnit: 'ft' }
    await services.fault({ service: 'webService', path: '/ajax/user/subject-id/', body })
    await page.reload()
    await press(page.getByTestId('tabProfile'))
    await expect(page.getByTestId('username')).toHaveText('Emma H.')
    await expect(page.getByTestId('unitSettingItemValue')).toContainText('ft')
    await expect(page.getByTestId('appearanceSettingItem')).toContainText('Clair')
    // The system is still dark here, so a ground that isn't dark shows that the chosen “light”
    // outweighs the system.
    await expect.poll(ground).not.toBe(dark)

    // The other way round it is dark, too, and before the app's script runs.
    await page.emulateMedia({ colorScheme: 'light' })
    await choose('dark')
    await expect.poll(ground).toBe(dark)
    // Without any script file the reload leaves only what the document itself brings. The colour
    // is therefore read from the root element, and just once: it has to be there when loading
    // ends.
    await page.route('**/*.js', route => route.abort())
    await page.reload()
    expect(await page.evaluate(() => getComputedStyle(document.documentElement).backgroundColor)).toBe('rgb(2, 6, 23)')
  })
})

test.describe('messages', () => {
  test.use({ permissions: ['notifications'] })
  test('a push message reaches the user in front of the app, away from it, and before it is started', async ({
    page,
    services,
    shift,
  }) => {
    // While the app is hidden, the system shows its messages. Here the test takes the system's place and taps them.
    await page.addInitScript(() => {
      // Takes the place of the browser's `Notification`. The latest one made is put on
      // `window.shown`, where the test can read its title and call the `onclick` that the app has
      // set. As an init script it is there before the app's own code, after later navigations too.
      class Shown extends EventTarget {
        static permission = 'granted'
        static requestPermission = async () => 'granted'
        onclick: (() => void) | null = null
        constructor(public title: string) {
          super()
          Object.assign(window, { shown: this })
        }
        close() {}
      }
      Object.assign(window, { Notification: Shown })
    })
    await page.addInitScript(stopTimers, 5000)
    const send = (title: string, data: object) => sendTo(shift, { user: 'emma@rovelle.test' }, title, data)
    const isSelected = (tab: string) => expect(page.getByTestId(tab)).toHaveAttribute('aria-selected', 'true')
    await page.goto('/')
    // The app may not be registered yet when the page has loaded, so the poll sends again until
    // one device is reached.
    await expect.poll(() => send('New products', { latestProducts: '1' })).toMatchObject({ sent: 1 })
    await press(page.getByText('New products').first())
    await isSelected('tabCatalog')
    // Products that are opened from two messages lie above each other. The lower one loads while it is covered.
    const answers = await services.fault({ service: 'platform', path: '/3/products/', held: true })
    for (const [title, productID] of [
      ['A sofa', '3634818'],
      ['A chair', '8490323'],
    ]) {
      await send(title, { productID })
      await press(page.getByText(title, { exact: true }))
    }
    // Once the second sheet is open, the first lies in a part that is hidden from assistive
    // technology. Waiting for this before the answers are released makes sure that the lower sheet
    // really loads while it is covered.
    const covered = page.locator('[aria-hidden=true] [role=dialog]')
    await expect(covered).toBeAttached()
    await services.heal(answers)
    for (const name of ['Pelolata armchair', 'Tamamiva sofa'])
      await expect(page.getByText(name, { exact: true }).last()).toBeVisible()
    await expect(covered).toHaveAttribute('aria-label', 'Product')
    const products = page.getByRole('dialog', { name: 'Product' })
    // A message that leads nowhere is only put away, and the page below isn't pressed.
    await send('A lamp', {})
    await press(page.getByText('A lamp', { exact: true }))
    await expect(page.getByText('A lamp', { exact: true })).toHaveCount(0)
    await page.goBack()
    // Two sheets were open, so one step back leaves one: the sofa, which was opened first. The
    // message about the lamp must not have added a step of its own.
    await expect(products).toHaveCount(1)
    await expect(page.getByText('Tamamiva sofa', { exact: true }).last()).toBeVisible()
    await page.goBack()
    await expect(products).toHaveCount(0)

    // The property is set on the document itself and hides the inherited one until the next page
    // load. No `visibilitychange` event is sent, so the app has to look at the state when the
    // message arrives.
    await page.evaluate(() =>
      Object.defineProperty(document, 'visibilityState', { value: 'hidden', configurable: true }),
    )
    await send('New pictures', { inspirations: '1' })
    // Gives undefined until the app has made a notification, which lets the poll go on.
    const shown = () => page.evaluate(() => (window as unknown as { shown?: { title: string } }).shown?.title)
    await expect.poll(shown).toBe('New pictures')
    await page.evaluate(() => (window as unknown as { shown: { onclick(): void } }).shown.onclick())
    await isSelected('tabInspi')

    await page.goto('about:blank')
    // Until the gateway has noticed that the app is closed, its messages are lost.
    await expect.poll(() => send('A lamp', {})).toMatchObject({ waiting: 1 })
    // Starts the app anew with the tapped message in the fragment of its address. It has to open
    // the catalog for this message and also show “A lamp”, which was waiting in the meantime.
    await page.goto(`/#push=${encodeURIComponent(JSON.stringify({ data: { latestProducts: '1' } }))}`)
    await isSelected('tabCatalog')
    await expect(page.getByText('A lamp', { exact: true })).toBeVisible()
  })

  test('which messages arrive is the user’s choice, and none of theirs after they have left', async ({
    page,
    context,
    services,
    shift,
  }) => {
    // Sends one message to Emma and one to the topic, and gives the number of devices reached in
    // that order. [1, 1] means that both arrive, [1, 0] that only her own does.
    const reached = async () => {
      const answers = await Promise.all([
        sendTo(shift, { user: 'emma@rovelle.test' }, 'For Emma'),
        sendTo(shift, { topic: 'marketing_en' }, 'For everybody'),
      ])
      return answers.map(({ sent }) => sent)
    }
    await page.goto('/')
    await expect.poll(reached).toEqual([1, 1])
    await press(page.getByTestId('tabProfile'))
    await press(page.getByTestId('notifSettingItem'))
    const chosen = (id: string) => expect(page.getByTestId(id)).toHaveAttribute('aria-checked', 'true')
    await chosen('allBT')
    await press(page.getByTestId('userBT'))
    await chosen('userBT')
    await expect.poll(reached).toEqual([1, 0])
    // The permission can change outside of the app, too.
    await context.clearPermissions()
    await returnToApp(page)
    await chosen('noneBT')
    await context.grantPermissions(['notifications'])
    await returnToApp(page)
    // The choice made before the permission was withdrawn comes back, not the “all” from the
    // start. So “none” was merely shown in between and didn't replace it.
    await chosen('userBT')
    await press(page.getByTestId('noneBT'))
    await expect(page.getByRole('alertdialog')).toContainText('Manage notifications settings')
    // Cancelling only declines the way to the settings that the dialog names. The choice of “none”
    // holds all the same, as the counts show.
    await press(page.getByRole('button', { name: 'Cancel' }))
    await expect.poll(reached).toEqual([0, 0])

    await press(page.getByTestId('userBT'))
    await expect.poll(reached).toEqual([1, 0])
    await page.goBack()
    await signOut(page)
    await expect(page.getByTestId('signInBT')).toBeVisible()
    await expect.poll(reached).toEqual([0, 0])

    // If the services don't hear that she leaves, her device becomes that of whoever signs in next.
    await signIn(page, 'Emma Hartley')
    await expect.poll(reached).toEqual([1, 0])
    await services.fault({ service: 'webService', method: 'DELETE', path: '/service/user/device/', status: 500 })
    await press(page.getByTestId('tabProfile'))
    await signOut(page)
    await signIn(page, 'Noah Whitfield')
    // Waits until the device counts as Noah's. After that a single look is enough to show that
    // Emma's messages no longer reach it, although the services refused to remove it when she
    // left.
    await expect.poll(async () => (await sendTo(shift, { user: 'noah@rovelle.test' }, 'For Noah')).sent).toBe(1)
    expect(await reached()).toEqual([0, 0])
  })
})
