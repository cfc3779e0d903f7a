import { joined } from './partsOf'
import { longestSide } from './posture'
import { compact, facesOf } from './welded'
import type { Part } from '../../furniture/types'

/**
 * Some programs write a back for each surface, in the same place. Such surfaces become parts that are seen from one side
 * only: otherwise the unlit inner ones would show through the outer ones.
 */
export function withOwnBacks(parts: readonly Part[]): Part[] {
  const all = joined(parts)
  const { around, likeness } = facesOf(all, longestSide(parts))
  // A back may be cut into other triangles, but it has the same corners.
  const hasBack = Uint8Array.from({ length: all.indices.length / 3 }, (_, face) =>
    Number([0, 1, 2].every(k => around(face * 3 + k).some(other => likeness(face * 3, other) < -0.99))),
  )
  let start = 0
  return parts.flatMap(part => {
    const own = hasBack.subarray(start, (start += part.indices.length / 3))
    const { indices, material } = part
    const closed = { ...material, key: `${material.key} with its back`, thin: 0 }
    return [
      { ...part, indices: indices.filter((_, i) => !own[Math.floor(i / 3)]) },
      { ...part, indices: indices.filter((_, i) => own[Math.floor(i / 3)]), material: closed },
    ]
      .filter(({ indices: kept }) => kept.length)
      .map(compact)
  })
}
