export const STAR_SIZE = 40

/** The rate under a finger at `x` on a row of stars in a frame of this width: from 1 to 5, never 0. */
export function starAt(x: number, width: number): number {
  'worklet'
  const along = Math.min(Math.max(0, x + STAR_SIZE * 0.5), width)
  return Math.round(Math.max((along / width) * 5, 1))
}
