import { byId, isSame, newsOf, surfaceOf, withContents } from './contents'
import { begunFrom, isBuiltSame } from './mergeRoom'
import { asideFromWalls, shapeOf } from '../aside'
import { cutOut } from '../cut'
import { edit, type NameOf } from '../edit'
import { outlineOf, roomFaces, type Side } from '../outline'
import { isAlong, roomAt } from '../rooms'
import type { Item, Level, Surface, Wall } from '../types'

/** A level that two have changed since `base`. */
export interface Versions {
  base: Level
  own: Level
  other: Level
}

/**
 * A level with the changes of two: each part is as it was left by who changed it, and as in `own` where both did. Undefined
 * if a room then had other walls than either of them has given it.
 */
export function mergeLevel({ base, own, other }: Versions, nameOf: NameOf): Level | undefined {
  const merged = <Part extends { id: string }>(partsOf: (level: Level) => Part[], hasLeft?: (part: Part) => boolean) =>
    mergeParts(partsOf(base), partsOf(own), partsOf(other), hasLeft)
  const roomOf = (level: Level, item?: Item) => item && roomAt(level, [item.pos.x, item.pos.y])?.id
  const former = byId(base.items)
  const parts = {
    corners: merged(level => level.corners),
    walls: merged(level => level.walls),
    openings: merged(level => level.openings),
    rooms: merged(level => level.rooms),
    // What was removed here, but carried into another room there, stays in that room.
    items: merged(
      level => level.items,
      item => roomOf(other, item) !== roomOf(base, former.get(item.id)),
    ),
  }
  const corners = byId(parts.corners)
  if (!parts.walls.every(({ from, to }) => corners.has(from) && corners.has(to))) return undefined
  const drawn = { ...other, ...newsOf(settingsOf(base), settingsOf(own)), ...parts }
  const level = edit(own, () => ({ ...drawn, walls: covered(drawn, { base, own, other }) }), nameOf)
  const [faces, ...known] = [level, own, other].map(roomFaces)
  const rooms = byId(parts.rooms)
  const isAsDrawn =
    level.rooms.length === rooms.size &&
    level.rooms.every(({ id }) => rooms.has(id) && known.some(of => shapeOf(of.get(id)) === shapeOf(faces.get(id))))
  return isAsDrawn ? withFreeFurniture(level, own, other) : undefined
}

/** What `mergeLevel` needs so that one room comes out as it is in `own`, whatever was changed in it elsewhere. */
export function keeping(room: string, { base, own, other }: Versions): Versions | undefined {
  const [was, is] = [base, other].map(level => cutOut(level, room))
  if (!was || !is || !isBuiltSame(was, is)) return undefined
  const change = { begun: begunFrom(was, is, other), changed: is }
  return { base: withContents(base, was, change, false), own, other }
}

function mergeParts<Part extends { id: string }>(
  base: Part[],
  own: Part[],
  other: Part[],
  hasLeft = (_part: Part) => false,
): Part[] {
  const [was, here, there] = [base, own, other].map(byId)
  const left = own.flatMap(part => {
    const [former, now] = [was, there].map(parts => parts.get(part.id))
    const news = former === part ? {} : newsOf(former ?? {}, part)
    if (now) return [{ ...now, ...news }]
    return former && !Object.keys(news).length ? [] : [part]
  })
  return [...left, ...other.filter(part => !here.has(part.id) && (!was.has(part.id) || hasLeft(part)))]
}

/** What can be set for a level while only one of its rooms is open. */
const settingsOf = ({ light, plan2d }: Level) => ({ light, plan2d })

/** The walls of a merged level with what each version has covered them with. A wall may have become several. */
function covered(merged: Level, { base, own, other }: Versions): Wall[] {
  const was = byId(base.walls)
  const news = [own, other].map(level =>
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

/** What one of the two has put where the other has pushed a wall steps out of it. */
function withFreeFurniture(merged: Level, own: Level, other: Level): Level {
  const placed = byId(own.items)
  const [here, there] = [own, other].map(before => asideFromWalls(before, merged, () => false).items)
  return {
    ...merged,
    items: merged.items.map(({ id, pos }, i) => (isSame(placed.get(id)?.pos, pos) ? here[i] : there[i])),
  }
}
