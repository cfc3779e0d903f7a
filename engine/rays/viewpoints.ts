import { wholeSetting, type ShapeOf } from './Setting'
import { pack, type Packed } from './packed'
import { raysIn, type Rays } from './rays'
import { roofOf } from './roof'
import { PLANNER_ROOM_TYPE_IDS } from '../../app/services/planner/vocabulary'
import { doorOpensAt } from '../plan/built/sight'
import { footprintOf, gapTo, obstaclesOf, placesIn, walked } from '../plan/built/walking'
import { add, directionAt, distance, pointAt, type P } from '../plan/geometry'
import { isInFace, isSolid, outlineOf, roomFaces, type Face } from '../plan/outline'
import type { Item, Level, Room, Viewpoint } from '../plan/types'

/** Heights of the camera (mm). All are lower than eyes, so that a picture shows more than the tops of furniture. */
const heights = [1250, 1050, 950]
/** In a kitchen, one looks onto the worktops. */
const kitchenHeights = [1450, 1300]
/**
 * How far the middle of a picture lies below the camera, at a distance of 1. With more than that, walls would no longer
 * stand upright in an ordered picture (darkroom/picture.ts).
 */
const mostLowered = 0.28
const lowerings = [0, 0.1, 0.19, mostLowered]
/** A small step more or less can spare a lamp above or a foot below. */
const fineLowerings = [...lowerings, 0.05, 0.15, 0.22, 0.25]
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
const row = 0.045
/** From the lower edge of the lowest picture to the upper edge of the highest. */
const lowest = -half.height - mostLowered
const rows = Math.ceil((half.height - lowest) / row)

/** Places that are tried in a room, and how many of them are looked at closely, from each height. */
const mostPlaces = 40
const bestPlaces = 6
/** From there, the photographer steps back as far as walls and furniture allow, but no further than this (mm). */
const stepBack = 700
/** Points on a thing's surface that tell how much of it is in a picture. */
const marksEach = 24
/** How much a thing counts behind the glass of a shower: nobody takes a picture through that if there is another way. */
const behindGlass = 0.4
/** What stands nearer than this is too near (m). */
const near = 2
/** The least distance of a camera in a doorway from its jambs (mm). */
const doorwayGap = 230
/** Wider openings down to the floor are of glass (mm). */
const widestDoor = 1300
/** How much of a bed, sofa, chair or kitchen island is worth showing from behind. */
const fromBehind = 0.3
/** Things beyond this part of the way from the middle to an edge look as if they were cut. */
const air = 0.93
/** How much worse it is to cut a thing at the lower edge, where it loses its feet, than at another one. */
const feetCut = 2
/** Cutting a thing at all is as bad as this many more columns of it at the edge, times its worth. */
const notWhole = 1.5
/** A view that is so much worse than the best one isn't worth offering. */
const worthOffering = 0.2

/** Places from which a photographer would take the room, the best first, each in another direction. */
export function viewpointsOf(
  level: Level,
  room: Room,
  shapeOf: ShapeOf,
  most = 3,
  obstacles = obstaclesOf(level),
): Viewpoint[] {
  const face = roomFaces(level).get(room.id)
  if (!face) return []
  const isKitchen = room.type === PLANNER_ROOM_TYPE_IDS.kitchen
  const tried = isKitchen ? kitchenHeights : heights
  const stage = stageOf(level, face, shapeOf, isKitchen)
  const doorways = stage.doors
    .flatMap(({ sides }) => sides)
    .filter(at => obstacles.every(({ outline }) => gapTo(at, outline).gap > doorwayGap))
  const isClear = (at: P) => isInFace(at, face) && stage.doors.every(({ leaf }) => gapTo(at, leaf).gap > doorwayGap / 2)
  const rough = [...placesIn(face, obstacles, mostPlaces), ...doorways]
    .filter(isClear)
    .map(at => shotsFrom(at, tried[0], stage, everyThird, lowerings))
    .sort(([a], [b]) => b.score - a.score)
  const fine = rough
    .slice(0, bestPlaces)
    .flatMap(([{ at, turn }]) =>
      [at, walked(at, [-Math.cos(turn) * stepBack, -Math.sin(turn) * stepBack], obstacles)]
        .filter(isClear)
        .flatMap(place => tried.flatMap(z => shotsFrom(place, z, stage, columnsNear(turn), fineLowerings))),
    )
  const shots = [...fine, ...rough.flat()].sort((a, b) => b.score - a.score)
  const chosen = shots.slice(0, 1)
  for (const shot of shots) {
    if (chosen.length === most || shot.score < chosen[0].score - worthOffering) break
    if (chosen.every(other => Math.cos(other.turn - shot.turn) < 0.8)) chosen.push(shot)
  }
  if (!chosen.length) chosen.push({ at: room.inside, z: tried[0], turn: -Math.PI / 2, lowered: 0.1, score: 0 })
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
}

