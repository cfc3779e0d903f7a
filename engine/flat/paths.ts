/*
 * Turns a level into shapes to draw and lengths to write, all in plan millimetres. The outline of
 * the walls and the faces of the rooms are the common source. `pathsOf` gathers what depends on
 * walls and openings alone, while `openingDrawing` also needs the catalog, since the product
 * decides between window, sliding door, archway and hinged door. The measures are plain lines with
 * a direction `out` that tells on which side the text belongs.
 */
import { add, boxOf, directionAt, distance, normal, pointAt, sub, unit, type P } from '../plan/geometry'
import {
  across,
  isSolid,
  outlineOf,
  pieceOutline,
  piecesOf,
  roomFaces,
  tipOf,
  type Face,
  type Side,
} from '../plan/outline'
import { kindOf } from '../plan/products'
import { isOutdoor } from '../plan/rooms'
import type { Level, Opening } from '../plan/types'
import { goesOn } from '../plan/wallLength'
import type { Catalog } from '../view'

/** All of a level that only changes with its walls and openings, ready to fill. In mm. */
export interface PlanPaths {
  floors: Map<string, Path2D>
  ground: Path2D
  walls: Path2D
  lowWalls: Path2D
  separators: Path2D
  exteriors: Path2D
}

export function pathsOf(level: Level): PlanPaths {
  const outline = outlineOf(level)
  const paths: PlanPaths = {
    floors: new Map(),
    ground: groundOf(level),
    walls: new Path2D(),
    lowWalls: new Path2D(),
    separators: new Path2D(),
    exteriors: new Path2D(),
  }
  for (const [room, face] of roomFaces(level)) paths.floors.set(room, pathOfFace(face))
  for (const wall of level.walls) {
    const own = outline.walls.get(wall.id)
    if (!own) continue
    if (!isSolid(wall)) {
      trace(wall.kind === 'separator' ? paths.separators : paths.exteriors, own.sides[0].line, false)
      continue
    }
    // Low means under 1500 mm, or under the level's height less 400 if that is smaller: on a level
    // of 1800 mm a wall counts as low below 1400.
    const isLow = wall.height !== 'ceiling' && wall.height < Math.min(1500, level.height - 400)
    // Pieces with an opening are left out, so walls have real gaps there, unlike in `ground`.
    for (const piece of piecesOf(level, wall))
      if (!piece.opening) trace(isLow ? paths.lowWalls : paths.walls, pieceOutline(piece))
  }
  return paths
}

/** The floor area of solid walls, including their openings. */
export function groundOf(level: Pick<Level, 'corners' | 'walls'>): Path2D {
  const path = new Path2D()
  const { at, walls } = outlineOf(level)
  for (const { sides } of walls.values())
    if (isSolid(sides[0].wall))
      trace(
        path,
        sides.flatMap(side => [...side.line, ...tipOf(side, at)]),
      )
  return path
}

export function trace(path: Path2D, line: readonly P[], close = true) {
  line.forEach(([x, y], i) => (i ? path.lineTo(x, y) : path.moveTo(x, y)))
  if (close) path.closePath()
}

function pathOfFace(face: Face): Path2D {
  // Outline and holes share one path. By the rules of canvas a hole stays empty only if it winds
  // against the outline or the path is filled with `evenodd`.
  const path = new Path2D()
  trace(path, face.outline)
  for (const hole of face.holes) trace(path, hole)
  return path
}

export interface OpeningDrawing {
  gap: Path2D
  /** Leaves and frames. */
  lines: Path2D
  /** How far a door swings. */
  swing: Path2D
}

export function openingDrawing(level: Level, opening: Opening, catalog: Catalog): OpeningDrawing | undefined {
  const own = outlineOf(level).walls.get(opening.wall)
  const wall = own?.sides[0].wall
  if (!own || !wall) return undefined
  const { axis } = own
  const half = wall.thickness / 2
  // Millimetres along the axis, while `pointAt` and `directionAt` take a fraction of its length.
  // An opening of 900 at 2000 goes from 1550 to 2450.
  const ends = [opening.at - opening.width / 2, opening.at + opening.width / 2]
  const [[a1, a2], [b1, b2]] = ends.map(at => across(axis, at, half))
  const drawing: OpeningDrawing = { gap: new Path2D(), lines: new Path2D(), swing: new Path2D() }
  trace(drawing.gap, [a1, b1, b2, a2])
  const place = opening.at / axis.length
  const along = directionAt(axis, place)
  const out = normal(along)
  const [first, last] = ends.map(at => pointAt(axis, at / axis.length))

  const info = catalog.find(opening.product)
  const kind = kindOf(info)?.id ?? ''
  // Anything that starts more than 100 mm above the floor is drawn as a window, even if its
  // product is unknown and `kind` is empty.
  const isWindow = /window/i.test(kind) || opening.altitude > 100
  const slides = /slid|garage/i.test(kind)
  // The opening's own value wins over the product's. Without either, the width decides: 1250 mm
  // still gives one leaf, 1251 gives two.
  const leaves = Number(opening.values.panes ?? info?.shape?.values.panes ?? (opening.width > 1250 ? 2 : 1))

  if (isWindow || slides) {
    trace(drawing.lines, [a1, b1, b2, a2])
    const panes = Math.max(1, Math.min(6, leaves))
    for (let i = 0; i < panes; i++) {
      // Sliding panes stand one behind the other.
      const aside = slides ? (i % 2 ? 0.3 : -0.3) * half : 0
      // In a wall of 200 mm, `half` is 100, so sliding panes alternate between 30 mm to one side
      // of the axis and 30 mm to the other.
      const at = (t: number) => add(add(first, sub(last, first), t), out, aside)
      trace(drawing.lines, [at(i / panes), at((i + 1) / panes)], false)
    }
    return drawing
  }
  trace(drawing.lines, [a1, a2], false)
  trace(drawing.lines, [b1, b2], false)
  if (kind === 'archway') return drawing
  const side = opening.wallSide
  const face = side === 1 ? half : -half
  const count = leaves > 1 ? 2 : 1
  // The number points from the hinge to the middle of the opening: 1 along the axis, -1 against
  // it. Leaf thickness and swing both follow it.
  const hinges: [P, number][] =
    count === 2
      ? [
          [first, 1],
          [last, -1],
        ]
      : opening.openingSide === 1
        ? [[first, 1]]
        : [[last, -1]]
  for (const [hinge, way] of hinges) {
    const width = opening.width / count
    // The leaf is drawn wide open, square to the wall. It stands on the face to which the door
    // opens, so `face` and `side` must have the same sign.
    const foot = add(hinge, out, face)
    const tip = add(foot, out, width * side)
    const thick = add(tip, along, 40 * way)
    trace(drawing.lines, [foot, tip, thick, add(foot, along, 40 * way)])
    const start = Math.atan2(out[1] * side, out[0] * side)
    const end = Math.atan2(along[1] * way, along[0] * way)
    // Without this move, `arc` would draw a straight line from the end of the first leaf's swing
    // to the second leaf.
    drawing.swing.moveTo(tip[0], tip[1])
    // The arc leads from the open leaf to the closed one. The sine picks the short way round: from
    // 90° to 0° it is -1, so the arc runs anticlockwise over a quarter, not over three.
    drawing.swing.arc(foot[0], foot[1], width, start, end, Math.sin(end - start) < 0)
  }
  return drawing
}

