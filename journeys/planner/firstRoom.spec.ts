import { press, write } from '../hand'
import { expect, test } from '../signedIn'
import { find, loaded, said, saved, takeSuggestedRoom, tap as touchPlan, thingsInSight } from './plan'

/** The steps in the catalog from one product to the next. It opens where the last product was found. */
const ways = [
  ['productsTab', 'sofas'],
  ['backBT', 'Coffee tables'],
  ['backBT', 'decorationsTab', 'Home Decor', 'Rugs'],
  ['backBT', 'backBT', 'Lighting', 'Floor lamps'],
  ['backBT', 'backBT', 'Plants & Flowers'],
]

test('somebody without a project furnishes a living room by touches alone, and finds it again', async ({
  page,
  services,
}) => {
  // Only controls of the front screen: covered ones may have the same names.
  const inFront = page.locator(':not([inert] *)')
  const tap = (id: string) => press(page.getByTestId(id).and(inFront).last())
  const inSight = async (type: string) => (await thingsInSight(page)).filter(thing => thing.type === type)
  const touchFirst = async (type: string) => touchPlan(page, await find(page, thing => thing.type === type))
  const names = async () => [...(await inSight('opening')), ...(await inSight('item'))].map(({ name }) => name).sort()
  const isCovered = page.getByTestId('adjustMaterialBT')
  const cover = async (surface: string, family: string) => {
    await touchFirst(surface)
    await expect(page.getByTestId('editMaterialBT')).toBeVisible()
    await expect(isCovered).toHaveCount(0)
    await tap('editMaterialBT')
    await press(page.getByRole('button', { name: family, exact: true }))
    await press(
      page
        .getByTestId(/InfoBT$/)
        .and(inFront)
        .first(),
    )
    await tap('addItemBT')
    await expect(isCovered).toBeVisible()
    // The list of materials may still be sliding out.
    await expect(page.getByTestId(/ItemPicker$/)).toHaveCount(0)
  }
  /** In 3D with nothing selected: a toolbar would cover another wall each time. */
  const lookAround = async () => {
    await tap('switch3DBT')
    await inSight('room')
    await touchPlan(page, { x: 195, y: 720 })
    await expect(page.getByRole('toolbar')).toHaveCount(0)
  }
  await services.state({ user: 'emma@rovelle.test', projects: 0 })
  await page.goto('/')
  await tap('tabProject')
  await expect(page.getByTestId('createFirstProjectBT')).toBeVisible()

  const began = Date.now()
  for (const id of ['createFirstProjectBT', 'createFromShape', 'livingroom']) await tap(id)
  await takeSuggestedRoom(page)
  await loaded(page)
  for (const [place, opening] of ['doors', 'windows'].entries()) {
    await expect(page.getByText(`Add ${opening}`)).toBeVisible()
    await touchPlan(page, (await inSight('wall'))[place])
    await expect(page.getByTestId('finishBT')).not.toHaveText('Skip')
    await tap('finishBT')
  }
  await cover('floor', 'Hardwood')
  for (const way of ways) {
    const before = (await said(page, 'addProducts')).length
    await tap('addFromCatalogBT')
    for (const step of way) {
      const control = page
        .getByTestId(step)
        .or(page.getByRole('button', { name: step, exact: true }))
        .and(inFront)
        .last()
      const touched = await control.elementHandle()
      await press(control)
      // A page that is still sliding out ignores a second press on Back, so this waits until it is gone.
      if (step === 'backBT') await touched?.waitForElementState('hidden')
      if (step.endsWith('Tab')) await expect(control).toHaveAttribute('aria-selected', 'true')
    }
    await tap('searchPrd0ItemPicker')
    await expect.poll(() => said(page, 'addProducts')).toHaveLength(before + 1)
    await expect(page.getByTestId('searchPrd0ItemPicker')).toHaveCount(0)
  }
  const furnished = await names()
  await lookAround()
  await cover('wallSide', 'Paint')
  await tap('saveBT')
  await write(page.getByTestId('projectNameInput'), 'My living room')
  await tap('saveProjectBT')
  await expect(page.getByTestId('saveProjectScreen')).toHaveCount(0)
  await saved(page)
  console.log(`A furnished living room took ${Math.round((Date.now() - began) / 1000)} s`)

  await page.goto('/')
  await tap('tabProject')
  await tap('project0BT')
  await tap('projectOpenBT')
  await loaded(page)
  await tap('switch2DBT')
  await expect.poll(names).toEqual(furnished)
  expect(furnished).toHaveLength(ways.length + 2)
  // The furniture stands in the middle, so the floor is touched in a corner.
  const around = await inSight('wall')
  const corner = { x: Math.max(...around.map(({ x }) => x)), y: Math.max(...around.map(({ y }) => y)) }
  await touchPlan(page, { x: corner.x - 40, y: corner.y - 40 })
  await expect(isCovered).toBeVisible()
  await lookAround()
  await touchFirst('wallSide')
  await expect(isCovered).toBeVisible()
})
