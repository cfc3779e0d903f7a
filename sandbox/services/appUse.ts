import type { Context } from 'hono'
import { createHash } from 'node:crypto'

import { refuse } from './answers'
import { settings } from '../../app/services/settings'

/**
 * Checks that a request comes from the app: the feed needs no sign-in, only a digest of a secret text and the day. The
 * days before and after count as well, since clocks may differ around midnight.
 */
export function checkAppUse(c: Context) {
  const digests = [-1, 0, 1].map(days => {
    const day = new Date(Date.now() + days * 86_400_000).toISOString().slice(0, 10).replaceAll('-', '')
    return createHash('md5')
      .update(settings.appUseText + day)
      .digest('hex')
  })
  if (!digests.includes(c.req.header('x-rovelle-app-use') ?? '')) refuse(403)
}
