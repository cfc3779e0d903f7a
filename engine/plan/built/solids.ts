import type { BufferGeometry } from 'three'

import { open, Triangles, type RimPlace } from './Triangles'
import { areaUnder, cutBelow, heightAt, slopesOf, slopesOver, type Slope } from './slopes'
import { patternOf } from '../coverings'
import { add, cross, directionAt, normal, placeOf, pointAt, sub, unit, type P } from '../geometry'
import {
  isSolid,
  openingsOf,
  outlineOf,
  pieceOutline,
  piecesOf,
  type Face,
  type Outline,
  type Piece,
  type Side,
} from '../outline'
import type { Level, Room, Wall } from '../types'

/** Order of the materials in a wall's geometry: both sides, its top, then skirting boards and the edges of openings. */
export const wallLayers = { sides: [0, 1], cut: 2, trim: 3, root: 4, tip: 5 } as const

const skirtingHeight = 80
const skirtingDepth = 13

/**
 * A wall with its doors and windows cut into it. Folded away it ends `cut` mm above the floor; where it met others,
 * layers `root` and `tip` close the gap that it leaves between them, for those that still stand.
 */
export function wallGeometry(
  level: Level,
  wall: Wall,
  cut = Infinity,
  hasSkirting: readonly [boolean, boolean] = [false, false],
): BufferGeometry {
  const out = new Triangles()
  const outline = outlineOf(level)
  const own = outline.walls.get(wall.id)
  const pieces = piecesOf(level, wall)
    .filter(p => p.z0 < cut)
    .map(p => ({ ...p, z1: Math.min(p.z1, cut) }))
  if (!own || !pieces.length) return out.geometry()
  const top = wall.height === 'ceiling' ? level.height : Math.min(wall.height, level.height)
  const heightsAt = (place: number) =>
    pieces.flatMap(({ from, to, z0, z1 }) => (from === place || to === place ? [z0, z1] : []))

  for (const index of wallLayers.sides) {
    const side = own.sides[index]
    const corners = innerCorners(outline, side)
    const length = side.axis.length
    const cover = patternOf(wall.sides[index])
    const along = (p: P) => placeOf(side.axis, p) * length
    const first = along(side.line[0])
    const last = along(side.line[side.line.length - 1])
    const at = (u: number, z: number): RimPlace => [
      ...cover(u, z),
      [corners.start ? (u - first) / 1000 : 9, corners.end ? (last - u) / 1000 : 9, z / 1000, (top - z) / 1000],
    ]
    out.layer(index, () => {
      for (const { first: there, second: back, from, to, z0, z1 } of pieces) {
        const [line, start, end] = index === 0 ? [there, from, to] : [back, to, from]
        eachStep(line, (a, b) =>
          out.upright(a, b, z0, z1, (tip, z) => at(along(tip ? b : a), z), [
            a === line[0] ? heightsAt(start) : [],
            b === line[line.length - 1] ? heightsAt(end) : [],
          ]),
        )
      }
    })
  }

  const seen = pieces.map(piece => ({ piece, outline: pieceOutline(piece), isTop: piece.z1 === Math.min(top, cut) }))
  out.layer(wallLayers.cut, () => {
    for (const { piece, outline: above, isTop } of seen) if (isTop) out.flat(above, [], piece.z1, 'up', plainly)
  })
  out.layer(wallLayers.trim, () => {
    for (const { piece, outline: above, isTop } of seen) {
      if (!isTop) out.flat(above, [], piece.z1, 'up', plainly)
      if (piece.z0 > 0) out.flat(above, [], piece.z0, 'down', plainly)
      closeEnds(out, piece, level, wall, cut)
    }
    for (const index of wallLayers.sides) {
      if (!hasSkirting[index]) continue
      for (const piece of pieces)
        if (piece.z0 === 0 && piece.z1 > skirtingHeight) skirting(out, index === 0 ? piece.first : piece.second)
    }
  })
  if (cut < top) closeGaps(out, pieces, top)
  const slopes = slopesOver(level, wall)
  if (!slopes.length) return out.geometry()
  return out
    .reshaped(triangle => slopes.reduce((parts, slope) => parts.flatMap(part => cutBelow(part, slope)), [triangle]))
    .geometry()
}

