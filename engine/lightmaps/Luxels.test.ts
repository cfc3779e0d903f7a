/*
 * Lays luxels on a single bare wall at several heights and checks that their places cover it
 * without touching its outline.
 */
import { expect, it } from 'vitest'

import { fineGrain, luxelLength, luxelsOf } from './Luxels'
import { material } from '../furniture/materials'
import { pack } from '../rays/packed'
import { roofOf } from '../rays/roof'

it('no light is asked for in the very line where a wall meets the ceiling or a window', () => {
  const [width, texel] = [3, 0.04]
  // At some of these heights, the ceiling cuts the texels right through their middle.
  for (const height of [2.4, 2.42, 2.44, 2.46, 2.48, 2.5]) {
    const wall = {
      positions: new Float32Array([0, 0, 0, width, 0, 0, width, height, 0, 0, height, 0]),
      normals: new Float32Array([0, 0, 1, 0, 0, 1, 0, 0, 1, 0, 0, 1]),
      uvs: new Float32Array(8),
      indices: new Uint32Array([0, 1, 2, 0, 2, 3]),
      material: material('linen #c9bba4'),
    }
    const scene = pack([{ parts: [wall] }], roofOf(undefined), 1)
    const { at, count } = luxelsOf(scene, { ...fineGrain, texel }, () => true)
    const places = Array.from({ length: count }, (_, i) => at.subarray(i * luxelLength, (i + 1) * luxelLength))
    // The sixth number is the direction's z, which is 1 on this wall and 0 in texels that keep
    // nothing.
    const kept = places.filter(([, , , , , away]) => away)
    // Without this, an empty list would pass below, as its minimum is Infinity.
    expect(kept.length).toBeGreaterThanOrEqual(Math.floor(width / texel) * Math.floor(height / texel))
    const nearest = kept.map(([x, y]) => Math.min(x, width - x, y, height - y))
    // Places tested inside a triangle keep 0.05 × 0.04 = 0.002 m; those drawn in from an edge keep
    // at least 0.002 × 2.4 / 3 = 0.0016 m.
    expect(Math.min(...nearest)).toBeGreaterThan(0.0005)
  }
})
