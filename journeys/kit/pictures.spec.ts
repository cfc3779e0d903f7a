/*
 * Checks the carousel and the comparison of two pictures, each with mouse and touch. Both tests
 * install a clock before the page loads, so that waiting times and moving hints can be run through
 * by `runFor`. In the carousel test every step starts from the item and the waiting time that the
 * step before has left.
 */
import type { Page } from '@playwright/test'

import { boxOf, drag, expect, pointers, test } from './gallery'

const seen = (page: Page) => page.getByTestId('seen')

for (const pointer of pointers) {
  test(`a carousel moves on by itself, waits while a ${pointer} holds it, and comes round`, async ({
    page,
    show,
    hand,
  }) => {
    // Time only passes where the journey says so.
    await page.clock.install({ time: 0 })
    await page.clock.pauseAt(1000)
    await show('NimoCarousel')
    const carousel = page.getByTestId('carousel')
    await expect(seen(page)).toHaveText('Item 0')
    await expect(page.getByRole('button', { name: 'Left' })).toBeHidden()
    await page.clock.runFor(5100)
    await expect(seen(page)).toHaveText('Item 1')
    await page.clock.runFor(800)

    const { centre } = await boxOf(carousel)
    const finger = await hand(pointer)
    const right = { x: centre.x + 130, y: centre.y }
    // The finger holds the carousel 60 points to the left, and 9 seconds pass without a change,
    // though 5.1 were enough before.
    await drag(page, finger, right, { x: -60 }, { letGo: false })
    await page.clock.runFor(9000)
    await expect(seen(page)).toHaveText('Item 1')
    // The last move ends 260 points left of the start, and letting go there brings the next item.
    for (const further of [120, 180, 260]) await finger.move(right.x - further, right.y)
    await finger.up()
    await expect(seen(page)).toHaveText('Item 2')
    await expect(page.getByRole('button', { name: 'Right' })).toBeHidden()
    // A mouse still lies over the carousel after its release and keeps it waiting, so it has to
    // move away first. A touch leaves nothing behind.
    if (pointer === 'mouse') {
      await page.clock.runFor(9000)
      await expect(seen(page)).toHaveText('Item 2')
      await page.mouse.move(centre.x, 5)
    }
    // The waiting time starts anew: nothing has changed after 4 seconds, and after 6.5 the last
    // item has given way to the first.
    await page.clock.runFor(4000)
    await expect(seen(page)).toHaveText('Item 2')
    await page.clock.runFor(2500)
    await expect(seen(page)).toHaveText('Item 0')

    await page.getByRole('button', { name: 'Right' }).focus()
    await page.clock.runFor(9000)
    await expect(seen(page)).toHaveText('Item 0')
    // At the end the arrow goes, and the focus with it.
    for (const next of ['Item 1', 'Item 2']) {
      await page.keyboard.press('Enter')
      await page.clock.runFor(1000)
      await expect(seen(page)).toHaveText(next)
    }
    await page.clock.runFor(6500)
    await expect(seen(page)).toHaveText('Item 0')
    // The reload makes the page start with reduced motion; then the carousel no longer moves by
    // itself.
    await page.emulateMedia({ reducedMotion: 'reduce' })
    await page.reload()
    await page.clock.runFor(9000)
    await expect(seen(page)).toHaveText('Item 0')
  })

  test(`two pictures are compared with a ${pointer}, and neither ever covers the other`, async ({
    page,
    show,
    hand,
  }) => {
    await page.clock.install()
    await show('BeforeAfterComparator')
    const frame = page.getByTestId('beforeAfterComparator')
    const { x, width, centre } = await boxOf(frame)
    // The split is the width of the last but one `div` directly in the frame. Without a box it is
    // NaN, which fails every `toBeLessThan`.
    const split = async () => Math.round((await frame.locator('> div').nth(-2).boundingBox())?.width ?? NaN)
    const missedBy = async (share: number) => Math.abs((await split()) - width * share)
    const first = await split()
    await expect.poll(split).not.toBe(first)

    const finger = await hand(pointer)
    await finger.down(centre.x, centre.y)
    await page.clock.runFor(300)
    expect(await missedBy(0.5)).toBeLessThan(2)
    await finger.move(x + width * 0.3, centre.y)
    await expect.poll(() => missedBy(0.3)).toBeLessThan(2)
    // Even 30 points beyond the right edge the split stops at 0.9 of the width, 270 in a frame 300
    // wide.
    for (const beyond of [20, 30]) await finger.move(x + width + beyond, centre.y)
    await finger.up()
    await expect.poll(() => missedBy(0.9)).toBeLessThan(2)
    // The hint that moves the split doesn't come back after a touch.
    await page.clock.runFor(1000)
    expect(await missedBy(0.9)).toBeLessThan(2)
  })
}
