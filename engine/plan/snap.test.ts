/*
 * Checks where the ends of walls, pushed walls and whole rooms land when they are put down
 * roughly. Most cases share one small home, with coordinates chosen so that a single rule of
 * snapping decides; slanted walls and neighbouring rooms bring plans of their own.
 */
import { expect, it } from 'vitest'

import { insertRoom } from './cut'
import { areas, hardCases, nameOf, plan } from './fixtures'
import { distance, type P } from './geometry'
import { shapedRoom } from './shapes'
import { snapEnd, snapPush, snapRoom } from './snap'
import type { Level, Placing } from './types'

/**
 * A room of 4 by 3 m between the middle lines, with a wall from e that ends in the open at f.
 */
const home = plan({ a: [0, 0], b: [4000, 0], c: [4000, 3000], d: [0, 3000], e: [1500, 0], f: [1500, 1200] }, [
  'a-e',
  'e-b',
  'b-c',
  'c-d',
  'd-a',
  'e-f',
])

// Without a reach of its own, a case has 100 mm. Past a corner, e is 322 mm away and within the
// reach of 400, but it lies beside the straight line, where only half the reach counts. The last
// case stops 290 mm before a wall with a reach of 275, so it stays put.
it.each<[where: string, to: P, drawn: P, from?: P, reach?: number]>([
  ['on a corner', [60, 50], [0, 0]],
  ['where another ends in the open', [1580, 1240], [1500, 1200], [3900, 1240]],
  ['on a wall', [2500, 70], [2500, 0]],
  ['on the edge of a wall', [2500, 130], [2500, 0]],
  ['where the edges of two walls meet', [1510, 110], [1500, 0]],
  ['in a column with a corner', [4050, 5000], [4000, 5000]],
  ['in a row with a corner', [7000, 3060], [7000, 3000]],
  ['in a row with the edge of a corner', [7010, 3120], [7000, 3000], [7000, 1000]],
  ['in the open', [7000, 5000], [7000, 5000]],
  ['straight on', [8000, 1660], [8000, 1600], [6000, 1600]],
  ['aslant', [8000, 6060], [8030, 6030], [7000, 5000]],
  ['straight on up to a wall', [3950, 2060], [4000, 2000], [2000, 2000]],
  ['straight on past a corner', [1180, 40], [1170, 0], [1170, 2900], 400],
  ['short of another', [2500, 2710], [2500, 2710], [2500, 0], 275],
])('ends a wall %s where the finger comes near that', (_, to, drawn, from, reach = 100) => {
  expect(snapEnd(home, to, reach, from).p.map(Math.round)).toEqual(drawn)
})

it.each<[plan: string, to: P, from: P]>([
  ['narrow angle', [2125, -430], [5120, -430]],
  ['any angle, any thickness', [0, 1950], [0, 5600]],
])('ends a wall where the finger is, also beside slanted walls: %s', (name, to, from) => {
  // This limits how far the end may jump, not where it lands: where lines meet at a narrow angle,
  // their crossing can be far from the finger.
  expect(distance(snapEnd(hardCases[name], to, 170, from).p, to)).toBeLessThan(400)
})

it('pushes a wall by whole centimetres, or until it is in line with another', () => {
  // Only the part across the wall counts, so the 20 is dropped. From x = 4000, the wall e-f is at
  // -2500: -2460 is 40 away from that, within 0.6 of the reach, while -833 has no wall near and is
  // rounded.
  const pushed = (by: number) => snapPush(home, 'b-c', [by, 20], 100).p.map(Math.round)
  expect([pushed(-833), pushed(-2460)]).toEqual([
    [-830, 0],
    [-2500, 0],
  ])
  // The next part of the same straight wall doesn't hold it back.
  expect(snapPush(home, 'a-e', [0, 40], 100).p[1]).toBe(40)
})

it('shares the wall beside a room that is put down roughly, so that all keep their sizes', () => {
  // A new room lies around 0, 0, so it is shifted until its leftmost and topmost corners are at
  // the given place.
  const at = (left: number, top: number, width: number, length: number) => {
    const cut = shapedRoom({ name: '', type: 12, width, length })
    const [x, y] = (['x', 'y'] as const).map(axis => Math.min(...cut.corners.map(corner => corner[axis])))
    return { cut, x: left - x, y: top - y, angle: 0 }
  }
  const put = (level: Level, placing: Placing) => insertRoom(level, placing, nameOf)
  const home = put(put(plan({}, []), at(0, 0, 5.8, 5.8)), at(6000, 0, 3.5, 3.4))
  // The right wall is nearer to being in line with the one above than the left one is to the wall that it belongs on.
  const level = put(home, snapRoom(home, at(5940, 3640, 3.54, 3), 250))
  expect(areas(level)).toEqual([10.62, 11.9, 33.64])
})
