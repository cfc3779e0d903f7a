import type { OpeningDefinition, WallDefinition } from '../../app/services/planner/vocabulary'
import { write } from '../hand'
import { expect, test } from '../signedIn'
import { openPlan, said, touch } from './plan'

test('a wall grows at the end that was chosen; a door turns round and moves to the middle; looking changes nothing', async ({
  page,
}) => {
  const close = () => page.getByTestId('closeBT').last().click()
  await openPlan(page)
  await touch(page, 'wall')
  await page.getByTestId('editBT').click()
  await expect(page.getByTestId('wallHeightInput')).not.toBeEditable()
  await close()
  await expect(page.getByTestId('wallHeightInput')).toHaveCount(0)
  expect(await said(page, 'changeWallParameters')).toHaveLength(0)

  await page.getByTestId('editBT').click()
  const length = page.getByTestId('wallLengthInput')
  await expect(length).toHaveValue(/\d/)
  const longer = String(Number(await length.inputValue()) + 100)
  await write(length, longer)
  await page.getByTestId('direction-button--1').click()
  await close()
  await expect(page.getByTestId('undoBT')).toBeEnabled()
  const [[wall]] = (await said(page, 'changeWallParameters')) as [[WallDefinition]]
  expect(wall.wallLength).toMatchObject({ currentValue: longer, direction: -1 })
  await page.getByTestId('undoBT').click()

  await touch(page, 'interior door')
  await page.getByTestId('editBT').click()
  await write(page.getByTestId('installPositionSlider'), '0')
  await page.getByTestId('wallSide-1').click()
  await page.getByTestId('changeDirectionBT').click()
  await close()
  await expect.poll(() => said(page, 'changeBayParameters')).toHaveLength(1)
  const [[door]] = (await said(page, 'changeBayParameters')) as [[OpeningDefinition]]
  expect(door.parameters?.find(({ id }) => id === 'installation_position')?.currentValue).toBe('0')
  expect([door.openingSide.currentValue, door.wallSide.currentValue]).toEqual([-1, -door.wallSide.startValue])
})