// ---- The room ----

interface Stage {
  scene: Packed
  rays: Rays
  things: Thing[]
  doors: Door[]
}

interface Thing {
  item: Item
  worth: number
  hasBack: boolean
  /** Not what hangs on the wall or stands in a row of cupboards. */
  hasFeet: boolean
  /**
   * How much one minds that a picture's edge cuts it: not at all for rugs and curtains, and half as much for a row of
   * cupboards, which leads out of the picture like a wall.
   */
  cutting: number
  /** Three numbers for each: first the corners of the box around it, then points spread evenly over its surface. */
  marks: number[]
}

interface Door {
  middle: P
  /** Places in the doorway, just inside the room on either side. */
  sides: P[]
  /** From its hinge to its other edge when it is closed, and when somebody near it has opened it. */
  shut: readonly [P, P]
  leaf: readonly [P, P]
}

function stageOf(level: Level, face: Face, shapeOf: ShapeOf, isKitchen: boolean): Stage {
  const faces = new Set([face])
  for (const { sides } of faces)
    for (const { wall, other } of sides) if (!isSolid(wall) && other.face && other.face.gross > 0) faces.add(other.face)
  const isWithin = (at: P) => [...faces].some(other => isInFace(at, other))
  const items = level.items.filter(({ pos }) => isWithin([pos.x, pos.y]))
  const ids = new Set([...faces].flatMap(({ sides }) => sides.map(({ wall }) => wall.id)))
  const walls = level.walls.filter(({ id }) => ids.has(id))
  const openings = level.openings.filter(({ wall }) => ids.has(wall))
  const rooms = level.rooms.filter(({ inside }) => isWithin(inside))
  const setting = wholeSetting({ ...level, walls, openings, rooms, items }, true, shapeOf, 'far')
  const scene = pack(setting.things, roofOf(setting.lid), 1)
  const marks = marksOn(scene, items.length)
  const things = items.map((item, i): Thing => {
    const { pos, size, product } = item
    const kind = shapeOf(product)?.kind ?? ''
    // The next room may be in the picture, but counts no more than a wall.
    const isOwn = isInFace([pos.x, pos.y], face)
    return {
      item,
      worth: isOwn ? worthOf(item, kind, isKitchen) : 0,
      hasBack: /bed$|sofa$|chair$|island$/i.test(kind),
      hasFeet: !/cabinet$|island$|vanity$/i.test(kind),
      cutting: !isOwn || size.z < 100 || (size.z > 1500 && size.y < 250) ? 0 : /cabinet$/i.test(kind) ? 0.5 : 1,
      marks: [...cornersOf(item), ...marks[i]],
    }
  })
  return { scene, rays: raysIn(scene), things, doors: doorsOf(level, face) }
}

/** What people sleep, sit, eat, work, wash and cook at: it shows what a room is for. */
const purposes = /bed$|crib|sofa$|desk|diningTable|bathtub|vanity|washbasin|washer/i
const worktops = /sinkCabinet|baseCabinet|kitchenSet|island/i

