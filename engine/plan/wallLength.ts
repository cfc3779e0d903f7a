import { add, cross, directionAt, distance, distanceToAxis, dot, placeOf, sub, unit, type P } from './geometry'
import { isSolid, outlineOf, roomFaces, type Face, type Side } from './outline'
import { isOutdoor } from './rooms'
import type { Level } from './types'

/** Whether the next wall of a room goes on in the same line: people in the room see a single wall. */
export const goesOn = (before: Side, after: Side) =>
  !before.axis.arc && !after.axis.arc && dot(directionAt(before.axis, 0), directionAt(after.axis, 0)) > 0.9995

/**
 * The side on which a wall's length is read: inside the room that is edited, else inside one where the wall reaches from
 * corner to corner.
 */
export function measuredSide(level: Level, wall: string, editedRoom?: string): Side | undefined {
  const own = outlineOf(level).walls.get(wall)
  if (!own) return undefined
  const faces = roomFaces(level)
  const indoors = new Set<Face | undefined>(level.rooms.filter(r => !isOutdoor(r.type)).map(r => faces.get(r.id)))
  const edited = editedRoom === undefined ? undefined : faces.get(editedRoom)
  const isWhole = (side: Side) =>
    !goesOn(side, side.next) && !side.face?.sides.some(other => other.next === side && goesOn(other, side))
  const worth = (side: Side) =>
    (side.face && side.face === edited ? 4 : 0) +
    (side.face && indoors.has(side.face) ? 2 : 0) +
    (isWhole(side) ? 1 : 0)
  const [first, second] = own.sides
  return worth(second) > worth(first) ? second : first
}

/**
 * The length from corner to corner, as written on the plan. The length of the wall's axis can't be measured in a room.
 */
export const lengthOf = ({ line }: Side) => distance(line[0], line[line.length - 1])

/** The part of a line drawn up to the middles of walls that stays free between them. */
export function clearOf(level: Level, from: P, to: P): [from: P, to: P] {
  const way = unit(sub(to, from))
  const within = (end: P) =>
    Math.max(
      0,
      ...[...outlineOf(level).walls.values()].map(({ axis, sides: [{ wall }] }) => {
        const slant = Math.abs(cross(directionAt(axis, placeOf(axis, end)), way))
        return isSolid(wall) && slant > 0.1 && distanceToAxis(end, axis) < 10 ? wall.thickness / 2 / slant : 0
      }),
    )
  return [add(from, way, within(from)), add(to, way, -within(to))]
}
