import { edit } from './edit'
import { add, distance, distanceToAxis, isWithin, pointAt, rotate, sub, type P } from './geometry'
import { newId } from './ids'
import { isInFace, outlineOf, roomFaces, type Face, type Side } from './outline'
import { bare, isAlong } from './rooms'
import type { Doc, Item, Level, Opening, Placing, RoomCut, Surface, Wall } from './types'

/** A copy of one room with its walls, openings and all that stands in it. */
export function cutOut(level: Level, id: string): RoomCut | undefined {
  const room = level.rooms.find(r => r.id === id)
  const face = roomFaces(level).get(id)
  if (!room || !face) return undefined
  const own = new Set(face.sides.map(side => side.wall.id))
  // Walls that stand loose in the room, or around something in it, come along.
  for (const wall of level.walls) if (!own.has(wall.id) && stands(level, wall, face)) own.add(wall.id)
  const walls = level.walls.filter(w => own.has(w.id))
  const ends = new Set(walls.flatMap(w => [w.from, w.to]))
  return {
    room,
    walls,
    corners: level.corners.filter(c => ends.has(c.id)),
    openings: level.openings.filter(o => own.has(o.wall)),
    items: level.items.filter(i => isInFace([i.pos.x, i.pos.y], face)),
  }
}

const stands = (level: Level, wall: Wall, face: Face) => {
  const { at } = outlineOf(level)
  const ends = [at.get(wall.from), at.get(wall.to)]
  return ends.every(p => p && isWithin(p, face.outline))
}

export const roomIn = ({ levels }: Doc, id: string): RoomCut | undefined =>
  levels.map(level => cutOut(level, id)).find(Boolean)

/**
 * The room where the user put it, as part of a plan: with ids of its own, so that a copy never meddles with the
 * original.
 */
export function placed({ cut, x, y, angle }: Placing): RoomCut {
  const [cx, cy] = cut.room.inside
  const move = (p: P): P => {
    const turned = rotate(p, angle, [cx, cy])
    return [turned[0] + x, turned[1] + y]
  }
  const corners = new Map(cut.corners.map(c => [c.id, newId()]))
  const walls = new Map(cut.walls.map(w => [w.id, newId()]))
  const [ix, iy] = move(cut.room.inside)
  return {
    room: { ...cut.room, inside: [ix, iy] },
    corners: cut.corners.map(c => {
      const p = move([c.x, c.y])
      return { id: corners.get(c.id) ?? c.id, x: p[0], y: p[1] }
    }),
    walls: cut.walls.map(w => ({
      ...w,
      id: walls.get(w.id) ?? w.id,
      from: corners.get(w.from) ?? w.from,
      to: corners.get(w.to) ?? w.to,
    })),
    openings: cut.openings.map((o): Opening => ({ ...o, id: newId(), wall: walls.get(o.wall) ?? o.wall })),
    items: cut.items.map(i => {
      const p = move([i.pos.x, i.pos.y])
      return { ...i, id: newId(), pos: { ...i.pos, x: p[0], y: p[1] }, angle: i.angle + angle }
    }),
  }
}

/**
 * A room where another version of it was moved to: `from` is the one that it was made of, `to` the same one in its new
 * place. Unchanged if that is no other place, or if the two have different shapes.
 */
export function movedAlong(cut: RoomCut, from: RoomCut, to: RoomCut): RoomCut {
  const corners = ({ corners }: RoomCut) => corners.map(({ x, y }): P => [x, y])
  const [[first, ...others], ends] = [corners(from), corners(to)]
  const ways = ends.flatMap(end =>
    ends.map(next => {
      const [was, is] = [sub(others[0], first), sub(next, end)]
      return { end, angle: Math.atan2(is[1], is[0]) - Math.atan2(was[1], was[0]) }
    }),
  )
  type Way = (typeof ways)[number]
  const moved = (p: P, { end, angle }: Way) => add(rotate(sub(p, first), angle), end)
  const isThere = (p: P, places: P[]) => places.some(place => distance(p, place) < 20)
  const things = to.items.map(({ pos }): P => [pos.x, pos.y])
  const thingsThere = (way: Way) => from.items.filter(({ pos }) => isThere(moved([pos.x, pos.y], way), things)).length
  // A room may look the same from several sides: its furniture tells how it was turned.
  const [way] = ways
    .filter(way => [first, ...others].every(p => isThere(moved(p, way), ends)))
    .map(way => ({ ...way, things: thingsThere(way), turn: Math.abs(Math.sin(way.angle / 2)) }))
    .sort((a, b) => b.things - a.things || a.turn - b.turn)
  if (!way) return cut
  const [x, y] = sub(moved(cut.room.inside, way), cut.room.inside)
  return Math.hypot(x, y) < 20 && way.turn < 0.01 ? cut : placed({ cut, x, y, angle: way.angle })
}

