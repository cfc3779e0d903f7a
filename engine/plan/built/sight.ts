import { distance, pointAt, type P } from '../geometry'
import { isInFace, isSolid, outlineOf, roomFaces, type Face } from '../outline'
import { isOutdoor } from '../rooms'
import type { Level, Opening } from '../types'

/** At this distance a door opens for who walks (mm). */
export const doorOpensAt = 1500

/** Kinds of openings that can be closed. */
export const closing = new Set(['door', 'frontDoor', 'slidingDoor', 'garageDoor'])

/** Whether an opening lets neither light nor a look through. A slatted door does, between its bars. */
export const isShut = (kind: string, { open, style }: { open?: unknown; style?: unknown }) =>
  closing.has(kind) && open !== true && !(kind === 'door' && style === 'slatted')

/** Whether one can walk through an opening as it is: an archway or an open door. */
export const isPassage = (kind: string, { open }: { open?: unknown }) => kind === 'archway' || open === true

/** The rooms and walls that needn't be drawn, because they can't be seen from where the camera stands. */
export interface Unseen {
  rooms: ReadonlySet<string>
  walls: ReadonlySet<string>
  items: ReadonlySet<string>
}

/**
 * From a room one sees what lies behind its open doors and its glass, and so on. The rest of the house is left out,
 * except for its outer walls. Nothing is left out for who stands outside.
 */
export function unseenFrom(level: Level, eye: P, isClosed: (opening: Opening) => boolean): Unseen | undefined {
  const outline = outlineOf(level)
  const faces = roomFaces(level)
  const indoors = new Map<Face, string>()
  for (const room of level.rooms) {
    const face = faces.get(room.id)
    if (face && !isOutdoor(room.type)) indoors.set(face, room.id)
  }
  const start = [...indoors.keys()].find(face => isInFace(eye, face))
  if (!start) return undefined

  const through = new Set(level.openings.filter(o => !isClosed(o)).map(o => o.wall))
  const seen = new Set([start])
  for (const face of seen) {
    for (const { wall, other } of face.sides) {
      if (other.face && indoors.has(other.face) && (!isSolid(wall) || through.has(wall.id))) seen.add(other.face)
    }
  }
  const isHidden = (face: Face | undefined) => !!face && indoors.has(face) && !seen.has(face)
  const hidden = [...indoors.keys()].filter(isHidden)
  return {
    rooms: new Set(hidden.map(face => indoors.get(face) ?? '')),
    walls: new Set(
      [...outline.walls].filter(([, { sides }]) => sides.every(side => isHidden(side.face))).map(([id]) => id),
    ),
    items: new Set(
      level.items.filter(({ pos }) => hidden.some(face => isInFace([pos.x, pos.y], face))).map(item => item.id),
    ),
  }
}

/** The doors that are near enough to open for somebody at this place. */
export function doorsNear(level: Level, eye: P): string[] {
  const { walls } = outlineOf(level)
  return level.openings
    .filter(({ wall, at, altitude }) => {
      const axis = walls.get(wall)?.axis
      return axis && altitude === 0 && distance(pointAt(axis, at / (axis.length || 1)), eye) < doorOpensAt
    })
    .map(opening => opening.id)
}
