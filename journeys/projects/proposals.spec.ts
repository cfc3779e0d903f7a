import type { Page } from '@playwright/test'

import { write } from '../hand'
import {
  addFloor,
  alert,
  choose,
  levels,
  loaded,
  refuse,
  save,
  takeSuggestedRoom,
  thingsInSight,
  touch,
} from '../planner/plan'
import { expect, test } from '../signedIn'

const proposal = (page: Page) => page.getByTestId('proposalScreen')
const shows = (page: Page, thing: string) =>
  expect.poll(async () => (await thingsInSight(page)).some(({ name }) => name.endsWith(thing)))

async function openFlat(page: Page, list: 'userProjectsListTab' | 'userSharedProjectsTab') {
  await page.goto('/')
  await page.getByTestId('tabProject').click()
  await page.getByTestId(list).click()
  await page
    .getByTestId(/^project\d+BT$/)
    .and(page.getByLabel('Riverside flat', { exact: true }))
    .click()
}

async function remove(page: Page, thing: string) {
  await touch(page, thing)
  await page.getByRole('button', { name: 'Delete', exact: true }).click()
  await expect(page.getByTestId('saveBT')).toBeEnabled()
}

async function send(page: Page, description: string) {
  await page.getByTestId('saveBT').click()
  await page.getByTestId('takePictureBT').click()
  await write(page.getByLabel('Add more details'), description)
  await page.getByRole('button', { name: 'Send modifications' }).click()
}

async function openWholePlan(owner: Page) {
  await openFlat(owner, 'userProjectsListTab')
  await owner.getByTestId('projectOpenBT').click()
  await loaded(owner)
}

/** Changes the plan in another window of the owner while a proposal is open. */
async function goOnWorking(owner: Page) {
  const other = await owner.context().newPage()
  await openWholePlan(other)
  await remove(other, 'armchair')
  await addFloor(other)
  await save(other)
  await other.close()
}

test('a collaborator looks at a room, goes on to its level and talks about it without leaving the plan', async ({
  browserOf,
}) => {
  test.slow()
  const [lucas] = (await browserOf('Lucas Moreau')).pages()
  await openFlat(lucas, 'userSharedProjectsTab')
  await lucas.getByTestId('room0BT').click()
  await lucas.getByTestId('openRoomBT').click()
  await loaded(lucas)
  const inRoom = (await thingsInSight(lucas)).length
  await lucas.getByTestId('levelBT').click()
  await choose(lucas, 'Switch to level')
  await expect.poll(async () => (await thingsInSight(lucas)).length).toBeGreaterThan(inRoom)
  expect(await levels(lucas)).toEqual(['Ground floor'])

  await lucas.getByTestId('conversationBT').click()
  const conversation = lucas.frameLocator('iframe[src*="/dm/"]')
  await expect(conversation.getByText('Shall we keep the green armchair?')).toBeVisible()
  await conversation.getByRole('button', { name: 'Close' }).click()
  await expect(lucas.getByTestId('conversationBT')).toBeVisible()
})

