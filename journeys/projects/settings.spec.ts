/*
 * Drives a project's settings through the browser and compares what the screen shows with the PUT
 * requests that the local services have logged. The first journey is one long chain: its steps
 * rely on the name, the privacy and the number of saves that earlier steps have left, so none can
 * be moved or dropped without recounting. Faults registered with the services refuse a request or
 * hold it until `heal`, which fixes the order of events. Two shorter journeys cover a reload right
 * after a change, and a cover that is drawn and uploaded on a wide screen.
 */
import type { Page } from '@playwright/test'

import { press, write } from '../hand'
import { returnToApp } from '../returnToApp'
import { expect, test } from '../signedIn'

/**
 * The slash that follows this id in the addresses below keeps longer ids with the same beginning
 * out of the log's substring filter.
 */
const FLAT = 500001
const alert = (page: Page) => page.getByRole('alertdialog')
/**
 * A page that was left open beneath can have such a button too, so the last one in the document is
 * pressed.
 */
const back = (page: Page) => press(page.getByTestId('backBT').last())

/**
 * Needs the project's page in front. Waiting for the name field keeps the caller from typing
 * before the settings are there.
 */
async function openSettings(page: Page) {
  await press(page.getByTestId('projectSettingsBT'))
  await press(page.getByTestId('parametersBT'))
  await expect(page.getByTestId('projectNameInput')).toBeVisible()
}

