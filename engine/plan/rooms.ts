import { directionAt, distanceToAxis, distanceToSegment, dot, placeOf, pointAt, type Axis, type P } from './geometry'
import { newId } from './ids'
import { isInFace, outlineOf, roomFaces, type Face, type Side } from './outline'
import type { Doc, Level, Room, Surface, Thing } from './types'

export const bare: Surface = { orientation: 0, offset: [0, 0] }
export const isOutdoor = (type: number) => type >= 30

/** Gaps between walls that nearly touch are no rooms (mm²). */
const leastArea = 250_000

const isRoomFace = (face: Face) => face.area >= leastArea

/**
 * After an edit, gives every room its face again, by the wall sides it had: a point alone would often end up beyond a
 * wall that moved over it. The older room keeps a face that two claim; faces that nobody claims become new rooms; a
 * room whose walls were opened stays, without a face, and takes it back when they close.
 */
export function keepRooms(before: Level, after: Level, nameOf: (type: number) => string): Level {
  const outline = outlineOf(after)
  const faces = outline.faces.filter(isRoomFace)
  const owners = new Map<Face, Room>()
  const faceOf = new Map<Room, Face>()
  const claim = (room: Room, face: Face) => {
    owners.set(face, room)
    faceOf.set(room, face)
  }

  const former = roomFaces(before)
  const walls = new Set(before.walls.map(w => w.id))
  for (const room of after.rooms) {
    const old = former.get(room.id)
    if (!old) continue
    const best = strongestClaim(
      room,
      old,
      faces.filter(f => !owners.has(f)),
      id => !walls.has(id),
    )
    if (best) claim(room, best)
  }
  for (const room of after.rooms) {
    if (faceOf.has(room)) continue
    const face = faces.find(f => isInFace(room.inside, f))
    if (face && !owners.has(face)) claim(room, face)
  }

  const kept = after.rooms
    .filter(room => faceOf.has(room) || !faces.some(f => isInFace(room.inside, f)))
    .map(room => {
      const face = faceOf.get(room)
      if (!face) return room
      // A room that was divided or has grown has its name in the middle again.
      const isAsLarge = Math.abs(face.area - (former.get(room.id)?.area ?? 0)) < 1
      return isAsLarge && isInFace(room.inside, face) ? room : { ...room, inside: insideOf(face) }
    })
  const made = faces.filter(f => !owners.has(f)).map(face => newRoom(face, nameOf, roomAt(before, insideOf(face))))
  const rooms = [...kept, ...made]
  return rooms.length === after.rooms.length && rooms.every((r, i) => r === after.rooms[i])
    ? after
    : { ...after, rooms }
}

function strongestClaim(room: Room, old: Face, faces: Face[], isNew: (wall: string) => boolean): Face | undefined {
  const lengths = new Map(old.sides.map(side => [`${side.wall.id} ${side.index}`, side.axis.length]))
  // The later parts of a split wall have new ids: they are recognised by where they stand.
  const sharedBy = (side: Side) =>
    isNew(side.wall.id)
      ? old.sides.some(s => isAlong(side.axis, s.axis))
        ? side.axis.length
        : 0
      : Math.min(side.axis.length, lengths.get(`${side.wall.id} ${side.index}`) ?? 0)
  let best: Face | undefined
  let most = 0
  for (const face of faces) {
    const shared = face.sides.reduce((sum, side) => sum + sharedBy(side), isInFace(room.inside, face) ? 1 : 0)
    if (shared > most) {
      most = shared
      best = face
    }
  }
  return best
}

/** A part of a wall, walked the same way. */
export const isAlong = (part: Axis, whole: Axis) =>
  distanceToAxis(pointAt(part, 0.5), whole) < 10 &&
  dot(directionAt(part, 0.5), directionAt(whole, placeOf(whole, pointAt(part, 0.5)))) > 0.9

/** A room that was parted off another one keeps that one's floor and ceiling. */
function newRoom(face: Face, nameOf: (type: number) => string, from?: Room): Room {
  const type = face.sides.some(side => side.wall.kind === 'exterior') ? 30 : 0
  return {
    id: newId(),
    name: nameOf(type),
    type,
    inside: insideOf(face),
    floor: from?.floor ?? bare,
    ceiling: from?.ceiling ?? bare,
  }
}

