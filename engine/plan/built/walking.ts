import { add, boxOf, cross, distance, isWithin, rotate, sub, unit, type P } from '../geometry'
import { isInFace, outlineOf, pieceOutline, piecesOf, roomFaces, type Face } from '../outline'
import type { Item, Level } from '../types'

export const eyeHeight = 1550
const shoulders = 230
/** Things lower than this are stepped over, and things higher than `head` are walked under (mm). */
const knee = 300
const head = 1600

export interface Obstacle {
  outline: readonly P[]
  isWall: boolean
}

/**
 * The obstacles for somebody who walks through a level: walls, sills and furniture. Doors are open, unless nothing lies
 * beyond.
 */
export function obstaclesOf(level: Level): Obstacle[] {
  const outline = outlineOf(level)
  const rooms = new Set([...roomFaces(level).values()])
  const walls = level.walls.flatMap(wall => {
    const sides = outline.walls.get(wall.id)?.sides
    const leadsSomewhere = !!sides?.every(side => side.face && rooms.has(side.face))
    return piecesOf(level, wall)
      .filter(piece => (piece.z0 < head && piece.z1 > knee) || (piece.opening && !leadsSomewhere))
      .map(piece => ({ outline: pieceOutline(piece), isWall: true }))
  })
  const items = level.items
    .filter(({ pos, size }) => pos.z < head && pos.z + size.z > knee && size.z > 100)
    .map(item => ({ outline: footprintOf(item), isWall: false }))
  return [...walls, ...items]
}

export function footprintOf({ pos, size, angle }: Pick<Item, 'pos' | 'size' | 'angle'>): P[] {
  const [w, d] = [size.x / 2, size.y / 2]
  return (
    [
      [-w, -d],
      [w, -d],
      [w, d],
      [-w, d],
    ] as const
  ).map(([x, y]) => rotate([pos.x + x, pos.y + y], angle, [pos.x, pos.y]))
}

/** Places where somebody can stand in a room, also with their back to a wall: evenly spread, `most` in an empty room. */
export function placesIn(face: Face, obstacles: readonly Obstacle[], most: number): P[] {
  const box = boxOf(face.outline)
  if (!box) return []
  const apart = Math.max(shoulders, Math.sqrt(face.area / most))
  const along = (from: number, to: number) => {
    // A little more, so that no rounding leaves out who stands at the wall.
    const [start, length] = [from + shoulders + 5, to - from - 2 * shoulders - 10]
    const steps = Math.max(2, Math.round(length / apart))
    return Array.from({ length: steps + 1 }, (_, i) => start + (length * i) / steps)
  }
  const ys = along(box.top, box.bottom)
  return along(box.left, box.right)
    .flatMap(x => ys.map((y): P => [x, y]))
    .filter(at => isInFace(at, face) && obstacles.every(({ outline }) => gapTo(at, outline).gap >= shoulders))
}

/** Walks as far as possible in a direction, sliding along obstacles. */
export function walked(from: P, by: P, obstacles: readonly Obstacle[]): P {
  // Furniture that was put down on somebody must not hold them; a wall does.
  const isHeld = obstacles.some(o => !o.isWall && gapTo(from, o.outline).gap < shoulders - 1)
  const solid = isHeld ? obstacles.filter(o => o.isWall) : obstacles
  const length = Math.hypot(...by)
  const steps = Math.max(1, Math.ceil(length / 100))
  let at = from
  for (let i = 0; i < steps; i++) {
    const next = pushedOut(add(at, by, 1 / steps), solid)
    if (!next) break
    at = next
  }
  return at
}

function pushedOut(point: P, obstacles: readonly Obstacle[]): P | undefined {
  let at = point
  for (let round = 0; round < 4; round++) {
    let isFree = true
    for (const { outline } of obstacles) {
      const { gap, out } = gapTo(at, outline)
      if (gap >= shoulders - 0.5) continue
      isFree = false
      at = add(at, out, shoulders - gap)
    }
    if (isFree) return at
  }
  return undefined
}

/** How far a point is from an outline (below 0 inside), and the way out. */
export function gapTo(p: P, outline: readonly P[]): { gap: number; out: P } {
  let nearest: P = outline[0]
  let least = Infinity
  for (let i = 0, j = outline.length - 1; i < outline.length; j = i++) {
    const a = outline[j]
    const d = sub(outline[i], a)
    const t = Math.max(0, Math.min(1, ((p[0] - a[0]) * d[0] + (p[1] - a[1]) * d[1]) / (d[0] * d[0] + d[1] * d[1] || 1)))
    const on = add(a, d, t)
    const away = distance(p, on)
    if (away < least) [least, nearest] = [away, on]
  }
  const isInside = isWithin(p, outline)
  const out =
    least < 1e-6
      ? unit(
          sub(
            p,
            outline.reduce((s, q) => add(s, q, 1 / outline.length), [0, 0] as P),
          ),
        )
      : unit(isInside ? sub(nearest, p) : sub(p, nearest))
  return { gap: isInside ? -least : least, out }
}

/** How far it is to an outline in a direction. */
export function rayTo(from: P, way: P, outline: readonly P[]): number {
  let nearest = Infinity
  for (let i = 0, j = outline.length - 1; i < outline.length; j = i++) {
    const edge = sub(outline[i], outline[j])
    const k = cross(way, edge)
    if (Math.abs(k) < 1e-9) continue
    const to = sub(outline[j], from)
    const along = cross(to, edge) / k
    const on = cross(to, way) / k
    if (along > 0 && on >= 0 && on <= 1 && along < nearest) nearest = along
  }
  return nearest
}
