import { authorize, refresh, revoke } from 'react-native-app-auth'

import { ANSWER_WITHIN_S, AUTH_USER_CANCELLED_FLOW, type OpenIdSettings, type OpenIdTokens } from './openIdTypes'

const library = ({ endpoints, privateSession, scopes, ...settings }: OpenIdSettings) => {
  // Only services on the developer's own machine work without encryption.
  const isOnThisMachine = settings.issuer.startsWith('http://')
  return {
    ...settings,
    scopes: [...scopes],
    // Given here, as the library would only ask an encrypted server for its endpoints.
    ...(isOnThisMachine && {
      serviceConfiguration: {
        authorizationEndpoint: endpoints.authorization,
        tokenEndpoint: endpoints.token,
        revocationEndpoint: endpoints.revocation,
      },
    }),
    iosPrefersEphemeralSession: privateSession,
    connectionTimeoutSeconds: ANSWER_WITHIN_S,
    dangerouslyAllowInsecureHttpRequests: isOnThisMachine,
  }
}
/**
 * Recognises that the user has closed the page. Android tells it by a code or a longer text, iPhones in the user's
 * language but always with the same number.
 */
const CANCELLED = /user cancel|access_denied.*cancel|org\.openid\.appauth\.general\D*-3\b/i

const tokens = (result: { accessToken: string; refreshToken: string | null; idToken: string }): OpenIdTokens => ({
  accessToken: result.accessToken,
  refreshToken: result.refreshToken || undefined,
  idToken: result.idToken || undefined,
})

export const openId = {
  /**
   * Called at the press, before anything else. What it returns is called once the sign-in has ended. Undefined when
   * another one is under way: that one has come to the front. `loading` is what a window says until its page comes.
   */
  begin(_loading: string): (() => void) | undefined {
    return () => {}
  },
  /** Opens the account server's page. */
  async authorize(settings: OpenIdSettings): Promise<OpenIdTokens> {
    try {
      return tokens(await authorize(library(settings)))
    } catch (error) {
      if (error instanceof Error && CANCELLED.test(error.message))
        throw new Error(AUTH_USER_CANCELLED_FLOW, { cause: error })
      throw error
    }
  },
  refresh: async (settings: OpenIdSettings, refreshToken: string): Promise<OpenIdTokens> =>
    tokens(await refresh(library(settings), { refreshToken })),
  revoke: (
    settings: OpenIdSettings,
    { tokenToRevoke, sendClientId }: { tokenToRevoke: string; sendClientId: boolean },
  ): Promise<void> => revoke(library(settings), { tokenToRevoke, sendClientId }),
}
