import { straightRun } from './coverings'
import {
  add,
  directionAt,
  distanceToAxis,
  dot,
  isWithin,
  normal,
  placeOf,
  pointAt,
  rotate,
  sub,
  type P,
} from './geometry'
import { isInFace, isSolid, outlineOf, roomFaces, straightSpan, type Side } from './outline'
import { isOutdoor, roomAt } from './rooms'
import type { Item, Level, Opening, Room, Thing, Wall } from './types'

/** The four corners of what an item covers on the floor. */
export function footprint({ pos, size, angle }: Pick<Item, 'pos' | 'size' | 'angle'>): P[] {
  const [w, d] = [size.x / 2, size.y / 2]
  return (
    [
      [-w, -d],
      [w, -d],
      [w, d],
      [-w, d],
    ] as P[]
  ).map(p => add(rotate(p, angle), [pos.x, pos.y]))
}

/** Whether two convex outlines share more than an edge. */
export function overlap(a: P[], b: P[], slack = 5): boolean {
  return [a, b].every(outline =>
    outline.every((p, i) => {
      const axis = normal(sub(outline[(i + 1) % outline.length], p))
      const l = Math.hypot(axis[0], axis[1]) || 1
      const [p0, p1, q0, q1] = [a, b].flatMap(o => {
        const along = o.map(q => dot(q, axis) / l)
        return [Math.min(...along), Math.max(...along)]
      })
      return p1 - slack > q0 && q1 - slack > p0
    }),
  )
}

/**
 * The outlines that are in an item's way on the floor. Rugs are only in the way of rugs, and lamps above the item don't
 * count.
 */
function inTheWay(level: Level, item: Item): P[][] {
  const own = footprint(item)
  const isFlat = ({ size }: Item) => size.z <= 40
  return level.items
    .filter(
      other =>
        other.id !== item.id &&
        isFlat(other) === isFlat(item) &&
        other.pos.z < item.pos.z + item.size.z &&
        item.pos.z < other.pos.z + other.size.z,
    )
    .map(footprint)
    .filter(outline => overlap(own, outline))
}

/** Whether nothing is in an item's way. */
export const isFree = (level: Level, item: Item): boolean => !inTheWay(level, item).length

/** Whether people walk through an opening. */
export const isDoorway = ({ altitude, height }: Pick<Opening, 'altitude' | 'height'>) =>
  altitude < 150 && altitude + height > 1700

/** Floor on both sides of each door that people walk over. */
const doorways = (level: Level): P[][] =>
  level.openings.filter(isDoorway).flatMap(({ wall: id, at, width }) => {
    const wall = outlineOf(level).walls.get(id)
    if (!wall) return []
    const place = at / wall.axis.length
    const along = directionAt(wall.axis, place)
    const [x, y] = pointAt(wall.axis, place)
    const depth = wall.sides[0].wall.thickness + 2 * WALKWAY
    return [
      footprint({ pos: { x, y, z: 0 }, size: { x: width, y: depth, z: 0 }, angle: Math.atan2(along[1], along[0]) }),
    ]
  })
/** How far before a door furniture begins, in mm. */
const WALKWAY = 700

/** How much of an item lies over others, from 0 to 1. */
function coveredShare({ pos, size, angle }: Item, others: P[][]): number {
  const steps = [-0.45, -0.25, 0, 0.25, 0.45]
  const points = steps.flatMap(x => steps.map(y => add(rotate([x * size.x, y * size.y], angle), [pos.x, pos.y])))
  return points.filter(point => others.some(outline => isWithin(point, outline))).length / points.length
}

/**
 * The free place for an item that is nearest to the wanted one, in the same room; turned by a quarter if it only fits
 * so, and never before a door as long as there is another place. From a room that is full it goes into the next one,
 * unless it `mustStay`: then it lies over others as little as it can.
 */
