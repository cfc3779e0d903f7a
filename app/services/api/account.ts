import type { ApiResponse } from 'apisauce'

import { currentRVLLanguage } from '@/i18n/language'

import { Logger } from '../Logger'
import { OpenIdConfig } from '../account/OpenIdConfig'
import { settings } from '../settings'
import type { ApiClient } from './ApiClient'
import { address } from './address'
import { ACCOUNT_SERVER_URL, DEFAULT_API_CONFIG, WEB_SERVICE_URL } from './config'
import { reportApiError } from './problem'
import type { WebUser } from './types'

/** The account server's record of the owner of an access token. */
export type OpenIdUser =
  | { sub: string; email: string; firstName?: string; lastName?: string; country?: string; error?: undefined }
  | { error: { message: string } }
export type MeasureUnit = 'm' | 'ft'

/** A successful answer without an id isn't a user, but for example a proxy's page. */
export const isWebUser = (user: Partial<WebUser> | null | undefined): user is WebUser => Boolean(user?.id)

const bearer = (accessToken: string | undefined) => ({ Authorization: `Bearer ${accessToken}` })

/** Calls for the signed-in user's account. Most answer with the raw response. */
export const accountCalls = (client: ApiClient) => ({
  getOpenIdUser: ({ accessToken }: { accessToken: string }): Promise<ApiResponse<OpenIdUser>> =>
    client.platformClient.get(`${ACCOUNT_SERVER_URL}/me`, {}, { headers: bearer(accessToken) }),

  /** Status 204: the profile isn't completed. 404: the sign-up isn't finished. */
  getRvlUser: (subjectId: string): Promise<ApiResponse<WebUser>> =>
    client.platformClient.get(WEB_SERVICE_URL + address`/ajax/user/subject-id/${subjectId}`),

  /** Exchanges the OpenID token for the user's platform token. Answers whether there is one now. */
  async refreshUserWSToken({ accessToken }: { accessToken?: string }): Promise<boolean> {
    try {
      const { ok, data, originalError } = await client.userAuthClient.post<{ token?: string }>(
        '/bare/3/connect/openid',
        { access_token: accessToken },
        {
          baseURL: DEFAULT_API_CONFIG.url,
          headers: { 'Content-Type': 'application/json' },
        },
      )
      // The original error would include the request, and with it the token.
      if (!ok) throw new Error(originalError?.message)
      await client.platformUserTokenManager.store(data?.token)
      return true
    } catch (error) {
      reportApiError('refreshUserWSToken', error)
      return false
    }
  },

  backchannelLogout: (accessToken: string | undefined): Promise<ApiResponse<unknown>> =>
    client.platformClient.post(`${ACCOUNT_SERVER_URL}/user/backend_logout`, {}, { headers: bearer(accessToken) }),

  updateUserUnitSystem: async (measureUnit: MeasureUnit): Promise<boolean> =>
    (await client.platformServiceClient.put(`${WEB_SERVICE_URL}/service/user/measure-unit`, { measureUnit })).ok,

  /** `token` is a fresh OpenID access token. Status 409 means that the account can't be deleted now. */
  async deleteUserAccount(reason: string, comment: string, token: string): Promise<ApiResponse<unknown>> {
    const { hashSha256 } = await import('../hashSha256')
    return client.userAuthClient.delete(
      `${WEB_SERVICE_URL}/service/user`,
      { reason, comment },
      {
        headers: { token, 'security-hash': hashSha256(reason + comment + settings.accountDeletionText + token) },
      },
    )
  },

  /** Sends the e-mail with which users confirm their address. */
  validateEmail: (accessToken: string | undefined, scopes: readonly string[]): Promise<ApiResponse<unknown>> =>
    client.userAuthClient.post(
      `${ACCOUNT_SERVER_URL}/verify/email`,
      {
        lng: currentRVLLanguage(),
        params: {
          client_id: OpenIdConfig.clientId,
          redirect_uri: OpenIdConfig.redirectUrl,
          scope: scopes.length ? scopes.join(' ') : null,
        },
      },
      { headers: { ...bearer(accessToken), 'Content-Type': 'application/json' } },
    ),

  /** Sends the user's name at the identity service to the web service. */
  async uploadKeyfoldLogin(keyfoldLogin: string): Promise<void> {
    try {
      const { status } = await client.platformServiceClient.put(`${WEB_SERVICE_URL}/service/user/keyfold`, {
        keyfoldLogin,
      })
      Logger.devLog(
        status === 204
          ? 'keyfoldLogin has been uploaded to the user account'
          : '[Error]\u00a0Fail to upload keyfoldLogin',
      )
    } catch (error) {
      reportApiError('uploadKeyfoldLogin', error)
    }
  },
})
