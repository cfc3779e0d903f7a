/*
 * Checks which floor counts as reachable in a room without doors, where `walked` falls back to the
 * largest free area.
 */
import { expect, it } from 'vitest'

import { Paths } from './Paths'
import { spaceOf } from './space'
import { plan } from '../plan/fixtures'
import { bare } from '../plan/rooms'

it('counts only the larger part of a divided room without a door as floor that people reach', () => {
  const level = plan({ a: [0, 0], b: [6000, 0], c: [6000, 3000], d: [0, 3000] }, ['a-b', 'b-c', 'c-d', 'd-a'], {
    rooms: [{ id: 'room', name: '', type: 15, inside: [1000, 1000], floor: bare, ceiling: bare }],
  })
  const space = spaceOf(level, 'room')
  if (!space) throw new Error('No room')
  const paths = new Paths(space)
  // `w` and `d` are half sizes: a depth of 1500 around y 1500 covers 0 to 3000, the whole room,
  // and so divides it at x 2000.
  const at = (x: number, depth: number) => ({ x, y: 1500, c: 1, s: 0, w: 200, d: depth })
  paths.block(at(2000, 1500))
  const seen = paths.walked()
  expect([800, 4500].map(x => seen && paths.isReached(seen, at(x, 200)))).toEqual([false, true])
})
