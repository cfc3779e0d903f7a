import type { Material, Part } from '../types'
import type { Vector } from './vectors'

/** The number for a thing that is invisible itself and only shows the shadows that fall on it. */
export const shadowCatcher = 65535

/**
 * `points` holds each point once, `corners` which three make a triangle; the other lists hold a row for each corner or
 * triangle.
 */
export interface Triangles {
  count: number
  points: Float32Array
  corners: Uint32Array
  positions: Float32Array
  normals: Float32Array
  uvs: Float32Array
  materials: Uint16Array
  ids: Uint16Array
  looks: Material[]
}

export interface PortraitThing {
  parts: readonly Part[]
  at?: Vector
  /** Rotation about y, in the same direction as in three.js. */
  turn?: number
  /** The number of the thing in `things` of the result, from 1. */
  id?: number
}

export function gather(things: PortraitThing[]): Triangles {
  const count = things.reduce((sum, { parts }) => sum + parts.reduce((n, part) => n + part.indices.length / 3, 0), 0)
  const points = things.reduce((sum, { parts }) => sum + parts.reduce((n, part) => n + part.positions.length, 0), 0)
  const looks: Material[] = []
  const numbers = new Map<string, number>()
  const all: Triangles = {
    count,
    points: new Float32Array(points),
    corners: new Uint32Array(count * 3),
    positions: new Float32Array(count * 9),
    normals: new Float32Array(count * 9),
    uvs: new Float32Array(count * 6),
    materials: new Uint16Array(count),
    ids: new Uint16Array(count),
    looks,
  }
  let [triangle, point] = [0, 0]
  for (const { parts, at = [0, 0, 0], turn = 0, id = 0 } of things) {
    const [c, s] = [Math.cos(turn), Math.sin(turn)]
    for (const { positions, normals, uvs, indices, material } of parts) {
      const look = numbers.get(material.key) ?? looks.push(material) - 1
      numbers.set(material.key, look)
      const first = point / 3
      for (let i = 0; i < positions.length; i += 3, point += 3) {
        const x = positions[i],
          z = positions[i + 2]
        all.points[point] = at[0] + x * c + z * s
        all.points[point + 1] = at[1] + positions[i + 1]
        all.points[point + 2] = at[2] - x * s + z * c
      }
      for (let i = 0; i < indices.length; i += 3, triangle++) {
        for (let corner = 0; corner < 3; corner++) {
          const from = indices[i + corner],
            own = (first + from) * 3
          const to = triangle * 9 + corner * 3
          const nx = normals[from * 3],
            nz = normals[from * 3 + 2]
          all.corners[triangle * 3 + corner] = first + from
          all.positions[to] = all.points[own]
          all.positions[to + 1] = all.points[own + 1]
          all.positions[to + 2] = all.points[own + 2]
          all.normals[to] = nx * c + nz * s
          all.normals[to + 1] = normals[from * 3 + 1]
          all.normals[to + 2] = -nx * s + nz * c
          all.uvs[triangle * 6 + corner * 2] = uvs[from * 2]
          all.uvs[triangle * 6 + corner * 2 + 1] = uvs[from * 2 + 1]
        }
        all.materials[triangle] = look
        all.ids[triangle] = id
      }
    }
  }
  return all
}
