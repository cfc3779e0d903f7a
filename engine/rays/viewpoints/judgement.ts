import type { Shown } from './around'
import { corners, type Thing } from './room'
import { weights } from './weights'
import type { P } from '../../plan/geometry'

/** The parts of a judgement, and their sum. */
export interface Judgement {
  /** How much there is to see of what is worth showing: 1 for all of it, in the middle of the picture. */
  shown: number
  /** How much the picture's edges cut off, … */
  cut: number
  /** … how much is in the way because it stands near or shows its back, … */
  near: number
  /** … and how empty the picture is. */
  empty: number
  sum: number
}

/** How much a thing is worth from a place. */
export const worthFrom = ([x, y]: P, { item: { pos, angle }, worth, hasBack }: Thing): number =>
  hasBack && (y - pos.y) * Math.cos(angle) < (x - pos.x) * Math.sin(angle) ? worth * weights.fromBehind : worth

/** Rates a picture as a photographer does. `worths` are those from where it is taken. */
export function judged(
  [house, openDoor, ...all]: readonly Shown[],
  things: readonly Thing[],
  worths: readonly number[],
): Judgement {
  let size = house.size + openDoor.size
  let edge = house.edge + openDoor.edge
  let near = weights.nearWall * (house.near + openDoor.near)
  let empty = size
  let [shown, cut, whole] = [0, openDoor.edge, 0.1]
  all.forEach((seen, n) => {
    const { worth, hasFeet, cutting } = things[n]
    whole += worth
    if (!seen.size && !seen.feetBelow && !seen.part) return
    size += seen.size
    edge += seen.edge
    if (!cutting) empty += seen.size
    const lost = worth - worths[n]
    near += (hasFeet ? weights.near : weights.nearWall) * seen.near
    if (lost) near += seen.size * (lost > weights.lostByHighBack ? weights.highBack : weights.lowBack)
    shown += worths[n] * seen.part * (hasFeet ? 1 - seen.feetBelow / 4 : 1)
    // A thing that lacks a corner is still that thing; a corner of a thing is only in the way.
    // Thin legs slip between the cells, so feet below the picture count, too.
    const onEdge = cutting * (seen.edge + (weights.feetCut - 1) * seen.lowerEdge)
    if ((onEdge || seen.feetBelow) && seen.corners < corners)
      cut += (onEdge + weights.notWhole * worth) * (1.5 - seen.corners / corners)
  })
  const parts = {
    shown: shown / whole,
    cut: (weights.cut * cut) / edge,
    near: near / size,
    empty: weights.empty * (empty / size) ** 6,
  }
  return { ...parts, sum: parts.shown - parts.cut - parts.near - parts.empty }
}