/** The point of a face that is farthest from all walls, where its name is written. */
export function insideOf({ outline, holes }: Pick<Face, 'outline' | 'holes'>): [number, number] {
  const lines = [outline, ...holes]
  const ys = outline.map(p => p[1])
  const top = Math.min(...ys)
  const bottom = Math.max(...ys)
  let best: [number, number] = [outline[0][0], outline[0][1]]
  let farthest = 0
  for (const row of fromMiddle) {
    // A shift keeps the run off the corners, which mostly lie on whole numbers.
    const y = top + (bottom - top) * row + 0.13
    const xs = lines.flatMap(line => crossings(line, y)).sort((a, b) => a - b)
    for (let k = 0; k + 1 < xs.length; k += 2) {
      for (const place of fromMiddle) {
        const p: [number, number] = [xs[k] + (xs[k + 1] - xs[k]) * place, y]
        const away = Math.min(
          ...lines.flatMap(line => line.map((a, i) => distanceToSegment(p, a, line.at(i - 1) ?? a))),
        )
        if (away <= farthest + 1) continue
        farthest = away
        best = p
      }
    }
  }
  return best
}
/** Places along a line. In a long room many are as far from the walls: the first is taken. */
const fromMiddle = Array.from({ length: 9 }, (_, n) => 0.5 + (Math.ceil(n / 2) / 10) * (n % 2 ? -1 : 1))

function crossings(line: readonly P[], y: number): number[] {
  const xs: number[] = []
  for (let i = 0, j = line.length - 1; i < line.length; j = i++) {
    const a = line[i]
    const b = line[j]
    if (a[1] > y !== b[1] > y) xs.push(((b[0] - a[0]) * (y - a[1])) / (b[1] - a[1]) + a[0])
  }
  return xs
}

/** Whether a thing can be touched while this room is edited by itself. Without a room, all can. */
export function mayTouch(level: Level, room: string | undefined, thing: Thing): boolean {
  const face = room && roomFaces(level).get(room)
  if (!face) return true
  const isOwnWall = (id: string | undefined) => face.sides.some(side => side.wall.id === id)
  switch (thing.type) {
    case 'item': {
      const item = level.items.find(i => i.id === thing.id)
      return item !== undefined && isInFace([item.pos.x, item.pos.y], face)
    }
    case 'opening':
      return isOwnWall(level.openings.find(o => o.id === thing.id)?.wall)
    case 'wall':
    case 'wallSide':
      return isOwnWall(thing.id)
    case 'corner':
      return true
    case 'floor':
    case 'ceiling':
      return thing.id === room
  }
}

/** The room that a thing stands in or covers. What belongs to a wall may have two: those indoors come first. */
export function roomsOf(level: Level, thing: Thing): Room[] {
  if (thing.type === 'floor' || thing.type === 'ceiling') return level.rooms.filter(({ id }) => id === thing.id)
  if (thing.type === 'item') {
    const pos = level.items.find(({ id }) => id === thing.id)?.pos
    const room = pos && roomAt(level, [pos.x, pos.y])
    return room ? [room] : []
  }
  const wall = thing.type === 'opening' ? level.openings.find(({ id }) => id === thing.id)?.wall : thing.id
  const sides = (wall && outlineOf(level).walls.get(wall)?.sides) || []
  const faces = sides.filter(({ index }) => thing.type !== 'wallSide' || index === thing.side).map(({ face }) => face)
  const own = roomFaces(level)
  return level.rooms
    .filter(({ id }) => own.has(id) && faces.includes(own.get(id)))
    .sort((a, b) => Number(isOutdoor(a.type)) - Number(isOutdoor(b.type)))
}

/** m², as sent and shown. */
export const areaFloorOf = (level: Level, room: string): number =>
  Math.round((roomFaces(level).get(room)?.area ?? 0) / 10_000) / 100

export const roomIdsIn = ({ levels }: Doc) => new Set(levels.flatMap(({ rooms }) => rooms.map(({ id }) => id)))

export const levelWith = (room: string | undefined, { levels }: Doc): Level | undefined =>
  levels.find(({ rooms }) => rooms.some(({ id }) => id === room))

export const roomAt = (level: Level, p: P): Room | undefined => {
  const faces = roomFaces(level)
  return level.rooms.find(room => {
    const face = faces.get(room.id)
    return face && isInFace(p, face)
  })
}