export interface Measure {
  from: P
  to: P
  /** Points to the side of the line where its length is written. */
  out: P
  length: number
}

/** The lengths that a room's walls show, straight runs in one piece. `apart`: a part of one that is read by itself. */
export function measuresOf(face: Face, apart?: Side): Measure[] {
  const { sides } = face
  const isApart = (before: Side, side: Side) => side === apart || before === apart || !goesOn(before, side)
  // Starts at a break, so that a run across the end of the list isn't cut in two. If side 3 goes
  // on into side 0 and the first break is before side 1, the order is 1, 2, 3, 0. Without any
  // break `findIndex` gives -1, and the start is 0.
  const start = Math.max(
    0,
    sides.findIndex((side, i) => isApart(sides.at(i - 1) ?? side, side)),
  )
  const runs: Side[][] = []
  for (const side of [...sides.slice(start), ...sides.slice(0, start)]) {
    const before = runs.at(-1)?.at(-1)
    if (!before || isApart(before, side)) runs.push([side])
    else runs[runs.length - 1].push(side)
  }
  // Runs of 50 mm or less get no text.
  return runs.map(run => measureOf(run[0], run[run.length - 1])).filter(({ length }) => length > 50)
}

export function measureOf(first: Side, last = first): Measure {
  // The straight distance between the ends, with `out` taken from the first side alone. This suits
  // a run only because its sides go on straight.
  const [from, to] = [first.line[0], last.line[last.line.length - 1]]
  return { from, to, out: normal(unit(sub(first.axis.b, first.axis.a))), length: distance(from, to) }
}

/**
 * The width of each window and door to the outside, to be written there, and its height. `isOnGround`: a terrace or a
 * garden lies before it.
 */
export function openingMeasures(level: Level): (Measure & { height: number; isOnGround: boolean })[] {
  const faces = roomFaces(level)
  // Faces are compared by identity, so `roomFaces` and `outlineOf` must hand out the same objects
  // for a level.
  const indoors = new Set(level.rooms.filter(room => !isOutdoor(room.type)).map(room => faces.get(room.id)))
  return level.openings.flatMap(({ wall, at, width, height }) => {
    const own = outlineOf(level).walls.get(wall)
    // A side without a room counts as outside, too. An opening between two indoor rooms has no
    // such side and gets no measure.
    const outside = own?.sides.find(({ face }) => !face || !indoors.has(face))
    if (!own || !outside) return []
    const { axis } = own
    const way = outside.index === 0 ? 1 : -1
    const out = add([0, 0], normal(directionAt(axis, at / axis.length)), way)
    const [from, to] = [at - width / 2, at + width / 2].map(place =>
      add(pointAt(axis, place / axis.length), out, outside.wall.thickness / 2),
    )
    return [{ from, to, out, length: width, height, isOnGround: [...faces.values()].some(f => f === outside.face) }]
  })
}

/** How wide and how deep the house is, walls included, each on a side where no garden lies. */
export function outerMeasures(level: Level): Measure[] {
  const solid = [...outlineOf(level).walls.values()].filter(({ sides: [{ wall }] }) => isSolid(wall))
  const house = boxOf(solid.flatMap(({ sides }) => sides.flatMap(side => side.line)))
  // All corners count here, also those of gardens, but without the thickness of walls. So a house
  // without gardens never reaches beyond its own box.
  const ground = boxOf(level.corners.map((c): P => [c.x, c.y]))
  if (!house || !ground) return []
  const { left, right, top, bottom } = house
  // Below is the first choice. It is given up only if a garden lies there and none lies above;
  // with gardens on both sides the text stays below. Left and right work the same way.
  const below = ground.bottom <= bottom || ground.top < top
  const atLeft = ground.left >= left || ground.right > right
  const [x, y] = [atLeft ? left : right, below ? bottom : top]
  // Width first, then depth.
  return [
    { from: [left, y], to: [right, y], out: [0, below ? 1 : -1], length: right - left },
    { from: [x, bottom], to: [x, top], out: [atLeft ? -1 : 1, 0], length: bottom - top },
  ]
}
