import type { Rect } from './rect'
import type { Space, Stretch } from './space'
import { dot, sub, type P } from '../plan/geometry'

/** The wall that its back touches, or is not further from than this. */
export function wallBehind({ x, y, c, s, d }: Rect, { stretches }: Space, within: number): Stretch | undefined {
  const look: P = [-s, c]
  const back: P = [x - look[0] * d, y - look[1] * d]
  return nearest(
    stretches.filter(({ out }) => dot(out, look) > 0.98),
    back,
    { above: -60, below: within, beyond: 10 },
  )
}

/** Round things and things set at a slant have no back: the nearest wall is theirs. */
export function wallBeside({ x, y, w, d }: Rect, { stretches }: Space): Stretch | undefined {
  const half = Math.min(w, d)
  return nearest(stretches, [x, y], { above: half - 100, below: half + 450, beyond: 0 })
}

/** By the distance in front of a wall, which the point may pass by a little at its ends. */
function nearest(
  stretches: readonly Stretch[],
  p: P,
  { above, below, beyond }: { above: number; below: number; beyond: number },
): Stretch | undefined {
  return stretches
    .map(stretch => ({
      stretch,
      away: dot(sub(p, stretch.from), stretch.out),
      place: dot(sub(p, stretch.from), stretch.along),
    }))
    .filter(({ stretch: { length }, away, place }) => {
      const isBefore = place > -beyond && place < length + beyond
      return isBefore && away > above && away < below
    })
    .sort((a, b) => a.away - b.away)
    .at(0)?.stretch
}
