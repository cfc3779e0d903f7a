/*
 * Checks a furnished room by geometry alone and returns its faults as sentences; an empty list
 * means that nothing was found. It takes the room's face and openings from the level, then tests
 * the pieces against walls, ceiling, each other, doors, windows and what bears them. Several tests
 * look up a piece's origin in the other room, to excuse or compare what was already so there.
 * Last, it floods a grid of the floor from each door to see which doors and pieces a person can
 * get to.
 */
import type { Proposal } from './furnishLike'
import { isBuilt } from './traits'
import { heightAt, slopesOf } from '../plan/built/slopes'
import {
  add,
  boxOf,
  directionAt,
  distance,
  distanceToSegment,
  dot,
  isWithin,
  normal,
  pointAt,
  rotate,
  sub,
  type P,
} from '../plan/geometry'
import { isInFace, outlineOf, roomFaces, type Face } from '../plan/outline'
import { footprint, overlap } from '../plan/place'
import { isOutdoor } from '../plan/rooms'
import type { Item, Level, Opening, RoomCut } from '../plan/types'

/** For tests: a room with a proposal in it, and the one that it was made from. */
interface Visited {
  level: Level
  room: string
  proposal: Proposal
  source: RoomCut
  /**
   * Has to answer for the pieces of the source room as well as for the placed ones, since both are
   * compared by kind.
   */
  kindOf(item: Item): string
}

/**
 * Looks at a furnished room as a visitor would, with none of the code that furnished it. One line for each thing that a
 * visitor would mind.
 */
export function complaints(visited: Visited): string[] {
  const { level, room, proposal } = visited
  const face = roomFaces(level).get(room)
  if (!face) return ['There is no room']
  const items = proposal.zones.flat()
  const isOpenAir = level.rooms.some(({ id, type }) => id === room && isOutdoor(type))
  const edges = [face.outline, ...face.holes].flatMap(edgesOf)
  const doors = openingsOf(level, face).filter(({ isDoor }) => isDoor)
  const windows = openingsOf(level, face).filter(({ isDoor }) => !isDoor)
  // Curtains are tested against walls, doors and other pieces, but they are left out of the
  // shading, resting and walking tests. The walk starts 330 mm inside each door, just beyond the
  // 295 mm that a walker keeps from the walls.
  return [
    ...standInWalls([...items, ...proposal.curtains], face, edges, isOpenAir ? () => Infinity : ceilingOf(level, face)),
    ...clashes(visited),
    ...doors.flatMap(door =>
      [...items, ...proposal.curtains].filter(item => blocks(item, door)).map(item => ['before a door', item] as const),
    ),
    ...windows.flatMap(window =>
      items.filter(item => shades(item, window, visited)).map(item => ['before a window', item] as const),
    ),
    ...windows.flatMap(window =>
      proposal.curtains
        .filter(item => item.size.x < window.opening.width && overlap(floorBefore(window, 200), footprint(item), 10))
        .map(item => ['narrower than its window', item] as const),
    ),
    ...restless(visited, edges),
    ...unseen(visited),
  ]
    .map(([fault, item]) => `${visited.kindOf(item)} ${fault}`)
    .concat(
      walk(
        visited,
        face,
        edges,
        doors.map(({ at, out }) => add(at, out, 330)),
      ),
    )
}
type Fault = readonly [fault: string, item: Item]

const edgesOf = (line: readonly P[]) => line.map((p, i): [P, P] => [p, line[(i + 1) % line.length]])
const topOf = ({ pos, size }: Item) => pos.z + size.z

/**
 * Each piece is first shrunk by 8 mm on every side, so that touching a wall is no fault. Twelve
 * points on each edge must then lie in the room. As a narrow corner of the wall could slip between
 * two such points, no corner of the room may lie within the piece either.
 */
