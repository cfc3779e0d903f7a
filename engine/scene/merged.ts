import { BufferAttribute, BufferGeometry } from 'three'

/** Some triangles of a geometry without an index. */
export interface Run {
  geometry: BufferGeometry
  start: number
  count: number
}

/** Copies runs of corners into one geometry, with the attributes that all of them carry. They stand in the same place. */
export function merged(runs: readonly Run[]): BufferGeometry {
  const result = new BufferGeometry()
  const corners = runs.reduce((sum, run) => sum + run.count, 0)
  const names = Object.keys(runs[0]?.geometry.attributes ?? {})
  for (const name of names.filter(own => runs.every(run => run.geometry.hasAttribute(own)))) {
    const { itemSize } = runs[0].geometry.getAttribute(name)
    const values = new Float32Array(corners * itemSize)
    let at = 0
    for (const { geometry, start, count } of runs) {
      values.set(
        geometry.getAttribute(name).array.subarray(start * itemSize, (start + count) * itemSize) as Float32Array,
        at,
      )
      at += count * itemSize
    }
    result.setAttribute(name, new BufferAttribute(values, itemSize))
  }
  return result
}
