import { Matrix4 } from 'three'

import { rangeOf } from '../../furniture/modelFile/rangeOf'
import type { Part } from '../../furniture/types'

/** What a model's format says about its axes and its unit. */
export interface Convention {
  up: 'y' | 'z'
  /** Many programs turn their models otherwise when they write this format. */
  isLoose?: true
  /** How long a unit of the file is. */
  metres?: number
  /** Many programs state the format's usual unit, whatever they draw in. */
  isUnitLoose?: true
}

/** How a model stands in a room. */
export interface Posture {
  turn: Matrix4
  /** How long a unit of the file is. */
  metres: number
}

/** How long a unit can be where the file doesn't say it. */
const units = [1, 0.01, 0.001]
const inch = 0.0254
/** The longest side of something that stands in a home, in metres. */
const usual = { least: 0.04, most: 30, typical: 0.9 }
/** What can be seen in a home, and saved. */
const possible = { least: 0.015, most: 100 }
/** Where a stated unit is often wrong, it is only believed if the model is as long as furniture. */
const furniture = { least: 0.04, most: 10 }

export function guessPosture(parts: readonly Part[], { up, isLoose, metres, isUnitLoose }: Convention): Posture {
  const isLying = (isLoose ? upAxisOf(parts, up) : up) === 'z'
  return {
    turn: isLying ? new Matrix4().makeRotationX(-Math.PI / 2) : new Matrix4(),
    metres: guessUnit(longestSide(parts), metres, isUnitLoose && furniture),
  }
}

function guessUnit(longest: number, stated = 0, believed = { least: possible.least, most: usual.most }): number {
  if (longest * stated >= believed.least && longest * stated <= believed.most) return stated
  const strangeness = (unit: number) => Math.abs(Math.log((longest * unit) / usual.typical))
  // Some free models are drawn ten times too large.
  const [likely] = [...units, stated / 10].sort((a, b) => strangeness(a) - strangeness(b))
  const size = longest * likely
  // If none of the units suits, the model is taken to be about a metre long.
  return size >= usual.least && size <= usual.most ? likely : 10 ** -Math.round(Math.log10(longest))
}

/** Every length that a unit of this model can have, the shortest first: the guessed one, powers of ten and an inch. */
export function unitsFor(parts: readonly Part[], guessed: number): number[] {
  const longest = longestSide(parts)
  const tenfold = Array.from({ length: 17 }, (_, i) => 10 ** (i - 8))
  return [...new Set([guessed, ...tenfold, inch])]
    .filter(unit => longest * unit >= possible.least && longest * unit <= possible.most)
    .sort((a, b) => a - b)
}

export function longestSide(parts: readonly Part[]): number {
  const { min, max } = rangeOf(parts.map(({ positions }) => positions))
  return Math.max(...max.map((end, axis) => end - min[axis]))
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
