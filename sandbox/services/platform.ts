import type { Context } from 'hono'
import type { Provider } from 'oidc-provider'
import { z } from 'zod'

import type { World } from './World'
import { accountOf } from './accounts/accountServer'
import { bodyOf, found, refuse } from './answers'
import { endpointsOf } from './features'
import { createService } from './service'
import { checkToken, holderOf, issueUserToken } from './tokens'

/** Bytes of a film; plans, rooms and models with their pictures need less. */
const largestUpload = 100 * 2 ** 20
/** Only users send long requests, and only to these. */
const longer = (world: World) => async (c: Context) => {
  if (!/^\/api\/3\/(projects|intents|userProducts)\b/.test(c.req.path)) return undefined
  const holder = await holderOf(world, c)
  return holder.kind === 'user' ? { most: largestUpload, sender: holder.user.id } : refuse(401)
}

/** The platform's REST API: catalog, collections, plans, pictures. */
export const platform = (world: World, provider: Provider) =>
  createService('platform', world, longer(world))
    .get('/ping/', c => c.body(null, world.conditions.blocked ? 403 : world.conditions.maintenance ? 503 : 200))
    .use(checkToken(world))
    .post('/bare/3/connect/openid', async c => {
      const { access_token: token } = await bodyOf(c.req, z.object({ access_token: z.string() }))
      const account = await accountOf(world, provider, token)
      if (!account) return c.body(null, 401)
      return c.json({
        token: await issueUserToken(
          world,
          found(world.data.users.find(({ subjectId }) => subjectId === account.subjectId)),
        ),
      })
    })
    .route('/', endpointsOf('platform', world, provider))