function closeGaps(out: Triangles, pieces: readonly Piece[], top: number) {
  const root = pieces.find(piece => piece.root.length)
  const tip = pieces.find(piece => piece.tip.length)
  const close = (layer: number, a: P, between: readonly P[], b: P) =>
    out.layer(layer, () => {
      out.upright(a, b, 0, top, uprightly(a, b))
      out.flat([a, b, ...between], [], top, 'up', plainly)
    })
  if (root) close(wallLayers.root, root.first[0], root.root, root.second[root.second.length - 1])
  if (tip) close(wallLayers.tip, tip.second[0], tip.tip, tip.first[tip.first.length - 1])
}

const plainly = (p: P): RimPlace => [p[0] / 1000, p[1] / 1000, open]
const uprightly =
  (a: P, b: P) =>
  (end: 0 | 1, z: number): RimPlace => [end ? Math.hypot(b[0] - a[0], b[1] - a[1]) / 1000 : 0, z / 1000, open]

const eachStep = (line: readonly P[], visit: (a: P, b: P) => void) => {
  for (let i = 1; i < line.length; i++) visit(line[i - 1], line[i])
}

/**
 * The jambs of openings, and the ends of walls that stand free. Pieces that touch have no face between them: it would
 * show as a hairline.
 */
function closeEnds(out: Triangles, piece: Piece, level: Level, wall: Wall, cut: number) {
  const { first, second } = piece
  const tip = [second[0], first[first.length - 1]] as const
  const root = [first[0], second[second.length - 1]] as const
  const close = ([a, b]: readonly [P, P], z0: number, z1: number) =>
    out.upright(b, a, z0, Math.min(z1, cut), uprightly(b, a))
  if (piece.bare.tip) close(tip, piece.z0, piece.z1)
  if (piece.bare.root) close(root, piece.z0, piece.z1)
  if (piece.opening) return
  for (const opening of openingsOf(level, wall.id)) {
    const [z0, z1] = [opening.altitude, opening.altitude + opening.height]
    if (Math.abs(opening.at - opening.width / 2 - piece.to) < 1) close(tip, z0, z1)
    if (Math.abs(opening.at + opening.width / 2 - piece.from) < 1) close(root, z0, z1)
  }
}

function skirting(out: Triangles, line: readonly P[]) {
  const shifted = line.map((p, i) =>
    add(p, normal(unit(sub(line[Math.min(i + 1, line.length - 1)], line[Math.max(i - 1, 0)]))), skirtingDepth),
  )
  eachStep(shifted, (a, b) => out.upright(a, b, 0, skirtingHeight, uprightly(a, b)))
  out.flat([...line, ...shifted.reverse()], [], skirtingHeight, 'up', plainly)
}

/** Whether the room has an inner corner at either end of a side: light gathers less there. */
function innerCorners(outline: Outline, side: Side) {
  const isInner = (a: Side, b: Side) => cross(directionAt(a.axis, 1), directionAt(b.axis, 0)) > 0.2
  const before = previous(outline).get(side)
  return { start: !!before && isInner(before, side), end: isInner(side, side.next) }
}

const knownPrevious = new WeakMap<Outline, Map<Side, Side>>()
function previous(outline: Outline) {
  let map = knownPrevious.get(outline)
  if (!map) {
    map = new Map()
    for (const { sides } of outline.walls.values()) for (const side of sides) map.set(side.next, side)
    knownPrevious.set(outline, map)
  }
  return map
}

/**
 * The floor of a door lies over that of its room by this little (mm): where they only touched, light would show in
 * specks.
 */
const overlap = 4

