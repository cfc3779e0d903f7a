import type { Seen } from '../../../app/services/api/types'
import type { StoredMedia } from '../records'

/** What dominates a picture: the tags whose products cover most of it, counted as the app counts them. */
export function tagsOf({ metadata }: Pick<StoredMedia, 'metadata'>) {
  const cells = metadata?.frustumData?.frustumCells ?? []
  const furniture = cells.flatMap(cell => cell.furnitureProducts).filter(({ brandID }) => brandID)
  const heaviest = (tags: (seen: Seen) => number[]) => {
    const weights = new Map<number, number>()
    for (const seen of furniture)
      for (const tag of tags(seen)) weights.set(tag, (weights.get(tag) ?? 0) + seen.area.weight)
    return [...weights].sort((a, b) => b[1] - a[1])[0]?.[0]
  }
  return {
    room: heaviest(({ room }) => room),
    color: heaviest(({ color }) => color),
    style: heaviest(({ style }) => style),
    brands: new Set(
      cells.flatMap(cell => [...cell.furnitureProducts, ...cell.decorationProducts]).map(({ brandID }) => brandID),
    ),
  }
}