function standInWalls(items: readonly Item[], face: Face, edges: [P, P][], ceilingAt: (p: P) => number): Fault[] {
  const isIn = (item: Item) => {
    const size = { ...item.size, x: Math.max(1, item.size.x - 16), y: Math.max(1, item.size.y - 16) }
    const outline = footprint({ ...item, size })
    const along = edgesOf(outline).flatMap(([a, b]) =>
      Array.from({ length: 12 }, (_, i): P => add(a, sub(b, a), i / 12)),
    )
    return along.every(p => isInFace(p, face)) && !edges.some(([p]) => isWithin(p, outline))
  }
  return [
    ...items.filter(item => !isIn(item)).map((item): Fault => ['in a wall', item]),
    ...items
      .filter(item => footprint(item).some(p => topOf(item) > ceilingAt(p) + 5))
      .map((item): Fault => ['higher than the ceiling', item]),
  ]
}

/** The height of the ceiling at a point, also where it slants. */
function ceilingOf(level: Level, { sides }: Face) {
  const slopes = sides.flatMap(side => slopesOf(level, side))
  return (p: P) => Math.min(level.height, ...slopes.map(slope => heightAt(slope, p)))
}

/** Things that run into each other, unless they did so in the other room. */
function clashes({ proposal: { zones, curtains, origins } }: Visited): Fault[] {
  // The curtains get an index of their own after the last zone, so a curtain that meets a piece of
  // furniture is never excused as part of the same group.
  const all = [...zones, curtains].flatMap((items, zone) => items.map(item => ({ item, zone })))
  // Pieces must overlap by more than 8 mm in height to meet. A lamp at 745 on a table with its top
  // at 750 does not: 745 + 8 is above 750. Flat things up to 40 mm high, such as a thin rug, are
  // ignored.
  const meet = (a: Item, b: Item) =>
    a.size.z > 40 &&
    b.size.z > 40 &&
    a.pos.z + 8 < topOf(b) &&
    b.pos.z + 8 < topOf(a) &&
    overlap(footprint(a), footprint(b), 12)
  // Two pieces made from the same origin get no excuse, because that origin would trivially meet
  // itself.
  const met = (a: Item, b: Item) => {
    const [one, two] = [origins.get(a.id), origins.get(b.id)]
    return one && two && one !== two && meet(one, two)
  }
  // Each pair is looked at once, and the complaint names the piece that comes first in the list.
  return all.flatMap(({ item: a, zone }, i) =>
    all
      .slice(i + 1)
      .filter(({ item: b, zone: other }) => meet(a, b) && !(zone === other && met(a, b)))
      .map((): Fault => ['in another piece', a]),
  )
}

// ---- Doors and windows ----

interface Seen {
  at: P
  along: P
  out: P
  opening: Opening
  isDoor: boolean
  opensHere: boolean
}

function openingsOf(level: Level, face: Face): Seen[] {
  const { walls } = outlineOf(level)
  return level.openings.flatMap(opening => {
    const own = walls.get(opening.wall)
    // Faces are compared by identity, so the face must be the very object that the outline of this
    // level refers to. Openings in walls that do not border the room drop out here.
    const side = own?.sides.find(s => s.face === face)
    if (!own || !side) return []
    const place = opening.at / own.axis.length
    const along = directionAt(own.axis, place)
    // Points from the wall into this room: the normal of the axis serves side 0, and its opposite
    // the other side. The place is then moved by half the wall's thickness, from the axis to the
    // surface.
    const out = side.index === 0 ? normal(along) : normal([-along[0], -along[1]])
    return {
      at: add(pointAt(own.axis, place), out, side.wall.thickness / 2),
      along,
      out,
      opening,
      isDoor: opening.altitude < 150 && opening.height > 1700,
      opensHere: (opening.wallSide === 1) === (side.index === 0),
    }
  })
}

const floorBefore = ({ at, along, out, opening: { width } }: Seen, depth: number): P[] => {
  // The opening's place is taken as its middle. The corners below go round the rectangle in order,
  // as an outline needs.
  const ends = [-width / 2, width / 2].map(by => add(at, along, by))
  return [ends[0], ends[1], add(ends[1], out, depth), add(ends[0], out, depth)]
}

function blocks(item: Item, door: Seen): boolean {
  const { width } = door.opening
  // A door up to 1000 mm wide that opens into this room needs nearly its width, so 900 gives 880.
  // Wider doors and those that open away need 600.
  const depth = door.opensHere && width <= 1000 ? Math.max(600, width - 20) : 600
  return item.size.z > 40 && item.pos.z < 1950 && overlap(floorBefore(door, depth), footprint(item), 10)
}

