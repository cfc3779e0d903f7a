import {
  type BufferGeometry,
  Color,
  type Material as ThreeMaterial,
  Matrix3,
  type Mesh,
  type Object3D,
  type SkinnedMesh,
  type Texture,
  Vector2,
  Vector3,
} from 'three'

import { plainMaterial } from '../../furniture/modelFile/plainMaterial'
import type { Material, Part } from '../../furniture/types'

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
  metalness?: number
  shininess?: number
}

export function trianglesOf(object: Object3D): number {
  let triangles = 0
  object.traverseVisible(child => {
    if (isMesh(child))
      triangles += (child.geometry.index?.count ?? child.geometry.getAttribute('position')?.count ?? 0) / 3
  })
  return triangles
}

/** What somebody modelled, as parts like those of all furniture: one for each look. `name` goes before their names. */
export function partsOf(object: Object3D, name: string): Pieces {
  object.updateMatrixWorld(true)
  const looks = new Map<string, { material: Material; pieces: Omit<Part, 'material'>[] }>()
  const pictures = new Map<string, Texture>()
  object.traverseVisible(child => {
    if (!isMesh(child) || !child.geometry.hasAttribute('position')) return
    const own = [child.material].flat() as Look[]
    const all = { start: 0, count: Infinity, materialIndex: 0 }
    for (const { start, count, materialIndex = 0 } of child.geometry.groups.length ? child.geometry.groups : [all]) {
      const look = own.at(materialIndex) ?? own.at(0)
      if (!look || (look.transparent && look.opacity < 0.05)) continue
      const texture = look.map?.image ? `${name}/${look.map.source.uuid}` : undefined
      if (texture && look.map) pictures.set(texture, look.map)
      const material = materialOf(look, texture, tintOf(child, look))
      const group = looks.get(material.key) ?? { material, pieces: [] }
      looks.set(material.key, group)
      group.pieces.push(pieceOf(child, start, count, look.map))
    }
  })
  const parts = [...looks.values()].map(({ material, pieces }) => ({ ...joined(pieces), material }))
  return { parts: parts.filter(({ indices }) => indices.length), pictures }
}

/** Told by a mark, not by `instanceof`: the loaders may come with another copy of the library. */
const isMesh = (object: Object3D): object is Mesh => 'isMesh' in object

/** Colours that are painted on the corners are averaged into one. */
function tintOf({ geometry }: Mesh, { color = new Color('#cfcac2'), vertexColors }: Look): number {
  const painted = vertexColors && geometry.hasAttribute('color') ? geometry.getAttribute('color') : undefined
  if (!painted) return color.getHex()
  const mean = [0, 1, 2].map(channel => {
    let sum = 0
    for (let i = 0; i < painted.count; i++) sum += painted.getComponent(i, channel)
    return sum / painted.count
  })
  return new Color(...(mean as [number, number, number])).multiply(color).getHex()
}

function materialOf(look: Look, texture: string | undefined, color: number): Material {
  const { metalness = 0, shininess = 0, transparent } = look
  const roughness = look.roughness ?? Math.max(0.2, 0.8 - shininess / 150)
  const opacity = transparent ? look.opacity : 1
  const own = { color, texture, roughness, metalness, opacity }
  return { ...plainMaterial, ...own, key: JSON.stringify(own) }
}

function pieceOf(mesh: Mesh, start: number, count: number, map: Look['map']): Omit<Part, 'material'> {
  const { geometry, matrixWorld } = mesh
  const position = geometry.getAttribute('position')
  const end = Math.min(start + count, geometry.index?.count ?? position.count)
  const length = end - start - ((end - start) % 3)
  const corners = Uint32Array.from({ length }, (_, i) => geometry.index?.getX(start + i) ?? start + i)
  // In a mirrored mesh the faces would look inwards.
  if (matrixWorld.determinant() < 0)
    for (let i = 0; i < length; i += 3) [corners[i], corners[i + 1]] = [corners[i + 1], corners[i]]

  const places = new Map<number, number>()
  const indices = corners.map(corner => {
    const place = places.get(corner) ?? places.size
    places.set(corner, place)
    return place
  })
  const positions = new Float32Array(places.size * 3)
  const point = new Vector3()
  for (const [corner, place] of places)
    // The corners of a mesh with bones lie where its bones bend them.
    mesh
      .getVertexPosition(corner, point)
      .applyMatrix4(matrixWorld)
      .toArray(positions, place * 3)
  return {
    positions,
    indices,
    normals: isBent(mesh) ? new Float32Array(places.size * 3) : normalsOf(geometry, matrixWorld, places),
    uvs: uvsOf(geometry, map, places),
  }
}

const isBent = (mesh: Mesh): mesh is SkinnedMesh => 'isSkinnedMesh' in mesh

/** All zero where the file has none: `smoothed` makes them. */
function normalsOf(geometry: BufferGeometry, matrix: Mesh['matrixWorld'], places: ReadonlyMap<number, number>) {
  const normals = new Float32Array(places.size * 3)
  if (!geometry.hasAttribute('normal')) return normals
  const given = geometry.getAttribute('normal')
  const turn = new Matrix3().getNormalMatrix(matrix)
  const normal = new Vector3()
  for (const [corner, place] of places)
    normal
      .set(given.getX(corner), given.getY(corner), given.getZ(corner))
      .applyMatrix3(turn)
      .normalize()
      .toArray(normals, place * 3)
  return normals
}

function uvsOf(geometry: BufferGeometry, map: Look['map'], places: ReadonlyMap<number, number>) {
  const uvs = new Float32Array(places.size * 2)
  const name = map?.channel ? `uv${map.channel}` : 'uv'
  if (!map || !geometry.hasAttribute(name)) return uvs
  map.updateMatrix()
  const given = geometry.getAttribute(name)
  const on = new Vector2()
  for (const [corner, place] of places) {
    on.set(given.getX(corner), given.getY(corner)).applyMatrix3(map.matrix)
    uvs.set([on.x, map.flipY ? on.y : -on.y], place * 2)
  }
  return uvs
}

function joined(pieces: readonly Omit<Part, 'material'>[]): Omit<Part, 'material'> {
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
    all.indices.set(
      indices.map(i => i + corner),
      index,
    )
    corner += positions.length / 3
    index += indices.length
  }
  return all
}
