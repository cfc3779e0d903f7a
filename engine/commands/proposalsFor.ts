import type { Proposal } from '../furnish/furnishLike'
import { productKind, type ProductKind } from '../furnish/productKind'
import type { Furnished, Order } from '../furnish/worker'
import type { Item, RoomCut } from '../plan/types'
import type { Planner } from '../planner/Planner'
import { sayClosed, StatusError } from '../planner/Platform'

type Made = Proposal & { imageID: string }

/** A room like those of several pictures: each proposal as soon as it is made, none for a picture of which nothing fits. */
export async function* proposalsFor(
  planner: Pick<Planner, 'platform' | 'catalog'>,
  target: Pick<Order, 'level' | 'room' | 'use'>,
  imageIDs: readonly string[],
): AsyncGenerator<Made> {
  const worker = new Worker(new URL('Furnisher.js', document.baseURI))
  let count = 0
  const seen: string[] = []
  let failure: unknown
  try {
    for (const imageID of imageIDs) {
      const proposal = await like(imageID).catch((error: unknown) => void (failure = error))
      if (!proposal) continue
      count++
      yield { ...proposal, imageID }
    }
    // A picture that can't be loaded doesn't take away the proposals that came of the others.
    if (!count && failure) throw failure
  } finally {
    worker.terminate()
  }

  async function like(imageID: string): Promise<Proposal | undefined> {
    const source = await roomIn(planner, imageID)
    if (!source) return undefined
    const kinds = await kindsOf(planner, [...source.items, ...target.level.items])
    // Products that are no longer sold can't be taken over.
    const items = source.items.filter(({ product }) => kinds.has(product.dbId))
    if (source.items.length && !items.length) throw new Error('NetworkError')
    // Two pictures of one room are two ways to furnish like it.
    const shown = seen.filter(id => id === source.room.id).length
    seen.push(source.room.id)
    return furnish(worker, { ...target, shown, source: { ...source, items }, kinds })
  }
}

/** Undefined: nobody knows the room of this picture. */
const roomIn = ({ platform }: Pick<Planner, 'platform'>, imageID: string) =>
  platform.get<RoomCut>(`api/3/media/${encodeURIComponent(imageID)}/room`).catch((error: unknown) => {
    if (error instanceof StatusError && error.status === 404) return undefined
    return sayClosed(error)
  })

export async function kindsOf(
  { catalog }: Pick<Planner, 'catalog'>,
  items: readonly Item[],
): Promise<ReadonlyMap<string, ProductKind>> {
  const products = await catalog.load([...new Set(items.map(({ product }) => product.dbId))])
  return new Map(products.map(product => [product.ref.dbId, productKind(product)]))
}

const furnish = (worker: Worker, order: Order) =>
  new Promise<Proposal | undefined>((resolve, reject) => {
    worker.onerror = ({ message }) => reject(new Error(message))
    worker.onmessage = ({ data }: MessageEvent<Furnished>) =>
      'failure' in data ? reject(new Error(data.failure)) : resolve(data.proposal)
    worker.postMessage(order)
  })
