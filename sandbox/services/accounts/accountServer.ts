/*
 * Serves the pages for sign-in, registration and mail confirmation, and passes what no route of
 * its own answers to oidc-provider. createProvider sets up that provider on the same World, and
 * accountServer takes it as an argument. An authorization request leads the browser to an
 * interaction page; a right password or a new account ends in finish, which tells the provider who
 * it is and sends the browser back there. Later requests carry an access token, from which
 * accountOf finds the account.
 */
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response'
import type { Context } from 'hono'
import { getCookie, setCookie } from 'hono/cookie'
import { HTTPException } from 'hono/http-exception'
import { generateKeyPairSync, randomUUID } from 'node:crypto'
import type { JWK } from 'oidc-provider'
import { interactionPolicy, Provider } from 'oidc-provider'
import { z } from 'zod'

import { sessionStore } from './SessionStore'
import { SlowTries } from './SlowTries'
import type { World } from '../World'
import { accountWith, hashPassword, hasPassword } from './accounts'
import { guests } from './guests'
import { settings } from '../../../app/services/settings'
import { sharedPassword } from '../../data/people'
import { mailPage, messagePage, registerPage, signInPage } from '../../pages/account'
import { accountTexts, type Problem } from '../../pages/accountTexts'
import { asLanguage, type Language, preferredCountry, preferredLanguage } from '../../pages/language'
import { Guesses } from '../Guesses'
import { bodyOf, refuse } from '../answers'
import { ownOnly } from '../ownOnly'
import { pageFiles } from '../pageFiles'
import type { Account } from '../records'
import type { Environment } from '../service'
import { createService } from '../service'

/** The most that somebody may write of themselves when they register. */
const mostLetters = 500

const knownSeconds = 365 * 24 * 3600

