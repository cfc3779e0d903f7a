import {
  add,
  axisOf,
  beside,
  cross,
  directionAt,
  distance,
  distanceToAxis,
  distanceToSegment,
  dot,
  meet,
  normal,
  placeOf,
  pointAt,
  sub,
  unit,
  type P,
} from './geometry'
import { newId } from './ids'
import { halfOf, outlineOf, type Side } from './outline'
import { cutWall, planar } from './planar'
import { keepRooms } from './rooms'
import type { Level, Opening, Wall } from './types'
import { lengthOf } from './wallLength'

export type NameOf = (type: number) => string

/**
 * Every change of corners or walls goes through here. Afterwards walls touch only in corners, openings are where they
 * were, and rooms keep their identity.
 */
export const edit = (before: Level, change: (level: Level) => Level, nameOf: NameOf = () => 'Room'): Level =>
  keepRooms(before, planar(holdOpenings(before, change(before))), nameOf)

/**
 * When a wall grows or shrinks at its start, its doors don't travel with that end. Where it shrinks past one or goes, the
 * wall that goes on there takes it.
 */
export function holdOpenings<Walls extends Pick<Level, 'corners' | 'walls' | 'openings'>>(
  before: Pick<Level, 'corners' | 'walls'>,
  after: Walls,
): Walls {
  if (!after.openings.length || after.corners === before.corners) return after
  const former = outlineOf(before).walls
  const at = new Map(after.corners.map(c => [c.id, [c.x, c.y] as P]))
  const walls = new Map(after.walls.map(w => [w.id, w]))
  const carries = (wall: Wall, p: P) => {
    const [a, b] = [at.get(wall.from), at.get(wall.to)]
    return wall.kind === 'wall' && !wall.bulge && a !== undefined && b !== undefined && distanceToSegment(p, a, b) < 10
  }
  const openings = after.openings.map((opening): Opening => {
    const old = former.get(opening.wall)?.axis
    const wall = walls.get(opening.wall)
    const from = wall && at.get(wall.from)
    const to = wall && at.get(wall.to)
    if (!old || (from && to && distance(from, old.a) < 0.01 && distance(to, old.b) < 0.01)) return opening
    const axis = from && to && axisOf(from, to, wall.bulge)
    const p = pointAt(old, opening.at / old.length)
    const place = axis && axis.length > 1 ? placeOf(axis, p) : -1
    const next = place < 0 || place > 1 ? after.walls.find(w => w !== wall && carries(w, p)) : undefined
    if (!next) return axis ? { ...opening, at: place * axis.length } : opening
    const [a, b] = [at.get(next.from) ?? p, at.get(next.to) ?? p]
    const isTurned = dot(sub(b, a), sub(old.b, old.a)) < 0
    return {
      ...opening,
      wall: next.id,
      at: distance(a, p),
      ...(isTurned && {
        wallSide: opening.wallSide === 1 ? -1 : 1,
        openingSide: opening.openingSide === 1 ? -1 : 1,
      }),
    }
  })
  return { ...after, openings }
}

export const moveCorners = (level: Level, ids: Iterable<string>, dx: number, dy: number): Level => {
  const moved = new Set(ids)
  return { ...level, corners: level.corners.map(c => (moved.has(c.id) ? { ...c, x: c.x + dx, y: c.y + dy } : c)) }
}

/**
 * Pushes a wall sideways. The walls that it ends on grow or shrink along their own direction; where it goes on straight
 * beyond a corner, a step is built between the two parts.
 */
