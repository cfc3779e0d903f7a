import { cutOut, insertRoom, isOnRoom, isSameRoom } from '../plan/cut'
import type { NameOf } from '../plan/edit'
import { newId } from '../plan/ids'
import { nextNumber, withHeight } from '../plan/level'
import { byId, isSame, newsOf } from '../plan/merge/contents'
import { mergeLevel, type Versions } from '../plan/merge/mergeLevel'
import { begunFrom, keepsRooms, mergeRoom } from '../plan/merge/mergeRoom'
import { isSound } from '../plan/merge/sound'
import { levelWith, roomIdsIn } from '../plan/rooms'
import { withLevel } from '../plan/session'
import type { Doc, Level, RoomCut } from '../plan/types'
import type { Backup } from '../planner/Backups'
import type { Planner } from '../planner/Planner'
import { beside } from '../tools/PlaceRoom'

/** Only of loaded products it is known whether they hang. */
export const loadProducts = ({ catalog }: Planner, storeys: Pick<Level, 'items'>[]) =>
  catalog.load([...new Set(storeys.flatMap(({ items }) => items.map(({ product }) => product.dbId)))])

/** A room as it is in a storey of this height. */
export async function inStorey(planner: Planner, { height }: Level, cut: RoomCut): Promise<RoomCut> {
  if ((cut.height ?? height) === height) return cut
  await loadProducts(planner, [cut])
  return withHeight(cut, height, planner.placeOf)
}

/** A version of a home in which only one room was open, and the home as it was stored when the work began. */
export type Work = Pick<Backup, 'doc' | 'base'>

/**
 * A plan with such work: the rest of the home stays as it is, and so does what wasn't changed in the room. Undefined if
 * the room is gone there, or both have built it otherwise.
 */
export function withRoomOf(
  plan: Doc,
  room: string | undefined,
  { doc, base }: Work,
  { nameOf, placeOf }: Merging,
): Work | undefined {
  const [drawn, stored, former] = [doc, plan, base].map(version => version && levelWith(room, version))
  if (!room || !drawn || !stored) return undefined
  const height = heightOf(stored, drawn, former)
  const [own, other] = [drawn, stored].map(level => withHeight(level, height, placeOf))
  const versions = { base: former && withHeight(former, height, placeOf), own, other }
  const merged = mergeLevel(versions, nameOf) ?? withRoomAlone(room, versions, nameOf)
  return merged && { doc: withLevel(plan, merged), base: plan }
}

/**
 * A plan with work on the whole home that was begun from an earlier one: both are in it. Undefined if they can't be
 * joined, if floors came or went, or if one has removed a room in which the other has worked.
 */
export function withHomeOf(plan: Doc, { doc, base }: Work, merging: Merging): Work | undefined {
  const floorsOf = ({ levels }: Doc) => levels.map(({ id }) => id).join()
  if (!base || [doc, base].some(version => floorsOf(version) !== floorsOf(plan))) return undefined
  const levels = plan.levels.flatMap((stored, i) => withFloorOf(stored, doc.levels[i], base.levels[i], merging) ?? [])
  return levels.length === plan.levels.length ? { doc: { levels }, base: plan } : undefined
}

/** The same where the user keeps their own version: a floor that can't be joined is as they have left it. */
export function withOwnHome(plan: Doc, { doc, base }: Work, merging: Merging): Work {
  const [drawn, stored, former] = [doc, plan, base].map(home => byId(home?.levels ?? []))
  const isUntouched = (level: Level) => isSame(level, former.get(level.id))
  const own = doc.levels.flatMap(level => {
    const [other, begun] = [stored, former].map(levels => levels.get(level.id))
    if (other && begun) return withFloorOf(other, level, begun, merging) ?? level
    return isUntouched(level) ? [] : level
  })
  const isEmpty = ({ walls, items, floorPlan }: Level) => !walls.length && !items.length && !floorPlan
  const added = plan.levels.filter(level => !drawn.has(level.id) && !isUntouched(level))
  // Both may have added a floor at the same height. If neither is empty, the other one stands beyond the own one.
  const levels = [...own, ...added].reduce<Level[]>((home, level) => {
    const rival = home.find(({ levelNumber }) => levelNumber === level.levelNumber)
    if (!rival) return [...home, level]
    if (isEmpty(level)) return home
    if (isEmpty(rival)) return home.with(home.indexOf(rival), level)
    return [...home, { ...level, levelNumber: nextNumber(home, level.levelNumber < 0 ? -1 : 1) }]
  }, [])
  // Each may have removed the floors that the other has left.
  if (!levels.length) return { doc, base: plan }
  return { doc: { levels: levels.toSorted((one, other) => one.levelNumber - other.levelNumber) }, base: plan }
}

