import type { Page } from '@playwright/test'

import { expect, restart, test } from '../signedIn'
import { loseConnection, openPlan, said } from './plan'

// A phone on its side: thumbs need room beside the picture.
test.use({ viewport: { width: 844, height: 390 } })
test.setTimeout(300_000)

type Sight = { t: number; view: unknown }

test('a way through the home is filmed, corrected, kept over a restart and played again', async ({
  page,
  services,
}) => {
  await openPlan(page)
  await page.getByTestId('studioBT').click()
  await expect(page.getByText('We are preparing the photo studio...')).toBeVisible()
  await chooseVideo(page)
  // The frame is as high as the screen, and in its middle.
  await expect
    .poll(async () => Object.values((await page.getByTestId('studioFrame').boundingBox()) ?? {}).map(Math.round))
    .toEqual([75, 0, 693, 390])

  await page.getByText('Generate video').click()
  await expect(page.getByText('Recording will begin as soon as you start moving')).toBeVisible()
  expect(await said(page, 'startRecord')).toHaveLength(0)
  const moves = await pull(page, 'eyeJoystick')
  await expect(page.getByText('Recording will begin as soon as you start moving')).toHaveCount(0)
  expect(moves).toBeGreaterThan(5)
  await page.getByText('Stop recording').click()

  const timeline = page.getByTestId('timeline')
  await expect(timeline).toHaveAttribute('aria-valuetext', '00:00')
  const duration = Number((await said(page, 'OnNewRecord')).at(-1))
  expect(duration).toBeGreaterThan(2000)
  await page.getByTestId('replayBt').click()
  await expect(page.getByTestId('replayBt')).toHaveAttribute('aria-pressed', 'true')
  await expect(page.getByTestId('replayBt')).toHaveAttribute('aria-pressed', 'false', { timeout: 30_000 })
  expect((await said(page, 'updatePlayer')).at(-1)).toEqual([Math.round(duration), true])

  await timeline.click({ position: { x: 200, y: 15 } })
  await expect.poll(async () => (await said(page, 'updatePlayer')).at(-1)).toEqual([Math.round(duration / 2), true])
  await page.getByText("Change the video's current point of view").click()
  await pull(page, 'sightJoystick')
  await page.getByText('Validate this viewpoint').click()
  await page.getByText('Finish').click()
  await expect(page.getByTestId('quitBt')).toBeVisible({ timeout: 30_000 })

  await restart(page)
  await openPlan(page)
  await page.getByTestId('studioBT').click()
  await chooseVideo(page)
  await page.getByTestId('showRecordsBt').click()
  await page.getByTestId('record1BT').click()
  await expect(page.getByText('Produce the video')).toBeVisible()
  const [[kept]] = (await said(page, 'loadRecord')) as [[Sight[]]]
  expect(kept.filter(sight => 'isCorrected' in sight).map(({ t }) => t)).toEqual([Math.round(duration / 2)])

  // Without a connection nothing can be ordered: the studio closes by itself.
  await loseConnection(page, services)
  await expect(page.getByTestId('timeline')).toHaveCount(0)
})

async function chooseVideo(page: Page) {
  await page.getByTestId('aerianMode').click({ timeout: 60_000 })
  await page.getByTestId('videoMode').click()
}

/** Holds a stick up for two seconds. Answers how often the camera was moved meanwhile. */
async function pull(page: Page, stick: string): Promise<number> {
  const before = (await said(page, 'onJoysticksDragMove')).length
  const { x, y, width, height } = (await page.getByTestId(stick).boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 }
  await page.mouse.move(x + width / 2, y + height / 2)
  await page.mouse.down()
  await page.mouse.move(x + width / 4, y + height / 4, { steps: 3 })
  await page.waitForTimeout(2000)
  await page.mouse.up()
  return (await said(page, 'onJoysticksDragMove')).length - before
}
