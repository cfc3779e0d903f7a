/*
 * Changes a wall and a door through their panels and compares what the planner was told with what
 * was entered. The messages are read back with `said`, after the panel has been closed. The wall's
 * change is undone before the door is touched, and the door's settings are then checked on another
 * door put in its place.
 */
import type { OpeningDefinition, WallDefinition } from '../../app/services/planner/vocabulary'
import { press, write } from '../hand'
import { expect, nameOf, test } from '../signedIn'
import { find, openPlan, said, touch } from './plan'

test('a wall grows at the end that was chosen; a door turns round and moves to the middle; looking changes nothing', async ({
  page,
}) => {
  const close = () => press(page.getByTestId('closeBT').last())
  await openPlan(page)
  await touch(page, 'wall')
  await press(page.getByTestId('editBT'))
  await expect(page.getByTestId('wallHeightInput')).not.toBeEditable()
  await close()
  await expect(page.getByTestId('wallHeightInput')).toHaveCount(0)
  // Opening and closing the panel without a change must send nothing.
  expect(await said(page, 'changeWallParameters')).toHaveLength(0)

  await press(page.getByTestId('editBT'))
  const length = page.getByTestId('wallLengthInput')
  // Waits for a digit, since an empty field would count as 0 and make the new length 100 whatever
  // the wall measures.
  await expect(length).toHaveValue(/\d/)
  const longer = String(Number(await length.inputValue()) + 100)
  await write(length, longer)
  await press(page.getByTestId('direction-button--1'))
  await press(page.getByTestId('addSlopeBT'))
  // The switch starts switched on, which is why the height was locked before. Switched off, it
  // frees the field.
  await press(page.getByTestId('wallUpToCeilingSwitch'))
  await expect(page.getByTestId('wallHeightInput')).toBeEditable()
  await close()
  // Undo becomes possible once the change has reached the plan, so the message can be read without
  // polling.
  await expect(page.getByTestId('undoBT')).toBeEnabled()
  const [[wall]] = (await said(page, 'changeWallParameters')) as [[WallDefinition]]
  expect(wall.wallLength).toMatchObject({ currentValue: longer, direction: -1 })
  expect(wall.isHeightToCeiling.currentValue, 'up to the ceiling').toBe(false)
  expect(wall.slope).toMatchObject({ active: true, height: { currentValue: '100' } })
  await press(page.getByTestId('undoBT'))

  await touch(page, 'interior door')
  await press(page.getByTestId('editBT'))
  await write(page.getByTestId('installPositionSlider'), '0')
  await press(page.getByTestId('wallSide-1'))
  // The reset in the middle takes back the first turn, so one turn remains. Without it the two
  // turns would cancel each other out.
  for (const button of ['changeDirectionBT', 'resetSideBT', 'changeDirectionBT']) await press(page.getByTestId(button))
  await close()
  // Position, wall side and opening side arrive together in one message.
  await expect.poll(() => said(page, 'changeBayParameters')).toHaveLength(1)
  const [[door]] = (await said(page, 'changeBayParameters')) as [[OpeningDefinition]]
  expect(door.parameters?.find(({ id }) => id === 'installation_position')?.currentValue).toBe('0')
  // The wall side is compared with its own starting value, as the door may start on either side:
  // from 1 it must go to -1, and from -1 to 1.
  const { openingSide, wallSide } = door
  expect({ opening: openingSide.currentValue, wall: wallSide.currentValue }, 'the sides of the door').toEqual({
    opening: -1,
    wall: -wallSide.startValue,
  })

  // Another door in its place opens to the same side.
  await press(page.getByTestId('replaceBT'))
  await press(page.getByRole('button', { name: 'Simple doors', exact: true }))
  const other = page.getByRole('button', { name: / interior door$/ }).nth(1)
  const name = await nameOf(other)
  await press(other)
  // The panel must not be opened before the new door is in the plan, or it could still show the
  // old one.
  await find(page, thing => thing.name === name)
  await press(page.getByTestId('editBT'))
  await expect(page.getByTestId('wallSide-1')).toHaveAttribute('aria-checked', 'true')
})
