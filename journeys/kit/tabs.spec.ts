/*
 * Checks tabs in two gallery pages: a view whose scenes turn by swipe or by tab, and a bare strip
 * with a line under the chosen tab. Each group shows its own page before each test. The view's
 * tests compare the printed index with where a scene's text stands, since the index can change
 * while the scene is still moving. The strip's tests measure the line against the tab it belongs
 * to. Motion is awaited by polling, and a single reading is taken only after the page has been
 * drawn.
 */
import type { Page } from '@playwright/test'

import { press, settled } from '../hand'
import { boxOf, drag, drawn, expect, pointers, standsAt, test } from './gallery'

const scene = (page: Page, room: string) => page.getByText(`Scene of ${room}`)

test.describe('NimoTabView', () => {
  test.beforeEach(({ show }) => show('NimoTabView'))

  for (const pointer of pointers) {
    test(`scenes follow a ${pointer} and turn one at a time`, async ({ page, hand }) => {
      const finger = await hand(pointer)
      const { x, centre } = await boxOf(scene(page, 'Living room'))
      // 60 px above the scene's text, so the drag doesn't begin on it.
      const middle = { x: 200, y: centre.y - 60 }

      await drag(page, finger, middle, { x: -60 }, { letGo: false })
      await drawn(page)
      // Measured in mid-drag, with the finger at 140. The next 40 px must move the scene by
      // exactly as much, whatever the start of the drag took.
      const held = await boxOf(scene(page, 'Living room'))
      await finger.move(100, middle.y)
      await standsAt(scene(page, 'Living room'), { x: held.x - 40 })
      // The finger rests, so that it doesn't let go with a swing.
      await page.waitForTimeout(300)
      // A last move of 1 px after the rest makes the speed almost nothing. The finger is then 99
      // px from its start, less than half of the way, so the scene goes back.
      await finger.move(101, middle.y)
      await finger.up()
      await expect(page.getByTestId('index')).toHaveText('Index 0')
      await standsAt(scene(page, 'Living room'), { x })

      // More than half of the way turns to the next scene, and even a fast movement never skips one.
      await drag(page, finger, { x: 340, y: middle.y }, { x: -230 })
      await expect(page.getByTestId('index')).toHaveText('Index 1')
      // The next drag starts only when the scene stands in the middle, within 2 px, so it is
      // measured from a scene at rest.
      await expect.poll(async () => Math.abs((await boxOf(scene(page, 'Kitchen'))).centre.x - centre.x)).toBeLessThan(2)
      // 320 px in four steps is fast, yet the index goes from 1 to 2 and no further.
      await drag(page, finger, { x: 340, y: middle.y }, { x: -320 }, { steps: 4 })
      await expect(page.getByTestId('index')).toHaveText('Index 2')
    })
  }

  test('a swipe turns a scene though the one before is still on its way', async ({ page, hand }) => {
    const finger = await hand('touch')
    await press(page.getByTestId('kitchenTab'))
    // Waits for the tab to be selected, not for its scene to arrive, so the swipe can meet the
    // scene on its way. It has to count from Kitchen, at 1, and so end at 2; counted from the
    // first scene it would end at 1.
    await expect(page.getByTestId('kitchenTab')).toHaveAttribute('aria-selected', 'true')
    // More than half of the way: a busy browser doesn't tell how fast a finger is.
    await drag(page, finger, { x: 340, y: 300 }, { x: -320 }, { steps: 8 })
    await expect(page.getByTestId('index')).toHaveText('Index 2')
  })

  test('a tab that goes while it is shown hands over to the last one', async ({ page }) => {
    await press(page.getByTestId('bathroomTab'))
    await expect(scene(page, 'Bathroom')).toBeInViewport()
    await press(page.getByRole('button', { name: 'One tab less' }))
    // Bathroom was the last of four, at 3. Without it, Bedroom at 2 is the last.
    await expect(page.getByTestId('index')).toHaveText('Index 2')
    await expect(scene(page, 'Bedroom')).toBeInViewport()
    await press(page.getByRole('button', { name: 'One tab less' }))
    await press(page.getByRole('button', { name: 'One tab less' }))
    await expect(scene(page, 'Living room')).toBeInViewport()
    // A single scene needs no tabs, so the strip has none.
    await expect(page.getByRole('tab')).toHaveCount(0)
  })

  test('locked tabs stay where they are', async ({ page, hand }) => {
    // The name must match exactly, as a name otherwise fits any button that contains it.
    await press(page.getByRole('button', { name: 'Lock', exact: true }))
    await press(page.getByTestId('kitchenTab'))
    const { x } = await boxOf(scene(page, 'Living room'))
    const finger = await hand('touch')
    await drag(page, finger, { x: 250, y: 300 }, { x: -200 }, { letGo: false })
    await drawn(page)
    // This reads the place once, without retrying, so the drag must have been drawn before. The
    // finger is still down.
    expect((await boxOf(scene(page, 'Living room'))).x).toBe(x)
    await finger.up()
    await drawn(page)
    await expect(page.getByTestId('index')).toHaveText('Index 0')
  })

  test('a tab that somebody presses while another one comes or goes is chosen', async ({ page }) => {
    const fewer = page.getByRole('button', { name: 'One tab less' })
    // After the last one come all six, which don't fit.
    for (const _ of '1234') await press(fewer)
    // A strip that loses a tab has less to scroll, so its tabs may shift under the resting mouse.
    await page.getByRole('tablist').evaluate(strip => (strip.scrollLeft = 120))
    await page.getByTestId('bedroomTab').hover()
    await page.mouse.down()
    // The mouse is held down on Bedroom, so the button gets its click as an event; a real press
    // would need the same mouse.
    await fewer.dispatchEvent('click')
    await expect(page.getByRole('tab')).toHaveCount(5)
    await settled(page)
    await page.mouse.up()
    await expect(page.getByTestId('index')).toHaveText('Index 2')
  })

  test('scenes out of sight take no focus', async ({ page }) => {
    await press(page.getByTestId('kitchenTab'))
    // Bedroom has a scene too, but Tab must pass it by and reach the page's own button.
    await page.getByRole('button', { name: 'Button of Kitchen' }).focus()
    await page.keyboard.press('Tab')
    await expect(page.getByRole('button', { name: 'One tab less' })).toBeFocused()
  })
})

