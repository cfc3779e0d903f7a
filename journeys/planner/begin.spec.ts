/*
 * Drives the app in a browser through the ways in which a project comes to be: from a shape, from
 * a picture of a floor plan, as a room added to a stored plan, and without an account. The tests
 * press through the app's own pages until the planner is open, then act on the plan and read back
 * which calls the planner got. Most of them end by saving and looking at what was stored, in the
 * requests to the services or in a plan opened again. State such as the user and the number of
 * projects has to be set before the first page loads.
 */
import type { Page } from '@playwright/test'
import sharp from 'sharp'

import { leave, press, seen, settled, stopTimers, write } from '../hand'
import { test as fresh } from '../journey'
import { loseAnswer } from '../services'
import { expect, fillProfile, kept, skipOnboarding, test } from '../signedIn'
import {
  alert,
  choose,
  find,
  loaded,
  openPlan,
  planPage,
  said,
  save,
  saved,
  takeSuggestedRoom,
  tap,
  thingsInSight,
} from './plan'

/**
 * The tests set this user to have no projects, since `begin` relies on the button that an empty
 * list shows.
 */
const emma = 'emma@rovelle.test'

/** Starts a project from an empty list of projects, by its only button. */
async function begin(page: Page, way: 'createFromShape' | 'createFromFloorplan') {
  // Loading the front page drops whatever was open, so this can also be called a second time, as
  // long as no project has been stored in between.
  await page.goto('/')
  await press(page.getByTestId('tabProject'))
  await press(page.getByTestId('createFirstProjectBT'))
  await press(page.getByTestId(way))
}

/** Goes through the steps of a new room, and gives it a door and no window. `placed` runs once the door is there. */
async function giveDoor(page: Page, room: string, placed = async () => {}) {
  await expect(page.getByText('Add doors')).toBeVisible()
  await expect(page.getByTestId('cancelBT')).toHaveCount(0)
  // The button tells whether the step has got anything: it reads "Skip" until a wall has taken a
  // door, and "Next" from then on.
  await expect(page.getByTestId('finishBT')).toHaveText('Skip')
  const floor = await find(page, ({ name }) => name === room)
  // The wall nearest to the floor's own point is taken, so that on a level with other rooms the
  // door goes to this one. With the floor at (200, 300), a wall at (200, 220) is 80 away and wins
  // over one at (320, 300), which is 120 away.
  const [wall] = (await thingsInSight(page))
    .filter(({ type }) => type === 'wall')
    .sort((a, b) => Math.hypot(a.x - floor.x, a.y - floor.y) - Math.hypot(b.x - floor.x, b.y - floor.y))
  await tap(page, wall)
  await expect(page.getByTestId('finishBT')).toHaveText('Next')
  // This has to run before the next press, while the step for doors is still on the screen.
  await placed()
  await press(page.getByTestId('finishBT'))
  await expect(page.getByText('Add windows')).toBeVisible()
  await press(page.getByTestId('finishBT'))
  await expect(page.getByTestId('saveBT')).toBeVisible()
}

/** Runs in the planner's page. Does what the tutorial asks for, up to its question to sign in. */
function doAllSteps() {
  // Eleven events stand in for the user's own work, so the plan itself isn't changed by them.
  for (let step = 0; step < 11; step++) window.openedPlanner.bridge.event('PlannerOnboarding', { type: 'nextStep' })
}

/**
 * Tries a name of blanks first, which must leave the button disabled. Inside this function `save`
 * is that button and hides the imported helper of the same name. The two kinds chosen here are
 * what the first test later looks for on the project's page.
 */
async function nameProject(page: Page, name: string) {
  const save = page.getByTestId('saveProjectBT')
  await write(page.getByTestId('projectNameInput'), '   ')
  await expect(save).toBeDisabled()
  await write(page.getByTestId('projectNameInput'), name)
  for (const kind of ['Flat', 'Renovation']) await press(page.getByRole('radio', { name: kind }))
  await press(save)
}

