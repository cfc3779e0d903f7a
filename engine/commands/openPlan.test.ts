import { expect, it } from 'vitest'

import { withRoomOf } from './openPlan'
import { seedPlan } from '../../sandbox/data/plans'
import { cutOut } from '../plan/cut'
import { edit } from '../plan/edit'
import { roomFaces } from '../plan/outline'
import type { Doc, Level, RoomCut } from '../plan/types'

it('brings the work of one room into a home that was changed elsewhere', () => {
  const home = seedPlan('flat')
  const [level] = home.levels
  const [room, other] = level.rooms.map(({ id }) => ({ id, items: cutOut(level, id)?.items ?? [] }))
  const without = ({ levels: [first] }: Doc, gone: string): Doc => ({
    levels: [{ ...first, items: first.items.filter(({ id }) => id !== gone) }],
  })
  const stored = without(home, other.items[0].id)
  const own = without(home, room.items[0].id)
  const work = (doc: Doc) => withRoomOf(stored, room.id, { doc, begun: cutOut(level, room.id) }, () => 'Room')?.doc
  expect(work(own)).toEqual(without(stored, room.items[0].id))
  // The other version lacks a room that this one still has.
  const more = { levels: [{ ...own.levels[0], rooms: [...level.rooms, { ...level.rooms[1], id: 'gone' }] }] }
  expect(work(more)).toEqual(without(stored, room.items[0].id))
})

it('brings back a room with all parts into which it was divided, and leaves the rest of the home as it is', () => {
  const home = seedPlan('family')
  const [level] = home.levels
  const room = level.rooms.find(({ name }) => name === 'Kid’s room')?.id ?? ''
  const begun = cutOut(level, room) as RoomCut
  const sides = begun.corners.map(({ x }) => x)
  const across = ['left', 'right'].map((id, i) => ({ id, x: [Math.min, Math.max][i](...sides), y: 6600 }))
  const drawn = edit(level, l => ({
    ...l,
    corners: [...l.corners, ...across],
    walls: [...l.walls, { ...l.walls[0], id: 'new', from: 'left', to: 'right', bulge: 0 }],
  }))
  const part = drawn.rooms.find(({ id }) => !level.rooms.some(other => other.id === id))?.id ?? ''
  const [bed] = begun.items
  const own = {
    ...drawn,
    rooms: drawn.rooms.map(r => (r.id === part ? { ...r, name: 'Nursery' } : r)),
    items: drawn.items.filter(item => item !== bed),
  }
  const stored = { ...level, items: level.items.filter(item => begun.items.includes(item)) }
  const merged = withRoomOf({ levels: [stored] }, room, { doc: { levels: [own] }, begun }, () => 'Room')?.doc.levels[0]
  const areas = ({ rooms, ...rest }: Level) =>
    new Map(rooms.map(r => [r.name, Math.round((roomFaces({ rooms, ...rest }).get(r.id)?.area ?? 0) / 1e4)]))
  expect(merged && areas(merged)).toEqual(areas(own))
  for (const id of [room, part])
    expect(merged && cutOut(merged, id)?.items.map(item => item.id)).toEqual(
      cutOut(own, id)?.items.map(item => item.id),
    )
  expect(merged?.items).toHaveLength(begun.items.length - 1)
})