test('settings are saved once, as a whole, or stay as they were; the copy of a project can go again', async ({
  page,
  services,
}) => {
  /** What was sent to be saved, once all of it has been answered. */
  const saved = async () => {
    // One PUT without a status empties the whole list, so a poll can't reach its count while a
    // save is under way. A refused save has a status and counts as well: the 500 below is the
    // first of six.
    const sent = (await services.requests(`/api/3/projects/${FLAT}/`)).filter(({ method }) => method === 'PUT')
    return sent.every(({ status }) => status) ? sent : []
  }
  await page.goto('/')
  await press(page.getByTestId('tabProject'))
  await press(page.getByTestId('project0BT'))
  // What was taken back is no change.
  await openSettings(page)
  // Two presses bring the switch back to where it was. Had leaving sent anything, the first count
  // below would be 2 instead of 1.
  for (const _ of ['on', 'off']) await press(page.getByTestId('protectedToggleBT'))
  await back(page)

  await services.fault({ service: 'platform', method: 'PUT', path: `/api/3/projects/${FLAT}/`, status: 500, times: 1 })
  await openSettings(page)
  await write(page.getByTestId('projectNameInput'), 'Lost')
  await back(page)
  await expect(alert(page)).toContainText('Sorry')
  await press(page.getByRole('button', { name: 'Ok', exact: true }))
  // The old name is back, so the refused one didn't stay on the screen.
  await expect(page.getByRole('heading', { name: 'Riverside flat' })).toBeVisible()
  await expect.poll(saved).toHaveLength(1)

  await openSettings(page)
  // A locator looks its element up anew at each use, so this one still works after the settings
  // were closed and opened again.
  const description = page.getByTestId('projectDescriptionInput')
  // 301 letters, of which the field keeps 300. The differing last letter shows that the end is cut
  // off, not the beginning.
  await write(description, `${'a'.repeat(300)}b`)
  await expect(description).toHaveValue('a'.repeat(300))
  await write(page.getByTestId('projectNameInput'), `${'a'.repeat(50)}b`)
  await expect(page.getByTestId('projectNameInput')).toHaveValue('a'.repeat(50))
  await write(page.getByTestId('projectNameInput'), 'Loft')
  await page.getByTestId('buildingTypeInputMenu').selectOption('House')
  await page.getByTestId('projectTypeInputMenu').selectOption('Dream project')
  await press(page.getByTestId('protectedToggleBT'))
  // Five fields differ by now, and leaving sends them in one request: the count goes from 1 to 2.
  await back(page)
  await expect(page.getByRole('heading', { name: 'Loft' })).toBeVisible()
  // The settings slide away first, because they contain "House", too.
  await expect(page.getByTestId('projectParametersScreen')).toHaveCount(0)
  for (const kind of ['House', 'Dream project']) await expect(page.getByText(kind, { exact: true })).toBeVisible()
  await expect(page.getByTestId('projectPrivate')).toBeVisible()
  await press(page.getByTestId('projectShareBT'))
  await expect(page.getByText('only people whom you invite can open it')).toBeVisible()
  await page.keyboard.press('Escape')
  await expect.poll(saved).toHaveLength(2)

  // Settings that are opened before a change has arrived follow it, and leaving them doesn't undo it.
  const change = await services.fault({ service: 'platform', method: 'PUT', held: true })
  await openSettings(page)
  await write(page.getByTestId('projectNameInput'), 'Loft by the river')
  await back(page)
  // Without this wait, `openSettings` could find the name field of the screen that is still
  // sliding away.
  await expect(page.getByTestId('projectParametersScreen')).toHaveCount(0)
  await openSettings(page)
  await services.heal(change)
  await expect(page.getByTestId('projectNameInput')).toHaveValue('Loft by the river')
  await back(page)
  await expect(page.getByTestId('projectParametersScreen')).toHaveCount(0)
  // This save is the third, and leaving the reopened settings adds none. A surplus request that
  // came later would upset the exact counts further down.
  await expect.poll(saved).toHaveLength(3)

  // What was saved while another app was in front isn't sent again: another device may have changed it since.
  await openSettings(page)
  await write(description, 'By the river')
  // Going out of sight saves as leaving does, but the settings stay open, so the next change
  // starts from a saved state.
  await returnToApp(page)
  await expect.poll(saved).toHaveLength(4)
  // 49 characters, one below the limit of 50. With "Copy of " in front, the name suggested for the
  // copy has 57.
  await write(page.getByTestId('projectNameInput'), 'Loft by the sea, with both of its small balconies')
  await back(page)
  await expect.poll(saved).toHaveLength(5)
  expect((await saved()).at(-1)?.body).not.toHaveProperty('description')
  await openSettings(page)
  // An emptied description has to be sent as an empty text; if it were left out of the request,
  // the old one would remain.
  await write(description, '')
  for (const step of ['changeCoverBT', 'projectCard1']) await press(page.getByTestId(step))
  // Choosing a picture closes the selection by itself. `back` must wait for that, or it could
  // press the button of the wrong screen.
  await expect(page.getByTestId('projectCoverSelectionScreen')).toHaveCount(0)
  await back(page)
  await expect.poll(saved).toHaveLength(6)
  // No slash may follow the file's name, so a picture in a folder below `renders` doesn't match.
  const picture = expect.stringMatching(/\/data\/rovelleProjects\/[^/]+\/images\/renders\/[^/]+$/)
  expect((await saved()).at(-1)?.body, 'the whole picture is the cover').toMatchObject({
    description: '',
    image: picture,
  })

  await press(page.getByTestId('projectSettingsBT'))
  await press(page.getByTestId('duplicateBT'))
  const copyName = page.getByTestId('duplicateNameInput')
  await expect(copyName).toHaveValue('Copy of Loft by the sea, with both of its small balconies')
  // It is longer than a name may be, and can be made shorter letter by letter.
  await press(copyName)
  await expect(copyName).toBeFocused()
  // The cursor goes to the end first, so that the last letter is the one deleted. 56 characters
  // remain, still more than 50, and the rest must not be cut.
  for (const key of ['End', 'Backspace']) await page.keyboard.press(key)
  await expect(copyName).toHaveValue(/balconie$/)
  await write(copyName, 'Cabin')
  await press(page.getByTestId('validateDuplicateBT'))
  await expect(page.getByRole('heading', { name: 'Cabin' }), 'the copy has the name that was typed').toBeVisible()
  // The page of the original goes once that of the copy has come.
  await press(page.getByTestId('projectSettingsBT').last())
  await press(page.getByTestId('deleteBT'))
  await expect(alert(page)).toContainText('Deleting a project cannot be undone')
  // In a window this low the text scrolls, and the answers stay in reach.
  await page.setViewportSize({ width: 390, height: 150 })
  await expect(page.getByRole('button', { name: 'Ok', exact: true })).toBeInViewport({ ratio: 1 })
  await page.setViewportSize({ width: 390, height: 844 })
  await press(page.getByRole('button', { name: 'Ok', exact: true }))
  // The first project in the list is the original, so the copy was the one deleted.
  await expect(page.getByTestId('project0BT')).toHaveAccessibleName('Loft by the sea, with both of its small balconies')
  await expect(page.getByTestId('projectPrivate0')).toBeVisible()

  // If a copy takes long and the user has gone on meanwhile, its page doesn't open.
  const copy = await services.fault({ service: 'webService', method: 'POST', held: true })
  await press(page.getByTestId('project0BT'))
  for (const step of ['projectSettingsBT', 'duplicateBT', 'validateDuplicateBT', 'closeDuplicateBT', 'projectGoBackBT'])
    await press(page.getByTestId(step))
  // The copy is finished only after its window and the project were left. It then appears first in
  // the list, and the tabs still take a press.
  await services.heal(copy)
  await expect(page.getByTestId('project0BT')).toHaveAccessibleName(
    'Copy of Loft by the sea, with both of its small balconies',
  )
  await press(page.getByTestId('tabProfile'))
  await expect(page.getByTestId('tabProfile')).toHaveAttribute('aria-selected', 'true')
})