/**
 * Runs in the page. Notes whether a banner has come to its place, and which of these texts it covered there. On its way in
 * and out it may pass over them.
 */
function watchBanners(texts: string[]) {
  // This object goes on being filled after the function has returned, so the caller has to keep a
  // handle to it and read it later.
  const seen = { hasCome: false, covered: [] as string[] }
  const look = () => {
    // The next look is asked for before the early return below, or watching would end at the first
    // frame without a banner.
    requestAnimationFrame(look)
    const banner = document.querySelector('[role=alert]')
    // It takes presses only in its place.
    if (!banner || getComputedStyle(banner).pointerEvents === 'none') return
    seen.hasCome = true
    const { top, bottom } = banner.getBoundingClientRect()
    for (const view of document.querySelectorAll('div')) {
      // Only a view without children counts, as its parents have the same text but larger boxes.
      // The others get an empty text, which is in no list that is passed here.
      const text = view.childElementCount ? '' : (view.textContent ?? '')
      if (!texts.includes(text) || seen.covered.includes(text)) continue
      const box = view.getBoundingClientRect()
      // The first condition leaves out pages that still stand to the right of the screen. The
      // other two ask for an overlap in height: with a banner from 0 to 60, a text from 50 to 80
      // is covered, and one from 60 to 90 only touches it and isn't.
      if (box.left < innerWidth && box.top < bottom && box.bottom > top) seen.covered.push(text)
    }
  }
  look()
  return seen
}

/**
 * Takes the last such button in the page, as steps that were passed before may still be there with
 * their own.
 */
const next = (page: Page) => press(page.getByTestId('nextBT').last())

test('one button leads from no project to a room with a door, and the room becomes a project', async ({
  page,
  services,
}) => {
  await services.state({ user: emma, projects: 0 })
  await begin(page, 'createFromShape')
  const cards = page.getByTestId('createRoomStep1Screen').getByRole('radio')
  await expect(cards).toHaveCount(6)
  await press(page.getByTestId('showMoreBT'))
  await expect(cards).toHaveCount(18)
  await press(page.getByTestId('livingroom'))
  await next(page)

  const area = page.getByTestId('roomSurfaceInput')
  // The upper limit is applied on leaving the field: 150 becomes 100. After that a decimal comma
  // has to be understood, so 32,4 is expected below as 32.4.
  await write(area, '150')
  await leave(area)
  await expect(area).toHaveValue('100')
  await write(area, '32,4')
  await write(page.getByTestId('wallHeightInput'), '270')
  await next(page)
  await press(page.getByTestId('lShapeRool'))
  await next(page)

  await loaded(page)
  // The height was typed as 270 centimetres and goes to the planner as 2700 millimetres. With no
  // decimals asked for, `closeTo` accepts a surface less than 0.5 away from 32.4.
  const shape = {
    roomShape: 'L270',
    roomSurface: expect.closeTo(32.4, 0),
    ceilingHeight: 2700,
    roomType: 15,
    roomName: 'Living room',
  }
  expect(await said(page, '1')).toEqual([expect.objectContaining(shape)])
  // A handle is needed here: `evaluate` would give a copy of the notes as they were at the start,
  // when no banner had been seen.
  const banners = await page.evaluateHandle(watchBanners, [
    'Add doors',
    'Add windows',
    'Name your project',
    'What type of home is this?',
  ])
  // Waiting for the banner during the step for doors gives the later check its meaning. Had none
  // come, the list of covered texts would be empty for no good reason.
  await giveDoor(page, 'Living room', () => expect.poll(() => banners.evaluate(({ hasCome }) => hasCome)).toBe(true))

  await press(page.getByTestId('saveBT'))
  await expect(page.getByTestId('projectNameInput')).toBeVisible()
  // The notes are read only after the banner has gone, so they include its whole stay.
  await expect(page.getByRole('alert')).toHaveCount(0)
  expect((await banners.jsonValue()).covered).toEqual([])
  await nameProject(page, 'My first flat')
  await expect(page.getByTestId('saveProjectScreen')).toHaveCount(0)
  await saved(page)
  // Once the plan is stored, more than its first room can be added.
  await press(page.getByTestId('addPlan2DBT'))
  await press(page.getByTestId('addWallBT'))
  await expect(page.getByText('Drag your fingertip on the screen to draw the wall')).toBeVisible()
  for (const wall of (await thingsInSight(page)).filter(({ type }) => type === 'wall').slice(0, 2))
    await tap(page, wall)
  await write(page.getByTestId('wallThicknessInput'), '35')
  await press(page.getByRole('button', { name: 'Round to tangent' }))
  expect(await said(page, 'cornerizeSelection')).toEqual([[2]])
  // Slow typing sends what stands there in between, too.
  await expect.poll(async () => (await said(page, 'changeWallThinkness')).at(-1)).toEqual(['35'])
  await press(page.getByTestId('cancelBT'))
  await press(page.getByTestId('closeBT'))
  // The steps for the new project are gone: below the planner is the project's page.
  await expect(page.getByRole('heading', { name: 'My first flat' })).toBeVisible()
  for (const kind of ['Flat', 'Renovation']) await expect(page.getByText(kind, { exact: true })).toBeVisible()
  await press(page.getByTestId('projectOpenBT'))
  await loaded(page)
  // The plan has been opened again from the project's page, so this one opening is the door as it
  // was stored. It is polled because the plan may not be drawn at once.
  await expect.poll(async () => (await thingsInSight(page)).filter(({ type }) => type === 'opening').length).toBe(1)
})

