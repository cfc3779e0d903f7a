import { getParent, types, type Instance } from 'mobx-state-tree'

import { translate } from '@/i18n/translate'
import { withEnvironment } from '@/models/mixins'
import { AUTH_USER_CANCELLED_FLOW, type OpenIdTokens } from '@/platform/openIdTypes'
import { Logger } from '@/services/Logger'
import { OPENID_SCOPES, OpenIdConfig } from '@/services/account/OpenIdConfig'

import type { UserStore } from './UserStore'
import { refreshInTurn } from './openIdTokens'

export { AUTH_USER_CANCELLED_FLOW }
/** What the identity service's client says when the account's e-mail address is not confirmed. */
export const EMAIL_NOT_VERIF_ERROR = 'EMAIL_NOT_VERIF_ERROR'
/** Its error when the build names no identity service. */
export const MISSING_CONFIG_KEYFOLD = 'MISSING_CONFIG_KEYFOLD'

export const LOGGED_IN = 'loggedin'
export const LOGGED_OUT = 'loggedout'
export const PENDING_LOGIN = 'pending'
const AuthStatus = types.enumeration('AuthStatus', [LOGGED_IN, LOGGED_OUT, PENDING_LOGIN])

/** How far a sign-in is, for every screen that offers one. */
export enum LoginStates {
  NOT_STARTED,
  /** The sign-in page is open, or the user is being looked up. */
  PROCESSING,
  /** The account exists; the profile must be completed on the web site first. */
  NEED_TO_COMPLETE,
  SUCCESS,
  FAILURE,
}

type Text = string | null
const messageOf = (error: unknown): string => (error instanceof Error ? error.message : String(error))