export function freePlace(level: Level, item: Item, mustStay = false): Item {
  const wanted: P = [item.pos.x, item.pos.y]
  const faces = roomFaces(level)
  const holds = ({ id }: Room, outline: P[]) => {
    const face = faces.get(id)
    return !!face && outline.every(p => isInFace(p, face))
  }
  const own = roomAt(level, wanted)
  const isLikeOwn = ({ type }: Room) => !!own && isOutdoor(type) === isOutdoor(own.type)
  const doors = item.size.z > 40 && item.pos.z < 1950 ? doorways(level) : []
  const isBeforeDoor = (outline: P[]) => doors.some(door => overlap(door, outline))
  // A copy stands right beside its original, as cabinets in a row do.
  const isCopy = level.items.some(({ id, pos }) => id !== item.id && pos.x === item.pos.x && pos.y === item.pos.y)
  const aside = rotate([item.size.x, 0], item.angle)
  const around = (ring: number): P[] =>
    ring
      ? Array.from({ length: ring * 6 }, (_, i) => add(wanted, rotate([ring * 250, 0], (i / (ring * 6)) * 2 * Math.PI)))
      : [wanted, ...(isCopy ? [add(wanted, aside), add(wanted, aside, -1)] : [])]
  let beyond: Item | undefined
  let beforeDoor: Item | undefined
  let best = item
  let least = Infinity
  for (let ring = 0; ring <= 24; ring++) {
    for (const turn of [0, Math.PI / 2]) {
      for (const [x, y] of around(ring)) {
        const moved = { ...item, angle: item.angle + turn, pos: { ...item.pos, x, y } }
        const outline = footprint(moved)
        if (own && !holds(own, outline)) {
          const isBeyond = !mustStay && !beyond && level.rooms.some(room => isLikeOwn(room) && holds(room, outline))
          if (isBeyond && isFree(level, moved) && !isBeforeDoor(outline)) beyond = moved
          continue
        }
        const others = inTheWay(level, moved)
        if (!others.length) {
          if (!isBeforeDoor(outline)) return moved
          beforeDoor ??= moved
          continue
        }
        // Never right on top: a copy couldn't be seen there.
        const share = ring ? coveredShare(moved, others) : Infinity
        if (share < least) {
          least = share
          best = moved
        }
      }
    }
  }
  return beyond ?? beforeDoor ?? best
}

/** Tells which sides of walls look into the room in which a piece is. */
export function isAround(level: Level, { pos }: Item): (side: Side) => boolean {
  const own = [...roomFaces(level).values()].find(face => isInFace([pos.x, pos.y], face))
  return ({ face }) => own !== undefined && face === own
}

/** Before a wall, this much is free where something hangs (mm): behind a curtain or a plant, nobody would see a picture. */
const beforeWall = 100

/**
 * The place on a wall that is nearest to the wanted one, beside windows, doors and what hangs there. `isMeant`: on such
 * sides of walls; without it, on those of the same room.
 */
export function freeOnWall(level: Level, item: Item, isMeant = isAround(level, item)): Item | undefined {
  const wanted: P = [item.pos.x, item.pos.y]
  let best: Item | undefined
  let least = Infinity
  for (const { axis, sides } of outlineOf(level).walls.values()) {
    for (const side of sides) {
      const { face } = side
      if (!isSolid(side.wall) || !face || !isMeant(side)) continue
      const openings = level.openings.filter(
        ({ wall, altitude, height }) =>
          wall === side.wall.id && altitude < item.pos.z + item.size.z && item.pos.z < altitude + height,
      )
      const middle = Math.max(0, Math.min(1, placeOf(side.axis, wanted))) * side.axis.length
      for (let at = middle % 100; at <= side.axis.length; at += 100) {
        const place = at / side.axis.length
        const out = normal(directionAt(side.axis, place))
        const point = add(pointAt(side.axis, place), out, side.wall.thickness / 2)
        const away = Math.hypot(...sub(point, wanted))
        if (away >= least) continue
        const along = placeOf(axis, point) * axis.length
        if (openings.some(opening => Math.abs(opening.at - along) < (opening.width + item.size.x) / 2)) continue
        const on = { side, point, out, distance: away }
        const hung = againstWall(item, on)
        const [, , ...front] = footprint(hung)
        const deep = againstWall({ ...item, size: { ...item.size, y: Math.max(item.size.y, beforeWall) } }, on)
        if (!front.every(p => isInFace(p, face)) || !isFree(level, deep)) continue
        least = away
        best = hung
      }
    }
  }
  return best
}

