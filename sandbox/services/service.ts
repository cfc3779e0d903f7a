import type { HttpBindings } from '@hono/node-server'
import { createAdaptorServer } from '@hono/node-server'
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response'
import type { Context, MiddlewareHandler } from 'hono'
import { Hono } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import { cors } from 'hono/cors'
import { HTTPException } from 'hono/http-exception'
import type { Server } from 'node:http'

import { Turns } from './Turns'
import type { World } from './World'
import type { ServiceName } from './addresses'
import { control } from './control'
import { fail } from './faults'
import { record } from './log'
import type { Holder } from './tokens'

export interface Environment {
  Bindings: HttpBindings
  Variables: {
    /** The user or visitor to whom the request's platform token was issued. */
    holder: Holder
    /** The body for the log, if it did not arrive as plain JSON. */
    body: string | undefined
  }
}

const headers = [
  'timestamp',
  'token',
  'x-api-version',
  'authorization',
  'content-type',
  'content-encoding',
  'security-hash',
  'x-rovelle-app-use',
  'pragma',
  'cache-control',
  'expires',
  'x-zt-tavio-csrftoken',
  'x-requested-with',
  'x-rovelle-invitation',
  'accept-language',
  'user-agent',
]

/** The address at which the app on a phone serves the planner's page. */
const PHONE_PAGES = 'http://127.0.0.1:3030'

/** The most bytes of a request. */
const MOST = 2 ** 20

/** Of each user, and of all guests together, only so many long requests are in the memory; the others wait unread. */
const MOST_LONG = 4

/** Gives the most bytes of a request that may be longer than others (a plan, a picture, a film), and who sends it. */
type Longer = (c: Context<Environment>) => Promise<{ most: number; sender?: number } | undefined>

/**
 * What all services have in common: the app's origin may call them, requests are short and logged, and any of them can
 * be made to fail.
 */
export function createService(name: ServiceName, world: World, longer?: Longer) {
  const service = new Hono<Environment>()
  service.use(
    cors({
      origin: [world.origins.app, PHONE_PAGES],
      allowHeaders: headers,
      allowMethods: ['HEAD', 'GET', 'POST', 'PUT', 'PATCH', 'DELETE'],
      exposeHeaders: ['date'],
      maxAge: 600,
      credentials: name === 'keyfold' || name === 'tavio',
    }),
  )
  service.use(name === 'accountServer' ? isAnnouncedShort : isShort(longer))
  service.route('/_test', control(world))
  service.use(record(name, world), fail(name, world))
  service.use(async (c, next) => {
    const { losses } = world
    await next()
    if (c.req.method === 'GET' || c.req.method === 'HEAD') return
    // The answer waits until the changes are written: success must not be reported before.
    await world.keep(losses).catch(error => {
      console.error(`${name} could not keep ${c.req.method} ${c.req.path}:`, error)
      c.res = new Response(null, { status: 507 })
    })
  })
  service.onError((error, c) => {
    if (error instanceof HTTPException) return error.getResponse()
    // An upload that the user cancelled is no error of the service.
    if (!c.env.incoming.aborted) console.error(`${name} failed at ${c.req.method} ${c.req.path}:`, error)
    return c.body(null, 500)
  })
  service.notFound(c => c.body(null, 404))
  return service
}

/** Refuses a long request before any of it is kept. */
function isShort(longer?: Longer): MiddlewareHandler<Environment> {
  const turns = new Map<number | undefined, Turns>()
  return async (c, next) => {
    try {
      const long = announced(c) > MOST ? await longer?.(c) : undefined
      if (!long) return await bodyLimit({ maxSize: MOST })(c, next)
      const own = turns.get(long.sender) ?? new Turns(MOST_LONG)
      turns.set(long.sender, own)
      return await own.take(long.sender, async () => bodyLimit({ maxSize: long.most })(c, next))
    } catch (error) {
      // Somebody who is still sending would lose the connection, and not learn why.
      const { body } = c.req.raw
      if (body && !body.locked) await body.pipeTo(new WritableStream()).catch(() => {})
      throw error
    }
  }
}

const announced = ({ req }: Context) =>
  req.header('transfer-encoding') ? Infinity : Number(req.header('content-length') ?? 0)

/** The most characters of an address or a form of the sign-in pages. */
const MOST_OF_SIGN_IN = 8000

/** The sign-in library reads its requests by itself: their length can only be taken from what they say. */
const isAnnouncedShort: MiddlewareHandler = async (c, next) =>
  Math.max(announced(c), c.req.url.length) > MOST_OF_SIGN_IN ? c.body(null, 413) : next()

export type Service = ReturnType<typeof createService>

/** Listens on this machine only. */
export function listen(
  answer: (request: Request, environment: HttpBindings) => Promise<Response>,
  port: number,
): Promise<Server> {
  const fetch = async (request: Request, environment: unknown) => {
    const bindings = environment as HttpBindings
    const response = await answer(request, bindings)
    // The sign-in library writes its answers itself.
    return bindings.outgoing.headersSent ? RESPONSE_ALREADY_SENT : response
  }
  const serverOptions = {
    // A request may name hundreds of products in its address.
    maxHeaderSize: 256 * 1024,
    // An idle connection stays: a busy program could use it again just while it is being closed.
    keepAliveTimeout: 0,
  }
  const server = createAdaptorServer({ fetch, serverOptions }) as Server
  return new Promise((resolve, reject) => {
    server.once('error', (error: NodeJS.ErrnoException) =>
      reject(
        error.code === 'EADDRINUSE'
          ? new Error(
              `Port ${port} is in use, perhaps by another Rovelle that is still running. End that program and start again.`,
            )
          : error,
      ),
    )
    server.listen(port, '127.0.0.1', () => resolve(server))
  })
}
