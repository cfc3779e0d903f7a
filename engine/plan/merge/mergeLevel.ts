import { byId, isSame, newsOf, surfaceOf, withContents, withFreeFurniture } from './contents'
import { begunFrom, hasSameWalls } from './mergeRoom'
import { mergeOpenings, mergeParts } from './parts'
import { along, still, wayBetween } from './way'
import { shapeOf } from '../aside'
import { cutOut, isOnRoom } from '../cut'
import type { NameOf } from '../edit'
import { outlineOf, roomFaces, type Side } from '../outline'
import { planar } from '../planar'
import { isAlong, keepRooms, roomAt } from '../rooms'
import type { Item, Level, Opening, Surface, Wall } from '../types'

/** A level that two have changed since `base`, if that is known. */
export interface Versions {
  base?: Level
  own: Level
  other: Level
}

/**
 * A level with the changes of two: each part is as it was left by who changed it, and as in `own` where both did. Undefined
 * if a room then had other walls than either of them has given it.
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
      versions.map(level => level.items),
      // What was removed here, but carried into another room there, stays in that room.
      item => roomOf(item) !== roomOf(former.get(item.id)),
    ),
  }
  const level = keepRooms(own, planar({ ...drawn, walls: wallsWithCoverings(drawn, versions) }), nameOf)
  const [faces, ...seen] = [level, own, other].map(roomFaces)
  const ids = new Set(rooms.map(({ id }) => id))
  const isAsDrawn =
    level.rooms.length === ids.size &&
    level.rooms.every(({ id }) => ids.has(id) && seen.some(of => shapeOf(of.get(id)) === shapeOf(faces.get(id))))
  return isAsDrawn ? withFreeFurniture(level, own, other) : undefined
}

/** The same versions, with the things of a room that one of the two has moved where that room is now. */
function withMovedRooms(versions: Level[]): Level[] {
  const [base] = versions
  return base.rooms.reduce((next, { id, inside }) => {
    const mover = versions.findIndex(({ rooms }) => rooms.some(room => room.id === id && !isSame(room.inside, inside)))
    if (mover < 0) return next
    const [begun, present] = [base, versions[mover]].map(level => cutOut(level, id))
    const way = begun && present && wayBetween(begun, present)
    if (!begun || !way || way === still) return next
    const follow = (item: Item) =>
      isOnRoom(begun, [item.pos.x, item.pos.y]) ? along(way, { ...begun, items: [item] }).items[0] : item
    return next.map((level, i) => (i === mover ? level : { ...level, items: level.items.map(follow) }))
  }, versions)
}

/** The versions from which one room comes out as it is in `own`, as if all that differs in it were changed there. */
export function withOwnRoom(room: string, { base, own, other }: Versions): Versions | undefined {
  const [was, is] = [base, other].map(level => level && cutOut(level, room))
  if (!base || !was || !is || !hasSameWalls(was, is)) return undefined
  const change = { begun: begunFrom(was, is, other), changed: is }
  const openings = new Set([...was.openings, ...is.openings].map(({ id }) => id))
  const isOwn = ({ id }: Opening) => openings.has(id)
  return {
    base: {
      ...withContents(base, was, change, false),
      openings: [...base.openings.filter(opening => !isOwn(opening)), ...other.openings.filter(isOwn)],
    },
    own,
    other,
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
