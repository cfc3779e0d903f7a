import { expect, test } from './gallery'

for (const panel of ['Dialog', 'Popin']) {
  test(`a double tap opens a ${panel.toLowerCase()}, quick presses beside it close it once`, async ({ page, show }) => {
    await show('Dialogs')
    const [card, closed] = [page.getByTestId('closeBT'), page.getByText('closed 1 ×')]
    await page.getByRole('button', { name: panel, exact: true }).dblclick()
    await expect(card).toBeVisible()
    await expect(closed).toHaveCount(0)
    // Right after it has opened, a panel ignores presses beside it, since they may belong to the one that opened it.
    // While it fades out it can still be pressed.
    await expect(async () => {
      await page.mouse.click(4, 80)
      expect(await card.count()).toBe(0)
    }).toPass({ intervals: [60] })
    await expect(closed).toHaveCount(1)
  })
}
