/*
 * Puts two projects on the device, signs in while uploads fail, and checks that both still reach
 * the account later. The connection is cut before the sign-in, because the upload starts by itself
 * after it. The failed upload is skipped, the app is loaded again with the connection restored,
 * and the uploads are retried from the project list. At the end one project is opened to see that
 * its levels and rooms came along.
 */
import type { Page } from '@playwright/test'

import { leave } from '../device'
import { press } from '../hand'
import { expect, test } from '../journey'
import { kept, skipOnboarding } from '../signedIn'

/** Stores projects on the device as an earlier version of the app did. */
const leaveProjects = (page: Page, names: string[]) =>
  leave(
    page,
    Object.fromEntries(
      names.map((name, i) => {
        // The place in the list fills the first group: the first project gets 00000000, the second
        // 11111111. This holds for up to ten names, as a two-digit place would make the group too
        // long.
        const UUID = `${i}`.repeat(8) + '-1234-4321-8888-123456789012'
        const levels = ['Bedroom', 'Attic'].map(room => ({
          id: `below ${room}`,
          rooms: [{ id: room, typeID: '4', name: room, areaFloor: 14 }],
        }))
        const dates = { updateDate: '2024-01-01', nkProjURL: 'local' }
        const project = { id: UUID, UUID, name, description: 'Ours', ...dates, metadata: { levels } }
        return [`storage/projectsLocal/${UUID}/${UUID}`, JSON.stringify(project)]
      }),
    ),
  )

test('projects made before signing in wait until each is uploaded, whatever fails on the way', async ({
  page,
  services,
}) => {
  await skipOnboarding(page)
  await leaveProjects(page, ['Old flat', 'Summer house'])
  // The projects were stored behind the running app's back, so it has to start again to find them.
  await page.reload()
  await press(page.getByTestId('tabProject'))
  await expect(page.getByText('Welcome back')).toBeVisible()
  await services.fault({ service: 'platform', method: 'POST', path: '/api/3/projects', drop: true })
  const account = page.waitForEvent('popup')
  await press(page.getByTestId('logInBT'))
  await press((await account).getByRole('button', { name: 'Noah Whitfield' }))
  await expect(page.getByText('Uploading current local projects')).toBeVisible()
  await expect(page.getByRole('alertdialog')).toContainText('Internet connection lost')
  await press(page.getByRole('button', { name: 'Ok', exact: true }))
  await press(page.getByTestId('skipUploadBT'))
  await expect(page.getByTestId('userProjectsListTab')).toBeVisible()

  await services.heal()
  // Without the stored sign-in, the reload could bring back a signed-out app.
  await kept(page, 'UserStoreData', '"userStatus":"loggedin"')
  await page.reload()
  await press(page.getByTestId('tabProject'))
  // Counts only uploads that the server accepted, so the one that was cut off before doesn't
  // matter.
  const created = async () =>
    (await services.requests('/api/3/projects')).filter(({ method, status }) => method === 'POST' && status === 200)
  // One press for each project: the count goes to 1, then to 2.
  for (const count of [1, 2]) {
    await press(page.getByTestId('retryUploadBT'))
    await expect.poll(async () => (await created()).length).toBe(count)
  }
  // Both conditions must hold for the same element, which leaves out other things with the
  // project's name.
  const mine = page.getByTestId(/^project\d+BT$/)
  await expect(mine.and(page.getByLabel('Summer house', { exact: true }))).toBeVisible()
  await press(mine.and(page.getByLabel('Old flat', { exact: true })))
  await expect(page.getByRole('heading', { name: 'Old flat' })).toBeVisible()
  await expect(page.getByTestId('room0BT')).toContainText('Bedroom')
  // Levels are counted from 0, so this is the second one, which holds the attic.
  await press(page.getByTestId('lvl-1-Tab'))
  await expect(page.getByTestId('room0BT')).toContainText('Attic')
})
