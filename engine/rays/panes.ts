import { directionAt, normal, pointAt, type P } from '../plan/geometry'
import { isSolid, outlineOf, roomFaces, type Side } from '../plan/outline'
import { isOutdoor } from '../plan/rooms'
import type { Level, Opening } from '../plan/types'

/** An upright area through which daylight comes into a room: metres, y up; `inwards` is the way into the room. */
export interface Pane {
  at: [number, number, number]
  inwards: [number, number]
  width: number
  height: number
}

/** Windows, open doors and passages that lead outdoors, and rooms that no wall parts from a terrace. */
export function panesOf(level: Level, isClosed: (opening: Opening) => boolean): Pane[] {
  const { walls } = outlineOf(level)
  const faces = roomFaces(level)
  const indoors = new Set(level.rooms.filter(room => !isOutdoor(room.type)).map(room => faces.get(room.id)))
  /** The side of an outer wall that faces a room. */
  const innerOf = (sides: readonly Side[]) => {
    const inner = sides.filter(side => side.face && indoors.has(side.face))
    return inner.length === 1 ? inner[0] : undefined
  }

  const openings = level.openings.flatMap((opening): Pane[] => {
    const own = walls.get(opening.wall)
    const inner = own && innerOf(own.sides)
    if (!inner || isClosed(opening)) return []
    const place = opening.at / (own.axis.length || 1)
    const [dx, dy] = directionAt(own.axis, place)
    const n = normal(inner.index === 0 ? [dx, dy] : [-dx, -dy])
    const outside = inner.wall.thickness / 2 + 10
    return [paneAt(pointAt(own.axis, place), n, outside, opening.width, opening.altitude, opening.height)]
  })
  const borders = [...walls.values()].flatMap(({ sides }): Pane[] => {
    const inner = innerOf(sides)
    if (!inner || isSolid(inner.wall)) return []
    return inner.line.slice(1).map((end, i) => {
      const start = inner.line[i]
      const length = Math.hypot(end[0] - start[0], end[1] - start[1])
      const n = normal([(end[0] - start[0]) / length, (end[1] - start[1]) / length])
      return paneAt([(start[0] + end[0]) / 2, (start[1] + end[1]) / 2], n, 0, length, 0, level.height)
    })
  })
  return [...openings, ...borders].filter(({ width, height }) => width > 0.05 && height > 0.05)
}

/** A pane from its place on the plan (mm), a little outside of the wall. */
const paneAt = ([x, y]: P, n: P, outside: number, width: number, altitude: number, height: number): Pane => ({
  at: [(x - n[0] * outside) / 1000, (altitude + height / 2) / 1000, (y - n[1] * outside) / 1000],
  inwards: [n[0], n[1]],
  width: width / 1000,
  height: height / 1000,
})