test('the first steps offer feet and inches, and lose nothing without a network', async ({
  page,
  services,
  context,
}) => {
  await services.state({ user: emma, projects: 0 })
  await page.goto('/')
  await press(page.getByTestId('tabProfile'))
  await press(page.getByTestId('unitSettingItem'))
  await press(page.getByTestId('imperialBT'))
  // The unit has to be stored before `begin`, which loads the app anew and would otherwise start
  // with the old one.
  await kept(page, 'UserStoreData', '"measureUnit":"ft"')
  await begin(page, 'createFromShape')
  await press(page.getByTestId('kitchen'))
  await next(page)
  const [area, height] = [page.getByTestId('roomSurfaceInput'), page.getByTestId('wallHeightInput')]
  // The suggestions are round in metres: 215 square feet are about 20 m², and 8' 2 7/16" are
  // 98.4375 inches, or about 2500 mm.
  await expect(area).toHaveValue('215')
  await expect(height).toHaveValue(`8' 2 7/16"`)
  await write(area, '1000')
  // A bare 9 is refused. On leaving, the field falls back to 5' 10 7/8", which is 70.875 inches or
  // about 1800 mm. With its foot mark the same number is accepted.
  await write(height, '9')
  await expect(height).toHaveAttribute('aria-invalid', 'true')
  await leave(height)
  await expect(height).toHaveValue(`5' 10 7/8"`)
  await write(height, "9'")
  await next(page)
  // The connection ends just before the last step. The same press must work once it is back,
  // without going through the steps again.
  await context.setOffline(true)
  await next(page)
  await expect(page.getByText("You don't have an internet connection")).toBeVisible()
  await context.setOffline(false)
  await next(page)
  await loaded(page)
  // 1000 square feet come to about 92.9 m². Nine feet are 2743.2 mm, which arrive as 2740. These
  // are the sizes typed before the connection was lost.
  expect(await said(page, '1'), 'the room and the units with which the planner opens').toEqual([
    expect.objectContaining({ roomType: 12, roomSurface: 92.91, ceilingHeight: 2740, imperialUnit: true }),
  ])
})