test.describe('NimoTabs', () => {
  test.beforeEach(({ show }) => show('NimoTabs'))

  /** How far the ends of the line are from those of a tab. */
  const missedBy = (page: Page, tab: string) =>
    page.getByTestId(tab).evaluate(view => {
      // The line has no name or role of its own, so it is found as the last div in the strip that
      // is 1 px high.
      const lines = [...(view.closest('[role=tablist]')?.querySelectorAll('div') ?? [])].filter(
        ({ offsetHeight }) => offsetHeight === 1,
      )
      const line = lines.at(-1)?.getBoundingClientRect()
      const { left, right } = view.getBoundingClientRect()
      // Adds up the misses at both ends: 3 px left and 4 px right give 7. Without a line the
      // result is Infinity, so a poll for a small number goes on instead of passing.
      return line ? Math.round(Math.abs(line.left - left) + Math.abs(line.right - right)) : Infinity
    })

  test('the line slides to the chosen tab and stays under it when a count arrives', async ({ page }) => {
    await expect.poll(() => missedBy(page, 'strip0')).toBeLessThan(2)
    await press(page.getByTestId('strip1'))
    await expect.poll(() => missedBy(page, 'strip1')).toBeLessThan(2)
    const { width } = await boxOf(page.getByTestId('strip0'))
    await press(page.getByRole('button', { name: 'A count arrives' }))
    // The first tab has to be wider before the line is measured again. Otherwise the check could
    // pass on the old layout, before the second tab is pushed aside.
    await expect.poll(async () => (await boxOf(page.getByTestId('strip0'))).width).toBeGreaterThan(width + 20)
    await expect.poll(() => missedBy(page, 'strip1')).toBeLessThan(2)
  })

  test('the strip follows a tab selected elsewhere, and arrow keys skip a disabled one', async ({ page }) => {
    await press(page.getByTestId('strip1'))
    // From strip1 the right arrow passes over strip2, which is disabled, and the left arrow passes
    // over it again on the way back.
    for (const [key, tab] of [
      ['ArrowRight', 'strip3'],
      ['ArrowLeft', 'strip1'],
    ]) {
      await page.keyboard.press(key)
      await expect(page.getByTestId(tab)).toBeFocused()
    }
    await press(page.getByRole('button', { name: 'Select the fifth' }))
    // A ratio of 1 asks for the whole tab to be in view, not just an edge of it.
    await expect(page.getByTestId('strip4')).toBeInViewport({ ratio: 1 })
    await expect.poll(() => missedBy(page, 'strip4')).toBeLessThan(2)
  })

  test('a press that ends out of sight doesn’t affect the next one', async ({ page }) => {
    // Makes everything behave as it would over another page inside this one.
    await page.evaluate(() =>
      window.addEventListener('pointerup', event => event.stopImmediatePropagation(), { capture: true, once: true }),
    )
    await press(page.getByTestId('strip1'))
    await press(page.getByTestId('strip0'))
    await expect(page.getByTestId('strip0')).toHaveAttribute('aria-selected', 'true')
  })

  test('a mouse moves the strip without pressing the tab under it', async ({ page, hand }) => {
    const { centre } = await boxOf(page.getByTestId('strip1'))
    await drag(page, await hand('mouse'), centre, { x: -90 })
    // The strip moves by nearly all of the 90 px; up to 10 may be lost before the drag begins.
    await expect.poll(async () => (await boxOf(page.getByTestId('strip1'))).centre.x).toBeLessThan(centre.x - 80)
    await expect(page.getByTestId('strip0')).toHaveAttribute('aria-selected', 'true')
  })
})
