/*
 * Takes a room out of a picture into a new project, then empties the planner's page twice to see
 * what outlives it. The first time comes after the first save and is answered with Retry, the
 * second after another floor is saved and is answered with Exit. Each save has to finish before
 * the page goes, as the later counts rest on it.
 */
import { press, write } from '../hand'
import { expect, test } from '../signedIn'
import { addFloor, choose, loaded, planPage, said, save, saved, thingsInSight } from './plan'

test.describe('on a tablet', () => {
  test.use({ viewport: { width: 1024, height: 768 } })

  test('a room in a picture can be visited and copied, and a crash neither loses nor doubles the copy', async ({
    page,
    services,
  }) => {
    await services.state({ user: 'emma@rovelle.test', projects: 0 })
    await page.goto('/')
    await press(page.getByTestId('tabInspi'))
    await press(page.getByTestId('discoverItem0BT'))
    await press(page.getByTestId('show3DBT'))
    await loaded(page)
    expect(await said(page, '1')).toEqual([expect.objectContaining({ imageId: expect.any(Number), readonly: true })])

    // A user without a project is not asked where the room belongs: a new room is ready for it.
    await press(page.getByTestId('useAsTemplateBT'))
    await expect(page.getByTestId('adjustProposalBT')).toBeVisible()
    await press(page.getByTestId('adjustProposalBT'))
    await press(page.getByTestId('validateBT'))

    await press(page.getByTestId('saveBT'))
    await write(page.getByTestId('projectNameInput'), 'Like in the picture')
    await press(page.getByTestId('saveProjectBT'))
    await expect(page.getByTestId('saveProjectScreen')).toHaveCount(0)
    await saved(page)
    // Leaving for a blank page ends the planner as a crash would. The page is looked up at each
    // call, so this works again after Retry.
    const end = () => planPage(page).evaluate(() => location.replace('about:blank'))
    await end()
    await choose(page, 'Retry')
    await loaded(page)
    await press(page.getByTestId('switch2DBT'))
    // A lost copy would give 0 here and a doubled one 2.
    const rooms = async () => (await thingsInSight(page)).filter(({ type }) => type === 'floor').length
    await expect.poll(rooms).toBe(1)

    await addFloor(page)
    await save(page)
    await end()
    await choose(page, 'Exit')
    await expect(page.getByRole('heading', { name: 'Like in the picture' })).toBeVisible()
    // One tab is for the copied room's level, the other for the floor added after Retry.
    await expect(page.getByTestId(/^lvl-\d+-Tab$/)).toHaveCount(2)
  })
})
