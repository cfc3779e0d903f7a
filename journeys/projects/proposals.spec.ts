/*
 * Plays both sides of a proposal: a collaborator changes a room or draws a new one and sends it
 * with a description, and the owner compares, rejects, accepts or undoes it in the planner.
 * browserOf gives each person a browser context of their own, and one test steers both, so the
 * order of the awaits is the order in which the two act. The helpers build on one another:
 * openFlat reaches the project, remove makes a change that can be seen, and send takes the
 * picture, describes the change and sends it. The outcome is read from the things drawn in the
 * plan, by the endings of their names.
 */
import type { Page } from '@playwright/test'

import { press, write } from '../hand'
import {
  addFloor,
  alert,
  choose,
  findConnection,
  levels,
  loaded,
  loseConnection,
  refuse,
  said,
  save,
  takeSuggestedRoom,
  thingsInSight,
  touch,
} from '../planner/plan'
import { expect, test } from '../signedIn'

const proposal = (page: Page) => page.getByTestId('proposalScreen')
/**
 * Returns an expectation that is still open: the caller has to add toBe and await it, or nothing
 * is checked. Names are compared by their ending, so "sofa" also finds one with a colour in front
 * of it.
 */
const shows = (page: Page, thing: string) =>
  expect.poll(async () => (await thingsInSight(page)).some(({ name }) => name.endsWith(thing)))

async function openFlat(page: Page, list: 'userProjectsListTab' | 'userSharedProjectsTab') {
  await page.goto('/')
  await press(page.getByTestId('tabProject'))
  await press(page.getByTestId(list))
  // The card is found by its exact label and not by its place, which may differ between one's own
  // projects and the shared ones.
  await press(page.getByTestId(/^project\d+BT$/).and(page.getByLabel('Riverside flat', { exact: true })))
}

async function remove(page: Page, thing: string) {
  await touch(page, thing)
  await press(page.getByRole('button', { name: 'Delete', exact: true }))
  // Waits until the planner has taken the change in. Saving or sending straight after the click
  // could come too early.
  await expect(page.getByTestId('saveBT')).toBeEnabled()
}

/**
 * Stops before sending, so that a test can interrupt the connection while the description is
 * written but not sent.
 */
async function describe(page: Page, description: string) {
  await press(page.getByTestId('saveBT'))
  await press(page.getByTestId('takePictureBT'))
  await write(page.getByLabel('Add more details'), description)
}
const sendDescribed = (page: Page) => press(page.getByRole('button', { name: 'Send modifications' }))
async function send(page: Page, description: string) {
  await describe(page, description)
  await sendDescribed(page)
}

/** Closes what is open over the plan. What was written there must not be lost. */
async function interruptConnection(page: Page) {
  await loseConnection(page)
  await findConnection(page)
}

async function openWholePlan(owner: Page) {
  await openFlat(owner, 'userProjectsListTab')
  await press(owner.getByTestId('projectOpenBT'))
  await loaded(owner)
}

/** Changes the plan in another window of the owner while a proposal is open. */
async function goOnWorking(owner: Page) {
  // A page of the same context shares the sign-in, so the planner sees the same owner in a second
  // window.
  const other = await owner.context().newPage()
  await openWholePlan(other)
  // The missing armchair and the added floor are the owner's own marks on the plan. The test that
  // calls this looks for both after the proposal has been accepted.
  await remove(other, 'armchair')
  await addFloor(other)
  await save(other)
  await other.close()
}

