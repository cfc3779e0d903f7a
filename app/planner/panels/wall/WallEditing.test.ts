/*
 * Checks the working copy of a wall's settings without drawing a panel: when the height comes
 * back, which values a slope returns to, and that a result leaves the selection alone.
 */
import { expect, test } from 'vitest'

import type { WallDefinition } from '@/services/planner/vocabulary'

import { WallEditing } from './WallEditing'
import { setValue } from '../editedParameter'

const valued = <Value>(value: Value) => ({ currentValue: value, startValue: value })
/**
 * The measures 140 and 90 both differ from the metric reset value of 100, so a reset can be seen.
 */
const open = (slope: object, isMetric = true) =>
  new WallEditing(
    {
      thickness: valued('20'),
      height: valued('270'),
      isHeightToCeiling: valued(false),
      slope: { active: true, height: valued('140'), depth: valued('90'), ...slope },
    } as unknown as WallDefinition,
    isMetric,
  )
const shown = ({ height, slope }: WallEditing) =>
  [height, slope?.height, slope?.depth].map(field => field?.currentValue)

test('a wall that reaches the ceiling has its own height again, and only then', () => {
  const wall = open({})
  setValue(wall.height, '200')
  wall.ceilingChosen(false)
  expect(shown(wall)[0]).toBe('200')
  wall.ceilingChosen(true)
  expect(shown(wall)[0]).toBe('270')
})

// A metric reset gives 100, one in feet the slope's own start value, here 140. The 150 typed below
// is neither, so isReset has to be false first.
test.each([
  ['reset', '100', true, (wall: WallEditing) => wall.slope?.reset()],
  ['reset in feet', '140', false, (wall: WallEditing) => wall.slope?.reset()],
  [
    'removed and added again',
    '100',
    true,
    (wall: WallEditing) => {
      // Turning the slope off resets the measures; turning it on again changes only isActive.
      wall.slope?.setActive(false)
      wall.slope?.setActive(true)
    },
  ],
])('a slope that was %s is as high as a new one', (_, height, isMetric, act) => {
  const wall = open({}, isMetric)
  if (wall.slope) setValue(wall.slope.height, '150')
  expect(wall.slope?.isReset).toBe(false)
  act(wall)
  expect(shown(wall)[1]).toBe(height)
  expect(wall.slope?.isReset).toBe(true)
})

test('what was typed is sent, while the selection goes on telling what the plan has', () => {
  const selection = {
    thickness: valued('20'),
    height: valued('270'),
    isHeightToCeiling: valued(false),
  } as unknown as WallDefinition
  const wall = new WallEditing(selection, true)
  setValue(wall.thickness, '250')
  // The result has to be built from new objects, since writing into the selection would make both
  // read 250.
  expect([wall.result(), selection].map(told => told?.thickness.currentValue)).toEqual(['250', '20'])
})
