import { authorize, refresh, revoke } from 'react-native-app-auth'

import { ANSWER_WITHIN_S, AUTH_USER_CANCELLED_FLOW, type OpenIdSettings, type OpenIdTokens } from './openIdTypes'

const library = ({ endpoints, privateSession, scopes, ...settings }: OpenIdSettings) => {
  // Only services on the developer's own machine go without encryption.
  const isOnThisMachine = settings.issuer.startsWith('http://')
  return {
    ...settings,
    scopes: [...scopes],
    // Asked for its endpoints, a server would have to prove itself by encryption.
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
/** Android says it in the code or in a longer text, iPhones in their user's language, but with the same number. */
const CANCELLED = /user cancel|access_denied.*cancel|org\.openid\.appauth\.general\D*-3\b/i

const tokens = (result: { accessToken: string; refreshToken: string | null; idToken: string }): OpenIdTokens => ({
  accessToken: result.accessToken,
  refreshToken: result.refreshToken || undefined,
  idToken: result.idToken || undefined,
})

export const openId = {
  /** Shows the account server's page. */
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
