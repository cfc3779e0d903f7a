import { wholeSetting, type ShapeOf } from './Setting'
import { pack, type Packed } from './packed'
import { raysIn, type Rays } from './rays'
import { roofOf } from './roof'
import { doorOpensAt } from '../plan/built/sight'
import { gapTo, obstaclesOf, placesIn } from '../plan/built/walking'
import { add, directionAt, distance, pointAt, type P } from '../plan/geometry'
import { isInFace, isSolid, outlineOf, roomFaces, type Face } from '../plan/outline'
import type { Item, Level, Room, Viewpoint } from '../plan/types'

/** Heights of the camera (mm). All are lower than eyes, so that a picture shows more than the tops of furniture. */
const heights = [1250, 1050, 1450]
/**
 * How far the middle of a picture lies below the camera, at a distance of 1: it shows more of the floor than of the
 * ceiling. With more than this, walls would no longer stand upright in an ordered picture.
 */
const lowerings = [0.06, 0.13, 0.2]
/** From the middle of a picture taken with the studio's usual lens to its edges, at a distance of 1. */
const half = { width: 0.7, height: 0.394 }

/**
 * What is seen all around a place is kept in a grid, from which every picture taken there is cut: columns are directions,
 * rows are heights at a distance of 1.
 */
const columns = 90
const column = (2 * Math.PI) / columns
/** Columns of a picture to each side of its middle one. */
const aside = 9
const rows = 24
const lowest = -0.6
const row = 0.045

/** Places that are tried in a room, and how many of them are looked at closely, from each height. */
const mostPlaces = 40
const bestPlaces = 8
/** The least distance from walls and furniture (mm). */
const clearance = 230
/** Points on a thing's surface that tell how much of it is in a picture. */
const marksEach = 24
/** Wider openings down to the floor are of glass (mm). */
const widestDoor = 1300
/** A view that is so much worse than the best one isn't worth offering. */
const worthOffering = 0.5

/** Places from which a photographer would take the room, the best first, each with another view. */
export function viewpointsOf(
  level: Level,
  room: Room,
  shapeOf: ShapeOf,
  most = 3,
  obstacles = obstaclesOf(level),
): Viewpoint[] {
  const face = roomFaces(level).get(room.id)
  if (!face) return []
  const stage = stageOf(level, face, shapeOf)
  const isBesideLeaf = (at: P) => stage.doors.some(({ leaf }) => gapTo(at, leaf).gap < clearance / 2)
  const doorways = stage.doors
    .flatMap(({ sides }) => sides)
    .filter(at => isInFace(at, face) && obstacles.every(({ outline }) => gapTo(at, outline).gap >= clearance))
  const rough = [...placesIn(face, obstacles, mostPlaces), ...doorways]
    .filter(at => !isBesideLeaf(at))
    .map(at => shotsFrom(at, heights[0], stage, everyThird))
    .sort(([a], [b]) => b.score - a.score)
  const fine = rough
    .slice(0, bestPlaces)
    .flatMap(([{ at, turn }]) => heights.flatMap(z => shotsFrom(at, z, stage, columnsNear(turn))))
  const shots = [...fine, ...rough.flat()]
  const chosen: Shot[] = []
  while (chosen.length < most) {
    let best: Shot | undefined
    let highest = -Infinity
    for (const shot of shots) {
      if (chosen.length && shot.score < chosen[0].score * worthOffering) continue
      if (chosen.some(other => isSame(shot, other))) continue
      const score = shot.score - Math.max(0, ...chosen.map(other => likeness(shot, other)))
      if (score > highest) [best, highest] = [shot, score]
    }
    if (!best) break
    chosen.push(best)
  }
  if (!chosen.length)
    chosen.push({ at: room.inside, z: heights[0], turn: -Math.PI / 2, lowered: 0.1, score: 0, shares: [] })
  return chosen.map(({ at: [x, y], z, turn, lowered }) => ({
    eye: { x, y, z },
    sight: { x: x + Math.cos(turn) * 3000, y: y + Math.sin(turn) * 3000, z: z - 3000 * lowered },
  }))
}

