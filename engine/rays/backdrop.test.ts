/*
 * Compares the mesh of the surroundings with the picture laid over it: which pixels its upper
 * corners show, and in which directions the picture's side edges fall.
 */
import { expect, it } from 'vitest'

import { surroundings } from './backdrop'
import { texture } from '../furniture/textures/textures'
import { places } from '../plan/order'

it('lets plain sky go on above the surroundings, and no tree that is cut off by their upper edge', () => {
  const trees: string[] = []
  for (const place of places.filter(place => place !== 'woods')) {
    const { size, color } = texture(place, 64)
    // Sum of the three channels, 0 to 765. The first row is the top of the picture, hence 1 - v.
    const bright = (u: number, v: number) => {
      const at = 4 * (Math.floor((1 - v) * size) * size + Math.floor(u * size))
      return color[at] + color[at + 1] + color[at + 2]
    }
    const { positions, uvs } = surroundings(place, [0, 0], 10)
    // Sorted, so that the middle value stands for the sky even if some trees reach the top row.
    const top = Array.from({ length: size }, (_, i) => bright(i / size, 0.99)).toSorted((a, b) => a - b)
    const sky = top[size / 2]
    for (let i = 0; i < uvs.length / 2; i++)
      if (positions[3 * i + 1] > 5.14 && Math.abs(bright(uvs[2 * i], uvs[2 * i + 1]) - sky) > 15) trees.push(place)
  }
  expect([...new Set(trees)]).toEqual([])
})

it('is nowhere mirrored where a window looks straight out of a house', () => {
  const { positions, uvs } = surroundings('garden', [0, 0], 10)
  const folds = new Set<number>()
  // Corners within 0.02 of the picture's left or right edge, where it turns back. Close to the
  // axis an angle says little, so those are left out.
  for (let i = 0; i < uvs.length / 2; i++)
    if (Math.abs(uvs[2 * i] - 0.5) > 0.48 && Math.hypot(positions[3 * i], positions[3 * i + 2]) > 1)
      folds.add(Math.round((Math.atan2(positions[3 * i + 2], positions[3 * i]) * 180) / Math.PI))
  // The diagonals, 45 degrees from each straight view along x or z.
  expect([...folds].toSorted((a, b) => a - b)).toEqual([-135, -45, 45, 135])
})
