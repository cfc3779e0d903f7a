/*
 * Changes single pieces of furniture on their edit sheets and checks which messages reach the
 * planner's page, what undo offers and what a save keeps. The lamp and the chest of drawers are
 * edited, saved and looked up again after `openPlan` has loaded the page anew. The sofa takes
 * another way in, from its product sheet through the choice of a home and a room. Locators are
 * looked up afresh at each use, so those made before a reload still work after it.
 */
import { leave, press, write } from '../hand'
import { expect, test } from '../signedIn'
import { openPlan, said, save, touch } from './plan'

/** Another of Emma's projects: a flat with lamps of all kinds. */
const FLAT = 500001

test('a lamp is coloured, made wider and switched off, and is so after a save and a new start', async ({ page }) => {
  await openPlan(page, FLAT)
  await touch(page, 'floor lamp')
  await press(page.getByTestId('editBT'))
  const width = page.getByTestId('widthInput')
  // `inputValue` doesn't wait for a number to appear, and an empty field would count as 0 and make
  // `wide` 15.
  await expect(width).toHaveValue(/\d/)
  // If the field shows 40, `wide` is 55, and the value expected back after the refused entry is 55
  // - 15, again 40.
  const wide = Number(await width.inputValue()) + 15
  await write(width, '9999')
  await expect(width).toHaveAttribute('aria-invalid', 'true')
  // Leaving the field drops the refused 9999 and brings back the last valid width.
  await leave(width)
  await expect(width).toHaveValue(String(wide - 15))
  await write(width, String(wide))

  const strip = page.getByTestId('light-colorStrip')
  // The spot decides the value: the check after the reload expects 5 for a press at x 300, so the
  // two must change together.
  await press(strip.getByRole('slider'), { position: { x: 300, y: 25 } })
  await expect(strip).not.toHaveAttribute('aria-disabled', 'true')
  // Switching the lamp off disables the strip, so the colour has to be picked before this.
  await press(page.getByTestId('segment-button-false'))
  await expect(strip).toHaveAttribute('aria-disabled', 'true')
  await press(page.getByTestId('closeBT').last())
  await expect(page.getByTestId('saveBT')).toBeEnabled()
  await save(page)

  await openPlan(page, FLAT)
  await touch(page, 'floor lamp')
  await press(page.getByTestId('editBT'))
  await expect(width).toHaveValue(String(wide))
  await expect(page.getByTestId('segment-button-false')).toHaveAttribute('aria-checked', 'true')
  // The colour is kept although the lamp was saved switched off.
  await expect(strip.getByRole('slider')).toHaveAttribute('aria-valuenow', '5')

  // Closing a panel without a change adds nothing to undo.
  await press(page.getByTestId('closeBT').last())
  // Undo is disabled before this message, too, so it is checked only once the message is there.
  await expect.poll(() => said(page, 'changeFurnitureParameterValues')).toHaveLength(1)
  await expect(page.getByTestId('undoBT')).toBeDisabled()
})

test('a sofa comes from its sheet into a home; in another colour it is another product, and nothing else of it is sent', async ({
  page,
}) => {
  await page.goto('/en/product/product-sheet/1278751')
  await press(page.getByTestId('addItemBT'))
  await press(page.getByRole('button', { name: 'Riverside flat' }))
  await press(page.getByTestId('roomsListScreen').getByRole('button', { name: 'Living room' }))
  // `openPlan` isn't used on this way in, so this wait also stands for the plan having loaded.
  await expect(page.getByTestId('saveBT'), 'the sofa has come into the plan').toBeEnabled()
  expect(await said(page, '1'), 'the chosen room opens').toEqual([
    expect.objectContaining({ projectID: FLAT, roomName: 'Living room' }),
  ])
  // A detour that picks no product, so that the counts of messages below come from the sofa alone.
  await press(page.getByTestId('addFromCatalogBT'))
  await press(page.getByTestId('brandsTab'))
  await write(page.getByRole('searchbox').last(), 'Fjellby')
  await press(page.getByRole('button', { name: 'Fjellby' }))
  const brand = page.getByTestId('catalogBrandScreen')
  await expect(brand.getByTestId('autoFurnishBT'), 'the offer to furnish the room, in a brand').toBeVisible()
  await press(brand.getByTestId('backBT'))
  await press(page.getByTestId('closeBT').last())
  await touch(page, 'Jorivelen sofa')
  await press(page.getByTestId('editBT'))
  await press(page.getByTestId('colorBT'))
  await press(page.getByTestId('variation2ItemPicker'))
  await press(page.getByTestId('editProductVariationScreen').getByTestId('backBT'))
  await press(page.getByTestId('closeBT').last())
  // Waiting for the replacement first gives the count of zero below its meaning: by then the
  // change of colour has gone out.
  await expect.poll(() => said(page, 'replaceItem')).toHaveLength(1)
  expect(await said(page, 'changeFurnitureParameterValues')).toHaveLength(0)
  await expect(page.getByTestId('undoBT')).toBeEnabled()
})