export function pushWall(level: Level, id: string, by: P): Level {
  const wall = level.walls.find(w => w.id === id)
  const axis = outlineOf(level).walls.get(id)?.axis
  if (!wall || !axis) return level
  if (axis.arc) return moveCorners(level, [wall.from, wall.to], by[0], by[1])
  const along = unit(sub(axis.b, axis.a))
  const aside = normal(along)
  const shift = dot(by, aside)
  let { corners, walls } = level
  const moved: Wall = { ...wall }
  for (const end of ['from', 'to'] as const) {
    const corner = wall[end]
    const at: P = end === 'from' ? axis.a : axis.b
    const others = walls
      .filter(w => w.id !== id && (w.from === corner || w.to === corner))
      .map(w => ({ wall: w, way: headingFrom(level, w, corner) }))
    const rails = others.filter(o => Math.abs(cross(o.way, along)) > 0.17)
    const rail = rails.find(o => dot(o.way, aside) * shift > 0) ?? rails.at(0)
    const target = add(at, rail ? scaled(rail.way, shift / dot(rail.way, aside)) : scaled(aside, shift))
    const slides = rails.length === others.length && rails.every(o => Math.abs(cross(o.way, rails[0].way)) < 0.02)
    if (slides) {
      corners = corners.map(c => (c.id === corner ? { ...c, x: target[0], y: target[1] } : c))
      continue
    }
    const stop = newId()
    corners = [...corners, { id: stop, x: target[0], y: target[1] }]
    moved[end] = stop
    // The new piece fills the step that the push has left: a copy of the wall that lies there, or of the pushed one.
    walls = [...walls, { ...(rail?.wall ?? wall), id: newId(), from: corner, to: stop, bulge: 0 }]
  }
  // The pushed wall comes last in the list: where it lies on another one, that one stays, with its thickness and its
  // windows.
  return { ...level, corners, walls: [...walls.filter(w => w.id !== id), moved] }
}

const scaled = (p: P, by: number): P => [p[0] * by, p[1] * by]

function headingFrom(level: Level, wall: Wall, corner: string): P {
  const axis = outlineOf(level).walls.get(wall.id)?.axis
  if (!axis) return [1, 0]
  return wall.from === corner ? directionAt(axis, 0) : scaled(directionAt(axis, 1), -1)
}

/**
 * Makes one side of a wall this long by moving one end (1: the wall's end, −1: its start), and the wall across that end
 * with it.
 */
export function stretchWall(level: Level, read: Side, to: number, end: 1 | -1): Level {
  const { wall, index } = read
  if (wall.bulge || to < 10) return level
  let longer = level
  let by = 0
  // Where walls meet at an angle, the side grows by more or less than the end moves.
  for (let round = 0; round < 20; round++) {
    const side = outlineOf(longer).walls.get(wall.id)?.sides[index]
    const missing = side ? to - lengthOf(side) : 0
    if (Math.abs(missing) < 0.1) return intoWall(longer, wall, end)
    by += missing
    longer = moveEnd(level, wall, by, end)
  }
  // Between round walls, no place of the end may give this length: it moves by what was asked for, and no further.
  return moveEnd(level, wall, to - lengthOf(read), end)
}

function moveEnd(level: Level, { id, from, to }: Wall, mm: number, end: 1 | -1): Level {
  const axis = outlineOf(level).walls.get(id)?.axis
  if (!axis) return level
  const corner = end === 1 ? to : from
  const by = scaled(directionAt(axis, 0), mm * end)
  const others = level.walls.filter(w => w.id !== id && (w.from === corner || w.to === corner))
  const way = (wall: Wall) => headingFrom(level, wall, corner)
  const parts = others.filter(w => others.some(other => dot(way(w), way(other)) < -0.99))
  if (parts.length === 2) return pushParted(level, corner, parts, by)
  const across = others.filter(w => Math.abs(dot(way(w), directionAt(axis, 0))) < 0.1)
  if (across.length !== 1) return moveCorners(level, [corner], by[0], by[1])
  // Where the wall across bends, the part beyond the bend turns with the corner: a step between both would leave this end
  // where it was.
  const beyond = others.filter(w => w !== across[0])
  const pushed = pushWall({ ...level, walls: level.walls.filter(w => !beyond.includes(w)) }, across[0].id, by)
  return { ...pushed, walls: [...pushed.walls, ...beyond] }
}

/** Where the loose end of a wall has come up to another one, it goes on to the middle of that one, and so joins it. */
function intoWall(level: Level, { id, from, to }: Wall, end: 1 | -1): Level {
  const [corner, start] = end === 1 ? [to, from] : [from, to]
  const { at, walls, loose } = outlineOf(level)
  const own = walls.get(id)?.axis
  const p = at.get(corner)
  if (!own || !p || !loose.includes(corner)) return level
  for (const { axis, sides } of walls.values()) {
    const { wall } = sides[0]
    if (wall.from === start || wall.to === start || distanceToAxis(p, axis) > halfOf(wall) + 10) continue
    const on = meet(beside(own, 0), beside(axis, 0)).find(q => distance(p, q) < wall.thickness)
    if (on) return moveCorners(level, [corner], on[0] - p[0], on[1] - p[1])
  }
  return level
}