/** Whether such work takes back anything that the plan has changed since it was begun. */
export function overrules(plan: Doc, { doc, base }: Work, merging: Merging): boolean {
  const [own, other] = [withHomeOf(plan, { doc, base }, merging), withHomeOf(doc, { doc: plan, base }, merging)]
  const isAlike = (one: Level, level: Level) =>
    (['corners', 'walls', 'openings', 'items', 'rooms'] as const).every(kind => {
      const parts = byId<{ id: string }>(one[kind])
      return (
        parts.size === level[kind].length &&
        level[kind].every(part => !Object.keys(newsOf(parts.get(part.id) ?? {}, part)).length)
      )
    })
  return !own || !other || !own.doc.levels.every((level, i) => isAlike(level, other.doc.levels[i]))
}

function withFloorOf(stored: Level, drawn: Level, former: Level, { nameOf, placeOf }: Merging): Level | undefined {
  if (drawn === former) return stored
  if (former.rooms.some(({ id }) => isWorkRemoved(id, former, [drawn, stored]))) return undefined
  const height = heightOf(stored, drawn, former)
  const [base, own, other] = [former, drawn, stored].map(level => withHeight(level, height, placeOf))
  return mergeLevel({ base, own, other }, nameOf)
}

function isWorkRemoved(room: string, former: Level, versions: Level[]): boolean {
  const left = versions.filter(({ rooms }) => rooms.some(({ id }) => id === room))
  if (left.length !== 1) return false
  const [begun, now] = [former, left[0]].map(level => cutOut(level, room))
  return !begun || !now || !isSameRoom(begun, now)
}

/** The other version with only the open room of this one: where both have built, or nobody knows from what. */
function withRoomAlone(room: string, { base, own, other }: Versions, nameOf: NameOf): Level | undefined {
  const [cut, present, begun] = [own, other, base].map(level => level && cutOut(level, room))
  if (!cut || !present) return undefined
  const from = begun ?? present
  if (roomsPartedFrom(from, own, { levels: [other] }).length) return undefined
  const merged = mergeRoom(other, begunFrom(from, cut, own), cut, nameOf)
  return merged && keepsRooms(other, merged, room) && isSound([own, other], merged) ? merged : undefined
}

type Merging = Pick<Planner, 'nameOf' | 'placeOf'>

/** The height that a level has with the work on one of its rooms: the user may have changed it there. */
const heightOf = (level: Level, own: Level, base: Level | undefined): number =>
  base && base.height !== own.height ? own.height : level.height

/** The rooms that new walls have parted from a room, which no other version of the home knows. */
export const roomsPartedFrom = (begun: RoomCut, own: Level, home: Doc): RoomCut[] => {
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
  { doc, base }: Work,
  { nameOf, placeOf }: Merging,
  singleRoom = levelWith(room, plan) ? newId() : room,
): (Work & { singleRoom: string }) | undefined {
  const [own, former] = [doc, base].map(version => version && levelWith(room, version))
  const [cut, begun] = [own, former].map(version => version && cutOut(version, room))
  if (!own || !cut) return undefined
  const height = heightOf(level, own, former)
  const named = (version: RoomCut) => ({ ...version, room: { ...version.room, id: singleRoom } })
  const parts = [named(cut), ...(begun ? roomsPartedFrom(begun, own, plan) : [])]
  const place = beside(level, { ...cut, corners: parts.flatMap(({ corners }) => corners) }, apart)
  const withParts = (added: RoomCut[]) =>
    withLevel(
      plan,
      added.reduce(
        (home, part) => insertRoom(home, { cut: withHeight(part, height, placeOf), ...place, angle: 0 }, nameOf),
        withHeight(level, height, placeOf),
      ),
    )
  return { doc: withParts(parts), base: begun && withParts([named(begun)]), singleRoom }
}
