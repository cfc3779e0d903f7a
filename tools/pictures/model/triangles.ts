import type { Material } from '../../../sandbox/furniture/types'

/** This thing's own colour doesn't show: it darkens what is behind it where shadows fall. */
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
