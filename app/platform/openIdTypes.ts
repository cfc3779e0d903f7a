export type OpenIdSettings = {
  issuer: string
  clientId: string
  redirectUrl: string
  scopes: readonly string[]
  endpoints: { authorization: string; token: string; revocation: string }
  /** Extra parameters of the sign-in page's address. */
  additionalParameters?: Record<string, string>
  /** Shares no cookies with the device's browser, where the device offers that. */
  privateSession?: boolean
}
/** A renewal may leave out what hasn't changed. */
export type OpenIdTokens = { accessToken: string; refreshToken?: string; idToken?: string }

/** How long the account server may take over an answer, in seconds. */
export const ANSWER_WITHIN_S = 15

/** What an error says when the user closes the sign-in page. Other errors carry a `code`. */
export const AUTH_USER_CANCELLED_FLOW = 'User cancelled flow'