test('a first save whose answer gets lost makes one home, with what was done since, though the page ends', async ({
  page,
  services,
  shift,
}) => {
  await services.state({ user: emma, projects: 0 })
  await begin(page, 'createFromShape')
  await press(page.getByTestId('kitchen'))
  await takeSuggestedRoom(page)
  await loaded(page)
  await giveDoor(page, 'Kitchen')
  // Has to be in place before the save, whose request is the one that loses its answer.
  await loseAnswer(page, '**/api/3/projects', shift)
  await press(page.getByTestId('saveBT'))
  await nameProject(page, 'Our kitchen')
  await choose(page, 'Ok')
  await press(page.getByTestId('closeBT').last())
  // The copies are counted before the undo, and a further one is awaited after it. Ending the
  // planner's page sooner could lose the undo, which is the change that has to survive.
  const copies = (await said(page, 'backup')).length
  await press(page.getByTestId('undoBT'))
  await expect.poll(async () => (await said(page, 'backup')).length).toBeGreaterThan(copies)
  // Ends only the planner's page, from within. The app around it stays and offers to try again.
  await planPage(page).evaluate(() => location.replace('about:blank'))
  await choose(page, 'Retry')
  await choose(page, 'Yes')
  // More levels need a project, which can be made at once.
  await press(page.getByRole('button', { name: 'Floors' }))
  await choose(page, 'Save')
  await nameProject(page, 'Our new kitchen')
  await expect(page.getByTestId('saveProjectScreen')).toHaveCount(0)
  await saved(page)
  const stores = (await services.requests('/plan')).filter(({ method, status }) => method === 'PUT' && status === 200)
  // The door was stored in no later state than the undo: the last plan that the service accepted
  // has exactly one level, without openings.
  expect(stores.at(-1)?.body).toMatchObject({ doc: { levels: [{ openings: [] }] } })
  await press(page.getByTestId('closeBT'))
  await press(page.getByTestId('projectGoBackBT'))
  // The pattern has to match a single element, or the check fails. So this also proves that the
  // save without an answer and the later one made one project, which has the later name.
  await expect(page.getByTestId(/^project\d+BT$/)).toHaveAccessibleName('Our new kitchen')
})

