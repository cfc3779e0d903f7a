export type OpenIdSettings = {
  issuer: string
  clientId: string
  redirectUrl: string
  scopes: readonly string[]
  endpoints: { authorization: string; token: string; revocation: string }
  /** Additional parameters for the address of the sign-in page. */
  additionalParameters?: Record<string, string>
  /** Shares no cookies with the device's browser, if the device offers that. */
  privateSession?: boolean
}
/** A renewal may leave out tokens that haven't changed. */
export type OpenIdTokens = { accessToken: string; refreshToken?: string; idToken?: string }

/** The time limit for an answer of the account server, in seconds. */
export const ANSWER_WITHIN_S = 15

/** Message of the error when the user closes the sign-in page. Other errors have a `code`. */
export const AUTH_USER_CANCELLED_FLOW = 'User cancelled flow'

/** Code of the error when the browser doesn't let the sign-in page open. */
export const PAGE_BLOCKED = 'ERR_WEB_BROWSER_BLOCKED'
