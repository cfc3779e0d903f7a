import { boxOf, expect, pointers, test } from './gallery'

for (const pointer of pointers) {
  test(`a press with a ${pointer} counts though a banner slides over its button, and not once it left it`, async ({
    page,
    show,
    hand,
  }) => {
    await show('Dialogs')
    const [button, card] = [page.getByRole('button', { name: 'Dialog', exact: true }), page.getByTestId('closeBT')]
    const { centre, height } = await boxOf(button)
    const { down, move, up } = await hand(pointer)
    const cover = () =>
      page.evaluate(() => {
        const banner = document.body.appendChild(document.createElement('div'))
        banner.style.cssText = 'position: fixed; inset: 0; z-index: 1000'
        setTimeout(() => banner.remove(), 500)
      })

    await down(centre.x, centre.y)
    await cover()
    await move(centre.x, centre.y + height * 2)
    await up()
    await page.waitForTimeout(1000)
    await expect(card).toHaveCount(0)

    await down(centre.x, centre.y)
    await cover()
    await up()
    await expect(card).toHaveCount(1)
  })
}
