/*
 * Turns a three.js scene into the plain parts that furniture is made of. The scene is walked mesh
 * by mesh and material group by material group; for each group the used corners are picked and
 * renumbered, the material is reduced to a few plain values, and positions, normals and texture
 * coordinates are written out with their transforms already applied. Pieces whose looks come out
 * equal are collected under one key and joined at the end. The numbering of corners made first is
 * shared by all later steps, so every list of a piece has the same order.
 */
import {
  type BufferGeometry,
  Color,
  type Material as ThreeMaterial,
  Matrix3,
  Mesh,
  type Object3D,
  SkinnedMesh,
  type Texture,
  Vector2,
  Vector3,
} from 'three'

import { pixelsOf } from './pixels'
import { plainMaterial } from '../../furniture/modelFile/plainMaterial'
import type { Material, Part } from '../../furniture/types'

/**
 * A picture may be listed although its part was dropped for having no triangles, since it is noted
 * before the corners are read.
 */
export interface Pieces {
  parts: Part[]
  /** The textures of the parts, by the names in their materials. */
  pictures: Map<string, Texture>
}

/** The properties that surfaces may have, whatever their kind. */
type Look = ThreeMaterial & {
  color?: Color
  map?: Texture | null
  roughness?: number
  roughnessMap?: Texture | null
  metalness?: number
  metalnessMap?: Texture | null
  shininess?: number
}

/**
 * Counts without building anything: 36 indices make 12 triangles, and a mesh without an index
 * counts its positions instead. Material groups and infinite corners play no role, so the parts
 * may hold fewer.
 */
export function trianglesOf(object: Object3D): number {
  let triangles = 0
  object.traverseVisible(child => {
    if (child instanceof Mesh)
      triangles += (child.geometry.index?.count ?? child.geometry.getAttribute('position')?.count ?? 0) / 3
  })
  return triangles
}

/** What somebody modelled, as parts like those of all furniture: one for each look. `name` goes before their names. */
export function partsOf(object: Object3D, name: string): Pieces {
  // Positions and normals below are read through `matrixWorld`, and bones bend by theirs, so all
  // of them must be up to date first.
  object.updateMatrixWorld(true)
  const looks = new Map<string, { material: Material; pieces: Omit<Part, 'material'>[] }>()
  const pictures = new Map<string, Texture>()
  object.traverseVisible(child => {
    if (!(child instanceof Mesh) || !child.geometry.hasAttribute('position')) return
    const own = [child.material].flat() as Look[]
    // A mesh without groups is treated as one endless group; `cornersOf` cuts it to the real
    // length.
    const all = { start: 0, count: Infinity, materialIndex: 0 }
    for (const { start, count, materialIndex = 0 } of child.geometry.groups.length ? child.geometry.groups : [all]) {
      // A group that points past the list of materials takes the first one.
      const look = own.at(materialIndex) ?? own.at(0)
      // What is almost perfectly clear is left out, but a low opacity counts only where the
      // material is marked as transparent.
      if (!look || (look.transparent && look.opacity < 0.05)) continue
      // Named by the source, not by the texture: two textures that differ only in offset or repeat
      // share one picture, because `uvsOf` works those into the coordinates.
      const texture = look.map?.image ? `${name}/${look.map.source.uuid}` : undefined
      if (texture && look.map) pictures.set(texture, look.map)
      const corners = cornersOf(child, start, count)
      const material = materialOf(look, texture, tintOf(child, look), map => uvsOf(child.geometry, map, corners.places))
      const piece = pieceOf(child, corners, look.map)
      // Normals are made for whole parts: those that lack them stay by themselves.
      const key = `${material.key} ${piece.normals.some(Boolean)}`
      const group = looks.get(key) ?? { material, pieces: [] }
      looks.set(key, group)
      group.pieces.push(piece)
    }
  })
  const parts = [...looks.values()].map(({ material, pieces }) => ({ ...joined(pieces), material }))
  return { parts: parts.filter(({ indices }) => indices.length), pictures }
}

