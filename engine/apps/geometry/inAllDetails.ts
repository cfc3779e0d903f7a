import { MeshoptSimplifier } from 'meshoptimizer/simplifier'

import { longestSide } from './posture'
import { compact, welded } from './welded'
import type { BroughtModel } from '../../furniture/kinds/uploaded'
import { mostTriangles } from '../../furniture/modelFile/glb'
import type { Part } from '../../furniture/types'

/** The number of triangles of a model in the planner, and for where it fills only a few pixels. */
const seenFrom = { planner: 4000, far: 250 }

/** The model as it is drawn near by, while planning, and from afar. */
export async function inAllDetails(parts: readonly Part[]): Promise<BroughtModel> {
  await MeshoptSimplifier.ready
  const size = longestSide(parts)
  const photo = reduced(
    parts.map(part => welded(part, size)).filter(({ indices }) => indices.length),
    mostTriangles * 0.9,
  )
  const planner = reduced(photo, seenFrom.planner)
  return { photo, planner, far: reduced(planner, seenFrom.far) }
}

function reduced(parts: readonly Part[], triangles: number): Part[] {
  const all = parts.reduce((sum, { indices }) => sum + indices.length / 3, 0)
  const share = triangles / all
  if (share >= 1) return [...parts]
  const fewer = parts.map(part => lighter(part, share)).filter(({ indices }) => indices.length)
  return fewer.length ? fewer : [...parts]
}

function lighter(part: Part, share: number): Part {
  const { positions, normals, indices } = part
  const wanted = Math.floor((indices.length / 3) * share) * 3
  const [kept] = MeshoptSimplifier.simplifyWithAttributes(
    indices,
    positions,
    3,
    normals,
    3,
    [0.3, 0.3, 0.3],
    null,
    wanted,
    1,
  )
  if (kept.length && kept.length <= wanted * 1.5 + 36) return compact({ ...part, indices: kept })
  // Many small pieces side by side can't be simplified with their form kept, so this simplifies without regard to it.
  const [few] = MeshoptSimplifier.simplifySloppy(indices, positions, 3, null, wanted, 1)
  // Each of its corners may stand for several that looked elsewhere, so that normals have to come from what is left.
  return welded(compact({ ...part, indices: few, normals: new Float32Array(normals.length) }), longestSide([part]))
}
