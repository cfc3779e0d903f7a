import { planar } from './planar'
import { keepRooms } from './rooms'
import type { Level } from './types'

/** Any change of corners or walls: walls then touch in corners only, and rooms are who they were. */
export const edit = (before: Level, change: (level: Level) => Level, nameOf: (type: number) => string = () => 'Room'): Level => keepRooms(before, planar(change(before)), nameOf)

export const moveCorners = (level: Level, ids: Iterable<string>, dx: number, dy: number): Level => {
  const moved = new Set(ids)
  return { ...level, corners: level.corners.map(c => (moved.has(c.id) ? { ...c, x: c.x + dx, y: c.y + dy } : c)) }
}
