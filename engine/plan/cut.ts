import { edit } from './edit'
import { isWithin, rotate, type P } from './geometry'
import { newId } from './ids'
import { isInFace, outlineOf, roomFaces, type Face, type Side } from './outline'
import type { Doc, Level, Placing, RoomCut, Surface, Wall } from './types'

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
    height: level.height,
  }
}

const stands = (level: Level, wall: Wall, face: Face) => {
  const { at } = outlineOf(level)
  const ends = [at.get(wall.from), at.get(wall.to)]
  return ends.every(p => p && isWithin(p, face.outline))
}

export const roomIn = ({ levels }: Doc, id: string): RoomCut | undefined =>
  levels.map(level => cutOut(level, id)).find(Boolean)

/** The room where the user put it. It turns about a point that moves with it. */
export function placed({ cut, x, y, angle }: Placing, about: P = cut.room.inside): RoomCut {
  const move = (p: P): [number, number] => {
    const turned = rotate(p, angle, about)
    return [turned[0] + x, turned[1] + y]
  }
  const moved = <Placed extends { x: number; y: number }>(at: Placed): Placed => {
    const [x, y] = move([at.x, at.y])
    return { ...at, x, y }
  }
  if (!x && !y && !angle) return cut
  return {
    ...cut,
    room: { ...cut.room, inside: move(cut.room.inside) },
    corners: cut.corners.map(moved),
    items: cut.items.map(item => ({ ...item, pos: moved(item.pos), angle: item.angle + angle })),
  }
}

/** A copy of a room never meddles with the original: what the level has already gets an id of its own. */
export function withFreeIds(level: Level, { room, corners, walls, openings, items }: RoomCut): RoomCut {
  const taken = new Set(
    [level.corners, level.walls, level.openings, level.items, level.rooms].flatMap(parts => parts.map(({ id }) => id)),
  )
  const ids = new Map([...corners, ...walls].map(({ id }) => [id, taken.has(id) ? newId() : id]))
  const free = (id: string) => ids.get(id) ?? (taken.has(id) ? newId() : id)
  return {
    room: { ...room, id: free(room.id) },
    corners: corners.map(corner => ({ ...corner, id: free(corner.id) })),
    walls: walls.map(wall => ({ ...wall, id: free(wall.id), from: free(wall.from), to: free(wall.to) })),
    openings: openings.map(opening => ({ ...opening, id: free(opening.id), wall: free(opening.wall) })),
    items: items.map(item => ({ ...item, id: free(item.id) })),
  }
}

/** Whether a point lies in the room, up to the middle of its walls. */
export function isOnRoom({ room, ...plan }: RoomCut, p: P): boolean {
  const face = outlineOf(plan).faces.find(f => isInFace(room.inside, f))
  const corners = face?.sides.map(side => side.axis.a)
  return corners !== undefined && isWithin(p, corners)
}

/** Puts a room into a level: walls that lie on each other become one, the rooms that stood there keep their names. */
export function insertRoom(level: Level, placing: Placing, nameOf: (type: number) => string): Level {
  const { room, corners, walls, openings, items } = withFreeIds(level, placed(placing))
  return edit(
    level,
    l => ({
      ...l,
      corners: [...l.corners, ...corners],
      walls: [...l.walls, ...walls],
      openings: [...l.openings, ...openings],
      items: [...l.items, ...items],
      rooms: [...l.rooms, room],
    }),
    nameOf,
  )
}

export function withFarSides<Far>({ room, ...cut }: RoomCut, far: (surface: Surface, side: Side) => Far) {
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

/** What is a room's own: neither the far sides of its walls nor the height of its storey, nor whether its lamps are on. */
export const seenIn = ({ height: _height, ...cut }: RoomCut) => ({
  ...cut,
  walls: withFarSides(cut, () => null),
  items: cut.items.map(({ lightOn: _lightOn, ...item }) => item),
})

export const isSameRoom = (one: RoomCut, other: RoomCut): boolean =>
  JSON.stringify(seenIn(one)) === JSON.stringify(seenIn(other))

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
