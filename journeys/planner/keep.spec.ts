/*
 * Puts unsaved work on a plan at risk in several ways (a failed save, a reload, a second window,
 * links, an ended page, a lost connection) and checks that it is kept, or dropped only when the
 * user says so. Each test opens a plan and adds a floor as its change. The house starts with three
 * levels, so a fourth in `levels` means that the work is there. The alert dialogs, answered with
 * `choose`, decide which way the plan goes.
 */
import type { Page } from '@playwright/test'
import { strToU8, zipSync } from 'fflate'

import { boxOf, drag, mouseOf, press } from '../hand'
import { expect, test } from '../signedIn'
import {
  addFloor,
  alert,
  choose,
  levels,
  loaded,
  findConnection,
  loseConnection,
  openPlan,
  planPage,
  said,
  save,
  saved,
} from './plan'

/**
 * Has to name the project that `openPlan` opens by default; otherwise the fault would meet no
 * request of the test.
 */
const plan = { service: 'platform', path: '/api/3/projects/500002/plan' } as const

test('a save that fails while leaving keeps the planner open; saved, the change is there again', async ({
  page,
  services,
}) => {
  await openPlan(page)
  await addFloor(page)
  // Only `PUT` fails, so reading the plan still works.
  await services.fault({ ...plan, method: 'PUT', status: 500 })
  await press(page.getByTestId('closeBT'))
  await expect(alert(page)).toContainText('Save before closing')
  await choose(page, 'Yes')
  await expect(alert(page)).toContainText('Sorry')
  await choose(page, 'Ok')
  expect(await levels(page)).toEqual(['2nd floor', '1st floor', 'Ground floor', 'Basement 1'])

  // The fault has to end before the next save; after that save, closing asks nothing.
  await services.heal()
  await save(page)
  await press(page.getByTestId('closeBT'))
  await expect(page.getByTestId('projectOpenBT')).toBeVisible()

  await openPlan(page)
  // Unsaved work left on the device would bring up the question whether to recover it.
  await expect(alert(page)).toHaveCount(0)
  await press(page.getByTestId('levelBT'))
  const rows = page.getByTestId(/^floor\d+Item$/)
  await expect(rows).toHaveText(['2nd floor', '1st floor', 'Ground floor ✓', 'Basement 1'])
  // Swipes the top row 150 to the left, which removes that level; the tick stays with the ground
  // floor.
  await drag(page, mouseOf(page), (await boxOf(rows.first())).centre, { x: -150 })
  await expect(rows, 'the levels after one was swiped away').toHaveText(['1st floor', 'Ground floor ✓', 'Basement 1'])
})

