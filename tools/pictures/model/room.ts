/*
 * Turns a room cut out of a plan into a lit picture of a small open model. The plan is in
 * millimetres with x and y; the scene is in metres, where the plan's y becomes z and heights
 * become y. First the floor, the shown walls, the openings and the items are gathered as things,
 * then the ground is laid under them, the camera is fitted around them and everything goes to
 * `rasterize`. The catalogue is read once on import, and finishes and shapes are looked up in it
 * by product.
 */
import { ShapeUtils, Vector2 } from 'three'

import { rasterize, type Picture } from './rasterize'
import { Piece } from '../../../engine/furniture/Piece'
import { kinds } from '../../../engine/furniture/kinds'
import { shadowCatcher, type PortraitThing } from '../../../engine/furniture/light/triangles'
import type { Vector } from '../../../engine/furniture/light/vectors'
import { fitted } from '../../../engine/furniture/light/view'
import type { Mesh } from '../../../engine/furniture/shapes/mesh'
import type { ShapeValues } from '../../../engine/furniture/types'
import { directionAt, distanceToSegment, pointAt, type P } from '../../../engine/plan/geometry'
import { ceilingHeight, emptyLevel } from '../../../engine/plan/level'
import { isInFace, outlineOf, pieceOutline, piecesOf } from '../../../engine/plan/outline'
import type { Item, Opening, RoomCut, Surface } from '../../../engine/plan/types'
import { loadProducts } from '../../../sandbox/data/catalog'

const products = new Map(loadProducts().map(product => [product.productID, product]))
/**
 * The fallback is used when the surface has no material, the product is unknown, or its shape has
 * no finish.
 */
const finishOf = ({ material }: Surface, otherwise: string) =>
  String((material && products.get(material.dbId)?.shape?.values.finish) ?? otherwise)
const m = (mm: number) => mm / 1000
const ceiling = m(ceilingHeight)

/**
 * The picture of a room. `items` are the things to which the numbers in `things` refer; without them the things aren't
 * told apart.
 */
export interface RoomPicture extends Picture {
  items?: Item[]
}

/**
 * The picture of a room as a small model: the walls nearest to the camera are left out. `turn` is the corner from which
 * it is seen, 0 to 3.
 */
export function modelOf(
  cut: RoomCut,
  { width, height, turn }: { width: number; height: number; turn: number },
): RoomPicture {
  // A quarter turn for each step, plus 0.12 radians so that walls square to the plan aren't seen
  // exactly symmetrically.
  const angle = (turn * Math.PI) / 2 + 0.12
  const towards = turnedBy([0.62, 0.7, 0.72], angle)
  // A wall is shown if its inward direction points to the camera's side. With turn 0, `towards` is
  // about [0.70, 0.7, 0.64], so a wall facing [1, 0] stays and one facing [-1, 0] is left out.
  const { things, floor } = sceneOf(cut, ([x, y]) => x * towards[0] + y * towards[2] > 0)

  const [left, right] = [Math.min(...floor.map(({ x }) => x)), Math.max(...floor.map(({ x }) => x))]
  const [back, front] = [Math.min(...floor.map(({ y }) => y)), Math.max(...floor.map(({ y }) => y))]
  // The eight corners of a box around the room, with 15 cm to spare for the walls, which stand
  // outside the floor's outline.
  const corners = [left - 0.15, right + 0.15].flatMap(x =>
    [back - 0.15, front + 0.15].flatMap(z => [-0.1, ceiling].map((y): Vector => [x, y, z])),
  )
  const middle: Vector = [(left + right) / 2, ceiling * 0.42, (back + front) / 2]
  const [reachX, reachZ] = [(right - left) * 2.6, (front - back) * 2.6]
  const table = [
    [-1, -1],
    [1, -1],
    [1, 1],
    [-1, 1],
  ].map(([x, z]) => new Vector2(middle[0] + x * reachX, middle[2] + z * reachZ))
  // The ground lies below the underside of the floor at -0.09; at the same height the two would
  // compete for the same pixels. `rasterize` takes ids modulo `shadowCatcher`, so the ground
  // counts as 0, like the backdrop.
  things.push({
    parts: new Piece('planner', 0).add('roller #ffffff', flat(table, -0.12)).built().parts,
    id: shadowCatcher,
  })

  const backdrops = [0xe7e1d6, 0xdce3e0, 0xe6dcd6, 0xdbe1e8, 0xe9e3d2, 0xe1dde6]
  // The same room gets the same tone each time. With inside[0] = 2500, 4 items and turn 1 the sum
  // is 2529, and 2529 % 6 picks tone 3. `Math.abs` keeps the index valid for negative coordinates.
  const tone = Math.abs(Math.round(cut.room.inside[0] + cut.items.length * 7 + turn)) % backdrops.length
  // The key light turns with the camera, so shadows fall the same way in the picture from each
  // corner.
  const picture = rasterize(things, fitted(corners, towards, { width, height }), {
    key: turnedBy([-0.45, 1.15, 0.62], angle),
    backdrop: backdrops[tone],
  })
  return { ...picture, items: cut.items }
}

