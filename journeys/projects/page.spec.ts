/*
 * Drives a project's page in a browser: its rooms, products, materials and media, and the way from
 * there into the planner and back. The tests open a project by its card or by its address, press
 * elements by test id and rely on expectations that retry instead of fixed pauses. Failing or
 * unfinished answers are staged with services.fault and lifted with services.heal, or made by
 * holding requests in page.route. What the planner was told and what it draws come from the plan
 * helpers. A fault has to be set before the page that asks is opened, because the page asks while
 * it opens.
 */
import type { Locator, Page, Route } from '@playwright/test'

import { drag, mouseOf, press, settled } from '../hand'
import { choose, find, loaded, said, save, tap, thingsInSight, touch } from '../planner/plan'
import { returnToApp } from '../returnToApp'
import { sendTo } from '../sendTo'
import { expect, nameOf, test } from '../signedIn'

/**
 * These ids appear in addresses, service paths and the planner's start message. openCard works by
 * place instead, and the tests count on FLAT being the card at place 0 and HOUSE the one at place
 * 1.
 */
const FLAT = 500001
const HOUSE = 500002
const ONE_ROOM = 500005

/**
 * Both ends are anchored so that room0BT counts but roomIntent0BT and openRoomBT don't. The counts
 * of eight and nine rooms below depend on this.
 */
const rooms = (page: Page) => page.getByTestId(/^room\d+BT$/)
/**
 * The caller says where to look, because the same picker ids occur in the rows of the page and in
 * the full lists that open over it.
 */
const products = (within: Locator) => within.getByTestId(/^product\d+ItemPicker$/)
const productsOfLevel = (page: Page) => products(page.getByTestId('projectFurnituresCaroussel').first())

/**
 * The place counts from zero in the list that the project tab shows, so a change in the order of
 * the seeded projects would open another one.
 */
async function openCard(page: Page, place: number) {
  await page.goto('/')
  await press(page.getByTestId('tabProject'))
  await press(page.getByTestId(`project${place}BT`))
}

