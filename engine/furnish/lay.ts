import { clash, put, topOf, type Placed, type Stand } from './Placed'
import { aboveFrames, fits, isBorneWell } from './fits'
import { gapBetween } from './rect'
import type { Space } from './space'
import { traitOf } from './traits'
import type { Member, Zone } from './zones'
import { length, type P } from '../plan/geometry'

/** The zone's pieces at a place, without those that don't fit there; undefined when its heart doesn't. */
export function lay(zone: Zone, stand: Stand, others: readonly Placed[], space: Space): Placed[] | undefined {
  const placed = new Map<Member, Placed>()
  const shifts = new Map<Member, P>()
  const moved = new Set<Placed>()
  const drop = dropOf(zone, space)
  for (const member of zone.members) {
    if (member.on && !placed.has(member.on)) continue
    const isLoose = !member.on && !member.hangs && member !== zone.heart && !zone.isRow
    for (const { by, share = 1 } of isLoose
      ? changesOf(member)
      : [{ by: (member.on && shifts.get(member.on)) ?? still }]) {
      const piece = put(member, [member.x + by[0], member.y + by[1]], stand, space.height, share)
      if (isFrame(member)) piece.item.pos.z -= drop
      const isMoved = isLoose && by !== still
      const isCrowded =
        isLoose &&
        crowds(
          piece,
          [...placed.values()].filter(other => isMoved || moved.has(other)),
        )
      if (isCrowded || (zone.isRow && isShut(piece, [...placed.values()]))) continue
      if (!(member.isBorne ? isBorneWell(piece, space) : fits(piece, others, space))) continue
      placed.set(member, piece)
      shifts.set(member, by)
      if (isMoved) moved.add(piece)
      break
    }
    if (!placed.has(member) && isNeeded(member, zone)) return undefined
  }
  return [...placed.values()]
}

const isFrame = ({ hangs, kind }: Member) => hangs === 'wall' && kind === 'picture'

/**
 * How much lower the zone's pictures hang than in the other room: all alike, till the highest has some wall above it or
 * the lowest is close to the furniture.
 */
function dropOf({ members }: Zone, { height, isOpenAir }: Space): number {
  const frames = members.filter(isFrame)
  if (isOpenAir || !frames.length) return 0
  const bottom = Math.min(...frames.map(({ item }) => item.pos.z))
  const below = members.filter(({ isBorne }) => !isBorne).map(topOf)
  const free = bottom - Math.max(0, ...below.filter(top => top <= bottom)) - 80
  return Math.max(0, Math.min(Math.max(...frames.map(topOf)) + aboveFrames - height, free))
}

/** Pieces without which the zone isn't laid: a low board doesn't go without its screen, nor a row with a gap. */
const isNeeded = (member: Member, { heart, isRow }: Zone): boolean =>
  member === heart ||
  member.kind === 'television' ||
  (isRow && !member.on && !member.hangs && Boolean(traitOf(member.kind).row))

/** Pieces that moved closer may not come too close to each other. */
const crowds = (piece: Placed, others: readonly Placed[]): boolean =>
  !piece.isFlat && others.some(other => other.stands && !other.isFlat && gapBetween(other.rect, piece.rect) < 250)

/** In a shortened row, a wall shelf between high cupboards may have lost its gap. */
const isShut = (piece: Placed, others: readonly Placed[]): boolean =>
  piece.member.hangs === 'wall' &&
  others.some(
    other => !other.isFlat && !other.member.isBorne && topOf(other) > piece.item.pos.z + 10 && clash(other, piece, 15),
  )

/** How far a piece may be moved and shortened. */
interface Change {
  by: P
  share?: number
}
const still: P = [0, 0]
const slides = [0, -200, 200, -400, 400, -600, 600]
  .flatMap(x => [0, -200, 200, -400, -600, -800, -1000].map((y): P => (x || y ? [x, y] : still)))
  .sort((a, b) => length(a) - length(b))
const rugChanges = [1, 0.8, 0.65].flatMap(share => slides.map((by): Change => ({ by, share })))

/**
 * The changes to try in narrow places: things stand a little nearer to the main piece, and rugs slide under it or are
 * smaller.
 */
function changesOf({ x, y, kind }: Member): readonly Change[] {
  if (kind === 'rug') return rugChanges
  const far = Math.hypot(x, y)
  return [
    { by: still },
    ...(far ? [150, 300, 450].map((by): Change => ({ by: [(-x / far) * by, (-y / far) * by] })) : []),
  ]
}
