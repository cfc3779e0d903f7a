import { BufferAttribute, BufferGeometry } from 'three'
import { MeshBVH, SAH } from 'three-mesh-bvh'

import { linear } from './Lights'
import type { SceneThing } from './Setting'
import { widened } from './boxes'
import { shared } from './shared'
import { texture } from '../furniture/textures/textures'
import type { Material } from '../furniture/types'

/** A scene as rays meet it: flat lists, shared by all threads. */
export interface Packed {
  /** The tree that rays.wasm reads: boxes within boxes, then blocks of four triangles. */
  tree: Float32Array
  blocksAt: number
  /** Per triangle: a corner, and the two edges from it. */
  triangles: Float32Array
  /** Per triangle: the directions (9 numbers) and texture coordinates (6) of its corners. */
  corners: Float32Array
  /** Per triangle: the numbers of its corners, which are equal where triangles of a part share one. */
  vertices: Uint32Array
  /** Per triangle: what it is made of. */
  looks: Uint16Array
  /** Per triangle: the part of a thing that it belongs to. */
  parts: Uint16Array
  /** Per triangle: the item that it belongs to, counted from 1; 0 for the house. */
  owners: Uint16Array
  materials: Look[]
  pictures: Picture[]
  roof: Roof
}

export interface Look {
  isBackdrop: boolean
  castsShadow: boolean
  color: [number, number, number]
  /** The number of its texture, or -1. */
  picture: number
  relief: number
  roughness: number
  metalness: number
  sheen: number
  thin: number
  opacity: number
  light: [number, number, number]
}

export interface Picture {
  name: string
  size: number
  metres: number
  /** For films, smaller copies follow: each has half the size of the one before. */
  color: Uint8Array
  normal: Uint8Array
}

/** The places where rooms have something above them, in squares of `cell` metres. */
export interface Roof {
  x: number
  z: number
  cell: number
  columns: number
  rows: number
  height: number
  covers: Uint8Array
}

export function pack(things: readonly SceneThing[], roof: Roof, lampStrength: number): Packed {
  const parts = things.flatMap(({ parts: own, ...place }) => own.map(part => ({ part, place })))
  const cornerCount = parts.reduce((sum, { part }) => sum + part.positions.length / 3, 0)
  const count = parts.reduce((sum, { part }) => sum + part.indices.length / 3, 0)
  const positions = new Float32Array(cornerCount * 3)
  const normals = new Float32Array(cornerCount * 3)
  const uvs = new Float32Array(cornerCount * 2)
  const lookOf = new Uint16Array(cornerCount)
  const partOf = new Uint16Array(cornerCount)
  const ownerOf = new Uint16Array(cornerCount)
  const indices = shared.whole(count * 3)
  const materials: Look[] = []
  const pictures: Picture[] = []
  const known = new Map<string, number>()
  let corner = 0
  let index = 0
  for (const [number, { part, place }] of parts.entries()) {
    const { at = [0, 0, 0], turn = 0, item = -1 } = place
    let look = known.get(part.material.key)
    if (look === undefined) {
      look = materials.push(lookFor(part.material, pictures, lampStrength)) - 1
      known.set(part.material.key, look)
    }
    const { picture } = materials[look]
    const metres = picture < 0 ? 1 : pictures[picture].metres
    const c = Math.cos(turn)
    const s = Math.sin(turn)
    const own = part.positions.length / 3
    for (let i = 0; i < own; i++) {
      const from = i * 3
      const to = (corner + i) * 3
      positions[to] = part.positions[from] * c + part.positions[from + 2] * s + at[0]
      positions[to + 1] = part.positions[from + 1] + at[1]
      positions[to + 2] = part.positions[from + 2] * c - part.positions[from] * s + at[2]
      normals[to] = part.normals[from] * c + part.normals[from + 2] * s
      normals[to + 1] = part.normals[from + 1]
      normals[to + 2] = part.normals[from + 2] * c - part.normals[from] * s
      uvs[(corner + i) * 2] = part.uvs[i * 2] / metres
      uvs[(corner + i) * 2 + 1] = -part.uvs[i * 2 + 1] / metres
      lookOf[corner + i] = look
      partOf[corner + i] = number
      ownerOf[corner + i] = item + 1
    }
    for (const i of part.indices) indices[index++] = corner + i
    corner += own
  }

  const geometry = new BufferGeometry()
    .setAttribute('position', new BufferAttribute(positions, 3))
    .setIndex(new BufferAttribute(indices, 1))
  // Sorts `indices`: triangles that lie together stand together.
  const tree = new MeshBVH(geometry, { strategy: SAH, targetLeafSize: 4, maxDepth: 60 })

  const triangles = shared.floats(count * 9)
  const corners = shared.floats(count * 15)
  const looks = shared.shorts(count)
  const partsOf = shared.shorts(count)
  const owners = shared.shorts(count)
  for (let t = 0; t < count; t++) {
    const a = indices[t * 3]
    for (let k = 0; k < 3; k++) {
      const v = indices[t * 3 + k]
      for (let axis = 0; axis < 3; axis++) {
        triangles[t * 9 + k * 3 + axis] = positions[v * 3 + axis] - (k ? positions[a * 3 + axis] : 0)
        corners[t * 15 + k * 3 + axis] = normals[v * 3 + axis]
      }
      corners[t * 15 + 9 + k * 2] = uvs[v * 2]
      corners[t * 15 + 10 + k * 2] = uvs[v * 2 + 1]
    }
    looks[t] = lookOf[a]
    partsOf[t] = partOf[a]
    owners[t] = ownerOf[a]
  }
  return {
    ...widened(tree, triangles),
    triangles,
    corners,
    vertices: indices,
    looks,
    parts: partsOf,
    owners,
    materials,
    pictures,
    roof,
  }
}

function lookFor(
  { key, color, texture: name, relief, roughness, metalness, sheen, thin, opacity, glow }: Material,
  pictures: Picture[],
  lampStrength: number,
): Look {
  let picture = -1
  if (name) {
    picture = pictures.findIndex(known => known.name === name)
    if (picture < 0)
      picture =
        pictures.push({
          name,
          size: 0,
          metres: texture(name, 8).metres,
          color: new Uint8Array(),
          normal: new Uint8Array(),
        }) - 1
  }
  const isFlame = key.startsWith('flame')
  const strength = isFlame ? 0.9 : glow * lampStrength
  return {
    isBackdrop: key === 'backdrop',
    // A lit shade would keep its own lamp's light inside.
    castsShadow: key !== 'backdrop' && !key.split(' ').includes('lit'),
    color: linear(color),
    picture,
    relief,
    roughness,
    metalness,
    sheen,
    thin: glow ? 0 : thin,
    opacity,
    light: glow ? [strength, strength * (isFlame ? 0.33 : 0.62), strength * (isFlame ? 0.06 : 0.32)] : [0, 0, 0],
  }
}