/** Builds floor, walls and everything in the room. `isShown` decides about each wall by its direction into the room. */
function sceneOf(cut: RoomCut, isShown: (inwards: P) => boolean) {
  // `rooms` comes last, so that it wins over anything spread from the cut.
  const level = { ...emptyLevel('', '', 0), ...cut, rooms: [cut.room] }
  const { faces, walls } = outlineOf(level)
  const face = faces.find(candidate => isInFace(cut.room.inside, candidate))
  if (!face) throw new Error(`Room ${cut.room.id} isn't closed`)

  const shell = new Piece('planner', 0)
  const floor = face.outline.map(([x, y]) => new Vector2(m(x), m(y)))
  shell.add(finishOf(cut.room.floor, 'oakBoards'), flat(floor, 0)).add('skirting', flat(floor, -0.09))
  const things: PortraitThing[] = []
  const leftOut: [P, P][] = []
  for (const wall of cut.walls.filter(({ kind }) => kind === 'wall')) {
    const inner = face.sides.find(side => side.wall === wall)
    const axis = walls.get(wall.id)?.axis
    if (!inner || !axis) continue
    const [from, to] = [inner.line[0], inner.line[inner.line.length - 1]]
    // The room lies to the right when walking along the line, on a plan whose y axis points to the viewer.
    const inwards: P = [-(to[1] - from[1]), to[0] - from[0]]
    // Skipping here also drops the wall's openings, so no door or window is left standing in the
    // air. The line is kept for the items that hang on it.
    if (!isShown(inwards)) {
      leftOut.push([from, to])
      continue
    }
    for (const piece of piecesOf(level, wall)) {
      const outline = pieceOutline(piece)
      const [low, high] = [m(piece.z0), m(piece.z1)]
      shell.add(finishOf(wall.sides[0], 'roller #f4f1ea'), upright(piece.first, low, high, m(piece.from)))
      shell.add(finishOf(wall.sides[1], 'roller #f4f1ea'), upright(piece.second, low, high, m(piece.from)))
      // These two strips close the ends of the piece, from one long side over `tip` or `root` to
      // the other.
      shell
        .add('skirting', upright([...piece.first.slice(-1), ...piece.tip, piece.second[0]], low, high, 0))
        .add('skirting', upright([...piece.second.slice(-1), ...piece.root, piece.first[0]], low, high, 0))
      for (const z of [low, high])
        shell.add(
          'skirting',
          flat(
            outline.map(([x, y]) => new Vector2(m(x), m(y))),
            z,
          ),
        )
      // Only pieces that stand on the floor get a skirting board, 85 mm high, on the side that
      // faces this room. It is moved 12 mm inwards on each axis, or the wall's own surface would
      // coincide with it.
      if (piece.z0 === 0)
        shell.add(
          'skirting',
          upright(
            piece[inner.index === 0 ? 'first' : 'second'].map(([x, y]): P => [
              x + Math.sign(inwards[0]) * 12,
              y + Math.sign(inwards[1]) * 12,
            ]),
            0,
            0.085,
            0,
          ),
        )
    }
    for (const opening of cut.openings.filter(other => other.wall === wall.id)) {
      // A share of the axis: 1000 along an axis of 4000 gives 0.25.
      const place = opening.at / axis.length
      const [[x, y], [dx, dy]] = [pointAt(axis, place), directionAt(axis, place)]
      // The angle is negated because the plan's y becomes z, which reverses the sense of a turn
      // about the upright axis.
      things.push({
        parts: built(opening, { width: opening.width, height: opening.height, depth: wall.thickness }),
        at: [m(x), m(opening.altitude), m(y)],
        turn: -Math.atan2(dy, dx) + (opening.wallSide === 1 ? 0 : Math.PI),
      })
    }
  }
  things.push({ parts: shell.built().parts })
  // The number comes from the place in `cut.items`, so skipped things leave a gap and the rest
  // still match; 0 stays free for "no item". Something 300 deep and higher than 900 is skipped
  // when its centre is less than 150 + 60 = 210 mm from a wall that is left out.
  cut.items.forEach((item, i) => {
    // Things that hang on a wall that is left out are left out, too.
    if (
      item.pos.z > 900 &&
      leftOut.some(([from, to]) => distanceToSegment([item.pos.x, item.pos.y], from, to) < item.size.y / 2 + 60)
    )
      return
    things.push({
      parts: built(item, { width: item.size.x, depth: item.size.y, height: item.size.z }),
      at: [m(item.pos.x), m(item.pos.z), m(item.pos.y)],
      turn: -item.angle,
      id: i + 1,
    })
  })
  return { things, floor }
}