test('somebody looks through their house level by level, and goes on planning one of its rooms', async ({
  page,
  services,
}) => {
  await openCard(page, 1)
  await expect(page.getByRole('heading', { name: 'House on the hill' })).toBeVisible()
  // An array makes toHaveText check the number and the order as well, so a sixth room would fail
  // here even if these five were right.
  await expect(rooms(page)).toHaveText([/Living room39 m²/, /Kitchen28 m²/, /Dining room/, /Hallway/, /Bathroom/])
  // The label is read before the level changes. Otherwise there would be nothing to show that the
  // row of products was filled anew, rather than left standing under another tab.
  const below = await nameOf(productsOfLevel(page).first())
  // The loop ends on lvl-2-Tab, so the Bedroom and the changed product expected after it belong to
  // that level.
  for (const level of ['lvl-0-Tab', 'lvl-2-Tab']) {
    await press(page.getByTestId(level))
    await expect(page.getByTestId(level)).toHaveAttribute('aria-selected', 'true')
  }
  await expect(rooms(page).first()).toContainText('Bedroom')
  await expect(productsOfLevel(page).first()).not.toHaveAttribute('aria-label', below)

  await press(page.getByTestId('projectRoomsCarousselshowAllBT'))
  const allRooms = page.getByTestId('roomsListScreen')
  await expect(allRooms.getByRole('heading')).toHaveText(['All rooms', 'Basement 1', 'Ground floor', '1st floor'])
  await press(allRooms.getByRole('button', { name: 'Kitchen' }))
  // The lookahead refuses a wall area that merely repeats the floor area: "Wall area28 m²" fails,
  // while "Wall area64 m²" passes.
  await expect(page.getByTestId('roomDetailsScreen')).toContainText(/Floor area28 m²Wall area(?!28 )\d+ m²/)
  await press(page.getByTestId('projectRoomMaterialsCarousselshowAllBT'))
  // Lists of a room open with the same test id as the room's page and lie over it, so last() picks
  // the one on top. The back buttons are picked in the same way.
  await expect(page.getByTestId('roomDetailsScreen').last().getByRole('heading')).toHaveText('Materials')
  await expect(products(page.getByTestId('roomDetailsScreen').last()), 'all materials of the room').not.toHaveCount(0)
  await press(page.getByTestId('backBT').last())
  await press(page.getByTestId('openRoomBT'))
  await loaded(page)
  // The array has one element, so this also demands that the planner was told to start just once.
  expect(await said(page, '1')).toEqual([expect.objectContaining({ projectID: HOUSE, roomName: 'Kitchen' })])
  // Its things don't leave it: in the next room nobody could take them again.
  const isStool = ({ name }: { name: string }) => name.endsWith(' stool')
  const stool = await find(page, isStool)
  await tap(page, stool)
  // Pulls the stool 350 pixels down the screen, farther than the room should let it go; the
  // enabled save button shows that it did move.
  await drag(page, mouseOf(page), stool, { y: 350 })
  await expect(page.getByTestId('saveBT')).toBeEnabled()
  // Screen y grows downwards, so sorting from large to small puts the lowest stool first: 300, 540
  // and 410 give 540. If no stool is in sight, lowest is undefined and the next line throws.
  const [lowest] = (await thingsInSight(page)).filter(isStool).sort((a, b) => b.y - a.y)
  expect(lowest.y).toBeLessThan(620)
  // The other rooms come into sight, and what was done in this one is kept.
  await press(page.getByTestId('levelBT'))
  await choose(page, 'Switch to level')
  await expect(page.getByText('GF', { exact: true })).toBeVisible()
  await find(page, ({ name }) => name === 'Hallway')
  // A disabled save button means that nothing is waiting to be saved, so the moved stool was
  // stored when the level was opened.
  await expect(page.getByTestId('saveBT')).toBeDisabled()
  // What is taken away there is gone from the room's page.
  const refrigerator = products(page.getByTestId('roomDetailsScreen')).and(page.getByLabel(/ refrigerator$/))
  // Attached is enough, since the planner is still open over the page. The locator is looked up
  // again at each use, so the same one can show later that the card has gone.
  await expect(refrigerator).toBeAttached()
  await touch(page, 'refrigerator')
  await press(page.getByTestId('deleteBT'))
  // A new basement moves all levels up by one, and the page still finds its room.
  await press(page.getByTestId('levelBT'))
  await press(page.getByTestId('addBasementBT'))
  // Waiting for the button to disappear makes sure that the basement has been added before the
  // plan is saved.
  await expect(page.getByTestId('addBasementBT')).toHaveCount(0)
  await save(page)
  await press(page.getByTestId('closeBT'))
  await expect(refrigerator).toHaveCount(0)

  // The planner is opened over the list of its things, and there the whole room goes: its page closes.
  await press(page.getByTestId('projectRoomFurnituresCarousselshowAllBT'))
  // This too is looked up again at each use. After the planner closes, last() means whichever room
  // screen is on top by then.
  const inRoom = products(page.getByTestId('roomDetailsScreen').last())
  await press(inRoom.first())
  await press(page.getByTestId('addItemBT'))
  await press(page.getByRole('button', { name: 'House on the hill' }))
  // The list of all rooms opened earlier is still underneath, so its id matches twice here and
  // last() takes the list that asks where the product should go.
  await press(page.getByTestId('roomsListScreen').last().getByRole('button', { name: 'Hallway' }))
  await save(page)
  await press(page.getByTestId('levelBT'))
  await choose(page, 'Switch to level')
  await expect(page.getByText('GF', { exact: true })).toBeVisible()
  const { x, y } = await find(page, ({ name }) => name === 'Kitchen')
  // Beside its stools.
  await tap(page, { x: x - 25, y })
  await press(page.getByTestId('moveFloorBT'))
  await press(page.getByTestId('removeRoomBT'))
  await save(page)
  await press(page.getByTestId('closeBT'))
  await press(page.getByRole('dialog').getByTestId('backBT'))
  await expect(inRoom).toHaveCount(0)
  await press(page.getByTestId('roomDetailsScreen').last().getByTestId('backBT'))
  await expect(page.getByTestId('roomDetailsScreen')).toHaveCount(0)
  await expect(allRooms.getByRole('button', { name: 'Kitchen' })).toHaveCount(0)

  // The plan may have changed in the planner, so the page asks for the project again.
  const answers = async () => (await services.requests(`/service/project/${HOUSE}`)).length
  // The number has to be read before going back. Any further request makes the poll pass, so the
  // test doesn't depend on how many the page sends.
  const before = await answers()
  await press(allRooms.getByTestId('backBT'))
  await expect(page.getByTestId('projectOpenBT')).toBeVisible()
  await expect.poll(answers).toBeGreaterThan(before)
})