/** Lamps and vases on a table may stand before the glass, and lamps may hang there. */
function shades(item: Item, window: Seen, { level, proposal, kindOf }: Visited): boolean {
  const { altitude, height } = window.opening
  const isSmall = item.size.x <= 700 && bearerIn(item, proposal.zones.flat())
  // With a sill at 900 a piece may be 1220 high; with one at 1200 it may reach 1300. Whatever
  // begins above the top of the window is no hindrance.
  const isLow = topOf(item) <= Math.max(altitude + 100, 1220) || item.pos.z >= altitude + height
  if (isSmall || isLow || topOf(item) >= level.height - 10) return false
  const [a, b, c, d] = footprint(item)
  // Of a bed only the head is high.
  const isBed = kindOf(item) === 'bed' && topOf(item) < 1600
  // Keeps a strip 120 mm deep along the first edge of the footprint, so this relies on the
  // footprint starting with the two corners at the head.
  const outline = isBed ? [a, b, towards(b, c, 120), towards(a, d, 120)] : [a, b, c, d]
  return overlap(floorBefore(window, 450), outline, 10)
}
const towards = (from: P, to: P, by: number): P => add(from, sub(to, from), by / distance(from, to))

// ---- What things rest on ----

const bearerIn = (item: Item, items: readonly Item[]): Item | undefined =>
  items
    .filter(
      other =>
        other !== item &&
        other.size.z > 100 &&
        other.pos.z < item.pos.z &&
        topOf(other) > item.pos.z - 45 &&
        isWithin([item.pos.x, item.pos.y], footprint(other)) &&
        other.size.x * other.size.y > item.size.x * item.size.y * 0.5,
    )
    .sort((a, b) => Math.abs(topOf(a) - item.pos.z) - Math.abs(topOf(b) - item.pos.z))
    .at(0)

function restless({ level, proposal: { zones, origins }, source, kindOf }: Visited, edges: [P, P][]): Fault[] {
  const items = zones.flat()
  // Built parts do not count as bearers, so a thing that rested on one is treated as if it had
  // hung.
  const furniture = source.items.filter(item => !isBuilt(kindOf(item)))
  const isAtWall = (item: Item) => footprint(item).some(p => edges.some(([a, b]) => distanceToSegment(p, a, b) < 110))
  return items.flatMap((item): Fault[] => {
    const origin = origins.get(item.id)
    // What stood below 60 mm in the other room counts as standing on the floor and is not tested.
    if (!origin || origin.pos.z < 60) return []
    const [then, now] = [bearerIn(origin, furniture), bearerIn(item, items)]
    if (then && !now) return [['in the air', item]]
    if (then && now && kindOf(then) !== kindOf(now)) return [[`on a ${kindOf(now)}, not on a ${kindOf(then)}`, item]]
    // A thing that had no bearer must have a corner within 110 mm of a wall or reach to within 10
    // mm of the level's height.
    return !then && !isAtWall(item) && topOf(item) < level.height - 10 ? [['in the air', item]] : []
  })
}

/** How far a sofa turns at least towards what people look at, as a cosine: they may also sit beside a fire. */
const sights: Record<string, number> = { television: 0.45, fireplace: -0.25 }

function unseen({ proposal: { zones }, kindOf }: Visited): Fault[] {
  const items = zones.flat()
  const sofas = items.filter(item => /^(sofa|cornerSofa|daybed)$/.test(kindOf(item)))
  const looksAt = (a: Item, b: Item) => {
    const way = sub([b.pos.x, b.pos.y], [a.pos.x, a.pos.y])
    // The cosine between the front of a, its y axis after turning, and the way to b: 1 is straight
    // ahead, 0 beside and -1 behind.
    return dot([-Math.sin(a.angle), Math.cos(a.angle)], way) / Math.hypot(...way)
  }
  // One sofa must meet both conditions: it lies within about 53 degrees of the sight's front, and
  // it turns far enough towards the sight itself. In a room without sofas there is no complaint.
  return items
    .filter(item => kindOf(item) in sights && sofas.length)
    .filter(sight => !sofas.some(sofa => looksAt(sight, sofa) > 0.6 && looksAt(sofa, sight) > sights[kindOf(sight)]))
    .map((sight): Fault => ['that no sofa faces', sight])
}

