import type { MiddlewareHandler } from 'hono'

import type { World } from './World'
import { refuse } from './answers'
import type { Environment } from './service'

const thisMachine = new Set(['localhost', '127.0.0.1', '[::1]'])

/**
 * Lets only our own pages and scripts through. A foreign page that is open in the same browser can send requests, too:
 * it is recognised by its origin, or by the host name under which it reaches this machine.
 */
export const ownOnly =
  (world: World): MiddlewareHandler<Environment> =>
  async (c, next) => {
    const origin = c.req.header('origin')
    const isOwn = origin === undefined || Object.values(world.origins).includes(origin)
    if (!isOwn || !thisMachine.has(new URL(`http://${c.req.header('host')}`).hostname)) refuse(403)
    await next()
  }
