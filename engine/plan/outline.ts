import {
  add,
  areaOf,
  axisOf,
  beside,
  chordsOf,
  cross,
  directionAt,
  distance,
  dot,
  isWithin,
  meet,
  normal,
  placeOf,
  pointAt,
  sub,
  unit,
  type Axis,
  type P,
} from './geometry'
import type { Corner, Level, Opening, Room, Wall } from './types'

/**
 * Walls as areas, and what they enclose. Plan, floors and solid walls are all made from these points,
 * so nothing gapes and nothing overlaps, wherever walls of any thickness meet.
 */
export interface Outline {
  at: ReadonlyMap<string, P>
  walls: ReadonlyMap<string, WallOutline>
  faces: Face[]
  /** Corners in which a single wall ends. */
  loose: string[]
}

export interface WallOutline {
  axis: Axis
  /** Faces of `wall.sides[0]` and `wall.sides[1]`. */
  sides: [Side, Side]
}

/** One side of a wall, walked so that its face lies clockwise of the direction. */
export interface Side {
  wall: Wall
  index: 0 | 1
  axis: Axis
  from: string
  to: string
  other: Side
  next: Side
  face?: Face
  /** The visible line of this side, from corner to corner. */
  line: P[]
  /** How it joins the next wall at either corner: one point, or several where a tip is cut off. */
  start: P[]
  end: P[]
}

/** An area enclosed by walls. It is a room if one claims it. */
export interface Face {
  sides: Side[]
  outline: P[]
  /** Islands of walls in it. */
  holes: P[][]
  /** The area between the walls, in mm². */
  area: number
  /** The area between the axes of the walls, in mm². */
  gross: number
}

export const isSolid = (wall: Wall) => wall.kind === 'wall'
export const halfOf = (wall: Wall) => (isSolid(wall) ? wall.thickness / 2 : 0)

const known = new WeakMap<Corner[], { walls: Wall[]; outline: Outline }>()

/** Worked out once for each set of corners and walls. */
export function outlineOf(level: Pick<Level, 'corners' | 'walls'>): Outline {
  const held = known.get(level.corners)
  if (held?.walls === level.walls) return held.outline
  const outline = trace(level)
  known.set(level.corners, { walls: level.walls, outline })
  return outline
}

function trace({ corners, walls }: Pick<Level, 'corners' | 'walls'>): Outline {
  const at = new Map(corners.map(c => [c.id, [c.x, c.y] as P]))
  const leaving = new Map<string, Side[]>()
  const found = new Map<string, WallOutline>()
  const all: Side[] = []
  for (const wall of walls) {
    const a = at.get(wall.from)
    const b = at.get(wall.to)
    if (!a || !b) continue
    const sides = sidesOf(wall, a, b)
    found.set(wall.id, { axis: sides[0].axis, sides })
    for (const side of sides) {
      all.push(side)
      const there = leaving.get(side.from)
      if (there) there.push(side)
      else leaving.set(side.from, [side])
    }
  }
  for (const [id, sides] of leaving) joinAt(at.get(id) ?? [0, 0], sides, leaving)
  for (const side of all) side.line = lineOf(side)
  return {
    at,
    walls: found,
    faces: facesOf(all, at),
    loose: [...leaving].filter(([, sides]) => sides.length === 1).map(([id]) => id),
  }
}

function sidesOf(wall: Wall, a: P, b: P): [Side, Side] {
  const unjoined = { wall, line: [], start: [], end: [] }
  const first = {
    ...unjoined,
    index: 0,
    axis: axisOf(a, b, wall.bulge),
    from: wall.from,
    to: wall.to,
  } as unknown as Side
  const second = {
    ...unjoined,
    index: 1,
    axis: axisOf(b, a, -wall.bulge),
    from: wall.to,
    to: wall.from,
    other: first,
  } as unknown as Side
  first.other = second
  return [first, second]
}

/** Finds where the lines of neighbouring walls meet around a corner, and which side follows which. */
function joinAt(corner: P, sides: Side[], leaving: ReadonlyMap<string, Side[]>) {
  const heading = new Map(
    sides.map(side => {
      const d = directionAt(side.axis, 0)
      // Arcs that leave in the same direction part by their curvature.
      const bend = side.axis.arc ? (Math.sign(side.axis.arc.sweep) / side.axis.arc.radius) * 0.01 : 0
      return [side, Math.atan2(d[1], d[0]) + bend]
    }),
  )
  sides.sort((a, b) => (heading.get(a) ?? 0) - (heading.get(b) ?? 0))
  sides.forEach((side, i) => {
    const neighbour = sides[(i + 1) % sides.length]
    neighbour.other.next = side
    side.start = neighbour.other.end = gapBetween(corner, side, neighbour, leaving)
  })
}

