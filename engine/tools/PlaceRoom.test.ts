/*
 * Checks which side of a square home is suggested for its cut-out room, depending on the walls
 * that have windows.
 */
import { expect, it } from 'vitest'

import { beside } from './PlaceRoom'
import { opening } from '../fixtures/products'
import { cutOut } from '../plan/cut'
import { plan } from '../plan/fixtures'
import { bare } from '../plan/rooms'

it('suggests a place for a room before no window, as long as there is one', () => {
  const home = (...walls: string[]) =>
    plan({ a: [0, 0], b: [4000, 0], c: [4000, 4000], d: [0, 4000] }, ['a-b', 'b-c', 'c-d', 'd-a'], {
      rooms: [{ id: 'room', name: '', type: 15, inside: [2000, 2000], floor: bare, ceiling: bare }],
      openings: walls.map(wall => opening('window', wall, 2000, 1200, 1200, 900)),
    })
  const cut = cutOut(home(), 'room')
  const place = (...walls: string[]) => cut && beside(home(...walls), cut)
  // The walls b-c and c-d are the right and lower sides. Each window there moves the choice on:
  // right, below, then left.
  expect([place(), place('b-c'), place('b-c', 'c-d')]).toMatchObject([
    { x: 4000, y: 0 },
    { x: 0, y: 4000 },
    { x: -4000, y: 0 },
  ])
  // With one window on each side all places tie, and the first, on the right, wins.
  expect(place('a-b', 'b-c', 'c-d', 'd-a')).toMatchObject({ x: 4000, y: 0 })
})