test('a collaborator looks at a room, goes on to its level and talks about it without leaving the plan', async ({
  browserOf,
}) => {
  const [lucas] = (await browserOf('Lucas Moreau')).pages()
  await openFlat(lucas, 'userSharedProjectsTab')
  await press(lucas.getByTestId('room0BT'))
  await press(lucas.getByTestId('openRoomBT'))
  await loaded(lucas)
  // Counted while the planner shows the room alone; the level must then show more things than
  // this.
  const inRoom = (await thingsInSight(lucas)).length
  await press(lucas.getByTestId('levelBT'))
  await choose(lucas, 'Switch to level')
  await expect.poll(async () => (await thingsInSight(lucas)).length).toBeGreaterThan(inRoom)
  expect(await levels(lucas)).toEqual(['Ground floor'])

  await press(lucas.getByTestId('conversationBT'))
  // The conversation runs in a frame of its own. The locator finds it again after it was closed
  // and reopened, so the same message field serves before and after the interruption.
  const conversation = lucas.frameLocator('iframe[src*="/dm/"]')
  await expect(conversation.getByText('Shall we keep the green armchair?')).toBeVisible()
  const message = conversation.getByRole('textbox')
  await write(message, 'Rather a bench')
  await interruptConnection(lucas)
  await press(lucas.getByTestId('conversationBT'))
  await expect(message).toHaveValue('Rather a bench')
  await press(conversation.getByRole('button', { name: 'Close' }))
  await expect(lucas.getByTestId('conversationBT')).toBeVisible()
})