/** Whether a point lies in the room, up to the middle of its walls. */
export function isOnRoom({ room, ...plan }: RoomCut, p: P): boolean {
  const face = outlineOf(plan).faces.find(f => isInFace(room.inside, f))
  const corners = face?.sides.map(side => side.axis.a)
  return corners !== undefined && isWithin(p, corners)
}

/** Puts a room into a level: walls that lie on each other become one, the rooms that stood there keep their names. */
export function insertRoom(level: Level, placing: Placing, nameOf: (type: number) => string): Level {
  const { room, corners, walls, openings, items } = placed(placing)
  const id = level.rooms.some(r => r.id === room.id) ? newId() : room.id
  return edit(
    level,
    l => ({
      ...l,
      corners: [...l.corners, ...corners],
      walls: [...l.walls, ...walls],
      openings: [...l.openings, ...openings],
      items: [...l.items, ...items],
      rooms: [...l.rooms, { ...room, id }],
    }),
    nameOf,
  )
}

/**
 * Puts a changed room in the place of the one it was made from: exactly as it is given, doors and walls that it shares
 * included. What its neighbours have on the other side of those walls stays. If the one in the level was moved since, the
 * changed one follows.
 */
export function replaceRoom(level: Level, changed: RoomCut, nameOf: (type: number) => string): Level {
  const { id } = changed.room
  const former = cutOut(level, id)
  const face = roomFaces(level).get(id)
  if (!former || !face)
    return insertRoom(
      { ...level, rooms: level.rooms.filter(r => r.id !== id), items: without(level.items, changed.items) },
      { cut: changed, x: 0, y: 0, angle: 0 },
      nameOf,
    )

  const cut = movedAlong(changed, changed, former)
  const isMoved = cut !== changed
  const next = placed({ cut: { ...cut, walls: withNeighbours(level, cut) }, x: 0, y: 0, angle: 0 })
  const nextFace = outlineOf(next).faces.find(f => isInFace(next.room.inside, f))
  const axisOf = (wall: string) => outlineOf(level).walls.get(wall)?.axis
  /** Whether the changed room has no wall there. */
  const isApart = (p: P) => [...outlineOf(next).walls.values()].every(({ axis }) => distanceToAxis(p, axis) > 10)
  const isInside = ({ id }: Wall) => {
    const axis = axisOf(id)
    const middle = axis && pointAt(axis, 0.5)
    return Boolean(nextFace && middle && isInFace(middle, nextFace) && isApart(middle))
  }
  // The room may have been joined with its neighbour since: what lies beyond the new one stays, with the walls around it.
  const isLarger = nextFace !== undefined && face.area - nextFace.area > aRoom
  const known = new Set(cut.items.map(({ id }) => id))
  const isBeyond = ({ id, pos }: Item) => !known.has(id) && !isOnRoom(cut, [pos.x, pos.y])
  const gone = new Set(former.walls.filter(w => isInside(w) || !(isLarger || isShared(level, w, face))))
  // The neighbour keeps its doors in a wall from which the room has moved away, or to which it was moved as a whole.
  const isLeft = ({ wall, at }: Opening) => {
    const axis = axisOf(wall)
    const isWallGone = [...gone].some(({ id }) => id === wall)
    return !isWallGone && axis && (isMoved || isApart(pointAt(axis, at / axis.length)))
  }
  const openings = new Set(former.openings.filter(opening => !isLeft(opening)))
  const items = new Set(former.items.filter(item => !isBeyond(item)))
  // Where two walls lie on each other the first one stays, and takes from the second only what it lacks. So the old
  // walls are laid bare towards the room, whose new coverings then count.
  const ownSides = new Map(face.sides.map(side => [side.wall, side.index]))
  const bared = (wall: Wall): Wall => {
    const index = ownSides.get(wall)
    return index === undefined ? wall : { ...wall, sides: index ? [wall.sides[0], bare] : [bare, wall.sides[1]] }
  }
  const kept = level.walls.filter(w => !gone.has(w)).map(bared)
  return edit(
    level,
    l => ({
      ...l,
      corners: [...next.corners, ...l.corners],
      // Beside a house to which it was moved, a garden's fence is no wall of the house.
      walls: isMoved ? [...kept, ...next.walls] : [...next.walls, ...kept],
      openings: [...next.openings, ...l.openings.filter(o => !openings.has(o))],
      items: [...without(l.items, next.items).filter(i => !items.has(i)), ...next.items],
      rooms: l.rooms.map(r => (r.id === id ? next.room : r)),
    }),
    nameOf,
  )
}