test('a project shows all its contents, some rows at a time, and says what failed to load', async ({
  page,
  services,
}) => {
  // With times set to 1, the first request for media fails and later ones are answered normally.
  // The end of this test needs that, as it expects the media to be there after all.
  await services.fault({ service: 'platform', path: `/api/3/projects/${FLAT}/media`, status: 500, times: 1 })
  await openCard(page, 0)
  await expect(page.getByRole('alertdialog')).toContainText('Sorry')
  await press(page.getByRole('button', { name: 'Ok', exact: true }))
  await expect(rooms(page)).toHaveCount(8)
  await expect(page.getByText('Photos & Videos')).toHaveCount(0)

  // A room that was drawn apart from the plan has a page like the others.
  await press(page.getByTestId('roomIntent0BT'))
  await press(page.getByTestId('projectRoomFurnituresCarousselshowAllBT'))
  const inRoom = page.getByTestId('roomDetailsScreen').last()
  await expect(inRoom.getByRole('heading')).toHaveText('Products')
  await expect(products(inRoom), 'all products of the room').not.toHaveCount(0)
  // Two steps back, first from the list of products and then from the room's page. The words
  // merely name the steps.
  for (const _ of ['products', 'room']) await press(page.getByTestId('backBT').last())

  await press(page.getByTestId('projectFurnituresCarousselshowAllBT').first())
  const list = page.getByTestId('roomDetailsScreen')
  await expect(products(list)).toHaveCount(12)
  // The progress bar stands for rows still to come. Once the last product is attached it has to be
  // gone, which is checked after the scrolling.
  await expect(list.getByRole('progressbar')).toBeAttached()
  // The wheel acts on whatever lies under the pointer, so the pointer must be over the list before
  // it turns.
  await page.mouse.move(195, 500)
  // One turn of the wheel may not reach the end, because more rows load on the way. The block is
  // repeated until product 42 is there, and the short timeout keeps one round from using up all
  // the time.
  await expect(async () => {
    await page.mouse.wheel(0, 1500)
    await expect(page.getByTestId('product42ItemPicker')).toBeAttached({ timeout: 500 })
  }).toPass()
  await expect(list.getByRole('progressbar')).toHaveCount(0)
  await press(page.getByTestId('backBT'))
  // The rows of products and of materials share this test id: first() led to the products, last()
  // leads to the materials.
  await press(page.getByTestId('projectFurnituresCarousselshowAllBT').last())
  await expect(list.getByRole('heading')).toHaveText('Materials')
  await expect(list.getByRole('button', { name: 'Oak boards' })).toBeVisible()
  await press(page.getByTestId('backBT'))

  // Media that failed to load come when the user returns to the page.
  await press(page.getByTestId('projectMediasCarousselshowAllBT'))
  await expect(page.getByRole('tab')).toHaveText(['All', '360° images', 'Realistic images', 'Topview'])
})

test('a room that was drawn apart from the plan is among the others once it has its place there', async ({ page }) => {
  await page.goto(`/en/project/${FLAT}`)
  await press(page.getByTestId('roomIntent0BT'))
  await press(page.getByTestId('mergeRoomIntentBT'))
  await loaded(page)
  await press(page.getByTestId('validateMergeBT'))
  await save(page)
  await press(page.getByTestId('closeBT'))
  // The page of the room as it was drawn apart closes, too.
  await expect(page.getByTestId('roomDetailsScreen')).toHaveCount(0)
  // The same project shows eight rooms in the test above; the one that was given its place makes
  // nine.
  await expect(rooms(page)).toHaveCount(9)
  await expect(page.getByText('Intents', { exact: true })).toHaveCount(0)
})

