/**
 * The number of swatches (40 wide, 8 apart) that fit. If not all do, one place is kept for the number of the others.
 */
export function shownVariations(count: number, width: number): number {
  const capacity = Math.max(0, Math.floor((width + 8) / 48))
  return count > capacity ? Math.max(0, capacity - 1) : count
}
