import { write } from '../hand'
import { expect, test } from '../signedIn'
import { addFloor, choose, loaded, planPage, said, save, saved, thingsInSight } from './plan'

test.describe('on a tablet', () => {
  test.use({ viewport: { width: 1024, height: 768 } })

  test('who likes a room in a picture visits it and gets one like it, which is there once after a crash', async ({
    page,
    services,
  }) => {
    // The planner starts three times.
    test.slow()
    await services.state({ user: 'emma@rovelle.test', projects: 0 })
    await page.goto('/')
    await page.getByTestId('tabInspi').click()
    await page.getByTestId('discoverItem0BT').click()
    await page.getByTestId('show3DBT').click()
    await loaded(page)
    expect(await said(page, '1')).toEqual([expect.objectContaining({ imageId: expect.any(Number), readonly: true })])

    // Without a project there is nothing to choose from: a new room stands ready.
    await page.getByTestId('useAsTemplateBT').click()
    await expect(page.getByTestId('adjustProposalBT')).toBeVisible({ timeout: 60_000 })
    await page.getByTestId('adjustProposalBT').click()
    await page.getByTestId('validateBT').click()

    await page.getByTestId('saveBT').click()
    await write(page.getByTestId('projectNameInput'), 'Like in the picture')
    await page.getByTestId('saveProjectBT').click()
    await expect(page.getByTestId('saveProjectScreen')).toHaveCount(0)
    await saved(page)
    const end = () => planPage(page).evaluate(() => location.replace('about:blank'))
    await end()
    await choose(page, 'Retry')
    await loaded(page)
    await page.getByTestId('switch2DBT').click()
    const rooms = async () => (await thingsInSight(page)).filter(({ type }) => type === 'floor').length
    await expect.poll(rooms).toBe(1)

    await addFloor(page)
    await save(page)
    await end()
    await choose(page, 'Exit')
    await expect(page.getByRole('heading', { name: 'Like in the picture' })).toBeVisible()
    await expect(page.getByTestId(/^lvl-\d+-Tab$/)).toHaveCount(2)
  })
})
