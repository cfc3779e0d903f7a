/*
 * Turns one room of a plan into nodes, lamps and daylight openings for a photograph. The plan is
 * in millimetres with z up, the scene in metres with y up, so the plan's y becomes the scene's z.
 * Floor, ceiling, walls and skirting gather in a single `Piece` that is already in scene
 * coordinates, while openings and items are built about their own origin and placed by their node.
 * Walls, openings and items come from the whole level; the room decides floor, ceiling, skirting
 * and the middle of the backdrop.
 */
import { ShapeUtils, Vector2 } from 'three'

import type { Node } from './gltf'
import { makeProducts } from '../../../sandbox/data/products'
import { Piece } from '../../../sandbox/furniture/Piece'
import { kinds } from '../../../sandbox/furniture/kinds'
import { material } from '../../../sandbox/furniture/materials'
import type { Mesh } from '../../../sandbox/furniture/shapes/mesh'
import type { LightSource, Part, ShapeValues } from '../../../sandbox/furniture/types'
import { directionAt, normal, pointAt, type P } from '../../../sandbox/planner/model/geometry'
import { outlineOf, piecesOf, roomFaces } from '../../../sandbox/planner/model/outline'
import { isOutdoor } from '../../../sandbox/planner/model/rooms'
import type { Item, Level, Opening, Surface } from '../../../sandbox/planner/model/types'

/** A hole in the wall that daylight comes through. Metres, y up; `inwards` is the direction into the room. */
export interface Daylight {
  at: [number, number, number]
  /**
   * The direction along x and z of the scene.
   */
  inwards: [number, number]
  width: number
  height: number
}

/**
 * `items` keeps the order of the level, and the node of the nth is called `item n`, counted from
 * 1.
 */
export interface Scene {
  nodes: Node[]
  lamps: LightSource[]
  windows: Daylight[]
  items: Item[]
}

const products = new Map(makeProducts().map(p => [p.productID, p]))
/**
 * Falls back to `otherwise` when the surface has no material, its product is unknown or the
 * product has no finish.
 */
const finishOf = ({ material: ref }: Surface, otherwise: string) =>
  String((ref && products.get(ref.dbId)?.shape?.values.finish) ?? otherwise)
const m = (mm: number) => mm / 1000

