/*
 * Furnishes rooms after pictures and follows each proposal until it is taken or turned away. The
 * first test works on a room of an existing plan: it searches pictures, meets failures of the
 * search, of a picture, of the plan and of the connection, and adjusts a proposal. The second
 * starts from a new home that hasn't been saved, then holds back a request to see the button wait.
 * What counts in the end is the furniture in the plan, whether there is something to save, and the
 * calls that the plan received.
 */
import type { Page } from '@playwright/test'

import { boxOf, press, write } from '../hand'
import { expect, test } from '../signedIn'
import {
  choose,
  findConnection,
  loaded,
  loseConnection,
  openPlan,
  refuse,
  said,
  save,
  saved,
  takeSuggestedRoom,
  thingsInSight,
  touch,
} from './plan'

const selector = (page: Page) => page.getByTestId('mediasSelector')
/**
 * Places begin with 0. The search stays inside the selector, so that a picture elsewhere on the
 * page isn't taken.
 */
const picture = (page: Page, place: number) => selector(page).getByTestId(`discoverItem${place}BT`)
/**
 * Leaves out whatever isn't an item, such as a room, so that lists taken before and after can be
 * compared.
 */
const furniture = async (page: Page) =>
  (await thingsInSight(page)).filter(({ type }) => type === 'item').map(({ name }) => name)

/** Chooses this many pictures, beginning with the first, and waits for the first proposal. */
async function furnishLike(page: Page, pictures: number) {
  for (let place = 0; place < pictures; place++) await press(picture(page, place))
  // The number on the button also proves that each press has chosen a picture. One chosen before
  // would be turned off by its press and make the number wrong, so callers start without a choice.
  await press(page.getByText(`See proposals (${pictures})`))
  await expect(page.getByTestId('adjustProposalBT')).toBeVisible()
  await expect(selector(page)).toHaveCount(0)
}

test('pictures furnish a room: a proposal is adjusted and stays, another one is turned away', async ({
  page,
  services,
}) => {
  await openPlan(page)
  await press(page.getByTestId('switch2DBT'))
  // A sofa that the room has from the start. It is missing once a proposal is taken, and undo must
  // bring it back.
  const own = (await furniture(page)).find(name => /^\w+ sofa$/.test(name))
  await touch(page, 'Living room')
  await press(page.getByTestId('autofurnishBT'))
  await press(page.getByTestId('discoverBT'))

  const field = page.getByTestId('semanticSearchInput')
  const ask = async (text: string) => {
    await write(field, text)
    await field.press('Enter')
  }
  await ask('Bathroom')
  // The room is a living room, so a search for bathrooms finds nothing until the filter for the
  // room type is taken off.
  await expect(page.getByText('No images found according to your room')).toBeVisible()
  await press(page.getByTestId('filterChipRoomType'))
  await expect(picture(page, 0), 'pictures once they may show any room').toBeVisible()
  await press(picture(page, 0))
  // Fails a single request, so that the retry gets through.
  await services.fault({ service: 'ai', path: '/semanticsearch', status: 500, times: 1 })
  await ask('living room')
  await expect(page.getByText('Something went wrong')).toBeVisible()
  await press(page.getByTestId('retrySearchBT'))
  await expect(picture(page, 0)).toBeVisible()
  await expect(page.getByTestId('addBT'), 'a choice that is left from the search before').toBeDisabled()

  // If a picture gives no proposals, Back leads to the pictures, where the choice is as it was.
  const rooms = await services.fault({ service: 'platform', path: '/api/3/media/', status: 403 })
  await press(picture(page, 0))
  await press(page.getByText('See proposals (1)'))
  await expect(page.getByTestId('autofurnishNoResultScreen')).toContainText('This project is protected from copy')
  await page.goBack()
  await expect(page.getByTestId('autofurnishNoResultScreen')).toHaveCount(0)
  await expect(page.getByText('See proposals (1)')).toBeVisible()
  // Takes the choice back, as `furnishLike` counts from none.
  await press(picture(page, 0))
  await services.heal(rooms)

  // The room of the second picture is held back until the page has shown that it waits for it.
  let send = () => {}
  // Hands the resolver out, so that the test decides when the held requests go on.
  const mayCome = new Promise<void>(resolve => (send = resolve))
  let asked = 0
  await page.route('**/api/3/media/*/room', async route => {
    // The counter is 0 for the first request, which passes at once. Later ones wait for `send`, so
    // of three pictures two are still computing.
    if (asked++) await mayCome
    await route.continue()
  })
  await furnishLike(page, 3)
  await expect(page.getByRole('button', { name: 'Computing...' })).toHaveCount(2)
  send()
  await press(page.getByTestId('proposal1BT'))
  await expect(page.getByTestId('proposal1BT')).toHaveAttribute('aria-pressed', 'true')
  await press(page.getByTestId('adjustProposalBT'))
  const [first, floor] = [page.getByTestId('adjust_0BT'), page.getByTestId('adjust_floorBT')]
  // Taken before any part is removed, as the measure for the shorter list below.
  const whole = await furniture(page)
  await refuse(page, { adjustZoneForSolution: 'busy' })
  await press(first)
  // The refusal must have been met before it is lifted, or the first press might still succeed and
  // the second would undo it.
  await expect.poll(() => said(page, 'adjustZoneForSolution')).toContain('busy')
  await refuse(page, {})
  // Had the refused press changed the button all the same, this one would switch the part on again
  // instead of off.
  await press(first)
  await expect(first, 'a part that is taken out once the page no longer refuses it').toHaveAttribute(
    'aria-pressed',
    'false',
  )
  // Two quick presses take the floor out and put it back, so the button ends pressed. The first
  // call still shows the state in between: proposal 1 with its walls and without its floor.
  await floor.dblclick()
  await expect(floor).toHaveAttribute('aria-pressed', 'true')
  expect((await said(page, 'adjustMaterialForSolution'))[0], 'without the floor').toEqual([1, true, false])
  await press(page.getByTestId('adjust_wallBT'))
  const coverings = () => said(page, 'adjustMaterialForSolution')
  // The last two values are the walls and the floor, so this is the reverse of the call before.
  await expect.poll(coverings, 'without the walls').toContainEqual([1, false, true])
  await expect.poll(async () => (await furniture(page)).length).toBeLessThan(whole.length)
  await press(page.getByTestId('validateBT'))
  await choose(page, 'Yes')
  await expect(page.getByTestId('saveBT')).toBeEnabled()
  await expect.poll(() => furniture(page)).not.toContain(own)
  // Undo brings the old sofa back, and redo takes the proposal again, so that the save below keeps
  // the new furniture.
  await press(page.getByTestId('undoBT'))
  await expect.poll(() => furniture(page)).toContain(own)
  await press(page.getByTestId('redoBT'))
  expect((await said(page, 'changeAppSettings')).at(-1), 'whether the plan can be edited').toEqual([
    { editionMode: true },
  ])
  await save(page)

  // The explanation comes only the first time. Without a connection no proposal can be taken, and the room keeps its
  // furniture.
  const kept = await furniture(page)
  await touch(page, 'Living room')
  await press(page.getByTestId('autofurnishBT'))
  await furnishLike(page, 1)
  await press(page.getByTestId('adjustProposalBT'))
  await expect(first).toBeVisible()
  // Back from adjusting leads to the proposals, not out of them.
  await page.goBack()
  await expect(page.getByTestId('adjustProposalBT')).toBeVisible()
  await loseConnection(page)
  await findConnection(page)
  // Nothing to save and the same furniture as before: the proposal on show has left no trace in
  // the plan.
  await expect(page.getByTestId('saveBT')).toBeDisabled()
  await expect.poll(() => furniture(page)).toEqual(kept)

  await touch(page, 'Living room')
  await press(page.getByTestId('autofurnishBT'))
  await furnishLike(page, 1)
  // The plan's frame is moved up while proposals are shown, so its upper edge lies above the
  // window. It must return to 0 once they are cancelled.
  const top = async () => Math.round((await boxOf(page.locator('iframe'))).y)
  expect(await top(), 'the plan over the proposals').toBeLessThan(0)
  await press(page.getByTestId('cancelBT'))
  await expect.poll(top, 'the plan after them').toBe(0)
  // Turning the proposals away asks for a rating, and after it the plan must still have nothing to
  // save.
  await press(page.getByTestId('rate2BT'))
  await press(page.getByRole('checkbox', { name: 'Images variety' }))
  await press(page.getByTestId('validateRateBT'))
  await expect(page.getByTestId('ratingScreen')).toHaveCount(0)
  await expect(page.getByTestId('saveBT')).toBeDisabled()
})

