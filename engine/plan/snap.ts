import { placed } from './cut'
import {
  add,
  cross,
  directionAt,
  distance,
  dot,
  normal,
  placeOf,
  pointAt,
  sub,
  unit,
  type Axis,
  type P,
} from './geometry'
import { halfOf, outlineOf } from './outline'
import type { Guide, Level, Placing, Wall } from './types'

export interface Snapped {
  p: P
  /** Lines that show what the point has snapped to. */
  guides: Guide[]
}

/**
 * Guesses where the end of a wall is meant to be: on a corner, on a wall, straight on from where it began, or in line
 * with other corners.
 */
export function snapEnd(level: Level, p: P, reach: number, from?: P): Snapped {
  const { at, walls, loose } = outlineOf(level)
  const corners = [...at.values()].filter(c => !from || distance(c, from) > 1)
  const straight = from ? onStraight(from, p, reach) : undefined
  const open = new Set(loose.map(id => at.get(id)))
  // A corner beside a straight line would make the wall run aslant: whoever wants that comes nearer to it. Where a wall
  // ends in the open, the next one usually goes on.
  const isAside = (c: P) =>
    from && straight && !open.has(c) && Math.abs(cross(unit(sub(straight, from)), sub(c, from))) > 1
  const corner = corners
    .toSorted((a, b) => distance(a, p) - distance(b, p))
    .find(c => distance(c, p) < (isAside(c) ? reach / 2 : reach))
  if (corner) return { p: corner, guides: [] }

  // From near by, the middle of a thick wall is out of reach where somebody points at its edge.
  const toEdge = (wall: Wall) => halfOf(wall) + reach / 2
  const sides = [...walls.values()].flatMap(wall => wall.sides)
  const joint = sides.find(({ axis, wall, to, next }) => {
    const c = at.get(to)
    if (!c || !corners.includes(c)) return false
    const [one, two] = [directionAt(axis, 1), directionAt(next.axis, 0)]
    const off = sub(p, c)
    const isOnBoth = Math.abs(cross(one, off)) < toEdge(wall) && Math.abs(cross(two, off)) < toEdge(next.wall)
    // At a blunt or narrow angle, the edges run side by side for long.
    const isNear = distance(p, c) < 1.5 * Math.max(toEdge(wall), toEdge(next.wall))
    return isOnBoth && isNear && Math.abs(cross(one, two)) > 0.5
  })
  if (joint) return { p: at.get(joint.to) ?? p, guides: [] }

  const guides: Guide[] = []
  const onWall = (within: (wall: Wall) => number): Snapped | undefined => {
    for (const { axis, sides } of walls.values()) {
      const place = placeOf(axis, p)
      if (place < 0 || place > 1) continue
      const on = pointAt(axis, place)
      if (distance(on, p) > within(sides[0].wall)) continue
      if (!from || !straight || axis.arc) return { p: on, guides }
      // Straight on and on the wall: where the two lines meet, unless they run side by side until there.
      const d = unit(sub(straight, from))
      const w = unit(sub(axis.b, axis.a))
      const k = d[0] * w[1] - d[1] * w[0]
      const f = sub(axis.a, from)
      const crossing = add(from, d, (f[0] * w[1] - f[1] * w[0]) / k)
      const isFar = Math.abs(k) < 0.1 || distance(crossing, p) > 2 * within(sides[0].wall)
      return { p: isFar ? on : crossing, guides }
    }
    return undefined
  }
  const met = onWall(() => reach) ?? onWall(toEdge)
  if (met) return met

  let [x, y] = straight ?? p
  const free =
    from && straight
      ? { x: Math.abs(straight[0] - from[0]) > 1, y: Math.abs(straight[1] - from[1]) > 1 }
      : { x: true, y: true }
  const inLine = (axis: 0 | 1) => {
    const isNear = (share: number) => (c: P) => Math.abs(c[axis] - (axis ? y : x)) < reach * share
    const byWay = corners.toSorted((a, b) => distance(a, p) - distance(b, p))
    // The whole edge: one end of a slanted wall's may lie far from the corner.
    const edged = new Set(from && sides.filter(({ line }) => line.every(isNear(0.5))).map(side => at.get(side.from)))
    return byWay.find(isNear(0.7)) ?? byWay.find(c => edged.has(c))
  }
  const column = free.x ? inLine(0) : undefined
  const row = free.y ? inLine(1) : undefined
  if (column) x = column[0]
  if (row) y = row[1]
  if (column) guides.push({ type: 'line', from: [column[0], column[1]], to: [x, y] })
  if (row) guides.push({ type: 'line', from: [row[0], row[1]], to: [x, y] })
  return { p: [x, y], guides }
}