/**
 * Later values win: the product's own, then those of the thing, then the size from the plan. A
 * product without a shape gives no parts.
 */
function built(thing: Item | Opening, size: ShapeValues) {
  const shape = products.get(thing.product.dbId)?.shape
  return shape
    ? kinds[shape.kind].build({ ...shape.values, ...(thing.values as ShapeValues), ...size }, 'planner').parts
    : []
}

/**
 * Turns about the upright axis; a quarter turn takes [0, 0, 1] to [1, 0, 0].
 */
const turnedBy = ([x, y, z]: Vector, angle: number): Vector => [
  x * Math.cos(angle) + z * Math.sin(angle),
  y,
  -x * Math.sin(angle) + z * Math.cos(angle),
]

function flat(outline: Vector2[], y: number): Mesh {
  return {
    positions: outline.flatMap(p => [p.x, y, p.y]),
    normals: outline.flatMap(() => [0, 1, 0]),
    indices: ShapeUtils.triangulateShape(outline, []).flat(),
    uvs: outline.flatMap(p => [p.x, p.y]),
  }
}

/** Builds a wall over a line of the plan. Its pattern goes on from one piece to the next. */
function upright(line: P[], low: number, high: number, from: number): Mesh {
  const mesh: Required<Mesh> = { positions: [], normals: [], indices: [], uvs: [] }
  let along = from
  for (let i = 1; i < line.length; i++) {
    const [a, b] = [line[i - 1], line[i]]
    const length = Math.hypot(b[0] - a[0], b[1] - a[1])
    // Points that coincide would make the normal below a division by zero.
    if (length < 0.01) continue
    const base = mesh.positions.length / 3
    for (const [p, u] of [
      [a, along],
      [b, along + m(length)],
    ] as const) {
      for (const y of [low, high]) {
        mesh.positions.push(m(p[0]), y, m(p[1]))
        // This is the direction to the right of the line, as with `inwards`: from [0, 0] to [4000,
        // 0] it is [0, 0, 1]. Reversing a line turns its wall around.
        mesh.normals.push(-(b[1] - a[1]) / length, 0, (b[0] - a[0]) / length)
        mesh.uvs.push(u, y)
      }
    }
    // The four corners were added as a low, a high, b low, b high; the two triangles share the
    // edge from a high to b low.
    mesh.indices.push(base, base + 2, base + 1, base + 1, base + 2, base + 3)
    along += m(length)
  }
  return mesh
}
