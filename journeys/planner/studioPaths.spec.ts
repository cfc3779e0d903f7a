/*
 * Records a camera path with two simulated fingers, replays and corrects it, saves it through a
 * lost connection, and orders a film from it after a new start. The recorded duration is the
 * measure for nearly everything later: the places on the timeline, the time of the correction, the
 * length shown with the order and that of the finished video. `pull` moves the joysticks and
 * leaves them held, so a test decides itself when to let go. The steps build on each other and
 * can't be reordered freely.
 */
import type { Page } from '@playwright/test'

import { boxOf, drag, mouseOf, press } from '../hand'
import { expect, test } from '../signedIn'
import { alert, choose, findConnection, HOUSE, openPlan, refuse, said } from './plan'

// A phone on its side: thumbs need room beside the picture.
test.use({ viewport: { width: 844, height: 390 } })

type Sight = { t: number; view: unknown }
/**
 * Null stands for a joystick that isn't held.
 */
type Stick = { angle: number; force: number } | null
/**
 * The order is that of the pair in each `onJoysticksDragMove` call, because `pull` matches the two
 * by index.
 */
const sticks = ['eyeJoystick', 'sightJoystick'] as const

test('a camera path through the home is recorded, corrected, kept over a restart and becomes a film', async ({
  page,
}) => {
  await openPlan(page)
  await press(page.getByTestId('studioBT'))
  await chooseVideo(page)
  // How far the frame is from its right place: in the middle, and as high as the screen.
  const missedBy = async () => {
    // A frame of 16:9 that is 390 high is about 693 wide, which leaves some 75 px on each side of
    // an 844 px screen. The result is the worst of the four deviations: x 76 and width 692 give 1.
    const { x, y, width, height } = await boxOf(page.getByTestId('studioFrame'))
    return Math.max(...[x - 75, y, width - 693, height - 390].map(Math.abs))
  }
  await expect.poll(missedBy).toBeLessThan(2)

  const lock = page.getByTestId('toggleYLockBt')
  // The odd number of presses ends with the lock on, and the look up with no force further down
  // depends on that.
  for (const isLocked of [true, false, true]) {
    await press(lock)
    await expect(lock).toHaveAttribute('aria-pressed', String(isLocked))
  }
  await press(page.getByText('Generate video'))
  await expect(page.getByText('Recording will begin as soon as you start moving')).toBeVisible()
  // The button only makes the recording ready. It takes a movement to start it, so no call may be
  // there yet.
  expect(await said(page, 'startRecord')).toHaveLength(0)
  let letGo = await pull(page, ...sticks)
  const [ahead, up] = (await said(page, 'onJoysticksDragMove')).at(-1) as [Stick, Stick]
  expect([ahead?.force, up?.force], 'the way ahead, and the look up with a locked head').toEqual([
    expect.closeTo(0.5),
    expect.closeTo(0),
  ])
  // The joysticks stay held until the recording has passed 2000 ms, so the film is long enough for
  // the steps on the timeline.
  await expect.poll(async () => (await said(page, 'OnNewTime')).at(-1)).toBeGreaterThan(2000)
  await letGo()
  await expect(page.getByText('Recording will begin as soon as you start moving')).toHaveCount(0)
  await press(page.getByText('Stop recording'))

  const timeline = page.getByTestId('timeline')
  await expect(timeline).toHaveAttribute('aria-valuetext', '00:00')
  const duration = Number((await said(page, 'OnNewRecord')).at(-1))
  expect(duration).toBeGreaterThan(2000)
  // The watch starts before the press, because the button stays pressed only while the film plays
  // and a later look could miss it.
  const replay = page.waitForFunction(() => document.querySelector('[data-testid=replayBt][aria-pressed=true]'))
  await press(page.getByTestId('replayBt'))
  await replay
  await expect(page.getByTestId('replayBt')).toHaveAttribute('aria-pressed', 'false')
  await expect.poll(async () => (await said(page, 'updatePlayer')).at(-1)).toEqual([Math.round(duration), true])
  // The film has ended, so it begins anew, and stops where the user goes.
  const shown = async () => (await said(page, 'updatePlayer')).at(-1)
  await press(page.getByTestId('replayBt'))
  await expect(timeline).toHaveAttribute('aria-valuetext', '00:00')
  // The drag starts at the middle and goes 100 px left, which is a quarter of a timeline 400 px
  // wide. A film of 2400 ms must then stand at 600.
  await drag(page, mouseOf(page), (await boxOf(timeline)).centre, { x: -100 }, { steps: 4 })
  await expect.poll(shown, 'where the user has dragged the film').toEqual([Math.round(duration / 4), true])
  await press(page.getByTestId('replayBt'))
  // Pressed while the film plays again: 200 px is half of the timeline, so 2400 ms gives 1200, and
  // the film must stop there. The correction below is made at this time.
  await press(timeline, { position: { x: 200, y: 15 } })
  await expect.poll(shown, 'where the user has pressed').toEqual([Math.round(duration / 2), true])
  await expect(page.getByTestId('replayBt')).toHaveAttribute('aria-pressed', 'false')

  // A view that is cancelled doesn't correct the path.
  await press(page.getByText("Change the video's current point of view"))
  letGo = await pull(page, 'sightJoystick')
  await letGo()
  await press(page.getByTestId('cancelViewpointBt'))
  await press(page.getByText("Change the video's current point of view"))
  letGo = await pull(page, 'sightJoystick')
  await letGo()
  await press(page.getByText('Validate this viewpoint'))
  // Two views were tried and one was validated, so a single call shows that the cancelled one left
  // nothing.
  expect(await said(page, 'registerFrame'), 'the corrections').toHaveLength(1)
  // A lost connection closes the studio, but not before the path is kept.
  // The app knows of it after its second attempt.
  const failedAttempt = () => page.waitForEvent('requestfailed', request => request.url().includes('/ping/'))
  // Listens before the connection is cut, so that the first failure can't slip by. The second wait
  // begins after it and therefore needs another failed request.
  const first = failedAttempt()
  await page.context().setOffline(true)
  await first
  await failedAttempt()
  // Saving is made to fail once more than the connection does: the app must offer a retry, and the
  // path is kept when the refusal has been lifted.
  await refuse(page, { saveRecord: 'full' })
  await press(page.getByText('Finish'))
  await expect(alert(page)).toContainText('Sorry')
  await refuse(page, {})
  await choose(page, 'Retry')
  await expect(page.getByText('Internet connection lost')).toBeVisible()
  await findConnection(page)

  await openPlan(page)
  await press(page.getByTestId('studioBT'))
  await chooseVideo(page)
  // A browser can't turn the screen of an upright phone, so the joysticks must be in reach there, too.
  await page.setViewportSize({ width: 390, height: 844 })
  for (const stick of sticks) await page.getByTestId(stick).hover({ trial: true })
  await press(page.getByTestId('showSettingsBt'))
  const speeds = page.getByTestId('ratingScreen').getByRole('slider')
  // End and Home take the sliders to their highest and lowest values. Exactly one call is expected
  // afterwards, with both speeds in it, the second being about 0.063.
  await speeds.first().press('End')
  await speeds.last().press('Home')
  await page.keyboard.press('Escape')
  await expect
    .poll(() => said(page, 'setJoysticksSensibility'), 'the speeds of walking and turning')
    .toEqual([[2000, expect.closeTo(0.02 * Math.PI)]])
  await page.setViewportSize({ width: 844, height: 390 })
  // Films are ordered as they are framed: through a chosen lens, or square.
  await press(page.getByTestId('focalSelector'), { position: { x: 100, y: 20 } })
  await press(page.getByTestId('toggleAspectRatioBt'))
  await press(page.getByTestId('showRecordsBt'))
  await press(page.getByTestId('record1BT'))
  await expect(page.getByText('Produce the video')).toBeVisible()
  // Takes the arguments of the first call: the path's sights and its id, which is compared when
  // the path is saved again.
  const [[kept, uuid]] = (await said(page, 'loadRecord')) as [[Sight[], string]]
  // Just one sight carries the mark, at the time where the film was stopped before the correction.
  // This shows that the correction outlived the restart.
  expect(kept.filter(sight => 'isCorrected' in sight).map(({ t }) => t)).toEqual([Math.round(duration / 2)])

  await press(page.getByText('Produce the video'))
  await expect(page.getByText('Your video : ')).toBeVisible()
  // Begun seconds count as whole ones: 2400 ms is shown as 3s.
  await expect(page.getByText(`${Math.ceil(duration / 1000)}s`, { exact: true })).toBeVisible()
  await expect(page.getByText('960x960px')).toBeVisible()
  await press(page.getByTestId('video720pBT'))
  await press(page.getByTestId('continueBT'))
  await press(page.getByTestId('seaBackplateBT'))
  await press(page.getByText('Create new realistic video'))
  await press(page.getByText('Ok, got it!'))

  // The film is made by the services, so the planner can be closed.
  await press(page.getByText('Finish'))
  await expect(page.getByTestId('quitBt')).toBeVisible()
  expect((await said(page, 'saveRecord')).at(-1), 'the same path, kept again').toMatchObject({ record: { uuid } })
  await press(page.getByTestId('showRecordsBt'))
  await press(page.getByTestId('settingsBT').last())
  await press(page.getByTestId('deleteRecord1BT'))
  await expect(page.getByText('No record'), 'the only path was deleted').toBeVisible()
  await press(page.getByTestId('closeRecordsBt'))
  // Waits until the list is gone, so that the next press opens it anew and the refused call is
  // part of that opening.
  await expect(page.getByTestId('closeRecordsBt')).toHaveCount(0)
  await refuse(page, { getCurrentLevelUUID: 'gone' })
  await press(page.getByTestId('showRecordsBt'))
  await expect(page.getByText('No record'), 'what is said if the paths can’t be read').toBeVisible()
  await press(page.getByTestId('closeRecordsBt'))
  await press(page.getByTestId('quitBt'))
  await press(page.getByTestId('closeBT'))
  // The project's page shows the film's progress each time it is opened.
  const film = page.getByTestId('media0BT').last()
  // Loads the page again on each attempt, since waiting on an open page wouldn't bring newer
  // progress. An attempt gives the button 15 seconds.
  await expect(async () => {
    await page.goto(`/en/project/${HOUSE}`)
    await expect(film).toBeEnabled({ timeout: 15_000 })
  }).toPass()
  await press(film)
  await press(page.getByTestId('playVideoBT'))
  // The duration is NaN until the video's metadata has loaded, hence the polling. With no decimals
  // asked for, it may differ by less than half a second.
  const length = () => page.locator('video').evaluate(video => (video as HTMLVideoElement).duration)
  await expect.poll(length).toBeCloseTo(duration / 1000, 0)
})

