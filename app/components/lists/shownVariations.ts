/** How many swatches of 40, 8 apart, find room; where not all do, one place is left for the number of the others. */
export function shownVariations(count: number, width: number): number {
  const capacity = Math.max(0, Math.floor((width + 8) / 48))
  return count > capacity ? Math.max(0, capacity - 1) : count
}