test('a room is proposed, refused with a reason, reworked and accepted; the plan holds it once, as it was shown', async ({
  browserOf,
}) => {
  // The planner starts six times.
  test.setTimeout(600_000)
  const [lucas] = (await browserOf('Lucas Moreau')).pages()
  const [emma] = (await browserOf('Emma Hartley')).pages()
  await emma.setViewportSize({ width: 1024, height: 768 })

  await openFlat(lucas, 'userSharedProjectsTab')
  await lucas.getByTestId('room0BT').click()
  await lucas.getByTestId('openProposalBT').click()
  await loaded(lucas)
  await remove(lucas, 'sofa')
  await send(lucas, 'More space')
  await expect(lucas.getByTestId('openProposalBT')).toBeVisible()

  await openFlat(emma, 'userProjectsListTab')
  await emma.getByTestId('collaborateBT').first().click()
  await emma.getByTestId('colabCard-1').click()
  await expect(proposal(emma)).toContainText('More space')
  await emma.getByTestId('reviewBT').click()
  await loaded(emma)
  await shows(emma, 'sofa').toBe(false)
  await emma.getByRole('button', { name: 'Original' }).click()
  await shows(emma, 'sofa').toBe(true)
  // The planner's buttons work while a proposal is being compared.
  await emma.getByTestId('switch2DBT').click()
  await emma.getByRole('button', { name: 'Modified' }).click()
  await shows(emma, 'sofa').toBe(false)
  await emma.getByRole('button', { name: 'Reject' }).click()
  await write(emma.getByLabel('Explain why'), 'Where do we sit?')
  await refuse(emma, { refuseRoomIntent: 'out of order' })
  await emma.getByRole('button', { name: 'Send', exact: true }).click()
  await choose(emma, 'Ok')
  await refuse(emma, {})
  await emma.getByRole('button', { name: 'Send', exact: true }).click()
  await expect(proposal(emma)).toContainText('Where do we sit?')
  await expect(proposal(emma).getByText('Me', { exact: true })).toBeVisible()

  await openFlat(lucas, 'userSharedProjectsTab')
  await lucas.getByTestId('collaborateBT').first().click()
  await lucas.getByTestId('refusedTab').click()
  await lucas.getByTestId('colabCard-1').click()
  await expect(proposal(lucas)).toContainText('Where do we sit?')
  await lucas.getByTestId('updateBT').click()
  await loaded(lucas)
  await remove(lucas, 'floor lamp')
  await send(lucas, 'On the floor')
  // The history also has an earlier 'Pending', so this waits for the proposal's own text.
  await expect(proposal(lucas)).toContainText('On the floor')

  await emma.getByTestId('backBT').last().click()
  await emma.getByTestId('colabCard-1').click()
  await emma.getByTestId('reviewBT').click()
  await loaded(emma)
  await goOnWorking(emma)
  const accept = emma.getByRole('button', { name: 'Accept' })
  await accept.click()
  await expect(alert(emma)).toContainText('changed')
  await choose(emma, 'Ok')
  await emma.getByRole('button', { name: 'Original' }).click()
  await shows(emma, 'armchair').toBe(false)
  await emma.getByRole('button', { name: 'Modified' }).click()
  await shows(emma, 'armchair').toBe(true)
  await accept.click()
  await expect(accept).toHaveCount(0)
  await emma.getByTestId('closeBT').click()
  await expect(proposal(emma)).toContainText('Approved')

  await openWholePlan(emma)
  const counts = async () => {
    const names = (await thingsInSight(emma)).map(({ name }) => name)
    return ['Living room', 'armchair', 'sofa', 'floor lamp'].map(
      thing => names.filter(name => name.endsWith(thing)).length,
    )
  }
  await expect.poll(counts).toEqual([1, 1, 0, 0])
  expect(await levels(emma)).toHaveLength(2)
})

test('a proposal that is open in two windows is neither overwritten nor lost without a question', async ({
  browserOf,
}) => {
  // The planner starts three times.
  test.slow()
  const context = await browserOf('Lucas Moreau')
  const [first] = context.pages()
  const second = await context.newPage()
  const open = async (page: Page) => {
    await openFlat(page, 'userSharedProjectsTab')
    await page.getByTestId('collaborateBT').first().click()
    await page.getByTestId('colabCard-0').click()
    await page.getByTestId('updateBT').click()
    await loaded(page)
  }
  await open(first)
  await open(second)
  await remove(first, 'floor lamp')
  await send(first, 'Darker')
  await expect(proposal(first)).toContainText('Darker')

  await remove(second, 'armchair')
  await send(second, 'Emptier')
  await expect(alert(second)).toContainText('Changed elsewhere')
  await choose(second, 'Open the other version')
  await shows(second, 'armchair').toBe(true)
  await shows(second, 'floor lamp').toBe(false)
  // Undoing the step restores the work of this window.
  await second.getByTestId('undoBT').click()
  await shows(second, 'armchair').toBe(false)
  await shows(second, 'floor lamp').toBe(true)
  await send(second, 'Emptier')
  await expect(proposal(second)).toContainText('Emptier')
})