export interface WallPlace {
  side: Side
  /** A point on the wall's visible line. */
  point: P
  /** The direction away from the wall, into the room. */
  out: P
  distance: number
}

/** The solid wall side that a point in a room is nearest to. */
export function nearestSide(level: Level, p: P, within = Infinity): WallPlace | undefined {
  let best: WallPlace | undefined
  for (const { sides } of outlineOf(level).walls.values()) {
    for (const side of sides) {
      if (!isSolid(side.wall)) continue
      const place = placeOf(side.axis, p)
      if (place < 0 || place > 1) continue
      const axisPoint = pointAt(side.axis, place)
      const out = normal(directionAt(side.axis, place))
      const point = add(axisPoint, out, side.wall.thickness / 2)
      const away = dot(sub(p, point), out)
      if (away < -side.wall.thickness / 2 || Math.abs(away) > within || (best && Math.abs(away) >= best.distance))
        continue
      best = { side, point, out, distance: Math.abs(away) }
    }
  }
  return best
}

/** Puts an item with its back against the wall. */
export function againstWall(item: Item, { point, out }: WallPlace): Item {
  const at = add(point, out, item.size.y / 2)
  return { ...item, pos: { ...item.pos, x: at[0], y: at[1] }, angle: Math.atan2(out[1], out[0]) - Math.PI / 2 }
}

/**
 * Hangs an item on a wall with its middle `aside` of a place there (mm, along the item's width), as far as the wall goes
 * on.
 */
export function hungBeside(item: Item, place: WallPlace, aside: number): Item {
  const { side, point, out } = place
  if (side.axis.arc) return againstWall(item, place)
  const along: P = [out[1], -out[0]]
  const ends = straightRun(side).flatMap(({ line }) => line.map(p => dot(sub(p, point), along)))
  const [least, most] = [Math.min(...ends) + item.size.x / 2, Math.max(...ends) - item.size.x / 2]
  const by = least > most ? (least + most) / 2 : Math.max(least, Math.min(most, aside))
  return againstWall(item, { ...place, point: add(point, along, by) })
}

/**
 * Closes small gaps to the walls around, so that furniture stands against them without care, and takes out of a wall
 * what was pushed into it, unless it has gone more than half way through.
 */
export function snapToWalls(level: Level, item: Item, within: number): Item {
  let { x, y } = item.pos
  const guides: P[] = []
  for (const { sides } of outlineOf(level).walls.values()) {
    for (const side of sides) {
      if (!isSolid(side.wall) || side.axis.arc) continue
      const out = normal(directionAt(side.axis, 0))
      if (guides.some(g => Math.abs(dot(g, out)) > 0.9)) continue
      const prints = footprint({ ...item, pos: { ...item.pos, x, y } })
      const line = add(side.axis.a, out, side.wall.thickness / 2)
      const gap = Math.min(...prints.map(p => dot(sub(p, line), out)))
      const place = placeOf(side.axis, [x, y])
      if (gap > within || place < 0 || place > 1 || dot(sub([x, y], line), out) < 0) continue
      x -= out[0] * gap
      y -= out[1] * gap
      guides.push(out)
    }
  }
  return x === item.pos.x && y === item.pos.y ? item : { ...item, pos: { ...item.pos, x, y } }
}

/** Moves an item to the side of each wall on which `held` lies, a point of the floor that it covers. */
export function beforeWalls(level: Level, item: Item, held: P): Item {
  let { pos } = item
  for (const { sides } of outlineOf(level).walls.values()) {
    for (const { wall, axis } of sides) {
      const place = placeOf(axis, held)
      if (!isSolid(wall) || place < 0 || place > 1) continue
      const out = normal(directionAt(axis, place))
      const middle = pointAt(axis, place)
      if (dot(sub(held, middle), out) < 0) continue
      const line = add(middle, out, wall.thickness / 2)
      const gap = Math.min(...footprint({ ...item, pos }).map(p => dot(sub(p, line), out)))
      if (gap < 0) pos = { ...pos, x: pos.x - out[0] * gap, y: pos.y - out[1] * gap }
    }
  }
  return pos === item.pos ? item : { ...item, pos }
}

