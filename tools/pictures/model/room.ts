import { ShapeUtils, Vector2 } from 'three'

import type { Picture, Thing, Vector } from './rasterize'
import { rasterize, shadowCatcher, shadowless } from './rasterize'
import { fitted } from './view'
import { makeProducts } from '../../../sandbox/data/products'
import { Piece } from '../../../sandbox/furniture/Piece'
import { kinds } from '../../../sandbox/furniture/kinds'
import { material } from '../../../sandbox/furniture/materials'
import type { Mesh } from '../../../sandbox/furniture/shapes/mesh'
import type { Part, ShapeValues } from '../../../sandbox/furniture/types'
import { directionAt, distanceToSegment, pointAt, type P } from '../../../sandbox/planner/model/geometry'
import { ceilingHeight, emptyLevel } from '../../../sandbox/planner/model/level'
import { isInFace, outlineOf, pieceOutline, piecesOf } from '../../../sandbox/planner/model/outline'
import type { Item, Opening, RoomCut, Surface } from '../../../sandbox/planner/model/types'

const products = new Map(makeProducts().map(product => [product.productID, product]))
const finishOf = ({ material }: Surface, otherwise: string) => String((material && products.get(material.dbId)?.shape?.values.finish) ?? otherwise)
const m = (mm: number) => mm / 1000
const ceiling = m(ceilingHeight)

/** `items`: what the numbers in `things` stand for; without them nothing is told apart. */
export interface RoomPicture extends Picture { items?: Item[] }

/** A model of a room, as on a table: the walls towards the eye are left out. `turn`: from which corner, 0 to 3. */
export function modelOf(cut: RoomCut, { width, height, turn }: { width: number; height: number; turn: number }): RoomPicture {
  const angle = (turn * Math.PI) / 2 + 0.12
  const towards = turnedBy([0.62, 0.7, 0.72], angle)
  const { things, floor } = sceneOf(cut, ([x, y]) => x * towards[0] + y * towards[2] > 0)

  const [left, right] = [Math.min(...floor.map(({ x }) => x)), Math.max(...floor.map(({ x }) => x))]
  const [back, front] = [Math.min(...floor.map(({ y }) => y)), Math.max(...floor.map(({ y }) => y))]
  const corners = [left - 0.15, right + 0.15].flatMap(x => [back - 0.15, front + 0.15].flatMap(z => [-0.1, ceiling].map((y): Vector => [x, y, z])))
  const middle: Vector = [(left + right) / 2, ceiling * 0.42, (back + front) / 2]
  const [reachX, reachZ] = [(right - left) * 2.6, (front - back) * 2.6]
  const table = [[-1, -1], [1, -1], [1, 1], [-1, 1]].map(([x, z]) => new Vector2(middle[0] + x * reachX, middle[2] + z * reachZ))
  things.push({ parts: new Piece('planner').add('roller #ffffff', flat(table, -0.12)).built().parts, id: shadowCatcher })

  const backdrops = [0xe7e1d6, 0xdce3e0, 0xe6dcd6, 0xdbe1e8, 0xe9e3d2, 0xe1dde6]
  const tone = Math.abs(Math.round(cut.room.inside[0] + cut.items.length * 7 + turn)) % backdrops.length
  const picture = rasterize(things, fitted(corners, middle, towards, { width, height }), { sun: turnedBy([-0.45, 1.15, 0.62], angle), backdrop: backdrops[tone] })
  return { ...picture, items: cut.items }
}