test('a home is protected, though the page is loaded again right after', async ({ page, services }) => {
  await page.goto('/')
  await press(page.getByTestId('tabProject'))
  await press(page.getByTestId('project0BT'))
  await openSettings(page)
  await press(page.getByTestId('protectedToggleBT'))
  await page.reload()
  // Unlike `saved`, this also lists requests without an answer. The exact comparison below allows
  // one save only, with no other field than these two.
  const changes = async () =>
    (await services.requests(`/api/3/projects/${FLAT}/`)).flatMap(({ method, body }) =>
      method === 'PUT' ? [body] : [],
    )
  await expect.poll(changes).toEqual([{ userID: '101', private: true }])
})

test.describe('on a tablet', () => {
  test.use({ person: 'Noah Whitfield', viewport: { width: 1024, height: 768 } })
  test('a cover is drawn of the plan, and takes the place of the old one', async ({ page, services }) => {
    await page.goto('/')
    await press(page.getByTestId('tabProject'))
    await press(page.getByTestId('project0BT'))
    await openSettings(page)
    await press(page.getByTestId('protectedToggleBT'))
    // Saves the protection now, so that the new cover is the only change left when the settings
    // are closed.
    await returnToApp(page)
    await press(page.getByTestId('changeCoverBT'))
    // `as const` keeps the service's name a literal, as the type `Fault` demands. The refusal
    // applies once, so the next attempt gets past it.
    const full = { service: 'platform', method: 'POST', path: '/api/3/projects', status: 413, times: 1 } as const
    await services.fault({ ...full, body: { error: { id: 'account_full' } } })
    await press(page.getByTestId('updateCoverBT'))
    await expect(alert(page)).toContainText('You keep too much in your account.')
    await press(page.getByRole('button', { name: 'Ok' }))

    // Otherwise a cover could be done before it is cancelled.
    const upload = await services.fault({ service: 'platform', method: 'POST', path: '/api/3/projects', held: true })
    await press(page.getByTestId('updateCoverBT'))
    await press(page.getByTestId('cancelBT'))
    await press(page.getByTestId('updateCoverBT'))
    await expect(page.getByTestId('cancelBT')).toBeVisible()
    // Once the uploads go on, the second attempt finishes and its cancel button goes. The
    // cancelled first one must not raise an alert.
    await services.heal(upload)
    await expect(page.getByTestId('cancelBT')).toHaveCount(0)
    await expect(alert(page)).toHaveCount(0)

    // The screen is a parameter because the same cover is looked for in the settings and in the
    // list. The query belongs to the match, so a picture at the plain address doesn't count.
    const drawn = (screen: string) => page.getByTestId(screen).locator('img[src*="thumbnails/default.jpg?_="]').first()
    await back(page)
    await expect(drawn('projectParametersScreen')).toBeInViewport()
    await back(page)
    await press(page.getByTestId('projectGoBackBT'))
    await expect(drawn('userProjectsListScreen'), 'another cover alone is saved, too').toBeInViewport()
    // The owner still sees it, though it is private now.
    await page.reload()
    await press(page.getByTestId('tabProject'))
    // An image that hasn't loaded, or couldn't, has a natural width of 0 even where its element is
    // visible.
    const width = () => drawn('userProjectsListScreen').evaluate(picture => (picture as HTMLImageElement).naturalWidth)
    await expect.poll(width).toBeGreaterThan(0)
  })
})
