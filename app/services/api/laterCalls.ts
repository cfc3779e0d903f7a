import type { ApiClient } from './ApiClient'
import { aiCalls } from './ai'
import { catalogCalls } from './catalog'
import { collectionCalls } from './collections'
import { mediaCalls } from './medias'
import { productCalls } from './products'
import { projectCalls } from './projects'

function families(client: ApiClient) {
  const products = productCalls(client)
  const medias = mediaCalls(client)
  const catalog = catalogCalls(client, products)
  return {
    ...projectCalls(client),
    ...medias,
    ...products,
    ...catalog,
    ...aiCalls(client, products),
    ...collectionCalls(client, { ...products, ...catalog, ...medias }),
  }
}
export type LaterCalls = ReturnType<typeof families>

const made = new WeakMap<ApiClient, LaterCalls>()

/**
 * The calls that no screen makes before the first tab shows. They aren't part of `Api`, or the start would load them.
 */
export function laterCalls(api: ApiClient): LaterCalls {
  const calls = made.get(api) ?? families(api)
  made.set(api, calls)
  return calls
}