/** The room from its middle, all around: twice as wide as high, as 360° viewers want it. */
export function panoramaOf(cut: RoomCut, width: number): RoomPicture {
  const { things, floor } = sceneOf(cut, () => true)
  const lit = { ...material('roller #faf8f4'), key: 'ceiling', glow: 1.2 }
  things.push({ parts: new Piece('planner').add(lit, flipped(flat(floor, ceiling))).built().parts, id: shadowless })
  const small = things.map(thing => ({ ...thing, parts: thing.parts.map(divided) }))
  const [x, z] = cut.room.inside.map(m)
  const eye: Vector = [x, 1.45, z]
  const side = width / 4
  const looks: [ahead: Vector, up?: Vector][] = [[[1, 0, 0]], [[-1, 0, 0]], [[0, 1, 0], [0, 0, 1]], [[0, -1, 0], [0, 0, -1]], [[0, 0, 1]], [[0, 0, -1]]]
  const faces = looks.map(([ahead, up]) => rasterize(small, { eye, at: [eye[0] + ahead[0], eye[1] + ahead[1], eye[2] + ahead[2]], up, fov: 90, width: side, height: side }, { sun: [-0.4, 1.2, 0.5], backdrop: 0xd9e8ef }))

  const height = width / 2
  const pixels = new Uint8Array(width * height * 3)
  for (let j = 0, i = 0; j < height; j++) {
    const pitch = Math.PI / 2 - ((j + 0.5) / height) * Math.PI
    for (let k = 0; k < width; k++, i++) {
      const yaw = ((k + 0.5) / width) * 2 * Math.PI
      const to: Vector = [Math.cos(pitch) * Math.cos(yaw), Math.sin(pitch), Math.cos(pitch) * Math.sin(yaw)]
      const axis = to.map(Math.abs).indexOf(Math.max(...to.map(Math.abs)))
      const number = axis * 2 + (to[axis] < 0 ? 1 : 0)
      const [ahead, up = [0, 1, 0]] = looks[number]
      const right = [ahead[1] * up[2] - ahead[2] * up[1], ahead[2] * up[0] - ahead[0] * up[2], ahead[0] * up[1] - ahead[1] * up[0]]
      const along = (by: number[]) => (to[0] * by[0] + to[1] * by[1] + to[2] * by[2]) / Math.abs(to[axis])
      const [u, v] = [Math.min(side - 1, Math.floor(((along(right) + 1) / 2) * side)), Math.min(side - 1, Math.floor(((1 - along(up)) / 2) * side))]
      pixels.set(faces[number].pixels.subarray((v * side + u) * 3, (v * side + u) * 3 + 3), i * 3)
    }
  }
  return { width, height, pixels, things: new Uint16Array() }
}

/** Floor, walls and all that stands in them; `isShown` is asked for each wall with the direction into the room. */
function sceneOf(cut: RoomCut, isShown: (inwards: P) => boolean) {
  const level = { ...emptyLevel('', '', 0), ...cut, rooms: [cut.room] }
  const { faces, walls } = outlineOf(level)
  const face = faces.find(candidate => isInFace(cut.room.inside, candidate))
  if (!face) throw new Error(`Room ${cut.room.id} isn't closed`)

  const shell = new Piece('planner')
  const floor = face.outline.map(([x, y]) => new Vector2(m(x), m(y)))
  shell.add(finishOf(cut.room.floor, 'oakBoards'), flat(floor, 0)).add('skirting', flat(floor, -0.09))
  const things: Thing[] = []
  const leftOut: [P, P][] = []
  for (const wall of cut.walls.filter(({ kind }) => kind === 'wall')) {
    const inner = face.sides.find(side => side.wall === wall)
    const axis = walls.get(wall.id)?.axis
    if (!inner || !axis) continue
    const [from, to] = [inner.line[0], inner.line[inner.line.length - 1]]
    // The face looks to the right of the walk along it, on a plan whose y points to the viewer.
    const inwards: P = [-(to[1] - from[1]), to[0] - from[0]]
    if (!isShown(inwards)) {
      leftOut.push([from, to])
      continue
    }
    for (const piece of piecesOf(level, wall)) {
      const outline = pieceOutline(piece)
      const [low, high] = [m(piece.z0), m(piece.z1)]
      shell.add(finishOf(wall.sides[0], 'roller #f4f1ea'), upright(piece.first, low, high, m(piece.from)))
      shell.add(finishOf(wall.sides[1], 'roller #f4f1ea'), upright(piece.second, low, high, m(piece.from)))
      shell.add('skirting', upright([...piece.first.slice(-1), ...piece.tip, piece.second[0]], low, high, 0)).add('skirting', upright([...piece.second.slice(-1), ...piece.root, piece.first[0]], low, high, 0))
      for (const z of [low, high]) shell.add('skirting', flat(outline.map(([x, y]) => new Vector2(m(x), m(y))), z))
      if (piece.z0 === 0) shell.add('skirting', upright(piece[inner.index === 0 ? 'first' : 'second'].map(([x, y]): P => [x + Math.sign(inwards[0]) * 12, y + Math.sign(inwards[1]) * 12]), 0, 0.085, 0))
    }
    for (const opening of cut.openings.filter(other => other.wall === wall.id)) {
      const place = opening.at / axis.length
      const [[x, y], [dx, dy]] = [pointAt(axis, place), directionAt(axis, place)]
      things.push({ parts: built(opening, { width: opening.width, height: opening.height, depth: wall.thickness }), at: [m(x), m(opening.altitude), m(y)], turn: -Math.atan2(dy, dx) + (opening.wallSide === 1 ? 0 : Math.PI) })
    }
  }
  things.push({ parts: shell.built().parts })
  cut.items.forEach((item, i) => {
    // What hangs on a wall goes with it.
    if (item.pos.z > 900 && leftOut.some(([from, to]) => distanceToSegment([item.pos.x, item.pos.y], from, to) < item.size.y / 2 + 60)) return
    things.push({ parts: built(item, { width: item.size.x, depth: item.size.y, height: item.size.z }), at: [m(item.pos.x), m(item.pos.z), m(item.pos.y)], turn: -item.angle, id: i + 1 })
  })
  return { things, floor }
}

