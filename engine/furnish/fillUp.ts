import type { Placed } from './Placed'
import { gapTo } from './rect'
import { isOfUse, settle, type Stage } from './settle'
import type { Space } from './space'
import type { Wish } from './spots'
import { comesOnce, gathers } from './traits'
import { rests, worthOf, zonesOf, type Zone } from './zones'
import { distance, distanceToSegment, dot, rotate, sub, type P } from '../plan/geometry'
import { isInFace } from '../plan/outline'
import type { Item } from '../plan/types'

/** Smaller rooms (mm²) have one place to sit together: the same seats, table and rug once more would look like a shop. */
const LARGE = 40e6
/** Floor between the pieces, as a radius in mm: less is no empty place. */
const EMPTY = 1300

/**
 * A room much larger than the other one gets more of the same, till it is furnished about as densely: a second group to
 * sit in, another bookcase, plants.
 */
export function fillUp(
  stage: Stage,
  zones: readonly Zone[],
  kindOf: (item: Item) => string,
  from: Space,
  space: Space,
): Stage {
  const wanted = 0.8 * (worthOf(zones) / from.face.area) * space.face.area
  const isOnce = (kind: string) => comesOnce(kind) || (space.face.area < LARGE && gathers(kind))
  const more = zonesOf(repeatable(zones, isOnce), kindOf, from).filter(zone => isOfUse(zone))
  let last = stage
  let tried = more
  while (last.worth < wanted && tried.length) {
    const place = emptiest(last.pieces, space)
    if (!place) break
    const [zone, ...rest] = tried
    const next = settle(zone, wishAt(place.at, zone, space), last, space)
    const added = next.zones.at(-1)
    const isThere = next.worth >= last.worth + 0.7 * zone.worth
    const isNear = added && distance([added.pieces[0].rect.x, added.pieces[0].rect.y], place.at) < place.reach + 800
    // A zone that found a place goes to the end of the queue and may come again, unless people sit there: the same seat
    // with its table and cup a third time is one too many. A zone that found none is dropped.
    const mayComeAgain = !zone.members.some(({ kind }) => gathers(kind))
    tried = isThere && isNear && mayComeAgain ? [...rest, zone] : rest
    if (isThere && isNear) last = next
  }
  return last
}

const repeatable = (zones: readonly Zone[], isOnce: (kind: string) => boolean): Item[] =>
  zones.flatMap(({ members }) => {
    const single = members.filter(({ kind }) => isOnce(kind))
    return members.filter(member => !single.some(one => one === member || rests(member, one))).map(({ item }) => item)
  })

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
