/*
 * Signs in to an account server over plain HTTP requests, with no browser involved. `authorize`
 * fetches the sign-in page, posts the credentials last given to `setPerson`, and trades the code
 * in the answer's address for tokens through `ask`, which `refresh` uses as well. Without a person
 * set, `authorize` ends like a sign-in that the user cancelled.
 */
import { createHash, randomBytes } from 'node:crypto'

import { cookies, fetchWithCookies } from './cookies.node'
import type { openId as phone } from './openId'
import { AUTH_USER_CANCELLED_FLOW, type OpenIdSettings, type OpenIdTokens } from './openIdTypes'

/**
 * The user of the device under test, who signs in on the local account server's page. If undefined, the page is closed.
 */
let person: { email: string; password: string } | undefined
export const setPerson = (next: typeof person): void => {
  person = next
}

export const openId: typeof phone = {
  begin: () => () => {},
  async authorize(settings) {
    if (!person) throw new Error(AUTH_USER_CANCELLED_FLOW)
    // 32 random bytes make 43 base64url characters, the shortest verifier that PKCE allows. The
    // page gets only its SHA-256 hash; the verifier itself goes out with the code, so that the
    // server can match the two requests.
    const verifier = randomBytes(32).toString('base64url')
    const address = `${settings.endpoints.authorization}?${new URLSearchParams({
      client_id: settings.clientId,
      redirect_uri: settings.redirectUrl,
      response_type: 'code',
      scope: settings.scopes.join(' '),
      state: 'test',
      code_challenge: createHash('sha256').update(verifier).digest('base64url'),
      code_challenge_method: 'S256',
      ...settings.additionalParameters,
    })}`
    // With cookies of an earlier sign-in, the page would sign that person in at once.
    await cookies.clearAll(true)
    const page = await fetchWithCookies(address)
    // The path is added to the address that the page finally came from, which must have no query,
    // or `/sign-in` would become part of it.
    const answer = await fetchWithCookies(`${page.url}/sign-in`, { method: 'POST', body: new URLSearchParams(person) })
    // A redirect that wasn't followed has the code in its `location`, otherwise it is in the
    // address the answer came from. `new URL` throws on a relative one.
    const code = new URL(answer.headers.get('location') ?? answer.url).searchParams.get('code')
    if (!code) throw Object.assign(new Error('The page refused the sign-in'), { code: 'authentication_failed' })
    return ask(settings, {
      grant_type: 'authorization_code',
      code,
      redirect_uri: settings.redirectUrl,
      code_verifier: verifier,
    })
  },
  refresh: (settings, refreshToken) => ask(settings, { grant_type: 'refresh_token', refresh_token: refreshToken }),
  async revoke({ endpoints, clientId }, { tokenToRevoke }) {
    const { ok, status } = await fetch(endpoints.revocation, {
      method: 'POST',
      body: new URLSearchParams({ token: tokenToRevoke, client_id: clientId }),
    })
    if (!ok) throw new Error(`The token was not revoked (${status})`)
  },
}

async function ask({ endpoints, clientId }: OpenIdSettings, fields: Record<string, string>): Promise<OpenIdTokens> {
  const answer = await fetch(endpoints.token, {
    method: 'POST',
    body: new URLSearchParams({ client_id: clientId, ...fields }),
  })
  // Read before the status is checked, as a refusal explains itself in JSON too. A body that isn't
  // JSON rejects here, without a `code`.
  const body = (await answer.json()) as Record<string, string>
  if (!answer.ok) throw Object.assign(new Error(body.error_description), { code: body.error })
  return { accessToken: body.access_token, refreshToken: body.refresh_token, idToken: body.id_token }
}
