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
 * Calls that no screen makes before the first tab shows. They are not part of `Api`, as the app's start would then load
 * them.
 */
export function laterCalls(api: ApiClient): LaterCalls {
  const calls = made.get(api) ?? families(api)
  made.set(api, calls)
  return calls
}
