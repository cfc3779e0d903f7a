import type { Placed } from './Placed'
import { overlaps, type Rect } from './rect'
import type { Space } from './space'
import { isSofa } from './traits'
import { length, type P } from '../plan/geometry'

/** Rates the disadvantages of an arrangement, on the same scale as the value of furniture. */
export const drawbacksOf = (pieces: readonly Placed[], others: readonly Placed[], space: Space): number =>
  shade(pieces, space) + intrusion(others, pieces) + intrusion(pieces, others)

/** The disadvantage of low furniture before windows: it may stand there, but a free window is better. */
const shade = (pieces: readonly Placed[], { windows }: Space): number =>
  0.5 *
  pieces.filter(
    ({ stands, isFlat, item, rect }) =>
      stands && !isFlat && windows.some(w => item.size.z > w.low + 50 && overlaps(w.before, rect)),
  ).length

/** Furniture that stands on a rug laid for other pieces. */
const intrusion = (rugs: readonly Placed[], things: readonly Placed[]): number =>
  things
    .filter(t => t.stands && !t.isFlat && rugs.some(rug => rug.isFlat && overlaps(rug.rect, t.rect, 250)))
    .reduce((sum, { member }) => sum + 0.2 * member.worth, 0)

/**
 * Things that people look at from a sofa: screens, and fires, beside which they may also sit. With the largest angle
 * between the sofa and its view, as a cosine.
 */
const shows = [
  ['television', 0.5],
  ['fireplace', -0.2],
] as const

/** How far the sofas are from facing the screen or the fire. Undefined: no sofa sees them at all. */
export function missedSight(pieces: readonly Placed[], others: readonly Placed[]): number | undefined {
  const all = [...others, ...pieces]
  const sofas = all.filter(({ member }) => isSofa(member.kind))
  let missed = 0
  for (const [kind, turned] of shows) {
    const shown = all.filter(({ member }) => member.kind === kind)
    const isNew = pieces.some(piece => shown.includes(piece) || sofas.includes(piece))
    if (!shown.length || !sofas.length || !isNew) continue
    missed += Math.min(...shown.flatMap(({ rect }) => sofas.map(sofa => missOf(rect, sofa.rect, turned))))
  }
  return missed === Infinity ? undefined : missed
}

function missOf(shown: Rect, sofa: Rect, turned: number): number {
  const way: P = [sofa.x - shown.x, sofa.y - shown.y]
  const far = length(way) || 1
  const sees = (-shown.s * way[0] + shown.c * way[1]) / far
  const seen = (sofa.s * way[0] - sofa.c * way[1]) / far
  if (sees <= 0.64 || seen <= turned) return Infinity
  return 3 * (1 - sees) + 2 * (1 - seen) + Math.max(0, far - 3800) / 800 + Math.max(0, 1800 - far) / 400
}