/** The OpenID Connect server for accounts: sign-in and registration pages, tokens, and user information. */
export function accountServer(world: World, provider: Provider) {
  const openId = provider.callback()
  // Both live in memory and start afresh with the server. After 20 wrong passwords within a clock
  // hour, a guesser isn't shut out but has to queue in slowTries.
  const guesses = new Guesses(20)
  const slowTries = new SlowTries()
  const picture = `${world.origins.storage}/data/pages/welcome_1920.jpg`

  return (
    createService('accountServer', world)
      .route('/', pageFiles)
      .get('/interaction/:id', async c => {
        const { uid, params } = await interactionOf(c)
        // A screen in the address goes before the one with which the sign-in began; whatever isn't
        // 'register' shows the sign-in page.
        const screen = c.req.query('screen') ?? params.screen_tmpl
        const form = { address: `/interaction/${uid}`, picture }
        const language = languageOf(c)
        return c.html(
          screen === 'register'
            ? registerPage(language, { ...form, country: preferredCountry(c.req.header('accept-language')) })
            : signInPage(language, { ...form, guests: guests(world) }),
        )
      })
      .post('/interaction/:id/sign-in', async c => {
        const { uid, iat } = await interactionOf(c)
        const { email, password } = await fields(c)
        const account = accountWith(world, email)
        if (account) {
          const guesser = guesserOf(c, account)
          // The page itself shows the shared password: nobody needs to guess it.
          const isSuspect = password !== sharedPassword && !guesses.mayTry(guesser)
          // The wait comes before the password is checked, or else a right guess would get through
          // without it. iat is when the sign-in began, so later pages have their turn first; false
          // means that the queue was full and this page was the oldest in it.
          if (isSuspect && !(await slowTries.turn(iat))) refuse(429)
          if (hasPassword(account, password)) return finish(c, account)
          guesses.countFailure(guesser)
        }
        return c.html(
          signInPage(languageOf(c), {
            address: `/interaction/${uid}`,
            picture,
            email,
            guests: guests(world),
            problem: 'mismatch',
          }),
          401,
        )
      })
      .post('/interaction/:id/register', async c => {
        const { uid } = await interactionOf(c)
        const { email, password, firstName, lastName, country } = await fields(c)
        // The first problem found wins: with all fields filled in and a password of 7 characters
        // the answer is 'short', even if the address is taken.
        const problem: Problem | undefined =
          !email.includes('@') ||
          !firstName.trim() ||
          !lastName.trim() ||
          `${email}${firstName}${lastName}${country}`.length > mostLetters
            ? 'fields'
            : password.length < 8
              ? 'short'
              : accountWith(world, email)
                ? 'taken'
                : undefined
        if (problem)
          return c.html(
            registerPage(languageOf(c), {
              address: `/interaction/${uid}`,
              picture,
              email,
              firstName,
              lastName,
              country,
              problem,
            }),
            400,
          )
        const account: Account = {
          subjectId: randomUUID(),
          email: email.trim(),
          password: hashPassword(password),
          emailVerified: false,
          firstName: firstName.trim(),
          lastName: lastName.trim(),
          country,
        }
        world.data.accounts.push(account)
        sendVerification(world, account, languageOf(c))
        // Nobody has to confirm their address first: the new account is signed in at once, and
        // emailVerified stays false until the mailed link is opened.
        return finish(c, account)
      })

      .get('/me', async c => {
        const account = await accountOf(world, provider, bearer(c))
        if (!account) return c.json({ error: { message: 'The access token is invalid or has expired' } }, 401)
        const { subjectId: sub, email, firstName, lastName, country } = account
        return c.json({ sub, email, firstName, lastName, country })
      })
      .post('/user/backend_logout', async c => {
        const token = await provider.AccessToken.find(bearer(c))
        if (!token) return c.body(null, 401)
        // Ends the sign-in to which the token belongs: its tokens name the grant in grantId, the
        // grant itself has that id as its jti. The account's browser sessions go too, as the next
        // authorization would otherwise need no password. Tokens of other grants stay, so other
        // devices remain signed in.
        for (const [key, { payload }] of Object.entries(world.data.openid)) {
          if (
            [payload.grantId, payload.jti].includes(token.grantId) ||
            (key.startsWith('Session:') && payload.accountId === token.accountId)
          )
            delete world.data.openid[key]
        }
        return c.body(null, 204)
      })
      .post('/verify/email', async c => {
        const account = await accountOf(world, provider, bearer(c))
        if (!account) return c.json({ error: { message: 'The access token is invalid or has expired' } }, 401)
        const { lng } = await bodyOf(c.req, z.object({ lng: z.string().optional() }))
        sendVerification(world, account, asLanguage(lng))
        return c.body(null, 204)
      })
      .get('/verify/email/:key', async c => {
        // Only the latest mails to an address are kept. An older link finds none, so mail?.to is
        // undefined, no account matches, and the page says that the link is old.
        const mail = world.data.mails.find(({ link }) => link.endsWith(`/${c.req.param('key')}`))
        const account = world.data.accounts.find(({ email }) => email === mail?.to)
        if (!account) return c.html(messagePage(languageOf(c), 'oldLink'), 404)
        account.emailVerified = true
        await world.keep()
        return c.html(messagePage(languageOf(c), 'confirmed'))
      })
      .get('/mail', ownOnly(world), c => c.html(mailPage(languageOf(c), world.data.mails.toReversed())))

      // Discovery, authorization, tokens and revocation.
      .all('*', async c => {
        const { incoming, outgoing } = c.env
        // The listener must be there before the provider runs: the response may close while openId
        // is still awaited, and one added later would wait forever. The provider writes to Node's
        // own response, so Hono is told below to send nothing.
        const sent = new Promise(resolve => outgoing.once('close', resolve))
        await openId(incoming, outgoing)
        await sent
        return RESPONSE_ALREADY_SENT
      })
  )

  /**
   * Finds the sign-in to which a page belongs. A page that was open for an hour, or is opened again later, has none any
   * more and gets a message.
   */
  async function interactionOf(c: Context<Environment>) {
    try {
      // The provider goes by the cookie that it set for this sign-in, not by the id in the
      // address.
      return await provider.interactionDetails(c.env.incoming, c.env.outgoing)
    } catch {
      throw new HTTPException(400, { res: await c.html(messagePage(languageOf(c), 'failed'), 400) })
    }
  }

  /** Browsers in which somebody has signed in before are counted apart, so that no stranger can hold them up. */
  function guesserOf(c: Context, { subjectId }: Account) {
    // Gives '7 true' or '7 false' for an account with subjectId 7, so known browsers have 20 tries
    // that strangers can't use up. The signature depends on the world's secret: a cookie that
    // somebody made up counts as unknown.
    const isKnown = getCookie(c, `known-${subjectId}`) === world.signature('known', subjectId)
    return `${subjectId} ${isKnown}`
  }

  // Marks the browser as known for guesserOf, then stores the login with the interaction. The 303
  // makes the browser follow with GET after the form's POST.
  async function finish(c: Context<Environment>, { subjectId }: Account) {
    const known = world.signature('known', subjectId)
    setCookie(c, `known-${subjectId}`, known, { httpOnly: true, sameSite: 'Lax', maxAge: knownSeconds })
    return c.redirect(
      await provider.interactionResult(c.env.incoming, c.env.outgoing, { login: { accountId: subjectId } }),
      303,
    )
  }
}