/**
 * Leaves out what stands exactly where one of the given things does, since it is the same one: a wall that was pushed or
 * removed meanwhile may have given it to the neighbour.
 */
const without = (items: Item[], given: Item[]) =>
  items.filter(
    ({ product, pos }) =>
      !given.some(
        other =>
          other.product.dbId === product.dbId &&
          Math.hypot(other.pos.x - pos.x, other.pos.y - pos.y, other.pos.z - pos.z) < 20,
      ),
  )

/** Less floor than this (mm²) was no room of its own. */
const aRoom = 4e6

/** The walls of a room, on their far sides as the level has them now. */
function withNeighbours(level: Level, cut: RoomCut): Wall[] {
  const there = [...outlineOf(level).walls.values()].flatMap(({ sides }) => sides)
  return withFarSides(cut, (surface, { axis }) => {
    const now = there.find(side => isAlong(axis, side.axis))
    return now ? now.wall.sides[now.index] : surface
  })
}

function withFarSides<Far>({ room, ...cut }: RoomCut, far: (surface: Surface, side: Side) => Far) {
  const { walls, faces } = outlineOf(cut)
  const own = faces.find(f => isInFace(room.inside, f))
  const covered = (wall: Wall, index: 0 | 1) => {
    const side = walls.get(wall.id)?.sides[index]
    return side && side.face !== own ? far(wall.sides[index], side) : wall.sides[index]
  }
  return cut.walls.map(wall => ({
    ...wall,
    sides: [covered(wall, 0), covered(wall, 1)] as [Surface | Far, Surface | Far],
  }))
}

/** Whether two versions of a room look the same to somebody in it. The far sides of its walls don't count. */
export function isSameRoom(one: RoomCut, other: RoomCut): boolean {
  const seen = (cut: RoomCut) => JSON.stringify({ ...cut, walls: withFarSides(cut, () => null) })
  return seen(one) === seen(other)
}

/** Whether another room needs the wall, too. */
function isShared(level: Level, wall: Wall, own: Face | undefined): boolean {
  const faces = new Set(roomFaces(level).values())
  const sides = outlineOf(level).walls.get(wall.id)?.sides ?? []
  return sides.some(side => side.face && side.face !== own && faces.has(side.face))
}

/** Takes a room away with all that is in it; walls that another room needs stay. */
export function removeRoom(level: Level, id: string, nameOf: (type: number) => string): Level {
  const cut = cutOut(level, id)
  const room = level.rooms.find(r => r.id === id)
  if (!cut || !room) return room ? { ...level, rooms: level.rooms.filter(r => r.id !== id) } : level
  const own = roomFaces(level).get(id)
  const items = new Set(cut.items)
  let gone = cut.walls.filter(w => !isShared(level, w, own))
  // Amid other rooms no wall can go without opening one of them: the room then joins the neighbour behind its longest
  // wall.
  if (!gone.length) gone = longest(level, cut.walls)
  const walls = new Set(gone)
  return edit(
    level,
    l => ({
      ...l,
      walls: l.walls.filter(w => !walls.has(w)),
      openings: l.openings.filter(o => !gone.some(w => w.id === o.wall)),
      items: l.items.filter(i => !items.has(i)),
      rooms: l.rooms.filter(r => r !== room),
    }),
    nameOf,
  )
}

const longest = (level: Level, walls: Wall[]): Wall[] => {
  const lengths = outlineOf(level).walls
  return walls
    .toSorted((a, b) => (lengths.get(b.id)?.axis.length ?? 0) - (lengths.get(a.id)?.axis.length ?? 0))
    .slice(0, 1)
}
