import type { Rect } from './rect'
import type { Space, Stretch } from './space'
import { dot, sub, type P } from '../plan/geometry'

/** The wall behind a piece, if it is no further away than this. */
export function wallBehind({ x, y, c, s, d }: Rect, { stretches }: Space, within: number): Stretch | undefined {
  const look: P = [-s, c]
  const back: P = [x - look[0] * d, y - look[1] * d]
  return nearest(
    stretches.filter(({ out }) => dot(out, look) > 0.98),
    back,
    { above: -60, below: within, beyond: 10 },
  )
}

/** The wall nearest to a piece that is round or stands at an angle, and so has no back. */
export function wallBeside({ x, y, w, d }: Rect, { stretches }: Space): Stretch | undefined {
  const half = Math.min(w, d)
  return nearest(stretches, [x, y], { above: half - 100, below: half + 450, beyond: 0 })
}

/** The wall at the least distance before the point, which may lie a little beyond the wall's ends. */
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
