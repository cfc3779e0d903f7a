/*
 * Builds a box with the outer size of a product, as one part in one fixed material without lights.
 */
import type { Built, ShapeValues } from './types'

/** A plain box in place of a product that is still loading, or for users who want to see boxes. */
export function boxOf({ width, depth, height }: ShapeValues): Built {
  // Half sizes in metres from millimetres: a width of 1200 gives 0.6 to each side.
  const half = [Number(width) / 2000, Number(height) / 2000, Number(depth) / 2000]
  const positions: number[] = []
  const normals: number[] = []
  const indices: number[] = []
  for (const axis of [0, 1, 2]) {
    for (const way of [-1, 1]) {
      const first = positions.length / 3
      for (const [i, j] of [
        [-1, -1],
        [1, -1],
        [1, 1],
        [-1, 1],
      ]) {
        const p = [0, 0, 0]
        p[axis] = way
        // Turning `i` with the side keeps the corners' order anticlockwise seen from outside, on
        // both faces of an axis.
        p[(axis + 1) % 3] = i * way
        p[(axis + 2) % 3] = j
        // The box stands on y = 0, centred in x and z.
        positions.push(p[0] * half[0], (p[1] + 1) * half[1], p[2] * half[2])
        normals.push(...[0, 1, 2].map(k => (k === axis ? way : 0)))
      }
      indices.push(first, first + 1, first + 2, first, first + 2, first + 3)
    }
  }
  const material = {
    key: 'box',
    color: 0xc9c5be,
    relief: 0,
    roughness: 0.9,
    metalness: 0,
    sheen: 0,
    thin: 0,
    opacity: 1,
    glow: 0,
  }
  return {
    lights: [],
    parts: [
      {
        positions: new Float32Array(positions),
        normals: new Float32Array(normals),
        uvs: new Float32Array((positions.length / 3) * 2),
        indices: new Uint32Array(indices),
        material,
      },
    ],
  }
}