interface Shot {
  at: P
  z: number
  turn: number
  lowered: number
  score: number
  /** How much of the picture each thing takes. */
  shares: readonly number[]
}

// ---- The room ----

interface Stage {
  scene: Packed
  rays: Rays
  things: Thing[]
  doors: Door[]
  /** Whether a place lies in the room, or where no wall divides it from that. */
  isWithin: (at: P) => boolean
}

interface Thing {
  item: Item
  /** How much it counts in a picture: 1 for the greatest thing. */
  worth: number
  /** Points spread evenly over its surface, three numbers for each. */
  marks: number[]
}

interface Door {
  middle: P
  /** Places in the doorway, just inside the room on either side. */
  sides: P[]
  /** The door as it stands when somebody near it has opened it. */
  leaf: readonly P[]
}

function stageOf(level: Level, face: Face, shapeOf: ShapeOf): Stage {
  const faces = new Set([face])
  for (const { sides } of faces)
    for (const { wall, other } of sides) if (!isSolid(wall) && other.face && other.face.gross > 0) faces.add(other.face)
  const isWithin = (at: P) => [...faces].some(other => isInFace(at, other))
  const items = level.items.filter(({ pos }) => isWithin([pos.x, pos.y]))
  const setting = wholeSetting({ ...level, items }, true, shapeOf, 'far')
  const scene = pack(setting.things, roofOf(setting.lid), 1)
  const worths = items.map(item => {
    // Things in the next room may be in the picture, but count little: it isn't what the picture is for.
    const isOwn = isInFace([item.pos.x, item.pos.y], face)
    return worthOf(item, shapeOf(item.product)?.kind) * (isOwn ? 1 : 0.25)
  })
  const greatest = Math.max(0.1, ...worths)
  const marks = marksOn(scene, items.length)
  const things = items.map((item, i) => ({ item, worth: worths[i] / greatest, marks: marks[i] }))
  return { scene, rays: raysIn(scene), things, doors: doorsOf(level, face), isWithin }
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
      leaf: [hinge, add(hinge, [x * 0.22 - y, y * 0.22 + x], span)],
    }
  })
}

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

/** What people sleep, sit, work, wash and cook at: it shows what a room is for. */
const purposes = new Set(
  (
    'bed childBed bunkBed crib daybed sofa cornerSofa desk ' +
    'bathtub vanity washbasin kitchenSet sinkCabinet baseCabinet washer'
  ).split(' '),
)
/** From this part of the greatest worth on, a thing is what the picture is for. */
const isMain = ({ worth }: Thing) => worth > 0.7

const isFlat = ({ size }: Item) => size.z < 100
const widthOf = ({ size }: Item) => Math.sqrt(size.x * size.y) / 1000

function worthOf(item: Item, kind = ''): number {
  const { size, pos } = item
  if (purposes.has(kind)) return Math.min(1, widthOf(item))
  // Pictures, lamps and curtains.
  if (pos.z > 300 || Math.min(size.x, size.y) < 250) return 0.15
  // A cupboard is as plain as a wall.
  return (isFlat(item) ? 0.1 : size.z < 1350 ? 0.5 : 0.3) * widthOf(item)
}

/** A bed, sofa or row of cabinets counts little when it is seen from behind. */
function facing({ pos, angle, size }: Item, [x, y]: P): number {
  if (size.z < 760 || size.z > 1400 || pos.z > 300) return 1
  const [dx, dy] = [x - pos.x, y - pos.y]
  const before = (dy * Math.cos(angle) - dx * Math.sin(angle)) / (Math.hypot(dx, dy) || 1)
  return Math.min(1, Math.max(0.25, 0.55 + before))
}

// ---- The pictures from one place ----

/** What a cell of the grid shows. Things have the numbers from 1 on. */
const [floor, wall, sky, door] = [0, -1, -2, -3]