function built(thing: Item | Opening, size: ShapeValues) {
  const shape = products.get(thing.product.dbId)?.shape
  return shape ? kinds[shape.kind].build({ ...shape.values, ...(thing.values as ShapeValues), ...size }, 'planner').parts : []
}

const turnedBy = ([x, y, z]: Vector, angle: number): Vector => [x * Math.cos(angle) + z * Math.sin(angle), y, -x * Math.sin(angle) + z * Math.cos(angle)]

function flat(outline: Vector2[], y: number): Mesh {
  return { positions: outline.flatMap(p => [p.x, y, p.y]), normals: outline.flatMap(() => [0, 1, 0]), indices: ShapeUtils.triangulateShape(outline, []).flat(), uvs: outline.flatMap(p => [p.x, p.y]) }
}

/** A wall's face over a line of the plan; the pattern runs on over neighbouring pieces. */
function upright(line: P[], low: number, high: number, from: number): Mesh {
  const mesh: Required<Mesh> = { positions: [], normals: [], indices: [], uvs: [] }
  let along = from
  for (let i = 1; i < line.length; i++) {
    const [a, b] = [line[i - 1], line[i]]
    const length = Math.hypot(b[0] - a[0], b[1] - a[1])
    if (length < 0.01) continue
    const base = mesh.positions.length / 3
    for (const [p, u] of [[a, along], [b, along + m(length)]] as const) {
      for (const y of [low, high]) {
        mesh.positions.push(m(p[0]), y, m(p[1]))
        mesh.normals.push(-(b[1] - a[1]) / length, 0, (b[0] - a[0]) / length)
        mesh.uvs.push(u, y)
      }
    }
    mesh.indices.push(base, base + 2, base + 1, base + 1, base + 2, base + 3)
    along += m(length)
  }
  return mesh
}

const flipped = (mesh: Mesh): Mesh => ({ ...mesh, normals: mesh.normals.map(value => -value) })

/** The eye stands among the triangles: those that reach from before it to behind it can't be drawn, small ones don't. */
function divided(part: Part): Part {
  const longest = 0.5
  const corners: number[][] = []
  const add = (a: number[], b: number[], c: number[]) => {
    const length = (p: number[], q: number[]) => Math.hypot(p[0] - q[0], p[1] - q[1], p[2] - q[2])
    if (Math.max(length(a, b), length(b, c), length(c, a)) <= longest) {
      corners.push(a, b, c)
      return
    }
    const half = (p: number[], q: number[]) => p.map((value, i) => (value + q[i]) / 2)
    const [ab, bc, ca] = [half(a, b), half(b, c), half(c, a)]
    add(a, ab, ca)
    add(ab, b, bc)
    add(ca, bc, c)
    add(ab, bc, ca)
  }
  const corner = (i: number) => [...part.positions.subarray(i * 3, i * 3 + 3), ...part.normals.subarray(i * 3, i * 3 + 3), ...part.uvs.subarray(i * 2, i * 2 + 2)]
  for (let i = 0; i < part.indices.length; i += 3) add(corner(part.indices[i]), corner(part.indices[i + 1]), corner(part.indices[i + 2]))
  const column = (from: number, to: number) => Float32Array.from(corners.flatMap(values => values.slice(from, to)))
  return { positions: column(0, 3), normals: column(3, 6), uvs: column(6, 8), indices: Uint32Array.from(corners, (_, i) => i), material: part.material }
}
