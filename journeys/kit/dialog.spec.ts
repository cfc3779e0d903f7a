import { expect, test } from './gallery'

for (const panel of ['Dialog', 'Popin']) {
  test(`a double tap opens a ${panel.toLowerCase()}, three quick presses beside it close it once`, async ({
    page,
    show,
  }) => {
    await show('Dialogs')
    const [card, closed] = [page.getByTestId('closeBT'), page.getByText('closed 1 ×')]
    await page.getByRole('button', { name: panel, exact: true }).dblclick()
    await expect(card).toBeVisible()
    await expect(closed).toHaveCount(0)
    // Right after it has opened, a panel ignores presses beside it, since they may belong to the one that opened it.
    await expect(async () => {
      for (let press = 0; press < 3; press++) {
        await page.mouse.click(4, 80)
        await page.waitForTimeout(60)
      }
      await expect(card).toHaveCount(0, { timeout: 1000 })
    }).toPass()
    await expect(closed).toHaveCount(1)
  })
}
