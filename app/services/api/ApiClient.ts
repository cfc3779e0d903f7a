import { create, type ApiResponse, type ApisauceInstance } from 'apisauce'

import { globalNetworkStateRefresher } from '../reachability'
import {
  MissingPlatformUserSessionError,
  PlatformUserSessionExpiredError,
  PlatformUserTokenManager,
  type Identity,
} from './PlatformUserTokenManager'
import {
  DEFAULT_API_CONFIG,
  DEFAULT_API_USER_AUTH_CONFIG,
  FURNITUREDETECTION_API_CONFIG,
  type ApiConfig,
} from './config'
import { handleConversationError, reportApiError } from './problem'
import { learnServedTime, servedTime } from './servedTime'
import { type ReadAccessToken, savedIdentity, userTokenIssuer, userTokenStore } from './userToken'

type LegalToken = { key: string; utc_expirationtimestamp: number }
type Headers = Record<string, string>
type RequestError = NonNullable<ApiResponse<unknown>['originalError']>
type SentRequest = NonNullable<RequestError['config']> & { isSecondTry?: boolean }

/** One HTTP client for each way to authenticate. The calls in the files beside this one use them. */
export class ApiClient {
  readonly tokenGatewayClient: ApisauceInstance
  /** Sends the user's token or, if nobody is signed in, the anonymous one. */
  readonly platformClient: ApisauceInstance
  /** Needs a signed-in user: otherwise nothing is sent. */
  readonly platformServiceClient: ApisauceInstance
  /** For calls that add their own credentials. */
  readonly userAuthClient: ApisauceInstance
  readonly webServiceClient: ApisauceInstance
  readonly aiClient: ApisauceInstance
  readonly platformUserTokenManager: PlatformUserTokenManager

  /** Anonymous token, for this run only. */
  platformLegalToken: LegalToken | null = null
  /** Reads who is signed in: from the saved record until the user store exists, then from the store. */
  readIdentity: () => Promise<Identity | null> = savedIdentity
  /** Reads the account's access token from the user store, which can also renew it. */
  readAccessToken: ReadAccessToken = async () => null
  /** Called when the web service no longer knows the signed-in user's session. */
  onSessionExpired: () => void = () => {}

  constructor(
    readonly config: ApiConfig = DEFAULT_API_CONFIG,
    config_auth: ApiConfig = DEFAULT_API_USER_AUTH_CONFIG,
    config_AI: ApiConfig = FURNITUREDETECTION_API_CONFIG,
  ) {
    this.tokenGatewayClient = createClient(config_auth)
    this.platformClient = createClient(config, async headers => {
      headers.timestamp = getTimestamp()
      const token = await this.getValidPlatformToken()
      if (token) headers.token = token
    })
    this.platformServiceClient = createClient(config, async headers => {
      headers.timestamp = getTimestamp()
      const token = await this.getValidPlatformUserToken()
      if (!token) throw new MissingPlatformUserSessionError()
      headers.token = token
    })
    this.renewRefusedToken(this.platformClient, () => this.getValidPlatformToken())
    this.renewRefusedToken(this.platformServiceClient, () => this.getValidPlatformUserToken())
    const withTimestamp = async (headers: Headers) => {
      headers.timestamp = getTimestamp()
    }
    this.userAuthClient = createClient(config, withTimestamp, '*/*')
    this.webServiceClient = createClient(config, withTimestamp)
    this.aiClient = createClient(config_AI, withTimestamp)
    this.platformUserTokenManager = new PlatformUserTokenManager(
      userTokenStore(() => this.readIdentity()),
      userTokenIssuer(this.userAuthClient, wasRefused => this.readAccessToken(wasRefused)),
      servedTime,
    )
  }

  /** Loads the stored token. Requests wait for it. */
  setup(): Promise<void> {
    return this.platformUserTokenManager.setup()
  }

  /**
   * The token of the signed-in user; null when nobody is signed in. Rejects when it can't be renewed, so every caller
   * must catch.
   */
  async getValidPlatformUserToken(): Promise<string | null> {
    try {
      return await this.platformUserTokenManager.getValidToken()
    } catch (error) {
      if (error instanceof PlatformUserSessionExpiredError) this.onSessionExpired()
      throw error
    }
  }

  /** The user's token, or else the anonymous one. Rejects like `getValidPlatformUserToken`. */
  async getValidPlatformToken(): Promise<string | null> {
    const userToken = await this.getValidPlatformUserToken()
    if (userToken) return userToken
    if (!this.checkPlatformLegalToken()) await this.fetchPlatformLegalToken()
    return this.platformLegalToken?.key ?? null
  }