/** How far to push a wall: until it is in line with another one if it nearly is, otherwise by whole centimetres. */
export function snapPush(level: Level, id: string, by: P, reach: number): Snapped {
  const { walls } = outlineOf(level)
  const own = walls.get(id)?.axis
  if (!own || own.arc) return { p: by, guides: [] }
  const aside = normal(directionAt(own, 0))
  const shift = dot(by, aside)
  const parallel = [...walls.entries()].flatMap(([other, { axis }]) => {
    if (other === id || axis.arc || Math.abs(dot(directionAt(axis, 0), aside)) > 0.01) return []
    const to = dot(sub(axis.a, own.a), aside)
    // Walls that already are in line with it would hold it back.
    return Math.abs(to) > 50 && Math.abs(to - shift) < reach * 0.6 ? [{ to, axis }] : []
  })
  const nearest = parallel.toSorted((a, b) => Math.abs(a.to - shift) - Math.abs(b.to - shift)).at(0)
  const snapped = nearest?.to ?? Math.round(shift / 10) * 10
  const p: P = [aside[0] * snapped, aside[1] * snapped]
  if (!nearest) return { p, guides: [] }
  const [from, to] = [add(own.a, p), nearest.axis.a]
  return { p, guides: [{ type: 'line', from: [from[0], from[1]], to: [to[0], to[1]] }] }
}

/**
 * Moves a room so that its walls which nearly lie on others do. A wall that both rooms would share comes before one that
 * is only in line: else it would stand half in the other room, and neither had its size.
 */
export function snapRoom(level: Level, placing: Placing, reach: number): Placing {
  const straight = (room: Pick<Level, 'corners' | 'walls'>) =>
    [...outlineOf(room).walls.values()].map(({ axis }) => axis).filter(({ arc }) => !arc)
  const own = straight(placed(placing))
  const there = straight(level)
  let { x, y } = placing
  const done: P[] = []
  for (const { a, b } of own) {
    const along = unit(sub(b, a))
    const across = normal(along)
    if (done.length > 1 || done.some(d => Math.abs(dot(d, across)) > 0.1)) continue
    const isParallel = (axis: Axis) => Math.abs(dot(directionAt(axis, 0), across)) < 0.02
    const catches = own.filter(isParallel).flatMap(axis =>
      there.filter(isParallel).flatMap(other => {
        const gap = dot(sub(other.a, axis.a), across)
        const apart = Math.abs(dot(sub(pointAt(other, 0.5), pointAt(axis, 0.5)), along))
        const shared = (other.length + axis.length) / 2 - apart
        return Math.abs(gap) < reach && shared > -reach ? [{ gap, isShared: shared > reach }] : []
      }),
    )
    const [nearest] = catches.toSorted(
      (one, two) => Number(two.isShared) - Number(one.isShared) || Math.abs(one.gap) - Math.abs(two.gap),
    )
    if (!nearest) continue
    x += across[0] * nearest.gap
    y += across[1] * nearest.gap
    done.push(across)
  }
  return { ...placing, x, y }
}

/** Snaps to the nearest multiple of 45° from where the wall began, if the line nearly has that direction. */
function onStraight(from: P, p: P, reach: number): P | undefined {
  const d = sub(p, from)
  const angle = (Math.round(Math.atan2(d[1], d[0]) / (Math.PI / 4)) * Math.PI) / 4
  const way: P = [Math.cos(angle), Math.sin(angle)]
  const on = add(from, way, dot(d, way))
  return distance(on, p) < reach ? on : undefined
}

/** Lets a turn stop at quarters and eighths, which people usually want. */
export const snapAngle = (angle: number, within = 0.09): number => {
  const step = Math.PI / 4
  const nearest = Math.round(angle / step) * step
  return Math.abs(nearest - angle) < within ? nearest : angle
}

/** A tap on the handle for turning makes a quarter turn, the way its arrow points. */
export const quarterTurned = (angle: number): number => snapAngle(angle - Math.PI / 2)
