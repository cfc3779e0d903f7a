import { clash, topOf, type Placed } from './Placed'
import { overlaps, rectOf } from './rect'
import { ceilingOver, isInside, type Space } from './space'
import { headOf, isLookedAt } from './traits'
import { distanceToSegment, dot, sub, type P } from '../plan/geometry'

/** Whether a piece can be where it is: in the room, clear of doors, windows and all other pieces. */
export function fits(piece: Placed, others: readonly Placed[], space: Space): boolean {
  const { rect, use, isFlat, stands, member } = piece
  if (!isUnderCeiling(piece, space) || !isInside(space, rect)) return false
  if (member.hangs === 'ceiling') return hangsFree(piece, others, space)
  if (stands && !isFlat && !isInside(space, use)) return false
  if (member.hangs === 'wall' && !hangsOnWall(piece, space)) return false
  if (!isFlat && isBeforeOpening(piece, space)) return false
  return !others.some(other => {
    if (isFlat || other.isFlat) return isFlat && other.isFlat && overlaps(other.rect, rect)
    return clash(piece, other) || (stands && other.stands && (overlaps(other.use, rect) || overlaps(other.rect, use)))
  })
}

/** Whether a thing that stands on another may go where that goes: always, except for a screen before a window. */
export const isBorneWell = (piece: Placed, space: Space): boolean =>
  isUnderCeiling(piece, space) &&
  !(
    piece.member.kind === 'television' &&
    space.keep.some(k => k.low < topOf(piece) && k.high > piece.item.pos.z && overlaps(k.rect, piece.rect))
  )

/** The least wall (mm) above pictures: a frame that touches the ceiling looks as if it went on above it. */
export const aboveFrames = 50

const isUnderCeiling = (piece: Placed, space: Space) => {
  const { hangs, kind } = piece.member
  return topOf(piece) + (hangs === 'wall' && isLookedAt(kind) ? aboveFrames : 0) <= ceilingOver(space, piece.rect) + 1
}

/** Whether a thing on the wall hangs no lower than it did, and in the way of neither doors nor wardrobes. */
function hangsFree({ item: { pos }, member, rect }: Placed, others: readonly Placed[], { keep }: Space): boolean {
  return (
    pos.z > member.item.pos.z - 100 &&
    !others.some(other => topOf(other) > pos.z && overlaps(other.rect, rect)) &&
    !keep.some(k => k.low === 0 && k.high > pos.z && overlaps(k.rect, rect))
  )
}

function hangsOnWall(piece: Placed, space: Space): boolean {
  const { rect, item } = piece
  const isOnOpening = space.holes.some(
    hole => hole.low < topOf(piece) && hole.high > item.pos.z && overlaps(hole.rect, rect),
  )
  if (isOnOpening) return false
  const { x, y, c, s, w, d } = rect
  const back: P = [x + s * d, y - c * d]
  const touches = (u: number) =>
    space.edges.some(([a, b]) => distanceToSegment([back[0] + c * u, back[1] + s * u], a, b) < 60)
  return space.stretches.some(({ from, along, out, length, isChord, sides }) => {
    if (sides.some(({ wall }) => wall.height !== 'ceiling' && wall.height < topOf(piece))) return false
    const place = dot(sub(back, from), along)
    const away = dot(sub(back, from), out)
    const faces = -s * out[0] + c * out[1] > 0.98
    if (!faces || away <= -10 || away >= 90 || place <= w - 5 || place >= length - w + 5) return false
    // On a round wall both ends touch it.
    return !isChord || (touches(-w) && touches(w))
  })
}

function isBeforeOpening(piece: Placed, { keep, height }: Space): boolean {
  const { item, rect, member } = piece
  const top = topOf(piece)
  const head = headOf(member.kind, item.size.z)
  const parts = head
    ? [
        { rect, top: item.pos.z + head.body },
        { rect: rectOf(item, head.depth - item.size.y), top },
      ]
    : // A fire has a chimney above it.
      [{ rect, top: member.kind === 'fireplace' ? height : top }]
  return keep.some(k => parts.some(part => k.low < part.top && k.high > item.pos.z && overlaps(k.rect, part.rect)))
}
