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
  const waiting = new Map<number | undefined, number>()
  const turns = new Turns(1)
  return async (c, next) => {
    // Somebody who sends slowly keeps nobody waiting.
    await c.req.arrayBuffer()
    const who = userIdOf(c)
    const count = waiting.get(who) ?? 0
    if (count === mostWaiting) return c.body(null, 429)
    waiting.set(who, count + 1)
    await turns.take(who, next).finally(() => {
      const left = (waiting.get(who) ?? 1) - 1
      if (left) waiting.set(who, left)
      else waiting.delete(who)
    })
  }
}
