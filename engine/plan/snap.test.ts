import { expect, it } from 'vitest'

import { plan } from './fixtures'
import type { P } from './geometry'
import { snapEnd, snapPush } from './snap'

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