/** Everything in a room of a plan as a photograph needs it: fully detailed, lamps lit, windows without panes. */
export function sceneOf(level: Level, roomId: string, outside: string): Scene {
  const face = roomFaces(level).get(roomId),
    room = level.rooms.find(r => r.id === roomId)
  if (!face || !room) throw new Error(`Room ${roomId} has no walls`)
  const nodes: Node[] = [],
    lamps: LightSource[] = [],
    windows: Daylight[] = []

  const shell = new Piece('photo', 0),
    floor = finishOf(room.floor, 'oakBoards'),
    high = m(level.height)
  const outline = face.outline.map(([x, y]) => new Vector2(m(x), m(y)))
  // A horizontal face over the room with its holes left out. The indices count through the outline
  // and then the holes, so `corners` must keep that order. With the plan's y laid along z, a
  // counterclockwise triangle faces down; for a face that looks up the winding is flipped.
  const flat = (y: number, up: boolean): Mesh => {
    const indices = ShapeUtils.triangulateShape(
      outline,
      face.holes.map(hole => hole.map(([x, z]) => new Vector2(m(x), m(z)))),
    ).flat()
    const corners = [...outline, ...face.holes.flat().map(([x, z]) => new Vector2(m(x), m(z)))]
    return {
      positions: corners.flatMap(p => [p.x, y, p.y]),
      normals: corners.flatMap(() => [0, up ? 1 : -1, 0]),
      indices: up ? flipped(indices) : indices,
    }
  }
  const outdoors = isOutdoor(room.type)
  shell.add(floor, turned(flat(0, true), room.floor.orientation))
  // The slabs reach 0.4 m past the outline on each side: a room of 4 by 3 m gets 4.8 by 3.8.
  const xs = outline.map(p => p.x),
    ys = outline.map(p => p.y),
    size: [number, number] = [Math.max(...xs) - Math.min(...xs) + 0.8, Math.max(...ys) - Math.min(...ys) + 0.8]
  const middle: [number, number] = [(Math.max(...xs) + Math.min(...xs)) / 2, (Math.max(...ys) + Math.min(...ys)) / 2]
  // light must not come in above the ceiling or under the floor
  if (!outdoors)
    shell
      .add(finishOf(room.ceiling, '#f7f4ee'), flat(high, false))
      .block('#f7f4ee', [size[0], 0.1, size[1]], [middle[0], high + 0.002, middle[1]])
  shell.block('#cfc7b8', [size[0], 0.1, size[1]], [middle[0], -0.102, middle[1]])

  for (const wall of level.walls) {
    for (const piece of piecesOf(level, wall)) {
      const [y0, y1] = [m(piece.z0), m(piece.z1)]
      // A line of fewer than two points has no face and is left out.
      const band = (line: P[], finish: string, turn = 0) => {
        if (line.length > 1) shell.add(finish, turned(upright(line, y0, y1, m(piece.from)), turn))
      }
      band(piece.first, finishOf(wall.sides[0], 'roller #f4f1ea'), wall.sides[0].orientation)
      band(piece.second, finishOf(wall.sides[1], 'roller #f4f1ea'), wall.sides[1].orientation)
      const last = piece.first[piece.first.length - 1],
        [start] = piece.first
      // `first`, `tip`, `second` and `root` go around the piece in one loop, so `second` runs back
      // against `first`. These two lines close the loop at its ends.
      const ends: P[][] = [
        [last, ...piece.tip, piece.second[0]],
        [piece.second[piece.second.length - 1], ...piece.root, start],
      ]
      for (const line of ends) band(line, 'skirting')
      // Closes a piece above and below where it stops short of ceiling or floor. Under a window, a
      // piece from 0 to 0.9 m gets a top at 0.9 and nothing at 0.
      for (const y of [y0, y1])
        if (y > 0.001 && y < high - 0.001) shell.add('skirting', cap([...piece.first, ...piece.second], y, y === y1))
      // Skirting goes on pieces that stand on the floor and rise above 0.3 m, and just on the
      // sides that belong to this room. What is left over a door gets none.
      if (y0 < 0.001 && y1 > 0.3)
        for (const [line, side] of [
          [piece.first, 0],
          [piece.second, 1],
        ] as const)
          if (face.sides.some(s => s.wall === wall && s.index === side)) skirting(shell, line)
    }
    const own = outlineOf(level).walls.get(wall.id)
    for (const opening of level.openings.filter(o => o.wall === wall.id)) {
      if (!own) continue
      // The place along the wall as a share of its length: 1000 mm on an axis of 4000 is 0.25.
      const place = opening.at / own.axis.length,
        [x, y] = pointAt(own.axis, place),
        [dx, dy] = directionAt(own.axis, place),
        inwards = normal([dx, dy])
      // The angle is negated because the plan's y has become z, which reverses turns about y.
      const turn = -Math.atan2(dy, dx) + (opening.wallSide === 1 ? 0 : Math.PI)
      const { parts } = built(opening, { width: opening.width, height: opening.height, depth: wall.thickness })
      // A part that lets light through marks a window. Such panes are left out of the node, and a
      // `Daylight` of the opening's size is added, 0.13 m from the wall's axis against `inwards`.
      const isWindow = parts.some(p => p.material.opacity < 1)
      nodes.push({
        name: `opening ${opening.id}`,
        parts: parts.filter(p => p.material.opacity === 1),
        at: [m(x), m(opening.altitude), m(y)],
        turn,
      })
      if (isWindow)
        windows.push({
          at: [m(x) - inwards[0] * 0.13, m(opening.altitude + opening.height / 2), m(y) - inwards[1] * 0.13],
          inwards: [inwards[0], inwards[1]],
          width: m(opening.width),
          height: m(opening.height),
        })
      // Where an opening starts at the floor, the floor's finish runs on through the wall, 1 mm
      // up. The sign of `s` changes places at the second end so that the corners go around the
      // rectangle, not crosswise: for 900 by 100 mm they are (-450, -50), (-450, 50), (450, 50),
      // (450, -50).
      if (opening.altitude < 1)
        shell.add(
          floor,
          cap(
            [
              [x - (dx * opening.width) / 2, y - (dy * opening.width) / 2],
              [x + (dx * opening.width) / 2, y + (dy * opening.width) / 2],
            ].flatMap(([a, b], i) =>
              [i ? 1 : -1, i ? -1 : 1].map((s): P => [
                a + (inwards[0] * s * wall.thickness) / 2,
                b + (inwards[1] * s * wall.thickness) / 2,
              ]),
            ),
            0.001,
            true,
          ),
        )
    }
  }
  // Built after the loop over the walls, which still adds to the shell.
  nodes.push({ name: 'shell', parts: shell.built().parts })

  nodes.push({
    name: 'backdrop',
    parts: [surroundings(outside, Math.hypot(...size) / 2 + 5)],
    at: [middle[0], 0, middle[1]],
  })

  // Items of other rooms stay in, as leaving them out would shift the numbers.
  level.items.forEach((item, i) => {
    const { parts, lights } = built(item, { width: item.size.x, depth: item.size.y, height: item.size.z })
    const at: [number, number, number] = [m(item.pos.x), m(item.pos.z), m(item.pos.y)],
      [c, s] = [Math.cos(item.angle), Math.sin(item.angle)]
    nodes.push({ name: `item ${i + 1}`, parts, at, turn: -item.angle })
    // Moves a lamp from the item's own axes into the scene, with the same turn as the node: at a
    // quarter turn, a lamp at x = 1 ends up at z + 1.
    for (const l of lights)
      lamps.push({ ...l, x: at[0] + l.x * c - l.z * s, y: at[1] + l.y, z: at[2] + l.x * s + l.z * c })
  })
  return { nodes, lamps, windows: outdoors ? [] : windows, items: level.items }
}