interface Around {
  what: Int16Array
  /** In metres along the floor. */
  far: Float32Array
  /** For each thing, the marks as seen from here: direction x and y, height at a distance of 1, and whether nothing hides it. */
  marks: Float32Array[]
  /** How much each thing counts when it is seen from here. */
  worths: number[]
}

/** The columns that are tried first as the middle of a picture, and those around the best one. */
const everyThird = Array.from({ length: columns / 3 }, (_, i) => i * 3)
const columnsNear = (turn: number) =>
  Array.from({ length: 9 }, (_, i) => (Math.round(turn / column) + i - 4 + columns) % columns)

/** The best pictures from one place, whose middle is one of the given columns. */
function shotsFrom(at: P, z: number, stage: Stage, middles: readonly number[]): Shot[] {
  const around = lookAround(at, z, stage)
  const scores: { i: number; lowered: number; score: number }[] = []
  for (const i of middles)
    for (const lowered of lowerings) scores.push({ i, lowered, score: judged(around, i, lowered, stage.things) })
  return scores
    .sort((a, b) => b.score - a.score)
    .slice(0, 8)
    .map(({ i, lowered, score }) => {
      judged(around, i, lowered, stage.things)
      return { at, z, turn: i * column, lowered, score, shares: [...shares.subarray(0, stage.things.length)] }
    })
}

const nothing = new Float32Array()

function lookAround(at: P, z: number, { scene, rays, things, doors, isWithin }: Stage): Around {
  const [ex, ey, ez] = [at[0] / 1000, z / 1000, at[1] / 1000]
  const { triangles, owners } = scene
  const what = new Int16Array(columns * rows)
  const far = new Float32Array(columns * rows)
  const isFloor = (t: number, x: number, y: number) => {
    const e = t * 9 + 3
    const [ax, ay, az] = [triangles[e], triangles[e + 1], triangles[e + 2]]
    const [bx, by, bz] = [triangles[e + 3], triangles[e + 4], triangles[e + 5]]
    const up = Math.abs(az * bx - ax * bz)
    return up > 0.9 * Math.hypot(ay * bz - az * by, up, ax * by - ay * bx) && isWithin([x * 1000, y * 1000])
  }
  for (let i = 0; i < columns; i++) {
    const [dx, dz] = [Math.cos(i * column), Math.sin(i * column)]
    for (let j = 0; j < rows; j++) {
      const dy = lowest + (j + 0.5) * row
      const t = rays.first(ex, ey, ez, dx, dy, dz)
      const length = t < 0 ? Infinity : rays.met[0]
      const c = i * rows + j
      far[c] = length
      if (t < 0) what[c] = sky
      else if (owners[t]) what[c] = owners[t]
      else what[c] = dy < 0 && isFloor(t, ex + dx * length, ez + dz * length) ? floor : wall
    }
  }
  for (const { middle, leaf } of doors) {
    if (distance(at, middle) >= doorOpensAt) continue
    const [from, to] = leaf.map(([x, y]) => Math.atan2(y - at[1], x - at[0]))
    const sweep = Math.atan2(Math.sin(to - from), Math.cos(to - from))
    const start = Math.min(from, from + sweep)
    for (let i = Math.ceil(start / column); i <= (start + Math.abs(sweep)) / column; i++) {
      const c = ((i + columns) % columns) * rows
      what.fill(door, c, c + rows)
    }
  }
  const inSight = new Set(what)
  const marks = things.map(({ marks: own }, n) => {
    if (!inSight.has(n + 1)) return nothing
    const seen = new Float32Array((own.length / 3) * 4)
    for (let i = 0, to = 0; i < own.length; i += 3, to += 4) {
      const [x, up, y] = [own[i] - ex, own[i + 1] - ey, own[i + 2] - ez]
      const away = Math.hypot(x, y)
      const t = rays.first(ex, ey, ez, x / away, up / away, y / away)
      const isHidden = t >= 0 && owners[t] !== n + 1 && rays.met[0] < away - 0.02
      seen.set([x / away, y / away, up / away, isHidden ? 0 : 1], to)
    }
    return seen
  })
  const worths = things.map(thing => thing.worth * (isMain(thing) ? 2 : 1) * facing(thing.item, at))
  return { what, far, marks, worths }
}

