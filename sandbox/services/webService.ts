/*
 * Builds the service from one route for deleting an account and the shared endpoints behind
 * checkToken. Both work on the same world, so a deletion shows in it at once.
 */
import { createHash } from 'node:crypto'
import type { Provider } from 'oidc-provider'

import type { World } from './World'
import { accountOf } from './accounts/accountServer'
import { endpointsOf, features } from './features'
import { createService } from './service'
import { checkToken } from './tokens'
import { settings } from '../../app/services/settings'

/** The product's own service: users, projects, collaborators and the feed. */
export function webService(world: World, provider: Provider) {
  const service = createService('webService', world)

  // This request carries the account server's token, not the platform's.
  service.delete('/service/user', async c => {
    const token = c.req.header('token') ?? ''
    const { reason = '', comment = '' } = c.req.query()
    const account = await accountOf(world, provider, token)
    if (!account) return c.body(null, 401)
    // The caller must send the same digest, joined in exactly this order; a missing reason or
    // comment counts as empty text.
    const hash = createHash('sha256')
      .update(reason + comment + settings.accountDeletionText + token)
      .digest('hex')
    if (c.req.header('security-hash') !== hash) return c.body(null, 403)
    const user = world.data.users.find(({ subjectId }) => subjectId === account.subjectId)
    // Features forget the user first. An account that never completed its profile has no user, and
    // only the account goes.
    if (user) for (const feature of features) feature.forget?.(world, user)
    world.data.accounts = world.data.accounts.filter(other => other !== account)
    return c.body(null, 204)
  })

  return service.use(checkToken(world)).route('/', endpointsOf('webService', world, provider))
}
