import { overlaps, rectOf, type Rect } from './rect'
import { hasCord, isBuilt, needsWall, traitOf } from './traits'
import type { Member } from './zones'
import { add, rotate, type P } from '../plan/geometry'
import type { Item } from '../plan/types'

/** A piece in its new place. */
export interface Placed {
  member: Member
  item: Item
  rect: Rect
  /** The floor that the piece covers, with the free floor that its use needs. */
  use: Rect
  /** Whether people walk over it, as over a rug. */
  isFlat: boolean
  /** Whether it stands on the floor, not on another piece. */
  stands: boolean
  isMirrored: boolean
}

/** A place for the main piece of a group, and how the others are arranged around it. */
export interface Stand {
  at: P
  angle: number
  isMirrored: boolean
}

/** Places a piece beside the main piece of its group. `share` is the part of its width and depth that is left. */
export function put(member: Member, [x, y]: P, { at, angle, isMirrored }: Stand, ceiling: number, share = 1): Placed {
  const { item, kind, turn, hangs } = member
  const [px, py] = add(at, rotate([isMirrored ? -x : x, y], angle))
  const height = heightUnder(ceiling, member)
  return placed(
    member,
    {
      ...item,
      pos: { x: px, y: py, z: hangs === 'ceiling' ? ceiling - height : item.pos.z },
      angle: angle + (isMirrored ? -turn : turn),
      size: { x: item.size.x * share, y: item.size.y * share, z: height },
    },
    { stands: !hangs && !member.isBorne, isMirrored, ...traitOf(kind) },
  )
}

function heightUnder(ceiling: number, { item: { pos, size }, kind, hangs }: Member): number {
  // A lamp with a cord hangs as high above the floor as it did in the other room.
  if (hangs === 'ceiling') return hasCord(kind) && ceiling - pos.z > 200 ? ceiling - pos.z : Math.min(size.z, ceiling)
  // Fitted furniture is made for the height of its room.
  return needsWall(kind) && size.z > ceiling - 20 && size.z * 0.85 < ceiling ? ceiling - 20 : size.z
}

/** A part of the building, such as a fireplace. It stays where it is and takes up space, but belongs to no group. */
export const builtIn = (item: Item, kind: string): Placed[] =>
  isBuilt(kind)
    ? [placed({ item, kind, worth: 0, x: 0, y: 0, turn: 0 }, item, { stands: item.pos.z < 1000, isMirrored: false })]
    : []

function placed(
  member: Member,
  item: Item,
  {
    stands,
    isMirrored,
    front = 0,
    behind = 0,
  }: Pick<Placed, 'stands' | 'isMirrored'> & { front?: number; behind?: number },
): Placed {
  const rect = rectOf(item)
  return { member, item, rect, use: rectOf(item, front, behind), isFlat: item.size.z <= 40, stands, isMirrored }
}

export const topOf = ({ item: { pos, size } }: Pick<Placed, 'item'>) => pos.z + size.z

/** Whether two pieces run into each other, not only one above the other. */
export const clash = (a: Placed, b: Placed, slack?: number) =>
  a.item.pos.z < topOf(b) && topOf(a) > b.item.pos.z && overlaps(a.rect, b.rect, slack)
