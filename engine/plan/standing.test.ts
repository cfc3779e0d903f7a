/*
 * Checks what goes along when a piece of furniture changes, and where a copy finds room on a
 * table. Both tests draw on one crowded level, in which things stand on each other, on a shelf,
 * beside the desk and on a bunk bed around it.
 */
import { expect, it } from 'vitest'

import { emptyLevel } from './level'
import { freeOnTable, tableOf, withItem } from './standing'
import type { Item } from './types'

const item = (id: string, [x, y, z]: number[], [width, depth, height]: number[], angle = 0): Item => ({
  id,
  product: { dbId: id, type: 'productFurniture' },
  pos: { x, y, z },
  angle,
  size: { x: width, y: depth, z: height },
  values: {},
})

/**
 * Covers x from 200 to 1800 and y from 600 to 1400, with its top at 700.
 */
const desk = item('desk', [1000, 1000, 0], [1600, 800, 700])
/**
 * The lamp comes before the books that bear it, and the books before the desk, so the result can't
 * depend on the order of the items.
 */
const level = {
  ...emptyLevel('level', 'Ground floor', 0),
  items: [
    item('lamp', [1400, 1000, 750], [150, 150, 400]),
    item('books', [1400, 1000, 700], [200, 200, 50]),
    item('basket', [600, 1000, 300], [300, 300, 300]),
    desk,
    item('chair', [1000, 1300, 0], [500, 500, 900]),
    item('socket', [1000, 610, 300], [80, 20, 80]),
    item('bunk bed', [1000, 1000, 0], [2000, 1000, 1800]),
    item('pillow', [1000, 1000, 1800], [500, 500, 100]),
  ],
}

it('moves what stands on a piece, on other things or on a shelf, and nothing else', () => {
  // Lists only what else moves. On the desk of half the width, the lamp's 400 mm from the middle
  // become 200; the basket at 300 comes down to the new top at 200. On the higher desk it stays on
  // its shelf, so it isn't listed.
  const changes: Record<string, [Item, Record<string, number[]>]> = {
    moved: [
      { ...desk, pos: { x: 3000, y: 1500, z: 0 } },
      { lamp: [3400, 1500, 750], books: [3400, 1500, 700], basket: [2600, 1500, 300] },
    ],
    turned: [
      { ...desk, angle: Math.PI / 2 },
      { lamp: [1000, 1400, 750], books: [1000, 1400, 700], basket: [1000, 600, 300] },
    ],
    'made smaller and lower': [
      { ...desk, size: { x: 800, y: 800, z: 200 } },
      { lamp: [1200, 1000, 250], books: [1200, 1000, 200], basket: [800, 1000, 200] },
    ],
    'made larger': [
      { ...desk, size: { x: 2000, y: 900, z: 900 } },
      { lamp: [1400, 1000, 950], books: [1400, 1000, 900] },
    ],
    painted: [{ ...desk, values: { top: 'oak' } }, {}],
    'a thing on it moved': [{ ...level.items[1], pos: { x: 900, y: 900, z: 700 } }, { lamp: [900, 900, 750] }],
  }
  for (const [way, [changed, others]] of Object.entries(changes)) {
    // The socket is within the desk's outline and would go along if it weren't named here.
    const { items } = withItem(level, changed, ({ id }) => id === 'socket')
    const moved = items.flatMap(({ id, pos }, i) => {
      const isAsBefore = id === changed.id || JSON.stringify(pos) === JSON.stringify(level.items[i].pos)
      return isAsBefore ? [] : [[id, [pos.x, pos.y, pos.z].map(Math.round)]]
    })
    expect(Object.fromEntries(moved), way).toEqual(others)
  }
})

it('finds room for a copy on the same table', () => {
  const books = level.items[1]
  expect([tableOf(level.items, books), tableOf(level.items, desk)]).toEqual([desk, undefined])
  const copy = freeOnTable({ ...level, items: [books, desk] }, { ...books, id: 'copy' }, desk)
  // Steps are half the books' width, 100 mm, so the first ring still overlaps them. A missing copy
  // fails too, as its y is undefined.
  expect([copy?.pos.y, copy?.pos.z, Math.abs((copy?.pos.x ?? 0) - 1400) >= 200]).toEqual([1000, 700, true])
  expect(freeOnTable(level, { ...desk, id: 'copy' }, desk)).toBeUndefined()
})
