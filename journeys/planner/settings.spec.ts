/*
 * Changes the planner's settings, applies and saves them, then opens the same plan again to see
 * what was kept. The second half relies on the values the first half left behind, and also shows
 * that closing the panel drops a change while applying keeps it.
 */
import { leave, press, write } from '../hand'
import { expect, test } from '../signedIn'
import { openPlan, said, save } from './plan'

/** A flat with lamps. */
const FLAT = 500001

test('settings of the planner are kept, also after a save and a new start', async ({ page }) => {
  const height = page.getByTestId('levelHeightInput')
  const lights = page.getByTestId('lightsToggle').getByRole('switch')
  await openPlan(page, FLAT)
  await press(page.getByTestId('settingsBT'))
  // Waits for a digit, since an empty field would be read as 0 below.
  await expect(height).toHaveValue(/\d/)
  const before = Number(await height.inputValue())
  // A height that is refused is marked while typing and replaced by the former one on leaving the
  // field.
  await write(height, '1001')
  await expect(height).toHaveAttribute('aria-invalid', 'true')
  await leave(height)
  await expect(height).toHaveValue(String(before))
  await write(height, '280')

  // The height is converted to the new unit, and nothing is sent before it is applied.
  await press(page.getByTestId('imperialTab'))
  await expect(height).not.toHaveValue('280')
  // This is 110.25 inches, and times 2.54 that makes 280.035 cm, which is why the metric field
  // shows 280 after the restart.
  await write(height, `9' 2 1/4"`)
  await press(page.getByTestId('highTab'))
  // The lamps may start on or off, so later checks compare with the opposite of this state.
  const wereOn = await lights.isChecked()
  await press(lights)
  expect(await said(page, 'changeLevelParameters')).toEqual([])
  await press(page.getByTestId('applySettingsBT'))
  await expect(page.getByTestId('applySettingsBT')).toHaveCount(0)
  expect(await said(page, 'changeAppSettings')).toContainEqual([{ assetQualitySetting: 3 }])
  await save(page)

  await openPlan(page, FLAT)
  await press(page.getByTestId('settingsBT'))
  await expect(page.getByTestId('imperialTab')).toHaveAttribute('aria-checked', 'true')
  await expect(page.getByTestId('highTab')).toHaveAttribute('aria-checked', 'true')
  await expect(lights).toBeChecked({ checked: !wereOn })
  // What isn't applied stays as it was.
  await press(lights)
  await press(page.getByTestId('closeBT').last())
  await expect(height).toHaveCount(0)
  await press(page.getByTestId('settingsBT'))
  await expect(lights).toBeChecked({ checked: !wereOn })
  await press(page.getByTestId('metricTab'))
  await expect(height).toHaveValue('280')
  await press(page.getByTestId('applySettingsBT'))
  // Only the unit was changed, so the plan itself stays as it was.
  expect(await said(page, 'changeLevelParameters')).toEqual([])
  await expect(page.getByTestId('saveBT')).toBeDisabled()
})
