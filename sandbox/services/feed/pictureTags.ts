import type { Seen } from '../../../app/services/api/types'
import { tagOfRoomType } from '../../data/tags'
import type { StoredMedia } from '../records'

/** What dominates a picture: the tags whose products cover most of it, counted as the app counts them. */
export function tagsOf({ metadata }: Pick<StoredMedia, 'metadata'>) {
  const cells = metadata?.frustumData?.frustumCells ?? []
  const furniture = cells.flatMap(cell => cell.furnitureProducts).filter(({ brandID }) => brandID)
  const heaviest = (kind: TagKind) => [...weightsOf(furniture, kind)].sort((a, b) => b[1] - a[1])[0]?.[0]
  return {
    // Most products suit several rooms: what stands in an office would make it a living room.
    room: tagOfRoomType[Number(cells.at(0)?.roomVector)] ?? heaviest('room'),
    color: heaviest('color'),
    style: heaviest('style'),
    brands: new Set(
      cells.flatMap(cell => [...cell.furnitureProducts, ...cell.decorationProducts]).map(({ brandID }) => brandID),
    ),
  }
}

export type TagKind = 'room' | 'color' | 'style'

/** How much of a picture the products of each tag cover. */
export function weightsOf(products: readonly Seen[], kind: TagKind): Map<number, number> {
  const weights = new Map<number, number>()
  for (const seen of products)
    for (const tag of seen[kind]) weights.set(tag, (weights.get(tag) ?? 0) + seen.area.weight)
  return weights
}
