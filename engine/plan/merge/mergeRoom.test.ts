/*
 * Checks what becomes of a room that was copied out of a level, changed, and brought back after
 * the level had changed too. Each test cuts a room for `begun`, derives the plan's later state and
 * the changed copy from it, and compares the merged level by floor areas, positions or coverings.
 * Between them the cases reach the contents-only path, the rebuilding path and the refusal of
 * `mergeRoom`. The tests share `flat`, so they spread it into new levels instead of writing to it.
 */
import { expect, it } from 'vitest'

import { cutOut, insertRoom } from '../cut'
import { edit, pushWall, removeWalls } from '../edit'
import { areas, door, flat, nameOf, place, thing } from '../fixtures'
import { mergeRoom } from './mergeRoom'
import { outlineOf, roomFaces } from '../outline'
import { bare } from '../rooms'
import { shapedRoom } from '../shapes'
import type { Level, Room, RoomCut, Surface, Wall } from '../types'

/**
 * The cast hides the undefined that `mergeRoom` returns for a refused merge, so a test that
 * expects a refusal has to ask for it.
 */
const merged = (level: Level, begun: RoomCut, changed: RoomCut) => mergeRoom(level, begun, changed, nameOf) as Level

it('takes work on a room along to where the room was moved, and turned, meanwhile', () => {
  const cut = shapedRoom({ name: 'Garage', type: 9, shape: 'L', surface: 20 })
  const drawn = insertRoom(flat, { cut, x: 0, y: 20_000, angle: 0 }, nameOf)
  const from = cutOut(drawn, cut.room.id) as RoomCut
  const level = insertRoom(flat, { cut: from, x: 20_000, y: -5000, angle: Math.PI / 2 }, nameOf)
  // The same cut is given twice, so nothing counts as built and the walls must stay where the
  // level has them.
  const back = merged(level, from, from)
  expect(areas(back)).toEqual(areas(level))
  expect(back.rooms).toHaveLength(3)
})

it.each([
  ['pushed one way', (l: Level) => pushWall(l, 'e-f', [-1000, 0])],
  ['pushed the other way', (l: Level) => pushWall(l, 'e-f', [1000, 0])],
  ['removed', (l: Level) => removeWalls(l, ['e-f'])],
])('takes furniture into a room whose wall was %s meanwhile, but no other walls', (_, change) => {
  // With the wall at x 3000, a push to 2000 passes the thing at 2500, and one to 4000 passes that
  // at 3500.
  const places = [1500, 2500, 3500, 5500]
  const house = { ...flat, items: places.map(x => thing(x, 3000)) }
  const level = edit(house, change, nameOf)
  // The ids come from the changed level, as a room that went with its wall would have no cut
  // there.
  for (const { id } of level.rooms) {
    const begun = cutOut(house, id) as RoomCut
    // What the wall has left to the neighbour isn't the room's any more.
    const gone = begun.items.find(({ pos }) => [1500, 5500].includes(pos.x))
    const others = begun.items.filter(item => item !== gone)
    // Both places stay in their room however the wall was pushed: 1000 is left of 2000, and 7000
    // is right of 4000.
    const added = begun.room.inside[0] < 3000 ? 1000 : 7000
    const next = merged(level, begun, { ...begun, items: [...others, thing(added, 1000)] })
    expect(areas(next)).toEqual(areas(level))
    const left = places.filter(x => x !== gone?.pos.x)
    expect(next.items.map(({ pos }) => pos.x).sort((a, b) => a - b)).toEqual([...left, added].sort((a, b) => a - b))
    const pushed = edit(house, l => pushWall(l, 'd-a', [-500, 0]), nameOf)
    const isOwn = cutOut(pushed, id)?.walls.some(wall => wall.id === 'd-a')
    // Now both have built, the plan at e-f and the copy at d-a. Neither version has the present
    // walls, so one change would be lost and the merge is refused. A room without d-a is skipped,
    // as its copy has no such change.
    if (isOwn) expect(merged(level, begun, cutOut(pushed, id) as RoomCut)).toBeUndefined()
  }
})

