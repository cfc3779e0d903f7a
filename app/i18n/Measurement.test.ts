/*
 * Checks the texts of feet and inches in both directions and the conversion between units. Tables
 * pin single values, and loops then cover round trips that no table could list.
 */
import { describe, expect, it } from 'vitest'

import { Measurement, Unit } from './Measurement'

describe('feet and inches', () => {
  // 304.5 mm is 11.988 inches, which rounds up to 12" and isn't carried into a foot; 305 mm leaves
  // 0.2 mm over the foot, which rounds away.
  it.each([
    [0, '0"'],
    [0.3, '0"'],
    [1, '1/16"'],
    [17.5, '11/16"'],
    [25.4, '1"'],
    [152.4, '6"'],
    [300, '11 13/16"'],
    [304.5, '12"'],
    [304.8, "1'"],
    [305, "1'"],
    [457.2, `1' 6"`],
    [500, `1' 7 11/16"`],
    [609.3, `1' 12"`],
    [914.4, "3'"],
    [1000, `3' 3 3/8"`],
    [2500, `8' 2 7/16"`],
    [2600, `8' 6 3/8"`],
  ])('%d mm is %s', (millimetres, text) => expect(Measurement.getImperialDisplayValue(millimetres)).toBe(text))

  // A number without a mark counts as 0, but one that follows the feet, as in `9'6`, is taken as
  // inches. A fraction over zero isn't read as one, so no division by zero gets out.
  it.each([
    [`8' 2 7/16"`, 250.03125],
    [`1' 7 11/16"`, 50.00625],
    ['11/16"', 1.74625],
    [`1' 12"`, 60.96],
    ['6"', 15.24],
    ["10'", 304.8],
    ['', 0],
    ['12', 0],
    ['9’ 6”', 289.56],
    ['6.5"', 16.51],
    ["9,5'", 289.56],
    ["9'6", 289.56],
    ["9' 6 1/2", 290.83],
    ['9 ft 6 in', 289.56],
    ['9ft 6-1/2in.', 290.83],
    ["9'-6½”", 290.83],
    ['114 inches', 289.56],
    ["9 1/2'", 289.56],
    ['5 1/0"', 0],
    ['1/0"', 0],
  ])('%s is %d cm', (text, centimetres) =>
    expect(Measurement.convertImperialDisplayValueToMetric(text)).toBeCloseTo(centimetres, 9),
  )

  it('reads every text that it writes, to a sixteenth of an inch', () => {
    for (let feet = 1; feet <= 200; feet++) expect(Measurement.getImperialDisplayValue(feet * 304.8)).toBe(`${feet}'`)
    // The step of 3.7 mm lands at varying distances from the sixteenths. Rounding to the nearest
    // one errs by at most half of 25.4 / 16 mm, hence 25.4 / 32; the 0.01 leaves room for rounding
    // inside.
    for (let millimetres = 0; millimetres < 20000; millimetres += 3.7) {
      const text = Measurement.getImperialDisplayValue(millimetres)
      expect(Math.abs(Measurement.convertImperialDisplayValueToMetric(text) * 10 - millimetres)).toBeLessThan(
        25.4 / 32 + 0.01,
      )
    }
  })
})

describe('conversion', () => {
  // Results are compared as a ratio to 1, so 0.0032808 and 39370 are held to the same relative
  // precision. A mile is 1.6093471 km directly but 1609.3636 m by way of feet, because the factors
  // are rounded.
  it.each([
    [1, Unit.Inches, Unit.Meters, 0.0254003],
    [1, Unit.Inches, Unit.Centimeters, 2.5400051],
    [1, Unit.Miles, Unit.Kilometers, 1.6093471],
    [1, Unit.Miles, Unit.Meters, 1609.3636],
    [1, Unit.Millimeters, Unit.Feet, 0.0032808],
    [1, Unit.Kilometers, Unit.Inches, 39370],
    [7, Unit.Feet, Unit.Feet, 7],
  ])('%d of unit %d in unit %d', (value, from, to, result) =>
    expect(Measurement.convert(value, from, to) / result).toBeCloseTo(1, 6),
  )

  it('reaches every unit from every other and refuses what is none', () => {
    // A numeric enum also maps its numbers back to names, so the names have to be filtered out.
    const units = Object.values(Unit).filter(unit => typeof unit === 'number')
    // Way and return can use different factors: 5 inches go to metres through feet and come back
    // through centimetres as about 5.00005.
    for (const from of units)
      for (const to of units) expect(Measurement.convert(Measurement.convert(5, from, to), to, from)).toBeCloseTo(5, 2)
    expect(() => Measurement.convert(1, 9 as Unit, Unit.Feet)).toThrow('Invalid Unit (from type).')
  })

  it('adds and multiplies lengths of different units', () => {
    const lengths = [new Measurement(2, Unit.Meters), new Measurement(50, Unit.Centimeters)]
    expect([Measurement.sum(Unit.Meters, lengths), Measurement.product(Unit.Meters, lengths)]).toEqual([2.5, 1])
    // A sum starts from 0, and `toEqual` takes NaN as equal to NaN.
    expect([Measurement.sum(Unit.Feet, []), Measurement.product(Unit.Feet, [])]).toEqual([0, NaN])
  })
})