/** The session: its three tokens and what is done with them. */
export const UserAuthModel = types
  .model('UserAuth', {
    userStatus: types.optional(AuthStatus, LOGGED_OUT),
    accessToken: types.maybeNull(types.string),
    refreshToken: types.maybeNull(types.string),
    idToken: types.maybeNull(types.string),
    /** The user has answered the question about tracking. */
    hasSetConsent: false,
  })
  .volatile(() => ({
    loginCoreState: LoginStates.NOT_STARTED,
    loginCoreError: null as Error | null,
    isRefreshing: false,
    /** The user's name at the identity service, once its session is open. */
    keyfoldLogin: null as Text,
    isConnectingToKeyfold: false,
    /** The web service no longer knows this session: `useSessionExpiry` signs out. */
    sessionExpired: false,
    /** The web service has deleted the account. The last requests use the token that is left. */
    isDeleted: false,
    /** Counts the sign-outs, so that work begun in an earlier session changes nothing in the next one. */
    session: 0,
  }))
  .extend(withEnvironment)
  .views(self => ({
    get isAuthenticated(): boolean {
      return self.userStatus === LOGGED_IN
    },
  }))
  .actions(self => ({
    setUserStatus(status: typeof self.userStatus) {
      self.userStatus = status
    },
    setTokens(access: Text | undefined, refresh: Text | undefined, id: Text | undefined) {
      self.accessToken = access ?? null
      self.refreshToken = refresh ?? null
      self.idToken = id ?? null
    },
    dispatchLoginState(state: LoginStates, error: Error | null = null) {
      self.loginCoreState = state
      self.loginCoreError = error
    },
    dispatchConsent(hasSetConsent: boolean) {
      self.hasSetConsent = hasSetConsent
    },
    setRefreshing(isRefreshing: boolean) {
      self.isRefreshing = isRefreshing
    },
    setKeyfoldConnexion(keyfoldLogin: Text, isConnectingToKeyfold = false) {
      self.keyfoldLogin = keyfoldLogin
      self.isConnectingToKeyfold = isConnectingToKeyfold
    },
    resetKeyfoldConnexion() {
      self.keyfoldLogin = null
      self.isConnectingToKeyfold = false
    },
    setDeleted() {
      self.isDeleted = true
    },
    expireSession() {
      self.sessionExpired = self.isAuthenticated
    },
    /** The tracking choice belongs to the device and stays. */
    reset() {
      self.userStatus = LOGGED_OUT
      self.accessToken = self.refreshToken = self.idToken = null
      self.loginCoreState = LoginStates.NOT_STARTED
      self.loginCoreError = null
      self.keyfoldLogin = null
      self.isConnectingToKeyfold = false
      self.sessionExpired = false
      self.isDeleted = false
      self.session++
    },
  }))
  .actions(self => {
    let refresh: Promise<OpenIdTokens | null> | null = null
    /**
     * Refreshes the tokens without showing a page; null if there is no token to do so. Callers share one request, as a
     * refresh token that is used twice counts as stolen and ends the session.
     */
    function refreshedTokens(): Promise<OpenIdTokens | null> {
      const { refreshToken, session } = self
      const { authService } = self.environment
      if (!refreshToken || !authService) return Promise.resolve(null)
      refresh ??= refreshInTurn(
        () => authService.refresh(OpenIdConfig, { refreshToken }),
        () => self.session === session,
      )
        .then(tokens => {
          if (self.session === session) keepTokens(tokens)
          return tokens
        })
        .finally(() => {
          refresh = null
        })
      return refresh
    }
    const keepTokens = ({ accessToken, refreshToken, idToken }: OpenIdTokens) =>
      self.setTokens(accessToken, refreshToken ?? self.refreshToken, idToken ?? self.idToken)

    /** New tokens for the signed-in account: by refreshing them, or from its sign-in page. */
    async function renewedTokens(): Promise<OpenIdTokens> {
      const { authService, api } = self.environment
      if (!authService) throw new Error('AuthService not available')
      const renewed = await refreshedTokens().catch(() => null)
      if (renewed) return renewed
      const { subjectId } = getParent<UserStore>(self).profile
      const chosen = await authService.authorize({
        ...OpenIdConfig,
        additionalParameters: { prompt: 'login', screen_tmpl: 'login' },
      })
      // Users may sign in with another account on that page: its tokens would delete or open the wrong one.
      const { data } = await api.getOpenIdUser(chosen)
      if (!data || data.error || data.sub !== subjectId) throw new Error(translate('loginscreen.signinfailed'))
      return chosen
    }

    return {
      async openIdLogout(): Promise<void> {
        if (self.idToken)
          await self.environment.authService?.revoke(OpenIdConfig, { tokenToRevoke: self.idToken, sendClientId: true })
      },

      async getRefreshedAccessToken(): Promise<string> {
        if (!self.isAuthenticated || self.isRefreshing) throw new Error('NOT_AVAILABLE')
        self.setRefreshing(true)
        try {
          const { session } = self
          const tokens = await renewedTokens()
          if (self.session !== session) throw new Error('NOT_AVAILABLE')
          keepTokens(tokens)
          return tokens.accessToken
        } finally {
          self.setRefreshing(false)
        }
      },

      /**
       * Refreshes the access token without showing a page; null once the account server refuses. Throws when it can't
       * be reached.
       */
      async refreshAccessToken(): Promise<string | null> {
        const { session } = self
        const tokens = await refreshedTokens().catch((error: { code?: string }) => {
          if (error.code === 'invalid_grant') return null
          throw error
        })
        return self.session === session ? (tokens?.accessToken ?? null) : null
      },
    }
  })
  .actions(self => ({
    /** Opens the session that the community's pages need. */
    async doKeyfoldConnexion(avatarURL: Text): Promise<void> {
      if (self.isConnectingToKeyfold || !self.isAuthenticated || self.keyfoldLogin) return
      const { keyfoldService, analyticsService, api } = self.environment
      if (!keyfoldService || !analyticsService) return Logger.devLog('[Keyfold] Services not available')
      const { session } = self
      self.setKeyfoldConnexion(null, true)
      try {
        const accessToken = await self.getRefreshedAccessToken()
        const keyfoldLogin = await keyfoldService.authKeyfold(accessToken)
        // The user signed out meanwhile: the next user must not get this name.
        if (self.session !== session) return
        self.setKeyfoldConnexion(keyfoldLogin, true)
        Logger.devLog('[Keyfold] Authenticated', keyfoldLogin)
        await api.uploadKeyfoldLogin(keyfoldLogin)
        void keyfoldService.updateTavioAvatar(avatarURL)
        if (self.session === session) self.setKeyfoldConnexion(keyfoldLogin)
      } catch (error) {
        const message = messageOf(error)
        if (message === AUTH_USER_CANCELLED_FLOW) {
          void analyticsService.track('application_community', {
            category: 'cta',
            action: 'application_community',
            label: 'user_cancel_refresh',
          })
        } else if (message !== EMAIL_NOT_VERIF_ERROR) {
          Logger.captureException('UserAuth.doKeyfoldConnexion : ', error)
        }
        if (self.session === session) self.resetKeyfoldConnexion()
        throw new Error(message, { cause: error })
      }
    },

    askToValidateEmail: () => self.environment.api.validateEmail(self.accessToken ?? undefined, OPENID_SCOPES),

    async deleteAccount(reason: string, comment: string): Promise<'ok' | 'error'> {
      if (!self.isAuthenticated) return 'error'
      try {
        const accessToken = await self.getRefreshedAccessToken()
        const { ok } = await self.environment.api.deleteUserAccount(reason, comment, accessToken)
        if (!ok) return 'error'
        self.setDeleted()
        return 'ok'
      } catch (error) {
        Logger.captureException('UserAuth.deleteAccount : ', error)
        return 'error'
      }
    },
  }))

export interface UserAuth extends Instance<typeof UserAuthModel> {}