// ---- A walk from every door to all that is used ----

const STEP = 50
/** Half as wide as a person. */
const ELBOW = 295

function walk(visited: Visited, face: Face, edges: [P, P][], doors: readonly P[]): string[] {
  const { proposal, kindOf } = visited
  const items = proposal.zones.flat()
  // Something on a bearer is left out because the bearer already blocks that floor. Something that
  // hangs below 900 mm without one does block.
  const inWay = items
    .filter(item => item.size.z > 40 && item.pos.z < 900 && !(item.pos.z > 60 && bearerIn(item, items)))
    .map(footprint)
  const box = boxOf(face.outline)
  if (!box) return []
  const across = Math.ceil((box.right - box.left) / STEP)
  const down = Math.ceil((box.bottom - box.top) / STEP)
  const pointOf = (cell: number): P => [box.left + (cell % across) * STEP, box.top + Math.floor(cell / across) * STEP]
  // Each cell tells whether the middle of a person fits there. A passage under 590 mm is therefore
  // closed, and one slightly wider may be missed if it falls between the points of the grid.
  const free = Array.from({ length: across * down }, (_, cell) => {
    const p = pointOf(cell)
    return (
      isInFace(p, face) &&
      edges.every(([a, b]) => distanceToSegment(p, a, b) >= ELBOW) &&
      inWay.every(outline => gap(p, outline) >= ELBOW)
    )
  })
  return doors.flatMap((door, n) => {
    const start = free.findIndex((isFree, cell) => isFree && distance(pointOf(cell), door) < 150)
    if (start < 0) return [`Door ${n} is blocked`]
    const seen = new Set([start])
    // A Set also visits members added during its loop, so this spreads to all connected free
    // cells; it ends because no cell is added twice.
    for (const cell of seen) {
      // The -1 at either end of a row stops the walk from jumping to the neighbouring row. Cells
      // above or below the grid need no test, as their entry in free is undefined.
      const sides = [cell % across ? cell - 1 : -1, (cell + 1) % across ? cell + 1 : -1, cell - across, cell + across]
      for (const next of sides) if (free[next]) seen.add(next)
    }
    const reached = [...seen].map(pointOf)
    // A group with none of its standing pieces within 500 mm of the walk is reported by its first
    // one. Pieces that need a certain side are also tested singly.
    const unreached = proposal.zones.flatMap(zone => {
      const standing = zone.filter(item => item.pos.z < 60 && item.size.z > 40)
      const isNear = standing.some(item => reached.some(p => gap(p, footprint(item)) < 500))
      return [
        ...(standing.length && !isNear ? [standing[0]] : []),
        ...standing.filter(item => !reached.some(p => isUsableFrom(p, item, kindOf(item)))),
      ]
    })
    return [
      ...doors.filter(other => !reached.some(p => distance(p, other) < 200)).map(() => `Door ${n} leads to no other`),
      ...unreached.map(item => `Door ${n} leads to no place to use the ${kindOf(item)}`),
    ]
  })
}

const gap = (p: P, outline: readonly P[]) =>
  isWithin(p, outline) ? 0 : Math.min(...edgesOf(outline).map(([a, b]) => distanceToSegment(p, a, b)))

/** Some things are of no use from every side. */
function isUsableFrom(p: P, { pos, size, angle }: Item, kind: string): boolean {
  // In the piece's own axes, with its middle at zero and its front towards positive y, the tests
  // below hold for any angle.
  const [x, y] = rotate(sub(p, [pos.x, pos.y]), -angle)
  // A bed is reached from its long sides only, up to 600 mm away; standing at its foot does not
  // count.
  if (kind === 'bed') return Math.abs(x) > size.x / 2 && Math.abs(x) < size.x / 2 + 600 && Math.abs(y) < size.y / 2
  if (!/^(wardrobe|dresser|vanity|washbasin|toilet|bathtub|shower)$/.test(kind)) return true
  return Math.abs(x) < size.x / 2 && y > size.y / 2 && y < size.y / 2 + 600
}
