/*
 * Serves the community's endpoints, and grants signed-in users a larger request body on two upload
 * paths.
 */
import type { Context } from 'hono'
import type { Provider } from 'oidc-provider'

import type { World } from './World'
import { sessionUser } from './accounts/keyfold'
import { endpointsOf } from './features'
import { createService } from './service'

/** In bytes: a package or a portrait, with what surrounds it. */
const largestUpload = 32 * 2 ** 20
const longer = (world: World) => async (c: Context) => {
  // The path is tested first, so other requests cost no session lookup. The word boundary admits
  // "/api/media/add" but not "/api/media/address".
  const user = /^\/api\/(media\/add|user\/uploadpreviewpicture)\b/.test(c.req.path) && (await sessionUser(world, c))
  return user ? { most: largestUpload, sender: user.id } : undefined
}

/** The community's address. */
export const tavio = (world: World, provider: Provider) =>
  createService('tavio', world, longer(world)).route('/', endpointsOf('tavio', world, provider))