/**
 * Sets up the provider with the signing key from the records. A key is made only if there is none,
 * because ID tokens signed with an earlier one could no longer be checked.
 */
export function createProvider(world: World) {
  const { app, accountServer } = world.origins
  if (!world.data.signingKeys.length) {
    const { privateKey } = generateKeyPairSync('rsa', { modulusLength: 2048 })
    world.data.signingKeys = [{ ...(privateKey.export({ format: 'jwk' }) as JWK), use: 'sig', kid: randomUUID() }]
    void world.save()
  }
  const policy = interactionPolicy.base()
  // The usual question whether the app may read the user's data is left out: the app is our own.
  policy.remove('consent')
  // Without this check, somebody who is still signed in and wants a new account would be passed on
  // with the old one. Once finish has stored a login the check no longer holds; otherwise the page
  // would come again without end.
  policy
    .get('login')
    ?.checks.add(
      new interactionPolicy.Check(
        'register',
        'Somebody wants a new account',
        ({ oidc }) => oidc.params?.screen_tmpl === 'register' && !oidc.result?.login,
      ),
    )

  // The app has no client secret, so PKCE ties a code to whoever asked for it. The times in ttl
  // are seconds; sessionStore moves a grant's end along with each new refresh token, so the 90
  // days count from the last renewal.
  const provider = new Provider(accountServer, {
    adapter: sessionStore(world),
    clients: [
      {
        client_id: settings.openIdClientId,
        application_type: 'native',
        token_endpoint_auth_method: 'none',
        redirect_uris: ['com.zentor.rovelle:/ouauth', `${app}/ouauth/`, `${app}/ouauth`],
        grant_types: ['authorization_code', 'refresh_token'],
        response_types: ['code'],
      },
    ],
    scopes: ['openid', 'nimo_offline', 'nimo_app', 'email', 'profile'],
    claims: { openid: ['sub'], email: ['email', 'email_verified'], profile: ['given_name', 'family_name', 'name'] },
    extraParams: ['screen_tmpl'],
    pkce: { required: () => true, methods: ['S256'] },
    features: {
      devInteractions: { enabled: false },
      // Anybody could store sign-ins through it, without an account.
      pushedAuthorizationRequests: { enabled: false },
      revocation: { enabled: true },
      rpInitiatedLogout: { enabled: false },
      userinfo: { enabled: false },
    },
    interactions: { policy, url: (_context, { uid }) => `/interaction/${uid}` },
    clientBasedCORS: (_context, origin) => origin === app,
    cookies: { keys: [world.secret] },
    jwks: { keys: world.data.signingKeys },
    ttl: {
      AccessToken: 3600,
      AuthorizationCode: 60,
      IdToken: 3600,
      Interaction: 3600,
      Grant: 90 * 24 * 3600,
      RefreshToken: 90 * 24 * 3600,
      Session: 14 * 24 * 3600,
    },
    issueRefreshToken: async (_context, client, code) =>
      client.grantTypeAllowed('refresh_token') && code.scopes.has('nimo_offline'),
    // People stay signed in as long as they use the app, whatever becomes of the sign-in page's own session.
    expiresWithSession: () => false,
    rotateRefreshToken: true,
    // With the consent question gone, nothing else makes the grant that the provider requires. It
    // must be saved before it is returned, since sessionStore refuses tokens whose grant it can't
    // find.
    async loadExistingGrant({ oidc }) {
      const grant = new oidc.provider.Grant({ clientId: oidc.client?.clientId, accountId: oidc.session?.accountId })
      grant.addOIDCScope('openid nimo_offline nimo_app email profile')
      await grant.save()
      return grant
    },
    findAccount(_context, id) {
      const account = world.data.accounts.find(({ subjectId }) => subjectId === id)
      if (!account) return undefined
      const { email, emailVerified, firstName, lastName } = account
      return {
        accountId: id,
        claims: () => ({
          sub: id,
          email,
          email_verified: emailVerified,
          given_name: firstName,
          family_name: lastName,
          name: `${firstName} ${lastName}`,
        }),
      }
    },
    async renderError(context, { error_description: text }) {
      context.type = 'html'
      context.body = String(await messagePage(preferredLanguage(context.get('accept-language')), 'failed', text))
    },
  })
  // A browser on a device whose clock is fast would drop a cookie with a date of expiry at once, and nobody could sign in.
  provider.use(async ({ response }, next) => {
    // The cookies are in the response only after the provider has done its work.
    await next()
    const cookies = [response.headers['set-cookie'] ?? []].flat()
    if (cookies.length) response.set('set-cookie', cookies.map(withMaxAge))
  })
  return provider
}

