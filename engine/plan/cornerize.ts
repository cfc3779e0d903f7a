import { add, cross, directionAt, dot, type P } from './geometry'
import { newId } from './ids'
import { outlineOf } from './outline'
import type { Level, Wall } from './types'

/**
 * Rounds the corners between chosen walls. Tangent: the arc leaves both walls smoothly. Concentric: it lies around the
 * old corner and bends the other way.
 */
export function cornerize(level: Level, ids: string[], way: 'tangent' | 'concentric'): Level {
  const chosen = new Set(ids)
  const corners = new Set(level.walls.filter(w => chosen.has(w.id)).flatMap(w => [w.from, w.to]))
  let next = level
  for (const corner of corners) next = round(next, corner, chosen, way)
  return next
}

function round(level: Level, corner: string, chosen: Set<string>, way: 'tangent' | 'concentric'): Level {
  const there = level.walls.filter(w => w.from === corner || w.to === corner)
  const at = level.corners.find(c => c.id === corner)
  if (!at || there.length !== 2 || there.some(w => !chosen.has(w.id) || w.bulge)) return level
  const { walls } = outlineOf(level)
  const [one, two] = there.map(wall => {
    const axis = walls.get(wall.id)?.axis
    const forth = axis ? directionAt(axis, 0) : ([1, 0] as P)
    return { wall, length: axis?.length ?? 0, out: wall.from === corner ? forth : ([-forth[0], -forth[1]] as P) }
  })
  const turn = Math.acos(Math.max(-1, Math.min(1, dot(one.out, two.out))))
  const back = Math.min(one.length, two.length, 2400) * 0.45
  if (Math.abs(turn - Math.PI) < 0.05 || back < 100) return level
  const [a, b] = [one, two].map(({ out }) => {
    const [x, y] = add([at.x, at.y], out, back)
    return { id: newId(), x, y }
  })
  const shorten = (wall: Wall, end: string): Wall =>
    wall.from === corner ? { ...wall, from: end } : { ...wall, to: end }
  // The arc sweeps by what the walls turn by; around the old corner it sweeps the angle between them.
  const side = Math.sign(cross(one.out, two.out)) || 1
  const bulge = way === 'tangent' ? -side * Math.tan((Math.PI - turn) / 4) : side * Math.tan(turn / 4)
  const arc: Wall = {
    ...one.wall,
    id: newId(),
    from: a.id,
    to: b.id,
    bulge,
    sides: one.wall.from === corner ? [one.wall.sides[1], one.wall.sides[0]] : one.wall.sides,
  }
  return {
    ...level,
    corners: [...level.corners, a, b],
    walls: [...level.walls.map(w => (w === one.wall ? shorten(w, a.id) : w === two.wall ? shorten(w, b.id) : w)), arc],
  }
}
