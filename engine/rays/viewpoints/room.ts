import { roles, type Purpose, type Role } from './roles'
import { weights } from './weights'
import { footprintOf } from '../../plan/built/walking'
import { add, directionAt, pointAt, type P } from '../../plan/geometry'
import { isInFace, isSolid, outlineOf, type Face } from '../../plan/outline'
import type { Item, Level } from '../../plan/types'
import { wholeSetting, type ShapeOf } from '../Setting'
import { pack, type Packed } from '../packed'
import { roofOf } from '../roof'

/** A room as a photographer finds it. */
export interface FurnishedRoom {
  scene: Packed
  things: Thing[]
  doors: Door[]
}

export interface Thing {
  item: Item
  /** How much one wants to see it. */
  worth: number
  hasBack: boolean
  hasFeet: boolean
  /**
   * How much one minds that a picture's edge cuts it: not at all for rugs, curtains and what stands in the next room, and
   * less for a row of cupboards.
   */
  cutting: number
  /** Three numbers for each: first the corners of the box around it, then points spread evenly over its surface. */
  marks: number[]
}

export interface Door {
  middle: P
  /** Places in the doorway, just inside the room on either side. */
  sides: P[]
  /** From its hinge to its other edge when it is closed, and when somebody near it has opened it. */
  shut: readonly [P, P]
  leaf: readonly [P, P]
}

/** Wider openings down to the floor are of glass (mm). */
const widestDoor = 1300

/** `purpose` is what the room is for. `isPlain`: furniture is built as boxes. */
export function furnishedRoom(
  level: Level,
  face: Face,
  shapeOf: ShapeOf,
  purpose: Purpose,
  isPlain = false,
): FurnishedRoom {
  // What can be seen from the room: itself, and those that no wall parts from it.
  const faces = new Set([face])
  for (const { sides } of faces)
    for (const { wall, other } of sides) if (!isSolid(wall) && other.face && other.face.gross > 0) faces.add(other.face)
  const isWithin = (at: P) => [...faces].some(other => isInFace(at, other))
  const items = level.items.filter(({ pos }) => isWithin([pos.x, pos.y]))
  const ids = new Set([...faces].flatMap(({ sides }) => sides.map(({ wall }) => wall.id)))
  const walls = level.walls.filter(({ id }) => ids.has(id))
  const openings = level.openings.filter(({ wall }) => ids.has(wall))
  const rooms = level.rooms.filter(({ inside }) => isWithin(inside))
  const setting = wholeSetting(
    { ...level, walls, openings, rooms, items },
    true,
    isPlain ? () => undefined : shapeOf,
    'far',
  )
  // Nobody asks for daylight here, so that no roof needs to be known.
  const scene = pack(setting.things, roofOf(undefined), 1)
  const marks = marksOn(scene, items.length)
  const things = items.map((item, i): Thing => {
    const { pos, size, product } = item
    const role = roles[shapeOf(product)?.kind ?? ''] ?? {}
    // The next room may be in the picture, but counts no more than a wall.
    const isOwn = isInFace([pos.x, pos.y], face)
    const isFlat = size.z < 100 || (size.z > 1500 && size.y < 250)
    return {
      item,
      worth: isOwn ? worthOf(item, role, purpose) : 0,
      hasBack: !!role.hasBack,
      hasFeet: !role.isBlock,
      cutting: isFlat || !isOwn ? 0 : role.isInRow ? weights.rowCut : 1,
      marks: [...cornersOf(item), ...marks[i]],
    }
  })
  return { scene, things, doors: doorsOf(level, face) }
}

function worthOf({ size, pos }: Item, { shows, worth }: Role, purpose: Purpose): number {
  const width = Math.sqrt(size.x * size.y) / 1000
  if (shows === purpose) return weights.purpose * width
  if (worth) return worth
  const isOrnament = pos.z > 300 || Math.min(size.x, size.y) < 250
  if (isOrnament) return weights.ornament
  const isBackground = size.z < 100 || size.z > 1350
  return (isBackground ? weights.background : weights.furniture) * width
}

/** The doors of a room, opened by a little less than a right angle. */
function doorsOf(level: Level, face: Face): Door[] {
  const own = new Set(face.sides.map(({ wall }) => wall.id))
  const { walls } = outlineOf(level)
  return level.openings.flatMap(({ wall, at, width, altitude, wallSide }) => {
    const built = own.has(wall) && walls.get(wall)
    if (!built || altitude > 0 || width > widestDoor) return []
    const { axis, sides } = built
    const place = at / (axis.length || 1)
    const middle = pointAt(axis, place)
    const [x, y] = directionAt(axis, place)
    const span = width * wallSide
    const hinge = add(middle, [x, y], -span / 2)
    const inside = sides[0].wall.thickness / 2 + 20
    return {
      middle,
      sides: [add(middle, [-y, x], inside), add(middle, [y, -x], inside)],
      shut: [hinge, add(hinge, [x, y], span)],
      leaf: [hinge, add(hinge, [x * 0.22 - y, y * 0.22 + x], span)],
    }
  })
}

// ---- Marks, by which one sees how much of a thing is in a picture ----

export const corners = 8

const cornersOf = (item: Item): number[] =>
  footprintOf(item).flatMap(([x, y]) => [0, item.size.z].flatMap(up => [x / 1000, (item.pos.z + up) / 1000, y / 1000]))

/** Points on a thing's surface. */
export const marksEach = 24

function marksOn({ triangles, owners }: Packed, count: number): number[][] {
  const areaOf = (t: number) => {
    const e = t * 9 + 3
    const [ax, ay, az] = [triangles[e], triangles[e + 1], triangles[e + 2]]
    const [bx, by, bz] = [triangles[e + 3], triangles[e + 4], triangles[e + 5]]
    return Math.hypot(ay * bz - az * by, az * bx - ax * bz, ax * by - ay * bx)
  }
  const areas = new Float64Array(count + 1)
  owners.forEach((owner, t) => {
    if (owner) areas[owner] += areaOf(t)
  })
  const marks = Array.from({ length: count }, (): number[] => [])
  const passed = new Float64Array(count + 1)
  owners.forEach((owner, t) => {
    if (!owner) return
    const own = marks[owner - 1]
    const area = areaOf(t)
    for (;;) {
      const n = own.length / 3
      const left = ((n + 0.5) / marksEach) * areas[owner] - passed[owner]
      if (left >= area || n === marksEach) break
      // A large triangle gets several: the further from its first corner, the more room there is.
      const along = Math.sqrt(left / area)
      const side = (n * 0.618) % 1
      for (let k = t * 9; k < t * 9 + 3; k++)
        own.push(triangles[k] + along * (triangles[k + 3] * (1 - side) + triangles[k + 6] * side))
    }
    passed[owner] += area
  })
  return marks
}
