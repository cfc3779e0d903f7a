import { cutOut, insertRoom, isOnRoom, placed } from '../plan/cut'
import { newId } from '../plan/ids'
import { withHeight } from '../plan/level'
import { begunFrom, keepsRooms, mergeRoom } from '../plan/merge/mergeRoom'
import { levelWith, roomIdsIn } from '../plan/rooms'
import { withLevel } from '../plan/session'
import type { Doc, Level, RoomCut } from '../plan/types'
import type { Backup } from '../planner/Backups'
import type { Planner } from '../planner/Planner'
import { beside } from '../tools/PlaceRoom'

/** Only of loaded products it is known whether they hang from the ceiling. */
export const loadProducts = ({ catalog }: Planner, storeys: Pick<Level, 'items'>[]) =>
  catalog.load([...new Set(storeys.flatMap(({ items }) => items.map(({ product }) => product.dbId)))])

/** A room as it is in a storey of this height. */
export async function inStorey(planner: Planner, { height }: Level, cut: RoomCut): Promise<RoomCut> {
  if ((cut.height ?? height) === height) return cut
  await loadProducts(planner, [cut])
  return withHeight(cut, height, planner.hangs)
}

/** A version of a home in which only one room was open, and that room as it was stored when the work on it began. */
export type Work = Pick<Backup, 'doc' | 'begun'>

/**
 * A plan with such work: the rest of the home stays as it is, and so does what wasn't changed in the room, unless the
 * user keeps all of it. Undefined if the room was divided, joined with a neighbour or has no place there any more.
 */
export function withRoomOf(
  plan: Doc,
  room: string | undefined,
  work: Work,
  { nameOf, hangs }: Merging,
  keepsRoom = false,
): Work | undefined {
  const [drawn, stored] = [work.doc, plan].map(version => levelWith(room, version))
  if (!room || !drawn || !stored) return undefined
  const height = heightOf(stored, drawn, work.begun)
  const [own, level] = [drawn, stored].map(storey => withHeight(storey, height, hangs))
  const begun = work.begun && withHeight(work.begun, height, hangs)
  const [cut, present] = [own, level].map(storey => cutOut(storey, room))
  if (!cut || !present) return undefined
  const rooms = roomIdsIn({ levels: [level] })
  const isJoined =
    level.rooms.some(({ id, inside }) => id !== room && isOnRoom(cut, inside)) ||
    // The neighbour would lose its walls if the room became as small again as it was.
    (keepsRoom && own.rooms.some(({ id, inside }) => !rooms.has(id) && isOnRoom(present, inside)))
  if (isJoined || partedFrom(begun ?? present, own, plan).length) return undefined
  const from = keepsRoom ? present : (begun ?? present)
  const merged = mergeRoom(level, begunFrom(from, cut, own), cut, nameOf)
  if (!merged || !keepsRooms(level, merged, cut.room.id)) return undefined
  // The other version may have pushed a wall to where a thing stands. What it has carried into another room stays there.
  const carried = level.items.filter(item => !present.items.includes(item))
  const left = new Set([...(cutOut(merged, room)?.items ?? []), ...carried].map(({ id }) => id))
  if (keepsRoom && !cut.items.every(({ id }) => left.has(id))) return undefined
  return { doc: withLevel(plan, merged), begun: cutOut(stored, room) }
}

type Merging = Pick<Planner, 'nameOf' | 'hangs'>

/** The height that a level has with the work on one of its rooms: the user may have changed it there. */
const heightOf = (level: Level, own: Level | undefined, begun: RoomCut | undefined): number =>
  own && begun?.height !== undefined && begun.height !== own.height ? own.height : level.height

/** The rooms that new walls have parted from a room, which no other version of the home knows. */
const partedFrom = (begun: RoomCut, own: Level, home: Doc): RoomCut[] => {
  const known = roomIdsIn(home)
  const parts = own.rooms.filter(({ id, inside }) => id !== begun.room.id && !known.has(id) && isOnRoom(begun, inside))
  return parts.flatMap(({ id }) => cutOut(own, id) ?? [])
}

/** A room that stands beside a home for a while shares no wall with it, whose doors would make room (mm). */
const apart = 1000

/**
 * A plan in which both versions of a room stay, the one of this work beside the home as `singleRoom`. Where new walls have
 * divided it, all its parts come. Undefined if its walls are open.
 */
export function withRoomBeside(
  plan: Doc,
  level: Level,
  room: string,
  { doc, begun }: Work,
  { nameOf, hangs }: Merging,
  singleRoom = levelWith(room, plan) ? newId() : room,
): (Work & { singleRoom: string }) | undefined {
  const own = levelWith(room, doc)
  const cut = own && cutOut(own, room)
  if (!cut) return undefined
  const height = heightOf(level, own, begun)
  const named = (version: RoomCut) => ({ ...version, room: { ...version.room, id: singleRoom } })
  const parts = [named(cut), ...(begun ? partedFrom(begun, own, plan) : [])]
  const place = beside(level, { ...cut, corners: parts.flatMap(({ corners }) => corners) }, apart)
  const added = parts.reduce(
    (home, part) => insertRoom(home, { cut: withHeight(part, height, hangs), ...place, angle: 0 }, nameOf),
    withHeight(level, height, hangs),
  )
  const moved = begun && placed({ cut: named(begun), ...place, angle: 0 })
  return { doc: withLevel(plan, added), begun: moved, singleRoom }
}
