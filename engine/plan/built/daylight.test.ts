/*
 * Checks the sun's direction, colour, strength and width that `daylightOf` derives from two angles
 * and a mood.
 */
import { expect, it } from 'vitest'

import { daylightOf } from './daylight'

it('comes from where the user has put the sun on the plan, lower in the evening', () => {
  // Reorders the result to plan x, plan y, height. With azimuth 0 and angle 1, sin 1 ≈ 0.84 gives
  // 0.8 along x, and cos 1 ≈ 0.54 gives a height of 0.5.
  const from = (azimuth: number, polarAngle = 1) => {
    const { x, y, z } = daylightOf({ azimuth, polarAngle }).sunAt
    return [x, z, y].map(n => Math.round(n * 10) / 10)
  }
  expect([from(0), from(Math.PI / 2), from(-Math.PI / 2, 1.4)]).toEqual([
    [0.8, 0, 0.5],
    [0, 0.8, 0.5],
    [0, -1, 0.2],
  ])
})

it('is golden in the evening, cold and soft in the north, and dim at night', () => {
  const [day, evening, nordic, night] = [
    daylightOf({ azimuth: 0, polarAngle: 0.8, mood: 'default' }),
    daylightOf({ azimuth: 0, polarAngle: 1.3, mood: 'golden_hour' }),
    daylightOf({ azimuth: 0, polarAngle: 0.9, mood: 'nordic' }),
    daylightOf({ azimuth: 0, polarAngle: Math.PI, mood: 'night' }),
  ]
  const lights = Object.entries({ day, evening, nordic, night })
  const by = (value: (light: typeof day) => number) =>
    lights.toSorted(([, a], [, b]) => value(b) - value(a)).map(([name]) => name)
  expect(by(({ sun }) => sun.r / sun.b)).toEqual(['evening', 'day', 'nordic', 'night'])
  // The evening is weaker because of its angle, not its mood: 1.3 brings 4.6 down to about 2.9.
  // The nordic mood starts from 1.5 and ends near 1.4.
  expect(by(({ sunPower }) => sunPower)).toEqual(['day', 'evening', 'nordic', 'night'])
  expect(by(({ sunWidth }) => sunWidth)[0]).toBe('nordic')
  expect(lights.flatMap(([name, { isNight }]) => (isNight ? name : []))).toEqual(['night'])
})
