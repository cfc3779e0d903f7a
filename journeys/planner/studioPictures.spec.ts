import type { Page } from '@playwright/test'

import { expect, test } from '../signedIn'
import { choose, findConnection, loseConnection, openPlan, refuse, said } from './plan'

test.setTimeout(300_000)

test('a photograph of the golden hour and a printed plan arrive on the page of the project', async ({ page }) => {
  await openPlan(page)
  await page.getByTestId('studioBT').click()
  await expect(page.getByText('We are preparing the photo studio...')).toBeVisible()
  await frame(page, 'aerian', 'renderHQ')

  await page.getByTestId('showMoodsBt').click()
  await page.getByTestId('golden_hourMoodBT').click()
  await expect(page.getByTestId('golden_hourMoodBT')).toHaveAttribute('aria-pressed', 'true')
  // Opens the moods again while they are still sliding out.
  await page.getByTestId('closeBT').last().click()
  await page.getByTestId('showMoodsBt').click()
  await page.waitForTimeout(700)
  await expect(page.getByTestId('golden_hourMoodBT')).toBeVisible()
  await closePanel(page)
  await page.getByTestId('showMapBt').click()
  await page.getByTestId('roomCamerasBT').filter({ hasText: 'Kitchen' }).click()
  await page.getByTestId('camera0BT').click({ timeout: 30_000 })
  expect(await said(page, 'goToViewpoint')).toHaveLength(1)
  await page.getByTestId('backBT').last().click()
  await closePanel(page)

  await page.getByTestId('toggleAspectRatioBt').click()
  await page.getByTestId('toggleAspectRatioBt').click()
  await choosePicture(page, 'fhdRenders', '1080x1920px', 'park')
  const ordered = page.waitForRequest('**/orders')
  await page.getByText('Create new realistic image').click()
  await expect(page.getByText('Your request has been sent')).toBeVisible({ timeout: 20_000 })
  // The longer side of the picture shows 70°, whatever the shape of the screen.
  expect((await ordered).postDataJSON()).toMatchObject({ aspectRatio: 2, fov: expect.closeTo(70, 0) })
  expect((await said(page, 'generateMediaRequest'))[0]).toEqual([true, 'fhdRenders', null, 'park', 2, false])
  await page.getByText('Ok, got it!').click()

  await frame(page, 'renderHQ', 'plan2D')
  await page.getByTestId('showPlan2dSettingsBt').click()
  const furniture = page.getByTestId('showFurnituresSwitch').locator('input')
  await furniture.click()
  await expect(furniture).not.toBeChecked()
  await closePanel(page)
  await page.getByText('Generate the 2D plan in HD').click()
  await expect(page.getByText('Your 2D Plan has been generated')).toBeVisible({ timeout: 20_000 })
  await page.getByText('Ok, got it!').click()

  await page.getByTestId('quitBt').click()
  await expect(page.getByTestId('saveBT')).toBeVisible({ timeout: 20_000 })
  await page.getByTestId('closeBT').click()
  await choose(page, 'No')
  await expect(page.getByText('2D Plans')).toBeVisible()
  await page.getByTestId('projectMediasCarousselshowAllBT').last().click()
  await page.getByTestId('projectMedia0BT').last().click()
  const shape = () =>
    page
      .getByTestId('projectMedia0BT')
      .last()
      .locator('img')
      .first()
      .evaluate(picture => {
        const { naturalWidth, naturalHeight } = picture as HTMLImageElement
        return naturalWidth / naturalHeight
      })
  await expect.poll(shape, { timeout: 60_000 }).toBeCloseTo(9 / 16, 2)
})

test.describe('on a tablet, in the dark', () => {
  test.use({ viewport: { width: 1024, height: 768 }, colorScheme: 'dark' })

  test('a picture can be ordered only with some light, a working service and a connection', async ({ page }) => {
    await openPlan(page)
    // Changes to the level with the bedrooms, which have lamps.
    await page.getByTestId('levelBT').click()
    await page
      .getByTestId(/^floor\d+Item$/)
      .first()
      .click()
    await page.getByTestId('studioBT').click()
    await frame(page, 'aerian', 'renderHQ')
    await page.getByTestId('showMoodsBt').click()
    await page.getByTestId('nightMoodBT').click()
    await page.getByTestId('settingsBT').last().click()
    const lights = page.getByTestId('levelLightsSwitch').locator('input')
    await expect(lights).toBeChecked()
    await lights.click()
    await expect(lights).not.toBeChecked()
    await page.getByTestId('backBT').last().click()
    await closePanel(page)

    await choosePicture(page, 'sdRenders', '1280x720px', 'garden')
    await page.getByText('Create new realistic image').click()
    await expect(page.getByText('Lighting problem')).toBeVisible()
    await page.getByText('Ok, got it!').click()

    await refuse(page, { generateMediaRequest: 'RequestBrowser._CreateError : quota' })
    await choosePicture(page, 'sdRenders', '1280x720px', 'garden')
    await page.getByText('Create new realistic image').click()
    await expect(page.getByText('An error occurred.')).toBeVisible()
    await expect(page.getByText('quota', { exact: true })).toBeVisible()
    await page.getByText('Retry').click()

    await choosePicture(page, 'sdRenders', '1280x720px', 'garden')
    await loseConnection(page)
    await expect(page.getByText('Create new realistic image')).toHaveCount(0)
    await expect(page.getByTestId('studioFrame')).toHaveCount(0)
    await findConnection(page)
    await expect(page.getByTestId('saveBT')).toBeEnabled()
  })
})

async function frame(page: Page, before: string, mode: string) {
  await page.getByTestId(`${before}Mode`).click({ timeout: 60_000 })
  await page.getByTestId(`${mode}Mode`).last().click()
}

async function closePanel(page: Page) {
  const close = page.getByTestId('closeBT').last()
  await close.click()
  await expect(close).toHaveCount(0)
}

/** Goes from the framed view to the button that places the order. */
async function choosePicture(page: Page, quality: string, size: string, place: string) {
  await page.getByText('Generate the image').click()
  await page.getByTestId('generateBT').click({ timeout: 20_000 })
  await expect(page.getByText(size)).toBeVisible()
  await expect(page.getByTestId('continueBT')).toBeDisabled()
  await page.getByTestId(`${quality}BT`).click()
  await page.getByTestId('continueBT').click()
  await page.getByTestId(`${place}BackplateBT`).click()
}
