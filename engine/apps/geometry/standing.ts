/*
 * Stands a brought model upright on the ground at its real size. The bounds are measured on the
 * turned and scaled `photo` parts alone, and the one matrix made from them moves `photo`,
 * `planner` and `far` alike, so the three stay aligned.
 */
import { Matrix3, Matrix4, Vector3 } from 'three'

import type { Posture } from './posture'
import type { BroughtModel } from '../../furniture/kinds/uploaded'
import { rangeOf } from '../../furniture/modelFile/rangeOf'
import type { Part } from '../../furniture/types'

/** Scales the model to metres and puts its origin under the middle of it. */
export function standing({ photo, planner, far }: BroughtModel, { turn, metres }: Posture): BroughtModel {
  const stretched = turn.clone().scale(new Vector3(metres, metres, metres))
  const { min, max } = rangeOf(photo.map(({ positions }) => moved(positions, stretched)))
  // Bounds from (-1, 2, -3) to (3, 5, 1) give a shift of (-1, -2, 1): the lowest point comes to
  // height 0.
  const ground = new Matrix4().makeTranslation(-(min[0] + max[0]) / 2, -min[1], -(min[2] + max[2]) / 2)
  const place = ground.multiply(stretched)
  // Normals take the turn without scale or shift, which would spoil their length and direction.
  const turned = new Matrix3().setFromMatrix4(turn)
  const put = (part: Part): Part => ({
    ...part,
    positions: moved(part.positions, place),
    normals: moved(part.normals, new Matrix4().setFromMatrix3(turned)),
  })
  return { photo: photo.map(put), planner: planner.map(put), far: far.map(put) }
}

function moved(points: Float32Array, matrix: Matrix4): Float32Array {
  const result = new Float32Array(points.length)
  const point = new Vector3()
  for (let i = 0; i < points.length; i += 3) point.fromArray(points, i).applyMatrix4(matrix).toArray(result, i)
  return result
}