test('work that was never saved comes back after the app was ended, also on a full device, unless the user gives it up', async ({
  page,
}) => {
  await openPlan(page)
  await addFloor(page)
  // Waits until the device has a copy of the unsaved work.
  await expect.poll(() => said(page, 'backup')).toContain(true)
  // Ends the app without its close button, so nothing gets a chance to ask about saving.
  await page.reload()
  await page.goto('/en/project/500002/3d')
  const isOffered = () =>
    // The question comes after the plan has loaded.
    expect(alert(page)).toContainText(
      /Would you like to recover from the last saved version of this project\? \((Today|\d\d\/\d\d\/\d\d) at/,
    )
  await isOffered()
  const limitStorage = await storageLimit(page)
  // With the device full, the copy made earlier must still be offered after another start.
  await limitStorage('as it is')
  await page.goto('/en/project/500002/3d')
  await isOffered()
  await limitStorage('none')
  await choose(page, 'Yes')
  await expect(page.getByTestId('saveBT')).toBeEnabled()
  expect(await levels(page)).toHaveLength(4)

  await page.goBack()
  // Gives up the recovered floor. The copy has to go with it, or the next opening would offer it
  // again.
  await choose(page, 'No')
  await expect(page.getByTestId('projectOpenBT')).toBeVisible()
  await openPlan(page)
  await expect(alert(page)).toHaveCount(0)
  expect(await levels(page)).toHaveLength(3)
})

test('a plan that was saved in another window isn’t replaced without a question', async ({ page, context }) => {
  const other = await context.newPage()
  await openPlan(page)
  // Both windows must load before either saves, so that they start from the same three levels.
  await openPlan(other)
  await addFloor(page)
  await addFloor(other)
  // Two floors here against one in `page`, so the two versions differ in height: five levels
  // against four.
  await addFloor(other)
  await save(other)

  await press(page.getByTestId('saveBT'))
  await expect(alert(page)).toContainText('This project was saved in another window or on another device')
  // The higher one of the two floors from there comes in.
  await choose(page, 'Keep my version')
  await saved(page)
  const joined = await levels(page)
  // Three levels from the start, the floor added here and one from the other window.
  expect(joined).toHaveLength(5)

  // This window still builds on its own save, which `page` has replaced since, so its next save
  // meets the same question from the other side.
  await addFloor(other)
  await press(other.getByTestId('saveBT'))
  await choose(other, 'Open the other version')
  await saved(other)
  // The floor added last is gone: opening the other version drops this window's unsaved work.
  expect(await levels(other)).toEqual(joined)
})

test('links in a plan’s conversation neither lose its unsaved work nor lead into a dead end', async ({
  page,
  context,
}) => {
  await openPlan(page, 500001)
  await addFloor(page)
  await press(page.getByTestId('conversationBT'))
  // Stands for the conversation as a whole: that it is visible again shows that a link led back to
  // where it was opened.
  const message = page.frameLocator('iframe[src*="/dm/"]').getByLabel('Write a message')
  await expect(message).toBeVisible()
  // Acts as if a shared file were opened in the conversation: packs the link into a zip, serves it
  // for a single request, and posts the message that names the file to the conversation's own
  // frame. Each call sets up its own answer.
  const openShared = async (url: string) => {
    const body = Buffer.from(zipSync({ 'data.json': strToU8(JSON.stringify({ type: 'project', url })) }))
    await context.route('**/shared.3drvlprj', route => route.fulfill({ body }), { times: 1 })
    await page.frame({ url: /\/dm\// })?.evaluate(() => {
      const payload = { download_url: 'http://localhost:8081/shared.3drvlprj' }
      window.postMessage({ event: 'open-3drvlprj', payload }, origin)
    })
  }
  // Leads to the project that is already open; its page must come with a way back to the
  // conversation.
  await openShared('rvl://en/project/500001')
  const back = page.getByTestId('projectGoBackBT')
  await press(back)
  await expect(back).toHaveCount(0)
  await expect(message).toBeVisible()

  // A tag on a picture leads to a tab elsewhere.
  await openShared('rvl://en/media/500051-50005100')
  await press(page.getByTestId('roomTagBT'))
  await page.goBack()
  await expect(page.getByTestId('mediaDetailsScreen')).toHaveCount(0)
  await expect(message).toBeVisible()

  await openShared('rvl://en/collections')
  await expect(alert(page)).toContainText('Save before closing')
  await expect(alert(page).getByRole('button', { name: 'Yes' })).toBeFocused()
  // Escape neither saves nor follows the link; the same link is then opened again to take the
  // other answer.
  await page.keyboard.press('Escape')
  await expect(alert(page)).toHaveCount(0)
  await expect(message).toBeVisible()

  await openShared('rvl://en/collections')
  await choose(page, 'Yes')
  await expect(page.getByTestId('tabCollection')).toHaveAttribute('aria-selected', 'true')
})

test('a page that the system ended starts again with the same plan, or leaves', async ({ page }) => {
  await openPlan(page)
  await addFloor(page)
  await save(page)
  // Empties the planner's frame. `planPage` finds none after that, so a second call works only
  // once Retry has loaded the plan again.
  const end = () => planPage(page).evaluate(() => location.replace('about:blank'))
  await end()
  await expect(alert(page)).toContainText('The 3D Planner process was terminated by the system.')
  await choose(page, 'Retry')
  await loaded(page)
  expect(await levels(page)).toEqual(['2nd floor', '1st floor', 'Ground floor', 'Basement 1'])
  await end()
  await choose(page, 'Exit')
  await expect(page.getByTestId('projectOpenBT')).toBeVisible()
})

test('without a connection the work goes on, and is saved when it is back', async ({ page }) => {
  await openPlan(page)
  await addFloor(page)
  await loseConnection(page)
  await expect(page.getByTestId('saveBT')).toBeDisabled()
  await findConnection(page)
  await save(page)
  expect(await levels(page)).toHaveLength(4)
})

test('work that is left without a connection is there again later', async ({ page }) => {
  await openPlan(page)
  await loseConnection(page)
  // `addFloor` can't be used here: it ends by waiting for an enabled save button, which stays
  // disabled without a connection.
  await press(page.getByTestId('levelBT'))
  await press(page.getByTestId('addFloorBT'))
  await expect(page.getByTestId('addFloorBT')).toHaveCount(0)
  await press(page.getByRole('alert').getByTestId('closeBT'))
  // The project's page can't load without a connection, so the app shows its tabs.
  await expect(page.getByTestId('tabInspi')).toBeVisible()
  await page.context().setOffline(false)
  await page.goto('/en/project/500002/3d')
  // Accepts the offer to recover the floor from the device's copy; it was never saved.
  await choose(page, 'Yes')
  await loaded(page)
  expect(await levels(page)).toHaveLength(4)
})

/** Lets the browser keep no more than it does already, as on a device whose memory is full. */
async function storageLimit(page: Page) {
  const browser = await page.context().newCDPSession(page)
  const { origin } = new URL(page.url())
  return async (limit: 'as it is' | 'none') => {
    const { usage } = await page.evaluate(() => navigator.storage.estimate())
    // The usage is measured at each call and becomes the quota, which leaves no room to grow. For
    // 'none' the spread adds nothing, and a call without `quotaSize` ends the limit.
    await browser.send('Storage.overrideQuotaForOrigin', { origin, ...(limit === 'as it is' && { quotaSize: usage }) })
  }
}
