export type Identity = { userId: number; subjectId: string }
export type TokenStore = {
  loadToken: () => Promise<string | null>
  saveToken: (token: string) => Promise<void>
  removeToken: () => Promise<void>
  /** Reads who is signed in. */
  loadIdentity: () => Promise<Identity | null>
}
export type Issued = { kind: 'ok'; token: unknown } | { kind: 'error'; problem?: string | null; status?: number | null }
export type TokenIssuer = { issue: (identity: Identity) => Promise<Issued> }

/** A token with less time left than this is renewed. */
const MARGIN_MS = 30000
const SESSION_ENDED = [401, 403, 404]

/** Keeps the token that the signed-in user's requests carry, and renews it. */
export class PlatformUserTokenManager {
  private token: string | null = null
  /** Counts the sign-outs, so that work begun before one changes nothing after it. */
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
   * A token for the next request; null when nobody is signed in. Callers that come while it is renewed share one
   * request.
   */
  async getValidToken(): Promise<string | null> {
    await this.initialize()
    if (this.heldToken) return this.heldToken
    this.refreshInFlight ??= this.startRefresh()
    return this.refreshInFlight
  }

  /** The token in memory, if it is still valid. For a last request of a user who is signing out. */
  get heldToken(): string | null {
    return this.isTokenValid(this.token) ? this.token : null
  }

  /** Stores a token that was issued at sign-in. */
  async store(token: unknown): Promise<void> {
    const generation = this.tokenGeneration
    await this.initialize()
    if (!this.isTokenValid(token)) throw new InvalidPlatformUserTokenError()
    await this.keep(token, generation)
  }

  /** Called when a server has refused the token: the next request renews it, unless there is a new one already. */
  forget(token: string): void {
    if (this.token === token) this.token = null
  }

  /** Removes the token at sign-out. It is gone from memory at once, and from storage a little later. */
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
      // After a sign-out, this may already be the renewal of the next user.
      if (this.refreshInFlight === refresh) this.refreshInFlight = undefined
    })
    return refresh
  }

  private async refreshToken(): Promise<string | null> {
    const generation = this.tokenGeneration
    const identity = await this.tokenStorage.loadIdentity()
    if (!identity || generation !== this.tokenGeneration) return null
    const answer = await this.tokenIssuer.issue(identity)
    // The user signed out while the request ran: neither the token nor the error may reach the next user.
    if (generation !== this.tokenGeneration) return null
    if (answer.kind === 'error') {
      throw new (
        SESSION_ENDED.includes(answer.status ?? 0) ? PlatformUserSessionExpiredError : PlatformUserTokenRefreshError
      )(answer.problem, answer.status)
    }
    if (!this.isTokenValid(answer.token)) throw new InvalidPlatformUserTokenError()
    return (await this.keep(answer.token, generation)) ? answer.token : null
  }

  /** Stores a token. Answers false if its user has signed out meanwhile. */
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
    // The next user signed in while the old token was being deleted, so theirs is stored again.
    if (this.token) await this.tokenStorage.saveToken(this.token)
  }
}

/** The expiry of a token in milliseconds; null if it can't be read. */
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

/** Decodes letters outside ASCII wrongly, but only the date is read. */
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
/** Thrown for a request that needs a user while nobody is signed in. */
export class MissingPlatformUserSessionError extends Error {
  override name = 'MissingPlatformUserSessionError'
  constructor() {
    super('An authenticated platform request requires a user session')
  }
}
