import type { MiddlewareHandler } from 'hono'

import { Turns } from '../Turns'
import type { Environment } from '../service'
import { userIdOf } from '../tokens'

/** How many pictures of one user, or of all guests, may wait to be looked at. */
const mostWaiting = 6

/**
 * Looking at a picture keeps all services busy for a moment. One is looked at after the other, with room for other
 * requests between them, and nobody fills the queue alone.
 */
export function inTurn(): MiddlewareHandler<Environment> {
  const turns = new Turns(1, mostWaiting)
  return async (c, next) => {
    // Somebody who sends slowly keeps nobody waiting.
    await c.req.arrayBuffer()
    await turns.take(userIdOf(c), next)
  }
}
