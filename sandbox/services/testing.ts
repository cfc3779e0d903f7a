import { createHash, randomBytes } from 'node:crypto'
import { subscribe } from 'node:diagnostics_channel'
import { mkdtempSync, rmSync } from 'node:fs'
import type { Socket } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

import type { Origins } from './addresses'
import type { takeInProcess } from './orders/takeInProcess'
import { settings } from '../../app/services/settings'
import { sharedPassword } from '../data/people'
import { startServices } from '../start'

/** Ordered pictures wait until they are given up. */
const takeNone: typeof takeInProcess = (_job, givenUp) =>
  new Promise((_, reject) => givenUp.addEventListener('abort', () => reject(givenUp.reason)))

/** The open connections of this process's own requests. */
const connections = new Set<Socket>()
subscribe('undici:client:connected', message => {
  const { socket } = message as { socket: Socket }
  connections.add(socket)
  socket.once('close', () => connections.delete(socket))
})

/**
 * Starts the services at the addresses of this test worker, with a data folder that is deleted at the end. Real pictures
 * would keep the processors from other tests.
 */
export async function startForTest({ take = takeNone } = {}) {
  const dataFolder = mkdtempSync(join(tmpdir(), 'rovelle-'))
  const options = { dataFolder, drafts: true, take }
  let running = await startServices(options)
  return {
    origins: running.origins,
    dataFolder,
    /** `meanwhile` runs while the services are stopped, and may change the data folder. */
    async restart(meanwhile = () => {}) {
      await running.close()
      meanwhile()
      // The next request would fail if it took a connection that doesn't know yet that it was closed.
      await Promise.all([...connections].map(socket => new Promise(resolve => socket.once('close', resolve))))
      running = await startServices(options)
    },
    async close() {
      await running.close()
      rmSync(dataFolder, { recursive: true, force: true })
    },
  }
}

/**
 * Signs in through the sign-in page, as a browser with these cookies would, and returns the tokens of the account server.
 * `meanwhile` runs while the page is open.
 */
export async function signIn(
  { accountServer, app }: Origins,
  email: string,
  password = sharedPassword,
  cookies = new Map<string, string>(),
  meanwhile = async () => {},
) {
  const visit = async (address: string, form?: Record<string, string>) => {
    const answer = await fetch(new URL(address, accountServer), {
      redirect: 'manual',
      headers: { cookie: [...cookies].map(([name, value]) => `${name}=${value}`).join('; ') },
      ...(form && { method: 'POST', body: new URLSearchParams(form) }),
    })
    for (const cookie of answer.headers.getSetCookie()) {
      // On a device whose clock is days fast, a date of expiry has passed.
      if (cookie.includes('; expires=')) continue
      const [name, value] = cookie.split(';')[0].split('=')
      cookies.set(name, value)
    }
    return { answer, next: answer.headers.get('location') ?? '' }
  }
  const verifier = randomBytes(32).toString('base64url')
  const redirect = `${app}/ouauth/`
  const query = new URLSearchParams({
    client_id: settings.openIdClientId,
    redirect_uri: redirect,
    response_type: 'code',
    scope: 'openid nimo_offline nimo_app email profile',
    prompt: 'login',
    screen_tmpl: 'login',
    code_challenge: createHash('sha256').update(verifier).digest('base64url'),
    code_challenge_method: 'S256',
  })
  const { next: page } = await visit(`/auth?${query}`)
  await meanwhile()
  const { answer, next: resume } = await visit(`${page}/sign-in`, { email, password })
  if (answer.status !== 303) throw new Error(`Sign-in refused (${answer.status})`)
  const { next: end } = await visit(resume)
  const code = new URL(end).searchParams.get('code') ?? ''
  return exchange(accountServer, {
    grant_type: 'authorization_code',
    code,
    redirect_uri: redirect,
    code_verifier: verifier,
  })
}

export async function exchange(accountServer: string, fields: Record<string, string>) {
  const answer = await fetch(`${accountServer}/token`, {
    method: 'POST',
    body: new URLSearchParams({ client_id: settings.openIdClientId, ...fields }),
  })
  const body = (await answer.json()) as {
    access_token: string
    refresh_token: string
    id_token: string
    error?: string
  }
  if (!answer.ok) throw new Error(`No token: ${body.error}`)
  return body
}

/** The user's platform token, got in the same way as the app does after the sign-in page. */
export async function platformToken(origins: Origins, email: string) {
  const { access_token } = await signIn(origins, email)
  const answer = await fetch(`${origins.platform}/bare/3/connect/openid`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ access_token }),
  })
  return ((await answer.json()) as { token: string }).token
}

/** The tokens of users with these names. */
export const platformTokens = (origins: Origins, ...names: string[]) =>
  Promise.all(names.map(name => platformToken(origins, `${name}@rovelle.test`)))

/** Logs in to the community, and returns what its pages and the app send with each request. */
export async function communityHeaders(origins: Origins, email: string) {
  const { access_token } = await signIn(origins, email)
  const ask = (path: string, headers: Record<string, string>) => fetch(`${origins.keyfold}/cas/${path}`, { headers })
  const session = await ask('authenticate/oauth2/account', { authorization: `Bearer ${access_token}` })
  const [cookie] = session.headers.getSetCookie()[0].split(';')
  const ticket = (await (await ask('ticket', { cookie })).json()) as { access_token: string }
  return { cookie, 'x-zt-tavio-csrftoken': ticket.access_token, 'x-requested-with': 'XMLHttpRequest' }
}

/** Asks the platform as a signed-in user. A form is sent as it is, everything else as JSON. */
export const askPlatform =
  ({ platform }: Origins) =>
  async <Body>(token: string, method: string, path: string, body?: object) => {
    const isForm = body instanceof FormData
    const answer = await fetch(`${platform}/api/3/${path}`, {
      method,
      headers: { token, ...(!isForm && { 'content-type': 'application/json' }) },
      body: isForm ? body : body && JSON.stringify(body),
    })
    const text = await answer.text()
    return { status: answer.status, body: (text ? JSON.parse(text) : undefined) as Body }
  }
