import { add, directionAt, dot, normal, placeOf, sub, type P } from './geometry'
import { isInFace, isSolid, outlineOf, roomFaces, type Face, type Side } from './outline'
import { footprint } from './place'
import { roomAt } from './rooms'
import { withItem } from './standing'
import type { Item, Level } from './types'

type Walls = Pick<Level, 'corners' | 'walls'>

/** A thing nearer to a wall than this counts as standing or hanging on it (mm). */
const touching = 60

/**
 * After walls moved: furniture that would stand in one steps back into its room with all that stands on it, and what
 * hangs on a wall goes along with the wall. The same level when nothing had to move.
 */
export function asideFromWalls(before: Level, after: Level, isOnWall: (item: Item) => boolean): Level {
  const former = roomFaces(before)
  const faces = roomFaces(after)
  // What reaches the ceiling hangs there.
  const stays = (item: Item) => isOnWall(item) || item.pos.z + item.size.z > after.height - 10
  let level = after
  // From the floor upwards: what stands on a piece has gone along with it before it is looked at itself.
  for (const { id, pos } of after.items.toSorted((a, b) => a.pos.z - b.pos.z)) {
    const item = level.items.find(i => i.id === id)
    const [room, now] = [before, after].map(plan => roomAt(plan, [pos.x, pos.y]))
    // A new wall may have parted the place from the room: what stands there stays.
    const face = room && faces.get(now && !former.has(now.id) ? now.id : room.id)
    if (!item || !face || shapeOf(face) === shapeOf(former.get(room.id))) continue
    const carried = isOnWall(item) ? alongWall(before, after, item) : item
    const next = backInto(face, carried, item)
    if (next !== item) level = withItem(level, next, stays)
  }
  return level
}

/** Where the corners of a room are, whichever comes first. */
export const shapeOf = (face?: Face) =>
  face?.outline
    .map(p => p.map(Math.round).join(' '))
    .sort()
    .join()

/** Puts back what stepped aside and hasn't been changed since. The same level when nothing has to move. */
export function backFromAside(level: Level, { before, after }: { before: Level; after: Level }): Level {
  const former = new Map(after.items.map((item, i) => [item, before.items[i]]))
  const items = level.items.map(item => former.get(item) ?? item)
  return items.every((item, i) => item === level.items[i]) ? level : { ...level, items }
}

/** What hung on a wall where that is now. */
export function alongWall(before: Walls, after: Walls, item: Item): Item {
  for (const { sides } of outlineOf(before).walls.values()) {
    for (const side of sides) {
      const now = outlineOf(after).walls.get(side.wall.id)?.sides[side.index]
      if (
        !now ||
        side.axis.arc ||
        !isSolid(side.wall) ||
        !isBeside(side, item) ||
        Math.abs(gapTo(side, item)) > touching
      )
        continue
      const by = gapTo(side, item) - gapTo(now, item)
      return Math.abs(by) < 1 ? item : moved(item, add([0, 0], outOf(now), by))
    }
  }
  return item
}

/** Moves a piece out of the walls of its room. */
export function backInto(face: Face, item: Item, original = item): Item {
  let next = item
  // Moved out of one wall, the piece may come to stand in another: in a corner two rounds are needed.
  for (let round = 0; round < 3; round++) {
    for (const side of face.sides) {
      if (side.axis.arc || !isSolid(side.wall) || !isBeside(side, next)) continue
      const gap = gapTo(side, next)
      const size = Math.hypot(next.size.x, next.size.y)
      const middle: P = [next.pos.x, next.pos.y]
      // A piece behind a wall may stand in another part of the room, not in the wall.
      const isElsewhere = isInFace(middle, face) && dot(sub(middle, side.axis.a), outOf(side)) < 0
      if (gap < -5 && gap > -size - 3000 && !isElsewhere) next = moved(next, add([0, 0], outOf(side), -gap))
    }
  }
  const [dx, dy] = [next.pos.x - original.pos.x, next.pos.y - original.pos.y]
  return Math.hypot(dx, dy) < 10 ? original : next
}

const outOf = (side: Side) => normal(directionAt(side.axis, 0))
const moved = (item: Item, [x, y]: P): Item => ({ ...item, pos: { ...item.pos, x: item.pos.x + x, y: item.pos.y + y } })
const isBeside = (side: Side, item: Item) => {
  const place = placeOf(side.axis, [item.pos.x, item.pos.y])
  return place > 0 && place < 1
}
/** The distance from the wall's visible line to the nearest edge of the piece; negative when it stands in the wall. */
const gapTo = (side: Side, item: Item) => {
  const out = outOf(side)
  const line = add(side.axis.a, out, side.wall.thickness / 2)
  return Math.min(...footprint(item).map(p => dot(sub(p, line), out)))
}
