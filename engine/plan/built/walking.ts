import { add, boxOf, cross, distance, isWithin, rotate, sub, unit, type P } from '../geometry'
import { isInFace, outlineOf, pieceOutline, piecesOf, roomFaces } from '../outline'
import { roomAt } from '../rooms'
import type { Item, Level, Room, Viewpoint } from '../types'

export const eyeHeight = 1550
const shoulders = 230
/** What is lower is stepped over, what is higher is walked under (mm). */
const knee = 300
const head = 1600
const doorReach = 1500

export interface Obstacle {
  outline: readonly P[]
  isWall: boolean
}

/**
 * What stops somebody who walks through a level: walls, sills and furniture. Doors let through, unless nothing lies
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

function footprintOf({ pos, size, angle }: Pick<Item, 'pos' | 'size' | 'angle'>): P[] {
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

/** Goes as far as it can, sliding along what is in the way. */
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
function gapTo(p: P, outline: readonly P[]): { gap: number; out: P } {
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

/** Good places to look at a room from: clear of things, with much of the room before them, one for each side. */
export function viewpointsOf(level: Level, room: Room, most = 3, obstacles = obstaclesOf(level)): Viewpoint[] {
  const face = roomFaces(level).get(room.id)
  if (!face) return []
  const things = level.items.filter(
    item => item.size.z > 200 && roomAt(level, [item.pos.x, item.pos.y])?.id === room.id,
  )
  const weight = things.reduce((sum, { size }) => sum + size.x * size.y, 0)
  const middle: P = weight
    ? things.reduce((sum, { pos, size }) => add(sum, [pos.x, pos.y], (size.x * size.y) / weight), [0, 0] as P)
    : room.inside

  const doors = level.walls
    .flatMap(wall => piecesOf(level, wall).filter(({ opening }) => opening && opening.altitude < knee))
    .map(pieceOutline)

  const box = boxOf(face.outline)
  const places: { at: P; score: number }[] = []
  if (!box) return []
  for (let x = box.left + 120; x < box.right; x += 240) {
    for (let y = box.top + 120; y < box.bottom; y += 240) {
      const at: P = [x, y]
      if (!isInFace(at, face)) continue
      const gap = Math.min(...obstacles.map(o => gapTo(at, o.outline).gap))
      if (gap < shoulders) continue
      // A door opens for whoever stands near it, right into the view.
      const fromDoor = Math.min(doorReach, ...doors.map(outline => gapTo(at, outline).gap))
      places.push({ at, score: openness(at, middle, obstacles) + Math.min(gap, 450) - (doorReach - fromDoor) * 4 })
    }
  }
  places.sort((a, b) => b.score - a.score)
  const chosen: P[] = []
  for (const { at } of places) {
    if (chosen.length === most) break
    if (chosen.every(p => distance(p, at) > Math.max(900, distance(at, middle) * 0.9))) chosen.push(at)
  }
  if (!chosen.length) chosen.push(room.inside)
  return chosen.map(([x, y]) => {
    const away = Math.max(1, distance([x, y], middle))
    const sight = away < 400 ? add([x, y], [0, -1500]) : middle
    return {
      eye: { x, y, z: eyeHeight },
      sight: { x: sight[0], y: sight[1], z: eyeHeight - Math.min(450, away * 0.12) },
    }
  })
}

const armLength = 1100

/**
 * How far one sees, on average, when looking from `at` to `to`: walls end the view, furniture right before the eye
 * spoils it.
 */
function openness(at: P, to: P, obstacles: readonly Obstacle[]): number {
  const ahead = unit(sub(to, at))
  let sum = 0
  for (const angle of [-0.6, -0.4, -0.2, 0, 0.2, 0.4, 0.6]) {
    const way = rotate(ahead, angle)
    let free = 6000
    for (const { outline, isWall } of obstacles) {
      const hit = rayTo(at, way, outline)
      if (hit < (isWall ? free : Math.min(free, 1300))) free = hit
    }
    // A wardrobe at arm's length fills half the view, however far one sees beside it.
    sum += free - Math.max(0, armLength - free) * 8
  }
  return sum / 7
}

function rayTo(from: P, way: P, outline: readonly P[]): number {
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
