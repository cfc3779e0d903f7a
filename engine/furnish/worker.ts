import { furnishLike, type Proposal, type Wanted } from './furnishLike'
import type { ProductKind } from './productKind'
import type { Item, Level, RoomCut } from '../plan/types'

export interface Order extends Wanted {
  level: Level
  room: string
  /** The room from which the furniture is copied. */
  source: RoomCut
  /** The products in both rooms by their ids. */
  kinds: ReadonlyMap<string, ProductKind>
}
/** The proposal is undefined if nothing fits. */
export type Furnished = { proposal: Proposal | undefined } | { failure: string }

/** Runs as a worker, because a large room takes nearly a second, and more on a phone. */
self.onmessage = ({ data: { level, room, source, kinds, ...wanted } }: MessageEvent<Order>) => {
  const of = (item: Item) => kinds.get(item.product.dbId)
  self.postMessage(answer())

  function answer(): Furnished {
    try {
      const catalog = {
        kindOf: (item: Item) => of(item)?.kind ?? '',
        styleOf: (item: Item) => item.values.style ?? of(item)?.style,
      }
      return { proposal: furnishLike(level, room, source, catalog, wanted) }
    } catch (error) {
      return { failure: String(error) }
    }
  }
}