test('a room is proposed, refused with a reason, reworked and accepted; the plan holds it once, as it was shown', async ({
  browserOf,
}) => {
  const [lucas] = (await browserOf('Lucas Moreau')).pages()
  const [emma] = (await browserOf('Emma Hartley')).pages()
  await emma.setViewportSize({ width: 1024, height: 768 })

  await openFlat(lucas, 'userSharedProjectsTab')
  await press(lucas.getByTestId('room0BT'))
  await press(lucas.getByTestId('openProposalBT'))
  await loaded(lucas)
  await remove(lucas, 'sofa')
  // Back from the picture leads to the plan, which can still be changed.
  await press(lucas.getByTestId('saveBT'))
  // The search is limited to the save layer because other screens have a button with the same id.
  await press(lucas.getByTestId('SCsaveLayer').getByTestId('backBT'))
  await expect(lucas.getByTestId('saveBT'), 'the plan after Back').toBeVisible()
  await describe(lucas, 'More space')
  await interruptConnection(lucas)
  // The interruption closed the layer, so the picture is taken again, but nothing is written a
  // second time. That "More space" still reaches the owner shows that the text was kept.
  await press(lucas.getByTestId('takePictureBT'))
  await sendDescribed(lucas)
  await expect(lucas.getByTestId('openProposalBT')).toBeVisible()

  await openFlat(emma, 'userProjectsListTab')
  await press(emma.getByTestId('collaborateBT').first())
  // Cards are numbered from zero within the list shown. Another proposal already has place 0, so
  // the new one is at place 1.
  await press(emma.getByTestId('colabCard-1'))
  await expect(proposal(emma)).toContainText('More space')
  await press(emma.getByTestId('reviewBT'))
  await loaded(emma)
  // The review opens on the modified room, where the sofa is gone; Original must bring it back
  // into sight.
  await shows(emma, 'sofa').toBe(false)
  await press(emma.getByRole('button', { name: 'Original' }))
  await shows(emma, 'sofa').toBe(true)
  // The planner's buttons work while a proposal is being compared.
  await press(emma.getByTestId('switch2DBT'))
  await press(emma.getByRole('button', { name: 'Modified' }))
  await shows(emma, 'sofa').toBe(false)
  await press(emma.getByRole('button', { name: 'Reject' }))
  await write(emma.getByLabel('Explain why'), 'Where do we sit?')
  await interruptConnection(emma)
  // Opens the form again after the interruption. The reason isn't typed anew, yet the collaborator
  // reads it further down.
  await press(emma.getByRole('button', { name: 'Reject' }))
  // From here on the planner's request to reject is refused. The first Send therefore ends in an
  // alert, and the empty object lifts the refusal so that the second can succeed with the same
  // text.
  await refuse(emma, { refuseRoomIntent: 'out of order' })
  await press(emma.getByRole('button', { name: 'Send', exact: true }))
  await choose(emma, 'Ok')
  await refuse(emma, {})
  await press(emma.getByRole('button', { name: 'Send', exact: true }))
  // The text of neighbouring elements is joined without a space, which is why the reason follows
  // the word Rejected directly.
  await expect(proposal(emma), 'the proposal as it is after the planner').toContainText(
    'Pending->RejectedWhere do we sit?',
  )
  await expect(proposal(emma).getByText('Me', { exact: true })).toBeVisible()

  await openFlat(lucas, 'userSharedProjectsTab')
  await press(lucas.getByTestId('collaborateBT').first())
  await press(lucas.getByTestId('refusedTab'))
  await press(lucas.getByTestId('colabCard-1'))
  await expect(proposal(lucas)).toContainText('Where do we sit?')
  await press(lucas.getByTestId('updateBT'))
  await loaded(lucas)
  await remove(lucas, 'floor lamp')
  await send(lucas, 'On the floor')
  await expect(proposal(lucas), 'the old wording before the new one').toContainText(
    /"More space"\s*changed by\s*"On the floor"/,
  )

  // The owner still has the rejected proposal open, so she goes back to the list and opens the
  // card again to get the reworked one.
  await press(emma.getByTestId('backBT').last())
  await press(emma.getByTestId('colabCard-1'))
  await press(emma.getByTestId('reviewBT'))
  await loaded(emma)
  // The plan changes after the review has loaded, so the first Accept rests on an old state and
  // has to be answered with an alert instead of being carried out.
  await goOnWorking(emma)
  const accept = emma.getByRole('button', { name: 'Accept' })
  await press(accept)
  await expect(alert(emma)).toContainText('changed')
  await choose(emma, 'Ok')
  await press(emma.getByRole('button', { name: 'Original' }))
  // The armchair was removed in the other window. Its absence from both views shows that the
  // comparison was rebuilt on the newer plan, while the floor lamp is still missing as proposed.
  await shows(emma, 'armchair').toBe(false)
  await press(emma.getByRole('button', { name: 'Modified' }))
  await shows(emma, 'armchair').toBe(false)
  await shows(emma, 'floor lamp').toBe(false)
  await press(accept)
  // The button disappears when the acceptance is through; closing the planner before that could
  // cut it short.
  await expect(accept).toHaveCount(0)
  await press(emma.getByTestId('closeBT'))
  await expect(proposal(emma)).toContainText('Approved')
  // The author of an accepted one can only look at it.
  await openFlat(lucas, 'userSharedProjectsTab')
  await press(lucas.getByTestId('collaborateBT').first())
  await press(lucas.getByTestId('acceptedTab'))
  await press(lucas.getByTestId('colabCard-0'))
  await expect(proposal(lucas)).toContainText('Approved')
  await expect(lucas.getByTestId('viewBT')).toBeVisible()
  await expect(lucas.getByTestId('updateBT')).toHaveCount(0)

  await openWholePlan(emma)
  const counts = async () => {
    const names = (await thingsInSight(emma)).map(({ name }) => name)
    return ['Living room', 'armchair', 'sofa', 'floor lamp'].map(
      thing => names.filter(name => name.endsWith(thing)).length,
    )
  }
  // The room must be there once: a copy added beside the old one would give 2. The armchair was
  // taken by the owner, the sofa and the floor lamp by the proposal, so all three are at 0.
  await expect.poll(counts).toEqual([1, 0, 0, 0])
  // The second level is the floor the owner added meanwhile, which accepting the proposal must not
  // remove.
  expect(await levels(emma)).toHaveLength(2)
})

test('a proposal that is open in two windows is neither overwritten nor lost without a question', async ({
  browserOf,
}) => {
  const context = await browserOf('Lucas Moreau')
  const [first] = context.pages()
  // Both windows belong to one context, so they are the same person and share what the browser
  // stores.
  const second = await context.newPage()
  const open = async (page: Page) => {
    await openFlat(page, 'userSharedProjectsTab')
    await press(page.getByTestId('collaborateBT').first())
    await press(page.getByTestId('colabCard-0'))
    await press(page.getByTestId('updateBT'))
    await loaded(page)
  }
  // Both windows have to be open before either sends. A window opened later would start from the
  // newer version and there would be no conflict.
  await open(first)
  await open(second)
  await remove(first, 'floor lamp')
  await send(first, 'Darker')
  await expect(proposal(first)).toContainText('Darker')

  await remove(second, 'armchair')
  await send(second, 'Emptier')
  await expect(alert(second)).toContainText('Changed elsewhere')
  await choose(second, 'Open the other version')
  // The other version still has the armchair, which was removed in this window alone, but lacks
  // the floor lamp removed in the first. After the undo it is the other way round.
  await shows(second, 'armchair').toBe(true)
  await shows(second, 'floor lamp').toBe(false)
  // Undoing the step restores the work of this window.
  await press(second.getByTestId('undoBT'))
  await shows(second, 'armchair').toBe(false)
  await shows(second, 'floor lamp').toBe(true)
  // The same description goes through now without a question, because this window has seen the
  // other version.
  await send(second, 'Emptier')
  await expect(proposal(second)).toContainText('Emptier')
})

