import { Matrix4 } from 'three'

import { rangeOf } from '../../furniture/modelFile/rangeOf'
import type { Part } from '../../furniture/types'

/** What a model's format says about its axes and its unit. */
export interface Convention {
  up: 'y' | 'z'
  /** How long a unit of the file is. */
  metres?: number
}

/** How a model stands in a room. */
export interface Posture {
  turn: Matrix4
  /** How long a unit of the file is. */
  metres: number
}

/** How long a unit can be: a millimetre, centimetre, inch or metre. */
export const units = [0.001, 0.01, 0.0254, 1]
/** The longest side of something that stands in a home. */
const usual = { least: 0.04, most: 6, typical: 1 }

export function guessPosture(parts: readonly Part[], { up, metres }: Convention): Posture {
  const { min, max } = rangeOf(parts.map(({ positions }) => positions))
  const longest = Math.max(...max.map((end, axis) => end - min[axis]))
  const isUsual = (unit: number) => longest * unit >= usual.least && longest * unit <= usual.most
  const strangeness = (unit: number) => Math.abs(Math.log((longest * unit) / usual.typical))
  const isLying = metres === undefined ? upAxisOf(parts, up) === 'z' : up === 'z'
  return {
    turn: isLying ? new Matrix4().makeRotationX(-Math.PI / 2) : new Matrix4(),
    metres: metres && isUsual(metres) ? metres : units.toSorted((a, b) => strangeness(a) - strangeness(b))[0],
  }
}

/**
 * Furniture is much the same in front and behind, but rarely above and below: a table has its top, a lamp its shade. Only a
 * clear difference counts against the format's custom.
 */
function upAxisOf(parts: readonly Part[], custom: 'y' | 'z'): 'y' | 'z' {
  const [, y, z] = unevennessOf(parts)
  const [own, other] = custom === 'y' ? [y, z] : [z, y]
  if (other < own + 0.15) return custom
  return custom === 'y' ? 'z' : 'y'
}

/** How far the middle of all surfaces lies from the middle of the space that they take, as a share of it, for each axis. */
function unevennessOf(parts: readonly Part[]): number[] {
  const { min, max } = rangeOf(parts.map(({ positions }) => positions))
  const sum = [0, 0, 0]
  let total = 0
  for (const { positions: p, indices } of parts)
    for (let i = 0; i < indices.length; i += 3) {
      const [a, b, c] = [indices[i] * 3, indices[i + 1] * 3, indices[i + 2] * 3]
      const [ux, uy, uz] = [p[b] - p[a], p[b + 1] - p[a + 1], p[b + 2] - p[a + 2]]
      const [vx, vy, vz] = [p[c] - p[a], p[c + 1] - p[a + 1], p[c + 2] - p[a + 2]]
      const area = Math.hypot(uy * vz - uz * vy, uz * vx - ux * vz, ux * vy - uy * vx)
      total += area
      for (let axis = 0; axis < 3; axis++) sum[axis] += ((p[a + axis] + p[b + axis] + p[c + axis]) / 3) * area
    }
  return sum.map((value, axis) => {
    const extent = max[axis] - min[axis]
    return extent && total ? Math.abs(value / total - (min[axis] + max[axis]) / 2) / extent : 0
  })
}
