import { byId, covered, isSame, newsOf, surfaceOf, withFreeFurniture, withoutSteps } from './contents'
import { hasSameWalls } from './mergeRoom'
import { mergeOpenings, mergeParts } from './parts'
import { isSound } from './sound'
import { along, near, otherIds, still, wayBetween, type Way } from './way'
import { shapeOf } from '../aside'
import { cutOut } from '../cut'
import { holdOpenings, type NameOf } from '../edit'
import { distance } from '../geometry'
import { outlineOf, roomFaces, type Side } from '../outline'
import { planar } from '../planar'
import { isAlong, keepRooms, roomAt } from '../rooms'
import type { Item, Level, RoomCut, Surface, Wall } from '../types'

/** A level that two have changed since `base`, if that is known. */
export interface Versions {
  base?: Level
  own: Level
  other: Level
}

/**
 * A level with the changes of two: each part is as it was left by who changed it, and as in `own` where both did. Undefined
 * if a room then had other walls than either of them has given it, or something stood outside its room.
 */
export function mergeLevel(given: Versions, nameOf: NameOf): Level | undefined {
  if (!given.base) return undefined
  const versions = withMovedRooms([given.base, given.own, given.other])
  const [base, own, other] = versions
  const former = byId(base.items)
  const roomOf = (item?: Item) => item && roomAt(base, [item.pos.x, item.pos.y])?.id
  const corners = mergeParts(versions.map(level => level.corners))
  const walls = mergeParts(versions.map(level => level.walls))
  const known = new Set(corners.map(({ id }) => id))
  if (!walls.every(({ from, to }) => known.has(from) && known.has(to))) return undefined
  const rooms = mergeParts(versions.map(level => level.rooms))
  const drawn = {
    ...other,
    ...newsOf(settingsOf(base), settingsOf(own)),
    corners,
    walls,
    rooms,
    openings: mergeOpenings({ corners, walls }, versions),
    items: mergeParts(
      [base.items, withoutSteps(base, own, other), withoutSteps(base, other, own)],
      // What was removed here, but carried into another room there, stays in that room.
      item => roomOf(item) !== roomOf(former.get(item.id)),
    ),
  }
  const built = planar({ ...drawn, walls: wallsWithCoverings(drawn, versions) })
  const ids = new Set(rooms.map(({ id }) => id))
  const shapeIn = (level: Level, id: string) => shapeOf(roomFaces(level).get(id))
  const isAsDrawn = (level: Level) =>
    level.rooms.length === ids.size &&
    level.rooms.every(
      ({ id }) =>
        ids.has(id) &&
        [own, other].some(of => of.rooms.some(r => r.id === id) && shapeIn(of, id) === shapeIn(level, id)),
    )
  // Of a room that one has divided, only that version knows which part is still the same room.
  const level = [own, other].map(before => keepRooms(before, built, nameOf)).find(isAsDrawn)
  // Where a room was moved, its walls still have to meet those that it has come to.
  const [here, there] = [own, other].map(planar)
  const joined = level && withFreeFurniture(level, here, there)
  return joined && isSound([given.own, given.other], joined) ? joined : undefined
}

/** The same versions, as if a room that one of the two has moved had always been where it is now. */
function withMovedRooms(versions: Level[]): Level[] {
  const [base] = versions
  return base.rooms.reduce((next, { id, inside }) => {
    const mover = versions.findIndex(({ rooms }) => rooms.some(room => room.id === id && !isSame(room.inside, inside)))
    if (mover < 0) return next
    const [begun, present] = [base, versions[mover]].map(level => cutOut(level, id))
    const way = begun && present && wayBetween(begun, present)
    if (!way || way === still) return next
    const cuts = next.map((level, i) => (i === mover ? undefined : cutOut(level, id)))
    // Moved in one version only, it would come back.
    if (cuts.some(cut => cut && !hasSameWalls(begun, cut))) return next
    return next.map((level, i) => {
      const cut = cuts[i]
      return cut ? withRoomAt(level, cut, { base, home: versions[mover], begun, present, way }) : level
    })
  }, versions)
}

/** A level with a room where another version has it, between the walls that it has there. */
function withRoomAt(
  level: Level,
  cut: RoomCut,
  { base, home, begun, present, way }: { base: Level; home: Level; begun: RoomCut; present: RoomCut; way: Way },
): Level {
  const moved = along(way, cut)
  const ids = otherIds(along(way, begun), present)
  const openings = moved.openings.map(opening => ({ ...opening, id: ids.get(opening.id) ?? opening.id }))
  // Moved along, a thing that nobody has touched is off by a trifle.
  const places = byId(present.items)
  const items = moved.items.map(item => {
    const { pos, angle } = places.get(item.id) ?? item
    const isThere = distance([pos.x, pos.y], [item.pos.x, item.pos.y]) < near && pos.z === item.pos.z
    const isTurned = Math.abs(Math.sin((angle - item.angle) / 2)) > 0.001
    return { ...item, pos: isThere ? pos : item.pos, angle: isTurned ? item.angle : angle }
  })
  const left = byId(home.walls)
  // Where the room stands now, it may have cut a wall of its neighbours in two.
  const known = new Set([...base.corners, ...base.walls].map(({ id }) => id))
  const isNew = ({ id }: { id: string }) => !known.has(id)
  const all = <Part extends { id: string }>(parts: Part[], own: Part[]) => [...byId([...parts, ...own]).values()]
  return {
    ...level,
    corners: all(level.corners, [...home.corners.filter(isNew), ...present.corners]),
    // Some walls may have become one with others there.
    walls: all(
      level.walls.filter(wall => left.has(wall.id) || !cut.walls.includes(wall)),
      [...home.walls.filter(isNew), ...covered(present, { begun: present, changed: moved }).walls],
    ),
    rooms: level.rooms.map(room => (room.id === cut.room.id ? { ...room, inside: present.room.inside } : room)),
    openings: all(level.openings, holdOpenings(moved, { ...present, openings }).openings),
    items: all(level.items, items),
  }
}

/** What is set for a level as a whole. */
const settingsOf = ({ light, plan2d, floorPlan }: Level) => ({ light, plan2d, floorPlan })

/** The walls of a merged level with what each version has covered them with. A wall may have become several. */
function wallsWithCoverings(merged: Level, [base, ...changed]: Level[]): Wall[] {
  const was = byId(base.walls)
  const news = changed.map(level =>
    [...outlineOf(level).walls.values()]
      .flatMap(({ sides }) => sides)
      .filter(side => {
        const former = was.get(side.wall.id)
        return former && former !== side.wall && !isSame(former.sides[side.index], surfaceOf(side))
      }),
  )
  if (!news.some(({ length }) => length)) return merged.walls
  const isOn = (whole: Side, part: Side) =>
    (whole.wall.id === part.wall.id && whole.index === part.index) || isAlong(part.axis, whole.axis)
  const { walls } = outlineOf(merged)
  return merged.walls.map(wall => {
    const [one, two] = wall.sides.map((surface, index): Surface => {
      const side = walls.get(wall.id)?.sides[index]
      const [now] = side ? news.flatMap(sides => sides.find(whole => isOn(whole, side)) ?? []) : []
      return now ? surfaceOf(now) : surface
    })
    return { ...wall, sides: [one, two] }
  })
}