function worthOf({ size, pos }: Item, kind: string, isKitchen: boolean): number {
  const width = Math.sqrt(size.x * size.y) / 1000
  if ((isKitchen ? worktops : purposes).test(kind)) return 2 * width
  // It tells a place to wash or to leave from a mere wall.
  if (kind === 'mirror') return 0.6
  // Pictures, lamps, curtains and plants.
  if (pos.z > 300 || Math.min(size.x, size.y) < 250 || kind === 'plant') return 0.15
  // Rugs are as plain as the floor, and cupboards as walls.
  return size.z < 100 || size.z > 1350 ? 0.2 * width : width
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

const corners = 8
const cornersOf = (item: Item): number[] =>
  footprintOf(item).flatMap(([x, y]) => [0, item.size.z].flatMap(up => [x / 1000, (item.pos.z + up) / 1000, y / 1000]))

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

// ---- The pictures from one place ----

interface Around {
  /** What each cell of the grid shows: things have the numbers from 1 on. */
  seen: Int16Array
  /** How far away the first thing in that direction is, also if it is of glass (m). */
  far: Float32Array
  /** For each thing, the marks as seen from here: direction x and y, height at a distance of 1, and whether nothing hides it. */
  marks: Float32Array[]
  /** How much each thing counts when it is seen from here, and all of them together. */
  worths: number[]
  whole: number
}
/** Walls and windows. */
const house = 0
const floor = -2
/** A door that somebody near it has opened. */
const openDoor = -1

/** The columns that are tried first as the middle of a picture, and those around the best one. */
const everyThird = Array.from({ length: columns / 3 }, (_, i) => i * 3)
const columnsNear = (turn: number) =>
  Array.from({ length: 9 }, (_, i) => (Math.round(turn / column) + i - 4 + columns) % columns)

/** The best pictures from one place, whose middle is one of the given columns. */
function shotsFrom(at: P, z: number, stage: Stage, middles: readonly number[], lower: readonly number[]): Shot[] {
  const around = lookAround(at, z, stage)
  return middles
    .flatMap(i =>
      lower.map(lowered => ({ at, z, turn: i * column, lowered, score: judged(around, i, lowered, stage.things) })),
    )
    .sort((a, b) => b.score - a.score)
    .slice(0, 8)
}

const nothing = new Float32Array()

function lookAround(at: P, z: number, { scene, rays, things, doors }: Stage): Around {
  const { owners, looks, materials } = scene
  const [x, y, up] = [at[0] / 1000, at[1] / 1000, z / 1000]
  let [first, met] = [0, 0]
  /** The first triangle in the way that isn't of glass. `met` is how far it is, `first` also counts glass. */
  const look = (dx: number, dy: number, rise: number) => {
    first = met = 0
    for (;;) {
      const t = rays.first(x + dx * met, up + rise * met, y + dy * met, dx, rise, dy)
      met = t < 0 ? Infinity : met + rays.met[0]
      first ||= met
      if (t < 0 || materials[looks[t]].opacity === 1) return t
      met += 0.001
    }
  }
  const seen = new Int16Array(columns * rows)
  const far = new Float32Array(columns * rows)
  for (let c = 0; c < columns * rows; c++) {
    const turn = Math.floor(c / rows) * column
    const rise = lowest + ((c % rows) + 0.5) * row
    const t = look(Math.cos(turn), Math.sin(turn), rise)
    seen[c] = t < 0 ? house : owners[t] || (up + rise * met < 0.01 ? floor : house)
    far[c] = first
  }
  // An open door shows its edge and a piece of the next room.
  for (const ends of doors
    .filter(door => distance(at, door.middle) < doorOpensAt)
    .flatMap(door => [door.shut, door.leaf])) {
    const [from, to] = ends.map(end => Math.atan2(end[1] - at[1], end[0] - at[0]))
    const sweep = Math.atan2(Math.sin(to - from), Math.cos(to - from))
    const start = Math.min(from, from + sweep)
    for (let i = Math.ceil(start / column); i <= (start + Math.abs(sweep)) / column; i++) {
      const c = ((i + columns) % columns) * rows
      seen.fill(openDoor, c, c + rows)
      far.fill(0, c, c + rows)
    }
  }
  const inSight = new Set(seen)
  const marks = things.map(({ marks: own }, n) => {
    if (!inSight.has(n + 1)) return nothing
    const found = new Float32Array((own.length / 3) * 4)
    for (let i = 0, to = 0; i < own.length; i += 3, to += 4) {
      const [dx, rise, dy] = [own[i] - x, own[i + 1] - up, own[i + 2] - y]
      const away = Math.hypot(dx, dy)
      found[to] = dx / away
      found[to + 1] = dy / away
      found[to + 2] = rise / away
      const isHidden = owners[look(dx / away, dy / away, rise / away)] !== n + 1 && met < away - 0.02
      found[to + 3] = isHidden ? 0 : first < Math.min(met, away - 0.02) ? behindGlass : 1
    }
    return found
  })
  const worths = things.map(({ item, worth, hasBack }) => worth * (hasBack && isBehind(at, item) ? fromBehind : 1))
  return { seen, far, marks, worths, whole: things.reduce((sum, { worth }) => sum + worth, 0.1) }
}

const isBehind = ([x, y]: P, { pos, angle }: Item) => (y - pos.y) * Math.cos(angle) < (x - pos.x) * Math.sin(angle)

/**
 * Rates a picture as a photographer does. It shows as much as possible of what is in the room, above all in its middle. Its
 * edges cut nothing off, least of all feet, nothing stands near the camera, and it isn't empty.
 */
function judged(
  { seen, far, marks, worths, whole }: Around,
  middle: number,
  lowered: number,
  things: readonly Thing[],
) {
  const onEdge = new Float32Array(things.length)
  let [all, empty, ground, tooNear, edge, cut] = [0, 0, 0, 0, 0, 0]
  for (let k = -aside; k <= aside; k++) {
    const cos = Math.cos(k * column)
    const from = Math.max(0, Math.round(((-half.height * air - lowered) * cos - lowest) / row))
    const to = Math.min(rows, Math.round(((half.height - lowered) * cos - lowest) / row))
    const start = ((middle + k + columns) % columns) * rows
    /** Towards its edges, a picture shows the same angle larger. */
    const size = 1 / cos ** 3
    all += size * (to - from)
    for (let c = start + from; c < start + to; c++) {
      const thing = seen[c] > 0 ? things[seen[c] - 1] : undefined
      if (!thing?.cutting) empty += size
      if (seen[c] === floor) ground += size
      // In a narrow room, nobody can keep away from the walls and the cupboards along them.
      if (far[c] < near) tooNear += size * (1 - far[c] / near) * (thing?.hasFeet ? 1.5 : 1.2)
      // The back of a chair is in the way from further off, too, and that of an armchair hides the room.
      const lost = thing?.hasFeet ? thing.worth - worths[seen[c] - 1] : 0
      if (lost) tooNear += size * (lost > 0.5 ? 2 : 0.36)
      if (Math.abs(k) < aside - 1 && c > start + from && c < start + to - 1) continue
      edge++
      if (seen[c] === openDoor) cut++
      else if (thing) onEdge[seen[c] - 1] += thing.cutting * (c === start + from ? feetCut : 1)
    }
  }
  const [ahead, across] = [Math.cos(middle * column), Math.sin(middle * column)]
  let shown = 0
  marks.forEach((own, n) => {
    let [cornersWithin, feetBelow, part] = [0, 0, 0]
    for (let m = 0; m < own.length; m += 4) {
      const depth = own[m] * ahead + own[m + 1] * across
      // Far outside, or behind the camera.
      if (depth < 0.7) continue
      const x = (own[m + 1] * ahead - own[m] * across) / depth / half.width
      const y = (own[m + 2] / depth + lowered) / half.height
      if (Math.abs(x) > 1 || y > 1) continue
      if (y < -air) feetBelow += m < corners * 4 && m % 8 === 0 ? 1 : 0
      else if (m < corners * 4) cornersWithin += Math.abs(x) < air ? 1 : 0
      else part += own[m + 3] * (1 - (x * x) / 2)
    }
    shown += (worths[n] * part * (things[n].hasFeet ? 1 - feetBelow / 4 : 1)) / marksEach
    // A thing that lacks a corner is still that thing; a corner of a thing is only in the way.
    // Thin legs slip between the cells, so feet below the picture count, too.
    if ((onEdge[n] || feetBelow) && cornersWithin < corners)
      cut += (onEdge[n] + notWhole * things[n].worth) * (1.5 - cornersWithin / corners)
  })
  // A wall with hardly a thing before it would otherwise win where things can only be seen in part. Of an empty room one
  // wants to see the floor.
  const bare = Math.max(0, 1 - (6 * shown) / whole) * 3 * (1 - ground / all)
  return shown / whole - (1.05 * cut) / edge - tooNear / all - 0.65 * (empty / all) ** 6 - bare
}