test('what the owner changed while a proposal was drawn is asked about, told to them, and comes back by undoing', async ({
  browserOf,
}) => {
  // The planner starts four times.
  test.slow()
  const [lucas] = (await browserOf('Lucas Moreau')).pages()
  const [emma] = (await browserOf('Emma Hartley')).pages()
  const open = async () => {
    await openFlat(lucas, 'userSharedProjectsTab')
    await lucas.getByTestId('room0BT').click()
    await lucas.getByTestId('openProposalBT').click()
  }
  await open()
  await loaded(lucas)
  await remove(lucas, 'floor lamp')
  // The copy of the work is kept while the app is in the background.
  await lucas.reload()
  await openWholePlan(emma)
  await remove(emma, 'armchair')
  await save(emma)

  await open()
  await choose(lucas, 'Yes')
  await loaded(lucas)
  await send(lucas, 'Without the lamp')
  await expect(alert(lucas)).toContainText('Changed elsewhere')
  await choose(lucas, 'Keep my version')
  await expect(lucas.getByTestId('openProposalBT')).toBeVisible()

  await openFlat(emma, 'userProjectsListTab')
  await emma.getByTestId('collaborateBT').first().click()
  await emma.getByTestId('colabCard-1').click()
  await expect(proposal(emma)).toContainText('Without the lamp')
  await expect(proposal(emma)).toContainText('Content has been updated by the project owner')
  await emma.getByTestId('reviewBT').click()
  await loaded(emma)
  await emma.getByRole('button', { name: 'Accept' }).click()
  await shows(emma, 'armchair').toBe(true)
  await emma.getByTestId('undoBT').click()
  await shows(emma, 'armchair').toBe(false)
  await shows(emma, 'floor lamp').toBe(true)
  await save(emma)
})

test('a new room is proposed, and the owner gives it its place', async ({ browserOf }) => {
  // The planner starts three times.
  test.slow()
  const [lucas] = (await browserOf('Lucas Moreau')).pages()
  const [emma] = (await browserOf('Emma Hartley')).pages()
  await openFlat(lucas, 'userSharedProjectsTab')
  for (const step of ['createRoomBT', 'garage']) await lucas.getByTestId(step).last().click()
  await takeSuggestedRoom(lucas)
  await loaded(lucas)
  for (const opening of ['doors', 'windows']) {
    await expect(lucas.getByText(`Add ${opening}`)).toBeVisible()
    await lucas.getByTestId('finishBT').click()
  }
  await send(lucas, 'For the bicycles')
  await expect(lucas.getByText('Your modifications have been sent to the owner of the project')).toBeVisible()
  await expect(lucas.getByTestId('createRoomBT')).toBeVisible()

  await openFlat(emma, 'userProjectsListTab')
  await emma.getByTestId('collaborateBT').first().click()
  await emma.getByRole('button', { name: /^Garage/ }).click()
  await expect(proposal(emma)).toContainText('Room created')
  await emma.getByTestId('reviewBT').click()
  await loaded(emma)
  await emma.getByRole('button', { name: 'Accept' }).click()
  await emma.getByTestId('validateMergeBT').click()
  await save(emma)
  await emma.getByTestId('closeBT').click()
  await expect(proposal(emma)).toContainText('Approved')

  await openWholePlan(emma)
  const garages = async () =>
    (await thingsInSight(emma)).filter(({ type, name }) => type === 'floor' && name === 'Garage')
  await expect.poll(garages).toHaveLength(1)
})