test('a picture of a floor plan lies at its scale under the walls, and other files are refused', async ({
  page,
  services,
}) => {
  await services.state({ user: emma, projects: 0 })
  const upload = async (file: { name: string; mimeType: string; buffer: Buffer }) => {
    await press(page.getByTestId('uploadFloorPlanBT'))
    // The wait starts before the press, as the event could otherwise pass unnoticed. It is awaited
    // only afterwards, since it can't come without the press.
    const chooser = page.waitForEvent('filechooser')
    await press(page.getByTestId('uploadFromFile'))
    await (await chooser).setFiles(file)
  }
  await begin(page, 'createFromFloorplan')
  // One byte more than a million, so just above the limit.
  await upload({ name: 'large.pdf', mimeType: 'application/pdf', buffer: Buffer.alloc(1_000_001) })
  await expect(alert(page)).toContainText('Your document exceeds the maximum size of 1MB')
  await choose(page, 'Ok')
  await page.goBack()
  await page.evaluate(stopTimers, 5000)
  // Small enough and with the beginning of a PDF, this file gets past the first checks. The
  // planner opens, and the import fails there.
  await upload({ name: 'broken.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4 nothing') })
  await loaded(page)
  await expect(page.getByText('Error importing 2D plan')).toBeVisible()
  await expect(page.getByText('Import a picture of your plan as JPG or PNG instead')).toBeVisible()

  await begin(page, 'createFromFloorplan')
  const drawing =
    '<svg xmlns="http://www.w3.org/2000/svg" width="800" height="600"><path fill="#fff" d="M0 0h800v600H0z"/></svg>'
  await upload({ name: 'plan.png', mimeType: 'image/png', buffer: await sharp(Buffer.from(drawing)).png().toBuffer() })
  await loaded(page)
  await expect(page.getByText('Set your scale')).toBeVisible()
  const accept = page.getByTestId('acceptScaleBT')
  await press(accept)
  const length = page.getByTestId('floorPlanScaleInput')
  await expect(length).toHaveValue('600')
  // A length of 0 is typed and left on the way to the real one. It must never reach the planner,
  // where it would give the picture no size; the check of `scales` below makes sure of that.
  await write(length, '0')
  await leave(length)
  await write(length, '300')
  await press(accept)
  await expect(accept).toHaveCount(0)
  const scales = (await said(page, 'setFloorPlanScale')).flat()
  expect(scales.at(-1)).toBe(3000)
  expect(scales).not.toContain(0)

  // A plan can be saved once it has a room.
  await expect(page.getByText('Draw your first wall')).toBeVisible()
  await press(page.getByTestId('addPlan2DBT'))
  await press(page.getByTestId('addOrMergeRoomBT'))
  for (let step = 0; step < 3; step++) await next(page)
  const opacity = page.getByRole('slider', { name: 'Opacity' })
  const openOpacity = async () => {
    await press(page.getByTestId('settingsBT'))
    // Checked on the way, so that pressing this toggle at the end of the test is known to switch
    // the plan off.
    await expect(page.getByTestId('protectedToggleBT').getByRole('switch')).toBeChecked()
    await press(page.getByTestId('opacityBT'))
    // The settings also have a button to close them, which is there until they have slid out.
    await expect(page.getByTestId('opacityBT')).toHaveCount(0)
  }
  await openOpacity()
  // Home goes to the lower end, and four steps of ten from there make the 40 that is expected
  // after the plan is opened again.
  await opacity.press('Home')
  for (let step = 0; step < 4; step++) await opacity.press('PageUp')
  await press(page.getByTestId('closeBT').last())
  await press(page.getByTestId('saveBT'))
  await nameProject(page, 'Traced')
  await expect(page.getByTestId('saveProjectScreen')).toHaveCount(0)
  await saved(page)
  // The two ends of the scale are half of the picture's width apart.
  const [project] = (await services.requests('/3/projects')).filter(({ method }) => method === 'POST')
  // The 300 centimetres lie on 400 of the 800 pixels, so a pixel is 3000 / 400 = 7.5 mm, and the
  // whole picture 6000 mm wide.
  expect(project.body).toMatchObject({ plan: { levels: [{ floorPlan: { width: 800, mmPerPixel: 3000 / 400 } }] } })
  await press(page.getByTestId('closeBT').last())
  await press(page.getByTestId('projectOpenBT'))
  await loaded(page)
  await openOpacity()
  await expect(opacity).toHaveAttribute('aria-valuenow', '40')
  await press(page.getByTestId('closeBT').last())
  await press(page.getByTestId('settingsBT'))
  await press(page.getByTestId('protectedToggleBT'))
  await press(page.getByTestId('applySettingsBT'))
  await expect.poll(async () => (await said(page, 'setFloorPlanOpacity')).at(-1), 'a hidden floor plan').toEqual([0])
})