function built(thing: Item | Opening, size: ShapeValues) {
  const shape = products.get(thing.product.dbId)?.shape
  if (!shape) throw new Error(`Product ${thing.product.dbId} has no shape`)
  // Later values win: those of the product, then those of this thing, then its size, in
  // millimetres.
  return kinds[shape.kind].build({ ...shape.values, ...(thing.values as ShapeValues), ...size }, 'photo')
}

/** What lies outside, out of focus: one picture all around, mirrored from quarter to quarter so that it has no seam. */
function surroundings(outside: string, radius: number): Part {
  const steps = 48,
    mesh = { positions: [] as number[], normals: [] as number[], uvs: [] as number[], indices: [] as number[] }
  // above it, the same sky once more, upside down
  const rows = [
    [-1.6, 0.01],
    [-1.6 + radius * 0.77, 0.99],
    [-1.6 + radius * 1.2, 0.74],
    [radius * 5, 0.74],
  ]
  // The last column lies on the first and closes the ring. `u` runs 0, 1, 0, 1, 0 over the
  // quarters: it is 1 at step 12 and 0 again at step 24.
  for (let i = 0; i <= steps; i++) {
    const angle = (i / steps) * Math.PI * 2,
      quarter = (i / steps) * 4,
      u = Math.abs(((quarter + 1) % 2) - 1)
    for (const [y, v] of rows) {
      mesh.positions.push(Math.cos(angle) * radius, y, Math.sin(angle) * radius)
      mesh.normals.push(-Math.cos(angle), 0, -Math.sin(angle))
      // `u` stays between 0.01 and 0.99, because the texture repeats and its opposite edge would
      // blend in at 0 or 1.
      mesh.uvs.push(0.01 + u * 0.98, v)
    }
    // A column has four vertices, so j + 4 is the same row in the next one.
    if (i < steps)
      for (const j of [0, 1, 2].map(row => i * 4 + row)) mesh.indices.push(j, j + 1, j + 4, j + 4, j + 1, j + 5)
  }
  // `writeGltf` shares materials by key; a key of its own keeps this one apart.
  return {
    positions: new Float32Array(mesh.positions),
    normals: new Float32Array(mesh.normals),
    uvs: new Float32Array(mesh.uvs),
    indices: new Uint32Array(mesh.indices),
    material: { ...material(outside), key: 'backdrop', texture: outside, relief: 0 },
  }
}