/** A room's floor, reaching under its doors up to the middle of the wall. */
export function floorGeometry(level: Level, room: Room, face: Face): BufferGeometry {
  const out = new Triangles()
  const cover = patternOf(room.floor)
  const at = (p: P): RimPlace => [...cover(p[0], -p[1]), open]
  out.layer(0, () => {
    out.flat(face.outline, face.holes, 0, 'up', at)
    for (const threshold of thresholds(level, face)) out.flat(threshold, [], 0, 'up', at)
  })
  return out.geometry()
}

function thresholds(level: Level, face: Face): P[][] {
  const found: P[][] = []
  const outline = outlineOf(level)
  const inside = new Set(face.sides)
  for (const opening of level.openings) {
    const wall = outline.walls.get(opening.wall)
    if (!wall || opening.altitude > 0) continue
    const side = wall.sides.find(s => inside.has(s))
    if (!side) continue
    // Where both rooms are the same, or nothing lies beyond, the floor goes on through the wall.
    const through = !side.other.face || side.other.face === face || side.other.face.gross <= 1
    if (through && side.index === 1 && side.other.face === face) continue
    const half = side.wall.thickness / 2 + overlap
    const from = side.index === 0 ? opening.at - opening.width / 2 : side.axis.length - opening.at - opening.width / 2
    const ends = [from, from + opening.width].map(at => {
      const place = at / (side.axis.length || 1)
      const n = normal(directionAt(side.axis, place))
      const middle = pointAt(side.axis, place)
      return [add(middle, n, half), add(middle, n, through ? -half : 0)] as const
    })
    found.push([ends[0][0], ends[1][0], ends[1][1], ends[0][1]])
  }
  return found
}

/** A room's ceiling, with what slants down to its lower walls. */
export function ceilingGeometry(level: Level, room: Room, face: Face): BufferGeometry {
  const out = new Triangles()
  const cover = patternOf(room.ceiling)
  out.layer(0, () => {
    out.flat(face.outline, face.holes, level.height, 'down', p => [...cover(p[0], p[1]), open])
    for (const side of face.sides) {
      const corners = innerCorners(outlineOf(level), side)
      const slopes = slopesOf(level, side)
      slopes.forEach((slope, i) => {
        const isOpen = { start: i > 0 || !corners.start, end: i < slopes.length - 1 || !corners.end }
        const under = areaUnder(slope, face, isOpen)
        out.flat(
          under,
          [],
          p => heightAt(slope, p),
          'down',
          p => [...cover(p[0], p[1]), open],
        )
        if (!corners.start && i === 0) closeSlope(out, slope, slope.from)
        if (!corners.end && i === slopes.length - 1) closeSlope(out, slope, slope.to)
      })
    }
  })
  return out.geometry()
}

/** Where the room goes on beside a sloped wall, the space above the slant is closed. */
function closeSlope(out: Triangles, slope: Slope, end: P) {
  const inner = add(end, slope.inwards, slope.depth)
  const corner = (p: P, z: number) => ({
    p,
    z,
    cover: [Math.hypot(p[0] - end[0], p[1] - end[1]) / 1000, z / 1000, ...open],
  })
  const [low, high, far] = [corner(end, slope.height), corner(end, slope.top), corner(inner, slope.top)]
  out.triangle(end === slope.from ? [low, high, far] : [low, far, high])
}

/** The floor area of solid walls, including their openings. */
export function footGeometry(level: Level): BufferGeometry {
  const out = new Triangles()
  for (const wall of level.walls.filter(isSolid))
    for (const piece of piecesOf({ ...level, openings: [] }, wall)) out.flat(pieceOutline(piece), [], 0, 'up', plainly)
  return out.geometry()
}

/** A lid over rooms and walls, a hand's breadth above the ceilings. */
export function lidGeometry(level: Level, faces: readonly Face[]): BufferGeometry {
  const out = new Triangles()
  const walls = new Set(faces.flatMap(face => face.sides.map(side => side.wall)))
  const z = level.height + 80
  for (const { outline, holes } of faces) out.flat(outline, holes, z, 'up', plainly)
  for (const wall of walls)
    for (const piece of piecesOf({ ...level, openings: [] }, wall)) out.flat(pieceOutline(piece), [], z, 'up', plainly)
  return out.geometry()
}
