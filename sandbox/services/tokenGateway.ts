import { z } from 'zod'

import type { World } from './World'
import { bodyOf } from './answers'
import { createService } from './service'
import { issueVisitorToken } from './tokens'

/** Gives visitors who aren't signed in a token for the catalog and the feed. */
export const tokenGateway = (world: World) =>
  createService('tokenGateway', world).post('/main', async c => {
    const { hostName } = await bodyOf(c.req, z.object({ hostName: z.string() }))
    return hostName === new URL(world.origins.platform).hostname || hostName === new URL(world.origins.platform).host
      ? c.json(await issueVisitorToken(world))
      : c.body(null, 403)
  })
