/*
 * Types a scale and a wall thickness for an uploaded plan and reads from the calls made in the
 * hosted page whether the planner got them.
 */
import { expect, test } from './phone'
import { scannedPlan } from '../../engine/fixtures/pdf'

test('texts typed slowly over a plan are kept, whatever is pressed next', async ({ phone }) => {
  phone.choose({ name: 'plan.pdf', type: 'application/pdf', content: scannedPlan() })
  await phone.press('Get inspired')
  await phone.press('tabProject')
  await phone.press('tryFirstBT')
  await phone.press('createFromFloorplan')
  await phone.press('uploadFloorPlanBT')
  await phone.press('uploadFromFile')
  await phone.press('acceptScaleBT')
  await phone.press('floorPlanScaleInput')
  await phone.type('300')
  await phone.press('acceptScaleBT')
  await phone.shows('Draw your first wall')
  // The typed 300 has to arrive as 3000, ten times as much, and before the validation, so the
  // order of the first two calls counts.
  expect(phone.told('setFloorPlanScale', 'validateFloorPlanInsertion').slice(0, 2)).toEqual([
    'setFloorPlanScale 3000',
    'validateFloorPlanInsertion',
  ])

  await phone.press('addPlan2DBT')
  await phone.press('addWallBT')
  await phone.press('wallThicknessInput')
  await phone.type('25')
  await expect.poll(() => phone.told('changeWallThinkness').at(-1)).toBe('changeWallThinkness "25"')
})