test('a picture furnishes a new home before it is saved, and on a slow line shows that it has been asked to', async ({
  page,
}) => {
  const start = page.getByTestId('startFromBT')
  const proposed = () => expect(page.getByTestId('adjustProposalBT')).toBeVisible()
  await page.goto('/')
  for (const id of ['tabProject', 'createProjectBT', 'createFromShape', 'livingroom']) await press(page.getByTestId(id))
  await takeSuggestedRoom(page)
  await loaded(page)
  // Each step has to be on show before it is finished, or a second press could fall on the step
  // before.
  for (const step of ['Add doors', 'Add windows']) {
    await expect(page.getByText(step)).toBeVisible()
    await press(page.getByTestId('finishBT'))
  }
  for (const id of ['addFromCatalogBT', 'collectionsTab', 'Living room ideas-collectionItem', 'imagesTab'])
    await press(page.getByTestId(id))
  await press(page.getByTestId('image1ItemPicker'))
  await press(start)
  // The home has no saved project yet, and the proposal must come all the same. It is saved only
  // after the proposal has been taken.
  await proposed()
  await press(page.getByTestId('adjustProposalBT'))
  await press(page.getByTestId('validateBT'))
  await press(page.getByTestId('saveBT'))
  await write(page.getByTestId('projectNameInput'), 'Reading room')
  await press(page.getByTestId('saveProjectBT'))
  await saved(page)

  let send = () => {}
  const mayCome = new Promise<void>(resolve => (send = resolve))
  // Set up after the save is through, so that only later requests for the project are held back.
  await page.route('**/service/project/*', async route => {
    await mayCome
    await route.continue()
  })
  // The catalog opens where it was left.
  await press(page.getByTestId('addFromCatalogBT'))
  await press(start)
  // While the request is held the button must be both disabled and marked as busy. Only then is
  // the request let go, and the proposals follow.
  await expect(start).toBeDisabled()
  await expect(start).toHaveAttribute('aria-busy', 'true')
  send()
  await proposed()
})
