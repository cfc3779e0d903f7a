/*
 * Checks in one test how lengths and areas are written, read back and rounded in metric and
 * imperial units.
 */
import { expect, it } from 'vitest'

import { lengthText, readLength, rulerLength, shownArea, shownLength } from './units'

it('writes and reads lengths in the user’s unit', () => {
  for (const [mm, text] of [
    [0, '0"'],
    [17.5, '11/16"'],
    [304.5, '12"'],
    [305, "1'"],
    [500, `1' 7 11/16"`],
    [2500, `8' 2 7/16"`],
  ] as const) {
    expect(lengthText(mm, true)).toBe(text)
    // The text is rounded to sixteenths of an inch, which loses up to 0.8 mm; NaN makes unreadable
    // text fail here.
    expect(Math.abs((readLength(text, true) ?? NaN) - mm)).toBeLessThan(1)
  }
  expect(readLength('6’ 1”', true), 'what phones write').toBeCloseTo(73 * 25.4)
  expect([lengthText(2505, false), readLength('12,5', false), readLength('', false)]).toEqual(['250.5', 125, undefined])
  expect(['12', '0'].map(text => readLength(text, true))).toEqual([undefined, 0])
  expect(['en-GB', 'fr-FR'].map(language => shownLength(7800, false, language))).toEqual(['7.80 m', '7,80 m'])
  // Plan labels round to whole inches: 191.8 becomes 192, which is 16 feet.
  expect(shownLength(4872, true, 'en-GB')).toBe("16'")
  expect([true, false].map(imperial => shownArea(20e6, imperial, 'en-GB'))).toEqual(['215 ft²', '20.0 m²'])
  const rulers = Array.from({ length: 80 }, (_, i) => (i + 5) / 1000).map(scale => rulerLength(scale, false) * scale)
  // At 0.04 pixels per mm, 1 m gives exactly 40 and is passed over, so 2 m gives 80.
  expect([Math.min(...rulers) > 40, Math.max(...rulers) <= 80]).toEqual([true, true])
})
