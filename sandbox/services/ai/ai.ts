import type { Provider } from 'oidc-provider'

import type { World } from '../World'
import { endpointsOf } from '../features'
import { pictureIn } from '../pictures'
import { createService } from '../service'
import { checkToken } from '../tokens'
import { inTurn } from './inTurn'
import { forgetOldest, senderOf, uploadFile } from './uploads'

/** Pixels of the longest side that a JPEG file can have. */
const longestOfAll = 65_535

/** In bytes. */
const largestPhoto = 32 * 2 ** 20

/** Looks at pictures, and finds pictures by what is said about them. */
export const ai = (world: World, provider: Provider) =>
  createService('ai', world, async c => {
    const [, uuid] = /^\/uploads\/([^/]+)/.exec(c.req.path) ?? []
    return uuid ? { most: largestPhoto, sender: senderOf(world, uuid, c.req.query('from')) } : undefined
  })
    .put('/uploads/:uuid/:region', async c => {
      const file = uploadFile(world, c.req.param('uuid'), c.req.param('region'))
      // Guests wait for each other, not users for them.
      const sender = senderOf(world, c.req.param('uuid'), c.req.query('from'))
      // It isn't made smaller, as the answer names places by their pixels.
      world.writeFile(file, await pictureIn(await c.req.blob(), sender, longestOfAll))
      forgetOldest(world)
      return c.body(null, 200)
    })
    .use(checkToken(world))
    .on('POST', ['/furnituredetection/detection', '/furnituredetection/retrieval', '/furnituretags/tags'], inTurn())
    .route('/', endpointsOf('ai', world, provider))