/** The points between the line of `side` and the near line of its neighbour, in this order. */
function gapBetween(corner: P, side: Side, neighbour: Side, leaving: ReadonlyMap<string, Side[]>): P[] {
  const along = directionAt(side.axis, 0)
  const away = directionAt(neighbour.axis, 0)
  const half = halfOf(side.wall)
  const nearHalf = halfOf(neighbour.wall)
  const own = add(corner, normal(along), half)
  const near = add(corner, normal(away), -nearHalf)
  if (side === neighbour) return [own, corner, near]

  let turn = Math.atan2(cross(along, away), dot(along, away))
  if (turn <= 1e-9) turn += 2 * Math.PI
  if (Math.abs(turn - Math.PI) < 0.01) return Math.abs(half - nearHalf) < 0.5 ? [own] : [own, near]

  const isSharp = turn > Math.PI
  const ahead = add(along, away)
  const [point] = meet(beside(side.axis, half), beside(neighbour.axis, -nearHalf))
    .filter(p => dot(sub(p, corner), ahead) * (isSharp ? -1 : 1) > 0)
    .sort((p, q) => distance(p, corner) - distance(q, corner))
  // Past this the tip of two walls at a narrow angle would stick far out (outside), or miss the walls (inside).
  const reach = isSharp ? 3 * Math.max(half, nearHalf) : Math.min(side.axis.length, neighbour.axis.length)
  if (half === 0 && nearHalf === 0) return [corner]
  if (point && distance(point, corner) <= reach) return [point]
  if (isSharp || !point) return [own, near]
  const from = sub(point, corner)
  const isOnBoth =
    dot(from, along) <= runOf(side, normal(along), leaving) &&
    dot(from, away) <= runOf(neighbour, add([0, 0], normal(away), -1), leaving)
  return [isOnBoth ? point : add(corner, unit(ahead), reach)]
}

/**
 * How much of a wall's line on the side of `out` a corner may take. Where no other wall stands on that side, the line
 * goes on past the far corner: to the far side of the wall across, or along the next part of a straight wall.
 */
function runOf({ wall, axis, to, other }: Side, out: P, leaving: ReadonlyMap<string, Side[]>): number {
  const way = directionAt(axis, 1)
  const beyond = (leaving.get(to) ?? []).filter(side => side !== other)
  const along = (side: Side) => dot(directionAt(side.axis, 0), way)
  if (axis.arc || beyond.some(side => dot(directionAt(side.axis, 0), out) > 0.01)) return axis.length / 2
  const next = beyond.find(side => along(side) > 0.9999 && Math.abs(halfOf(side.wall) - halfOf(wall)) < 0.5)
  if (next) return axis.length + (next.axis.arc ? 0 : next.axis.length)
  const isAcross = beyond.length > 0 && beyond.every(side => Math.abs(along(side)) < 0.01)
  return axis.length + (isAcross ? Math.min(...beyond.map(side => halfOf(side.wall))) : 0)
}

function lineOf({ axis, wall, start, end }: Side): P[] {
  const first = start[0]
  const last = end[end.length - 1]
  if (!axis.arc) return [first, last]
  const { centre, radius, sweep } = axis.arc
  const own = radius - Math.sign(sweep) * halfOf(wall)
  const t0 = placeOf(axis, first)
  const t1 = placeOf(axis, last)
  const chords = chordsOf(axis)
  const line = [first]
  for (let i = 1; i < chords; i++) {
    const angle = axis.arc.start + sweep * (t0 + ((t1 - t0) * i) / chords)
    line.push([centre[0] + own * Math.cos(angle), centre[1] + own * Math.sin(angle)])
  }
  return [...line, last]
}

function facesOf(sides: Side[], at: ReadonlyMap<string, P>): Face[] {
  const faces: Face[] = []
  const islands: Face[] = []
  for (const first of sides) {
    if (first.face) continue
    const face: Face = { sides: [], outline: [], holes: [], area: 0, gross: 0 }
    const axes: P[] = []
    for (let side = first; !side.face; side = side.next) {
      side.face = face
      face.sides.push(side)
      face.outline.push(...side.line, ...side.end.slice(1, -1).reverse())
      const chords = chordsOf(side.axis)
      for (let i = 0; i < chords; i++) axes.push(pointAt(side.axis, i / chords))
    }
    face.area = areaOf(face.outline)
    face.gross = areaOf(axes)
    ;(face.gross > 1 ? faces : islands).push(face)
  }
  for (const island of islands) {
    for (const side of island.sides) side.face = undefined
    const p = at.get(island.sides[0].from)
    if (!p) continue
    const host = faces
      .filter(
        f => f.gross > -island.gross && isWithin(p, f.outline) && !f.sides.some(s => island.sides.includes(s.other)),
      )
      .sort((a, b) => a.gross - b.gross)[0]
    if (!host) continue
    host.holes.push(island.outline)
    host.area += areaOf(island.outline)
    for (const side of island.sides) side.face = host
  }
  return faces
}

