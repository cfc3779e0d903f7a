/*
 * Picks at most four openings of a level that border a room on exactly one side, and turns their
 * plan millimetres into scene metres, with half extents for the size.
 */
import { Vector3 } from 'three'

import type { Window } from './Stage'
import { directionAt, normal, pointAt, type P } from '../plan/geometry'
import { isInFace, outlineOf, roomFaces, type Face } from '../plan/outline'
import type { Level } from '../plan/types'

const most = 4

/** Windows that light the place `eye`: openings that have a room on one side only, the nearest first. */
export function windowsNear(level: Level, eye: P): Window[] {
  const outline = outlineOf(level)
  const rooms = new Set([...roomFaces(level).values()])
  const found: { window: Window; away: number }[] = []
  for (const opening of level.openings) {
    const own = outline.walls.get(opening.wall)
    // Openings that reach the floor count only from 1100 mm of width.
    if (!own || (opening.altitude === 0 && opening.width < 1100)) continue
    const inner = own.sides.filter(side => side.face && rooms.has(side.face))
    if (inner.length !== 1) continue
    // An axis of length 0 divides by 1 instead, which keeps `place` finite.
    const place = opening.at / (own.axis.length || 1)
    const [x, y] = pointAt(own.axis, place)
    const d = directionAt(own.axis, place)
    const n = normal(d)
    // The normal is flipped for the other side, so that `inwards` points into the room.
    const way = inner[0].index === 0 ? 1 : -1
    // Outside the room of `eye`, 6000 mm are added: a window 5 m away in that room (5000) comes
    // before one 1 m away elsewhere (7000).
    found.push({
      away: Math.hypot(x - eye[0], y - eye[1]) + (isInFace(eye, inner[0].face as Face) ? 0 : 6000),
      window: {
        at: new Vector3(x / 1000, (opening.altitude + opening.height / 2) / 1000, y / 1000),
        inwards: new Vector3(n[0] * way, 0, n[1] * way),
        along: new Vector3(d[0], 0, d[1]).multiplyScalar(opening.width / 2000),
        halfHeight: opening.height / 2000,
      },
    })
  }
  return found
    .sort((a, b) => a.away - b.away)
    .slice(0, most)
    .map(f => f.window)
}