test('a chest of drawers gets other handles and another wood, which undo takes back and a save keeps', async ({
  page,
  services,
}) => {
  await openPlan(page, FLAT)
  const handles = page.getByTestId('handlesBT')
  const close = page.getByTestId('closeBT').last()
  await touch(page, 'chest of drawers')
  await press(page.getByTestId('editBT'))
  await expect(handles).toContainText('Round knob')
  await press(handles)
  const accessories = page.getByTestId('editProductAccessoryScreen')
  await expect(accessories.locator('[aria-pressed=true]')).toHaveCount(1)
  await press(accessories.getByTestId('productAccessoryGridKey3BT'))
  await press(accessories.getByTestId('backBT'))
  await expect(handles).toContainText('Ring pull')

  await press(page.getByTestId('frontBT'))
  // The same screen as `accessories` under a second name. Each list is left with Back before the
  // other opens, so that the locator finds a single screen.
  const materials = page.getByTestId('editProductAccessoryScreen')
  await expect(materials.getByText('Last material used')).toHaveCount(0)
  await expect(materials.locator('[aria-pressed]').first()).toBeVisible()
  // Set only after the first materials have appeared, so that it is the opening of Metal that
  // fails.
  const fault = await services.fault({ service: 'platform', path: '/3/publication_materials/', status: 500 })
  await press(materials.getByText('Metal', { exact: true }))
  const retry = materials.getByRole('button', { name: 'Retry' })
  await expect(retry).toBeVisible()
  await services.heal(fault)
  await press(retry)
  await expect(materials.getByTestId('metal0BT'), 'what Retry loads').toBeVisible()
  await press(materials.getByTestId('metal2BT'))
  await expect(materials.getByText('Last material used')).toBeVisible()
  await press(materials.getByTestId('backBT'))
  // Opening the list of handles again replaces what was loaded before, which must not affect the list of materials.
  await press(handles)
  await press(accessories.getByTestId('backBT'))
  await press(page.getByTestId('bodyBT'))
  // The metal was picked for the front, yet it is offered for the body as well: the last material
  // is shared between parts.
  await expect(materials.getByTestId('lastMaterial0BT')).toHaveAccessibleName('Brushed brass')
  await press(materials.getByTestId('backBT'))
  await press(close)

  // One undo is enough to bring back the round knobs, though the front was changed after them:
  // what is done on one sheet counts as one step.
  await press(page.getByTestId('undoBT'))
  await press(page.getByTestId('editBT'))
  await expect(handles).toContainText('Round knob')
  await press(close)
  // Without this the save would keep the round knobs.
  await press(page.getByTestId('redoBT'))
  await save(page)

  await openPlan(page, FLAT)
  await touch(page, 'chest of drawers')
  await press(page.getByTestId('editBT'))
  await expect(handles).toContainText('Ring pull')
  await press(close)
  await expect.poll(() => said(page, 'changeFurnitureParameterValues')).toHaveLength(1)
  await expect(page.getByTestId('undoBT')).toBeDisabled()
})