test('what the owner changed while a proposal was drawn stays when she accepts it, and when she undoes that', async ({
  browserOf,
  services,
}) => {
  const [lucas] = (await browserOf('Lucas Moreau')).pages()
  const [emma] = (await browserOf('Emma Hartley')).pages()
  // Doesn't wait for the planner to load, since after a reload a question about the kept work
  // comes first and has to be answered before that.
  const open = async () => {
    await openFlat(lucas, 'userSharedProjectsTab')
    await press(lucas.getByTestId('room0BT'))
    await press(lucas.getByTestId('openProposalBT'))
  }
  await open()
  await loaded(lucas)
  await remove(lucas, 'floor lamp')
  // The copy of the work is kept while the app is in the background.
  await lucas.reload()
  await open()
  await choose(lucas, 'Yes')
  await loaded(lucas)
  await openWholePlan(emma)
  // The owner's change is saved after the collaborator's work began and before it is sent, so
  // accepting must not put the armchair back from the older state.
  await remove(emma, 'armchair')
  await save(emma)

  await send(lucas, 'Without the lamp')
  await expect(lucas.getByTestId('openProposalBT')).toBeVisible()

  await openFlat(emma, 'userProjectsListTab')
  await press(emma.getByTestId('collaborateBT').first())
  await press(emma.getByTestId('colabCard-1'))
  await expect(proposal(emma)).toContainText('Without the lamp')
  await press(emma.getByTestId('reviewBT'))
  await loaded(emma)
  const accept = emma.getByRole('button', { name: 'Accept' })
  await press(accept)
  await expect(accept).toHaveCount(0)
  await shows(emma, 'floor lamp').toBe(false)
  await shows(emma, 'armchair').toBe(false)
  await press(emma.getByTestId('undoBT'))
  await shows(emma, 'floor lamp').toBe(true)
  // Undoing the acceptance returns the lamp, which the proposal took. The armchair stays away
  // because removing it was the owner's own step, saved before the review.
  await shows(emma, 'armchair').toBe(false)
  // She goes on without it, and may decide again.
  await remove(emma, 'coffee table')
  await save(emma)
  await press(emma.getByTestId('closeBT'))
  // The review button is there again because the undone state was saved: the proposal counts as
  // undecided once more.
  await press(emma.getByTestId('reviewBT'))
  await loaded(emma)

  // Lucas takes it back while she looks at it: she is told that once.
  await openFlat(lucas, 'userSharedProjectsTab')
  await press(lucas.getByTestId('collaborateBT').first())
  await press(lucas.getByTestId('colabCard-1'))
  // The first attempt to delete fails and the second gets through. The fault has to be set before
  // the button is pressed.
  await services.fault({ service: 'platform', method: 'DELETE', path: '/api/3/intents', status: 500, times: 1 })
  await press(lucas.getByTestId('removeCollabBT'))
  await choose(lucas, 'Ok')
  await expect(alert(lucas)).toContainText('An error occurred.')
  await choose(lucas, 'Ok')
  await expect(lucas.getByTestId('removeCollabBT'), 'the button after a failed deletion').toBeEnabled()
  await press(lucas.getByTestId('removeCollabBT'))
  await choose(lucas, 'Ok')
  await expect(proposal(lucas)).toHaveCount(0)
  // The review was loaded before the deletion, so the planner learns of it here, when the owner
  // accepts.
  await press(accept)
  await expect(alert(emma)).toContainText('deleted by its creator')
  await choose(emma, 'Ok')
  await expect(proposal(emma)).toHaveCount(0)
  // Looks for a second alert after the first was closed, since both the planner and the page below
  // might report the deletion.
  await expect(alert(emma)).toHaveCount(0)

  await press(lucas.getByRole('button', { name: 'Users (2)' }))
  await press(lucas.getByTestId('removeMeBT'))
  await choose(lucas, 'Delete')
  await expect(lucas.getByTestId('projectCollabUsersScreen')).toHaveCount(0)
  await expect(lucas.getByTestId('projectOpenBT')).toBeVisible()
  // Having left, the collaborator still sees the page of the project but has lost the button for
  // creating rooms.
  await expect(lucas.getByTestId('createRoomBT'), 'what only those who work on it can do').toHaveCount(0)
})

