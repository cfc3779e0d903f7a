export type Identity = { userId: number; subjectId: string }
export type TokenStore = {
  loadToken: () => Promise<string | null>
  saveToken: (token: string) => Promise<void>
  removeToken: () => Promise<void>
  /** Who is signed in. */
  loadIdentity: () => Promise<Identity | null>
}
export type Issued = { kind: 'ok'; token: unknown } | { kind: 'error'; problem?: string | null; status?: number | null }
export type TokenIssuer = { issue: (identity: Identity) => Promise<Issued> }

/** A token is renewed when less than this is left of it. */
const MARGIN_MS = 30000
const SESSION_ENDED = [401, 403, 404]

/** Keeps the token that the signed-in user's requests carry, and renews it. */
export class PlatformUserTokenManager {
  private token: string | null = null
  /** Counts the sign-outs: work that began before one has no say after it. */
  private tokenGeneration = 0
  private initialized = false
  private initializationInFlight?: Promise<void>
  private refreshInFlight?: Promise<string | null>

  constructor(
    private readonly tokenStorage: TokenStore,
    private readonly tokenIssuer: TokenIssuer,
    private readonly now: () => number = Date.now,
  ) {}

  setup(): Promise<void> {
    return this.initialize()
  }

  /**
   * A token for the next request; null when nobody is signed in. Callers that come while it is renewed share the one
   * request.
   */
  async getValidToken(): Promise<string | null> {
    await this.initialize()
    if (this.heldToken) return this.heldToken
    this.refreshInFlight ??= this.startRefresh()
    return this.refreshInFlight
  }

  /** The token in memory if it can still be used: for a last request of somebody who is signing out. */
  get heldToken(): string | null {
    return this.isTokenValid(this.token) ? this.token : null
  }

  /** Keeps a token that was issued elsewhere, at sign-in. */
  async store(token: unknown): Promise<void> {
    const generation = this.tokenGeneration
    await this.initialize()
    if (!this.isTokenValid(token)) throw new InvalidPlatformUserTokenError()
    await this.keep(token, generation)
  }

  /** A server has refused it: the next request asks for another one, unless that has happened. */
  forget(token: string): void {
    if (this.token === token) this.token = null
  }

  /** Forgets the token at sign-out, at once: only its deletion from storage takes time. */
  async clear(): Promise<void> {
    this.tokenGeneration++
    this.token = null
    this.refreshInFlight = undefined
    await this.removeStored()
  }

  isTokenValid(token: unknown): token is string {
    const expiration = getJWTExpirationUTC(token)
    return expiration !== null && this.now() + MARGIN_MS <= expiration
  }

  private initialize(): Promise<void> {
    if (this.initialized) return Promise.resolve()
    this.initializationInFlight ??= this.load().finally(() => {
      this.initializationInFlight = undefined
    })
    return this.initializationInFlight
  }

  private async load(): Promise<void> {
    const generation = this.tokenGeneration
    const token = await this.tokenStorage.loadToken()
    if (generation === this.tokenGeneration) this.token = token
    this.initialized = true
  }

  private startRefresh(): Promise<string | null> {
    const refresh = this.refreshToken().finally(() => {
      // After a sign-out the next user may have one of their own under way.
      if (this.refreshInFlight === refresh) this.refreshInFlight = undefined
    })
    return refresh
  }

  private async refreshToken(): Promise<string | null> {
    const generation = this.tokenGeneration
    const identity = await this.tokenStorage.loadIdentity()
    if (!identity || generation !== this.tokenGeneration) return null
    const answer = await this.tokenIssuer.issue(identity)
    // The user signed out while the request ran: its token or error must not reach the next one.
    if (generation !== this.tokenGeneration) return null
    if (answer.kind === 'error') {
      throw new (
        SESSION_ENDED.includes(answer.status ?? 0) ? PlatformUserSessionExpiredError : PlatformUserTokenRefreshError
      )(answer.problem, answer.status)
    }
    if (!this.isTokenValid(answer.token)) throw new InvalidPlatformUserTokenError()
    return (await this.keep(answer.token, generation)) ? answer.token : null
  }

  /** Says whether the token counts: not when its user signed out meanwhile. */
  private async keep(token: string, generation: number): Promise<boolean> {
    if (generation !== this.tokenGeneration) return false
    await this.tokenStorage.saveToken(token)
    if (generation !== this.tokenGeneration) {
      await this.removeStored()
      return false
    }
    this.token = token
    return true
  }

  private async removeStored(): Promise<void> {
    await this.tokenStorage.removeToken()
    // The next user signed in while the old token was being deleted.
    if (this.token) await this.tokenStorage.saveToken(this.token)
  }
}

/** The expiry written in a token, in milliseconds; null when there is none to read. */
export function getJWTExpirationUTC(token: unknown): number | null {
  if (typeof token !== 'string') return null
  try {
    const { exp } = JSON.parse(decodeBase64URL(token.split('.')[1])) as { exp?: unknown }
    if (typeof exp === 'number' && Number.isFinite(exp)) return exp * 1000
    if (typeof exp !== 'string' || exp.length < 16) return null
    const part = (from: number, to: number) => parseInt(exp.slice(from, to), 10)
    const time = Date.UTC(part(0, 4), part(4, 6) - 1, part(6, 8), part(9, 11), part(11, 13), part(13, 15))
    return Number.isNaN(time) ? null : time
  } catch {
    return null
  }
}

/** Letters outside ASCII come out wrong, which a date doesn't mind. */
const decodeBase64URL = (text: string): string => atob(text.replaceAll('-', '+').replaceAll('_', '/'))

export class PlatformUserTokenRefreshError extends Error {
  override name = 'PlatformUserTokenRefreshError'
  constructor(
    readonly problem?: string | null,
    readonly status?: number | null,
  ) {
    super(`Unable to refresh the platform user token (${problem ?? status ?? 'unknown error'})`)
  }
}
/** The web service no longer knows the user's session. */
export class PlatformUserSessionExpiredError extends PlatformUserTokenRefreshError {
  override name = 'PlatformUserSessionExpiredError'
}
export class InvalidPlatformUserTokenError extends Error {
  override name = 'InvalidPlatformUserTokenError'
  constructor() {
    super('The platform user token response does not contain a valid token')
  }
}
/** A request that needs a user was made with nobody signed in. */
export class MissingPlatformUserSessionError extends Error {
  override name = 'MissingPlatformUserSessionError'
  constructor() {
    super('An authenticated platform request requires a user session')
  }
}