test('a plan stays open though the products of its page never arrive, and they are asked for again afterwards', async ({
  page,
}) => {
  const held: Route[] = []
  let isSlow = true
  // Requests of the main frame are kept without an answer, so they hang instead of failing. Those
  // of other frames go through, which lets the planner load its own products. The handler reads
  // isSlow at each request, so changing the variable is enough to let later ones pass.
  await page.route('**/3/products/**', route =>
    isSlow && route.request().frame() === page.mainFrame() ? void held.push(route) : route.continue(),
  )
  await openCard(page, 0)
  await expect.poll(() => held.length).toBeGreaterThan(0)
  await press(page.getByTestId('projectOpenBT'))
  await loaded(page)
  // This must come before the abort. A request repeated right after its failure would otherwise be
  // held as well, and nothing would release it.
  isSlow = false
  await Promise.all(held.map(route => route.abort()))
  // An alert would lie over it.
  await press(page.getByTestId('closeBT'))
  await expect(productsOfLevel(page).first()).toBeVisible()
})

/**
 * The other rows of media are made from this one by spreading it and replacing fields, so its id 1
 * is the one to follow through the tests below.
 */
const ordered = { id: 1, typeMediaID: 2, status: 'processing', url: '', creationDate: '2026-01-01T10:00:00.000Z' }
const path = `/api/3/projects/${HOUSE}/media`

test('a finished picture shows in the gallery, the list below it and on the page, though nobody wants messages', async ({
  page,
  services,
}) => {
  const done = { ...ordered, status: 'success' }
  // Gives the ids 2, 20, 3, 30, 4 and 40. Those with typeMediaID 4 are the three drawings counted
  // at the end; the other three, with 5 and 1, make the five pictures of the gallery.
  const others = [2, 3, 4].flatMap(id => [
    { ...done, id, typeMediaID: 4 },
    { ...done, id: 10 * id },
  ])
  const media = (rows: object[]) => services.fault({ service: 'platform', path, body: { rows } })
  const before = await media([{ ...done, id: 5 }, ordered, ...others])
  // Installed before the page loads, so that the page's timers belong to the clock that runFor
  // moves on.
  await page.clock.install()
  await openCard(page, 1)
  const isComing = page.getByText('Generation in progress...')
  await expect(isComing).toBeAttached()
  const cards = page.getByTestId(/^projectMedia\d+BT$/)
  const back = () => press(page.getByTestId('projectMediasSortedScreen').getByTestId('backBT'))
  await press(page.getByTestId('projectMediasCarousselshowAllBT'))
  // The unfinished picture comes second in the answer, after id 5, and can't be opened from the
  // list.
  await expect(cards.nth(1)).toBeDisabled()
  await press(cards.first())
  await expect(page.getByText('1/5')).toBeVisible()
  // The gallery has to come to rest first, or the drag could begin while it is still moving.
  await settled(page)
  await drag(page, mouseOf(page), { x: 325, y: 420 }, { x: -260 })
  await expect(page.getByText('2/5')).toBeVisible()
  // The card exists in the list and again in the gallery above it; last() takes the one in the
  // gallery.
  const awaited = page.getByTestId('projectMedia1BT').last()
  await expect(awaited).toContainText('Generation in progress...')

  // The new answer is in place before the old one is lifted, so no request in between can get the
  // real one.
  await media([{ ...done, id: 6, creationDate: '2026-02-01T10:00:00.000Z' }, { ...done, id: 5 }, done, ...others])
  await services.heal(before)
  await page.clock.runFor(5000)
  await expect(awaited).not.toContainText('Generation in progress...')
  const asked = async () => (await services.requests(path)).length
  // Counted once the picture has arrived. Twenty more seconds of page time must add no request,
  // which shows that the asking has stopped.
  const untilReady = await asked()
  await page.clock.runFor(20_000)
  expect(await asked(), 'how often the server was asked').toBe(untilReady)
  await press(page.getByTestId('backBT').last())
  await expect(cards.nth(1), 'the picture that was awaited').toBeEnabled()
  // The answer now holds six pictures, as id 6 is new, but the open list keeps its five in their
  // places.
  await expect(cards, 'a newer one, which would push the others about').toHaveCount(5)
  await back()
  await expect(isComing).toHaveCount(0)

  // Waits until the list has closed, so that the three cards counted next can't be left over from
  // it.
  await expect(cards).toHaveCount(0)
  await press(page.getByTestId('projectfloorplansCarousselshowAllBT'))
  await expect(cards, 'all drawings, and nothing else').toHaveCount(3)
})

