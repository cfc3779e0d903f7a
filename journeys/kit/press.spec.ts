/*
 * Checks which button a press belongs to when something comes between pressing and letting go, or
 * when a finger lands just beside it. The first test lays a banner over the whole window in the
 * middle of a press, and reads from the card and the banner who got it. The phone test taps and
 * types into a number field.
 */
import { boxOf, drawn, expect, pointers, test } from './gallery'
import { leave, press, write } from '../hand'

for (const pointer of pointers) {
  test(`a press with a ${pointer} counts for its button though a banner slides over it, and not once it left it`, async ({
    page,
    show,
    hand,
  }) => {
    await show('Dialogs')
    const [button, card] = [page.getByRole('button', { name: 'Dialog', exact: true }), page.getByTestId('closeBT')]
    const { centre, height } = await boxOf(button)
    const { down, move, up } = await hand(pointer)
    const banner = page.getByTestId('banner')
    const cover = (isLate = false) =>
      page.evaluate(late => {
        const view = document.createElement('div')
        view.dataset.testid = 'banner'
        view.style.cssText = 'position: fixed; inset: 0; z-index: 1000'
        // A click that reaches the banner leaves text in it, so an empty banner has had none.
        view.onclick = () => view.append('pressed')
        // The late banner appears during the release itself, after the button was pressed but
        // before a click would follow.
        if (late) window.addEventListener('pointerup', () => document.body.append(view), { once: true })
        else document.body.append(view)
      }, isLate)

    await down(centre.x, centre.y)
    await cover()
    // Two button heights below the centre is well outside, so letting go there must open nothing.
    await move(centre.x, centre.y + height * 2)
    await up()
    await drawn(page)
    await expect(card).toHaveCount(0)
    await banner.evaluate(view => view.remove())

    for (const isLate of [false, true]) {
      await down(centre.x, centre.y)
      await cover(isLate)
      await up()
      await expect(card).toHaveCount(1)
      await expect(banner).toBeEmpty()
      await banner.evaluate(view => view.remove())
      await press(card)
      await expect(card).toHaveCount(0)
    }
  })
}

test.describe('on a phone', () => {
  // A mobile browser takes a touch beside a button for one on it.
  test.use({ isMobile: true })
  test('a finger that just misses a button presses it once', async ({ page, show }) => {
    await show('Numbers, lengths and answers')
    const width = page.getByTestId('width')
    const { x, centre } = await boxOf(page.getByTestId('widthminusBT'))
    await page.touchscreen.tap(x - 4, centre.y)
    await expect(width).toHaveValue('119')
    // The second pair starts from 150: typing 999 must leave the field at 150 once it is left.
    for (const [typed, value] of [
      ['150', '150'],
      ['999', '150'],
    ]) {
      await write(width, typed)
      await leave(width)
      await expect(width, `after ${typed} was typed`).toHaveValue(value)
    }
  })
})
