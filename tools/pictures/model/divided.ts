/*
 * Cuts a part's triangles into quarters until no side is longer than `longest`, then lists their
 * corners anew.
 */
import type { Part } from '../../../sandbox/furniture/types'

/**
 * The eye stands among the triangles: those that reach from before it to behind it can't be drawn, small ones don't.
 */
export function divided(part: Part, longest = 0.5): Part {
  const corners: number[][] = []
  const half = (p: number[], q: number[]) => p.map((value, i) => (value + q[i]) / 2)
  const length = (p: number[], q: number[]) => Math.hypot(p[0] - q[0], p[1] - q[1], p[2] - q[2])
  const add = (a: number[], b: number[], c: number[]) => {
    if (Math.max(length(a, b), length(b, c), length(c, a)) <= longest) {
      corners.push(a, b, c)
      return
    }
    // Halved sides make four triangles: with sides of 1.6 and a limit of 0.5, two rounds (0.8,
    // 0.4) leave 16.
    const [ab, bc, ca] = [half(a, b), half(b, c), half(c, a)]
    add(a, ab, ca)
    add(ab, b, bc)
    add(ca, bc, c)
    add(ab, bc, ca)
  }
  // Position, normal and uv stand in one row of eight numbers, so that `half` mixes them alike.
  // Mixed normals can come out shorter than 1.
  const corner = (i: number) => [
    ...part.positions.subarray(i * 3, i * 3 + 3),
    ...part.normals.subarray(i * 3, i * 3 + 3),
    ...part.uvs.subarray(i * 2, i * 2 + 2),
  ]
  for (let i = 0; i < part.indices.length; i += 3)
    add(corner(part.indices[i]), corner(part.indices[i + 1]), corner(part.indices[i + 2]))
  // Triangles share no corners any more, so the indices just count up.
  const column = (from: number, to: number) => Float32Array.from(corners.flatMap(values => values.slice(from, to)))
  return {
    ...part,
    positions: column(0, 3),
    normals: column(3, 6),
    uvs: column(6, 8),
    indices: Uint32Array.from(corners, (_, i) => i),
  }
}