/**
 * The nearest place for an opening on the wall under a point; undefined where it doesn't fit. Only walls that one
 * `mayTouch` take it. `like`: only in walls as thick as this one, so that what leads outside goes on doing so.
 */
export function placeOpening(
  level: Level,
  opening: Opening,
  p: P,
  within: number,
  mayTouch: (wall: Thing) => boolean,
  like?: Wall,
): Opening | undefined {
  const { walls } = outlineOf(level)
  const candidates = [...walls.values()]
    .filter(
      ({ sides: [{ wall }] }) =>
        isSolid(wall) && mayTouch({ type: 'wall', id: wall.id }) && (!like || wall.thickness === like.thickness),
    )
    .map(wall => ({ wall, away: distanceToAxis(p, wall.axis) }))
    .filter(({ wall, away }) => away <= within + wall.sides[0].wall.thickness / 2)
    .sort((a, b) => a.away - b.away)
  for (const { wall } of candidates) {
    const at = freeSpot(level, wall.sides[0].wall.id, opening, placeOf(wall.axis, p) * wall.axis.length)
    if (at !== undefined) return { ...opening, wall: wall.sides[0].wall.id, at }
  }
  return undefined
}

/** As `placeOpening`, made as narrow as the free place is, but no narrower than `least`. */
export function placeNarrowed(
  level: Level,
  opening: Opening,
  p: P,
  within: number,
  mayTouch: (wall: Thing) => boolean,
  least: number,
): Opening | undefined {
  const placed = placeOpening(level, { ...opening, width: least }, p, within, mayTouch)
  const free =
    placed && freePlaces(level, placed.wall, opening.id).find(([from, to]) => from < placed.at && placed.at < to)
  return free && { ...placed, at: (free[0] + free[1]) / 2, width: free[1] - free[0] }
}

/** A copy of an opening goes beside it; from a full wall into the nearest one like it that has room. */
export function besideOriginal(level: Level, copy: Opening, mayTouch: (wall: Thing) => boolean): Opening | undefined {
  const at = freeSpot(level, copy.wall, copy, copy.at + copy.width)
  if (at !== undefined) return { ...copy, at }
  const full = outlineOf(level).walls.get(copy.wall)
  if (!full) return undefined
  const { axis, sides } = full
  return placeOpening(level, copy, pointAt(axis, copy.at / axis.length), Infinity, mayTouch, sides[0].wall)
}

/** The middle nearest to `wanted` where the wall is free over the opening's width. */
function freeSpot(
  level: Level,
  wall: string,
  { id, width }: Pick<Opening, 'id' | 'width'>,
  wanted: number,
): number | undefined {
  return freePlaces(level, wall, id)
    .filter(([from, to]) => to - from >= width)
    .map(([from, to]) => Math.max(from + width / 2, Math.min(to - width / 2, wanted)))
    .sort((a, b) => Math.abs(a - wanted) - Math.abs(b - wanted))
    .at(0)
}

/** Where along a wall another opening may be, between its ends and those that it has. */
function freePlaces(level: Level, wallId: string, except: string): [from: number, to: number][] {
  const wall = outlineOf(level).walls.get(wallId)
  if (!wall) return []
  const [start, end] = straightSpan(wall)
  const taken = level.openings.filter(o => o.wall === wallId && o.id !== except).sort((a, b) => a.at - b.at)
  const ends = [...taken.map(o => o.at - o.width / 2), end]
  return [start, ...taken.map(o => o.at + o.width / 2)].map((from, i) => [from, ends[i]])
}

export const isOver = (p: P, item: Item) => isWithin(p, footprint(item))
