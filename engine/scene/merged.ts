import { BufferAttribute, BufferGeometry, Mesh, type Matrix4 } from 'three'

/** Some triangles of a geometry without an index. */
export interface Run {
  geometry: BufferGeometry
  start: number
  count: number
  /** Where it stands, unless its corners say so themselves. */
  matrix?: Matrix4
}

/** Copies runs of corners into one geometry, with the attributes that all of them carry. */
export function merged(runs: readonly Run[]): BufferGeometry {
  const result = new BufferGeometry()
  const corners = runs.reduce((sum, run) => sum + run.count, 0)
  const names = Object.keys(runs[0]?.geometry.attributes ?? {})
  for (const name of names.filter(own => runs.every(run => run.geometry.hasAttribute(own)))) {
    const { itemSize } = runs[0].geometry.getAttribute(name)
    const values = new Float32Array(corners * itemSize)
    let at = 0
    for (const { geometry, start, count, matrix } of runs) {
      values.set(
        geometry.getAttribute(name).array.subarray(start * itemSize, (start + count) * itemSize) as Float32Array,
        at,
      )
      const own = new BufferAttribute(values.subarray(at, at + count * itemSize), itemSize)
      if (matrix && name === 'position') own.applyMatrix4(matrix)
      if (matrix && name === 'normal') own.transformDirection(matrix)
      at += count * itemSize
    }
    result.setAttribute(name, new BufferAttribute(values, itemSize))
  }
  return result
}

/** A mesh that rays of a finger pass through, to the things that it joins. */
export function untouchable(): Mesh {
  const mesh = new Mesh()
  mesh.castShadow = mesh.receiveShadow = true
  mesh.raycast = () => undefined
  return mesh
}
