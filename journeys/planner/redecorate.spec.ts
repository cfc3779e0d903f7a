import { hold, write } from '../hand'
import { expect, test } from '../signedIn'
import { alert, choose, find, openPlan, said, tap, touch } from './plan'

test.describe('on a tablet', () => {
  test.use({ viewport: { width: 1024, height: 768 } })

  test('a wall gets a door of the width that was asked for, and another paper; a print shows a picture of the user’s own', async ({
    page,
    services,
  }) => {
    test.slow()
    const family = (name: string) => page.getByRole('button', { name, exact: true })
    const product = (name: RegExp) => page.getByRole('button', { name }).first()
    const sheetClosed = () => page.getByTestId('closeBT').last().click()
    await openPlan(page)

    await page.getByTestId('switch2DBT').click()
    await page.getByTestId('addFromBuildCatalogBT').click()
    await family('Simple doors').click()
    const door = (await product(/ interior door$/).getAttribute('aria-label')) ?? ''
    await product(/ interior door$/).click()
    await expect(page.getByTestId('navTitle').last()).toHaveText(`Prepare ${door}`)
    const width = page.getByTestId('widthInput')
    await write(width, '90')
    await page.getByTestId('validBayBT').click()
    await expect(page.getByText(`Apply ${door}`)).toBeVisible()
    await touch(page, 'wall')
    await page.getByTestId('finishBT').click()
    await touch(page, door)
    await page.getByTestId('editBT').click()
    await expect(width).toHaveValue('90')
    await sheetClosed()

    await page.getByTestId('switch3DBT').click()
    await tap(page, await find(page, ({ type }) => type === 'wallSide'))
    await page.getByTestId('editMaterialBT').click()
    await family('Wallpaper').click()
    await product(/^Sprigs /).click()
    // The message names no place, so the product goes onto the selected thing.
    await expect.poll(() => said(page, 'addProducts')).toEqual([[[expect.any(String)]]])

    await page.getByTestId('addFromCatalogBT').click()
    await write(page.getByRole('searchbox').last(), 'print')
    await page.keyboard.press('Enter')
    await page
      .getByRole('button', { name: / print$/ })
      .first()
      .click()
    await page.getByTestId('editBT').click()
    await page.getByTestId('imageBT').click()
    await page.getByTestId('uploadMaterialBT').click()
    const chooser = page.waitForEvent('filechooser')
    await choose(page, 'From gallery')
    await (await chooser).setFiles('app/assets/appIcon/icon.png')
    const own = page.getByTestId('all_content0BT')
    await expect(own).toHaveAttribute('aria-pressed', 'true')
    await sheetClosed()
    await expect.poll(() => said(page, 'changeFurnitureParameterValues')).toHaveLength(1)
    const [[print]] = (await said(page, 'changeFurnitureParameterValues')) as [[{ parameters: object[] }]]
    expect(print.parameters).toContainEqual(
      expect.objectContaining({ id: 'image', currentValue: { type: 'userProductMaterial', dbId: expect.any(String) } }),
    )

    await page.getByTestId('editBT').click()
    await page.getByTestId('imageBT').click()
    await expect(page.getByTestId('lastMaterial0BT')).toBeVisible()
    await hold(own, alert(page))
    await choose(page, 'Yes')
    await expect(page.getByTestId('lastMaterial0BT')).toHaveCount(0)
    expect((await services.requests('userProducts')).filter(({ method }) => method === 'DELETE')).toHaveLength(1)
  })
})
