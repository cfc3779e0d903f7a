/*
 * Checks that sizes typed or shown in feet agree with the m² and cm that are stored.
 */
import { expect, test } from 'vitest'

import { readTyped } from '@/components/fields/sliderRules'

import { ROOM_SURFACE_BOUNDARIES as AREA, WALLS_HEIGHT_BOUNDARIES as HEIGHT } from './roomDrawing'
import { areaField, areaWithin, heightField, wholeWithin } from './sizeFields'

test('users of feet see and write feet, and the room is still stored in metres', () => {
  const { area, height } = { area: areaField.imperial, height: heightField.imperial }
  expect([area.formatValue?.(AREA.default), height.formatValue?.(HEIGHT.default)]).toEqual(['215', `8' 2 7/16"`])
  // The area keeps two decimals, while the height below is rounded from about 274.3 to whole
  // centimetres.
  expect(areaWithin(area.parseValue?.('1000') ?? 0, AREA)).toBe(92.91)
  expect(wholeWithin(height.parseValue?.("9'") ?? 0, HEIGHT)).toBe(274)
})

test('a decimal comma is read in both, and one between thousands of square feet', () => {
  expect(readTyped('12,5', [AREA.min, AREA.max], areaField.metric.parseValue)).toEqual({ value: 12.5 })
  // Only a comma before exactly three final digits is dropped, so this one stays a decimal comma
  // and 107.6 ft² gives about 10 m².
  expect(areaField.imperial.parseValue?.('107,6')).toBeCloseTo(10, 2)
  expect(areaField.imperial.parseValue?.('1,000')).toBeCloseTo(92.91, 1)
})
test('a height without a unit counts as none', () => {
  expect(readTyped('9', [HEIGHT.min, HEIGHT.max], heightField.imperial.parseValue).error).toBe('NaN')
})
