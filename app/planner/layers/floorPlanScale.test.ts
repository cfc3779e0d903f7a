/*
 * Checks that lengths are read from the field's text into millimetres and written back in the form
 * the field reads, in metric and imperial units.
 */
import { expect, test } from 'vitest'

import { preferLanguages } from '@/platform/locale.node'

import { readScale, scaleText } from './floorPlanScale'

// 60000 is above the upper limit of 50,000 cm, and 0 below the lower one of 5. 9' 10" is 118
// inches, and 118 × 25.4 = 2997.2 mm.
test.each([
  ['300', true, 3000],
  ['123,5', true, 1235],
  ['.', true, undefined],
  ['0', true, undefined],
  ['60000', true, undefined],
  [`9' 10"`, false, 2997.2],
  ['.', false, undefined],
])('%s (metric: %s) is %s mm', (text, isMetric, millimetres) => {
  expect(readScale(text, isMetric)).toBe(millimetres)
})
test('a length is written as its field reads it', () => {
  expect([scaleText(2500, true), scaleText(6000.04, true), scaleText(2500, false)]).toEqual([
    '250',
    '600',
    `8' 2 7/16"`,
  ])
  // From here on a comma is written, and reading must take both comma and point.
  preferLanguages('fr-FR')
  const french = scaleText(1235, true)
  expect([french, readScale(french, true), readScale('123.5', true)]).toEqual(['123,5', 1235, 1235])
})