  /** A new token after the present one was refused. */
  renewPlatformToken(): Promise<string | null> {
    this.forget(this.platformUserTokenManager.heldToken)
    this.platformLegalToken = null
    return this.getValidPlatformToken()
  }

  /**
   * A server may refuse a token that hasn't expired. Then the request is sent once more with a new one. If that is
   * refused too, the session has ended.
   */
  private renewRefusedToken(client: ApisauceInstance, validToken: () => Promise<string | null>): void {
    client.axiosInstance.interceptors.response.use(undefined, async (error: RequestError) => {
      const request: SentRequest | undefined = error.config
      const refused = request?.headers.get('token')
      const isRefusal = error.response?.status === 401 && !isAboutKeyfold(error.response)
      // If the caller gave its own credentials, those were refused.
      if (!request || typeof refused !== 'string' || !isRefusal || request.headers.has('Authorization')) throw error
      if (request.isSecondTry) {
        this.onSessionExpired()
        throw error
      }
      this.forget(refused)
      const token = await validToken().catch(() => null)
      if (!token) throw error
      request.headers.set('token', token)
      const again: SentRequest = { ...request, isSecondTry: true }
      return client.axiosInstance.request(again)
    })
  }

  private forget(token: string | null): void {
    if (token) this.platformUserTokenManager.forget(token)
    if (this.platformLegalToken?.key === token) this.platformLegalToken = null
  }

  checkPlatformLegalToken(): boolean {
    const now = Math.floor(Date.now() / 1000) * 1000
    return this.platformLegalToken !== null && now <= this.platformLegalToken.utc_expirationtimestamp
  }

  private async fetchPlatformLegalToken(): Promise<void> {
    try {
      const { ok, data } = await this.tokenGatewayClient.post<{ token: string; expirationTimestamp: string }>('/main', {
        hostName: new URL(this.config.url).hostname,
      })
      if (ok && data)
        this.platformLegalToken = { key: data.token, utc_expirationtimestamp: utcOf(data.expirationTimestamp) }
    } catch (error) {
      reportApiError('getValidPlatformToken', error)
    }
  }

  /** Deletes both tokens at sign-out. */
  deletePlatformToken(): void {
    this.platformLegalToken = null
    void this.platformUserTokenManager.clear()
  }
}

function createClient(
  { url, timeout }: ApiConfig,
  prepare?: (headers: Headers) => Promise<void>,
  accept = 'application/json',
): ApisauceInstance {
  const client = create({ baseURL: url, timeout, headers: { Accept: accept } })
  if (prepare) client.addAsyncRequestTransform(async request => prepare(request.headers as Headers))
  client.addResponseTransform(learnServedTime)
  client.addResponseTransform(refuseWebPage)
  client.addResponseTransform(globalNetworkStateRefresher)
  return client
}

/** The same status stands for "not signed in" and "signed in, but not yet at the identity service". */
const isAboutKeyfold = (response: { data: unknown; status: number }): boolean =>
  handleConversationError(response).errorMessage === 'MISSING_KEYFOLD_LOGIN'

/**
 * The servers answer with JSON. A web page comes from something in between, such as the sign-in page of a hotel's
 * network.
 */
function refuseWebPage(response: ApiResponse<unknown>): void {
  if (!response.ok || typeof response.data !== 'string' || !/^\s*</.test(response.data)) return
  const originalError = new Error('A web page came in place of an answer')
  Object.assign(response, { ok: false, problem: 'CONNECTION_ERROR', status: undefined, data: null, originalError })
}

/** UTC as yyyymmddThhmmssZ. */
export const getTimestamp = (): string => `${new Date().toISOString().slice(0, 19).replace(/[-:]/g, '')}Z`

/** A duration as hours:minutes:seconds, without leading zeros. */
export function convertMS(ms: number): string {
  const seconds = Math.floor(ms / 1000)
  const minutes = Math.floor(seconds / 60)
  return [Math.floor(minutes / 60), minutes % 60, seconds % 60].join(':')
}

/** Reads yyyymmddThhmmss by position. A text that is too short gives NaN, which never counts as valid. */
const utcOf = (text: string): number => {
  const part = (from: number, to: number) => parseInt(text.slice(from, to), 10)
  return Date.UTC(part(0, 4), part(4, 6) - 1, part(6, 8), part(9, 11), part(11, 13), part(13, 15))
}