/** Colours that are painted on the corners are averaged into one. */
function tintOf({ geometry }: Mesh, { color = new Color('#cfcac2'), vertexColors }: Look): number {
  const painted = vertexColors && geometry.hasAttribute('color') ? geometry.getAttribute('color') : undefined
  if (!painted) return color.getHex()
  // The mean covers all corners of the mesh, even those of other groups, and then tints the
  // material's own colour.
  const mean = [0, 1, 2].map(channel => {
    let sum = 0
    for (let i = 0; i < painted.count; i++) sum += painted.getComponent(i, channel)
    return sum / painted.count
  })
  return new Color(...(mean as [number, number, number])).multiply(color).getHex()
}

function materialOf(
  look: Look,
  texture: string | undefined,
  color: number,
  uvsOn: (map: Texture) => Float32Array,
): Material {
  const { metalness = 0, shininess = 0, transparent, roughnessMap, metalnessMap } = look
  // Shiny materials have no roughness, so it is derived: a shininess of 30 gives 0.6, while 100
  // would give 0.13 and is held at 0.2.
  const roughness = look.roughness ?? Math.max(0.2, 0.8 - shininess / 150)
  const own = {
    color,
    texture,
    roughness: roughness * (roughnessMap ? meanOf(roughnessMap, 1, uvsOn(roughnessMap)) : 1),
    metalness: metalness * (metalnessMap ? meanOf(metalnessMap, 2, uvsOn(metalnessMap)) : 1),
    opacity: transparent ? look.opacity : 1,
  }
  // The key is made of the values alone, so materials from different meshes with equal values fall
  // into one part.
  return { ...plainMaterial, ...own, key: JSON.stringify(own) }
}

/**
 * How bright a channel of a texture is at these places, in tenths: pieces that hardly differ shall remain one part.
 */
function meanOf(map: Texture, channel: 1 | 2, uvs: Float32Array): number {
  const pixels = pixelsOf(map)
  // A factor of 1 leaves the material's own value as it is; without corners the mean would divide
  // by zero.
  if (!pixels || !uvs.length) return 1
  const { data, width, height } = pixels
  let sum = 0
  for (let i = 0; i < uvs.length; i += 2) {
    // Textures repeat, so only the fraction counts: u = 1.25 on a width of 128 is column 32. Rows
    // start at the top while v grows upwards, hence the minus: v = 0.25 on a height of 128 is row
    // 96.
    const [x, y] = [Math.floor(fraction(uvs[i]) * width), Math.floor(fraction(-uvs[i + 1]) * height)]
    sum += data[(y * width + x) * 4 + channel] / 255
  }
  return Math.round((sum / (uvs.length / 2)) * 10) / 10
}
const fraction = (value: number) => value - Math.floor(value)

/** The corners of a mesh's triangles. Some files have triangles that reach into infinity: these can't be drawn. */
function cornersOf({ geometry, matrixWorld }: Mesh, start: number, count: number): Corners {
  const position = geometry.getAttribute('position')
  // An endless count ends at the last index, or at the last position where there is no index.
  const end = Math.min(start + count, geometry.index?.count ?? position.count)
  const isMirrored = matrixWorld.determinant() < 0
  const isSomewhere = (corner: number) =>
    Number.isFinite(position.getX(corner) + position.getY(corner) + position.getZ(corner))
  const places = new Map<number, number>()
  const indices: number[] = []
  // One or two corners left over at the end make no triangle and are skipped.
  for (let i = start; i + 3 <= end; i += 3) {
    const [a, b, c] = [i, i + 1, i + 2].map(at => geometry.index?.getX(at) ?? at)
    if (![a, b, c].every(isSomewhere)) continue
    // In a mirrored mesh the faces would look inwards.
    for (const corner of isMirrored ? [b, a, c] : [a, b, c]) {
      // Corners are numbered in the order of their first use: 7, 2, 9 become 0, 1, 2, and a later
      // 2 is 1 again. Corners that no kept triangle uses get no place.
      const place = places.get(corner) ?? places.size
      places.set(corner, place)
      indices.push(place)
    }
  }
  return { places, indices: Uint32Array.from(indices) }
}

