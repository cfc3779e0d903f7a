/*
 * Exchanges an access token of the account server for a signed session cookie, by which the other
 * routes recognise the user through sessionUser. The login route chooses its answer by the path of
 * the requested service: the username, a token, or the state of one activation step. A step that
 * is still open is answered with an address that carries a ticket, and a post there with that
 * ticket adds the step to the user's activations. The ticket isn't stored: csrfToken computes it
 * again for the comparison.
 */
import type { Context } from 'hono'
import { getCookie, setCookie, deleteCookie } from 'hono/cookie'
import { html } from 'hono/html'
import { sign, verify } from 'hono/jwt'
import type { Provider } from 'oidc-provider'

import type { World } from '../World'
import { accountOf, bearer } from './accountServer'
import type { User } from '../records'
import { createService } from '../service'

const sessionCookie = 'KEYFOLD_SESSION'
/**
 * Used for the token's expiry as well as for the cookie's age, so that both end together after
 * 28,800 seconds.
 */
const sessionSeconds = 8 * 3600

/** The identity service: single sign-on for the community, and which applications a user has activated. */
export const keyfold = (world: World, provider: Provider) =>
  createService('keyfold', world)
    .get('/cas/authenticate/oauth2/:issuer', async c => {
      const account = await accountOf(world, provider, bearer(c))
      // Without an account this looks for an undefined subjectId, so the next line has to test the
      // account too.
      const user = world.data.users.find(({ subjectId }) => subjectId === account?.subjectId)
      if (!account || !user) return problem(c, 'The access token is invalid or has expired', 401)
      if (!account.emailVerified) return problem(c, 'Your email is not verified', 403)
      // The exp claim counts in seconds, hence the division. sessionUser must verify with the same
      // key, the secret followed by the cookie's name.
      const session = await sign(
        { sub: String(user.id), exp: Math.floor(Date.now() / 1000) + sessionSeconds },
        world.secret + sessionCookie,
        'HS256',
      )
      // httpOnly, because the community's pages delete every cookie that scripts can read.
      setCookie(c, sessionCookie, session, { httpOnly: true, path: '/', sameSite: 'Lax', maxAge: sessionSeconds })
      return c.json({ authenticated: true })
    })
    .get('/cas/login', async c => {
      const user = await sessionUser(world, c)
      // The app sends the target without encoding it, with a question mark of its own.
      const service = c.req.query('service') ?? ''
      // A relative service is resolved against this service's own origin. The canParse test comes
      // first because new URL throws on text it can't parse.
      const target = URL.canParse(service, world.origins.keyfold) && new URL(service, world.origins.keyfold)
      if (!target || !Object.values(world.origins).includes(target.origin)) return problem(c, 'Unknown service', 404)
      if (!user) return problem(c, 'Please log in', 401)
      if (target.pathname === '/api/authenticated/user/me') return c.json({ fields: { username: user.username } })
      if (target.pathname === '/api/index/tk') return c.json({ result: { ServerToken: csrfToken(world, user) } })
      // The closing $ makes the longer step match whole: a path ending in user/setlegal/cookie
      // gives "setlegal/cookie", not "setlegal".
      const step = /^\/velora\/resources\/AppsMngt\/user\/(public|setlegal|setlegal\/cookie)$/.exec(
        target.pathname,
      )?.[1]
      if (!step) return problem(c, 'Unknown service', 404)
      return c.json(
        user.activations?.includes(step)
          ? {}
          : { xzentor_service_redirect_url: `${target.origin}${target.pathname}?ticket=${csrfToken(world, user)}` },
      )
    })
    .post('/velora/resources/AppsMngt/user/:step{public|setlegal|setlegal/cookie}', async c => {
      const user = await sessionUser(world, c)
      if (!user || c.req.query('ticket') !== csrfToken(world, user))
        return c.json({ code: 1, message: 'The ticket is invalid' }, 403)
      // The set keeps a step from being listed twice when it is posted again.
      user.activations = [...new Set([...(user.activations ?? []), c.req.param('step')])]
      return c.json({ code: 0, message: 'Done' })
    })
    .get('/cas/ticket', async c => {
      const user = await sessionUser(world, c)
      return user ? c.json({ access_token: csrfToken(world, user) }) : c.body(null, 401)
    })
    .get('/cas/logout', c => {
      // The path has to equal the one the cookie was set with, or the browser keeps it.
      deleteCookie(c, sessionCookie, { path: '/' })
      return c.body(null, 200)
    })

/** The user who is logged in to the community in this browser. */
export async function sessionUser(world: World, c: Context): Promise<User | undefined> {
  const session = getCookie(c, sessionCookie)
  // verify rejects a wrong signature or an expired token, and the catch makes that the same as
  // having no cookie.
  const content = session
    ? await verify(session, world.secret + sessionCookie, 'HS256').catch(() => undefined)
    : undefined
  return world.data.users.find(({ id }) => String(id) === content?.sub)
}

export const csrfToken = (world: World, { id }: User) => world.signature('csrf', id)

/** An error as a page, out of which the app reads the message. */
const problem = (c: Context, message: string, status: 401 | 403 | 404) =>
  c.html(
    html`<!doctype html><title>Identity service</title><p>${message}</p><script type="application/json">{"_exm":"${message}"}</script>`,
    status,
  )
