import { expect, test } from './gallery'

for (const panel of ['Dialog', 'Popin']) {
  test(`three quick presses beside a ${panel.toLowerCase()} close it once`, async ({ page, show }) => {
    await show('Dialogs')
    await page.getByRole('button', { name: panel, exact: true }).click()
    await expect(page.getByTestId('closeBT')).toBeVisible()
    for (let press = 0; press < 3; press++) {
      await page.mouse.click(4, 80)
      await page.waitForTimeout(60)
    }
    await expect(page.getByTestId('closeBT')).toHaveCount(0)
    await expect(page.getByText('closed 1 ×')).toHaveCount(1)
  })
}
