/*
 * Checks on which sides `outerMeasures` writes the width and depth of a house, depending on where
 * gardens stick out. The sides are read from the signs of `out`; y grows downwards, so a positive
 * y means below.
 */
import { expect, it } from 'vitest'

import { outerMeasures } from './paths'
import { plan } from '../plan/fixtures'
import type { P } from '../plan/geometry'
import type { Wall } from '../plan/types'

const house: Record<string, P> = { a: [0, 0], b: [8000, 0], c: [8000, 6000], d: [0, 6000] }

it.each<[string, P[], string]>([
  ['nowhere', [], 'below, left'],
  ['to the left', [[-3000, 3000]], 'below, right'],
  ['to the right', [[11_000, 3000]], 'below, left'],
  ['below', [[4000, 9000]], 'above, left'],
  [
    'on all sides',
    [
      [-3000, 9000],
      [11_000, -3000],
    ],
    'below, left',
  ],
])('writes the size of a house with gardens %s where none lies, if it can', (_, gardens, where) => {
  const corners = { ...house, ...Object.fromEntries(gardens.map((end, i) => [i, end])) }
  // Each garden is a triangle: its far corner is tied to `a` and `b` by exterior walls, which
  // widen the ground but not the house.
  const edges = gardens.flatMap((_, i) =>
    [`a-${i}`, `b-${i}`].map((id): [string, Partial<Wall>] => [id, { kind: 'exterior' }]),
  )
  const measures = outerMeasures(plan(corners, ['a-b', 'b-c', 'c-d', 'd-a', ...edges]))
  const [across, along] = measures.map(({ out }) => out)
  expect(`${across[1] > 0 ? 'below' : 'above'}, ${along[0] < 0 ? 'left' : 'right'}`).toBe(where)
})
