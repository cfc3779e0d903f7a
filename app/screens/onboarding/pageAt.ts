/** The page that an offset shows, or null between two pages. */
export function pageAt(offset: number, last: number): number | null {
  'worklet'
  const nearest = Math.round(offset)
  return Math.abs(offset - nearest) > 0.15 ? null : Math.min(Math.max(nearest, 0), last)
}