test.describe('an ordered picture', () => {
  test.use({ permissions: ['notifications'] })
  test('a finished picture shows on the open page when its message arrives or the user returns to the app', async ({
    page,
    services,
    shift,
  }) => {
    await services.fault({ service: 'platform', path, body: { rows: [ordered] } })
    await openCard(page, 1)
    const isComing = page.getByText('Generation in progress...')
    await expect(isComing).toBeAttached()
    await services.heal()
    await returnToApp(page)
    await expect(isComing).toHaveCount(0)

    await services.fault({ service: 'platform', path, body: { rows: [ordered] } })
    await openCard(page, 1)
    await expect(isComing).toBeAttached()
    await services.heal()
    const data = { type: 'renderReadyNotification', projectId: String(HOUSE), mediaId: '1' }
    // A message that reaches nobody is sent again until one receiver is counted.
    await expect
      .poll(() => sendTo(shift, { user: 'emma@rovelle.test' }, 'Your image is ready', data))
      .toMatchObject({ sent: 1 })
    await expect(isComing).toHaveCount(0)

    // Projects don't list what has failed.
    await services.fault({ service: 'platform', path, body: { rows: [ordered] } })
    await page.goto(`/en/project-notifs/${HOUSE}/media/${ordered.id}`)
    await expect(isComing).toBeVisible()
    await services.heal()
    await returnToApp(page)
    await expect(page.getByText('An error occurred.'), 'in place of a picture that failed').toBeVisible()
  })
})

test.describe('on a tablet, somebody else’s project', () => {
  test.use({ person: 'Noah Whitfield', viewport: { width: 1024, height: 768 } })
  test('is looked at, turned and walked through, and stays as it is', async ({ page }) => {
    await page.goto(`/en/project/${HOUSE}`)
    await expect(page.getByText('Emma Hartley').last()).toBeVisible()
    await expect(page.getByTestId('projectSettingsBT')).toHaveCount(0)

    await press(page.getByTestId('projectFurnituresCarousselshowAllBT').first())
    const cards = products(page.getByTestId('roomDetailsScreen'))
    const inFirstRow = () =>
      cards.evaluateAll(all => {
        // Cards of one row share their top edge, and rounding removes fractions of a pixel. Tops
        // of 120, 120, 120 and 340 give 3; without cards the result is 0, so the poll goes on.
        const tops = all.map(card => Math.round(card.getBoundingClientRect().top))
        return tops.filter(top => top === tops[0]).length
      })
    await expect.poll(inFirstRow).toBe(5)
    await page.setViewportSize({ width: 768, height: 1024 })
    await expect.poll(inFirstRow).toBe(4)
    await expect(cards).toHaveCount(24)
    await press(page.getByTestId('backBT'))
    await press(page.getByTestId('projectDuplicateBT'))
    await press(page.getByTestId('validateDuplicateBT'))
    await expect(page.getByRole('heading', { name: 'Copy of House on the hill' })).toBeVisible()
    // The copy belongs to the person looking, so the settings button that the original lacked is
    // there now.
    await expect(page.getByTestId('projectSettingsBT')).toBeVisible()

    // If a level has only one room, the whole level opens.
    await page.goto(`/en/project/${ONE_ROOM}`)
    await press(page.getByTestId('room0BT'))
    await expect(page.getByTestId('openProposalBT')).toHaveCount(0)
    await press(page.getByTestId('openRoomBT'))
    await loaded(page)
    const [start] = await said(page, '1')
    expect(start).toMatchObject({ projectID: ONE_ROOM, readonly: true })
    // Without a room name, the planner was asked for the level and not for a single room.
    expect(start).not.toHaveProperty('roomName')
  })
})