interface Corners {
  /** Which corner of a part each corner of the mesh becomes. */
  places: ReadonlyMap<number, number>
  indices: Uint32Array
}

function pieceOf(mesh: Mesh, { places, indices }: Corners, map: Look['map']): Omit<Part, 'material'> {
  const { geometry, matrixWorld } = mesh
  const positions = new Float32Array(places.size * 3)
  const point = new Vector3()
  for (const [corner, place] of places)
    // The corners of a mesh with bones lie where its bones bend them.
    mesh
      .getVertexPosition(corner, point)
      .applyMatrix4(matrixWorld)
      .toArray(positions, place * 3)
  // The normals of a mesh with bones belong to its unbent shape, so they are left at zero, like
  // missing ones.
  return {
    positions,
    indices,
    normals: mesh instanceof SkinnedMesh ? new Float32Array(places.size * 3) : normalsOf(geometry, matrixWorld, places),
    uvs: map ? uvsOf(geometry, map, places) : new Float32Array(places.size * 2),
  }
}

/** All zero where the file has none: `smoothed` makes them. */
function normalsOf(geometry: BufferGeometry, matrix: Mesh['matrixWorld'], places: Corners['places']) {
  const normals = new Float32Array(places.size * 3)
  if (!geometry.hasAttribute('normal')) return normals
  const given = geometry.getAttribute('normal')
  // Under uneven scaling the plain matrix would tilt normals off their surface; the normal matrix
  // keeps them upright on it.
  const turn = new Matrix3().getNormalMatrix(matrix)
  const normal = new Vector3()
  for (const [corner, place] of places)
    normal
      .set(given.getX(corner), given.getY(corner), given.getZ(corner))
      .applyMatrix3(turn)
      .normalize()
      .toArray(normals, place * 3)
  return normals.map(finite)
}

function uvsOf(geometry: BufferGeometry, map: Texture, places: Corners['places']) {
  const uvs = new Float32Array(places.size * 2)
  const name = map.channel ? `uv${map.channel}` : 'uv'
  if (!geometry.hasAttribute(name)) return uvs
  map.updateMatrix()
  const given = geometry.getAttribute(name)
  const on = new Vector2()
  for (const [corner, place] of places) {
    on.set(given.getX(corner), given.getY(corner)).applyMatrix3(map.matrix)
    // Without `flipY`, v runs down from the top. Since textures repeat, -0.25 means the same as
    // 0.75, so the minus is enough to make it run upwards.
    uvs.set([on.x, map.flipY ? on.y : -on.y], place * 2)
  }
  return uvs.map(finite)
}

/** What isn't finite can't be saved. */
const finite = (value: number) => (Number.isFinite(value) ? value : 0)

/**
 * Keeps the order of pieces and of their triangles, which `withOwnBacks` relies on to find each
 * part's faces again.
 */
export function joined(pieces: readonly Omit<Part, 'material'>[]): Omit<Part, 'material'> {
  const lengthOf = (list: 'positions' | 'normals' | 'uvs' | 'indices') =>
    pieces.reduce((sum, piece) => sum + piece[list].length, 0)
  const all = {
    positions: new Float32Array(lengthOf('positions')),
    normals: new Float32Array(lengthOf('normals')),
    uvs: new Float32Array(lengthOf('uvs')),
    indices: new Uint32Array(lengthOf('indices')),
  }
  let [corner, index] = [0, 0]
  for (const { positions, normals, uvs, indices } of pieces) {
    all.positions.set(positions, corner * 3)
    all.normals.set(normals, corner * 3)
    all.uvs.set(uvs, corner * 2)
    // Each piece counts its corners from 0. After a piece with 4 corners, the next one's 0, 1, 2
    // become 4, 5, 6.
    all.indices.set(
      indices.map(i => i + corner),
      index,
    )
    corner += positions.length / 3
    index += indices.length
  }
  return all
}