/**
 * The studio starts in the aerial mode here, so that mode's button is the one that opens the menu.
 */
async function chooseVideo(page: Page) {
  await press(page.getByTestId('aerianMode'))
  await press(page.getByTestId('videoMode'))
}

/**
 * Pushes the joysticks up with one finger each until all of them have moved the camera some times. Answers with what lets
 * them go.
 */
async function pull(page: Page, ...pulled: (typeof sticks)[number][]): Promise<() => Promise<unknown>> {
  // Calls from earlier pulls stay in the record, so only those behind this count belong to the
  // present one.
  const before = (await said(page, 'onJoysticksDragMove')).length
  // Playwright's touchscreen can only tap. Fingers that are held and moved together need the
  // DevTools protocol, which ties this to Chromium.
  const fingers = await page.context().newCDPSession(page)
  const middles = await Promise.all(
    pulled.map(async (stick, id) => {
      // A trial waits until the joystick has slid in and stands still.
      await page.getByTestId(stick).hover({ trial: true })
      const { centre } = await boxOf(page.getByTestId(stick))
      return { id, ...centre }
    }),
  )
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', touchPoints: typeof middles) =>
    fingers.send('Input.dispatchTouchEvent', { type, touchPoints })
  // Each event lists every finger that is down: first the one, then both. The ids tell them apart.
  for (const i of middles.keys()) await touch('touchStart', middles.slice(0, i + 1))
  // The fingers rise in steps to 30 px above their starting points and then stay there, since no
  // end is sent.
  for (const up of [10, 20, 30])
    await touch(
      'touchMove',
      middles.map(({ y, ...finger }) => ({ ...finger, y: y - up })),
    )
  const moves = async () => {
    const all = (await said(page, 'onJoysticksDragMove')) as [Stick, Stick][]
    // A call counts if exactly the pulled joysticks are held in it. For `sightJoystick` alone,
    // [null, {...}] counts, while a call with both held doesn't.
    return all.slice(before).filter(held => held.every((stick, i) => !!stick === pulled.includes(sticks[i]))).length
  }
  await expect.poll(moves).toBeGreaterThan(5)
  // An empty list of fingers lifts them all at once.
  return () => touch('touchEnd', [])
}