/** Pushes a straight wall that another one, which ends on it, parts in two: it stays straight. */
function pushParted(level: Level, corner: string, [one, two]: Wall[], by: P): Level {
  const farEnd = (wall: Wall) => (wall.from === corner ? wall.to : wall.from)
  const upTo = (wall: Wall, end: string) => (wall.from === corner ? { ...wall, to: end } : { ...wall, from: end })
  const whole: Wall = { ...one, from: farEnd(one), to: farEnd(two) }
  const others = level.walls.filter(w => w !== one && w !== two)
  const pushed = pushWall({ ...level, walls: [...others, whole] }, whole.id, by)
  const walls = pushed.walls.flatMap(w => (w.id === whole.id ? [upTo(one, w.from), upTo(two, w.to)] : [w]))
  return moveCorners({ ...pushed, walls }, [corner], by[0], by[1])
}

export function splitWall(level: Level, id: string): Level {
  const wall = level.walls.find(w => w.id === id)
  const axis = outlineOf(level).walls.get(id)?.axis
  if (!wall || !axis || axis.length < 200) return level
  const places = [0.5, 0.4, 0.6, 0.3, 0.7, 0.2, 0.8, 0.1, 0.9]
  const isFree = (place: number) =>
    level.openings.every(o => o.wall !== id || Math.abs(o.at - place * axis.length) > o.width / 2)
  const place = places.find(isFree)
  // A cut through a door would leave too little room for it.
  if (place === undefined) return level
  const corner = newId()
  const [x, y] = pointAt(axis, place)
  const { walls, openings } = cutWall(wall, axis, [{ place, corner }], level.openings)
  return {
    ...level,
    corners: [...level.corners, { id: corner, x, y }],
    walls: level.walls.flatMap(w => (w === wall ? walls : [w])),
    openings,
  }
}

/** Where a removed wall had ended on a straight one, its two parts become one again. */
export function removeWalls(level: Level, ids: Iterable<string>): Level {
  const gone = new Set(ids)
  const ends = new Set(level.walls.filter(w => gone.has(w.id)).flatMap(w => [w.from, w.to]))
  let rest: Level = {
    ...level,
    walls: level.walls.filter(w => !gone.has(w.id)),
    openings: level.openings.filter(o => !gone.has(o.wall)),
  }
  for (const corner of ends) rest = joinStraight(rest, corner)
  return rest
}

/** Makes the two walls that go straight on in a corner one, if they are alike. */
export function joinStraight(level: Level, corner: string): Level {
  const there = level.walls.filter(w => w.from === corner || w.to === corner)
  if (there.length !== 2) return level
  const [one, two] = there
  const alike =
    one.kind === two.kind && one.thickness === two.thickness && one.height === two.height && !one.bulge && !two.bulge
  if (!alike || Math.abs(cross(headingFrom(level, one, corner), headingFrom(level, two, corner))) > 0.002) return level
  const { walls } = outlineOf(level)
  const far = (w: Wall) => (w.from === corner ? w.to : w.from)
  const oneLength = walls.get(one.id)?.axis.length ?? 0
  const twoLength = walls.get(two.id)?.axis.length ?? 0
  const forth = one.to === corner
  const joined: Wall = forth ? { ...one, to: far(two) } : { ...one, from: far(two) }
  const turned = (forth ? two.from : two.to) !== corner
  const sides = turned ? [two.sides[1], two.sides[0]] : two.sides
  if (sides.some((side, i) => side.material?.dbId !== one.sides[i].material?.dbId)) return level
  const openings = level.openings.map((o): Opening => {
    if (o.wall === one.id) return forth ? o : { ...o, at: o.at + twoLength }
    if (o.wall !== two.id) return o
    const at = (turned ? twoLength - o.at : o.at) + (forth ? oneLength : 0)
    return {
      ...o,
      wall: one.id,
      at,
      ...(turned && { wallSide: o.wallSide === 1 ? -1 : 1, openingSide: o.openingSide === 1 ? -1 : 1 }),
    }
  })
  return { ...level, walls: level.walls.flatMap(w => (w === one ? [joined] : w === two ? [] : [w])), openings }
}
