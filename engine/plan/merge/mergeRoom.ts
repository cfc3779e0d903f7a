import { withContents } from './contents'
import { withRoom } from './walls'
import { along, isBuiltAlike, still, wayBetween } from './way'
import { cutOut } from '../cut'
import type { NameOf } from '../edit'
import { roomAt } from '../rooms'
import type { Level, RoomCut } from '../types'

/**
 * Brings a room back into a plan from which somebody took it to change it. `begun` is the room as they got it. Meanwhile
 * it may have changed in the plan, too:
 *
 * - Only one of both has built: those walls count, also if the owner has moved the room with them.
 * - Both have other walls: undefined, as one of them would be lost.
 *
 * What they have left as it was, and what wasn't in the room when they began, is as the plan has it now.
 */
export function mergeRoom(
  level: Level,
  begun: RoomCut,
  changed: RoomCut,
  nameOf: NameOf,
  isDivided = false,
): Level | undefined {
  const present = cutOut(level, changed.room.id)
  if (!present) return undefined
  // Both may have pushed a wall to the same place.
  const way = wayBetween(begun, present) ?? (isBuiltAlike(changed, present) ? still : undefined)
  const change = { begun: along(way ?? still, begun), changed: along(way ?? still, changed) }
  if (wallsOf(begun) === wallsOf(changed)) return withContents(level, present, change, !way)
  return way && withRoom(level, present, { ...change, isMoved: way !== still, isDivided }, nameOf)
}

/**
 * The same for a room that new walls have divided, with the `parts` that they parted off. `changed` holds the things of
 * all of them.
 */
export function mergeDivided(
  level: Level,
  begun: RoomCut,
  changed: RoomCut,
  parts: RoomCut[],
  nameOf: NameOf,
): Level | undefined {
  const start = mergeRoom(level, begun, changed, nameOf, parts.length > 0)
  return parts.reduce<Level | undefined>((home, part) => {
    const there = home && roomAt(home, part.room.inside)
    const present = there && cutOut(home, there.id)
    if (!present || present.room.id === changed.room.id) return undefined
    const room = { ...part.room, id: there.id }
    const next = mergeRoom(home, { ...present, items: [] }, { ...part, room, items: [] }, nameOf, true)
    return next && { ...next, rooms: next.rooms.map(r => (r.id === there.id ? { ...r, id: part.room.id } : r)) }
  }, start)
}

/**
 * What a changed room was begun from, without things that still stand elsewhere in the home, perhaps behind a new wall:
 * they are missing in the room, but weren't removed.
 */
export function begunFrom(begun: RoomCut, changed: RoomCut, home: Level): RoomCut {
  const [own, there] = [changed, home].map(({ items }) => new Set(items.map(({ id }) => id)))
  return { ...begun, items: begun.items.filter(({ id }) => own.has(id) || !there.has(id)) }
}

/** A later state of a room without the things, doors and windows that an earlier one doesn't have. */
export function knownIn(earlier: RoomCut, later: RoomCut): RoomCut {
  const ids = new Set([...earlier.items, ...earlier.openings].map(({ id }) => id))
  const [items, openings] = [
    later.items.filter(({ id }) => ids.has(id)),
    later.openings.filter(({ id }) => ids.has(id)),
  ]
  return { ...later, items, openings }
}

/** What somebody changes who builds: walls and openings, whatever covers them. */
const wallsOf = ({ corners, walls, openings }: RoomCut) =>
  JSON.stringify([corners, walls.map(wall => ({ ...wall, sides: null })), openings])
