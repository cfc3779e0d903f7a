/*
 * Splits triangles at the middle of their longest side until each side fits the limit, working
 * from a stack of corner indices. New corners are appended to copies of the positions, normals and
 * uvs, so the old indices stay valid and the given part isn't changed.
 */
import type { Part } from '../../furniture/types'

/**
 * A part whose triangles have no side longer than this. Sides are halved the same way from both of their triangles, so
 * no gap opens between them.
 */
export function refined(part: Part, longest: number): Part {
  const positions = [...part.positions]
  const normals = [...part.normals]
  const uvs = [...part.uvs]
  const halves = new Map<number, number>()
  const most = 2 ** 26

  const length = (a: number, b: number) =>
    Math.hypot(
      positions[a * 3] - positions[b * 3],
      positions[a * 3 + 1] - positions[b * 3 + 1],
      positions[a * 3 + 2] - positions[b * 3 + 2],
    )
  // The smaller index comes first in the key, so that a–b and b–a find the same middle. Keys are
  // exact and distinct while indices stay below 2 ** 26, as they are then under 2 ** 52.
  const half = (a: number, b: number): number => {
    const key = Math.min(a, b) * most + Math.max(a, b)
    const known = halves.get(key)
    if (known !== undefined) return known
    // Averaged normals can be shorter than 1; they aren't normalised here.
    for (const [list, size] of [[positions, 3] as const, [normals, 3] as const, [uvs, 2] as const])
      for (let k = 0; k < size; k++) list.push((list[a * size + k] + list[b * size + k]) / 2)
    const made = positions.length / 3 - 1
    halves.set(key, made)
    return made
  }

  const indices: number[] = []
  const open = [...part.indices]
  while (open.length) {
    // Corners come off in reverse, c first, which keeps the winding a, b, c.
    const c = open.pop() ?? 0
    const b = open.pop() ?? 0
    const a = open.pop() ?? 0
    const [ab, bc, ca] = [length(a, b), length(b, c), length(c, a)]
    const side = Math.max(ab, bc, ca)
    // With a limit of 3, a side of 10 is halved to 5 and then to 2.5.
    if (side <= longest) indices.push(a, b, c)
    else if (side === ab) open.push(a, half(a, b), c, half(a, b), b, c)
    else if (side === bc) open.push(a, b, half(b, c), a, half(b, c), c)
    else open.push(a, b, half(c, a), half(c, a), b, c)
  }
  return {
    ...part,
    positions: Float32Array.from(positions),
    normals: Float32Array.from(normals),
    uvs: Float32Array.from(uvs),
    indices: Uint32Array.from(indices),
  }
}
