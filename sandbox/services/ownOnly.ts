import type { MiddlewareHandler } from 'hono'

import type { World } from './World'
import { refuse } from './answers'
import type { Environment } from './service'

const thisMachine = new Set(['localhost', '127.0.0.1', '[::1]'])

/**
 * For our own pages and scripts. A page of anybody else that is open in the same browser can send requests too: it names
 * itself as their origin, or reaches this machine under a name of its own.
 */
export const ownOnly =
  (world: World): MiddlewareHandler<Environment> =>
  async (c, next) => {
    const origin = c.req.header('origin')
    const isOwn = origin === undefined || Object.values(world.origins).includes(origin)
    if (!isOwn || !thisMachine.has(new URL(`http://${c.req.header('host')}`).hostname)) refuse(403)
    await next()
  }
