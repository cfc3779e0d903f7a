/*
 * Checks what product cards say and show: sizes as text, the number of colour swatches, and
 * whether the way to a shop appears. The functions are called directly with small plain objects,
 * so no card is drawn.
 */
import { expect, test } from 'vitest'

import { countryOfTimeZone } from '@/models/catalog/countryOfTimeZone'
import { computeShowVisitStoreBT } from '@/models/catalog/visitStore'

import { dimensionsText, sizeTexts } from './productCardTexts'
import { shownVariations } from './shownVariations'

/**
 * Stands in for a product, as `dimensionsText` asks only for `getDimensions`. Sizes are in
 * millimetres: 1200 is told as 120 cm.
 */
const sized = (width: number, depth: number, height: number) => ({ getDimensions: () => ({ width, depth, height }) })

test('sizes are told in the measures of the user', () => {
  expect(dimensionsText(sized(1200, 600, 455), true)).toBe('120x60x45.5 cm')
  expect(dimensionsText(sized(1000, 500, 304.8), false)).toBe(`3' 3 3/8"x1' 7 11/16"x1'`)
  expect(dimensionsText({ getDimensions: () => null }, true)).toBeNull()

  // Height comes before width here and depth is left out: the texts must follow the fixed order of
  // width, depth, height and skip an unknown size.
  const known = [
    { id: 'height', defaultValue: 304.8 },
    { id: 'width', defaultValue: 455 },
  ]
  const told = (isMetric: boolean) => sizeTexts(known, isMetric).map(({ id, text }) => `${id} ${text}`)
  expect(told(true)).toEqual(['width 45.5 cm', 'height 30.48 cm'])
  expect(told(false)).toEqual([`width 1' 5 15/16"`, `height 1'`])
})

test('the last swatch counts the colours for which there is no room', () => {
  // At 137, three places fit, (137 + 8) / 48, but six colours need more, so one place goes to the
  // count and two swatches stay. At 280 exactly six fit and none is given up.
  expect([0, 137, 280, 1000].map(width => shownVariations(6, width))).toEqual([0, 2, 6, 6])
  expect(shownVariations(3, 137)).toBe(3)
})

test('the way to a shop shows where the brand sells and pays', () => {
  const shop = {
    brandID: 3,
    productSheetURL: 'https://brand.example/sofa',
    sponsorData: { offers: { 15: true }, geos: ['FR'] },
    countryCode: 'FR',
  }
  const unpaid = { ...shop, sponsorData: { offers: {}, geos: null } }
  expect(computeShowVisitStoreBT(shop)).toBe(true)
  expect(computeShowVisitStoreBT({ ...unpaid, showForAllSponsors: true, countryCode: null })).toBe(true)
  // Each case differs from the passing `shop` in one property, which shows that this property
  // alone is enough to hide the way to the shop.
  for (const hidden of [
    unpaid,
    { ...shop, countryCode: 'US' },
    { ...shop, countryCode: null },
    { ...shop, brandID: 15 },
    { ...shop, productSheetURL: null },
    { ...shop, sponsorData: undefined },
  ])
    expect(computeShowVisitStoreBT(hidden)).toBe(false)

  // The countries in which brands sell, by what a device there says of its time.
  const zones = 'Paris Brussels Zurich London Dublin Rome Berlin Madrid'.split(' ').map(city => `Europe/${city}`)
  expect([...zones, 'America/New_York', 'America/Los_Angeles', 'America/Toronto'].map(countryOfTimeZone)).toEqual(
    'FR BE CH GB IE IT DE ES US US CA'.split(' '),
  )
  expect(countryOfTimeZone('Etc/UTC')).toBeNull()
})
