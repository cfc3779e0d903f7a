/*
 * Turns and shifts the covering of a floor through its panel, by finger, sliders and buttons. The
 * controls show the state on the screen, and the calls recorded from the planner's page show what
 * reached the plan. Later steps go on from the angle left by earlier ones, so their order can't be
 * changed.
 */
import { press } from '../hand'
import { expect, test } from '../signedIn'
import { find, openPlan, said, tap, touch } from './plan'

/** A flat with wooden floors. */
const FLAT = 500001

test('a covering turns by what a finger sweeps, shifts with a slider, and goes on in quarter turns', async ({
  page,
}) => {
  await openPlan(page, FLAT)
  await tap(page, await find(page, ({ type }) => type === 'floor'))
  await press(page.getByTestId('adjustMaterialBT'))

  const protractor = page.getByRole('slider', { name: 'Rotation' })
  await expect(protractor).toHaveAttribute('aria-valuetext', '0°')
  // Hovering waits until the panel has slid in.
  await protractor.hover()
  const { x, y, width } = (await protractor.boundingBox()) ?? { x: 0, y: 0, width: 0 }
  // Half the width is used for both directions, which puts the centre that far below the top edge.
  const middle = { x: x + width / 2, y: y + width / 2 }
  await page.mouse.move(middle.x, y + 10)
  await page.mouse.down()
  // Sweeps a quarter circle of 40 pixels in steps of 15 degrees: from straight above the centre at
  // 0 to its right at 90, clockwise on the screen.
  for (let angle = 0; angle <= 90; angle += 15) {
    const turned = (angle * Math.PI) / 180
    await page.mouse.move(middle.x + 40 * Math.sin(turned), middle.y - 40 * Math.cos(turned))
  }
  await page.mouse.up()
  await expect(protractor).toHaveAttribute('aria-valuetext', '90°')
  const offset = page.getByRole('slider', { name: 'offset X' })
  await offset.press('End')
  // The plan changes, and the keys still go to the slider.
  await expect(offset).toBeFocused()
  await page.getByRole('slider', { name: 'offset Y' }).press('Home')
  const changes = (await said(page, 'changeMaterialTransformation')) as (number | null)[][]
  // The last three calls are the end of the sweep and one for each slider. The 90° shown are sent
  // as a negative angle in radians, and null stands for a value that the call leaves alone.
  expect(changes.at(-3)?.[0]).toBeCloseTo(-Math.PI / 2, 1)
  expect(changes.slice(-2)).toEqual([
    [null, 1, null],
    [null, null, -1],
  ])

  await press(page.getByTestId('rotateLeftBT'))
  await expect(protractor).toHaveAttribute('aria-valuetext', '0°')
  await press(page.getByTestId('rotateLeftBT'))
  await expect(protractor).toHaveAttribute('aria-valuetext', '-90°')
  await press(page.getByTestId('rotateRightBT'))
  await expect(protractor).toHaveAttribute('aria-valuetext', '0°')
  await press(page.getByTestId('rotateLeftBT'))
  await expect(protractor).toHaveAttribute('aria-valuetext', '-90°')
  await press(page.getByTestId('closeBT').last())
  await expect(protractor).toHaveCount(0)
  await press(page.getByTestId('adjustMaterialBT'))
  await expect(protractor).toHaveAttribute('aria-valuetext', '-90°')
  await press(page.getByTestId('clearAllBT'))
  await expect(protractor).toHaveAttribute('aria-valuetext', '0°')
  await press(page.getByTestId('closeBT').last())
  await expect(protractor).toHaveCount(0)
  await press(page.getByTestId('adjustMaterialBT'))
  await expect(protractor).toBeVisible()
  await touch(page, 'wall')
  await expect(protractor, 'the panel, once something else is touched').toHaveCount(0)
  await press(page.getByTestId('undoBT'))
  // Two are enough for all that was done in two openings of the panel, so its changes aren't
  // undone one by one.
  await press(page.getByTestId('undoBT'))
  await expect(page.getByTestId('undoBT')).toBeDisabled()
})
