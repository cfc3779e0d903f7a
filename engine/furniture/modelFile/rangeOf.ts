import { Box3 } from 'three'

/** The space that all these places take together. */
export function rangeOf(lists: readonly ArrayLike<number>[]): { min: number[]; max: number[] } {
  const all = new Box3()
  for (const positions of lists) all.union(new Box3().setFromArray(positions))
  return { min: all.min.toArray(), max: all.max.toArray() }
}
