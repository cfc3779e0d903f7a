/*
 * Shoots rays at packed models and checks the place from which light leaves a surface again: the
 * hit, moved by the lift and a little along the smooth direction. `first` finds the triangle and
 * fills `met`, from which `read` then sets the numbers of the one `Surface`. Both are overwritten
 * by the next ray, so each round uses them before it goes on.
 */
import { SphereGeometry } from 'three'
import { expect, it } from 'vitest'

import { Surface } from './Surface'
import { pack } from './packed'
import { raysIn } from './rays'
import { roofOf } from './roof'
import type { Triple } from './view'
import { kinds } from '../furniture/kinds'
import { material } from '../furniture/materials'

it('light that grazes a ball of a few triangles leaves no triangle of it dark', () => {
  const { attributes, index } = new SphereGeometry(0.3, 24, 16)
  const ball = {
    positions: new Float32Array(attributes.position.array),
    normals: new Float32Array(attributes.normal.array),
    uvs: new Float32Array(attributes.uv.array),
    indices: new Uint32Array(index?.array ?? []),
    material: material('linen #c9bba4'),
  }
  const scene = pack([{ parts: [ball] }], roofOf(undefined), 1)
  const { first, open, met } = raysIn(scene)
  const surface = new Surface(scene)
  // Of length 1 (0.64 + 0.2304 + 0.1296), so that its product with the smooth direction is a
  // cosine.
  const sun: Triple = [0.8, 0.48, 0.36]
  const dark: number[] = []
  let grazed = 0
  for (let i = 0; i < 2000; i++) {
    // Seen from all around, with the light beside it.
    const [turn, rise] = [i * 2.4, ((i % 19) - 9) / 10]
    const [x, z] = [Math.cos(turn), Math.sin(turn)]
    // Level rays from 1 m away towards the axis, at heights from -0.27 to 0.27, within the radius
    // of 0.3.
    const t = first(x, 0.3 * rise, z, -x, 0, -z)
    const [far, u, v] = met
    if (t < 0 || !surface.read(t, u, v, -x, 0, -z, false)) continue
    const { smoothX, smoothY, smoothZ, liftX, liftY, liftZ } = surface
    // Keeps light that falls about 78 to 89 degrees off the smooth direction, where flat
    // neighbours most easily cast a shadow.
    const towards = sun[0] * smoothX + sun[1] * smoothY + sun[2] * smoothZ
    if (towards < 0.02 || towards > 0.2) continue
    grazed++
    const off = 1e-4
    // The ray runs along (-x, 0, -z), so after `far` it is at x * (1 - far), and its height is
    // unchanged.
    const from: Triple = [
      x * (1 - far) + liftX + smoothX * off,
      0.3 * rise + liftY + smoothY * off,
      z * (1 - far) + liftZ + smoothZ * off,
    ]
    if (!open(...from, ...sun, 9)) dark.push(i)
  }
  // Without enough grazing hits, the empty list below would prove nothing.
  expect(grazed).toBeGreaterThan(50)
  expect(dark).toEqual([])
})

it('the round lower edge of a bathtub does not bulge through the floor, where the sky would light it', () => {
  const scene = pack([{ parts: kinds.bathtub.build({ style: 'oval' }, 'photo').parts }], roofOf(undefined), 1)
  const { first, met } = raysIn(scene)
  const surface = new Surface(scene)
  let [seen, below] = [0, 0]
  for (let i = 0; i < 2000; i++) {
    // Heights from 0.1 to 5 mm, around the 0.5 mm at which `lift` stops a bulge.
    const [x, y, z] = [Math.cos(i * 2.4), (1 + (i % 50)) / 10_000, Math.sin(i * 2.4)]
    const t = first(x * 2, y, z * 2, -x, 0, -z)
    if (t < 0 || !surface.read(t, met[1], met[2], -x, 0, -z, false)) continue
    seen++
    // At 2 mm, a lift of -5 mm is cut to three tenths, -1.5 mm, which ends 0.5 mm above the floor;
    // the last step takes at most 0.1 mm more.
    if (y + surface.liftY + surface.smoothY * 1e-4 < 0) below++
  }
  expect(seen).toBeGreaterThan(500)
  expect(below).toBe(0)
})