it('leaves a room where it was moved and turned meanwhile, and its new neighbour’s window', () => {
  const cut = shapedRoom({ name: 'Garage', type: 9, width: 3, length: 5 })
  const [x, y] = cut.room.inside
  const drawn = insertRoom(
    flat,
    { cut: { ...cut, items: [thing(x + 500, y + 1000)] }, x: 0, y: 20_000, angle: 0 },
    nameOf,
  )
  const before = cutOut(drawn, cut.room.id) as RoomCut
  // The door is added after `before` was cut, so the copy knows nothing of it and the merge must
  // take it from the level.
  const house = { ...flat, openings: [...flat.openings, door('b-c', 3000)] }
  const right = Math.max(...before.corners.map(corner => corner.x)) - before.room.inside[0]
  // A half turn swaps left and right, so the inside point goes `right` beyond x 8000 and the
  // room's former right edge lands on wall b-c.
  const at = { x: 8000 + right - before.room.inside[0], y: 3000 - before.room.inside[1] }
  const level = insertRoom(house, { cut: before, ...at, angle: Math.PI }, nameOf)
  const next = merged(level, before, { ...before, items: [...before.items, thing(...before.room.inside)] })
  expect(areas(next)).toEqual(areas(level))
  expect(place(next, 'door b-c')).toEqual([8000, 3000])
  // Measured from the inside point, the first thing's offset of 500, 1000 becomes -500, -1000 by
  // the half turn. Rounding drops the trifle that turning leaves.
  const [own, added] = next.items.map(({ pos }) => [pos.x - 8000 - right, pos.y - 3000].map(Math.round))
  expect([own, added]).toEqual([
    [-500, -1000],
    [0, 0],
  ])
})

it('replaces a room by its changed copy, doors of shared walls included', () => {
  const [room] = flat.rooms
  const inner = flat.walls.find(w => w.id === 'e-f')
  const level = { ...flat, openings: [...flat.openings, { ...door('e-f', 2000), id: 'inner' }] }
  const cut = cutOut(level, room.id)
  if (!cut || !inner) throw new Error('no room')
  const changed = { ...cut, openings: cut.openings.map(o => (o.id === 'inner' ? { ...o, at: 4500 } : o)) }
  for (const [given, y] of [
    [cut, 2000],
    [changed, 4500],
  ] as const) {
    const next = merged(level, cut, given)
    // Both rooms have this door in their cuts, so a merge that added the copy's door to the
    // level's would give one too many.
    expect(next.openings).toHaveLength(level.openings.length)
    expect(next.openings.map(o => place(next, o.id))).toContainEqual([3000, y])
    expect(areas(next)).toEqual(areas(level))
    expect(next.rooms.map(r => r.name).sort()).toEqual(level.rooms.map(r => r.name).sort())
  }
})

it('replaces a room as it is given, and keeps what was done on the other side of its walls meanwhile', () => {
  const [room, neighbour] = flat.rooms
  // Faces are compared by identity, so the side has to be looked up in the very level that
  // `roomFaces` is asked about, and again after each change.
  const sideIn = (level: Level, { id }: Room) =>
    [...outlineOf(level).walls.values()]
      .find(({ sides }) => sides.every(side => side.face))
      ?.sides.find(({ face }) => face === roomFaces(level).get(id))
  const paint = (level: Level, inRoom: Room, dbId: string): Level => {
    const side = sideIn(level, inRoom)
    const surface: Surface = { ...bare, material: { dbId, type: 'productMaterial' } }
    const walls = level.walls.map(w =>
      w === side?.wall ? { ...w, sides: w.sides.with(side.index, surface) as Wall['sides'] } : w,
    )
    return { ...level, walls }
  }
  const proposed = (level: Level) => cutOut(level, room.id) as RoomCut
  const before = paint(paint(flat, room, 'old'), neighbour, 'old')
  // Coverings don't count as building, so this merge only touches contents. The copy still dates
  // from when the neighbour's side was old, which must not undo the later paint.
  const next = merged(paint(before, neighbour, 'later'), proposed(before), proposed(paint(before, room, 'new')))
  const colours = [room, neighbour].map(r => {
    const side = sideIn(next, r)
    return side?.wall.sides[side.index].material?.dbId
  })
  expect(colours).toEqual(['new', 'later'])

  const larger = edit(flat, l => pushWall(l, 'e-f', [500, 0]), nameOf)
  // Only the copy has built here, so its wall counts and the neighbour gives up the floor.
  expect(areas(merged(flat, proposed(flat), proposed(larger)))).toEqual(areas(larger))

  // The wall moves away from a neighbour that has no other door.
  const withDoor = { ...flat, openings: [...flat.openings, { ...door('e-f', 2000), id: 'inner' }] }
  const pushed = edit(withDoor, l => pushWall(l, 'e-f', [-500, 0]), nameOf)
  const smaller = merged(withDoor, proposed(withDoor), proposed(pushed))
  expect(areas(smaller)).toEqual(areas(pushed))
  expect(cutOut(smaller, neighbour.id)?.openings).toHaveLength(cutOut(withDoor, neighbour.id)?.openings.length ?? 0)
})
