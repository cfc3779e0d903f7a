/*
 * Checks which parts of a plan stop a walker, and where the walker ends up. Each case adds its
 * furniture to the same two rooms, builds the obstacles anew and walks from a point, so it tests
 * the choice of obstacles and the sliding together. Half a wall (100 mm) and the shoulders (230
 * mm) keep one 330 mm from an axis: 4000 - 330 = 3670.
 */
import { describe, expect, it } from 'vitest'

import { obstaclesOf, walked } from './walking'
import { plan } from '../fixtures'
import type { P } from '../geometry'
import type { Item, Opening } from '../types'

const product = { dbId: 'x', type: 'productFurniture' } as const
/**
 * The id is that of the wall, so a second door in the same wall needs its own, as `raised` has.
 */
const door = (wall: string, at: number): Opening => ({
  id: wall,
  product,
  wall,
  at,
  width: 900,
  height: 2050,
  altitude: 0,
  wallSide: 1,
  openingSide: 1,
  values: {},
})
/**
 * `pos` is the middle of the footprint at its underside: at y 2500, a depth of 600 begins at 2200,
 * and one stops at 2200 - 230 = 1970.
 */
const item = (x: number, y: number, z: number, height: number, angle = 0): Item => ({
  id: `${x} ${y}`,
  product,
  pos: { x, y, z },
  size: { x: 1000, y: 600, z: height },
  angle,
  values: {},
})

/** Two rooms of 4 × 4 m beside each other, with a door between them and one that leads out. */
const rooms = plan(
  { a: [0, 0], b: [4000, 0], c: [8000, 0], d: [8000, 4000], e: [4000, 4000], f: [0, 4000] },
  ['a-b', 'b-c', 'c-d', 'd-e', 'e-f', 'f-a', 'b-e'],
  {
    openings: [door('b-e', 2000), door('c-d', 2000), { ...door('b-e', 3200), id: 'raised', altitude: 150 }],
    rooms: [
      [2000, 2000],
      [6000, 2000],
    ].map(([x, y], i) => ({
      id: `${i}`,
      name: '',
      type: 0,
      inside: [x, y],
      floor: { orientation: 0, offset: [0, 0] },
      ceiling: { orientation: 0, offset: [0, 0] },
    })),
  },
)
const go = (from: P, by: P, items: Item[] = []) => walked(from, by, obstaclesOf({ ...rooms, items })).map(Math.round)

describe('walking at eye height', () => {
  // The second point is a movement, not a destination. The long one is walked in 1000 steps of 100
  // mm, each shorter than the shoulders, so that none can pass a wall unnoticed.
  it.each<[string, P, P, Item[], P]>([
    ['a wall stops', [2000, 1000], [5000, 0], [], [3670, 1000]],
    ['one slides along it', [3000, 500], [3000, 500], [], [3670, 1000]],
    ['a door lets through', [2000, 2000], [4000, 0], [], [6000, 2000]],
    ['one steps over the threshold of a door', [2000, 3200], [4000, 0], [], [6000, 3200]],
    ['a door to nowhere does not', [6000, 2000], [4000, 0], [], [7670, 2000]],
    ['furniture stops', [1000, 1000], [0, 2500], [item(1000, 2500, 0, 750)], [1000, 1970]],
    [
      'turned furniture stops where it stands',
      [1000, 800],
      [0, 2500],
      [item(1000, 2500, 0, 750, Math.PI / 2)],
      [1000, 1770],
    ],
    ['one walks over a rug', [1000, 1000], [0, 2000], [item(1000, 2500, 0, 20)], [1000, 3000]],
    ['one walks under a lamp', [1000, 1000], [0, 2000], [item(1000, 2500, 1900, 500)], [1000, 3000]],
    ['furniture set down on somebody lets them out', [1000, 2500], [2000, 0], [item(1000, 2500, 0, 750)], [3000, 2500]],
    ['a long step does not jump a wall', [2000, 1000], [100_000, 0], [], [3670, 1000]],
  ])('%s', (_, from, by, items, end) => {
    const [x, y] = go(from, by, items)
    expect(Math.hypot(x - end[0], y - end[1])).toBeLessThan(25)
  })
})
