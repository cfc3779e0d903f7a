import { Vector3 } from 'three'

import { add, directionAt, distanceToAxis, normal, pointAt, type P } from '../geometry'
import { outlineOf, roomFaces, type Face, type Outline, type WallOutline } from '../outline'
import { isOutdoor } from '../rooms'
import type { Item, Level, Opening, Room } from '../types'

/** Height of the stub that stays of a wall which gives way (mm). */
export const stubHeight = 90

/** A wall as a screen before the rooms on its sides: `hides` says on which sides there are some. */
export interface Screen {
  hides: [boolean, boolean]
  middle: Vector3
  /** The direction across the wall. Looking along it, one sees the room of side 0 behind the wall. */
  across: Vector3
}

export function screenOf(level: Level, { axis, sides }: WallOutline, roomOf: (face: Face) => Room | undefined): Screen {
  const n = normal(directionAt(axis, 0.5))
  const [x, y] = pointAt(axis, 0.5)
  const rooms = sides.map(({ face }) => face && roomOf(face))
  // Between the house and its garden, one looks into the house.
  const isOfHouse = rooms.some(room => room && !isOutdoor(room.type))
  const hides = rooms.map(room => !!room && !(isOfHouse && isOutdoor(room.type)))
  return {
    hides: [hides[0], hides[1]],
    middle: new Vector3(x / 1000, level.height / 2000, y / 1000),
    across: new Vector3(n[0], 0, n[1]),
  }
}

/**
 * Tells which walls give way in 3D: those between a camera above the house and a room. Near the limit a wall keeps its
 * state, so that none flickers while the view turns.
 */
export function isInTheWay({ middle, across, hides }: Screen, eye: Vector3, isStanding: boolean): boolean {
  const view = middle.clone().sub(eye)
  const away = view.length()
  const facing = view.dot(across) / away
  const slack = isStanding ? 0.04 : -0.04
  // From high above a wall hides little.
  if (-view.y / away > 0.95 - slack / 2) return false
  return facing > 0.2 + slack ? hides[0] : facing < -0.2 - slack && hides[1]
}

/** The wall that a thing hangs on. */
export function wallBehind(outline: Outline, { pos, size, angle }: Item): string | undefined {
  const back: P = add([pos.x, pos.y], [Math.sin(angle), -Math.cos(angle)], size.y / 2)
  let nearest: string | undefined
  let least = 250
  for (const [id, { axis, sides }] of outline.walls) {
    const gap = distanceToAxis(back, axis) - sides[0].wall.thickness / 2
    if (gap < least) [nearest, least] = [id, gap]
  }
  return nearest
}

/** The sides from which somebody sees a thing in or on a wall: a picture from its front, a window from any room. */
export function frontsOf(level: Level, thing: Item | Opening): P[] {
  if ('angle' in thing) return [[-Math.sin(thing.angle), Math.cos(thing.angle)]]
  const rooms = new Set(roomFaces(level).values())
  return (outlineOf(level).walls.get(thing.wall)?.sides ?? [])
    .filter(({ face }) => face && rooms.has(face))
    .map(({ axis }) => normal(directionAt(axis, 0.5)))
}
