import { byId, withContents, type Change } from './contents'
import { mergeOpenings } from './parts'
import { keepsThings } from './sound'
import { withRoom } from './walls'
import { along, isBuiltAlike, otherIds, still, wayBetween } from './way'
import { cutOut } from '../cut'
import type { NameOf } from '../edit'
import { roomFaces } from '../outline'
import { planar } from '../planar'
import type { Level, RoomCut } from '../types'

/**
 * Brings a room back into a plan from which somebody took it to change it. `begun` is the room as they got it. Meanwhile
 * it may have changed in the plan, too:
 *
 * - Only one of both has built: those walls count, also if the owner has moved the room with them.
 * - The owner has other walls, and the changed room other doors and windows: they come into those walls. Undefined if one
 *   has no place there.
 * - Both have other walls: undefined, as one of them would be lost.
 *
 * `isBegunElsewhere`: the room had other walls when this was sent, so `begun` doesn't tell where its owner has moved it.
 *
 * What they have left as it was, and what wasn't in the room when they began, is as the plan has it now.
 */
export function mergeRoom(
  level: Level,
  begun: RoomCut,
  changed: RoomCut,
  nameOf: NameOf,
  { isDivided = false, isBegunElsewhere = false } = {},
): Level | undefined {
  const present = cutOut(level, changed.room.id)
  if (!present) return undefined
  // Both may have pushed a wall to the same place.
  const way =
    (isBegunElsewhere ? undefined : wayBetween(begun, present)) ??
    ([begun, changed].some(room => isBuiltAlike(room, present)) ? still : undefined)
  const ids = otherIds(along(way ?? still, begun), present)
  const inPlace = (cut: RoomCut): RoomCut => ({
    ...along(way ?? still, cut),
    openings: cut.openings.map(opening => ({ ...opening, id: ids.get(opening.id) ?? opening.id })),
  })
  const change = { begun: inPlace(begun), changed: inPlace(changed) }
  if (isBuiltSame(begun, changed)) return withContents(level, present, change, !way)
  if (way) return withRoom(level, present, { ...change, isMoved: way !== still, isDivided }, nameOf)
  const glazed = hasSameWalls(begun, changed) ? withOpenings(level, present, change) : undefined
  return glazed && withContents(glazed, present, change, true)
}

/** A level with the doors and windows that were changed in a room, in the walls that it has now. */
function withOpenings(level: Level, present: RoomCut, { begun, changed }: Change): Level | undefined {
  // What is in a wall next door by now stays there.
  const others = byId(level.openings.filter(opening => !present.openings.includes(opening)))
  const own = mergeOpenings(present, [begun, changed, present]).filter(({ id }) => !others.has(id))
  const openings = [...others.values(), ...own]
  const next = planar({ ...level, openings })
  return next.openings.length === openings.length ? next : undefined
}

/**
 * Whether all rooms of a level are left after one of them came back, and its neighbours have most of their floor. There are
 * others only if it was divided. `drawn` is the home as whoever has changed the room knows it.
 */
export function keepsRooms(before: Level, after: Level, own: string, isDivided = false, drawn = before): boolean {
  const known = byId(before.rooms)
  const left = byId(after.rooms)
  const [was, is] = [roomFaces(before), roomFaces(after)]
  return (
    before.rooms.every(
      ({ id }) => left.has(id) && (id === own || (is.get(id)?.area ?? 0) >= (was.get(id)?.area ?? 0) / 2),
    ) &&
    (isDivided || after.rooms.every(({ id }) => known.has(id))) &&
    keepsThings([before, drawn], after)
  )
}

/**
 * What a changed room was begun from, without things that still stand elsewhere in the home, perhaps behind a new wall:
 * they are missing in the room, but weren't removed.
 */
export function begunFrom(begun: RoomCut, changed: RoomCut, home: Level): RoomCut {
  const [own, there] = [changed, home].map(
    ({ items, openings }) => new Set([...items, ...openings].map(({ id }) => id)),
  )
  const isKnown = ({ id }: { id: string }) => own.has(id) || !there.has(id)
  return { ...begun, items: begun.items.filter(isKnown), openings: begun.openings.filter(isKnown) }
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

/** Whether walls and openings are the same, whatever covers them. */
export const isBuiltSame = (one: RoomCut, other: RoomCut) => wallsOf(one) === wallsOf(other)
export const hasSameWalls = (one: RoomCut, other: RoomCut) =>
  isBuiltSame({ ...one, openings: [] }, { ...other, openings: [] })
const wallsOf = ({ corners, walls, openings }: RoomCut) =>
  JSON.stringify([corners, walls.map(wall => ({ ...wall, sides: null })), openings])
