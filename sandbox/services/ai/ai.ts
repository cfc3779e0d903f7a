import type { Provider } from 'oidc-provider'

import type { World } from '../World'
import { endpointsOf } from '../features'
import { pictureIn } from '../pictures'
import { createService } from '../service'
import { checkToken } from '../tokens'
import { uploadFile } from './uploads'

/** Looks at pictures, and finds pictures by what is said about them. */
export const ai = (world: World, provider: Provider) =>
  createService('ai', world)
    .put('/uploads/:uuid/:region', async c => {
      const file = uploadFile(world, c.req.param('uuid'), c.req.param('region'))
      world.writeFile(file, await pictureIn(await c.req.blob()))
      return c.body(null, 200)
    })
    .use(checkToken(world))
    .route('/', endpointsOf('ai', world, provider))
