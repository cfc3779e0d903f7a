import type { Placed } from './Placed'
import { gapTo } from './rect'
import { isOfUse, settle, type Stage } from './settle'
import type { Space } from './space'
import type { Wish } from './spots'
import { comesInPairs, isForSitting } from './traits'
import { worthOf, zonesOf, type Member, type Zone } from './zones'
import { distance, distanceToSegment, dot, rotate, sub, type P } from '../plan/geometry'
import { isInFace } from '../plan/outline'
import type { Item } from '../plan/types'

/** Smaller rooms (mm²) have one place to sit together: the same seats once more would look like a shop. */
const LARGE = 40e6
/** Floor between the pieces, as a radius in mm: less is no empty place. */
const EMPTY = 1300

/**
 * A room much larger than the other one gets a few things a second time, as designers work with pairs: a seat with its
 * table and lamp, or another bookcase. The same rug, bench or plant once more would look like a mistake, so the rest of
 * the floor stays free.
 */
export function fillUp(
  stage: Stage,
  zones: readonly Zone[],
  kindOf: (item: Item) => string,
  from: Space,
  space: Space,
): Stage {
  const wanted = 0.8 * (worthOf(zones) / from.face.area) * space.face.area
  // What is there twice is a pair already.
  const members = zones.flatMap(zone => zone.members)
  const isSingle = ({ item }: Member) =>
    members.filter(other => other.item.product.dbId === item.product.dbId).length === 1
  const mayCome = (member: Member): boolean =>
    (isForSitting(member.kind) ? space.face.area >= LARGE && isSingle(member) : comesInPairs(member.kind)) &&
    (!member.on || mayCome(member.on))
  const pairs = members.filter(mayCome).map(({ item }) => item)
  let last = stage
  for (const zone of zonesOf(pairs, kindOf, from).filter(zone => zone.heart.worth >= 4 && isOfUse(zone))) {
    const place = last.worth < wanted && emptiest(last.pieces, space)
    if (!place) break
    const next = settle(zone, wishAt(place.at, zone, space), last, space)
    const added = next.zones.at(-1)
    const isThere = next.worth >= last.worth + 0.7 * zone.worth
    const isNear = added && distance([added.pieces[0].rect.x, added.pieces[0].rect.y], place.at) < place.reach + 800
    if (isThere && isNear) last = next
  }
  return last
}

/** The middle of the largest free area of the floor, and its radius. */
function emptiest(
  pieces: readonly Placed[],
  { face, edges, frame, keep }: Space,
): { at: P; reach: number } | undefined {
  let best: { at: P; reach: number } | undefined
  const doors = keep.filter(({ low }) => low === 0).map(({ rect }) => rect)
  const things = [...pieces.filter(({ stands }) => stands).map(({ rect }) => rect), ...doors]
  for (let x = 250; x < frame.width; x += 250) {
    for (let y = 250; y < frame.depth; y += 250) {
      const at = rotate([frame.left + x, frame.top + y], frame.angle)
      if (!isInFace(at, face)) continue
      const reach = Math.min(
        ...things.map(rect => gapTo(rect, at[0], at[1])),
        // Walls don't disturb: furniture stands against them.
        ...edges.map(([a, b]) => distanceToSegment(at, a, b) + 700),
      )
      if (reach > (best?.reach ?? EMPTY)) best = { at, reach }
    }
  }
  return best
}

/** A place that looks into the room at the same angle as the group did in the other room. */
function wishAt(at: P, { out }: Zone, { frame }: Space): Wish {
  const middle = rotate([frame.left + frame.width / 2, frame.top + frame.depth / 2], frame.angle)
  const inwards = (look: P) => dot(look, sub(middle, at))
  const looks = [0, 1, 2, 3].map(quarter => rotate(out, frame.angle + (quarter * Math.PI) / 2))
  return { at, out: looks.reduce((a, b) => (inwards(b) > inwards(a) ? b : a)), isMirrored: false }
}