/** How much of the picture that was judged last each thing takes. */
let shares = new Float64Array(64)

/** Rates a picture: what it shows, how much of that, and what is in the way. */
function judged(
  { what, far, marks, worths }: Around,
  middle: number,
  lowered: number,
  things: readonly Thing[],
): number {
  if (shares.length < things.length) shares = new Float64Array(things.length * 2)
  shares.fill(0, 0, things.length)
  let [all, bare, light, near, opened, ground] = [0, 0, 0, 0, 0, 0]
  for (let k = -aside; k <= aside; k++) {
    const cos = Math.cos(k * column)
    const from = Math.max(0, Math.round(((-half.height - lowered) * cos - lowest) / row))
    const to = Math.min(rows, Math.round(((half.height - lowered) * cos - lowest) / row))
    const start = ((middle + k + columns) % columns) * rows
    /** Towards its edges, a picture shows the same angle larger. */
    const size = 1 / cos ** 3
    all += size * (to - from)
    for (let c = start + from; c < start + to; c++) {
      const seen = what[c]
      if (seen > 0) shares[seen - 1] += size
      else if (seen === wall) bare += size
      else if (seen === sky) light += size
      else if (seen === door) opened += size
      if (seen !== floor && far[c] < 1.5) near += size * (1.5 - far[c])
    }
    for (let c = start + from; c < start + from + 3; c++)
      if (what[c] === floor || (what[c] > 0 && isFlat(things[what[c] - 1].item))) ground++
  }
  const [ahead, across] = [Math.cos(middle * column), Math.sin(middle * column)]
  let [value, cut, large] = [0, 0, 0]
  for (let n = 0; n < things.length; n++) {
    const share = (shares[n] /= all)
    if (share < 0.001) continue
    const { item } = things[n]
    const own = marks[n]
    let [inside, seen, place] = [0, 0, 0]
    for (let m = 0; m < own.length; m += 4) {
      const depth = own[m] * ahead + own[m + 1] * across
      if (depth < 0.7) continue
      const x = (own[m + 1] * ahead - own[m] * across) / depth / half.width
      if (Math.abs(x) > 1 || Math.abs(own[m + 2] / depth + lowered) > half.height) continue
      inside++
      seen += own[m + 3]
      place += x
    }
    if (!inside) continue
    const part = inside / (own.length / 4)
    // What the picture is for belongs into its middle. Other things may hide a part of it, but its edge may not cut it off.
    const centred = 1 - (isMain(things[n]) ? 0.8 : 0.3) * (place / inside) ** 2
    value += worths[n] * part ** 3 * (seen / inside) * Math.min(1, share / (0.05 * widthOf(item))) * centred
    // Half a chair or lamp at the edge looks like a mistake; of a rug nobody minds.
    if (!isFlat(item)) cut += Math.sqrt(share) * part * (1 - part)
    large += Math.max(0, share - 0.3)
  }
  return (
    value -
    4 * cut -
    3 * large -
    (5 * near) / all -
    (8 * opened) / all -
    // Some daylight is welcome; more of it is as empty as a wall.
    3 * Math.max(0, (bare + Math.max(0, light - 0.15 * all)) / all - 0.5) +
    4 * Math.min(0.1, light / all) +
    // Things stand on a floor that one sees, and nothing stands before the camera.
    (0.7 * ground) / (3 * (2 * aside + 1))
  )
}

/** Whether nobody would tell two pictures apart. */
const isSame = (a: Shot, b: Shot) => distance(a.at, b.at) < 700 && Math.cos(a.turn - b.turn) > 0.95

/** How much two pictures show the same in the same way. */
function likeness(a: Shot, b: Shot): number {
  const same = a.shares.reduce((sum, share, i) => sum + Math.min(share, b.shares[i]), 0)
  const turned = Math.cos(a.turn - b.turn)
  return same * 3 + Math.max(0, turned) * 1.5 + Math.max(0, 1.5 - distance(a.at, b.at) / 1000)
}
