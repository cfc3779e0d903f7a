import type { Shown } from './around'
import { corners, type Thing } from './room'
import type { P } from '../../plan/geometry'

/** What a photographer minds, and how much. */
const weights = {
  /** The part of a bed, sofa or chair that is worth showing from behind. */
  fromBehind: 0.3,
  /** Such a back is in the way from further off, too: that of an armchair hides the room, … */
  largeBack: 2,
  /** … that of a chair less so. */
  smallBack: 0.36,
  /** What stands near is in the way, … */
  near: 1.5,
  /** … walls and the cupboards along them less so: in a narrow room, nobody can keep away from them. */
  nearWall: 1.2,
  /** A thing cut at the lower edge loses its feet, which is worse than at another edge. */
  feetCut: 2,
  /** Cutting a thing at all is as bad as so many more cells of it at the edge, times its worth. */
  notWhole: 1.5,
  /** A picture whose whole edge cuts things would be worse than an empty one: it looks like a mistake. */
  cut: 1.05,
  /** A calm wall is welcome: only a picture with hardly a thing in it is empty. */
  empty: 0.65,
}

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
    near += seen.size * (lost > 0.5 ? weights.largeBack : lost ? weights.smallBack : 0)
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
