import type { Paths } from './Paths'
import type { Placed } from './Placed'
import { drawbacksOf, missedSight } from './judge'
import { lay } from './lay'
import type { Space, Stretch } from './space'
import { spotsFor, type Wish } from './spots'
import { traitOf } from './traits'
import { walkable } from './walkable'
import { rests, shorter, type Member, type Zone } from './zones'
import type { Item } from '../plan/types'

export interface Settled {
  zone: Zone
  pieces: Placed[]
  /** The wall behind the group. */
  wall?: Stretch
}

/** A room that is being furnished. */
export interface Stage {
  zones: Settled[]
  pieces: Placed[]
  paths: Paths
  score: number
  worth: number
  /** Furniture of the other room that has no place so far. */
  left: Item[]
}

/** Puts a zone where it keeps most of its pieces and stands most like in the source. */
export function settle(zone: Zone, wish: Wish, stage: Stage, space: Space): Stage {
  let shown: Zone | undefined = zone
  while (shown && isOfUse(shown, true)) {
    const next = bestPlace(shown, wish, stage, space)
    if (next) {
      const done = new Set(next.pieces.map(({ member }) => member.item))
      return { ...next, left: [...stage.left, ...leftOf(zone, done)] }
    }
    shown = shown.isRow ? shorter(shown) : undefined
  }
  return { ...stage, left: [...stage.left, ...leftOf(zone, new Set([zone.heart.item]))] }
}

/**
 * Whether what is left of a zone makes sense: a single cupboard of a kitchen, or a chair without its table, does not.
 */
export function isOfUse({ heart, members }: Zone, isFirst = false): boolean {
  const { joins, alone, row } = traitOf(heart.kind)
  if (row !== 'kitchen') return isFirst || !joins || alone === true
  const isLine = members.filter(({ kind }) => traitOf(kind).row === row).length > 1
  return heart.kind === 'washer' || (isLine && members.some(({ kind }) => /sinkCabinet|cooktop/.test(kind)))
}

/** The pieces that may be tried again by themselves: not those that lost the thing that they stood on. */
function leftOf({ members }: Zone, done: ReadonlySet<Item>): Item[] {
  const isLeft = (member: Member): boolean =>
    !done.has(member.item) && (!member.isBorne || Boolean(member.on && isLeft(member.on)))
  return members.filter(isLeft).map(({ item }) => item)
}

/** Checking that one can walk through the room takes longest, so it is done no more often than this. */
const WALKS = 200

function bestPlace(zone: Zone, wish: Wish, stage: Stage, space: Space): Stage | undefined {
  let best: Stage | undefined
  let most = -Infinity
  let walks = 0
  for (const spot of spotsFor(zone, wish, stage.pieces, space)) {
    // No later spot can be better than this one, even with all pieces.
    if (zone.worth - spot.malus <= most) break
    const laid = lay(zone, spot, stage.pieces, space)
    const missed = laid && missedSight(laid, stage.pieces)
    if (!laid || missed === undefined) continue
    for (const pieces of fewer(laid)) {
      const worth = pieces.reduce((sum, { member }) => sum + member.worth, 0)
      const score = worth - spot.malus - missed - drawbacksOf(pieces, stage.pieces, space)
      if (score <= most || walks > WALKS) continue
      const next = { zone, pieces, wall: spot.wall }
      const paths = walkable(space, stage, next)
      walks++
      if (!paths) continue
      most = score
      best = {
        ...stage,
        zones: [...stage.zones, next],
        pieces: [...stage.pieces, ...pieces],
        paths,
        score: stage.score + score,
        worth: stage.worth + worth,
      }
      break
    }
  }
  return best
}

/**
 * The combinations to try: all pieces first; if they block the way, one fewer of those around the main piece, then two
 * fewer, and so on.
 */
function* fewer(pieces: Placed[]): Generator<Placed[]> {
  yield pieces
  const [heart, ...others] = pieces.filter(({ stands, isFlat }) => stands && !isFlat)
  const without = (...gone: Placed[]) =>
    pieces.filter(piece => !gone.some(g => g === piece || rests(piece.member, g.member)))
  const loose = others
    .filter(({ member }) => !traitOf(member.kind).row || traitOf(member.kind).row !== traitOf(heart.member.kind).row)
    .sort((a, b) => a.member.worth - b.member.worth)
  for (const one of loose) yield without(one)
  if (loose.length > 2) for (const one of loose.slice(1)) yield without(loose[0], one)
  if (loose.length > 1) yield without(...loose)
}