test('a new room is proposed, and the owner gives it its place', async ({ browserOf }) => {
  const [lucas] = (await browserOf('Lucas Moreau')).pages()
  const [emma] = (await browserOf('Emma Hartley')).pages()
  await openFlat(lucas, 'userSharedProjectsTab')
  for (const step of ['createRoomBT', 'garage']) await press(lucas.getByTestId(step).last())
  await takeSuggestedRoom(lucas)
  await loaded(lucas)
  // The new room is tied to the flat and to its lowest index of level. The level's own id isn't
  // fixed, so any string will do.
  const place = { proposedFor: 500001, levelIdx: 0, levelUUID: expect.any(String) }
  expect(await said(lucas, '1')).toEqual([expect.objectContaining(place)])
  for (const opening of ['doors', 'windows']) {
    // Both steps end with the same button, so the text is awaited first; otherwise the second
    // press could still hit the step with the doors.
    await expect(lucas.getByText(`Add ${opening}`)).toBeVisible()
    await press(lucas.getByTestId('finishBT'))
  }
  // Whoever goes back from the picture goes on planning.
  await press(lucas.getByTestId('saveBT'))
  await press(lucas.getByTestId('SCsaveLayer').getByTestId('backBT'))
  // Starts again from the save button, which works because going back from the picture left the
  // plan open with its changes.
  await send(lucas, 'For the bicycles')
  await expect(lucas.getByText('Your modifications have been sent to the owner of the project')).toBeVisible()
  await expect(lucas.getByTestId('createRoomBT')).toBeVisible()

  await openFlat(emma, 'userProjectsListTab')
  await press(emma.getByTestId('collaborateBT').first())
  await press(emma.getByRole('button', { name: /^Garage/ }))
  await expect(proposal(emma)).toContainText('Room created')
  // Begins on the page of the proposal and leaves the planner open, so the callers close it
  // themselves. The merge is confirmed and then saved, as the new room needs its place in the plan
  // first.
  const accept = async () => {
    await press(emma.getByTestId('reviewBT'))
    await loaded(emma)
    await press(emma.getByRole('button', { name: 'Accept' }))
    await press(emma.getByTestId('validateMergeBT'))
    await save(emma)
  }
  await accept()
  // She does something else, and then takes all of it back: the room waits for her again.
  await remove(emma, 'sofa')
  await save(emma)
  // Steps are undone from the newest back: the first press returns the sofa, the second takes the
  // garage out again. Saving after that is what makes the proposal pending.
  for (let i = 0; i < 2; i++) await press(emma.getByTestId('undoBT'))
  await save(emma)
  await press(emma.getByTestId('closeBT'))
  await expect(proposal(emma)).toContainText('Pending')
  await accept()
  await press(emma.getByTestId('closeBT'))
  await expect(proposal(emma)).toContainText('Approved')

  await openWholePlan(emma)
  // Counts floors named exactly Garage, so other things of that name don't matter. After two
  // acceptances with an undo between them there must be one and not two.
  const garages = async () =>
    (await thingsInSight(emma)).filter(({ type, name }) => type === 'floor' && name === 'Garage')
  await expect.poll(garages).toHaveLength(1)
})
