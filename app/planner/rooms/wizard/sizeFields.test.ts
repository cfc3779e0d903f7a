import { expect, test } from 'vitest'

import { readTyped } from '@/components/fields/sliderRules'

import { ROOM_SURFACE_BOUNDARIES as AREA, WALLS_HEIGHT_BOUNDARIES as HEIGHT } from './roomDrawing'
import { areaField, heightField, wholeWithin } from './sizeFields'

test('imperial users see and write feet, the room keeps its metres', () => {
  const { area, height } = { area: areaField.imperial, height: heightField.imperial }
  expect([area.formatValue?.(AREA.default), height.formatValue?.(HEIGHT.default)]).toEqual(['215', `8' 2 7/16"`])
  expect(wholeWithin(area.parseValue('1000'), AREA)).toBe(93)
  expect(wholeWithin(height.parseValue("9'"), HEIGHT)).toBe(274)
})

test.each([
  ['150', 'out-of-boundaries'],
  ['12,5', 'NaN'],
  ['many', 'NaN'],
  ['12.5', undefined],
])('%s m²: %s', (text, error) => {
  expect(readTyped(text, [AREA.min, AREA.max], areaField.metric.parseValue).error).toBe(error)
})
test('a height without a mark says nothing', () => {
  expect(readTyped('9', [HEIGHT.min, HEIGHT.max], heightField.imperial.parseValue).error).toBe('NaN')
})
