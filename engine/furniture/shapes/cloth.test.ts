/*
 * Drapes a blanket over a box and fills a cushion at several levels of detail, then holds their
 * vertices to loose bounds, since folds and wrinkles shift single points.
 */
import { expect, it } from 'vitest'

import { block } from './blocks'
import { laid, pillow } from './cloth'
import { heightsOf } from './settle'

const pointsOf = ({ positions }: { positions: number[] }) =>
  Array.from({ length: positions.length / 3 }, (_, i) => positions.slice(i * 3, i * 3 + 3))

it.each(['planner', 'photo'] as const)('lays a blanket on a box, hanging over its edges (%s)', detail => {
  const below = heightsOf([block('photo', 0.8, 0.5, 0.6)], detail === 'photo' ? 0.015 : 0.04)
  const lay = () => laid(detail, below, { w: 1.3, l: 0.5, at: [0, 0], seed: 3 })
  const points = pointsOf(lay())
  // Stays 4 cm inside the box's edges at x = ±0.4 and z = ±0.3, where the cloth bends down.
  const onTop = points.filter(([x, , z]) => Math.abs(x) < 0.36 && Math.abs(z) < 0.26)
  // With no points the minimum would be Infinity and the maximum -Infinity, and both height checks
  // would pass.
  expect(onTop.length).toBeGreaterThan(5)
  expect(Math.min(...onTop.map(([, y]) => y))).toBeGreaterThan(0.495)
  expect(Math.max(...onTop.map(([, y]) => y))).toBeLessThan(0.56)
  // Cut 1.3 wide over a box of 0.8, it has about 0.25 to hang on each side.
  expect(Math.min(...points.map(([, y]) => y))).toBeLessThan(0.4)
  expect(Math.min(...points.map(([, y]) => y))).toBeGreaterThan(0)
  // the planner, the catalog and a photograph build it separately
  expect(lay().positions).toEqual(lay().positions)
})

it('fills a cushion to the size that was asked for', () => {
  for (const detail of ['far', 'planner', 'photo'] as const) {
    const points = pointsOf(pillow(detail, 0.5, 0.3, 0.14, { seed: 5 }))
    // Spans, not largest values: a pillow is centred in x and z but stands on y = 0.
    const extent = [0, 1, 2].map(c => Math.max(...points.map(p => p[c])) - Math.min(...points.map(p => p[c])))
    for (const [i, size] of [0.5, 0.3, 0.14].entries())
      expect(Math.abs(extent[i] - size), `${detail} ${'xyz'[i]}`).toBeLessThan(0.035)
  }
})
