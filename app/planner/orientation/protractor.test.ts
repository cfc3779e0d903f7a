/*
 * Checks the angle arithmetic of a drag and the choice of the next proposal with plain numbers,
 * without rendering a component.
 */
import { expect, test } from 'vitest'

import { degreesText, halfTurnOn, nextPlace, touchedAngle } from './protractor'

const { PI } = Math

test('a covering turns by what the finger sweeps, wherever it was grabbed', () => {
  // The right edge has angle 0, which halfTurnOn makes −π, so the offset becomes 1.5π.
  const held = PI / 2
  const offset = held - halfTurnOn(touchedAngle(100, 50))
  const at = (x: number, y: number) => halfTurnOn(touchedAngle(x, y) + offset)
  expect(at(100, 50)).toBeCloseTo(held)
  // The top adds a quarter turn, and π/2 + 1.5π is a full turn: rounding decides whether that
  // wraps to −π or stays just under π. The expectation follows the sign and accepts both.
  expect(at(50, 0)).toBeCloseTo(PI - 2 * PI * Number(at(50, 0) < 0))
  expect(at(50, 100)).toBeCloseTo(0)
  expect([PI / 2, -PI / 2, 0, -PI].map(degreesText)).toEqual(['-90°', '90°', '0°', '180°'])
})

/**
 * Sorted by rising orientation, as nextPlace requires.
 */
const quarters = [0, PI / 2, PI, 1.5 * PI].map(orientation => ({ orientation }))

test.each([
  ['forward', { orientation: PI / 2 }, 2],
  ['backward', { orientation: PI / 2 }, 0],
  ['backward', { orientation: PI / 2, place: 0 }, 3],
  ['forward', { orientation: 0, place: 3 }, 0],
  ['forward', { orientation: 1.5 * PI }, 3],
  ['backward', { orientation: -1 }, 0],
] as const)('the next proposal %s from %o stands at %i', (way, held, place) => {
  expect(nextPlace(quarters, held, way)).toBe(place)
  // With one proposal and no place, either direction ends at index 0.
  expect(nextPlace(quarters.slice(0, 1), { ...held, place: undefined }, way)).toBe(0)
})