test('a room finds its place among those of a level, and gets its door', async ({ page }) => {
  await openPlan(page)
  const rooms = async () => (await thingsInSight(page)).filter(({ type }) => type === 'floor').length
  const before = await rooms()
  // Sets the level to 280 through a function of the planner's page. The new room must then suggest
  // 280 by itself, and arrive with 2800 mm.
  await planPage(page).evaluate(`changeLevelParameters({ levelHeight: { currentValue: '280' } })`)
  await press(page.getByTestId('addPlan2DBT'))
  await press(page.getByTestId('addOrMergeRoomBT'))
  await press(page.getByTestId('garage'))
  await next(page)
  await expect(page.getByText('The walls have the height of the level by default')).toBeVisible()
  await expect(page.getByTestId('wallHeightInput'), 'the height of the level').toHaveValue('280')
  await next(page)
  await next(page)
  await expect(page.getByText('Locate the room')).toBeVisible()
  expect(await said(page, 'addNewRoom')).toEqual([
    [expect.objectContaining({ roomName: 'Garage', ceilingHeight: 2800 })],
  ])
  await press(page.getByTestId('validateMergeBT'))
  await giveDoor(page, 'Garage')
  await save(page)
  // Opening the plan again makes the count below one of stored rooms.
  await openPlan(page)
  await expect.poll(rooms).toBe(before + 1)

  // The order matters: the move that is confirmed keeps the garage, so the second round still
  // finds it to remove.
  for (const [end, left] of [
    ['validateMoveBT', before + 1],
    ['removeRoomBT', before],
  ] as const) {
    await tap(page, await find(page, ({ name }) => name === 'Garage'))
    await press(page.getByTestId('moveFloorBT'))
    await press(page.getByTestId(end))
    await expect(page.getByTestId(end), 'the controls for moving').toHaveCount(0)
    await expect.poll(rooms).toBe(left)
  }
  // Whoever thinks again while they look for its place has the level as it was.
  await planPage(page).evaluate(`addNewRoom({ roomShape: 'Square', roomSurface: 12, roomType: 0 })`)
  await press(page.getByTestId('cancelMergeSelectorBT'))
  await expect(page.getByText('Locate the room')).toHaveCount(0)
  await expect.poll(rooms, 'the rooms without the one that was given up').toBe(before)
})

// These settings go with the test that starts without an account, while the others start signed
// in.
fresh.describe('with a mouse on a desk', () => {
  fresh.use({ viewport: { width: 1440, height: 900 } })

  fresh('who has no account tries first, signs in when the tutorial asks, and keeps the room', async ({ page }) => {
    await skipOnboarding(page)
    await press(page.getByTestId('tabProject'))
    await press(page.getByTestId('tryFirstBT'))
    await press(page.getByTestId('createFromShape'))
    await press(page.getByTestId('kitchen'))
    await next(page)
    await write(page.getByTestId('roomSurfaceInput'), '14')
    await next(page)
    await next(page)
    await loaded(page)
    expect(await said(page, '1')).toEqual([expect.objectContaining({ roomName: 'Kitchen', roomSurface: 14 })])
    await giveDoor(page, 'Kitchen')

    const popup = () => page.waitForEvent('popup')
    const question = page.getByTestId('askToLogin')
    const goThroughTutorial = async () => {
      await press(page.getByTestId('tutorialBT'))
      await press(page.getByTestId('launchTutorialItem'))
      await expect(page.getByText('Select a wall', { exact: true })).toBeVisible()
      await planPage(page).evaluate(doAllSteps)
      // The sign-in page would stop cards on their way out, which then never leave.
      await settled(page)
    }
    await goThroughTutorial()
    const refused = popup()
    await press(page.getByTestId('logInOrSignUpBT'))
    // Closing the window of the sign-in is how the user changes their mind; the question must
    // still be there to be skipped.
    await (await refused).close()
    // Listening starts before the press, as the event may follow it at once.
    const finished = seen(page, 'Finished tutorial')
    await press(page.getByTestId('skipLoginBT'))
    await finished
    await expect(question).toHaveCount(0)

    await goThroughTutorial()
    const account = popup()
    await press(page.getByTestId('logInOrSignUpBT'))
    await press((await account).getByRole('button', { name: 'Jonas Weber' }))
    // His profile isn't complete. Its page lies over the plan, which waits.
    await fillProfile(page)
    await expect(question, 'the question to sign in, once he has').toHaveCount(0)
    await press(page.getByRole('button', { name: 'Next', exact: true }))
    await press(page.getByRole('button', { name: 'Leave', exact: true }))

    await press(page.getByTestId('saveBT'))
    await nameProject(page, 'Tried first')
    await expect(page.getByTestId('saveProjectScreen')).toHaveCount(0)
    await saved(page)
    await press(page.getByTestId('closeBT'))
    await press(page.getByTestId('projectGoBackBT'))
    // Exactly one project has the name, so the room tried without an account was kept once.
    await expect(page.getByLabel('Tried first')).toHaveCount(1)
  })
})
