import { expect, it } from 'vitest'

import { insertRoom } from './cut'
import { areas, nameOf, plan } from './fixtures'
import type { P } from './geometry'
import { shapedRoom } from './shapes'
import { snapEnd, snapPush, snapRoom } from './snap'
import type { Level, Placing } from './types'

const home = plan({ a: [0, 0], b: [4000, 0], c: [4000, 3000], d: [0, 3000], e: [1500, 0], f: [1500, 1200] }, [
  'a-e',
  'e-b',
  'b-c',
  'c-d',
  'd-a',
  'e-f',
])

it.each<[where: string, to: P, drawn: P, from?: P]>([
  ['on a corner', [60, 50], [0, 0]],
  ['on a wall', [2500, 70], [2500, 0]],
  ['in a column with a corner', [4050, 5000], [4000, 5000]],
  ['in a row with a corner', [7000, 3060], [7000, 3000]],
  ['in the open', [7000, 5000], [7000, 5000]],
  ['straight on', [8000, 1660], [8000, 1600], [6000, 1600]],
  ['aslant', [8000, 6060], [8030, 6030], [7000, 5000]],
  ['straight on up to a wall', [3950, 2060], [4000, 2000], [2000, 2000]],
])('ends a wall %s where the finger comes near that', (_, to, drawn, from) => {
  expect(snapEnd(home, to, 100, from).p.map(Math.round)).toEqual(drawn)
})

it('pushes a wall by whole centimetres, or until it is in line with another', () => {
  const pushed = (by: number) => snapPush(home, 'b-c', [by, 20], 100).p.map(Math.round)
  expect([pushed(-833), pushed(-2460)]).toEqual([
    [-830, 0],
    [-2500, 0],
  ])
  // The next part of the same straight wall doesn't hold it back.
  expect(snapPush(home, 'a-e', [0, 40], 100).p[1]).toBe(40)
})

it('shares the wall beside a room that is put down roughly, so that all keep their sizes', () => {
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
