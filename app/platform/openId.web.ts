import type { openId as phone } from './openId'
import { ANSWER_WITHIN_S, AUTH_USER_CANCELLED_FLOW, type OpenIdSettings, type OpenIdTokens } from './openIdTypes'
import { ask, inTime } from './patience'
import { NETWORK_REQUEST_FAILED } from './xhr'

const loadLibrary = () =>
  import('expo-auth-session').catch(cause => {
    throw new Error(NETWORK_REQUEST_FAILED, { cause })
  })

const discovery = ({ endpoints }: OpenIdSettings) => ({
  authorizationEndpoint: endpoints.authorization,
  tokenEndpoint: endpoints.token,
  revocationEndpoint: endpoints.revocation,
})
const tokens = ({ accessToken, refreshToken, idToken }: OpenIdTokens): OpenIdTokens => ({
  accessToken,
  refreshToken,
  idToken,
})

/** Limits the waiting time: the library would wait for ever, and the sign-in buttons with it. */
const answered = <Answer>(answer: Promise<Answer>) => inTime(answer, ANSWER_WITHIN_S * 1000)

/**
 * The window of the account server's page. Browsers let it open only at the press itself, and not once the library has
 * loaded: that one finds it by its name.
 */
let page: Window | null = null
const NAME = 'sign-in'
const size = { width: 480, height: 760 }

export const openId: typeof phone = {
  begin(loading) {
    if (page && !page.closed) return void page.focus()
    const own = (page = window.open('', NAME, `width=${size.width},height=${size.height}`))
    if (own) sayThere(own, loading)
    return () => {
      own?.close()
      // The next page may open without `begin`, when the account server wants the password again.
      if (page === own) page = null
    }
  },
  async authorize(settings) {
    const { AuthRequest, exchangeCodeAsync } = await loadLibrary()
    const { clientId, scopes, additionalParameters: { prompt, ...extraParams } = {} } = settings
    // Where the account server sends its answer: on phones an address of the app, here a page of this origin that
    // passes it on.
    const redirectUri = `${location.origin}/ouauth/`
    const request = new AuthRequest({
      clientId,
      redirectUri,
      scopes: [...scopes],
      extraParams: prompt ? { ...extraParams, prompt } : extraParams,
    })
    await request.makeAuthUrlAsync(discovery(settings))
    if (page?.closed) throw new Error(AUTH_USER_CANCELLED_FLOW)
    const result = await request.promptAsync(discovery(settings), { windowName: NAME, windowFeatures: size })
    if (['cancel', 'dismiss', 'locked'].includes(result.type)) throw new Error(AUTH_USER_CANCELLED_FLOW)
    if (result.type === 'error' && result.error) throw result.error
    if (result.type !== 'success') throw new Error(`Sign-in ended as ${result.type}`)
    return tokens(
      await answered(
        exchangeCodeAsync(
          {
            clientId,
            code: result.params.code,
            redirectUri,
            extraParams: { code_verifier: request.codeVerifier ?? '' },
          },
          discovery(settings),
        ),
      ),
    )
  },
  async refresh(settings, refreshToken) {
    const { refreshAsync } = await loadLibrary()
    return tokens(await answered(refreshAsync({ clientId: settings.clientId, refreshToken }, discovery(settings))))
  },
  // Sent here, as the library takes every answer for a success.
  async revoke({ endpoints, clientId }, { tokenToRevoke, sendClientId }) {
    const { ok, status } = await ask(endpoints.revocation, {
      method: 'POST',
      body: new URLSearchParams({ token: tokenToRevoke, ...(sendClientId && { client_id: clientId }) }),
    })
    if (!ok) throw new Error(`The token was not revoked (${status})`)
  },
}

/** The window is empty until the account server answers, which takes its time on a slow line. */
function sayThere(own: Window, text: string) {
  try {
    const { documentElement, head, body } = own.document
    documentElement.lang = document.documentElement.lang
    // As the page that follows, this one keeps to the system's light or dark.
    head.innerHTML =
      '<meta name="viewport" content="width=device-width"><meta name="color-scheme" content="light dark">'
    body.style.cssText =
      'display: grid; place-content: center; height: 100vh; margin: 0; font: 16px sans-serif; background: light-dark(#f8f7fa, #020617)'
    own.document.title = body.textContent = text
  } catch {
    // The page of an earlier try is still there, and takes no text from here.
  }
}
