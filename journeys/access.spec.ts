/*
 * Uses the app as somebody with a keyboard, a screen reader or forced colours would, and checks
 * what such a user meets: barriers on the main screens, where the focus lands, and what stays
 * visible. The first group runs with reduced motion, the second in a tablet's viewport with quick
 * presses beside a dialog. Most checks are expectations that retry, since a single reading could
 * catch a screen in the middle of a change.
 */
import type { Locator } from '@playwright/test'

import { barriers } from './axe'
import { press, settled } from './hand'
import { levels, openPlan } from './planner/plan'
import { expect, test } from './signedIn'

test.describe('without sight or a mouse', () => {
  test.use({ reducedMotion: 'reduce' })

  test('the main screens have no barriers', async ({ page }) => {
    // Soft, so that a barrier on one screen is recorded and the walk goes on. The test still fails
    // at the end, with a message for each screen and colour scheme concerned.
    const goOn = expect.configure({ soft: true })
    const look = async (screen: string) => {
      for (const colorScheme of ['dark', 'light'] as const) {
        // The scheme changes under the open page, without a reload. The light one stays in force
        // when `look` returns.
        await page.emulateMedia({ colorScheme })
        await settled(page)
        // Texts that come late are half transparent at first, so barriers count if they stay.
        await goOn.poll(() => barriers(page), `${screen}, ${colorScheme}`).toEqual([])
      }
    }
    await page.goto('/')
    for (const tab of ['tabInspi', 'tabCatalog', 'tabProject', 'tabCollection', 'tabProfile']) {
      await press(page.getByTestId(tab))
      await look(tab)
    }
    // These are opened from the profile, the last tab of the loop above, so going back has to land
    // there before the next press.
    for (const setting of ['unitSettingItem', 'appearanceSettingItem', 'latestNewsItem', 'openSourceLicensesItem']) {
      await press(page.getByTestId(setting))
      await look(setting)
      await page.goBack()
    }
    await press(page.getByTestId('tabProject'))
    await press(page.getByTestId('project0BT'))
    await look('project')
    await press(page.getByTestId('room0BT'))
    await look('room')
    // On a busy machine the last page of the settings may still be there, under its tab.
    await press(page.getByTestId('roomDetailsScreen').getByTestId('backBT'))
    // A press needs a single element, so `last` picks one should several screens hold this button.
    await press(page.getByTestId('collaborateBT').last())
    await look('collaboration')
    await openPlan(page)
    await look('planner')
    for (const panel of ['levelBT', 'addFromCatalogBT']) {
      await press(page.getByTestId(panel))
      await look(panel)
      // The panel is dismissed first, so that it does not cover the button of the next one.
      await page.keyboard.press('Escape')
    }
  })

  test('somebody with a keyboard deletes a project, chooses a setting and comes back to where they were', async ({
    page,
  }) => {
    // Hides the imported `press` within this test: it takes names of keys, and each key waits
    // until the one before is done. It may read `done` from the line below, because it is first
    // called after that line.
    const press = (...keys: string[]) => keys.reduce((done, key) => done.then(() => page.keyboard.press(key)), done)
    const done = Promise.resolve()
    await page.goto('/')
    await page.getByTestId('tabProject').focus()
    await press('Enter')
    await page.getByTestId('project1BT').focus()
    // Shift+F10 is the keyboard's usual way to open a context menu.
    await press('Shift+F10')
    await expect(page.getByTestId('projectDelete1BT')).toBeVisible()
    await press('Tab', 'Tab')
    await expect(page.getByTestId('projectDelete1BT')).toBeFocused()
    await press('Enter')
    await expect(page.getByRole('alertdialog')).toContainText('Warning: Project deletion')
    await press('Escape')
    await page.getByTestId('validateEditingBT').focus()
    await press('Enter')

    await page.getByTestId('tabProfile').focus()
    await press('Enter')
    await page.getByTestId('unitSettingItem').focus()
    await press('Enter')
    await expect(page.getByTestId('metricBT')).toBeVisible()
    // The focused element must be a screen, which shows that the focus has moved into the page
    // that opened.
    await expect(page.locator('[data-screen]:focus')).toContainText('Imperial')
    await page.getByTestId('imperialBT').focus()
    await press('Space')
    await expect(page.getByTestId('imperialBT')).toHaveAttribute('aria-checked', 'true')
    await page.goBack()
    // The focus returns to the item that opened the page. Otherwise somebody with a keyboard would
    // have to find the place again.
    await expect(page.getByTestId('unitSettingItem')).toBeFocused()
  })

  test('whoever leaves the search field with the Tab key goes on in a page that is no longer grey', async ({
    page,
  }) => {
    await page.goto('/')
    await press(page.getByTestId('tabCatalog'))
    const product = page.getByTestId('searchInputPrd0ItemPicker')
    await expect(product).toBeVisible()
    const brands = page.getByTestId('sponsoredBrands')
    await expect(brands.first()).toBeVisible()
    await page.getByTestId('searchInput').focus()
    for (let stop = 0; stop < 2; stop++) await page.keyboard.press('Tab')
    await expect(brands.locator(':focus')).toBeVisible()
    // That the product opens shows that the page takes presses again after the search field was
    // left.
    await press(product)
    await expect(page.getByTestId('productNameText')).toBeVisible()
  })

  test('colours that the system forces leave visible what is chosen, and sliders', async ({ page }) => {
    await page.emulateMedia({ forcedColors: 'active' })
    await page.goto('/')
    await press(page.getByTestId('tabProject'))
    await press(page.getByTestId('createProjectBT'))
    await press(page.getByTestId('createFromShape'))
    const [chosen, other] = [page.getByRole('radio').nth(1), page.getByRole('radio').nth(2)]
    await press(chosen)
    await expect(chosen).toBeChecked()
    const border = (card: Locator) => card.evaluate(card => getComputedStyle(card).borderColor)
    expect(await border(chosen)).not.toBe(await border(other))
    await press(page.getByTestId('createRoomStep1Screen').getByTestId('nextBT'))
    const cursor = page.getByRole('slider').first().locator('> div')
    const ground = () => cursor.evaluate(cursor => getComputedStyle(cursor).backgroundColor)
    const drawn = await ground()
    await page.emulateMedia({ forcedColors: 'none' })
    // The cursor's ground is read with forced colours and again without them. Equal values mean
    // that the system's palette has not replaced it.
    expect(await ground()).toBe(drawn)
  })

  test('somebody with a keyboard opens the levels of a plan, and deletes none by accident', async ({ page }) => {
    await openPlan(page)
    await page.getByTestId('levelBT').focus()
    await page.keyboard.press('Enter')
    await expect(page.getByTestId('floor0Item')).toBeVisible()
    await expect(page.getByRole('button', { name: 'Delete' })).toHaveCount(0)
    await page.getByTestId('floor0Item').focus()
    // The Delete key only asks: it brings up a button that has the focus. Escape then backs out,
    // and Enter goes through with it, as the second round shows.
    await page.keyboard.press('Delete')
    await expect(page.getByRole('button', { name: 'Delete' })).toBeFocused()
    await page.keyboard.press('Escape')
    await expect(page.getByTestId('floor0Item')).toHaveCount(0)
    await expect(page.getByTestId('levelBT')).toBeFocused()
    // One that is meant goes, and the others stay.
    await page.keyboard.press('Enter')
    await page.getByTestId('floor2Item').focus()
    await page.keyboard.press('Delete')
    await expect(page.getByRole('button', { name: 'Delete' })).toBeFocused()
    await page.keyboard.press('Enter')
    const rows = page.getByTestId(/^floor\d+Item$/)
    // A list of texts checks number and order too, so exactly one level has gone.
    await expect(rows).toHaveText(['Ground floor ✓', 'Basement 1'])
    await page.getByTestId('addBasementBT').focus()
    await page.keyboard.press('Enter')
    // Adding a level closes the list, so the names are read through `levels` from here on.
    await expect(rows).toHaveCount(0)
    expect(await levels(page)).toEqual(['Ground floor', 'Basement 1', 'Basement 2'])

    await page.getByTestId('settingsBT').focus()
    await page.keyboard.press('Enter')
    await page.getByTestId('levelHeightInput').focus()
    await page.keyboard.press('Escape')
    await expect(page.getByTestId('editSettingsScreen')).toHaveCount(0)
    // While another page is open over it, the Tab key never stops at the plan below.
    await page.getByTestId('tutorialBT').focus()
    await page.keyboard.press('Enter')
    await expect(page.getByTestId('faqItem')).toBeVisible()
    // Checked after each press and not just at the end, as the focus could pass through the plan's
    // iframe and be elsewhere by then.
    for (let stop = 0; stop < 7; stop++) {
      await page.keyboard.press('Tab')
      await expect(page.locator('iframe:focus')).toHaveCount(0)
    }
  })
})

test.describe('on a tablet', () => {
  test.use({ viewport: { width: 1024, height: 768 } })

  test('three quick presses beside a dialog close the dialog, and nothing below it', async ({ page, services }) => {
    // Without projects, the tab offers the button for a first one, where this path begins.
    await services.state({ user: 'emma@rovelle.test', projects: 0 })
    await page.goto('/')
    await press(page.getByTestId('tabProject'))
    await press(page.getByTestId('createFirstProjectBT'))
    await press(page.getByTestId('createFromFloorplan'))
    await press(page.getByTestId('uploadFloorPlanBT'))
    await expect(page.getByTestId('uploadFromFile')).toBeVisible()
    await settled(page)
    // Pressed without pauses: a press after the dialog has gone would reach what lies below it.
    await page.mouse.click(20, 400, { clickCount: 3 })
    await expect(page.getByTestId('uploadFromFile')).toHaveCount(0)
    await settled(page)
    // The button that opened the dialog is still in view, so the spare presses have closed no
    // screen below.
    await expect(page.getByTestId('uploadFloorPlanBT')).toBeInViewport()
  })
})