/**
 * Swaps the second and third corner of each triangle, [0, 1, 2] to [0, 2, 1], which turns its face
 * around.
 */
const flipped = (indices: number[]) => indices.map((_, i) => indices[i - (i % 3) + [0, 2, 1][i % 3]])

/** A wall's face over a line of the plan; the texture runs on over neighbouring pieces. */
function upright(line: P[], y0: number, y1: number, from: number): Mesh {
  const mesh: Required<Mesh> = { positions: [], normals: [], indices: [], uvs: [] }
  let along = from
  for (let i = 1; i < line.length; i++) {
    const [a, b] = [line[i - 1], line[i]],
      length = Math.hypot(b[0] - a[0], b[1] - a[1])
    // Points that nearly coincide give no direction to divide by.
    if (length < 0.01) continue
    // the plan's y points towards the viewer: clockwise there means the face looks to the right of the walk
    const n = [-(b[1] - a[1]) / length, (b[0] - a[0]) / length],
      base = mesh.positions.length / 3
    for (const [p, u] of [
      [a, along],
      [b, along + m(length)],
    ] as const)
      for (const y of [y0, y1]) {
        mesh.positions.push(m(p[0]), y, m(p[1]))
        mesh.normals.push(n[0], 0, n[1])
        mesh.uvs.push(u, y)
      }
    // Neighbouring stretches share no vertices, so each keeps its flat normal. The winding agrees
    // with it: a walk along +x has the normal +z.
    mesh.indices.push(base, base + 2, base + 1, base + 1, base + 2, base + 3)
    along += m(length)
  }
  return mesh
}

/**
 * `line` is a closed polygon in millimetres, `y` a height in metres.
 */
function cap(line: P[], y: number, up: boolean): Mesh {
  const indices = ShapeUtils.triangulateShape(
    line.map(([x, z]) => new Vector2(x, z)),
    [],
  ).flat()
  return {
    positions: line.flatMap(([x, z]) => [m(x), y, m(z)]),
    normals: line.flatMap(() => [0, up ? 1 : -1, 0]),
    indices: up ? flipped(indices) : indices,
  }
}

function skirting(shell: Piece, line: P[]) {
  for (let i = 1; i < line.length; i++) {
    const [a, b] = [line[i - 1], line[i]],
      length = Math.hypot(b[0] - a[0], b[1] - a[1])
    if (length < 5) continue
    // The board is 14 mm thick and moved out by half of that, so its back lies on the wall.
    const n = [-(b[1] - a[1]) / length, (b[0] - a[0]) / length]
    shell.block(
      'skirting',
      [m(length), 0.085, 0.014],
      [m((a[0] + b[0]) / 2) + n[0] * 0.007, 0, m((a[1] + b[1]) / 2) + n[1] * 0.007],
      { turn: [0, -Math.atan2(b[1] - a[1], b[0] - a[0]), 0], r: 0.003 },
    )
  }
}

/** A covering that is laid at an angle. */
function turned(mesh: Mesh, angle: number): Mesh {
  // A mesh without coordinates gets them from x and z, which suits flat faces. An even index holds
  // u and the odd one after it v, and both are read from the old array: at a quarter turn (1, 0)
  // becomes (0, 1).
  const uvs = mesh.uvs ?? mesh.positions.flatMap((_, i) => (i % 3 ? [] : [mesh.positions[i], mesh.positions[i + 2]]))
  const [c, s] = [Math.cos(angle), Math.sin(angle)]
  return { ...mesh, uvs: uvs.map((_, i) => (i % 2 ? uvs[i - 1] * s + uvs[i] * c : uvs[i] * c - uvs[i + 1] * s)) }
}
