import type { Context, MiddlewareHandler } from 'hono'
import { HTTPException } from 'hono/http-exception'
import { sign, verify } from 'hono/jwt'
import { setImmediate } from 'node:timers/promises'

import { Turns } from './Turns'
import type { World } from './World'
import type { User } from './records'
import type { Environment } from './service'

export type Holder =
  { kind: 'nobody' } | { kind: 'visitor' } | { kind: 'user'; user: User } | { kind: 'deleted'; id: number }

const visitorSeconds = 12 * 3600

/** The token of a signed-in user. */
export const issueUserToken = (world: World, user: User) =>
  sign({ sub: String(user.id), exp: seconds() + world.conditions.tokenSeconds }, world.secret, 'HS256')

/** Issues the token of a visitor who isn't signed in, with its expiry in the gateway's own form. */
export async function issueVisitorToken(world: World) {
  const exp = seconds() + visitorSeconds
  const expirationTimestamp = new Date(exp * 1000).toISOString().replace(/[-:]|\.\d+/g, '')
  return { token: await sign({ sub: 'visitor', exp }, world.secret, 'HS256'), expirationTimestamp }
}

/** Checks the platform token of a request. An expired, unknown or forged one is answered with 401. */
export const checkToken =
  (world: World): MiddlewareHandler<Environment> =>
  async (c, next) => {
    const holder = await holderOf(world, c)
    // Somebody who has just deleted their account may still remove their device from the list.
    if (holder.kind === 'deleted' && !(c.req.method === 'DELETE' && c.req.path.startsWith('/service/user/device/')))
      refuse()
    c.set('holder', holder)
    await starts.take(userIdOf(c), () => setImmediate())
    await next()
  }

/**
 * Some requests keep everybody waiting for a second while they are answered. However many of them somebody sends at once,
 * those of others come in between.
 */
const starts = new Turns(1)

export async function holderOf(world: World, c: Context): Promise<Holder> {
  const token = c.req.header('token')
  return token ? readToken(world, token) : { kind: 'nobody' }
}

async function readToken(world: World, token: string): Promise<Holder> {
  const { sub } = await verify(token, world.secret, 'HS256').catch(refuse)
  if (sub === 'visitor') return { kind: 'visitor' }
  const user = world.data.users.find(({ id }) => String(id) === sub)
  return user ? { kind: 'user', user } : { kind: 'deleted', id: Number(sub) }
}

/** The signed-in user; the request is refused without one. */
export function userOf(c: Context<Environment>): User {
  const holder = c.get('holder')
  return holder.kind === 'user' ? holder.user : refuse()
}

/** The signed-in user's id; undefined for visitors. */
export function userIdOf(c: Context<Environment>) {
  const holder = c.get('holder')
  return holder.kind === 'user' ? holder.user.id : holder.kind === 'deleted' ? holder.id : undefined
}

function refuse(): never {
  throw new HTTPException(401)
}

const seconds = () => Math.floor(Date.now() / 1000)
