/*
 * Checks that rooms can be put into a plan and taken out of it while their neighbours stay intact.
 * Inserting and removing both return a new level, so `flat` serves every case unchanged.
 */
import { expect, it } from 'vitest'

import { cutOut, insertRoom, isOnRoom, removeRoom } from './cut'
import { areas, door, flat, nameOf, thing } from './fixtures'
import { outlineOf } from './outline'
import { shapedRoom } from './shapes'
import type { RoomCut } from './types'

it('puts a room against a wall: one wall stays between the two, every room keeps its name', () => {
  const cut = shapedRoom({ name: 'Kitchen', type: 12, width: 3, length: 5.8 })
  // Half the room's width and half a wall make 1500 + 100 = 1600, which lays its left wall onto
  // the one at 8000. Sharing that wall adds three walls instead of four.
  const level = insertRoom(flat, { cut, x: 8000 + 1600, y: 3000, angle: 0 }, nameOf)
  expect(areas(level)).toEqual([16.24, 17.4, 27.84])
  expect(level.walls).toHaveLength(flat.walls.length + 3)
  expect(level.rooms.map(r => r.name)).toEqual([...flat.rooms.map(r => r.name), 'Kitchen'])
  // Nothing in a second copy is tied to the first one.
  const [x, y] = cut.room.inside
  const furnished = { ...cut, openings: [door(cut.walls[0].id, 1500)], items: [thing(x, y)] }
  // The copies are 20 m apart, so they share no wall and every id must differ.
  const both = [0, 20_000].reduce(
    (l, down) => insertRoom(l, { cut: furnished, x: 20_000, y: down, angle: 0 }, nameOf),
    flat,
  )
  const ids = [both.rooms, both.corners, both.walls, both.openings, both.items].flatMap(all => all.map(({ id }) => id))
  expect(ids.filter((id, i) => ids.indexOf(id) < i)).toEqual([])
})

it('takes a room out with its contents and leaves its neighbour whole', () => {
  const [room] = flat.rooms
  const furnished = { ...flat, items: [{ ...thing(...room.inside), id: 'i' }] }
  const cut = cutOut(furnished, room.id) as RoomCut
  expect(cut).toMatchObject({ items: [{ id: 'i' }], walls: { length: 4 } })
  const [x, y] = room.inside
  // The room is 5.8 m long inside, so 2900 from its middle just reaches the walls.
  expect([-2900, 0, 2900, 3100].map(aside => isOnRoom(cut, [x, y + aside]))).toEqual([true, true, true, false])
  const rest = removeRoom(furnished, room.id, nameOf)
  expect(rest.rooms).toHaveLength(1)
  expect(rest.items).toEqual([])
  expect(outlineOf(rest).loose).toEqual([])
})