/**
 * A cookie that ends 10 seconds from now gets max-age=10. One with a date in the past, which is
 * how cookies are deleted, gets 0.
 */
const withMaxAge = (cookie: string) =>
  cookie.replace(
    /expires=([^;]+)/g,
    (_, date: string) => `max-age=${Math.max(0, Math.round((Date.parse(date) - Date.now()) / 1000))}`,
  )

/** The account of an OpenID access token; undefined if the token is unknown or expired, or the account was deleted. */
export async function accountOf(world: World, provider: Provider, token: string): Promise<Account | undefined> {
  const found = token ? await provider.AccessToken.find(token) : undefined
  return world.data.accounts.find(({ subjectId }) => subjectId === found?.accountId)
}

const languageOf = (c: Context) => preferredLanguage(c.req.header('accept-language'))

export const bearer = (c: Context) => c.req.header('authorization')?.match(/^Bearer (.+)$/)?.[1] ?? ''

/** The latest mails to each address are kept. */
const mostMails = 5

function sendVerification(world: World, { email }: Account, language: Language) {
  // The oldest come first, so slice(0, -4) takes all but the last four, and the new mail makes
  // five. With four or fewer, nothing is dropped.
  const old = world.data.mails.filter(({ to }) => to === email).slice(0, 1 - mostMails)
  world.data.mails = [
    ...world.data.mails.filter(mail => !old.includes(mail)),
    {
      to: email,
      subject: accountTexts[language].mail.confirm,
      date: new Date().toISOString(),
      link: `${world.origins.accountServer}/verify/email/${randomUUID()}`,
    },
  ]
}

/**
 * A field that is missing or holds a file becomes an empty text, so that callers can trim and
 * measure each one.
 */
const fields = async (
  c: Context,
): Promise<Record<'email' | 'password' | 'firstName' | 'lastName' | 'country', string>> => {
  const form = await c.req.parseBody()
  const text = (name: string) => (typeof form[name] === 'string' ? form[name] : '')
  return {
    email: text('email'),
    password: text('password'),
    firstName: text('firstName'),
    lastName: text('lastName'),
    country: text('country'),
  }
}