/** Between the ends of a wall's two lines lies the corner itself; the cut tip belongs to the wall that arrives. */
export const tipOf = (side: Side, at: ReadonlyMap<string, P>): P[] => {
  if (side.end === side.other.start) return []
  const corner = at.get(side.to)
  return [...(side.end.length === 2 ? [side.end[0]] : []), ...(corner ? [corner] : [])]
}

export const isInFace = (p: P, face: Face) => isWithin(p, face.outline) && !face.holes.some(hole => isWithin(p, hole))

const knownRooms = new WeakMap<Room[], { outline: Outline; faces: ReadonlyMap<string, Face> }>()

/** The face of each room. Rooms whose walls were opened have none. */
export function roomFaces(level: Level): ReadonlyMap<string, Face> {
  const outline = outlineOf(level)
  const held = knownRooms.get(level.rooms)
  if (held?.outline === outline) return held.faces
  const faces = new Map<string, Face>()
  for (const room of level.rooms) {
    const face = outline.faces.find(f => isInFace(room.inside, f))
    if (face) faces.set(room.id, face)
  }
  knownRooms.set(level.rooms, { outline, faces })
  return faces
}

/**
 * A wall is its outline, cut across where openings begin and end: full pieces, and the parts below and above each
 * opening. `first` runs along `sides[0]`, `second` back along `sides[1]`, `tip` and `root` close the ends. Together,
 * `[...first, ...tip, ...second, ...root]` is the piece seen from above.
 */
export interface Piece {
  first: P[]
  second: P[]
  tip: P[]
  root: P[]
  /** Lower and upper edge above the floor. */
  z0: number
  z1: number
  /** The range along the wall's axis, in mm. */
  from: number
  to: number
  /** The opening that this part is below or above. */
  opening?: Opening
  /** Ends that stand free from z0 to z1, as nothing else touches them: a loose wall's. */
  bare: { tip: boolean; root: boolean }
}

export const pieceOutline = (piece: Piece): P[] => [...piece.first, ...piece.tip, ...piece.second, ...piece.root]

export function piecesOf(level: Level, wall: Wall): Piece[] {
  const outline = outlineOf(level)
  const own = outline.walls.get(wall.id)
  if (!own || !isSolid(wall)) return []
  const { axis, sides } = own
  const top = wall.height === 'ceiling' ? level.height : Math.min(wall.height, level.height)
  const pieces: Piece[] = []

  const add = (from: number, to: number, z0: number, z1: number, opening?: Opening) => {
    if (to - from < 1 || z1 - z0 < 1) return
    const chords = chordsOf(axis, (to - from) / axis.length)
    const piece: Piece = {
      first: [],
      second: [],
      tip: [],
      root: [],
      z0,
      z1,
      from,
      to,
      opening,
      bare: { tip: false, root: false },
    }
    for (let i = 0; i <= chords; i++) {
      const [one, two] = across(axis, from + ((to - from) * i) / chords, wall.thickness / 2)
      piece.first.push(one)
      piece.second.unshift(two)
    }
    if (from <= 0) {
      piece.first[0] = sides[0].line[0]
      piece.second[piece.second.length - 1] = sides[1].line[sides[1].line.length - 1]
      piece.root = tipOf(sides[1], outline.at)
      piece.bare.root = sides[1].next === sides[0]
    }
    if (to >= axis.length) {
      piece.first[piece.first.length - 1] = sides[0].line[sides[0].line.length - 1]
      piece.second[0] = sides[1].line[0]
      piece.tip = tipOf(sides[0], outline.at)
      piece.bare.tip = sides[0].next === sides[1]
    }
    pieces.push(piece)
  }

  let reached = 0
  for (const opening of openingsOf(level, wall.id)) {
    const from = Math.max(reached, opening.at - opening.width / 2)
    const to = Math.min(axis.length, opening.at + opening.width / 2)
    if (to <= from) continue
    add(reached, from, 0, top)
    add(from, to, 0, Math.min(top, opening.altitude), opening)
    add(from, to, opening.altitude + opening.height, top, opening)
    reached = to
  }
  add(reached, axis.length, 0, top)
  return pieces
}

export const openingsOf = (level: Level, wall: string) =>
  level.openings.filter(o => o.wall === wall).sort((a, b) => a.at - b.at)

/** The two points of the wall's lines beside a place of its axis, given in mm. */
export function across(axis: Axis, at: number, half: number): [P, P] {
  const place = at / (axis.length || 1)
  const p = pointAt(axis, place)
  const n = normal(directionAt(axis, place))
  return [add(p, n, half), add(p, n, -half)]
}

/** The part of a wall, in mm along its axis, where both its lines run side by side: openings fit in here. */
export function straightSpan(own: WallOutline): [number, number] {
  const { axis, sides } = own
  const places = (point: P) => Math.max(0, Math.min(1, placeOf(axis, point))) * axis.length
  const [one, two] = sides
  return [
    Math.max(places(one.line[0]), places(two.line[two.line.length - 1])),
    Math.min(places(one.line[one.line.length - 1]), places(two.line[0])),
  ]
}
