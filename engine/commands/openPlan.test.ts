import { expect, it } from 'vitest'

import { withRoomOf } from './openPlan'
import { seedPlan } from '../../sandbox/data/plans'
import { cutOut } from '../plan/cut'
import type { Doc } from '../plan/types'

it('brings the work of one room into a home that was changed elsewhere, unless a part of the room is another one now', () => {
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
  const divided = { levels: [{ ...own.levels[0], rooms: [...level.rooms, { ...level.rooms[0], id: 'new' }] }] }
  expect(work(divided)).toBeUndefined()
})
