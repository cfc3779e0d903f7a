import { press, pressWords } from './hand'
import { openPlan, touch } from './planner/plan'
import { deadSpots, tryFields } from './reach'
import { expect, test } from './signedIn'

/**
 * Right after a screen has moved or come into view, the app ignores presses, which may be meant for the screen before.
 */
const SETTLED_MS = 700

for (const { device, viewport } of [
  { device: 'phone', viewport: { width: 390, height: 844 } },
  { device: 'desk', viewport: { width: 1440, height: 900 } },
]) {
  test.describe(`on a ${device}`, () => {
    test.use({ viewport })

    test('a control takes the presses on its words, its picture and its sides; fields keep the cursor', async ({
      page,
    }) => {
      test.slow()
      const dead: Record<string, string[]> = {}
      const look = async (place: string) => {
        await page.waitForTimeout(SETTLED_MS)
        const spots = await deadSpots(page)
        if (spots.length) dead[place] = spots
        await tryFields(page)
      }
      const go = async (...ids: string[]) => {
        for (const id of ids) await press(page.getByTestId(id).last())
        await look(ids.join(' > '))
      }
      /** Chooses each of several options that stand beside each other, by a press on its name. */
      const chooseAll = async (step: number) => {
        const cards = page.getByTestId(`createRoomStep${step}Screen`).getByRole('radio')
        for (const card of (await cards.all()).reverse()) {
          await pressWords(card, (await card.getAttribute('aria-label')) ?? '')
          await expect(card).toBeChecked()
        }
      }
      await page.goto('/')
      for (const tab of ['tabInspi', 'tabCatalog', 'tabCollection', 'tabProfile', 'tabProject']) await go(tab)
      await go('createProjectBT', 'createFromShape')
      await chooseAll(1)
      await go('nextBT')
      await press(page.getByTestId('createRoomStep2Screen').getByTestId('nextBT'))
      await look('shape')
      await chooseAll(3)

      await openPlan(page)
      await look('planner')
      for (const popover of ['levelBT', 'addPlan2DBT']) {
        await go(popover)
        await page.keyboard.press('Escape')
      }
      for (const panel of ['addFromCatalogBT', 'settingsBT']) {
        await go(panel)
        const close = page.getByTestId('closeBT').last()
        await press(close)
        await page.waitForTimeout(SETTLED_MS)
      }
      await touch(page, 'sofa')
      await look('sofa')
      await go('editBT')
      expect(dead).toEqual({})
    })
  })
}
