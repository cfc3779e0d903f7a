/*
 * Takes a newcomer without an account from the first screen to a living room with a door, a window
 * and two products, on four devices in four languages. Controls are found by their ids, so the
 * same path works in any of the languages. Names and sizes on the plan are drawn on a canvas, so
 * calls to draw text are recorded and read back.
 */
import type { Page } from '@playwright/test'

import { leave, press, pressAt, uncovered, write } from '../hand'
import { expect, test } from '../journey'
import { loaded, planPage, type ThingInSight, thingsInSight } from './plan'

/**
 * The narrow window has the phone's size but no touch, which tells faults of the layout from those
 * of touching.
 */
const devices = {
  phone: { viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true },
  'narrow window': { viewport: { width: 390, height: 844 }, hasTouch: false },
  tablet: { viewport: { width: 1024, height: 768 }, hasTouch: false },
  desk: { viewport: { width: 1440, height: 900 }, hasTouch: false },
}

/** Each language has its words of other lengths, and each device its places for them. */
const newcomers = [
  { device: 'phone', locale: 'en-GB', room: 'Living room', area: '24.5 m²' },
  { device: 'narrow window', locale: 'es-ES', room: 'Salón', area: '24,5 m²' },
  { device: 'tablet', locale: 'pt-PT', room: 'Sala de estar', area: '24,5 m²' },
  { device: 'desk', locale: 'fr-FR', room: 'Salon', area: '24,5 m²' },
] as const

for (const { device, locale, room, area } of newcomers)
  test.describe(`on a ${device} in ${locale}`, () => {
    test.use({ ...devices[device], locale })

    test('a newcomer comes from the first screen to a furnished living room', async ({ page }) => {
      // Has to be added before the first page loads, or texts drawn early would be missed.
      await page.addInitScript(keepWritings)
      // Only controls of the front screen: covered ones may have the same names.
      const control = (id: string) => page.getByTestId(id).and(page.locator(':not([inert] *)')).first()
      const pressAll = async (...ids: string[]) => {
        for (const id of ids) await press(control(id))
      }
      await page.goto('/')
      await pressAll('onBoarding-finalBT', 'goToProjectBT', 'tryFirstBT', 'createFromShape')

      await expect(control('livingroom')).toContainText(room)
      await pressAll('livingroom', 'nextBT')
      const size = control('roomSurfaceInput')
      // Typed with a comma in all four languages, while the plan must write it in the manner of
      // the language: 24.5 in English, 24,5 in the others.
      await write(size, '24,5')
      await leave(size)
      await pressAll('nextBT', 'cutCornerRoom', 'nextBT')
      await loaded(page)
      await pressAll('skipTutorialBT')
      await expect(page.getByTestId('skipTutorialBT')).toHaveCount(0)
      await expect.poll(() => writings(page)).toEqual(expect.arrayContaining([room, area]))

      const walls = (await thingsInSight(page)).filter(({ type }) => type === 'wall')
      // Four walls and the one across the cut corner.
      expect(walls).toHaveLength(5)
      for (const [place, opening] of ['addDoorBT', 'addWindowBT'].entries()) {
        // The wall must be free before it is pressed, as controls from the step before may still
        // lie over it.
        await uncovered(page, walls[place])
        await pressAt(page, walls[place])
        await pressAll(opening)
        await expect.poll(() => count(page, 'opening')).toBe(place + 1)
      }

      // The second way starts with Back, because the catalog opens where the first product was
      // found.
      for (const [place, way] of [
        ['productsTab', 'category0BT'],
        ['backBT', 'category2BT'],
      ].entries()) {
        await pressAll('addFromCatalogBT', ...way)
        // Until the product has come, its card only keeps the place.
        await expect(control('searchPrd0ItemPicker')).toBeEnabled()
        await pressAll('searchPrd0ItemPicker')
        await expect.poll(() => count(page, 'item')).toBe(place + 1)
      }
      // The outermost points of the walls make a box. With walls from x = 50 to x = 340, a product
      // at 360 would be outside.
      const [xs, ys] = [walls.map(({ x }) => x), walls.map(({ y }) => y)]
      const isOutside = ({ type, x, y }: ThingInSight) =>
        type === 'item' && (x < Math.min(...xs) || x > Math.max(...xs) || y < Math.min(...ys) || y > Math.max(...ys))
      expect((await thingsInSight(page)).filter(isOutside)).toEqual([])
    })
  })

const count = async (page: Page, kind: string) => (await thingsInSight(page)).filter(({ type }) => type === kind).length

/** Runs in each page. Keeps what is written on a canvas, as the plan's names and sizes are no text of the page. */
function keepWritings() {
  const writings = new Set<string>()
  Object.assign(window, { writings })
  // The browser's own function is kept, so that the replacement can still draw after noting the
  // text.
  const { fillText } = CanvasRenderingContext2D.prototype
  CanvasRenderingContext2D.prototype.fillText = function (text, ...place) {
    writings.add(text)
    fillText.call(this, text, ...place)
  }
}
const writings = (page: Page) =>
  planPage(page).evaluate(() => [...(window as unknown as { writings: Set<string> }).writings])
